/*
 * Moves the player's state between the managers in memory and the store. Costumes, rents and pet
 * pieces each have one exchange function for both directions, so that the key, the range and the
 * order of a list can't differ between saving and loading. The small save functions write one part
 * each, while saveAllData writes many and flushes the store. loadAllData depends on its order: the
 * player's state comes first, then the values, then the correction of times, and at last the
 * conversion of older saves, which is saved at once if it found old keys.
 */
#include "game/save/DataManager.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/save/Saved.h"
#include "game/save/SavedKeys.h"
#include "game/social/chat/ChatManager.h"
#include "game/stage/idle/TimeTravelManager.h"

namespace {

using Way = SavedKeys::Way;

void save(SavedArea area) {
  UserInfo::getInstance()->saveArea(area);
}

// Each entry names a key, its range and a getter and setter. Writing uses the getter and reading
// the setter; way decides which.
void exchangeCostumes(Way way) {
  SavedKeys keys(way);
  auto* costumes = CostumeManager::getInstance();
  constexpr int parts = CostumeManager::JEWEL;
  constexpr int numbers = CostumeManager::lastNumber;
  // The set counts as a part of its own with its own keys, so it isn't within the range 1 to
  // parts.
  constexpr int set = CostumeManager::SETITEM;
  const auto equip = [=](int part) { return costumes->getEquip(part); };
  const auto setEquip = [=](int part, double number) { costumes->setEquip(part, static_cast<int>(number)); };
  keys.list("k_rst", 1, parts, equip, setEquip);
  keys.list(
      "k_rlo", 1, parts, [=](int part) { return costumes->getOwnBefore(part); },
      [=](int part, double number) { costumes->setOwnBefore(part, static_cast<int>(number)); });
  keys.value("k_aae", set, equip, setEquip);
  // All parts of costume 1, then those of costume 2, and so on.
  keys.list(
      "k_opq", 0, parts * numbers - 1,
      [=](int place) { return costumes->getExist(place % parts + 1, place / parts + 1); },
      [=](int place, double value) {
        // Place 0 is part 1 of costume 1, and place "parts" is part 1 of costume 2. A different
        // number of parts would therefore shift the entries of all costumes after the first in
        // existing saves.
        costumes->setExist(place % parts + 1, place / parts + 1, static_cast<int>(value));
      });
  keys.list(
      "k_aab", 1, numbers, [=](int number) { return costumes->getExist(set, number); },
      [=](int number, double value) { costumes->setExist(set, number, value != 0); });
}

void exchangeRents(Way way) {
  auto* costumes = CostumeManager::getInstance();
  SavedKeys(way).list(
      "k_rli", 1, CostumeManager::JEWEL, [=](int part) { return costumes->getRent(part); },
      [=](int part, double number) { costumes->setRent(part, static_cast<int>(number), false); });
}

void exchangeRentTimes(Way way) {
  auto* costumes = CostumeManager::getInstance();
  SavedKeys(way).list(
      "k_rti", 1, CostumeManager::JEWEL, [=](int part) { return costumes->getRentTime(part); },
      [=](int part, double seconds) { costumes->setRentTime(part, static_cast<long long>(seconds), false); });
}

// What the player has of each piece of pet equipment.
struct PieceValue {
  // Pointers to the members that tell levels from amounts, so that both share one exchange.
  std::string (PetManager::*key)(E_PET pet) const;
  int (UserInfo::*get)(int piece) const;
  void (UserInfo::*set)(int piece, int value, bool save);

