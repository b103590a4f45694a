/*
 * Handles the presses and the server's answers for the draw's popup, while EventDrawLimitManager
 * holds the state that drawAll shows. Entering asks for the box. A draw goes from a question
 * through the coin check to the request and ends in a result popup, which can start the next draw
 * without the question. A failed answer closes the popup with a notice.
 */
#include "game/seasonal/draw/PopupEventDrawLimit.h"

#include "game/core/tables/ParameterManager.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/seasonal/draw/PopupEventDrawLimitResult.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/social/mail/MailPopup.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

const char* errorKey(int code) {
  return code == EventDrawLimitManager::eventOver ? "t_ui_draw_msg_1" : "t_ui_error_30";
}

}  // namespace

bool PopupEventDrawLimit::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  TovAnalyticsManager::LogEvent("m_token_enter", false);
  return true;
}

void PopupEventDrawLimit::onEnter() {
  DelegatePopup::onEnter();
  // The request is sent from the callback of NewDay::ask, on each entering and not just once in
  // init.
  NewDay::ask(this, [this] {
    EventDrawLimitManager::getInstance()->requestInfo(
        PopupLoading::whenAnswered(this, &PopupEventDrawLimit::callbackInfo));
  });
}

// Answers the bonus claim as well, since both replies call for the same: redraw, or close with the
// reason.
void PopupEventDrawLimit::callbackInfo(bool success, int code) {
  success ? drawAll() : closeWithNotice(errorKey(code));
}

void PopupEventDrawLimit::onClickDraw(int count) {
  PopupDefault::offer(ui::text(count == 1 ? "t_ui_token_pop_openbox_1" : "t_ui_token_pop_openbox_2"),
                      "t_ui_cancel", "t_ui_confirm", whileAlive(this, [this, count] { requestDraw(count); }));
}

void PopupEventDrawLimit::requestDraw(int count) {
  auto* draw = EventDrawLimitManager::getInstance();
  // One draw costs one coin, so 9 coins don't pay for ten. The balance is the copy from the last
  // reply; the server can still refuse, and callbackDraw then names the lack of coins.
  if (draw->getCoin() < count) {
    PopupDefault::offer(ui::text("t_ui_error_31") + "\n" + ui::text("t_ui_token_text_mid_2"), "t_ui_confirm",
                        "t_ui_token_btn_mid_2",
                        whileAlive(this, [this] { onClickEarnCoins("m_token_shop_2"); }));
    return;
  }
  draw->requestDraw(count, ParameterManager::getInstance()->getParameterInteger("draw_limit_boxidx"),
                    PopupLoading::whenAnswered(this, &PopupEventDrawLimit::callbackDraw));
}

void PopupEventDrawLimit::callbackDraw(bool success, int code, const std::string& reward) {
  if (!success)
    return closeWithNotice(code == EventDrawLimitManager::tooFewCoins ? "t_ui_error_31" : errorKey(code));
  auto* result = PopupEventDrawLimitResult::create(reward);
  result->setCallbackResult(whileAlive(this, [this](int count) { requestDraw(count); }));
  result->show();
  // The manager has read the reply before it calls back, so this already draws the new coins and
  // stock.
  drawAll();
}

void PopupEventDrawLimit::onClickBonus() {
  auto* draw = EventDrawLimitManager::getInstance();
  draw->requestDrawBonus(draw->getNextBonus()->count,
                         PopupLoading::whenAnswered(this, &PopupEventDrawLimit::callbackInfo));
}

void PopupEventDrawLimit::onClickMoveMission() {
  if (checkLogin()) showPopup<MailPopup>();
}

void PopupEventDrawLimit::onClickEarnCoins(const char* event) {
  // hide may release the last reference to the popup, so this one keeps it alive to the end of the
  // method.
  const RefPtr<Node> keep(this);
  showPopup<PopupMissionDefault>(E_MISSION::DAILY);
  hide();
  TovAnalyticsManager::LogEvent(event, false);
}
