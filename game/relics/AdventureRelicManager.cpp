/*
 * Keeps the catalogue of relics, cores, collections and level tables, and answers questions about
 * prices and red dots from it. The setLoad methods fill the lists from the game's tables, and the
 * replies to requests then write the player's levels and counts into the same objects. Lookups go
 * by idx or level, not by place in the list. Prices are worked out anew at each call from the
 * current levels, so nothing has to be refreshed after a reply.
 */
#include "game/relics/AdventureRelicManager.h"

#include <algorithm>
#include <limits>

#include "game/adventure/AdventureManager.h"
#include "game/core/tables/InfoSetting.h"
#include "game/core/tables/InfoTamrinContentLevel.h"
#include "game/core/tables/Records.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/InfoAdventureRelicCollect.h"

namespace {

// Both level tables share this record: the total EXP holds whatever the level costs, experience
// for crafting or copies for a relic.
InfoTamrinContentLevel* levelRow(const Json& level, const Json& experience) {
  InfoTamrinContentLevel* row = InfoTamrinContentLevel::create();
  row->setLevel(level.toInt());
  row->setTotalEXP(experience.toDouble());
  return row;
}

// Clamps before the cast, because casting a double beyond the range of int is undefined. A price
// of 3,000,000,000 becomes 2,147,483,647, a negative one 0, and fractions are cut off.
int toPrice(double price) {
  return static_cast<int>(std::clamp<double>(price, 0, std::numeric_limits<int>::max()));
}

}  // namespace

AdventureRelicManager::AdventureRelicManager() = default;
AdventureRelicManager::~AdventureRelicManager() = default;

bool AdventureRelicManager::init() {
  setInitCore();
  return true;
}

// --- The catalogue ------------------------------------------------------------------------------

void AdventureRelicManager::setLoadAll() {
  setInitCore();
  setLoadAdventureRelic();
  setLoadCoreLevelOrigin();
  setLoadRelicLevel();
  setLoadRelicCollect();
}

// Puts new objects in place of all cores, so levels and counts from earlier replies are gone until
// requestInfoCore is answered again. Both ends of the range are included.
void AdventureRelicManager::setInitCore() {
  _cores.clear();
  for (int core = cores::firstArea; core <= cores::friends; ++core)
    _cores.push(InfoAdventureCore::create(core));
}

void AdventureRelicManager::setLoadAdventureRelic() {
  records::load(_relics, E_TABLE::ADVT_RELIC, InfoAdventureRelic::create);
}

void AdventureRelicManager::setLoadCoreLevelOrigin() {
  records::load(_coreLevels, E_TABLE::ADVT_CRAFT_EXP,
                [](const Json& row) { return levelRow(row["craft_lv"], row["require_cnt"]); });
}

void AdventureRelicManager::setLoadRelicLevel() {
  records::load(_relicLevels, E_TABLE::ADVT_RELIC_EXP,
                [](const Json& row) { return levelRow(row["lv"], row["exp"]); });
}

void AdventureRelicManager::setLoadRelicCollect() {
  records::load(_collections, E_TABLE::ADVT_RELIC_COLLECTION, InfoAdventureRelicCollect::create);
}

Vector<InfoAdventureRelic*> AdventureRelicManager::getListInfoRelicFromArea(int area) const {
  Vector<InfoAdventureRelic*> list;
  for (InfoAdventureRelic* relic : _relics) {
    if (relic->getArea() == area) list.push(relic);
  }
  return list;
}

InfoAdventureRelic* AdventureRelicManager::getInfoRelic(int idx) const {
  return records::find(_relics, &InfoAdventureRelic::getIdx, idx);
}

// Lets applyRelics store a relic that the server knows and the table doesn't. The new one is made
// from an empty row, so only its idx is set here. It joins the same list, so the next call with
// that idx finds it and adds no second one.
InfoAdventureRelic& AdventureRelicManager::getOrAddRelic(int idx) {
  if (InfoAdventureRelic* known = getInfoRelic(idx)) return *known;
  _relics.push(InfoAdventureRelic::create(Json()));
  _relics.back()->setIdx(idx);
  return *_relics.back();
}

