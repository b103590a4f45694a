#include "server/account/Receipts.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"

int receipts::number(Call& call) {
  if (call.player == 0) return 0;
  const std::string gifts = call.wallet().deviceText();
  if (gifts.empty()) return 0;
  Document& state = call.document("receipts");
  const int number = (state["last"] += 1).toInt();
  state["open"].push(JsonText::object({{"number", number}, {"gifts", gifts}}));
  return number;
}

int receipts::settle(Call& call, const std::string& received) {
  Document& state = call.document("receipts");
  // The highest number comes first, and then the lower ones that are missing.
  const std::vector<std::string> numbers = TovUtils::split(received, ',');
  const auto hasCome = [&numbers](Document& reply) {
    return reply["number"].toInt() <= TovUtils::toInt(numbers[0]) &&
           std::find(numbers.begin() + 1, numbers.end(), reply["number"].json().text()) == numbers.end();
  };
  std::vector<Document>& open = state["open"].list();
  // A progress without a list is another one than that which has got these.
  if (numbers.empty()) open.clear();
  std::erase_if(open, hasCome);
  if (!open.empty()) {
    Document balances;
    Wallet lost(balances, call.tables, call.now);
    for (Document& reply : open) lost.pay(reply["gifts"].toText());
    lost.joinRewards();
    mail::send(call, call.player, call.tables.parameter("lost_gifts_title")["value_string"].toText(),
               lost.rewardText());
    open.clear();
  }
  return state["last"].toInt();
}

int64_t receipts::onTheWay(Call& call, int item) {
  int64_t count = mail::countOf(call, item);
  for (Document& reply : call.document("receipts")["open"].list())
    count += Wallet::countIn(reply["gifts"].toText(), item);
  return count;
}
