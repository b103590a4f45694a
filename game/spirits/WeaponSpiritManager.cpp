/*
 * Keeps the spirits' catalogue and the player's state in memory and answers from them. init reads
 * the tables; the setters then lay the player's progress over the same records, so loading the
 * spirits again yields records without progress. Spirits are numbered from 1, while _seen is
 * indexed from 0 and sized by the spirit table. The mileage functions walk their lists in order
 * and stop at the first row that is out of reach, so the order of the rows matters.
 */
#include "game/spirits/WeaponSpiritManager.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/Records.h"
#include "game/player/UserInfo.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/records/InfoRaidMileageLv.h"
#include "game/raid/records/InfoRaidMileageReward.h"
#include "game/save/Saved.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/InfoWeaponSpiritBuff.h"
#include "game/spirits/InfoWeaponSpiritGradeSynergy.h"
#include "game/spirits/SpiritSettings.h"

namespace {

constexpr const char* seenKey = "k_sfs";

// Makes a record of each row, and has it filled.
template <class Record, class Fill>
void load(Vector<Record*>& list, E_TABLE table, Fill fill) {
  // The maker only refers to fill, so it must not be kept beyond this call.
  records::load(list, table, [&fill](const Json& row) {
    Record* record = Record::create();
    fill(*record, row);
    return record;
  });
}

Rgba colourOf(const Json& colour) {
  // The cast keeps the low eight bits: 255 stays, but 256 would become 0. Alpha isn't read, and
  // the colour is opaque.
  const auto part = [&](const char* name) { return static_cast<uint8_t>(colour[name].toInt()); };
  return {part("r"), part("g"), part("b"), 255};
}

}  // namespace

// Defined here because the header only declares the record types, and releasing the lists and
// _worn can need them complete.
WeaponSpiritManager::WeaponSpiritManager() = default;
WeaponSpiritManager::~WeaponSpiritManager() = default;

bool WeaponSpiritManager::init() {
  setLoadAll();
  return true;
}

// --- Tables -------------------------------------------------------------------------------------

void WeaponSpiritManager::setLoadAll() {
  setLoadSpirit();
  setLoadSmeltingCost();
  setLoadMileageLv();
  setLoadMileageReward();
  setLoadWeaponSpiritBuff();
  setLoadWeaponSpiritSynergy();
}

void WeaponSpiritManager::setLoadSpirit() {
  const auto all = TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_WEAPON_SPIRIT, true);
  // Without the table, the former spirits, the worn one and the seen flags all stay.
  if (!all) return;
  setLoadSpiritFirstSummonData(all->size());
  // Otherwise it would go on pointing to a record of the former list. setWearSpirit sets it again.
  _worn = nullptr;
  load(_spirits, E_TABLE::NEW_RAID_WEAPON_SPIRIT, [](InfoWeaponSpirit& spirit, const Json& row) {
    spirit.setIdx(row["idx"].toCount());
    spirit.setGrade(row["grade"].toInt());
    spirit.setIdxNextComb(row["next_comb_idx"].toInt());
    spirit.setEffectDmg(row["dmg_value"].toDouble());
    spirit.setEffectGold(row["gold_value"].toDouble());
    spirit.setEffectKey(row["key_value"].toDouble());
    spirit.setLvUpCost(row["lv_up_cost"].toInt());
    spirit.setSmeltingCost(row["smelting_cost_base"].toInt());
  });
}

void WeaponSpiritManager::setLoadSmeltingCost() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::NEW_RAID_SMELTING_COST_SPIRIT, true);
  if (!rows) return;
  _smeltingCopies.clear();
  // emplace keeps the first row of a step that is listed twice.
  for (const Json& row : *rows) _smeltingCopies.emplace(row["lv"].toInt(), row["spirit_cost"].toInt());
}

void WeaponSpiritManager::setLoadMileageLv() {
  load(_mileageLevels, E_TABLE::NEW_RAID_MILEAGE_LV, [](InfoRaidMileageLv& level, const Json& row) {
    level.setLv(row["lv"].toInt());
    level.setValue(row["value"].toCount());
  });
}

void WeaponSpiritManager::setLoadMileageReward() {
  load(_mileageRewards, E_TABLE::NEW_RAID_MILEAGE_REWARD, [](InfoRaidMileageReward& reward, const Json& row) {
    reward.setIdx(row["idx"].toInt());
    reward.setValue(row["value"].toCount());
    reward.setListReward(ItemsManager::getInstance()->getConvertArray(row["reward"].toText()));
  });
}

