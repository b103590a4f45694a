/*
 * Turns table rows into catalogue records, item texts into counted copies of those records, and
 * such copies into rewards. A list of rewards first has its random monster souls drawn; then each
 * item goes through setApplyReward. That either adds a plain item to the player or opens a bundle,
 * whose contents come back through setReward as a new list. The numbers in _opened are shared by
 * these nested calls and end the recursion when a bundle turns up inside itself.
 */
#include "game/core/items/ItemsManager.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/tables/TableManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/ui/hud/PopupToastItems.h"

namespace {

// A monster soul without a number is one of a random monster.
bool isRandomSoul(const InfoItems& item) {
  return item.getIdx() == static_cast<int>(E_ITEMS::MONSTER_SOUL) && item.getTypeParams() == 0;
}

int randomMonster() {
  return Random::between(1, 210);
}

InfoItems* findSoul(const Vector<InfoItems*>& items, int monster) {
  const auto found = std::find_if(items.begin(), items.end(), [monster](const InfoItems* item) {
    return item->getIdx() == static_cast<int>(E_ITEMS::MONSTER_SOUL) && item->getTypeParams() == monster;
  });
  return found == items.end() ? nullptr : *found;
}

}  // namespace

ItemsManager::ItemsManager() = default;
ItemsManager::~ItemsManager() = default;

// --- Catalogue ----------------------------------------------------------------------------------

bool ItemsManager::init() {
  setLoad();
  return true;
}

// Without rows the method returns before the clear, so the catalogue that was there stays in use.
// Callers hold clones rather than these records, so a reload doesn't change items already handed
// out.
void ItemsManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::ITEMS);
  if (!rows) return;
  _catalogue.clear();
  for (const Json& row : *rows) {
    InfoItems* item = InfoItems::create(row["idx"].toInt());
    item->setTextKey(row["text_key"].toText());
    item->setCommentKey(row["comment_key"].toText());
    item->setPath(row["path"].toText());
    item->setType(row["type"].toText());
    item->setTypeDetail(row["type_detail"].toText());
    item->setTypeName(row["type_server"].toText());
    item->setTypeParams(row["type_params"].toInt());
    item->setString(row["is_string"].toInt() != 0);
    item->setServer(row["is_server"].toInt() != 0);
    item->setReward(row["reward"].toText());
    item->setVersion(row["version"].toText());
    _catalogue.push(item);
  }
}

// The clone lets callers set counts and type parameters without altering the catalogue. If two
// rows share a number, the first one is found.
InfoItems* ItemsManager::getItems(int idx) const {
  if (idx == 0) return nullptr;
  const auto found = std::find_if(_catalogue.begin(), _catalogue.end(),
                                  [idx](const InfoItems* item) { return item->getIdx() == idx; });
  return found == _catalogue.end() ? nullptr : (*found)->clone();
}

InfoItems* ItemsManager::complete(InfoItems* item, const std::string& count, int typeParams) {
  if (!item) return nullptr;
  item->setCount(count);
  if (typeParams != 0) item->setTypeParams(typeParams);
  return item;
}

// --- Item texts ---------------------------------------------------------------------------------

InfoItems* ItemsManager::getConvert(const Json& object) const {
  InfoItems* item = getItems(object["idx"].toInt());
  if (!item) return nullptr;
  const Json count = object["count"];
  // The number read as an integer is only the fallback; a count written as text stays text, so it
  // may be longer than an integer can hold.
  item->setCount(count.toText(std::to_string(count.toInt64())));
  // An object without type parameters keeps those of the catalogue.
  item->setTypeParams(object["type_params"].toInt(item->getTypeParams()));
  return item;
}

InfoItems* ItemsManager::getConvert(const std::string& text) const {
  return getConvert(Json::parse(text));
}

Vector<InfoItems*> ItemsManager::getConvertArray(const std::string& text) const {
  const Json objects = Json::parse(text);
  // The text is tried as a single object first. A list has no "idx" of its own, so it falls
  // through to the loop, which drops the objects that name no known item.
  if (InfoItems* only = getConvert(objects)) return {only};
  Vector<InfoItems*> items;
  for (const Json object : objects) {
    if (InfoItems* item = getConvert(object)) items.push(item);
  }
  return items;
}

