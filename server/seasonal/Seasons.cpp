#include <algorithm>

#include "game/core/calendar/TimedEvents.h"
#include "server/base/Call.h"
#include "server/events/Events.h"
#include "server/social/People.h"

// What comes once a year: the Christmas contest, the card of the new year and the summer's pearls.
namespace {

constexpr int contestDays = 10, mostSnowballs = 100;

// The sample players fight a snowball match each day, those with even numbers for red.
JsonText playMatch(Call& call) {
  int red = 0, blue = 0;
  for (const int person : people::all(call)) {
    if (people::isSample(person)) (person % 2 == 0 ? red : blue) += call.dice.between(0, mostSnowballs);
  }
  return JsonText::object({{"red", red}, {"blue", blue}});
}

// A day's match is played when it is first asked for, and is the same for everybody.
Answer christmasRecord(Call& call) {
  JsonText days = JsonText::list();
  if (const events::Round round = events::running(call, timedEvent::christmas)) {
    Document& matches = call.shared("christmas").keptFor("round", round.firstDay())["matches"];
    const int begun = std::min(call.today().day() - round.firstDay() + 1, contestDays);
    for (int day = 1; day <= begun; ++day) {
      if (!matches[day]) matches[day] = playMatch(call);
      days.add(matches[day].json());
    }
  }
  return JsonText::object({{"_raid_info", days}});
}

Answer newYearCard(Call& call) {
  const events::Round round = events::running(call, timedEvent::newYear);
  Document& lastCard = call.document("seasons")["card"];
  if (!round || lastCard.toInt() == round.firstDay()) return JsonText::object({{"_reward", false}});
  lastCard = round.firstDay();
  const int gems = events::settings(call, timedEvent::newYear)["card_gems"].toInt();
  call.wallet().pay(E_ITEMS::GEM, gems);
  return JsonText::object({{"_reward", true}, {"_count", gems}});
}

Answer pearls(Call& call) {
  return JsonText::object({{"_total_pearl", call.wallet().balance(E_ITEMS::FISHING_PEARL)}});
}

const Paths paths = {{"GET /event/team_raid/record", christmasRecord},
                     {"GET /event/card/reward/%d", newYearCard},
                     {"GET /pearl/info/%d", pearls}};

}  // namespace
