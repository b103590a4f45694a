#include "server/events/Events.h"

#include <cstdlib>

#include "server/base/Call.h"

namespace {

constexpr int daysAwayToReturn = 7;

Json rowOf(Call& call, int event) {
  return call.tables.row(E_TABLE::EVENT_DATE, event, "event_idx");
}

// Most events come again and again, from their "first_day" in each round of "every_days", or in their "month"
// of each year. The others begin on a day of the player's own, which their column "after" names:
// "first_visit" or "return".
events::Round roundOf(Call& call, const Json& row, int player, Calendar moment) {
  const int today = moment.day();
  int first = today - (today - row["first_day"].toInt()) % std::max(row["every_days"].toInt(), 1);
  if (row["month"]) first = moment.dayOf(row["month"].toInt(), row["first_day"].toInt());
  if (const std::string occasion = row["after"].toText(); !occasion.empty()) {
    // The game asks once before a new player's first login.
    const int unknown = occasion == "first_visit" ? today : 0;
    first = call.documentOf(player, "visits")[occasion].toInt(unknown);
  }
  const int afterLast = first + row["days"].toInt();
  if (today < first || today >= afterLast) return {};
  return {Calendar::startOf(first), Calendar::startOf(afterLast)};
}

// A newcomer has enough to discover: most events show him their icons only from the day "from_visit_day" on,
// where his first day in the game is day 0.
bool isTooNewFor(Call& call, const Json& row, int player) {
  const int today = call.today().day();
  return today - call.documentOf(player, "visits")["first_visit"].toInt(today) <
         row["from_visit_day"].toInt();
}

Answer list(Call& call) {
  const int player = call.players.find(call.fields["_userid"].toText());
  if (player != 0) events::noteVisit(call, player);
  JsonText listed = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::EVENT_DATE)) {
    const events::Round round = roundOf(call, row, player, call.today());
    if (!round || isTooNewFor(call, row, player)) continue;
    listed.add(JsonText::object(
        {{"_idx", row["event_idx"].toInt()}, {"_event_start", round.start}, {"_event_end", round.end}}));
  }
  return JsonText::object({{"_event", listed}});
}

const Paths paths = {{"POST /v1/event/info", list}};

}  // namespace

int events::Round::firstDay() const {
  return Calendar(start).day();
}

bool events::Round::hadStart(int64_t saved) const {
  constexpr int64_t mostBetweenZones = 26 * 60 * 60;
  return std::abs(start - saved) <= mostBetweenZones;
}

events::Round events::running(Call& call, int event) {
  return roundOf(call, rowOf(call, event), call.player, call.today());
}

events::Round events::runningOrClosing(Call& call, int event, int closingEvent) {
  const Round closing = running(call, closingEvent);
  return roundOf(call, rowOf(call, event), call.player, closing ? Calendar(closing.start - 1) : call.today());
}

Json events::settings(Call& call, int event) {
  return Json::parse(rowOf(call, event)["other"].toText());
}

void events::noteVisit(Call& call, int player) {
  Document& visits = call.documentOf(player, "visits");
  const int today = call.today().day();
  if (!visits["first_visit"]) visits["first_visit"] = today;
  if (today - visits["last"].toInt(today) >= daysAwayToReturn) visits["return"] = today;
  visits["last"] = today;
}

int64_t events::lastVisit(Call& call, int player) {
  const Document& last = call.documentOf(player, "visits")["last"];
  return last ? Calendar::startOf(last.toInt()) : 0;
}