  void exchange(E_PET pet, Way way) const {
    const std::string saved = std::invoke(key, PetManager::getInstance(), pet);
    // A pet without a key has no such list, so there is nothing to read or write.
    if (saved.empty()) return;
    SavedKeys(way).list(
        saved, pet * 100, pet * 100 + 4,
        [this](int piece) { return std::invoke(get, UserInfo::getInstance(), piece); },
        [this](int piece, double value) {
          // Not saved again, because the value has just come from the store.
          std::invoke(set, UserInfo::getInstance(), piece, static_cast<int>(value), false);
        });
  }
};
constexpr PieceValue pieceLevels{&PetManager::getPetEquipLevelKey, &UserInfo::getPetEquipLevel,
                                 &UserInfo::setPetEquipLevel};
constexpr PieceValue pieceAmounts{&PetManager::getPetEquipAmountKey, &UserInfo::getPetEquipAmount,
                                  &UserInfo::setPetEquipAmount};

void loadMoney() {
  auto* money = UserInfoMoney::getInstance();
  money->setDevilGoldZero(false);
  money->setDevilGold(Saved::number("d_e", "0"), false, true);
  money->setDevilKeyZero();
  money->setDevilKey(Saved::number("d_f", "0"), false);
  money->initGold();
  money->initKey();
  money->initGem();
  money->initPoint();
  money->initCube();
  money->initCostumeCoupon();
  money->initMonsterSoulPiece();
}

// The costumes' sockets of earlier versions become stones, and each of them a place to keep one.
void convertSockets() {
  // 720 sockets are 240 costumes with three each; entries beyond that are dropped.
  constexpr size_t sockets = 720;
  constexpr E_STONE_TYPE kind = 2;
  auto* user = UserInfo::getInstance();
  constexpr size_t socketsOfACostume = 3;
  const std::string list = Saved::text("k_rsc");
  std::vector<std::string> stones = TovUtils::split(list, ',');
  // Where the list breaks off after a comma within one costume, its empty rest counts as one more socket.
  if (list.ends_with(',') && stones.size() % socketsOfACostume != 0) stones.emplace_back();
  // The minimum keeps a shorter list from being filled up with empty sockets, which would each
  // bring a place.
  stones.resize(std::min(stones.size(), sockets));
  for (const std::string& text : stones) {
    const int socket = TovUtils::toInt(text);
    // A negative socket gives neither a stone nor a place, while 0 gives a place without a stone.
    if (socket < 0) continue;
    if (socket >= 1 && socket <= 6) {
      // 1 to 3 give one stone of that number and 4 to 6 give three of them: 5 becomes (5 - 1) % 3
      // + 1 = 2, so three stones of number 2.
      const E_ENCHANT_STONE stone = (socket - 1) % 3 + 1;
      const int count = socket <= 3 ? 1 : 3;
      user->setEnchantStoneCount(kind, stone, cappedSum(user->getEnchantStoneCount(kind, stone), count),
                                 false);
    }
    user->setEnchantStoneStorage(cappedSum(user->getEnchantStoneStorage(), 1), false);
  }
}

// In earlier versions the stones that were given took the places that he had bought. Those are free again.
void convertStorage() {
  auto* user = UserInfo::getInstance();
  const int stones = user->getEnchantStoneAllCount(), places = user->getEnchantStoneStorage();
  // With 10 places and 25 stones he gets 35 places, 10 of them free. Afterwards places no longer
  // fall short of stones, so running it at each load doesn't add more.
  if (places < stones) user->setEnchantStoneStorage(cappedSum(places, stones), false);
}

void convertPickaxe() {
  UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact::pickaxe, Saved::integer("k_mp"),
                                            false);
}

// A clock that was ahead may have stored moments that lie further off than they can.
void bringMomentsBack() {
  // In seconds, as is the time from UtilsDate.
  constexpr int64_t day = 24 * 60 * 60;
  const int64_t now = UtilsDate::getTime();
  struct Moment {
    const char* key;
    int furthestDay;
  };
  // The last cloud save, and until when the notice and a warning are hidden.
  constexpr Moment moments[] = {{"k_ke", 0}, {"today_notice", 1}, {"PET_EQUIP_MAX_WARNING", 7}};
  for (const auto& [key, furthestDay] : moments) {
    const int64_t latest = now + furthestDay * day;
    // A key with nothing saved reads as 0 and is left alone. For today_notice the limit is now +
    // 86400; for k_ke it is now itself, since a save can't lie ahead.
    if (std::atoll(Store::text(key).c_str()) > latest) Store::setText(key, std::to_string(latest));
  }
  // A mission brings a day of it each day.
  auto* user = UserInfo::getInstance();
  // Today's day and tomorrow's together make two days, or 172800 seconds, the furthest that it may
  // reach.
  if (user->getBuffRevival() > now + 2 * day) user->setBuffRevival(now + 2 * day);
}

// True when there was something to convert.
bool convert(const char* key, void (*conversion)()) {
  // The old key is the sign that a conversion is due. Removing it afterwards keeps stones from
  // being given twice; a restored older save brings the key back and is converted in its turn.
  if (Store::text(key).empty()) return false;
  conversion();
  Store::remove(key);
  return true;
}

}  // namespace

void DataManager::saveQuest(E_PLACE place) {
  // Places other than these two save nothing.
  if (place == E_PLACE::NORMAL) save(SavedArea::QUEST);
  if (place == E_PLACE::DEVIL) save(SavedArea::QUEST_DEVIL);
}

void DataManager::saveQuestTime(E_PLACE place) {
  if (place == E_PLACE::NORMAL) save(SavedArea::QUEST_TIME);
  if (place == E_PLACE::DEVIL) save(SavedArea::QUEST_TIME_DEVIL);
}

