/*
 * Fits a framed popup to the display, and gives derived screens areas measured from the title and
 * notices for failed requests. initScreen comes before addArea, which reads the size of the frame.
 */
#include "game/events/dice/PopupEventScreen.h"

#include <algorithm>

#include "game/events/dice/DiceResults.h"
#include "game/events/dice/EventViews.h"
#include "game/ui/Ui.h"

bool PopupEventScreen::initScreen(const std::string& titleKey) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({fullSize.width, std::min(fullSize.height, height())});
  standAtBottom();
  addTitle(ui::text(titleKey), eventViews::titleSize);
  return true;
}

Node* PopupEventScreen::addArea(float depth, float height) {
  return ui::put(_frame, ui::group({_frame->width(), height}), {0, _frame->height() - titleHeight - depth},
                 {0, 1});
}

void PopupEventScreen::closeWithError(int code) {
  // Only the end of the event has its own text; every other code shares the general one.
  closeWithNotice(code == diceResult::notRunning ? "t_ui_error_6" : "t_ui_error_2");
}