// --- Rewards ------------------------------------------------------------------------------------

void ItemsManager::setReward(const std::string& text, bool toast) {
  setReward(getConvertArray(text), toast);
}

// The list must hold no null, since every item is dereferenced. Random souls are replaced by souls
// of drawn monsters before anything is granted, so the toast shows what really came.
void ItemsManager::setReward(const Vector<InfoItems*>& items, bool toast) {
  Vector<InfoItems*> granted;
  for (InfoItems* item : items) {
    if (!isRandomSoul(*item)) {
      granted.push(item);
      continue;
    }
    // One by one; very many in bundles, so that no count takes minutes.
    const int count = TovUtils::toInt(item->getCount());
    // Keeps the draws to 100,000 at most. A count of 500 gives bundles of 1 and 500 draws; 250,000
    // gives bundles of 3 and 83,334 draws, the last of which holds the 1 that is left.
    const int bundle = count / 100'000 + 1;
    for (int left = count; left > 0; left -= bundle) {
      const int monster = randomMonster();
      // A soul that the list already names takes the drawn ones too: 5 souls of monster 7 become 6
      // when 7 is drawn once. Its record is shared with the caller's list, so the count changes
      // there as well. It needn't be pushed here, because the outer loop pushes it in its own
      // turn.
      InfoItems* soul = findSoul(items, monster);
      if (!soul) soul = findSoul(granted, monster);
      if (!soul) {
        soul = item->clone();
        soul->setTypeParams(monster);
        granted.push(soul);
      }
      soul->setCount(cappedSum(TovUtils::toInt(soul->getCount()), std::min(left, bundle)));
    }
  }
  // Granting waits until all draws are done, as a later draw can still raise the count of an item
  // gathered earlier.
  for (InfoItems* item : granted) setApplyReward(item);
  if (toast && !granted.empty()) PopupToastItems::show(granted);
}

// Applying comes first because it gives a random soul its monster, which the toast then shows.
// Here the whole count goes to one monster, whereas the list version draws for each bundle.
void ItemsManager::setReward(InfoItems* item, bool toast) {
  setApplyReward(item);
  if (toast) PopupToastItems::show({item});
}

void ItemsManager::setReward(E_ITEMS idx, int typeParams, const std::string& count, bool toast) {
  InfoItems* item = getItems(idx);
  if (!item) return;
  // Unlike in complete, a 0 is written too, and for a monster soul it asks for a random one.
  item->setTypeParams(typeParams);
  item->setCount(count);
  setReward(item, toast);
}

void ItemsManager::setReward(E_ITEMS idx, int typeParams, int count, bool toast) {
  setReward(idx, typeParams, std::to_string(count), toast);
}

void ItemsManager::setApplyReward(InfoItems* item) {
  if (!item || !item->isVersion()) return;
  if (item->getReward().empty()) {
    if (isRandomSoul(*item)) item->setTypeParams(randomMonster());
    return addToPlayer(*item);
  }
  // A bundle may hold others, but never itself.
  if (!_opened.insert(item->getIdx()).second) return;
  // From here to the erase the bundle's number is in _opened, so any return added in between must
  // take it out again. If bundle A holds B and B holds A, the inner A is skipped.
  const Vector<InfoItems*> contents = getConvertArray(item->getReward());
  // Three bundles with 10 of something give 30. Multiplying before the grant lets random souls be
  // drawn for the whole number; a count of 1 or less leaves the contents as listed.
  if (TovUtils::toInt(item->getCount()) > 1) {
    for (InfoItems* content : contents)
      content->setCount(TovUtils::bigMulNum(content->getCount(), item->getCount()));
  }
  // The contents get a toast even when the caller asked for none for the bundle.
  setReward(contents, true);
  _opened.erase(item->getIdx());
  if (item->getType() == "BADGE") BadgeManager::getInstance()->setRewardBadge(item->getTypeParams());
}
