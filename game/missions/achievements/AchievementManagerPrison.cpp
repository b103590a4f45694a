// The achievements of the prison. The device keeps nothing of them but what the server has said last.

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/hud/PopupToastItems.h"

namespace {

constexpr int noAnswer = -1;

// The answers are sorted in by the type they carry themselves, not by the one sent here.
TovHttpNew aboutList(const std::string& path, int type) {
  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_type", type);
  return request;
}

// The skin is added to the player's skins first; the item made afterwards serves only the toast,
// so a null item costs the message and not the skin.
void grantSkin() {
  CostumeSkinManager::getInstance()->addCostumeSkinBuy(prisonAchievement::skin);
  InfoItems* skin = ItemsManager::getInstance()->getItems(E_ITEMS::PREMIUM_SKIN, 1, prisonAchievement::skin);
  if (skin) PopupToastItems::show({skin});
}

}  // namespace

void AchievementManager::setLoadPrison() {
  // A table that cannot be read leaves the list empty. The record of finished lists in _isFinished
  // is not touched.
  _prison.clear();
  if (const auto rows = TableManager::getInstance()->getRows(E_TABLE::ACHIEVEMENTS, true)) {
    for (const Json& row : *rows) _prison.push(ObjAchievement::createPrison(row));
  }
}

// The new list points to the same goals as _prison, so a change made through it, as in
// setListConvert, changes the manager's own state.
Vector<ObjAchievement*> AchievementManager::getList(int type) const {
  Vector<ObjAchievement*> list;
  for (ObjAchievement* goal : _prison) {
    if (goal->getType() == type) list.push(goal);
  }
  return list;
}

int AchievementManager::getCompleteRate(int type) const {
  const Vector<ObjAchievement*> goals = getList(type);
  if (goals.empty()) return 0;
  const size_t paid = std::count_if(goals.begin(), goals.end(), std::mem_fn(&ObjAchievement::isComplete));
  // Multiplying first keeps the fraction until the division, which rounds down: 2 of 3 gives 66,
  // and 199 of 200 gives 99. So 100 means that every goal is paid, and isReward relies on that.
  return static_cast<int>(100 * paid / goals.size());
}

bool AchievementManager::isReward(int type) const {
  if (getCompleteRate(type) == 100) return !isCompleteReward(type);
  const Vector<ObjAchievement*> goals = getList(type);
  return std::any_of(goals.begin(), goals.end(), [](const ObjAchievement* goal) {
    // Count and target are compared directly, because isClaimable needs a step size, which prison
    // goals do not have.
    return goal->getCount() >= goal->getCountMax() && !goal->isComplete();
  });
}

bool AchievementManager::isCompleteReward(int type) const {
  const auto found = _isFinished.find(type);
  return found != _isFinished.end() && found->second;
}

void AchievementManager::setListConvert(int type, const Json& list) {
  for (const Json listed : list) {
    for (ObjAchievement* goal : getList(type)) {
      // Numbers are matched within one type only. Rows the device does not know are passed over,
      // and goals the server leaves out keep their values.
      if (goal->getIdx() != listed["idx"].toInt()) continue;
      goal->setCount(listed["count"].toCount());
      goal->setCountMax(listed["max_count"].toCount());
      goal->setComplete(listed["is_complete"].toBool());
    }
  }
}

// --- Requests -----------------------------------------------------------------------------------

void AchievementManager::requestInfo(int type, std::function<void(bool)> done) {
  // There is one place for the callback, so a new request replaces that of an earlier one still
  // under way.
  _infoDone = std::move(done);
  const int player = AccountManager::getInstance()->getUserIdx();
  TovHttpNew request(HttpRequest::Type::GET, TovUtils::format("/achievements/info/list/%d/%d", player, type));
  // The answer may arrive after the manager is gone; whileAlive guards the handler, which uses
  // this.
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseInfo(reply); }));
}

void AchievementManager::responseInfo(const ServerReply& reply) {
  // Without an answer, the goals and the finished mark stay as the server last gave them.
  if (!reply) return _infoDone.callAndKeep(false);
  const int type = reply["_type"].toInt();
  _isFinished[type] = reply["_is_finish"].toBool();
  setListConvert(type, reply["_achievements_list"]);
  _infoDone.callAndKeep(true);
}

void AchievementManager::requestUpdate(int type, int kind, int count) {
  TovHttpNew request = aboutList("/achievements/UpdateAchievementsCount", type);
  request.setData("_kind", kind);
  request.setData("_count", count);
  // No handler is attached, so the count on the device does not change here; it follows with the
  // next list from the server.
  request.send();
}

void AchievementManager::requestReward(int type, int idx, Done done) {
  _rewardDone = std::move(done);
  TovHttpNew request = aboutList("/v1/achievements/CompleteAchievements", type);
  request.setData("_idx", idx);
  request.send(whileAlive(this, [this](const ServerReply& reply) { responseReward(reply); }));
}

// A refusal is applied too, since it may put right what the device believed.
void AchievementManager::responseReward(const ServerReply& reply) {
  if (!reply) return _rewardDone.callAndKeep(false, noAnswer);
  // Goals and items are brought up to date before the callback runs, so a window that redraws in
  // it reads the new state.
  setListConvert(reply["_type"].toInt(), reply["_achievements_list"]);
  ItemsManager::getInstance()->applyReply(reply, true);
  _rewardDone.callAndKeep(true, reply.result());
}

void AchievementManager::requestComplete(int type, Done done) {
  _completeDone = std::move(done);
  // Nothing is granted when the request goes out; the skin waits for the answer.
  aboutList("/achievements/FinishAchievements", type).send(whileAlive(this, [this](const ServerReply& reply) {
    responseComplete(reply);
  }));
}

void AchievementManager::responseComplete(const ServerReply& reply) {
  if (!reply) return _completeDone.callAndKeep(false, noAnswer);
  // Only code 1 grants the skin and marks the list as finished. The caller gets any other code
  // with nothing changed.
  if (reply.result() == 1) {
    grantSkin();
    // From here on isReward no longer offers the reward of this list.
    _isFinished[reply["_type"].toInt()] = true;
  }
  _completeDone.callAndKeep(true, reply.result());
}
