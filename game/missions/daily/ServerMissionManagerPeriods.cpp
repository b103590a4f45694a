// When a day or a week of missions ends, and the copy of its counts that the device keeps.

#include "engine/store/Store.h"
#include "game/core/CappedSum.h"
#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/save/Saved.h"

namespace {

// The names under which one period's data is stored: its document of counts, the member inside
// that, and its season number.
struct Keys {
  const char* counts;
  // The one member of the document of counts.
  const char* member;
  const char* season;
};

// Saved data on the device is found by these names, so changing one loses what was stored under
// it. Note how close the daily counts, the daily season and the weekly season are in spelling.
Keys keysOf(E_MISSION_RESET_TYPE type) {
  return type == E_MISSION_RESET_TYPE::WEEKLY ? Keys{"k_sm_w", "WEEKLY", "k_sm_d_w"}
                                              : Keys{"k_sm_d", "DAILY", "k_sm_d_s"};
}

void saveCounts(E_MISSION_RESET_TYPE type, const JsonText& entries) {
  // For the daily missions the saved text has the form of an object with the single member DAILY,
  // which holds the list of entries.
  Saved::set(keysOf(type).counts, JsonText::object({{keysOf(type).member, entries}}).text());
}

// A saved count belongs to a goal, whichever number the table has given that since.
bool hasSameGoal(const Json& entry, const InfoServerMission& mission) {
  // The kinds are saved as numbers, so a new enumerator belongs at the end of E_DAILY_QUEST.
  // Inserted earlier, it would shift the others and old entries would match the wrong missions.
  return entry["mission_type"].toInt() == static_cast<int>(mission.getMissionType()) &&
         entry["reset_type"].toInt() == static_cast<int>(mission.getResetType()) &&
         entry["complete_count"].toInt() == mission.getCompleteCount();
}

}  // namespace

// --- Periods ------------------------------------------------------------------------------------

// The number lies only in the store, where a cloud save replaces it together with the counts.
int ServerMissionManager::getSeason(E_MISSION_RESET_TYPE type) const {
  return TovUtils::toInt(Store::text(keysOf(type).season));
}

void ServerMissionManager::checkMissionReset(E_MISSION_RESET_TYPE type, int season) {
  // The comparison needs the old number, so it has to come before the new one is stored. An
  // unchanged season keeps the counts.
  if (season != getSeason(type)) resetServerMission(type);
  Store::setText(keysOf(type).season, std::to_string(season));
}

void ServerMissionManager::checkMidnightReset() {
  constexpr int64_t secondsPerDay = 24 * 60 * 60;
  const int64_t now = UtilsDate::getTime();
  for (const E_MISSION_RESET_TYPE type : missionResetTypes) {
    int64_t& resetTime = periodOf(type).resetTime;
    // A time of 0 means that the server hasn't yet said when the period ends, so there is nothing
    // to compare with.
    if (resetTime == 0 || now < resetTime) continue;
    const int64_t length = type == E_MISSION_RESET_TYPE::WEEKLY ? 7 * secondsPerDay : secondsPerDay;
    // Counts every period that ended while the game was away, including the one just reached. If a
    // day's reset is 200000 seconds ago, 200000 / 86400 gives 2 and the result is 3; the new reset
    // time then lies 59200 seconds ahead. Exactly at the reset the result is 1.
    const int64_t passed = (now - resetTime) / length + 1;
    resetTime += passed * length;
    resetServerMission(type);
    // Moves the season on by as many periods, for example from 12 to 15 after three. When the
    // server then names the same number, checkMissionReset finds no difference and keeps what has
    // been counted since.
    Store::setText(keysOf(type).season, std::to_string(cappedSum(getSeason(type), passed)));
  }
}

// Clears the saved counts together with those in memory; otherwise loadServerMissionData could
// bring the old period's counts back.
void ServerMissionManager::resetServerMission(E_MISSION_RESET_TYPE type) {
  resetServerMissionData(type);
  for (InfoServerMission* mission : getListServerMissionInfo(type)) mission->resetData();
}

// --- The copy on the device ---------------------------------------------------------------------

void ServerMissionManager::resetServerMissionData(E_MISSION_RESET_TYPE type) {
  saveCounts(type, JsonText::list());
  // Earlier versions kept their missions under these.
  for (const char* key : {"k_sqa", "k_qsd", "k_qsw"}) {
    if (!Store::text(key).empty()) Store::remove(key);
  }
}

void ServerMissionManager::saveServerMissionAll() const {
  for (const E_MISSION_RESET_TYPE type : missionResetTypes) writeJsonServerMission(type);
}

void ServerMissionManager::writeJsonServerMission(E_MISSION_RESET_TYPE type) const {
  if (!periodOf(type).wasListed) return;
  JsonText entries = JsonText::list();
  for (const InfoServerMission* mission : getListActivateServerMissionInfo(type)) {
    // The spelling of cureent_count is part of the saved format and has to stay the same here and
    // in loadServerMissionData. The id is written too, but matching an entry to its mission
    // doesn't use it.
    entries.add(JsonText::object({{"id", mission->getIdx()},
                                  {"reset_type", static_cast<int>(type)},
                                  {"mission_type", static_cast<int>(mission->getMissionType())},
                                  {"complete_count", mission->getCompleteCount()},
                                  {"cureent_count", mission->getCurrentCount()}}));
  }
  saveCounts(type, entries);
}

// Gives saved counts only to active missions, so it has an effect only once these have been
// marked.
void ServerMissionManager::loadServerMissionData(E_MISSION_RESET_TYPE type) {
  const Json entries = Json::parse(Saved::text(keysOf(type).counts))[keysOf(type).member];
  for (const Json entry : entries) {
    for (InfoServerMission* mission : getListActivateServerMissionInfo(type)) {
      // An entry without a matching mission is dropped, such as one saved for a goal of 5 when the
      // table now asks for 10.
      if (!hasSameGoal(entry, *mission)) continue;
      // The higher count wins: a saved 4 replaces a 2, while a saved 1 leaves the 2 alone.
      mission->raiseCurrentCount(entry["cureent_count"].toInt());
      break;
    }
  }
}
