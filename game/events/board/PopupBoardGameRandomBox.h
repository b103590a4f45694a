#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class InfoItems;

// Opens the box on which the token has stopped, and shows what was in it.
class PopupBoardGameRandomBox : public DelegatePopup {
 public:
  PopupBoardGameRandomBox();
  ~PopupBoardGameRandomBox() override;

  // Without an item the box is empty.
  static PopupBoardGameRandomBox* create(InfoItems* item) { return make<PopupBoardGameRandomBox>(item); }
  bool init(InfoItems* item);

  void setCallbackClose(std::function<void()> callback) { _callbackClose = std::move(callback); }

 private:
  void uiRandBox();
  void uiReward();
  void onClickClose();

  RefPtr<InfoItems> _item;
  Node* _content = nullptr;
  std::function<void()> _callbackClose;
};
