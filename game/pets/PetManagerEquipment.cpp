// The pets' equipment: its catalogue, what a worn piece does, and what the whole collection earns.

#include <algorithm>
#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/InfoPetEquipAmount.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/save/DataManager.h"

namespace {

// The bonuses of the collection go by the average level of this many pieces.
constexpr double piecesInCollection = 29;

// The text keys are built from the index, so a new row needs texts under the same number: piece
// 202 takes its name from t_pet_equip_name_202.
void describe(InfoPetEquip& piece, const Json& row) {
  const int idx = row["idx"].toInt();
  piece.setIdx(idx);
  piece.setType(row["pet"].toInt());
  piece.setSlot(row["slot"].toInt());
  piece.setEffectType(static_cast<E_PET_EQUIP_TYPE>(row["effect_type"].toInt()));
  piece.setProperty1(static_cast<float>(row["property_1"].toDouble()));
  piece.setProperty2(static_cast<float>(row["property_2"].toDouble()));
  piece.setIncrease(static_cast<float>(row["increase"].toDouble()));
  piece.setName(TovUtils::format("t_pet_equip_name_%d", idx));
  piece.setDesc(TovUtils::format("t_pet_equip_desc_%d", idx));
  piece.setStory(TovUtils::format("t_pet_equip_story_%d", idx));
}

std::string savedKey(const char* beginning, E_PET owner) {
  if (owner < pet::firstNormal || owner > pet::lastNormal) return "";
  // The letter is picked by the pet's distance from firstNormal, so the order of the letters must
  // match the order of the pets. The first normal pet's level key is k_pel_c. Changing the order
  // would make pets read each other's values, and an owner outside the range gets an empty key.
  return std::string(beginning) + "chdpuoma"[owner - pet::firstNormal];
}

bool isWorn(int piece) {
  constexpr int slots = 4;
  const UserInfo* user = UserInfo::getInstance();
  for (int slot = 0; slot < slots; ++slot) {
    if (user->getPetEquipSlot(slot) == piece) return true;
  }
  return false;
}

bool works(const InfoPetEquip& piece) {
  constexpr int certain = 1000;
  // The piece's pet is looked up among the NORMAL ones, whichever place the caller is asking
  // about.
  if (!UserInfo::getInstance()->getPet(E_PLACE::NORMAL, piece.getType())) return false;
  // The second property is a chance in thousandths: about 300 in 1000 calls succeed at 300, and
  // from 1000 on nothing is drawn. Below that, two calls in a row can differ, so a caller that
  // needs one steady value must keep the first result.
  return piece.getProperty2() >= certain || Random::between(0, certain) <= piece.getProperty2();
}

int digitsOfHoursPlayed() {
  const int hours = DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME) / 3600;
  // The digits are counted, not the hours: 9 hours give 1, 123 hours give 3, and less than a full
  // hour gives 0.
  return hours > 0 ? static_cast<int>(std::to_string(hours).size()) : 0;
}

