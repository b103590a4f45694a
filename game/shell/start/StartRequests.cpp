/*
 * Sends the requests of a start or a new day and spreads the answers over the managers. The clock,
 * the summary and the features are asked separately, and the caller sets their order: NewDay asks
 * the time first, and the summary only after the last feature has called back. The clock and the
 * summary report whether a good answer came. The features report only their number, because a
 * feature that fails must not hold up the game.
 */
#include "game/shell/start/StartRequests.h"

#include <iterator>

#include "game/adventure/AdventureManager.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/events/attendance/EventNewUserAttendManager.h"
#include "game/events/attendance/EventReturnAttendManager.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/seasonal/draw/EventDrawLimitManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/Receipts.h"
#include "game/shop/CashManager.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/ranking/RankingManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupQueue.h"

namespace {

// --- The summary --------------------------------------------------------------------------------

void takeOverRank(const Json& rank) {
  constexpr auto board = E_RANK_LOCAL_TYPE::HIGH_FLOOR;
  auto* ranking = RankingManager::getInstance();
  ranking->renewalMyRankInfo(board, E_RANK_TYPE::FLOOR, rank["rank"].toInt(), rank["score"].toInt(), 0, 0);
  // Asked only after the server's rank has been taken over, so the test is made with that rank in
  // place.
  if (!ranking->isHighFloorReported()) ranking->reportHighFloor();
}

void takeOverSummary(const ServerReply& reply) {
  // Read before Receipts::settle below, so that a list changed there can't pass for a first start.
  const bool isFirstStart = Receipts::text().empty();
  if (TovHttpNew::_isGuest && isFirstStart)
    PopupQueue::getInstance()->add([] { PopupDefault::showNotice("t_ui_guest_welcome"); });
  // A reply without this field leaves the receipts as they are. askSummary sends them only at a
  // start, so a reply on a new day may have nothing to settle.
  if (reply["_receipts"]) Receipts::settle(reply["_receipts"].toCount());
  auto* money = UserInfoMoney::getInstance();
  money->setCostumeCoin(std::to_string(reply["_coin"].toInt64()));
  FriendManager::getInstance()->setFriendListAmount(reply["_friends"].toCount());
  UserInfo::getInstance()->setGiftHave(reply["_is_gift"].toBool());
  UserInfo::getInstance()->setAttendHave(reply["_is_daily"].toBool());
  ExpeditionManager::getInstance()->setMissionFinish(reply["_is_expedition"].toBool());
  ExpeditionManager::getInstance()->setCatFinish(reply["_is_expedition_cat"].toBool());
  // Unlike the coins above, the tickets keep their old amount when the reply doesn't name them.
  if (reply["_eventticket"]) money->setEventTicket(std::to_string(reply["_eventticket"].toInt64()));
  if (reply["_my_rank_1"].isObject()) takeOverRank(reply["_my_rank_1"]);
}

// --- The features -------------------------------------------------------------------------------

// The callback for any manager's request. Whatever came of it, the game goes on, if need be without that
// feature's state.
struct Done {
  std::function<void()> finish;
  // Takes any arguments and drops them, so one type fits managers whose callbacks differ. The
  // functions below also call it with none.
  void operator()(const auto&...) const { finish(); }
};

void requestFirstBonus(Done done) {
  // Without the event there is nothing to ask, but done must still be called. NewDay counts the
  // calls down from featureCount and goes on at zero: one missing call would leave it waiting, and
  // one too many would let it go on early.
  if (!EventManager::getInstance()->isActivatedEvent(timedEvent::firstPurchase)) return done();
  CashManager::getInstance()->requestFirstBonusInfo(done);
}

void requestLimitedDraw(Done done) {
  EventDrawLimitManager* draw = EventDrawLimitManager::getInstance();
  // Both branches lead to done, for the same count.
  draw->isOffered() ? draw->requestInfo(done) : done();
}

void requestTimingPackages(Done done) {
  auto* packages = TimingPackageManager::getInstance();
  packages->requestTimingPackageInfo([packages, done](bool succeeded) {
    // Home still offers what he has passed in a friend's game.
    if (succeeded && !TovHttpNew::_isGuest)
      packages->checkOfflineStartInfo(UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL));
    // Called after the check above and also on failure, so whoever waits for the features finds
    // the offers already checked.
    done();
  });
}

// The type is a template argument because the table below holds plain function pointers, which
// can't carry a value along.
template <E_MISSION_RESET_TYPE type>
void requestMissions(Done done) {
  ServerMissionManager::getInstance()->requestInfoMission(done, type, true);
}