InfoAdventureCore* AdventureRelicManager::getInfoCore(int idx) const {
  return records::find(_cores, &InfoAdventureCore::getIdx, idx);
}

// An active core that belongs to no area isn't counted.
int AdventureRelicManager::getCountActiveAreaCore() const {
  return static_cast<int>(std::count_if(_cores.begin(), _cores.end(), [](const InfoAdventureCore* core) {
    return core->isActive() && core->isOfArea();
  }));
}

// Returns a list of its own, so a caller may sort or filter it without changing the order here.
// The collections in it are still the shared ones.
Vector<InfoAdventureRelicCollect*> AdventureRelicManager::getListCollect() const {
  return _collections;
}

InfoAdventureRelicCollect* AdventureRelicManager::getInfoCollect(int idx) const {
  return records::find(_collections, &InfoAdventureRelicCollect::getIdx, idx);
}

InfoTamrinContentLevel* AdventureRelicManager::getInfoCoreLevelOrigin(int level) const {
  return records::find(_coreLevels, &InfoTamrinContentLevel::getLevel, level);
}

InfoTamrinContentLevel* AdventureRelicManager::getInfoRelicLevel(int level) const {
  return records::find(_relicLevels, &InfoTamrinContentLevel::getLevel, level);
}

// --- Prices and red dots ------------------------------------------------------------------------

int AdventureRelicManager::getCraftPrice(int core, int count) {
  const double each = AdventureManager::getInstance()->getSettingInt(cores::priceSetting(core), 0);
  // The product is a double, so a large count can't overflow before toPrice limits it.
  return toPrice(count * each);
}

bool AdventureRelicManager::isGrindOpen() {
  const InfoSetting* setting = AdventureManager::getInstance()->getSetting("reric_grind_switch");
  return setting && setting->getValueToBool();
}

// Adds up the rows from the current level onwards. From level 5, two levels cost the rows of 5 and
// 6: with 10 and 20 copies that makes 30. A missing row adds nothing, so levels past the end of
// the table look free and the caller must keep to getRelicMaxLv. An unknown relic costs 0.
int AdventureRelicManager::getRelicLevelUpPrice(int idx, int levels) const {
  const InfoAdventureRelic* relic = getInfoRelic(idx);
  int price = 0;
  for (int step = 0; relic && step < levels; ++step) {
    if (const InfoTamrinContentLevel* row = getInfoRelicLevel(relic->getCurrentLv() + step))
      price = toPrice(price + row->getTotalEXP());
  }
  return price;
}

int AdventureRelicManager::getRelicLevelupMax(int idx) const {
  const InfoAdventureRelic* relic = getInfoRelic(idx);
  if (!relic) return 0;
  int levels = 0;
  // Tries one level more until the copies don't suffice or the highest level is reached. With 25
  // copies and rows of 10 and 20, the first level costs 10 and both cost 30, so the answer is 1.
  // The test for the highest level also ends the loop where missing rows would cost nothing.
  while (relic->getCurrentLv() + levels < getRelicMaxLv() &&
         getRelicLevelUpPrice(idx, levels + 1) <= relic->getCount())
    ++levels;
  return levels;
}

bool AdventureRelicManager::isReddotCondition() const {
  return std::any_of(_relics.begin(), _relics.end(), std::mem_fn(&InfoAdventureRelic::isReddotCondition)) ||
         isRelicCollectReddotCondition();
}

// Collections don't count here, so the dot of the whole screen can be lit while no area has one.
bool AdventureRelicManager::isRelicReddotConditionFromArea(int area) const {
  return std::any_of(_relics.begin(), _relics.end(), [area](const InfoAdventureRelic* relic) {
    return relic->getArea() == area && relic->isReddotCondition();
  });
}

bool AdventureRelicManager::isRelicCollectReddotCondition() const {
  return std::any_of(_collections.begin(), _collections.end(),
                     std::mem_fn(&InfoAdventureRelicCollect::isReady));
}
