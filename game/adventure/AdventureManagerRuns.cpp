// Sending, hurrying and claiming parties, and the gummy that the guild gives away.

#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/core/CappedSum.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/prison/PrisonManager.h"
#include "game/relics/AdventureRelicManager.h"

namespace {

using Effects = InfoAdventureFriendAbility::Effects;

// The server knows a stage by its area together with its number in that area, so both go into the
// request.
void addStage(TovHttpNew& request, const InfoAdventureStage& stage) {
  request.setData("_category", stage.getArea());
  request.setData("_stage", stage.getIdx());
}

// Serves furniture and crew alike: any record with getIdx() and getCurrentLv() will do. Each one
// becomes an entry with two members, so a record with idx 3 at level 5 sends idx 3 and lv 5.
template <class Record>
void addLevels(TovHttpNew& request, const std::string& name, const Vector<Record*>& records) {
  std::vector<TovHttpModelNew> objects;
  for (const Record* record : records) {
    std::vector<TovHttpModelNew> members(2);
    members[0].setData("idx", record->getIdx());
    members[1].setData("lv", record->getCurrentLv());
    objects.emplace_back().setData("", members, true);
  }
  request.setDataObjecArray(name, objects);
}

// Values are sent as doubles, so an effect such as 2.5 keeps its fraction. The same type may
// appear in more than one entry.
void addEffects(TovHttpNew& request, const Effects& effects) {
  std::vector<TovHttpModelNew> objects;
  for (const auto& [type, value] : effects) {
    std::vector<TovHttpModelNew> members(2);
    members[0].setData("type", type);
    members[1].setDataDouble("v", value);
    objects.emplace_back().setData("", members, true);
  }
  request.setDataObjecArray("_party_abilitys", objects);
}

// Tells whether an effect counts for a run in this area. Effects for all areas, friend cores and
// extra count pay anywhere; an area's own type pays there alone, so for area 2 the type ofArea(2)
// passes and ofArea(3) doesn't.
bool paysIn(E_ADVENTURE_PROPERTY_TYPE type, int area) {
  return type == guildProperty::allAreas || type == guildProperty::friendCores ||
         type == guildProperty::extraCount || type == guildProperty::ofArea(area);
}

// The key remembers that the player has seen this page of the tutorial.
void explainOnce(const char* key, int page) {
  // Any value other than 0 means the page has been shown.
  if (Store::integer(key) != 0) return;
  if (auto* popup = PopupAdventureTutorial::create(page)) popup->show();
  Store::setInteger(key, 1);
}

}  // namespace

// --- Sending ------------------------------------------------------------------------------------

void AdventureManager::requestAdventureRunning(Done done, const InfoAdventureStage* stage, int partyIdx,
                                               int friendUseridx, const std::string& friendPlatform) {
  _runningDone = std::move(done);
  // The callback is already stored, so a missing stage is answered through it at once, before
  // _isDispatching is set and before anything is sent.
  if (!stage) return _runningDone.call(false, 0);
  double shorterBy = 0;
  // Without a friend the party's full reduction counts, including what it shares itself. With a
  // friend their own ability alone counts, and nothing from the guild. A friend who isn't found
  // leaves the reduction at 0.
  if (friendUseridx == noFriend)
    shorterBy = getEffectDecreseTime(partyIdx, true);
  else if (const InfoAdventureFriend* helper = getInfoFriendFromUserIdx(friendUseridx))
    shorterBy = helper->getAbilityEffect(guildProperty::timeOfParty);

  _isDispatching = true;
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/UpdateAdventureArea");
  addStage(request, *stage);
  request.setData("_party_idx", partyIdx);
  // The server is sent a whole number, while the effects are summed with fractions.
  request.setData("_time_decrese", truncated(shorterBy));
  request.setData("_f_useridx", friendUseridx);
  request.setData("_f_platform", friendPlatform);
  send(request, &AdventureManager::responseAdventureRunning);
}