// A row's place is its number in the callback: requestDailyInfo is 0 and requestFirstBonus is 4. A
// new row in the middle shifts the numbers after it. The lambdas must not capture anything, or
// they no longer convert to function pointers.
constexpr void (*features[])(Done) = {
    [](Done done) { CashManager::getInstance()->requestDailyInfo(done); },
    [](Done done) { CashManager::getInstance()->requestBannerInfo(done); },
    [](Done done) { CashManager::getInstance()->requestGrowthInfo(CashManager::allGrowthPasses, done); },
    [](Done done) { CashManager::getInstance()->requestPurchaseRemainingAll(done); },
    requestFirstBonus,
    requestMissions<E_MISSION_RESET_TYPE::DAILY>,
    requestMissions<E_MISSION_RESET_TYPE::WEEKLY>,
    [](Done done) { PassManager::getInstance()->requestDungeonPassInfo(done); },
    [](Done done) { CostumeSkinManager::getInstance()->requestSkinIsBuy(done); },
    [](Done done) { BadgeManager::getInstance()->requestInfo(done); },
    [](Done done) { AccountManager::getInstance()->requestCountInfo(done); },
    [](Done done) { PetManager::getInstance()->requestEquipBoxInfo(done); },
    [](Done done) { LootsManager::getInstance()->requestLootsInfo(done); },
    requestTimingPackages,
    [](Done done) { EventBingoManager::getInstance()->requestInfo(done); },
    requestLimitedDraw,
    [](Done done) { NewRaidManager::getInstance()->requestInfo(done, true); },
    [](Done done) { WeaponSpiritManager::getInstance()->requestInfo(done); },
    [](Done done) { EventTradingMarketManager::getInstance()->requestInfo(done); },
    [](Done done) { ChatManager::getInstance()->requestInfo(E_CHAT_TYPE::WORLD, done); },
    [](Done done) { AdventureManager::getInstance()->requestInfo(done); },
    [](Done done) { AdventureRelicManager::getInstance()->requestInfoCore(done); },
    [](Done done) { AdventureRelicManager::getInstance()->requestInfoRelic(done); },
    [](Done done) { AdventureRelicManager::getInstance()->requestInfoRelicCollect(done); },
    [](Done done) { FriendManager::getInstance()->requestFriendInfo(done); },
    [](Done done) { EventReturnAttendManager::getInstance()->requestInfo(done); },
    [](Done done) { EventNewUserAttendManager::getInstance()->requestInfo(done); },
};
// Callers count with featureCount and can't see the table. A row added or removed without changing
// that constant stops the build here instead of upsetting their count.
static_assert(std::size(features) == startRequests::featureCount);

// Nobody waits for these.
void askInPassing() {
  // A lobby that is open at midnight stays in its wing. A run goes on from yesterday's kills, and asks by
  // itself when it ends.
  PrisonManager* prison = PrisonManager::getInstance();
  // An open lobby asks for its own type, and otherwise the default one is asked for. During a run
  // this request is left out, while those below are still sent.
  if (!isInPrison())
    prison->requestInfo(PopupPrison::isOpen() ? prison->getPrisonType() : PrisonManager::DEFAULT);
  // From here on null stands in the callback's place, so these answers don't count towards
  // featureCount.
  prison->requestJellyInfo(nullptr);
  AchievementManager::getInstance()->requestInfo(prisonAchievement::list, nullptr);
  ExpeditionManager::getInstance()->requestExpeditionInfo(nullptr);
  ExpeditionManager::getInstance()->requestExpeditionCatInfo(nullptr);
  GameData::getInstance()->requestPushInfo(std::string());
}

}  // namespace

void startRequests::askTime(std::function<void(bool)> done) {
  TovHttpNew request(HttpRequest::Type::GET, "/time/utc/timestamp");
  request.send([done = std::move(done)](const ServerReply& reply) {
    const int64_t time = reply["result"].toTime();
    // The clock is set before done runs, because the caller may go on from there to compare times.
    // An answer without a time above 0 leaves the clock alone and reports false.
    if (time > 0) UtilsDate::setTimeServer(time);
    done(time > 0);
  });
}

void startRequests::askSummary(bool isStart, std::function<void(bool)> done) {
  TovHttpNew request = TovHttpNew::aboutPlayer("/contents/info/%d");
  // Only a start sends data along. On a new day, when NewDay passes false, the request carries
  // none of the three fields below; a guest's start sends the receipts alone.
  if (isStart) {
    request.setData("_receipts", Receipts::text());
    // What he has done in a friend's game still pays at home.
    if (!TovHttpNew::_isGuest) {
      request.setData("_missions", SpecialMissionManager::getInstance()->getStepsPaidByServer());
      // Up to here the tutorial leads to the guild's first run by itself.
      if (guild::tutorialStep() >= guild::step::meetCrew) request.setData("_has_explored", 1);
    }
  }
  request.send([done = std::move(done)](const ServerReply& reply) {
    // The managers are filled before done runs, so the caller finds the new counters. Without a
    // good reply they keep their old values.
    if (reply) takeOverSummary(reply);
    done(static_cast<bool>(reply));
  });
}

void startRequests::askFeatures(const std::function<void(int)>& done) {
  // NONE marks the shop as new in both places, the normal one and the devil's.
  CashManager::getInstance()->setNewIcon(true, E_PLACE::NONE);
  askInPassing();
  int number = 0;
  // Each Done holds its own copy of the callback and its own number, since answers may come in any
  // order and after this function has returned. Some come within the loop: requestFirstBonus calls
  // back at once when its event is off. The caller's count must therefore be ready before this
  // call.
  for (const auto ask : features) ask({[done, feature = number++] { done(feature); }});
}
