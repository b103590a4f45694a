// The guild's daily and weekly missions. All that they ask for happens on the server, which counts it itself.

#include <algorithm>

#include "game/adventure/E_ADVENTURE_MISSION_TYPE.h"
#include "server/adventure/GuildState.h"
#include "server/base/Call.h"

namespace {

using Type = E_ADVENTURE_MISSION_TYPE;

// The "counts" of each task in the running day or week, and the missions that were "claimed" in it.
Document& period(Call& call, Type type) {
  if (type == Type::DAILY) return guild::today(call)["missions"];
  return call.document("guild")["week"].keptFor("week", call.today().week());
}

// One row of the table, as far as the player is with it.
class Mission {
 public:
  Mission(Call& call, const Json& row) : _call(call), _row(row), _period(period(call, type())) {}

  int idx() const { return _row["idx"].toInt(); }
  Type type() const { return static_cast<Type>(_row["type"].toInt()); }

  // False when it isn't done, or has paid already.
  bool claim() {
    if (isClaimed() || count() < target()) return false;
    _period["claimed"][idx()] = true;
    _call.wallet().pay(_row["reward"].toText());
    if (type() == Type::DAILY) guild::count(_call, guild::Task::DAILY_MISSION);
    return true;
  }

  JsonText describe() {
    return JsonText::object({{"idx", idx()},
                             {"type", static_cast<int>(type())},
                             {"task_type", task()},
                             {"task_count", target()},
                             {"cureent_task_count", count()},
                             {"is_complete", isClaimed()}});
  }

 private:
  int task() const { return _row["mission_type"].toInt(); }
  int target() const { return _row["value"].toInt(); }
  int64_t count() { return std::min<int64_t>(_period["counts"][task()].toInt64(), target()); }
  bool isClaimed() { return _period["claimed"][idx()].toBool(); }

  Call& _call;
  Json _row;
  Document& _period;
};

std::vector<Mission> missions(Call& call, Type type) {
  std::vector<Mission> ofType;
  for (const Json row : call.tables.rows(E_TABLE::ADVT_QUEST)) {
    if (row["type"].toInt() == static_cast<int>(type)) ofType.emplace_back(call, row);
  }
  return ofType;
}

JsonText describe(Call& call, Type type) {
  JsonText list = JsonText::list();
  for (Mission& mission : missions(call, type)) list.add(mission.describe());
  return list;
}

Answer list(Call& call) {
  return call.wallet().reply({{"_result", guild::success},
                              {"_mission_list", describe(call, Type::DAILY)},
                              {"_week_mission_list", describe(call, Type::WEEKLY)}});
}

Answer claimOne(Call& call) {
  for (Mission& mission : missions(call, static_cast<Type>(call.fields["_type"].toInt()))) {
    if (mission.idx() == call.fields["_idx"].toInt())
      return mission.claim() ? list(call) : Answer::refusal(guild::notNow);
  }
  return Answer::refusal(guild::unknown);
}

// The daily ones come first, since they may finish a weekly one.
Answer claimAll(Call& call) {
  bool hasPaid = false;
  for (const Type type : {Type::DAILY, Type::WEEKLY}) {
    for (Mission& mission : missions(call, type)) hasPaid |= mission.claim();
  }
  return hasPaid ? list(call) : Answer::refusal(guild::notNow);
}

const Paths paths = {{"GET /adventure/mission/list/%d", list},
                     {"POST /adventure/RewardAdventureMission", claimOne},
                     {"POST /adventure/RewardALLAdventureMission", claimAll}};

}  // namespace

void guild::count(Call& call, Task task, int times) {
  for (const Type type : {Type::DAILY, Type::WEEKLY})
    period(call, type)["counts"][static_cast<int>(task)] += times;
}
