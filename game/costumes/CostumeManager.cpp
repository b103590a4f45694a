#include "game/costumes/CostumeManager.h"

#include <algorithm>
#include <magic_enum.hpp>

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/save/DataManager.h"

CostumeManager::CostumeManager() = default;
CostumeManager::~CostumeManager() = default;

bool CostumeManager::init() {
  setLoad();
  // Everybody starts with the first costume of each part.
  for (int part = HEAD; part <= SETITEM; ++part) _exist[part][1] = _equip[part] = 1;
  return true;
}

E_COSTUME CostumeManager::partOf(std::string_view name) {
  if (name == "set") return SETITEM;
  return magic_enum::enum_cast<Part>(name, magic_enum::case_insensitive).value_or(HEAD);
}

void CostumeManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::COSTUME);
  if (!rows) return;
  catalogue.clear();
  const TextManager* texts = TextManager::getInstance();
  for (const Json& row : *rows) {
    InfoCostume* costume = InfoCostume::create();
    costume->setType(partOf(row["type"].toText()));
    costume->setIdx(row["idx"].toInt());
    costume->setTitle(texts->text(row["name_key"].toText()));
    costume->setDesc(texts->text(row["comment_key"].toText()));
    catalogue.emplace(std::pair(costume->getType(), costume->getIdx()), costume);
  }
}

Vector<InfoCostume*> CostumeManager::getCostumeAll() const {
  Vector<InfoCostume*> costumes;
  for (const auto& [place, costume] : catalogue) costumes.push(costume);
  return costumes;
}

InfoCostume* CostumeManager::getCostume(E_COSTUME part, E_COSTUME_IDX number) const {
  const auto found = catalogue.find({part, number});
  return found == catalogue.end() ? nullptr : found->second.get();
}

void CostumeManager::setExist(E_COSTUME part, E_COSTUME_IDX number, int value) {
  if (has(part, number)) _exist[part][number] = value;
}

void CostumeManager::setEquip(E_COSTUME part, E_COSTUME_IDX number) {
  if (has(part, 0) && number != 0) _equip[part] = number;
}

void CostumeManager::setRent(E_COSTUME part, E_COSTUME_IDX number, bool save) {
  if (has(part, 0) && part != SETITEM) _rent[part] = number;
  if (save) DataManager::getInstance()->saveCostumeRentList();
}

void CostumeManager::setRentTime(E_COSTUME part, long long seconds, bool save) {
  if (has(part, 0) && part != SETITEM) _rentTime[part] = seconds;
  if (save) DataManager::getInstance()->saveCostumeRentTime();
}

bool CostumeManager::isExistSet(E_COSTUME_IDX number) const {
  for (int part = HEAD; part <= FOOT; ++part) {
    if (getExist(part, number) < 1) return false;
  }
  return true;
}

bool CostumeManager::isExist(E_COSTUME part, E_COSTUME_IDX number) const {
  if (part == SETITEM) return getExist(SETITEM, number) != 0 && isExistSet(number);
  return getExist(part, number) > 0;
}

bool CostumeManager::isEquip(E_COSTUME part, E_COSTUME_IDX number) const {
  if (!has(part, 0)) return false;
  if (_equip[part] == number) return true;
  return part != SETITEM && (getExist(part, number) > 0 || _rent[part] == number);
}

bool CostumeManager::isExistAll() const {
  for (E_COSTUME_IDX number = 1; number <= legend; ++number) {
    if (!isExistSet(number)) return false;
  }
  return true;
}

int CostumeManager::getExistTypeCount(E_COSTUME part) const {
  int count = 0;
  for (E_COSTUME_IDX number = 1; number <= legend; ++number) count += isExist(part, number);
  return count;
}

int CostumeManager::getExistCount() const {
  int count = 0;
  for (int part = HEAD; part <= JEWEL; ++part) count += getExistTypeCount(part);
  return count;
}

int CostumeManager::getLegendLevel(E_COSTUME part) const {
  return std::min(getExist(part, legend), maxLegendLevel);
}

int CostumeManager::getLegendCount() const {
  int count = 0;
  for (int part = HEAD; part <= FOOT; ++part) count += getLegendLevel(part) > 0;
  return count;
}
