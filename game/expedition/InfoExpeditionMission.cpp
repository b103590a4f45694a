/*
 * Gives missions their data in two steps. init reads a kind from a row of the table, and dealt
 * makes the player's own mission from that kind and an entry of the server's list. Whether a
 * mission runs or has ended isn't stored but follows from its end time and the clock, so it can
 * change between two calls. getRewardAll joins the rewards of the kind with the points and the
 * stone that were dealt.
 */
#include "game/expedition/InfoExpeditionMission.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

bool InfoExpeditionMission::init(const Json& row) {
  _kind = {.idx = row["idx"].toInt(),
           .type = row["type"].toInt(),
           .titleKey = row["name_key"].toText(),
           .descriptionKey = row["comment_key"].toText(),
           .hour = row["hour"].toCount(),
           .reward = row["mineral_list"].toText(),
           .catFood = row["cat_canned"].toCount()};
  return true;
}

// Leaves the table's object untouched and copies its kind, so one kind can be dealt many times.
InfoExpeditionMission* InfoExpeditionMission::dealt(const Json& entry) const {
  InfoExpeditionMission* own = create(Json());
  own->_kind = _kind;
  own->_timeEnd = entry["_end_time"].toTime();
  own->_isCollected = entry["_reward"].toBool();
  own->_points = entry["_e_point"].toCount();
  own->_specialMineral = entry["_mineral"].toInt();
  own->_pet = entry["_pet"].toInt();
  own->_friendIdx = entry["_friend"].toInt();
  // Without a friend the remaining fields keep their defaults, 0 and an empty platform.
  if (own->_friendIdx == 0) return own;
  own->_friendPet = entry["_f_pet"].toInt();
  own->_friendPetEvolution = entry["_f_is_awakening"].toInt();
  own->_friendPlatform = entry["_platform"].toText();
  return own;
}

std::string InfoExpeditionMission::getTypeTitle() const {
  return TextManager::getInstance()->text(_kind.titleKey);
}

std::string InfoExpeditionMission::getTypeDescription() const {
  return TextManager::getInstance()->text(_kind.descriptionKey);
}

// In the very second of the end this is already false, and hasEnded is true. A mission that hasn't
// started has the end 0 and isn't running either.
bool InfoExpeditionMission::isRunning() const {
  return UtilsDate::getTime() < _timeEnd;
}

Vector<InfoItems*> InfoExpeditionMission::getRewardAll() const {
  const Json entries = Json::parse(_kind.reward);
  // A kind whose reward text yields no JSON gives an empty list, without the points and the cat
  // food too.
  if (!entries) return {};
  Vector<InfoItems*> rewards;
  const auto add = [&rewards](int idx, int count, int typeParams) {
    // Items that the ItemsManager can't supply are left out, so the list holds no null.
    if (InfoItems* item = ItemsManager::getInstance()->getItems(idx, count, typeParams)) rewards.push(item);
  };
  for (const Json entry : entries) {
    const int idx = entry["idx"].toInt();
    // The placeholder 15001 gives way to the stone dealt to this mission, while count and
    // parameters stay those of the table. On a kind that wasn't dealt the stone is still 0.
    add(idx == expedition::specialMineral ? getRewardSpecialMineral() : idx, entry["count"].toCount(),
        entry["type_params"].toInt());
  }
  add(static_cast<int>(E_ITEMS::EXPEDITION), getRewardExpediPoint(), 0);
  add(static_cast<int>(E_ITEMS::CAT_FOOD), getCatFood(), 0);
  return rewards;
}
