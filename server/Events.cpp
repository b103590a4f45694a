#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "game/core/TovAes256.h"
#include "server/Call.h"

namespace {

// Every event comes again and again: it runs for its "days" from its "first_day" in each round of
// "every_days".
Answer running(const Call&) {
  constexpr int64_t day = 24 * 60 * 60;
  const int64_t now = Clock::seconds();
  JsonText events = JsonText::list();
  for (const Json row : Json::parse(TovAes256::Decrypt(Files::read("DataServer/info_event_date.dat")))) {
    const int64_t round = std::max(row["every_days"].toInt(), 1) * day;
    const int64_t first = row["first_day"].toInt() * day;
    const int64_t start = now - (now - first) % round;
    const int64_t end = start + row["days"].toInt() * day;
    if (now >= end) continue;
    events.add(
        JsonText::object({{"_idx", row["event_idx"].toInt()}, {"_event_start", start}, {"_event_end", end}}));
  }
  return JsonText::object({{"_event", events}});
}

const Paths paths = {{"POST /v1/event/info", running}};

}  // namespace
