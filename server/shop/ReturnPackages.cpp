#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/shop/Shop.h"

// The packages for a player who has come back. He is offered them while his event runs, anew after each
// return.
namespace {

events::Round welcome(Call& call) {
  return events::running(call, timedEvent::returnPackage);
}

const shop::Seller seller({
    .sells = [](Call&, const Json& product) { return product["shop_type"].toText() == "EVENT_RETURN"; },
    .allows = [](Call& call, const Json&) { return static_cast<bool>(welcome(call)); },
    .countsSince = [](Call& call, const Json&) { return welcome(call).start; },
});

}  // namespace