void AdventureManager::responseAdventureRunning(const ServerReply& reply) {
  // Nothing is read from a refused reply, so tickets, friends and runs stay as they were.
  if (isRefused(reply, _runningDone)) return;
  _ticket = reply["_adventure_ticket"].toCount();
  _dailyFriendCount = reply["_friend_daily_count"].toCount();
  readFriends(reply);
  readRuns(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  // Runs after the reply has been taken in, so the callback sees the new tickets, runs and items.
  // The missions are then fetched without a callback, since the server is the one that counts
  // them.
  _runningDone.call(true, 1);
  requestMissionInfo(nullptr);
}

// --- Claiming -----------------------------------------------------------------------------------

void AdventureManager::requestAdventureReward(Done done, int partyIdx, bool isFriend) {
  _rewardDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/FinishAdventureArea");
  // The chosen method fills the request and reports whether there is a run to claim. Its result
  // doubles as the dispatching flag, so the flag stays false when nothing is sent.
  _isDispatching = isFriend ? describeFriendsRun(request, partyIdx) : describeOwnRun(request, partyIdx);
  if (!_isDispatching) return _rewardDone.call(false, 0);
  send(request, &AdventureManager::responseAdventureReward);
}

bool AdventureManager::describeOwnRun(TovHttpNew& request, int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  // Must come before the stage is used: getInfoStage() is dereferenced below without a check,
  // which relies on a running party having a stage.
  if (!party || !party->isRunning()) return false;
  addStage(request, *party->getInfoStage());
  // Furniture and crew go out as levels, from which the server works out their effects. That is
  // why rewardEffectsOf leaves them out for this party.
  addLevels(request, "_offices", _furniture);
  addLevels(request, "_crews", party->getListMemeber());
  addEffects(request, rewardEffectsOf(*party));
  return true;
}

// Here partyIdx finds the friend tied to that party. A friend without a stage has no run to claim.
bool AdventureManager::describeFriendsRun(TovHttpNew& request, int partyIdx) const {
  const InfoAdventureFriend* helper = getInfoFriendFromPartyIdx(partyIdx);
  if (!helper || !helper->getInfoStage()) return false;
  // Both lists are sent empty, so neither the guild's furniture nor its crew is listed for a
  // friend's run. The effects come from the friend's own list.
  request.setDataObjecArray("_offices", {});
  request.setDataObjecArray("_crews", {});
  addStage(request, *helper->getInfoStage());
  addEffects(request, helper->getListEffect());
  return true;
}

// What the server can't work out from the levels: the party's abilities, and what the other parties share.
Effects AdventureManager::rewardEffectsOf(const InfoAdventureParty& party) const {
  Effects effects;
  for (const InfoAdventurePartyAbility* ability : party.getListAblity()) {
    // No test for reach here, so the party's shared abilities are included along with its private
    // ones.
    if (ability->isRewardOption() && paysIn(ability->getType(), party.getArea()))
      effects.emplace_back(ability->getType(), ability->getEffect(getPartyLevel(party.getIdx())));
  }
  for (const InfoAdventurePropertyType* property : _propertyTypes) {
    // Just reward properties that can be shared go on; party options of other parties have no
    // bearing on this run.
    if (!property->isRewardOption() || property->isPartyOption()) continue;
    const E_ADVENTURE_PROPERTY_TYPE type = property->getType();
    // Passes false to leave this party out: its abilities were added above and its crew is sent as
    // levels, so including it would count them twice.
    for (const double shared : {getPartyMemberPublicEffect(type, party.getIdx(), false),
                                getPartyAbilityPublicEffect(type, party.getIdx(), false)}) {
      // Crew and abilities stay separate entries: a shared 5 from crews and 3 from abilities give
      // two entries of the same type. Sums of 0 aren't sent.
      if (shared > 0) effects.emplace_back(type, shared);
    }
  }
  return effects;
}

void AdventureManager::responseAdventureReward(const ServerReply& reply) {
  if (isRefused(reply, _rewardDone)) return;
  readFriends(reply);
  // The new guild level has to be read before explainWhatHasOpened, which compares _level with the
  // level that opens friends.
  readLevel(reply);
  readRuns(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  explainWhatHasOpened();
  _rewardDone.call(true, 1);
  requestMissionInfo(nullptr);
}

void AdventureManager::explainWhatHasOpened() const {
  constexpr int secondCorePage = 7, friendsPage = 8;
  // Both tests ask for an exact match, so a page comes up at the second core or at the opening
  // level itself and not beyond it. As the match can hold over many claims, explainOnce keeps the
  // page from returning.
  if (AdventureRelicManager::getInstance()->getCountActiveAreaCore() == 2)
    explainOnce("advt_tuto_c", secondCorePage);
  // The fallback of -1 is no real guild level, so without the setting the friends page stays away.
  if (_level == getSettingInt("advt_open_lv_friend", -1)) explainOnce("advt_tuto_f", friendsPage);
}

// --- Hurrying -----------------------------------------------------------------------------------

void AdventureManager::requestAdventureTimeReduction(Done done, const InfoAdventureStage* stage, int coin) {
  _skipDone = std::move(done);
  // As with sending, a missing stage is answered right away and no request goes out.
  if (!stage) return _skipDone.call(false, 0);
  _isDispatching = true;
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/SkipAdventureArea");
  addStage(request, *stage);
  // The amount is passed on as given, without being compared with the player's balance here.
  // Changes to items follow from the reply.
  request.setData("_coin", coin);
  send(request, &AdventureManager::responseAdventureTimeReduction);
}

void AdventureManager::responseAdventureTimeReduction(const ServerReply& reply) {
  if (isRefused(reply, _skipDone)) return;
  // The runs are read before the callback, so it already finds the shortened run.
  readRuns(reply);
  ItemsManager::getInstance()->applyReply(reply, true);
  _skipDone.call(true, 1);
}

// --- The gummy ----------------------------------------------------------------------------------

void AdventureManager::requestObtainGummie(Done done) {
  _gummyDone = std::move(done);
  TovHttpNew request = TovHttpNew::ofPlayer("/adventure/GiftAdventureGummie");
  send(request, &AdventureManager::responseObtainGummie);
}

void AdventureManager::responseObtainGummie(const ServerReply& reply) {
  // The gummy is handed over after this check, so a refused request changes neither PrisonManager
  // nor the items.
  if (isRefused(reply, _gummyDone)) return;
  PrisonManager::getInstance()->setGummy(1);
  ItemsManager::getInstance()->applyReply(reply, true);
  _gummyDone.call(true, 1);
}
