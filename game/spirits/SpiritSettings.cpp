/*
 * Looks up single rows of the raid's settings at each call, keeping no copy, and gives a missing
 * row either as none or as a default that callers can reckon with.
 */
#include "game/spirits/SpiritSettings.h"

#include "game/core/tables/InfoSetting.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/SpiritPrices.h"

namespace {

const InfoSetting* rowOf(const std::string& key) {
  return NewRaidManager::getInstance()->getRaidSetting(key);
}

}  // namespace

std::optional<int> spirits::setting(const std::string& key) {
  const InfoSetting* row = rowOf(key);
  return row ? std::optional(row->getValueToInt()) : std::nullopt;
}

double spirits::wornFactor() {
  const InfoSetting* row = rowOf("sprit_equip_increase");
  return row ? row->getValueToFloat() : 1;
}

bool spirits::isSmeltingOpen() {
  const InfoSetting* row = rowOf("spirit_smelting");
  return row && row->getValueToBool();
}

int spirits::buffLevel() {
  return setting("spirit_max_lv").value_or(99);
}

int spirits::rankUpCost() {
  return setting("spirit_rank_up_cost").value_or(0);
}

// Only whole rank-ups count: 11 copies at a cost of 5 give 2. A missing row reads as 0, which the
// test keeps out of the division.
int spirits::rankUpsFrom(int copies) {
  const int cost = rankUpCost();
  return cost > 0 ? copies / cost : 0;
}

int spirits::contractCount() {
  return setting("sprit_contract_max_lv").value_or(0);
}

// With a first price of 100, the third contract costs 100 * 2 * 2 = 400.
std::optional<int> spirits::contractCost(int contract) {
  const auto first = setting("sprit_contract_cost");
  return first ? std::optional(contractPrice(*first, contract)) : std::nullopt;
}

std::optional<int> spirits::contractFloor(int contract) {
  return setting("sprit_contract_floor_" + std::to_string(contract));
}