// Single precision is part of the balance: results are cut to whole numbers later on.
double effectAt(const InfoPetEquip& piece, int wholeLevel) {
  const auto level = static_cast<float>(wholeLevel);
  const auto base = static_cast<float>(piece.getProperty1());
  const auto increase = static_cast<float>(piece.getIncrease());
  const float growth = level * increase;
  // At level 20 with an increase of 2 the growth is 40, so each counted item adds 1: a base of 5
  // and 12 items give 17.
  const auto byCount = [&](int count) { return base + growth / 40 * static_cast<float>(count); };
  switch (piece.getEffectType()) {
    case E_PET_EQUIP_TYPE::POWER_OF_BASE:
      return growth + std::pow(base, growth / 2);
    case E_PET_EQUIP_TYPE::POWER_OF_LEVEL:
      return std::trunc(std::pow(wholeLevel, piece.getIncrease()) + base);
    case E_PET_EQUIP_TYPE::DAMPED_POWER:
      return (std::pow(piece.getIncrease(), wholeLevel) + base) / 1.4;
    case E_PET_EQUIP_TYPE::WHOLE_STEPS:
      // Rounding up happens last: a base of 1, an increase of 2 and level 3 give 1 + 2.25 * 3 =
      // 7.75, which becomes 8.
      return std::ceil(base + std::pow(1.5, piece.getIncrease()) * wholeLevel);
    case E_PET_EQUIP_TYPE::LINEAR:
      return base + growth;
    case E_PET_EQUIP_TYPE::FALLING:
      // FALLING takes the base off directly, while SHARE_LESS below uses it as a scale. A base of
      // 0.1 gives 0.7 here with a growth of 0.2, and 0.8 there with a growth of 2.
      return 1 - growth - base;
    case E_PET_EQUIP_TYPE::PROPORTIONAL:
      return level * base * increase;
    case E_PET_EQUIP_TYPE::SHARE_LESS:
      return 1 - growth * base;
    case E_PET_EQUIP_TYPE::SHARE_MORE:
      return 1 + growth * base;
    case E_PET_EQUIP_TYPE::EXPONENTIAL:
      return std::pow(piece.getIncrease(), wholeLevel) - base;
    case E_PET_EQUIP_TYPE::BY_HEADS:
      return byCount(CostumeManager::getInstance()->getExistTypeCount(CostumeManager::HEAD));
    case E_PET_EQUIP_TYPE::BY_PLAY_TIME:
      return byCount(digitsOfHoursPlayed());
    default:
      return 0;
  }
}

// Only whole tens of levels count for the bonuses.
int inTens(int levels) {
  // The integer division drops the rest, so 47 becomes 40.
  return levels / 10 * 10;
}

// The total must already be cut to tens, so after 170 the next value is 180. The curve steepens
// from range to range: a total of 290 is an average of 10 and gives 5 * 9 * 10 = 450. An empty
// collection gives 0, although the first formula would give 1.
double collectionFactor(int total) {
  const double average = total / piecesInCollection;
  if (total == 0) return 0;
  if (total <= 170) return 2 * average + 1;
  if (total <= 310) return (average - 5) * (average - 1) * 10;
  if (total <= 600) return 2 * std::pow(20, average - 9);
  return 12 * std::pow(17, average - 9);
}

}  // namespace

// The catalogue points to the same objects as _pieces, so _pieces must be filled first: a row
// whose piece is not there is skipped. When an index appears twice, the first row stays. Without a
// table the old catalogue is kept.
void PetManager::setLoadPetEquip() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PET_EQUIP);
  if (!rows) return;
  _catalogue.clear();
  for (const Json& row : *rows) {
    const int idx = row["idx"].toInt();
    InfoPetEquip* piece = getPetEquip(idx);
    if (piece && _catalogue.emplace(idx, piece).second) describe(*piece, row);
  }
}

void PetManager::setLoadPetEquipAmount() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PET_EQUIP_LEVEL, true);
  if (!rows) return;
  _levelPrices.clear();
  for (const Json& row : *rows) {
    InfoPetEquipAmount* price = InfoPetEquipAmount::create();
    price->setIdx(row["level"].toInt());
    price->setAmount(row["count"].toInt());
    _levelPrices.emplace(price->getIdx(), price);
  }
}

InfoPetEquip* PetManager::getPetEquip(int piece) const {
  const auto found = _pieces.find(piece);
  return found == _pieces.end() ? nullptr : found->second.get();
}

// Since the catalogue shares these objects, the collection's bonuses drop with them, while the
// descriptions stay.
void PetManager::resetPetEquip() {
  for (const auto& [idx, piece] : _pieces) {
    piece->setLevel(0);
    piece->setAmount(0);
  }
}

std::string PetManager::getPetEquipLevelKey(E_PET pet) const {
  return savedKey("k_pel_", pet);
}

std::string PetManager::getPetEquipAmountKey(E_PET pet) const {
  return savedKey("k_pea_", pet);
}

// A level without a row gives 0, so a caller can't tell a missing price from a price of zero.
int PetManager::getPetEquipLevelUpData(int level) const {
  const auto found = _levelPrices.find(level);
  return found == _levelPrices.end() ? 0 : found->second->getAmount();
}

