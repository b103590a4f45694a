#include <algorithm>

#include "game/missions/daily/E_MISSION_RESET_TYPE.h"
#include "server/base/Call.h"
#include "server/missions/Badges.h"
#include "server/missions/MissionBonus.h"
#include "server/shop/DungeonPass.h"

// The daily and weekly missions. Only the device can see what the player does, so the server takes its counts
// and sees to it that each mission pays once in its period.
namespace {

// A refusal names no "_season", by which the game knows it.
constexpr int unknownMission = 2, otherPeriod = 3, notComplete = 4, claimedBefore = 5;

// The player's missions of the running day or week.
class Period {
 public:
  Period(Call& call, int type)
      : _call(call),
        _type(type),
        _isWeek(type == static_cast<int>(E_MISSION_RESET_TYPE::WEEKLY)),
        _state(call.document("missions")[_isWeek ? "week" : "day"].keptFor("season", season())) {}

  bool isWeek() const { return _isWeek; }
  int season() const { return _isWeek ? _call.today().week() : _call.today().day(); }
  // Whether the game that asks knows of it already.
  bool isKnown() const { return _call.fields["_season"].toInt() == season(); }

  // Missing for a mission that isn't one of this period's.
  Json row(int idx) const {
    const Json row = _call.tables.row(E_TABLE::DAILY_WEEKLY_MISSION, idx);
    return row["reset_type"].toInt() == _type ? row : Json();
  }
  Document& count(int idx) { return _state["counts"][idx]; }
  Document& claimed(int idx) { return _state["claimed"][idx]; }

  // Adds what every reply tells of the period.
  JsonText describe(JsonText reply) {
    JsonText list = JsonText::list();
    for (const Json row : _call.tables.rows(E_TABLE::DAILY_WEEKLY_MISSION)) {
      if (row["reset_type"].toInt() != _type) continue;
      const int idx = row["idx"].toInt();
      list.add(JsonText::object({{"idx", idx},
                                 {"cureent_complete_count", count(idx).toInt()},
                                 {"is_complete", claimed(idx).toBool()}}));
    }
    return reply.add("_mission_list", list)
        .add("_season", season())
        .add("_reset_time", _isWeek ? _call.today().nextWeek() : _call.today().nextDay());
  }

 private:
  Call& _call;
  const int _type;
  const bool _isWeek;
  Document& _state;
};

Answer list(Call& call) {
  return Period(call, call.number(1)).describe(JsonText::object());
}

Answer update(Call& call) {
  Period period(call, call.fields["_reset_type"].toInt());
  // Otherwise these are the counts of the last one.
  if (!period.isKnown()) return period.describe(JsonText::object());
  for (const Json sent : call.fields["_mission_list"]) {
    const int idx = sent["idx"].toInt();
    const int count = std::min(sent["count"].toInt(), period.row(idx)["mission_complete_count"].toInt());
    if (count > period.count(idx).toInt()) period.count(idx) = count;
  }
  return period.describe(JsonText::object());
}

Answer claim(Call& call) {
  Period period(call, call.fields["_reset_type"].toInt());
  const int idx = call.fields["_idx"].toInt();
  const Json row = period.row(idx);
  if (!row) return Answer::refusal(unknownMission);
  if (!period.isKnown()) return Answer::refusal(otherPeriod);
  if (period.count(idx).toInt() < row["mission_complete_count"].toInt()) return Answer::refusal(notComplete);
  if (period.claimed(idx)) return Answer::refusal(claimedBefore);

  period.claimed(idx) = true;
  call.wallet().pay(row["reward"].toText());
  if (!period.isWeek()) MissionBonus::payAll(call);
  if (const int badge = row["badge"].toInt()) badges::award(call, badge, period.season());
  dungeonPass::addPoints(call, row["pass_point"].toInt());
  return period.describe(call.wallet().reply({}));
}

const Paths paths = {{"GET /v1/mission/info/list/%d/%d", list},
                     {"POST /v1/mission/UpdatemissionCount", update},
                     {"POST /v1/mission/CompleteMission", claim}};

}  // namespace
