/*
 * Keeps the receipt numbers in one saved text: the highest that has come, then the missing ones,
 * as in "12,9,10". note and settle load this text into Numbers, change it and save it whole. After
 * forget has removed it, note does nothing until settle has written a new one.
 */
#include "game/shell/account/Receipts.h"

#include <algorithm>
#include <set>

#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/net/ServerReply.h"
#include "game/save/Saved.h"

namespace {

// More at once can only be a mangled reply.
constexpr int mostMissing = 1000;

struct Numbers {
  int highest = 0;
  std::set<int> missing;
};

Numbers load() {
  Numbers numbers;
  for (const std::string& number : TovUtils::split(Saved::text(Receipts::savedKey), ','))
    numbers.missing.insert(TovUtils::toInt(number));
  if (numbers.missing.empty()) return numbers;
  numbers.highest = *numbers.missing.rbegin();
  numbers.missing.erase(numbers.highest);
  return numbers;
}

void save(const Numbers& numbers) {
  std::string text = std::to_string(numbers.highest);
  for (const int number : numbers.missing) text += ',' + std::to_string(number);
  Saved::set(Receipts::savedKey, text);
}

}  // namespace

void Receipts::note(const ServerReply& reply) {
  const int number = reply["_receipt"].toCount();
  // Before the first start has settled them there is nothing to compare with.
  if (number <= 0 || text().empty()) return;
  Numbers numbers = load();
  if (number - numbers.highest > mostMissing) return;
  // With 12 as the highest, 15 marks 13 and 14 as missing. If 13 then comes late, this loop
  // doesn't run and 13 is only struck off the list.
  for (int skipped = numbers.highest + 1; skipped < number; ++skipped) numbers.missing.insert(skipped);
  numbers.missing.erase(number);
  numbers.highest = std::max(numbers.highest, number);
  save(numbers);
}

std::string Receipts::text() {
  return Saved::text(savedKey);
}

void Receipts::settle(int number) {
  Numbers numbers = load();
  numbers.missing.erase(numbers.missing.begin(), numbers.missing.upper_bound(number));
  // Some may have come since the server wrote this.
  const int later = numbers.highest - number;
  // A highest number of 12 stays when the server settles up to 10. The server's number replaces
  // one that is behind it or more than 1000 ahead.
  if (later < 0 || later > mostMissing) numbers.highest = number;
  save(numbers);
}

void Receipts::forget() {
  Store::remove(savedKey);
}
