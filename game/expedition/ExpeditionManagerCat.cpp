// The cat's skills and its requests.

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/core/tables/Records.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/ExpeditionRules.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"

using expedition::code::noAnswer;
using expedition::code::success;

namespace {

// The phone tells when the bag is full. Collecting, a new level and a new skill all move that moment.
void renewCatNotification() {
  // Called only after an answer has been applied and its callback has run. Failed requests return
  // before reaching it, so the moment is renewed only when something has really changed.
  GameData::getInstance()->requestPushInfo("expedition_cat");
}

}  // namespace

// --- Skills -------------------------------------------------------------------------------------

void ExpeditionManager::setLoadCatSkill() {
  records::load(_catSkills, E_TABLE::EXPEDITION_CAT, InfoExpedCatSkill::create, records::ofAllVersions);
}

// Filters the whole table and keeps its order; nothing here sorts the levels, so a caller sees
// them as the table lists them. A type without rows gives an empty list.
Vector<InfoExpedCatSkill*> ExpeditionManager::getListCatSkillFromType(E_EXPEDITION_CAT_SKILL type) const {
  Vector<InfoExpedCatSkill*> levels;
  for (InfoExpedCatSkill* skill : _catSkills) {
    if (skill->getType() == type) levels.push(skill);
  }
  return levels;
}

// Gives the first row that matches both type and level, or null when the table has none. The null
// is part of the contract: getNextCatSkill passes it on and getCatSkillValue turns it into 0.
InfoExpedCatSkill* ExpeditionManager::getCatSkill(E_EXPEDITION_CAT_SKILL type, int level) const {
  for (InfoExpedCatSkill* skill : _catSkills) {
    if (skill->getType() == type && skill->getLevel() == level) return skill;
  }
  return nullptr;
}

// Looks one above the level the cat has now, so a cat at level 2 gets the row of level 3. Null
// means that the table goes no further for this type.
InfoExpedCatSkill* ExpeditionManager::getNextCatSkill(E_EXPEDITION_CAT_SKILL type) const {
  return getCatSkill(type, _cat->levelOf(type) + 1);
}

// A type whose present level has no row counts as 0, so getCatCapacity can add its two parts
// without checking either of them.
int ExpeditionManager::getCatSkillValue(E_EXPEDITION_CAT_SKILL type) const {
  const InfoExpedCatSkill* skill = getCatSkill(type, _cat->levelOf(type));
  return skill ? skill->getValue() : 0;
}

// --- Its bag ------------------------------------------------------------------------------------

int ExpeditionManager::getCatCapacity() const {
  return getCatSkillValue(E_EXPEDITION_CAT_SKILL::EXPAND) +
         getCatSkillValue(E_EXPEDITION_CAT_SKILL::EXPAND_BONUS);
}

// Works out a full bag from the last known count and the time since, without asking the server.
// With 10 explorations known, 600 seconds for each, room for 12 and 1300 seconds gone, 10 + 2
// reaches 12 and the bag is full. While _catKnownSince is 0 there is no count to reckon from, and
// the stored flag decides.
bool ExpeditionManager::isCatFinish() const {
  if (_catKnownSince == 0) return _isCatFinish;
  // Without the test of the capacity, a bag with room for nothing would count as full at once,
  // since 0 >= 0.
  if (!_cat->isFound() || getCatCapacity() < 1) return false;
  const int64_t away = UtilsDate::getTime() - _catKnownSince;
  // The division drops an exploration that has only begun. The lower bound of 1 prevents a
  // division by zero when the time per exploration is 0.
  return _cat->getExplorationCount() + away / std::max(_cat->getExpendTime(), 1) >= getCatCapacity();
}

// --- Requests -----------------------------------------------------------------------------------

void ExpeditionManager::applyCatName(const ServerReply& reply) {
  // An empty name in the answer leaves the present one in place.
  if (const std::string name = reply["_nick"].toText(); !name.empty()) _cat->setCatName(name);
}

// The callback waits in a member until the answer comes, so a second request made before then
// replaces it.
void ExpeditionManager::requestExpeditionCatInfo(const Done& done) {
  _catInfoDone = done;
  send(TovHttpNew::aboutPlayer("/expedition/cat/info/%d"),
       [this](const ServerReply& reply) { responseExpeditionCatInfo(reply); });
}

void ExpeditionManager::responseExpeditionCatInfo(const ServerReply& reply) {
  // A failed answer leaves the cat and _catKnownSince as they were; only the callback hears of it.
  if (!isInformation(reply)) return _catInfoDone.call(false);
  PrisonManager::getInstance()->setGummy(reply["_gummie"].toInt());
  _cat->setLevel(reply["_level"].toCount());
  _cat->setExp(reply["_exp"].toCount());
  _cat->setLvTime(reply["_lv_time"].toCount());
  _cat->setLvDoubleReward(reply["_lv_double"].toCount());
  _cat->setLvExpand(reply["_lv_expand"].toCount());
  _cat->setExpendTime(reply["_time"].toCount());
  _cat->setLExplorationCount(reply["_exploration_count"].toCount());
  // Belongs to the exploration count stored just above. isCatFinish adds the time since this
  // moment to that count, so the two have to be renewed together.
  _catKnownSince = UtilsDate::getTime();
  applyCatName(reply);
  applyItems(reply);
  // Comes last, so that whoever is called back already reads the new levels, name and items.
  _catInfoDone.call(true);
}

