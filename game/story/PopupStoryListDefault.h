#pragma once

#include <array>

#include "game/ui/popups/DelegatePopup.h"

// The archive, where the player sees comics and dialogs again.
class PopupStoryListDefault : public DelegatePopup {
 public:
  static PopupStoryListDefault* create() { return make<PopupStoryListDefault>(); }
  bool init() override;

 private:
  enum Tab { COMICS, DIALOGS, TAB_COUNT };

  void onClickTab(Tab tab);
  void uiReload();
  void addTab(Tab tab, const std::string& text);
  void showList();

  Tab _tab = COMICS;
  Node* _tabs = nullptr;
  // Each is made when it is first shown, and keeps its state while the other one is.
  std::array<Node*, TAB_COUNT> _lists{};
};