void DataManager::saveEquip(E_PLACE place) {
  if (place == E_PLACE::NORMAL) save(SavedArea::EQUIP);
  if (place == E_PLACE::DEVIL) save(SavedArea::EQUIP_DEVIL);
}

void DataManager::savePet() {
  save(SavedArea::PET);
}

void DataManager::savePetEquipSlot() {
  save(SavedArea::PET_EQUIP_SLOT);
}

void DataManager::savePetEquipLevel(E_PET pet) {
  // Writes the levels of all five pieces of this pet, as they share one key.
  pieceLevels.exchange(pet, Way::WRITE);
}

void DataManager::savePetEquipAmount(E_PET pet) {
  pieceAmounts.exchange(pet, Way::WRITE);
}

void DataManager::saveBuffTime() {
  save(SavedArea::BUFF);
}

void DataManager::saveAdsTime() {
  save(SavedArea::ADS);
}

void DataManager::saveMine() {
  save(SavedArea::MINE);
}

void DataManager::saveMyhomeLevel() {
  save(SavedArea::MYHOME_LEVEL);
}

void DataManager::saveMyhomeWatchcount() {
  save(SavedArea::MYHOME_WATCHCOUNT);
}

void DataManager::saveMyhomeAdsTime() {
  save(SavedArea::MYHOME_ADS);
}

void DataManager::saveCostume() {
  exchangeCostumes(Way::WRITE);
}

void DataManager::saveCostumeRentList() {
  exchangeRents(Way::WRITE);
}

void DataManager::saveCostumeRentTime() {
  exchangeRentTimes(Way::WRITE);
}

void DataManager::saveAllData() {
  // Costumes, rents, pet pieces, quest times and the mine aren't in this list; they have their own
  // functions above.
  for (const SavedArea area :
       {SavedArea::FLOOR_COUNT, SavedArea::FLOOR_COUNT_DEVIL, SavedArea::QUEST, SavedArea::QUEST_DEVIL,
        SavedArea::BUFF, SavedArea::ADS, SavedArea::EQUIP, SavedArea::EQUIP_DEVIL, SavedArea::PET,
        SavedArea::REST, SavedArea::MYHOME_ADS})
    save(area);
  // A revival resets the gold without saving it.
  UserInfoMoney::getInstance()->saveData();
  TownManager::getInstance()->saveData();
  InfiniteArtifactManager::getInstance()->saveInfiniteArtiData();
  TimeTravelManager::getInstance()->saveData();
  ChatManager::getInstance()->saveData();
  CostumeSkinManager::getInstance()->saveData();
  // Comes last so that it covers what all the managers have just put into the store.
  Store::flush();
}

void DataManager::loadAllData() {
  // Made first, since a new player state resets the gold.
  auto* user = UserInfo::getInstance();
  loadMoney();
  Store::setBoolean("k_ne_q", false);
  Store::setBoolean("k_ne_e", false);
  exchangeCostumes(Way::READ);
  exchangeRents(Way::READ);
  exchangeRentTimes(Way::READ);
  // Has to come before the corrections and conversions below, which work on the loaded state.
  user->loadAreas();
  // Pets of this range that have no equipment key are skipped within exchange.
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    pieceLevels.exchange(pet, Way::READ);
    pieceAmounts.exchange(pet, Way::READ);
  }
  UserInfoStack::getInstance()->loadLocalData();
  SpecialMissionManager::getInstance()->loadData();

  // The latest time that this device has seen; a clock that was put back doesn't lower it.
  const std::string now = std::to_string(UtilsDate::getTime());
  if (TovUtils::compareStr(now, getHistoryData(E_HISTORY_DATA::DEVICE_TIME)))
    setHistoryData(E_HISTORY_DATA::DEVICE_TIME, now);
  // Measures against the device's present clock and not against DEVICE_TIME.
  bringMomentsBack();

  TownManager::getInstance()->loadData();
  TimeTravelManager::getInstance()->loadData();
  ChatManager::getInstance()->loadData();
  CostumeSkinManager::getInstance()->loadData();

  // Both results are kept in variables of their own, because joining the calls with || would skip
  // the second conversion whenever the first one did something.
  const bool hadSockets = convert("k_rsc", convertSockets);
  const bool hadPickaxe = convert("k_mp", convertPickaxe);
  // Follows convertSockets, which changes both the stones and the places that are compared here.
  convertStorage();
  // The conversions change only the state in memory, and their old keys are already gone, so
  // ending the game before a save would lose what they gave.
  if (hadSockets || hadPickaxe) saveAllData();
}
