#include "game/prison/PrisonRules.h"
#include "server/base/Call.h"
#include "server/prison/Prison.h"
#include "server/shop/Shop.h"

// Where tickets come from: Baphomet's gift, and the offers of the ticket popup.
namespace {

// Each full gauge is a ticket, and the rest stays. Only the device knows the costumes that shorten the gauge.
Answer claimGift(Call& call) {
  const int gauge = call.number(1) == 1 ? prisonRules::giftPointsWithSet : prisonRules::giftPoints;
  Document& points = prison::giftPoints(call);
  const int tickets = points.toInt() / gauge;
  points = points.toInt() % gauge;
  call.wallet().pay(E_ITEMS::PRISON_TICKET, tickets);
  return JsonText::object({{"_ticket", tickets}, {"_returnCount", points.toInt()}});
}

const Paths paths = {{"GET /bafometz/reward/%d/%d", claimGift}};

// A ticket is worth a day's quests, so the large bundles have to be earned.
const shop::Seller seller({
    .sells = [](Call&, const Json& product) { return product["after_prison_runs"].toInt() > 0; },
    .allows = [](Call& call,
                 const Json& product) { return prison::runs(call) >= product["after_prison_runs"].toInt(); },
});

}  // namespace
