/*
 * Carries the game from its launch to the point where it can be played, as a chain of steps that
 * each own one bit in _jobs. infoRequest begins the first step whose bit is unset; finishStep sets
 * the bit and calls infoRequest again. A step that waits for the server or for the player
 * therefore returns at once and finishes from its callback. A failure that matters leaves the bit
 * unset and offers a retry through infoRequest, which begins that same step again. Callbacks go
 * through whileAlive, bound to the scene.
 */
#include <algorithm>
#include <cstdlib>
#include <limits>

#include "engine/app/Engine.h"
#include "engine/store/Store.h"
#include "game/core/Settings.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/save/PopupCloudLoad.h"
#include "game/save/Saved.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupUserAgree.h"
#include "game/shell/ads/AdSlots.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/shell/settings/PopupContactUs.h"
#include "game/shell/start/IntroScene.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

constexpr int firstStory = 1;
constexpr const char* hasAgreed = "u_a";

// A player whom the games service doesn't sign in plays without an account.
bool hasAccount() {
  return !AccountManager::getInstance()->getUserID().empty();
}

// Only UNTIL_A_DATE uses the end. It is printed as it comes, with the zone merely written behind
// it, so it must already be a time in UTC+09:00.
std::string banMessage(E_BAN_TYPE kind, const std::string& end) {
  const auto suspended = [](const char* why) { return ui::text("t_ui_error_7") + "\n\n" + ui::text(why); };
  switch (kind) {
    case E_BAN_TYPE::NORMAL:
      return suspended("t_ban_text_1");
    case E_BAN_TYPE::UNTIL_A_DATE:
      return ui::text("t_ui_ban_msg_1", end + " UTC+09:00") + "\n" + ui::text("t_ban_text_3");
    case E_BAN_TYPE::FOR_EVER:
      return suspended("t_ban_text_2");
    default:
      return suspended("t_ban_text_default");
  }
}

// A video pays more gold than a newcomer earns in his whole first hour, so the first ones come after it.
void holdGoldVideosBack() {
  constexpr int firstHour = 3600, goldRoom = 3;
  UserInfo* user = UserInfo::getInstance();
  for (const E_SHOP_ADS slot : {adSlot::goldAtHome, adSlot::goldForQuest})
    user->setAdsTime(slot, firstHour, true);
  user->setMyhomeAdsTime(goldRoom, firstHour, true);
}

}  // namespace

void IntroScene::infoRequest() {
  // The order of the rows is the order of the start. The ban and the cloud save come after the
  // login because both first ask whether there is an account, and the time away comes last, when
  // the local data has long been loaded.
  static constexpr struct {
    Job job;
    Request begin;
  } steps[] = {
      {jobLoadLocal, &IntroScene::loadLocal},
      {jobServerSelect, &IntroScene::selectServer},
      {jobTables, &IntroScene::requestTables},
      {jobStory, &IntroScene::showFirstStory},
      {jobAgreement, &IntroScene::askAgreement},
      {jobMaintenance, &IntroScene::checkMaintainance},
      {jobVersion, &IntroScene::checkVersion},
      {jobEvents, &IntroScene::requestEvents},
      {jobLogin, &IntroScene::login},
      {jobBan, &IntroScene::checkBan},
      {jobCloudLoad, &IntroScene::checkCloudSave},
      {jobContents, &IntroScene::loadContents},
      {jobAdsTime, &IntroScene::shortenAdsTime},
  };
  // One call begins one step at most. With the first three bits set, for example, showFirstStory
  // begins and the loop is left. Once all bits are set the loop runs through and nothing more
  // happens.
  for (const auto& step : steps) {
    if (!_jobs[step.job]) return (this->*step.begin)();
  }
}

// The bit has to be set before infoRequest runs. The other way round, a step that finishes at once
// would begin itself again without end.
void IntroScene::finishStep(Job step) {
  _jobs.set(step);
  infoRequest();
}

// --- What lies on this device -------------------------------------------------------------------

void IntroScene::loadLocal() {
  DataManager::getInstance()->loadAllData();
  finishStep(jobLoadLocal);
}

void IntroScene::selectServer() {
  // Without development servers there is nothing to choose. Otherwise the chain rests here until
  // the step is finished from elsewhere.
  if (Settings::text("development_servers").empty()) return finishStep(jobServerSelect);
  uiUrlSelect();
}

void IntroScene::requestTables() {
  // Clears the numbers that a failed try may have left, so that a retry starts its progress from
  // nothing.
  _download = {};
  auto* tables = TableManager::getInstance();
  tables->setLoad();
  tables->requestInfo(whileAlive(this, [this](bool succeeded) { callbackTable(succeeded); }),
                      whileAlive(this, [this](int total, int current, int percent) {
                        callbackTableProgress(total, current, percent);
                      }));
}

void IntroScene::callbackTable(bool succeeded) {
  if (!succeeded) return showRetry(&IntroScene::infoRequest);
  // This comes before finishStep, because finishStep begins the next step within the same call.
  reloadTables();
  _download = {};
  finishStep(jobTables);
}

void IntroScene::callbackTableProgress(int total, int current, int percent) {
  _download = {total, current, percent};
  drawMessage(Message::PROGRESS);
}

// --- What a new player sees once ----------------------------------------------------------------

void IntroScene::showFirstStory() {
  auto* stories = StoryManager::getInstance();
  if (stories->isStoryOpen(firstStory)) return finishStep(jobStory);
  stories->showStory(firstStory, whileAlive(this, [this] { callbackStory(); }));
}

