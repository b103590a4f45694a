#include "server/base/StoredTimes.h"

#include <algorithm>
#include <limits>
#include <regex>
#include <stdexcept>

#include "engine/app/Engine.h"
#include "server/base/Calendar.h"
#include "server/base/Document.h"
#include "server/base/Players.h"

namespace {

constexpr int64_t minute = 60, hour = 60 * minute, day = Calendar::secondsPerDay;

// --- What is moved ------------------------------------------------------------------------------

// The places of all numbers that are times, as paths of a feature and its members. Those by which
// `Document::keptFor` tells a period aren't among them.
const std::regex moments(
    "waits/.*|shop/taken/.*|.*/(end|end_time|_end_time|since|started|next|created|_savetime)");
const std::regex pastDays("visits/(first_visit|last)|shop/daily/.*|.*/last_day");
const std::regex endsOfGifts("mail/.*/end|wallet/48/.*");  // unopened ones, and time without ads

class Move {
 public:
  // The clock was ahead from the moment at which that began until the latest one.
  Move(int64_t began, int64_t latest, int64_t now)
      : _since(now + (began - now) / 2), _seconds(latest - now), _now(now) {}

  void apply(Document& part, const std::string& path) const {
    for (const std::string& name : part.names()) apply(part[name], path + "/" + name);
    for (Document& element : part.list()) apply(element, path + "/");
    const int64_t value = part.toInt64();
    if (const int64_t moved = from(path, value); moved != value) part = moved;
  }

 private:
  int64_t from(const std::string& path, int64_t value) const {
    // Most numbers are small, and no times.
    if (value <= _now.day()) return value;
    // Nobody was away for so long.
    if (path == "visits/return") return 0;
    if (std::regex_match(path, pastDays)) return _now.day();
    // What he had before must stay, and no gift lasts for longer than a month.
    if (std::regex_match(path, endsOfGifts)) return std::min(value, Calendar::startOf(_now.day() + 30));
    // The season that runs is always that of this week.
    if (path == "raid/start") return std::min(value, Calendar::startOf(_now.day() - _now.weekday()));
    if (path == "raid/end") return std::min(value, _now.nextWeek());
    // What lies nearer to now is the end of something that ran before.
    return value >= _since && std::regex_match(path, moments) ? value - _seconds : value;
  }

  const int64_t _since, _seconds;
  const Calendar _now;
};

void moveAll(Players& players, const Move& move) {
  std::vector<int> owners = players.all();
  owners.push_back(Players::everybody);
  for (const int owner : owners) {
    for (const std::string& feature : players.featuresOf(owner)) {
      Document document = Document::parse(players.readText(owner, feature));
      move.apply(document, feature);
      players.write(owner, feature, document.json());
    }
  }
}

// --- What the clock has said --------------------------------------------------------------------

// It is known from the moment "began" to the "latest", but for the "pauses" without a request, each "from"
// one moment "to" another. "doubted" is the moment since which it shows a time that isn't believed.
constexpr const char* feature = "clock";
constexpr size_t pausesKept = 30;

void addPause(Document& clock, int64_t from, int64_t to) {
  std::vector<Document>& pauses = clock["pauses"].list();
  pauses.emplace_back() = JsonText::object({{"from", from}, {"to", to}});
  if (pauses.size() <= pausesKept) return;
  clock["began"] = pauses.front()["to"].toInt64();
  pauses.erase(pauses.begin());
}

// Earlier versions have kept only the days of the first visits and of the last check-ins.
Document historyBefore(Players& players, int64_t now) {
  const int today = Calendar(now).day();
  int first = std::numeric_limits<int>::max(), last = today;
  for (const int player : players.all()) {
    first = std::min(first, players.read(player, "visits")["first_visit"].toInt(first));
    last = std::max(last, players.read(player, "attendance")["daily"]["last_day"].toInt());
  }
  const int64_t began = now + (std::min<int64_t>(first, last) - today) * day;
  const int64_t latest = now + (last - today) * day;
  Document clock;
  clock = JsonText::object({{"began", began}, {"latest", latest}});
  if (began <= now && now < latest) addPause(clock, now, latest);
  return clock;
}

// The clock has gone back. If it now points into a pause, it was ahead since the end of that. Otherwise it is
// wrong now, unless it goes on like that for longer than the other time is known. True if it is believed.
bool goBack(Players& players, Document& clock, int64_t now) {
  const int64_t began = clock["began"].toInt64(), latest = clock["latest"].toInt64();
  std::vector<Document>& pauses = clock["pauses"].list();
  auto next = std::ranges::find_if(pauses, [now](Document& pause) { return pause["to"].toInt64() > now; });
  const int64_t wasAheadFrom = next == pauses.end() ? latest : (*next)["to"].toInt64();
  if (next != pauses.end() && (*next)["from"].toInt64() <= now) {
    (*next++)["to"] = now;
  } else {
    Document& doubted = clock["doubted"];
    if (!doubted || doubted.toInt64() > now) doubted = now;
    if (now - doubted.toInt64() < latest - began) return false;
    clock["began"] = std::min(began, now);
  }
  pauses.erase(next, pauses.end());
  moveAll(players, Move(wasAheadFrom, latest, now));
  return true;
}

}  // namespace

void storedTimes::follow(Players& players, int64_t now) {
  Document clock = Document::parse(players.readText(Players::everybody, feature));
  const bool isNew = !clock;
  if (isNew) clock = historyBefore(players, now);
  const int64_t latest = clock["latest"].toInt64(), passed = now - latest;
  // Once a minute is enough. Who sets a clock right by less than an hour waits for no longer than that.
  if (!isNew && -hour < passed && passed < minute) return;

  try {
    Players::Transaction transaction(players);
    if (passed >= hour) addPause(clock, latest, now);
    if (passed > -hour || goBack(players, clock, now)) {
      clock["latest"] = now;
      clock["doubted"].clear();
    }
    players.write(Players::everybody, feature, clock.json());
    transaction.commit();
  } catch (const std::runtime_error& error) {
    // On a full disk, whoever only asks still gets his answer.
    Engine::log("server", error.what());
  }
}
