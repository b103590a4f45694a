#include "server/account/Receipts.h"

#include <algorithm>

#include "game/core/TovUtils.h"
#include "game/shell/account/Receipts.h"
#include "server/account/Account.h"
#include "server/account/Mail.h"

namespace {

// A game's list has the highest number that has come, and then the lower ones that are missing.
int highestOf(const std::string& list) {
  return TovUtils::toInt(list.substr(0, list.find(',')));
}

bool hasCome(int number, const std::string& list) {
  // Without a list it is another progress than that which has got these.
  if (list.empty()) return true;
  const std::vector<std::string> numbers = TovUtils::split(list, ',');
  return number <= highestOf(list) &&
         std::find(numbers.begin() + 1, numbers.end(), std::to_string(number)) == numbers.end();
}

// What the game had when it sent its cloud save; "" without one.
std::string listInSave(Call& call) {
  const std::string save = account::saveOf(call, call.player)["_savedata"].toText();
  return Json::parse(save)[Receipts::savedKey].toText();
}

}  // namespace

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
  const std::string inSave = listInSave(call);
  Document scratch;
  Wallet missing(scratch, call.tables, call.now), sinceSave(scratch, call.tables, call.now);
  // A game that names the save's list has just loaded it.
  (received == inSave ? missing : sinceSave).pay(state["since_save"].toText());
  for (Document& reply : state["open"].list()) {
    const int number = reply["number"].toInt();
    const std::string gifts = reply["gifts"].toText();
    if (!hasCome(number, received)) {
      missing.pay(gifts);
    } else if (!hasCome(number, inSave)) {
      sinceSave.pay(gifts);
    }
  }
  state["open"].clear();
  sinceSave.joinRewards();
  state["since_save"] = sinceSave.rewardText();
  mail::sendMissing(call, missing);
  // The old device of an account that was moved away begins a new one, but goes on with its list.
  Document& last = state["last"];
  last = std::max(last.toInt(), highestOf(received));
  return last.toInt();
}

void receipts::noteSave(Call& call, int player) {
  call.documentOf(player, "receipts")["since_save"].clear();
}

int64_t receipts::onTheWay(Call& call, int item) {
  int64_t count = mail::countOf(call, item);
  for (Document& reply : call.document("receipts")["open"].list())
    count += Wallet::countIn(reply["gifts"].toText(), item);
  return count;
}
