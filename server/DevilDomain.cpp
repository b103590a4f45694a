#include "server/base/Call.h"

// Sells the evolutions of the devil equipment and the grades of the devil pets for costume coins. Items and
// grades themselves are the device's. What a player has paid for once he gets again for free, as after a
// lost reply or save.
namespace {

constexpr int price = 200;

// What there is to buy: the slots or the pets, and the last item or grade that has a next one.
struct Category {
  int number;
  int firstSubject, lastSubject;
  int lastStep;
};
constexpr Category categories[] = {{1, 0, 3, 16}, {2, 9, 12, 4}};

bool isOnSale(const Json& fields) {
  const int subject = fields["_type"].toInt(), step = fields["_num"].toInt();
  for (const Category& category : categories) {
    if (category.number != fields["_category"].toInt()) continue;
    return subject >= category.firstSubject && subject <= category.lastSubject && step >= 1 &&
           step <= category.lastStep;
  }
  return false;
}

int64_t coinsOf(Call& call) {
  return call.wallet().balance(E_ITEMS::COSTUME_COIN);
}

Answer currentCoins(Call& call) {
  if (call.player == 0) return Answer::refusal(0);
  return JsonText::object({{"_coin", coinsOf(call)}});
}

// False when the step is new and the coins don't reach.
bool sellOnce(Call& call) {
  const Json& fields = call.fields;
  const int subject = fields["_type"].toInt(), step = fields["_num"].toInt();
  Document& paid = call.document("devil")[fields["_category"].toInt()][subject][step];
  if (!paid && !call.wallet().charge(E_ITEMS::COSTUME_COIN, price)) return false;
  paid = true;
  call.wallet().handOver({static_cast<int>(E_ITEMS::DEVIL_STEP) + subject, step + 1}, 1);
  return true;
}

Answer consumeCoins(Call& call) {
  const bool isSound = isOnSale(call.fields) && call.fields["_coin"].toText() == std::to_string(price);
  if (!isSound || !sellOnce(call)) return Answer::refusalWith(JsonText::object({{"_suc", false}}));
  return JsonText::object({{"_suc", true}, {"_coin", coinsOf(call)}});
}

const Paths paths = {{"POST /costume/currentcoin", currentCoins},
                     {"POST /costume/consumecoin", consumeCoins}};

}  // namespace