void WeaponSpiritManager::setLoadWeaponSpiritBuff() {
  load(_buffs, E_TABLE::NEW_RAID_WEAPON_SPIRIT_BUFF, [](InfoWeaponSpiritBuff& buff, const Json& row) {
    buff.setIdx(row["idx"].toInt());
    buff.setType(row["type"].toInt());
    buff.setIncreases(row["increases"].toInt());
    buff.setCoolTime(row["cool_time"].toCount());
    buff.setDurationTime(row["duration_time"].toCount());
    // The cell is a text that itself holds JSON, hence the second parse.
    buff.setEffectColor(colourOf(Json::parse(row["color"].toText())));
  });
}

void WeaponSpiritManager::setLoadWeaponSpiritSynergy() {
  load(_synergies, E_TABLE::NEW_RAID_WEAPON_SPIRIT_SYNERGY,
       [](InfoWeaponSpiritGradeSynergy& synergy, const Json& row) {
         synergy.setGrade(row["grade"].toInt());
         // The value passes through float although it is stored as a double: 0.1 becomes about
         // 0.1000000015. Dropping the cast would slightly change every sum built on it.
         synergy.setIncreasesLv(static_cast<float>(row["increases_lv"].toDouble()));
         synergy.setIncreasesSmelting(static_cast<float>(row["increases_smelting"].toDouble()));
       });
}

// --- Spirits ------------------------------------------------------------------------------------

Vector<InfoWeaponSpirit*> WeaponSpiritManager::getListWeaponSpirit(int grade) const {
  Vector<InfoWeaponSpirit*> found;
  for (InfoWeaponSpirit* spirit : _spirits) {
    if (spirit->getGrade() == grade) found.push(spirit);
  }
  return found;
}

InfoWeaponSpirit* WeaponSpiritManager::getInfoWeaponSpirit(int idx) const {
  return records::find(_spirits, &InfoWeaponSpirit::getIdx, idx);
}

// An added spirit has just its number: grade, costs and bonuses are 0. The reference belongs to
// the list and shouldn't be kept across a reload.
InfoWeaponSpirit& WeaponSpiritManager::getOrAddSpirit(int idx) {
  if (InfoWeaponSpirit* known = getInfoWeaponSpirit(idx)) return *known;
  InfoWeaponSpirit* spirit = InfoWeaponSpirit::create();
  spirit->setIdx(idx);
  _spirits.push(spirit);
  return *spirit;
}

InfoWeaponSpirit* WeaponSpiritManager::getInfoWearSpirit() const {
  return _worn;
}

// _worn has to be set before setSpiritBuff, which judges the worn spirit. The flag of the one worn
// before isn't touched here; resetSpiritInfo clears the flags of all.
void WeaponSpiritManager::setWearSpirit(InfoWeaponSpirit& spirit) {
  spirit.setWear(true);
  _worn = &spirit;
  setSpiritBuff();
}

// Clears only the progress in the records; _worn, the buff's cycle and the seen flags stay as they
// are.
void WeaponSpiritManager::resetSpiritInfo() {
  for (InfoWeaponSpirit* spirit : _spirits) {
    spirit->setHas(false);
    spirit->setWear(false);
    spirit->setCurrentLv(0);
    spirit->setCurrentCount(0);
    spirit->setCurrentSmelting(0);
  }
}

InfoWeaponSpiritBuff* WeaponSpiritManager::getInfoWeaponSpiritBuff() const {
  return _worn ? getInfoWeaponSpiritBuff(_worn->getIdx()) : nullptr;
}

InfoWeaponSpiritBuff* WeaponSpiritManager::getInfoWeaponSpiritBuff(int idx) const {
  return records::find(_buffs, &InfoWeaponSpiritBuff::getIdx, idx);
}

InfoWeaponSpiritGradeSynergy* WeaponSpiritManager::getInfoWeaponSpiritGradeSynergy(int grade) const {
  return records::find(_synergies, &InfoWeaponSpiritGradeSynergy::getGrade, grade);
}

// A step that the table lacks also costs 0, so the result alone doesn't tell a free step from a
// missing one.
int WeaponSpiritManager::getSmeltingSpiritCost(int step) const {
  const auto found = _smeltingCopies.find(step);
  return found == _smeltingCopies.end() ? 0 : found->second;
}

// Takes the spirit whose number equals the size of the list for the last, which needs numbers from
// 1 without gaps. Of 30 spirits, number 30 gives 0, while number 29 with 11 copies at a cost of 5
// gives 2.
int WeaponSpiritManager::getRankUpCount(const InfoWeaponSpirit& spirit) const {
  return spirit.getIdx() == static_cast<int>(_spirits.size())
             ? 0
             : spirits::rankUpsFrom(spirit.getCurrentCount());
}

// --- Mileage ------------------------------------------------------------------------------------

