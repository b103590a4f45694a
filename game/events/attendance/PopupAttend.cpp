/*
 * Checks the player in when the popup opens, then shows the calendar of the player's VIP level.
 * The reply first goes to checkIn, which is static and changes the player's data, and then to
 * responseAttendData, which fills the popup and draws it. A day number other than the saved one
 * makes checkIn run setResetDaliy, which gives back the daily limits and reopens the video bonus.
 * Watching that video pays gems and closes the bonus until the next reset.
 */
#include "game/events/attendance/PopupAttend.h"

#include "game/core/Settings.h"
#include "game/core/UtilsString.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/E_TABLE.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/attendance/InfoAttend.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr const char* lastDayKey = "k_rc";
// Holds 1 while the video bonus is open and 0 once its gems were given.
constexpr const char* adBonusKey = "k_ata";
constexpr int adBonusGems = 100;

}  // namespace

PopupAttend::PopupAttend() = default;

PopupAttend::~PopupAttend() = default;

PopupAttend* PopupAttend::create() {
  return make<PopupAttend>();
}

bool PopupAttend::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initVar();
  initUi();
  return true;
}

void PopupAttend::initVar() {
  _allDays = InfoAttend::readAll(E_TABLE::ATTENDANCE_DAILY_VIP, "vip");
}

void PopupAttend::setLoad(int vip) {
  // The records are shared with _allDays, so changing the level needs no second reading of the
  // table.
  _days.clear();
  for (InfoAttend* day : _allDays) {
    if (day->getType() == vip) _days.push(day);
  }
}

void PopupAttend::onEnter() {
  DelegatePopup::onEnter();
  requestAttendData();
}

// --- The check-in -------------------------------------------------------------------------------

void PopupAttend::requestAttendData() {
  const std::string userId = AccountManager::getInstance()->getUserID();
  // The id is part of the request's path, so without one there is nothing to ask for.
  if (userId.empty()) return closeWithNotice("t_ui_error_1");
  auto show = PopupLoading::whenAnswered(this, &PopupAttend::responseAttendData);
  TovHttpNew(HttpRequest::Type::GET, "/v4/daily/" + UtilsString::urlencode(userId))
      .send([show](const ServerReply& reply) mutable {
        if (reply) checkIn(reply);
        show(reply);
      });
}

void PopupAttend::checkIn(const ServerReply& reply) {
  // This comes before the test of the day, so items in a reply without a day are still applied.
  ItemsManager::getInstance()->applyReply(reply, false);
  // Saving a day of 0 would make the next reply look like a new day.
  if (!reply["_day"]) return;

  const int day = reply["_day"].toInt();
  const int vip = reply["_vip"].toInt();
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  // The game of a guest's friend has counted fewer, and an aura's damage grows with them.
  DataManager::raiseHistoryData(E_HISTORY_DATA::VIP_COUNT, reply["_totalday"].toInt());
  if (vip >= 1) missions->clearSpecialMission(SpecialMissionManager::VIP_REACHED);
  // The saved day must be compared before setAttendDay below takes the new one, or the change of
  // day would go unnoticed.
  if (Saved::text(lastDayKey) != std::to_string(day)) setResetDaliy();

  UserInfo* user = UserInfo::getInstance();
  user->setAttendHave(false);
  user->setAttendVip(vip, true);
  user->setAttendDay(day, true);
  missions->clearSpecialMission(SpecialMissionManager::ATTENDED);
}

void PopupAttend::responseAttendData(const ServerReply& reply) {
  if (!reply) return closeWithNotice("t_ui_error_30");
  // Any result other than 1 still fills and draws the calendar, but without a new stamp.
  _isNewStamp = reply.result() == 1;
  _day = reply["_day"].toInt();
  _vip = reply["_vip"].toInt();
  _rewards = ItemsManager::getInstance()->getConvertArray(reply["_reward"].toText());
  // The calendar must be chosen before the draw calls, which come last because they show the
  // fields set here.
  setLoad(_vip);
  drawTop();
  drawList();
  drawDetail();
  uiBonus();
}

void PopupAttend::setResetDaliy() {
  constexpr int lastMineSlot = 7, rooms = 5, revivalsWithExtras = 3, lastReportedDay = 30;
  UserInfo* user = UserInfo::getInstance();
  TovGooglePlay::IncrementAchievement(Settings::text("achievement_attendance"), 1, 0);
  for (int slot = 0; slot <= lastMineSlot; ++slot) user->setMineBuyMineral(slot, 0, true);
  user->setArtifactPointGain(E_PLACE::NORMAL, 0);
  user->setFeverDay(revivalsWithExtras);
  user->setCubeDay(revivalsWithExtras);
  Saved::set(adBonusKey, 1);
  // In a room that can still grow, the count is its progress.
  for (int room = 1; room <= rooms; ++room) {
    // Rooms at the highest level start again from 0; the others keep their count over the change
    // of day.
    if (user->getMyhomeLevel(room) >= user->getMyhomeLevelMax()) user->setMyhomeWatchcount(room, 0, true);
  }
  // There may be no stage running, and then nothing needs to be redrawn.
  if (HelloWorld* stage = HelloWorld::running()) stage->reDrawArtifact(artifact::all);
  // checkIn raises this total before the reset, so today is already in it: a total of 12 logs
  // "m_attend_day_12", while 31 logs nothing.
  const int totalDays = DataManager::getHistoryDataInt(E_HISTORY_DATA::VIP_COUNT);
  if (totalDays >= 1 && totalDays <= lastReportedDay)
    TovAnalyticsManager::LogEvent("m_attend_day_" + std::to_string(totalDays), false);
  user->setItemFeverCount(0, true);
}

// --- Bonuses ------------------------------------------------------------------------------------

bool PopupAttend::isAdBonusOpen() {
  // The default of 1 keeps the bonus open on a device that has never saved the key.
  return Saved::integer(adBonusKey, 1) == 1;
}

void PopupAttend::onClickBonus(Ref* sender) {
  // The node's name tells the buttons apart: "AD" plays the video, and a button with another name
  // just closes the popup.
  if (static_cast<Node*>(sender)->name() != "AD") return hide();
  TovRewardAdsManager::playRewardedAd(this, "dailyattend", [this] { callbackBonus(); });
}

void PopupAttend::callbackBonus() {
  UserInfoMoney::getInstance()->setGem(adBonusGems, true);
  // This record serves the toast alone. If it is null the toast is left out, but the bonus is
  // still marked as used below.
  if (InfoItems* gems = ItemsManager::getInstance()->getItems(E_ITEMS::GEM, adBonusGems))
    PopupToastItems::show({gems});
  Saved::set(adBonusKey, 0);
  hide();
}

void PopupAttend::onClickVip10Bonus() {
  constexpr int vipOffer = 5;
  CostumeSkinManager::getInstance()->requestSkinBuy(
      vipOffer, PopupLoading::whenAnswered(this, &PopupAttend::callbackVIPBonus));
}

void PopupAttend::callbackVIPBonus(bool success, int code, int) {
  if (!success) {
    PopupDefault::showNotice(code == 0 ? "t_ui_costume_skin_msg_3" : "t_ui_error_30");
    return;
  }
  PopupDefault::showNotice("t_ui_vip10_reward");
  // Draws the bonus area anew now that the skin has been granted; a failure above leaves it as it
  // was.
  uiBonus();
}
