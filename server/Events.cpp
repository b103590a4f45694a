#include "server/base/Call.h"

namespace {

// Every event comes again and again: it runs for its "days" from its "first_day" in each round of
// "every_days".
Answer running(Call& call) {
  const int today = call.today().day();
  JsonText events = JsonText::list();
  for (const Json row : call.tables.rows(E_TABLE::EVENT_DATE)) {
    const int first = today - (today - row["first_day"].toInt()) % std::max(row["every_days"].toInt(), 1);
    const int afterLast = first + row["days"].toInt();
    if (today >= afterLast) continue;
    events.add(JsonText::object({{"_idx", row["event_idx"].toInt()},
                                 {"_event_start", Calendar::startOf(first)},
                                 {"_event_end", Calendar::startOf(afterLast)}}));
  }
  return JsonText::object({{"_event", events}});
}

const Paths paths = {{"POST /v1/event/info", running}};

}  // namespace
