#pragma once

#include "game/ui/popups/DelegatePopup.h"

// The frame that the small popups of the chat share.
class PopupChatDialog : public DelegatePopup {
 protected:
  static constexpr Size frameSize{500, 444};
  // The distance from the frame's edges, and the room of its heading.
  static constexpr float margin = 25, headingHeight = 75;
  static constexpr float innerWidth = frameSize.width - 2 * margin;

  bool initFrame() {
    if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
    _frame->setContentSize(frameSize);
    addCloseButton();
    return true;
  }
};