void IntroScene::callbackStory() {
  TovAnalyticsManager::LogEvent("m_f_story", true);
  finishStep(jobStory);
}

void IntroScene::askAgreement() {
  if (Store::boolean(hasAgreed)) return finishStep(jobAgreement);
  // Both conditions must hold, so players with "ko" get the popup whatever the remote value says.
  // The skip takes the same way as the popup's answer: same event, same stored flag, same wait for
  // the gold videos.
  if (TovRemoteConfig::GetRemoteValueBool("user_agree_skip") && TextManager::getInstance()->getLang() != "ko")
    return callbackUserAgree();
  PopupUserAgree* popup = PopupUserAgree::create();
  popup->setCallbackResult(whileAlive(this, [this] { callbackUserAgree(); }));
  popup->showInescapable();
}

void IntroScene::callbackUserAgree() {
  TovAnalyticsManager::LogEvent("m_f_agree", true);
  Store::setBoolean(hasAgreed, true);
  // Runs behind the stored flag, so later starts, which leave askAgreement at its first line,
  // don't hold the videos back again.
  holdGoldVideosBack();
  finishStep(jobAgreement);
}

// --- The account --------------------------------------------------------------------------------

void IntroScene::requestEvents() {
  // The game can be played without them.
  EventManager::getInstance()->requestInfo(whileAlive(this, [this](bool) { finishStep(jobEvents); }));
}

void IntroScene::login() {
  // The login is sent without waiting here for the time.
  requestTime();
  AccountManager::getInstance()->login(
      whileAlive(this, [this](bool succeeded) { callbackLogin(succeeded); }));
}

void IntroScene::callbackLogin(bool succeeded) {
  // A failure stops the chain only for a player with a user ID. Without one the start goes on, and
  // checkBan and checkCloudSave pass over their requests by the same test.
  if (!succeeded && hasAccount()) return showRetry(&IntroScene::infoRequest);
  finishStep(jobLogin);
}

void IntroScene::checkBan() {
  if (!hasAccount()) return finishStep(jobBan);
  AccountManager::getInstance()->requestBan(whileAlive(
      this,
      [this](bool isBanned, const std::string& end, E_BAN_TYPE kind) { callbackBan(isBanned, end, kind); }));
}

void IntroScene::callbackBan(bool isBanned, const std::string& end, E_BAN_TYPE kind) {
  // Only this branch finishes the step. For a banned player the bit stays unset and the chain ends
  // at the message, so neither the cloud save nor the contents are asked for.
  if (!isBanned) return finishStep(jobBan);
  // A friend's server has no say over what a guest has at home.
  if (kind == E_BAN_TYPE::FOR_EVER && !TovHttpNew::_isGuest) DataManager::destroyAllUserData();
  PopupContactUs::showSuspension(banMessage(kind, end));
}

void IntroScene::checkCloudSave() {
  // The cloud is left alone only if a version is stored here and the account doesn't ask for a
  // load. An empty version or a set isLoadData is enough to ask the server.
  const bool knowsTheSave =
      !Store::text(DataManager::versionKey).empty() && !AccountManager::getInstance()->isLoadData();
  if (!hasAccount() || knowsTheSave) return finishStep(jobCloudLoad);
  DataManager::getInstance()->requestLoad(
      whileAlive(this, [this](bool received, bool hasSave) { callbackDataLoad(received, hasSave); }));
}

void IntroScene::callbackDataLoad(bool received, bool hasSave) {
  // Going on without an answer would let an empty game be saved over a good one.
  if (!received) return showRetry(&IntroScene::infoRequest);
  if (!hasSave) return finishStep(jobCloudLoad);
  PopupCloudLoad* choice = PopupCloudLoad::create();
  // The chain waits for the player's choice, so no later step runs while it is still open which
  // save counts.
  choice->setCallbackResult(whileAlive(this, [this] { finishStep(jobCloudLoad); }));
  choice->show();
}

void IntroScene::loadContents() {
  if (AccountManager::getInstance()->getUserIdx() != 0) {
    requestContents();
  } else {
    // finishStep runs straight on into shortenAdsTime, so here the time away is already settled
    // when infoRequestLoginAfter is called below.
    finishStep(jobContents);
  }
  infoRequestLoginAfter();
}

// --- The time away ------------------------------------------------------------------------------

void IntroScene::shortenAdsTime() {
  // atoll gives 0 for an empty text, so a game without a stored time skips the block. So does a
  // clock that now stands at or before the stored time.
  const long long lastSeen = std::atoll(Saved::text("k_off_n").c_str());
  const long long now = UtilsDate::getTime();
  if (lastSeen > 0 && lastSeen < now) {
    // The difference is taken in 64 bits and capped before the cast, so neither the cast nor the
    // minus sign below can overflow. Last seen at 1000 and now at 4600 gives 3600, and each wait
    // is passed -3600.
    const int away = static_cast<int>(std::min<long long>(now - lastSeen, std::numeric_limits<int>::max()));
    auto* user = UserInfo::getInstance();
    // Slots 4 and 8 are not in the list, so the time away doesn't count for them.
    for (const E_SHOP_ADS slot : {0, 1, 2, 3, 5, 6, 7, 9}) user->setAdsTime(slot, -away, true);
    constexpr int rooms = 5;
    for (int room = 1; room <= rooms; ++room) user->setMyhomeAdsTime(room, -away, false);
    DataManager::getInstance()->saveAdsTime();
    DataManager::getInstance()->saveMyhomeAdsTime();
  }
  finishStep(jobAdsTime);
}