void WeaponSpiritManager::setTotalMileage(int mileage) {
  // Has to be asked before _mileage changes, since the level is derived from it.
  const int before = getCurrentMileageLv();
  _mileage = mileage;
  // Gold per second is kept between changes, and a pair of shoes makes it grow with this level.
  if (getCurrentMileageLv() != before) UserInfo::getInstance()->getSecondEarnGoldNormal(true);
}

// Counts the levels reached, whose values are totals and must rise along the list. With levels at
// 0, 100 and 300, a mileage of 150 gives 2. Callers use the count as a level's number, so the rows
// have to be numbered from 1.
int WeaponSpiritManager::getCurrentMileageLv() const {
  int reached = 0;
  for (const InfoRaidMileageLv* level : _mileageLevels) {
    if (level->getValue() > _mileage) break;
    ++reached;
  }
  return reached;
}

// With level 2 at 100, a mileage of 150 leaves 50 points. When there is no row for the level, as
// before the first is reached, the whole mileage counts.
int WeaponSpiritManager::getCurrentMileageLvPoint() const {
  const InfoRaidMileageLv* level = getInfoMileageLv(getCurrentMileageLv());
  return level ? cappedSum(_mileage, -level->getValue()) : _mileage;
}

InfoRaidMileageLv* WeaponSpiritManager::getInfoMileageLv(int level) const {
  return records::find(_mileageLevels, &InfoRaidMileageLv::getLv, level);
}

// Unlike the levels' values, those of the rewards are separate prices, paid one after another.
// With rewards of 100, 200 and 300 and the third being collected, a mileage of 350 leaves 350 -
// 100 - 200 = 50. A reward that the rest can't pay ends the walk, so the result doesn't fall below
// 0.
int WeaponSpiritManager::getCurrentMileageRewardPoint() const {
  int left = _mileage;
  for (const InfoRaidMileageReward* reward : _mileageRewards) {
    if (reward->getValue() > left || reward->getIdx() == _mileageRewardIdx) break;
    left -= reward->getValue();
  }
  return left;
}

InfoRaidMileageReward* WeaponSpiritManager::getInfoMileageReward(int idx) const {
  return records::find(_mileageRewards, &InfoRaidMileageReward::getIdx, idx);
}

// --- News ---------------------------------------------------------------------------------------

bool WeaponSpiritManager::isFirstSummon(int index) const {
  // A negative index turns into a huge size_t and fails the same test as one past the end, so both
  // count as unseen.
  return static_cast<size_t>(index) < _seen.size() && _seen[index];
}

// Marks only a spirit that the player owns, so that one he gets later still counts as new. The
// flags are saved even if nothing was marked; markSeen avoids that.
void WeaponSpiritManager::setFirstSummon(int index) {
  if (static_cast<size_t>(index) < _seen.size()) {
    const InfoWeaponSpirit* spirit = getInfoWeaponSpirit(index + 1);
    if (spirit && spirit->isHas()) _seen[index] = true;
  }
  setSaveSpiritFirstSummonData();
}

void WeaponSpiritManager::markSeen(const InfoWeaponSpirit& spirit) {
  const int index = spirit.getIdx() - 1;
  if (spirit.isHas() && !isFirstSummon(index)) setFirstSummon(index);
}

void WeaponSpiritManager::setLoadSpiritFirstSummonData(size_t count) {
  _seen.clear();
  for (const std::string& flag : TovUtils::split(Saved::text(seenKey), ','))
    _seen.push_back(TovUtils::toInt(flag) != 0);
  // Fits the saved flags to the catalogue: "1,0,1," with four spirits becomes 1, 0, 1, 0, so
  // spirits added at the end begin as unseen, and surplus flags are dropped.
  _seen.resize(count);
  setSaveSpiritFirstSummonData();
}

void WeaponSpiritManager::setSaveSpiritFirstSummonData() const {
  std::string flags;
  for (const bool isSeen : _seen) flags += isSeen ? "1," : "0,";
  Saved::set(seenKey, flags);
}

bool WeaponSpiritManager::hasNews(const InfoWeaponSpirit& spirit) const {
  return getRankUpCount(spirit) > 0 || (spirit.isHas() && !isFirstSummon(spirit.getIdx() - 1));
}

bool WeaponSpiritManager::isReddotCondition() const {
  if (!NewRaidManager::getInstance()->isRaidEnterCondition()) return false;
  // Goes from the last contract down to the first that isn't made: with 5 contracts and 2 made it
  // asks for 5, 4 and 3. The max keeps a negative level from leading to contract 0, as they count
  // from 1.
  for (int contract = spirits::contractCount(); contract > std::max(_contractLevel, 0); --contract) {
    if (isContractPossible(contract)) return true;
  }
  return std::any_of(_spirits.begin(), _spirits.end(),
                     [this](const InfoWeaponSpirit* spirit) { return hasNews(*spirit); });
}
