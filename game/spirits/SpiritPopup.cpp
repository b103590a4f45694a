/*
 * Stacks areas downwards in a framed popup: _freeHeight is what remains above the frame's lower
 * edge, so initFrame has to run before the first area is added.
 */
#include "game/spirits/SpiritPopup.h"

#include "game/ui/Ui.h"

namespace {
constexpr float titleHeight = 75, margin = 5, tall = 1200;
}

bool SpiritPopup::initFrame(Size size, const std::string& titleKey) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(size);
  if (size.height >= tall) {
    standAtBottom();
  }
  addTitle(ui::text(titleKey), 28);
  addCloseButton();
  _freeHeight = size.height - titleHeight;
  return true;
}

Node* SpiritPopup::addArea(float height) {
  _freeHeight -= height;
  return ui::put(_frame, ui::group({_frame->width() - 2 * margin, height}), {margin, _freeHeight});
}

// With 925 left, the area is 915 high and ends 10 above the edge.
Node* SpiritPopup::addLastArea() {
  return addArea(_freeHeight - 2 * margin);
}
