/*
 * Turns two running balances into income and spending by feature and day. open() picks the account
 * and notes both balances, look() books the difference since the last note, and close() looks once
 * more before it lets the account go. Opposite changes between two looks are booked as their sum.
 */
#include "tests/journey/Ledger.h"

#include <cstdio>
#include <utility>

#include "game/core/TovUtils.h"
#include "game/player/UserInfoMoney.h"

namespace {

long gems() {
  return UserInfoMoney::getInstance()->getGem();
}

long coins() {
  return TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin());
}

}  // namespace

void Ledger::beginDay(int day) {
  _day = day;
}

void Ledger::open(const std::string& feature) {
  // Makes the entry even if the visit changes nothing, so an idle day counts in the means. The
  // pointer stays valid because a map doesn't move its elements when others are added.
  _open = &_accounts[feature][_day];
  _gems = gems();
  _coins = coins();
}

void Ledger::close() {
  look();
  _open = nullptr;
}

void Ledger::look() {
  if (!_open) return;
  _open->gems.add(gems() - std::exchange(_gems, gems()));
  _open->coins.add(coins() - std::exchange(_coins, coins()));
}

std::string Ledger::today() const {
  std::string line;
  for (const auto& [feature, days] : _accounts) {
    const auto day = days.find(_day);
    if (day == days.end()) continue;
    line += feature + " " + std::to_string(day->second.gems.paid) + "/" +
            std::to_string(day->second.coins.paid) + "  ";
  }
  return line;
}

void Ledger::print() const {
  if (_accounts.empty()) return;
  std::printf("%-14s %9s %5s %16s %16s\n", "", "first day", "days", "gems a day", "coins a day");
  for (const auto& [feature, days] : _accounts) {
    Day sum;
    for (const auto& [number, day] : days) {
      for (const long change : {day.gems.paid, -day.gems.charged}) sum.gems.add(change);
      for (const long change : {day.coins.paid, -day.coins.charged}) sum.coins.add(change);
    }
    // At least 1, since a feature enters the map together with a day. 30 gems in 4 days print as
    // +7.
    const long count = std::ssize(days);
    std::printf("%-14s %9d %5ld %+8ld %7ld %+8ld %7ld\n", feature.c_str(), days.begin()->first, count,
                sum.gems.paid / count, -sum.gems.charged / count, sum.coins.paid / count,
                -sum.coins.charged / count);
  }
}
