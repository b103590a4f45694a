#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class CText;

// Asks on how many runs the player wants to spend hearts, and whether he fights them or lets Baphomet settle
// them.
class PopupEnterCount : public DelegatePopup {
 public:
  using Callback = std::function<void(int runs)>;

  static PopupEnterCount* create() { return make<PopupEnterCount>(); }
  bool init() override;

  void setCallbackEnter(Callback callback) { _enter = std::move(callback); }
  void setCallbackEnterBafometz(Callback callback) { _skip = std::move(callback); }

 private:
  void uiInfo();
  void uiButtons();
  void onClickCountUpDown(bool isUp);
  void choose(const Callback& callback);

  // The hearts that he has.
  int _max = 0;
  int _count = 0;
  CText* _countLabel = nullptr;
  Callback _enter, _skip;
};
