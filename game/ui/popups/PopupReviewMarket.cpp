/*
 * Offers two buttons, one that only hides the popup and one that leads to the rating. Only the
 * second stores agreedKey, so after the first isWanted can still be true another time.
 */
#include "game/ui/popups/PopupReviewMarket.h"

#include "engine/store/Store.h"
#include "game/core/Settings.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/Ui.h"

bool PopupReviewMarket::isWanted() {
  return Store::integer(agreedKey) == 0 && !Settings::text("rating_page").empty();
}

bool PopupReviewMarket::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({497, 350});
  addTitle(ui::text("t_ui_menu_recommend"));
  uiContent();
  return true;
}

void PopupReviewMarket::uiContent() {
  const float middle = _frame->width() / 2;
  ui::put(_frame,
          ui::label(ui::text("t_ui_review_market_contents_1"), {.box = {_frame->width() * 0.9f, 130}}),
          {middle, _frame->height() - 95}, {0.5f, 1});

  auto* menu = ui::addMenu(_frame, {middle, 60});
  const std::string picture = "Assets/ui_common/revive_btn_no.png";
  menu->add(ui::button(
      picture, ui::text("t_ui_review_market_msg_1"), [this](Ref*) { hide(); }, 18));
  menu->add(ui::button(
      picture, ui::text("t_ui_review_market_msg_3"), [this](Ref*) { onClickReviewOk(); }, 18));
  menu->alignInRow(15);
}

void PopupReviewMarket::onClickReviewOk() {
  // Stored before the review is asked for, so it counts whatever the result.
  Store::setInteger(agreedKey, 1);
  // The callback captures nothing of the popup, so it may come after hide. If no review was shown,
  // the page from the settings opens instead.
  TovGooglePlay::InAppReview([](TovGooglePlay::RESULT result) {
    if (result == TovGooglePlay::RESULT::NOT_SHOWN) TovNative::OpenUrl(Settings::text("rating_page"));
  });
  hide();
}