int PetManager::getPetEquipMaxLevel() const {
  // Made once, since every hit and every frame of the mine ask.
  static const std::string key = "pet_equip_max_level";
  return ParameterManager::getInstance()->getParameterInteger(key);
}

// The default should be neutral for the caller's sum: 1 for a factor, 0 for an addend. force
// passes over the question whether the piece is worn, and skipChecks passes over both the pet and
// the draw of the chance.
double PetManager::getPetEquipEffect(int piece, int defaultValue, bool force, int extraLevel,
                                     bool skipChecks) const {
  if (!force && !isWorn(piece)) return defaultValue;
  const auto found = _catalogue.find(piece);
  if (found == _catalogue.end()) return defaultValue;
  const InfoPetEquip& info = *found->second;
  if (!skipChecks && !works(info)) return defaultValue;
  // The extra levels can't lift a piece above the maximum: level 18 with 5 extra and a maximum of
  // 20 counts as 20.
  return effectAt(info, std::min(cappedSum(info.getLevel(), extraLevel), getPetEquipMaxLevel()));
}

std::string PetManager::getPetEquipExplain(const InfoPetEquip* piece, int extraLevel) const {
  if (!piece) return "";
  const int idx = piece->getIdx();
  // Both flags are set so that the text shows the full effect for a piece that isn't worn, and
  // doesn't change with the draw.
  double effect = getPetEquipEffect(idx, 0, true, extraLevel, true);
  if (idx == piece::princessBestBuffChance) effect *= piece::bestBuffShare;
  // Only the whole percents of these count.
  if (idx == piece::chickStrikeChance || idx == piece::dragonFullHit || idx == piece::faintChance)
    return SafeFormat::fill(piece->getDesc(), text::toInt(effect));
  // The texts of these pieces begin with their chance in percent.
  const bool namesChance = idx == 202 || idx == 503 || idx == 603 || idx == 703;
  // The chance is stored in thousandths, so a value of 300 is shown as 30. These texts take two
  // numbers, chance first, and the others take one.
  return namesChance ? SafeFormat::fill(piece->getDesc(), piece->getProperty2() / 10, effect)
                     : SafeFormat::fill(piece->getDesc(), effect);
}

int PetManager::getPetEquipCollectLevelTotal() const {
  int sum = 0;
  for (const auto& [idx, piece] : _catalogue) sum = cappedSum(sum, piece->getLevel());
  return std::max(sum, 0);
}

double PetManager::getPetEquipCollectEffect() const {
  constexpr E_ADVENTURE_PROPERTY_TYPE ofCollection = 26;
  const double factor = collectionFactor(inTens(getPetEquipCollectLevelTotal()));
  // The relic's percentage adds only whole numbers: a factor of 450 with 5 percent adds 22, not
  // 22.5.
  return factor +
         std::trunc(factor * AdventureRelicManager::getInstance()->getRelicTotalEffect(ofCollection) * 0.01);
}

double PetManager::getPetEquipCollectEffectTamrin() const {
  const int total = inTens(getPetEquipCollectLevelTotal());
  // Adding 5 before the cut and taking 4 after it comes to the whole part of the power plus 1. A
  // total of 290 gives 1.4 to the 10th, about 28.9, and so 29.
  return total == 0 ? 0 : std::trunc(std::pow(1.4, total / piecesInCollection) + 5) - 4;
}

int PetManager::getPetEquipCollectLevelAverage() const {
  constexpr int lastCountedSlot = 4;
  // The result is the lowest level among the pieces of slots up to 4, so one piece at 0 makes it
  // 0. Starting at 40 also caps it there, and 40 is what an empty catalogue gives.
  int lowest = 40;
  for (const auto& [idx, piece] : _catalogue) {
    if (piece->getSlot() <= lastCountedSlot) lowest = std::min(lowest, piece->getLevel());
  }
  return lowest;
}

int PetManager::getPetEquipMaxUseCount() const {
  int full = 0;
  // The comparison adds 1 for a piece that has reached mostCopies and 0 otherwise.
  for (const auto& [idx, piece] : _catalogue) full += piece->getAmount() >= petBox::mostCopies;
  return full;
}
