#include <algorithm>

#include "game/shop/timing/InfoTimingPackage.h"
#include "server/base/Call.h"
#include "server/shop/Shop.h"

// The gifts and offers that progress brings forward. The progress lies on the device, so the server holds the
// value that it is told against the table, and sees to it that each package starts once and pays once.
namespace {

constexpr int unknown = 2, notReached = 3, notRunning = 4;

// What is known of a package: when it has "started", and whether its gift was "collected".
Document& stateOf(Call& call, const Json& package) {
  return call.document("timing_packages")[package["idx"].toInt()];
}

bool isOfType(const Json& package, E_TIMING_PACKAGE_TYPE type) {
  return package["package_type"].toInt() == static_cast<int>(type);
}

bool isOffer(const Json& package) {
  return isOfType(package, E_TIMING_PACKAGE_TYPE::TIMED_OFFER);
}

// Taking a gift's product early takes the place of the gift.
bool isFinished(Call& call, const Json& package) {
  return stateOf(call, package)["collected"] || shop::timesTaken(call, package["cashidx"].toInt()) > 0;
}

int64_t secondsLeft(Call& call, const Json& package) {
  const int64_t end = stateOf(call, package)["started"].toInt64() + package["offer_hours"].toInt64() * 3600;
  return std::max<int64_t>(end - call.now, 0);
}

bool isRunning(Call& call, const Json& package) {
  return stateOf(call, package)["started"] && !isFinished(call, package) &&
         (!isOffer(package) || secondsLeft(call, package) > 0);
}

// All that have ever started, so that the game doesn't ask for them again.
JsonText packageList(Call& call) {
  JsonText list = JsonText::list();
  for (const Json package : call.tables.rows(E_TABLE::TIMING_PACKAGE)) {
    if (!stateOf(call, package)["started"]) continue;
    list.add(JsonText::object({{"idx", package["idx"].toInt()},
                               {"end_time", secondsLeft(call, package)},
                               {"is_purchase", isFinished(call, package)}}));
  }
  return list;
}

Json askedPackage(Call& call) {
  return call.tables.row(E_TABLE::TIMING_PACKAGE, call.fields["_idx"].toInt());
}

Answer list(Call& call) {
  return JsonText::object({{"_timingPackageList", packageList(call)}});
}

// A value beyond the start window is fine: the hero may have passed through it while the player was away.
Answer activate(Call& call) {
  const Json package = askedPackage(call);
  if (!isOffer(package) && !isOfType(package, E_TIMING_PACKAGE_TYPE::SERVER_GIFT))
    return Answer::refusal(unknown);
  if (call.fields["_value"].toInt() < package["start_value"].toInt()) return Answer::refusal(notReached);
  if (Document& started = stateOf(call, package)["started"]; !started) started = call.now;
  return JsonText::object({{"_result", 1}, {"_timingPackageList", packageList(call)}});
}

Answer reward(Call& call) {
  const Json package = askedPackage(call);
  if (!isOfType(package, E_TIMING_PACKAGE_TYPE::SERVER_GIFT)) return Answer::refusal(unknown);
  if (call.fields["_value"].toInt() < package["end_value"].toInt()) return Answer::refusal(notReached);
  if (!isRunning(call, package)) return Answer::refusal(notRunning);
  stateOf(call, package)["collected"] = true;
  call.wallet().pay(package["reward"].toText());
  return call.wallet().reply({{"_result", 1}, {"_timingPackageList", packageList(call)}});
}

// Missing for a product that no package sells.
Json packageOf(Call& call, const Json& product) {
  return call.tables.row(E_TABLE::TIMING_PACKAGE, product["idx"].toInt(), "cashidx");
}

const shop::Seller seller({
    .sells = [](Call& call, const Json& product) { return static_cast<bool>(packageOf(call, product)); },
    .allows = [](Call& call, const Json& product) { return isRunning(call, packageOf(call, product)); },
});

const Paths paths = {{"GET /shop/timingPackage/list/%d", list},
                     {"POST /shop/timingPackage/activate", activate},
                     {"POST /shop/timingPackage/free/reward", reward}};

}  // namespace
