#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

namespace TovNode {
class TovMenu;
}

enum class ReviveChoice { YES = 1, WITH_AD = 2, FREE = 3 };

// Base of the two worlds' last question before a revival: the title, the switch of the auto-save, and the
// answer.
class PopupReviveConfirm : public DelegatePopup {
 public:
  // The callback doesn't come when the popup closes without a choice.
  void setCallbackResult(std::function<void(int kind, ReviveChoice)> callback) {
    _callbackResult = std::move(callback);
  }

 protected:
  bool initFrame(E_PLACE world, int kind, Size size);
  // Asks whether the player wants a revival of this kind.
  std::string question() const;
  // Begins the row of answers with "No".
  TovNode::TovMenu* addAnswers(Size no);
  // Reports, starts the auto-save and closes.
  void choose(ReviveChoice choice);

  int _kind = 0;

 private:
  std::string title() const;
  void uiAutoSave();

  std::function<void(int kind, ReviveChoice)> _callbackResult;
};
