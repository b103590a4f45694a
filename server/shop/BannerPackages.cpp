#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/shop/Shop.h"

// The package of the week. Its steps are the products that name its "banner" and a "banner_grade", and the
// "items_other" of a grade's last step are the bonus. The packages take turns, and each round begins afresh.
namespace {

constexpr int noPackage = 0, notEarned = 2, takenBefore = 3;

events::Round runningRound(Call& call) {
  const events::Round round = events::running(call, timedEvent::bannerPackage);
  return round ? round : events::running(call, timedEvent::costumeBanner);
}

// The number of the package that is on offer; 0 for none.
int runningBanner(Call& call) {
  int count = 0;
  for (const Json product : call.tables.rows(E_TABLE::PURCHASE))
    count = std::max(count, product["banner"].toInt());
  const events::Round round = runningRound(call);
  return round && count > 0 ? Calendar(round.start).day() / 7 % count + 1 : 0;
}

// Empty for a grade that the package lacks, and while none is on offer.
std::vector<Json> stepsOf(Call& call, int banner, int grade) {
  std::vector<Json> steps;
  for (const Json product : call.tables.rows(E_TABLE::PURCHASE)) {
    if (product["banner"].toInt(-1) == banner && product["banner_grade"].toInt() == grade)
      steps.push_back(product);
  }
  return steps;
}

bool isTaken(Call& call, const Json& step) {
  return shop::timesTaken(call, step["idx"].toInt(), runningRound(call).start) > 0;
}

// The start of the round in which the grade's bonus was taken last.
Document& bonusRound(Call& call, int grade) {
  return call.document("banner")["bonus_round"][grade];
}

bool isBonusTaken(Call& call, int grade) {
  return runningRound(call).hadStart(bonusRound(call, grade).toInt64());
}

JsonText listed(int product, bool isReceived, const std::string& picture) {
  return JsonText::object(
      {{"_itemidx", product}, {"_is_receive", isReceived}, {"_bg", picture + "_%s.png"}, {"_bg_lang", "en"}});
}

Answer info(Call& call) {
  const int banner = runningBanner(call), grade = call.fields["_grade"].toInt();
  const std::vector<Json> steps = stepsOf(call, banner, grade);
  if (steps.empty()) return Answer::refusal(noPackage);

  JsonText list = JsonText::list();
  for (const Json& step : steps) {
    const int product = step["idx"].toInt();
    list.add(listed(product, isTaken(call, step), "step_" + std::to_string(product)));
  }
  list.add(listed(0, isBonusTaken(call, grade), "bonus_" + std::to_string(steps.back()["idx"].toInt())));
  return JsonText::object({{"_result", 1},
                           {"_banner_idx", banner},
                           {"_grade", grade},
                           {"_end_time", runningRound(call).end},
                           {"_data", list}});
}

Answer bonus(Call& call) {
  const int banner = runningBanner(call), grade = call.fields["_grade"].toInt();
  const std::vector<Json> steps = stepsOf(call, banner, grade);
  if (steps.empty() || call.fields["_banneridx"].toInt() != banner) return Answer::refusal(noPackage);
  if (!std::all_of(steps.begin(), steps.end(), [&call](const Json& step) { return isTaken(call, step); }))
    return Answer::refusal(notEarned);
  if (isBonusTaken(call, grade)) return Answer::refusal(takenBefore);
  bonusRound(call, grade) = runningRound(call).start;
  call.wallet().pay(steps.back()["items_other"].toText());
  return call.wallet().reply({{"_result", 1}});
}

const shop::Seller seller({
    .sells = [](Call&, const Json& product) { return product["banner"].toInt() > 0; },
    .allows = [](Call& call,
                 const Json& product) { return product["banner"].toInt() == runningBanner(call); },
    .countsSince = [](Call& call, const Json&) { return runningRound(call).start; },
});

const Paths paths = {{"POST /v1/shop/banner", info}, {"POST /shop/banner/bonus", bonus}};

}  // namespace
