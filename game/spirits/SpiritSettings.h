#pragma once

#include <optional>
#include <string>

// The rows of the raid's settings that rule the spirits.
namespace spirits {

// None when the table lacks the row.
std::optional<int> setting(const std::string& key);

// What the bonuses of the worn spirit are multiplied by.
double wornFactor();
bool isSmeltingOpen();
// The level from which a spirit can give its buff.
int buffLevel();
// The copies that one rank-up uses, and how many rank-ups some copies pay for: none without a price.
int rankUpCost();
int rankUpsFrom(int copies);
int contractCount();
// The spirit stones of a contract, counted from 1; none without a price.
std::optional<int> contractCost(int contract);
std::optional<int> contractFloor(int contract);

}  // namespace spirits
