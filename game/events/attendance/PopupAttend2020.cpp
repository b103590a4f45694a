/*
 * Shows the gifts of the month and lets the player claim them, with or without a video. The
 * server's info reply decides the month, today's number and which days are claimed; the device's
 * table supplies the gifts. A tap leads through an offer or straight to a video, and then to
 * requestReward. After a successful claim the info is requested again instead of being patched
 * here, so the screen follows the server's state.
 */
#include "game/events/attendance/PopupAttend2020.h"

#include <chrono>

#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/E_TABLE.h"
#include "game/events/attendance/InfoAttend.h"
#include "game/events/attendance/MonthlyCalendar.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/PopupAdsWatchDouble.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// Of this year: the calendar of February has a gift for a leap day too.
int daysIn(int month) {
  // February gives 28 in 2023 and 29 in 2024. The month must be from 1 to 12, which responseInfo
  // checks before it loads a calendar.
  const int year = std::stoi(UtilsDate::getTimeString(UtilsDate::getTime(), UtilsDate::CUSTOM, "%Y"));
  const auto last = std::chrono::year(year) / month / std::chrono::last;
  return static_cast<int>(static_cast<unsigned>(last.day()));
}

// Tomorrow the same gift is worth less, or gone.
void showUntilMidnight(PopupAdsOffer* offer) {
  offer->show();
  // An offer left open over the change of day is hidden, as its gift was meant for the day before.
  NewDay::tell(offer, [offer] { offer->hide(); });
}

}  // namespace

PopupAttend2020::PopupAttend2020() = default;

PopupAttend2020::~PopupAttend2020() = default;

PopupAttend2020* PopupAttend2020::create() {
  return make<PopupAttend2020>();
}

bool PopupAttend2020::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initVar();
  initUi();
  return true;
}

void PopupAttend2020::initVar() {
  _allDays = InfoAttend::readAll(E_TABLE::ATTENDANCE_MONTHLY_SEASON, "month");
  // The device's month is just a start; responseInfo replaces it with the server's.
  _month = UtilsDate::getMonth();
}

void PopupAttend2020::setLoad(int month) {
  _days.clear();
  InfoAttend* bonus = nullptr;
  for (InfoAttend* day : _allDays) {
    // The month is compared first, so daysIn runs only for rows of the wanted calendar.
    if (day->getType() != month || day->getDay() > daysIn(month)) continue;
    if (day->getDay() == monthlyCalendar::bonusDay) {
      bonus = day;
    } else {
      _days.push(day);
    }
  }
  // The bonus goes last wherever its row stands, because responseInfo matches claims by position.
  // With the rows in day order, a February of 28 days fills indexes 0 to 27 and the bonus gets 28,
  // not 29, since the leap day's row was skipped.
  if (bonus) _days.push(bonus);
}

void PopupAttend2020::onEnter() {
  DelegatePopup::onEnter();
  NewDay::ask(this, [this] { requestInfo(); });
}

void PopupAttend2020::requestInfo() {
  TovHttpNew::aboutPlayer("/v1/event/monthlyAttendance/info/%d")
      .send(PopupLoading::whenAnswered(this, &PopupAttend2020::responseInfo));
}

void PopupAttend2020::responseInfo(const ServerReply& reply) {
  const Json claimed = reply["_rewardlist"];
  // A reply without the list or today's number closes the popup silently; a refusal that has both
  // gets a notice below.
  if (!claimed.isList() || !reply["_today"]) return hide();
  const int month = reply["_monthly"].toInt();
  if (reply.result() != 1 || month < 1 || month > 12) {
    PopupDefault::showNotice("t_ui_error_30");
    return hide();
  }
  _month = month;
  _today = reply["_today"].toInt();
  _hasBonus = reply["_bonus"].toBool();
  setLoad(_month);
  // This runs again after each successful claim, so the count must start from 0.
  _claimedDays = 0;
  for (size_t i = 0; i < _days.size(); ++i) {
    _days[i]->setReceive(claimed[i].toBool());
    _claimedDays += _days[i]->isReceive();
  }
  if (_today < 1) return hide();
  drawTitle();
  drawContetns();
}

void PopupAttend2020::onClickReward(const InfoAttend& row) {
  // The callbacks below may run much later, so they capture the number and not the reference to
  // the row.
  const int day = row.getDay();
  if (TovRewardAdsManager::mustWait()) return;
  // With _today at 12, a tap on 12 offers the choice between a video and a plain claim. A tap on 9
  // always leads to a video, and the offer before it is skipped for players with getAdsFree.
  if (day == _today) {
    auto* offer = PopupAdsWatchDouble::create(PopupAdsWatch::kindOf(row.getReward()));
    offer->setCallbackResult(
        whileAlive(this, [this, day](bool withAd) { withAd ? watchAdFor(day) : requestReward(day, false); }));
    showUntilMidnight(offer);
  } else if (UserInfo::getInstance()->getAdsFree()) {
    watchAdFor(day);
  } else {
    auto* offer = PopupAdsWatch::create(PopupAdsWatch::kindOf(row.getReward()), 0);
    offer->setCallbackResult(whileAlive(this, [this, day] { watchAdFor(day); }));
    showUntilMidnight(offer);
  }
}

void PopupAttend2020::watchAdFor(int day) {
  TovRewardAdsManager::playRewardedAd(this, day == _today ? "attend_2x" : "attend_re",
                                      [this, day] { requestReward(day, true); });
}

void PopupAttend2020::requestReward(int day, bool isAfterAd) {
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/event/monthlyAttendance/reward");
  // Month and today are those of the last info reply, not of the device's clock, so the claim
  // refers to the calendar on the screen.
  request.setData("_monthly", _month);
  request.setData("_today", _today);
  request.setData("_day", day);
  request.setData("_is_ads", isAfterAd ? 1 : 0);
  auto show = PopupLoading::whenAnswered(this, &PopupAttend2020::responseReward);
  // The gift is applied here, without `this`, so that closing the popup while waiting doesn't lose
  // it.
  request.send([show](const ServerReply& reply) mutable {
    if (reply.result() == 1) ItemsManager::getInstance()->applyReply(reply, true);
    show(reply);
  });
}

void PopupAttend2020::responseReward(const ServerReply& reply) {
  using namespace monthlyCalendar;
  const int result = reply.result();
  if (result == 1) return requestInfo();
  // A missing result or an event that isn't running closes the popup. Other refusals, such as 3 or
  // 5, keep it open and load the calendar again through the notice's callback.
  if (!reply["_result"] || result == notRunning) {
    closeWithNotice(result == notRunning ? "t_ui_error_6" : "t_ui_error_2");
  } else {
    PopupDefault::showNotice(result == calendarChanged ? "t_ui_attend_msg_5" : "t_ui_error_30",
                             whileAlive(this, [this](PopupDefault*) { requestInfo(); }));
  }
}