void ExpeditionManager::requestExpeditionCatReward(const Done& done) {
  _catRewardDone = done;
  send(TovHttpNew::aboutPlayer("/expedition/cat/explore/%d"),
       [this](const ServerReply& reply) { responseExpeditionCatReward(reply); });
}

void ExpeditionManager::responseExpeditionCatReward(const ServerReply& reply) {
  if (!reply.isSuccess()) return _catRewardDone.call(false);
  ItemsManager::getInstance()->setReward(reply["_reward"].toText(), true);
  applyItems(reply);
  // Both fields are reset before the callback, which may redraw. With _catKnownSince at 0,
  // isCatFinish returns this false flag; otherwise it would go on reckoning from the count before
  // the collection and still call the bag full. The next info answer starts the clock again.
  _isCatFinish = false;
  _catKnownSince = 0;
  _catRewardDone.call(true);
  renewCatNotification();
}

void ExpeditionManager::requestExpeditionCatSkillBuy(const Answered& answered, E_EXPEDITION_CAT_SKILL type,
                                                     int itemIdx, int count) {
  _skillDone = answered;
  TovHttpNew request = TovHttpNew::ofPlayer("/expedition/cat/buyskill");
  request.setData("_type", static_cast<int>(type));
  request.setData("_buy_idx", itemIdx);
  request.setData("_buy_count", count);
  // The type travels along in the lambda, because the handler takes only the new level from the
  // answer and must know which skill it belongs to.
  send(request, [this, type](const ServerReply& reply) { responseExpeditionCatSkillBuy(reply, type); });
}

void ExpeditionManager::responseExpeditionCatSkillBuy(const ServerReply& reply, E_EXPEDITION_CAT_SKILL type) {
  // The callback gets the server's own code, with noAnswer as the fallback, so that the caller can
  // choose its message.
  if (!reply.isSuccess()) return _skillDone.call(false, reply["_result"].toInt(noAnswer));
  applyItems(reply);
  // The level comes from the answer and isn't counted up here. A type other than the three below
  // changes no level.
  const int level = reply["_skill_level"].toCount();
  if (type == E_EXPEDITION_CAT_SKILL::TIME) _cat->setLvTime(level);
  if (type == E_EXPEDITION_CAT_SKILL::DOUBLE_REWARD) _cat->setLvDoubleReward(level);
  if (type == E_EXPEDITION_CAT_SKILL::EXPAND) _cat->setLvExpand(level);
  _skillDone.call(true, success);
  renewCatNotification();
}

void ExpeditionManager::requestExpeditionCatFood(const Fed& fed, int cans) {
  _foodDone = fed;
  TovHttpNew request = TovHttpNew::ofPlayer("/expedition/cat/gift");
  request.setData("_count", cans);
  send(request, [this](const ServerReply& reply) { responseExpeditionCatFood(reply); });
}

void ExpeditionManager::responseExpeditionCatFood(const ServerReply& reply) {
  if (!reply.isSuccess()) return _foodDone.call(false, reply["_result"].toInt(noAnswer), false);
  Vector<InfoItems*> presents;
  // Entries with a count of 0 are left out, so that setReward gets only what the cat really gave.
  for (InfoItems* item : ItemsManager::getInstance()->getConvertArray(reply["_reward"].toText())) {
    if (TovUtils::toInt(item->getCount()) > 0) presents.push(item);
  }
  ItemsManager::getInstance()->setReward(presents, true);
  applyItems(reply);
  // Has to be read before setLevel, or the comparison below would never find a rise. From level 2
  // to 3 hasNewLevel is true; when only the experience grows it is false, and the notification
  // stays as it is.
  const int before = _cat->getLevel();
  _cat->setLevel(reply["_level"].toCount());
  _cat->setExp(reply["_exp"].toCount());
  const bool hasNewLevel = _cat->getLevel() > before;
  _foodDone.call(true, success, hasNewLevel);
  if (hasNewLevel) renewCatNotification();
}

// Stores the name that the answer carries, not the one asked for. Every failure, a refused name
// included, reaches the callback with its code and leaves the old name.
void ExpeditionManager::requestExpeditionChangeCatName(const Answered& answered, const std::string& name) {
  _nameDone = answered;
  TovHttpNew request = TovHttpNew::ofPlayer("/expedition/cat/name");
  request.setData("_name", name);
  send(request, [this](const ServerReply& reply) {
    if (!reply.isSuccess()) return _nameDone.call(false, reply["_result"].toInt(noAnswer));
    applyItems(reply);
    applyCatName(reply);
    _nameDone.call(true, success);
  });
}
