#include "server/base/Call.h"
#include "server/shop/Shop.h"

// The first product that a player takes earns him a bonus, once.
namespace {

constexpr int waiting = 0, unearned = 1, received = 2;
// A bonus with other contents would get the next version.
constexpr int version = 2;

Document& wasReceived(Call& call) {
  return call.document("shop")["first_bonus"];
}

int stateOf(Call& call) {
  if (wasReceived(call)) return received;
  return shop::hasTakenAny(call) ? waiting : unearned;
}

Answer info(Call& call) {
  return JsonText::object({{"_result", stateOf(call)}, {"_version", version}});
}

Answer receive(Call& call) {
  if (stateOf(call) != waiting || call.fields["_version"].toInt() != version) return Answer::refusal(0);
  wasReceived(call) = true;
  call.wallet().pay(call.tables.parameter("first_purchase_bonus")["value_string"].toText());
  return call.wallet().reply({{"_result", 1}});
}

const Paths paths = {{"GET /shop/user/first/bonus/info/%d", info},
                     {"POST /v1/shop/user/first/bonus/reward", receive}};

}  // namespace
