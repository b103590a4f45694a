#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

// Rolls a die to the number that the server has thrown, and closes by itself. Without a number it says that
// the points are too few.
class PopupDice : public DelegatePopup {
 public:
  static constexpr int noThrow = 0;

  static PopupDice* create(int dice) { return make<PopupDice>(dice); }
  bool init(int dice);

  void setCallbackClose(std::function<void()> callback) { _callbackClose = std::move(callback); }

 protected:
  struct Look {
    float secondsPerPicture;
    // The notice of too few points, perhaps with a picture over its message.
    const char* titleKey;
    const char* messageKey;
    const char* buttonKey;
    const char* picture = nullptr;
  };
  bool initDice(int dice, const Look& look);

 private:
  void uiError(const Look& look);
  void uiDice(int dice, float secondsPerPicture);
  void onClickClose();

  std::function<void()> _callbackClose;
};
