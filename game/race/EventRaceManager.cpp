/*
 * Keeps the stats, horses and hubs of the race and answers the screens' questions about them. The
 * stats are read from the table at init, while the horses come with the server's replies and are
 * replaced as a whole, so the lookups search the lists of the moment. Questions about the season
 * go to the calendar instead. Screens subscribe to the hubs and leave them together through
 * unSubAllEvents when they are destroyed.
 */
#include "game/race/EventRaceManager.h"

#include <cfloat>
#include <cmath>

#include "engine/base/Random.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/tables/Records.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/InfoCostumeSkin.h"

bool EventRaceManager::init() {
  setLoadStat();
  return true;
}

// The rows of a kind stand together, from the worst to the best. No ability is better than another.
void EventRaceManager::setLoadStat() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::EVENT_RACE_STAT);
  if (!rows) return;
  _stats.clear();
  for (const Json& row : *rows) {
    const std::string kind = row["type_name"].toText();
    // Grades count up only while neighbouring rows share a kind: speed, speed, power gives 1, 2,
    // 1. An ability gets grade 1 whatever stands above it.
    const InfoEventRaceStat* above = _stats.back();
    const bool isNextGrade = above && above->getTypeName() == kind && kind != raceStat::ability;
    _stats.push(InfoEventRaceStat::create(row, isNextGrade ? above->getGrade() + 1 : 1));
  }
}

InfoEventRaceStat* EventRaceManager::getInfoRaceStatByIdx(int idx) const {
  return records::find(_stats, &InfoEventRaceStat::getIdx, idx);
}

Vector<InfoEventRaceStat*> EventRaceManager::getListStatByTypeName(const std::string& typeName) const {
  Vector<InfoEventRaceStat*> stats;
  for (InfoEventRaceStat* stat : _stats) {
    if (stat->getTypeName() == typeName) stats.push(stat);
  }
  return stats;
}

// --- The season ------------------------------------------------------------------------------------------

Json EventRaceManager::getSettings() {
  return EventManager::getInstance()->getSettings(timedEvent::horseRace);
}

bool EventRaceManager::isEventEndSeason() {
  const auto* events = EventManager::getInstance();
  const InfoActivatedEvent* season = events->getActivatedEvent(timedEvent::horseRace);
  const int64_t now = UtilsDate::getInstance()->getTime();
  // A season past its end is over even if the event that follows it isn't active yet. That event
  // in turn doesn't close a season which still has time left.
  if (season && season->getEventEnd() < now) return true;
  return events->isActivatedEvent(timedEvent::horseRaceOver) && (!season || now >= season->getEventEnd());
}

// --- The horses ------------------------------------------------------------------------------------------

InfoEventRaceHorse* EventRaceManager::getInfoHorse(int idx) const {
  return records::find(_horses, &InfoEventRaceHorse::getIdx, idx);
}

InfoEventRaceHorse* EventRaceManager::getInfoHorseBySkinIdx(int skinIdx) const {
  return records::find(_horses, &InfoEventRaceHorse::getSkinIdx, skinIdx);
}

InfoEventRaceHorse* EventRaceManager::getInfoHorseByCurrentRank(int rank) const {
  return records::find(_horses, &InfoEventRaceHorse::getCurrentRank, rank);
}

double EventRaceManager::getInvestCount() const {
  double sum = 0;
  for (const InfoEventRaceHorse* horse : _horses) sum += horse->getInvest();
  return sum;
}

int EventRaceManager::getPressureHorseIdx() const {
  double largest = 0;
  int favourite = noHorse, equals = 0;
  for (const InfoEventRaceHorse* horse : _horses) {
    const double bet = horse->getInvest();
    if (bet > largest) {
      largest = bet;
      favourite = horse->getIdx();
      // The new leader is counted by the check below, so a single largest bet ends with 1. Bets of
      // 5, 5 and 3 end with 2, and no horse is nervous.
      equals = 0;
    }
    // The tolerance grows with the bet: at 1e9, bets less than about 119 apart count as equal.
    if (std::abs(bet - largest) <= std::max(largest + 0.001f, bet) * FLT_EPSILON) ++equals;
  }
  return equals <= 1 ? favourite : noHorse;
}

std::vector<int> EventRaceManager::getListRandomSkinIdx() {
  Vector<InfoCostumeSkin*> left = CostumeSkinManager::getInstance()->getListCostumeSkin();
  std::vector<int> drawn;
  while (drawn.size() < raceCourse::lanes && !left.empty()) {
    const int index = Random::between(0, static_cast<int>(left.size()) - 1);
    const int skin = left[index]->getIdx();
    if (std::find(drawn.begin(), drawn.end(), skin) == drawn.end()) drawn.push_back(skin);
    // An entry leaves the draw whether it was taken or not, so the loop ends even when the skins
    // run out.
    left.erase(index);
  }
  return drawn;
}

// --- Hubs ------------------------------------------------------------------------------------------------

void EventRaceManager::unSubAllEvents(const void* owner) {
  if (!hasInstance()) return;
  EventRaceManager& race = *getInstance();
  // The hubs differ in type, hence the fold. A new hub has to join the list below, or it would
  // keep the listeners of destroyed screens.
  const auto leave = [owner](auto&... hubs) { (hubs.remove(owner), ...); };
  leave(race._raceReady, race._raceStart, race._raceGameOver, race._status, race._investment, race._ads,
        race._eventOver);
}

void EventRaceManager::invokeRaceGameOverEvent(bool isBankrupt) {
  // Cleared first, so that the listeners already find the race over.
  _isGameRunning = false;
  _raceGameOver.invoke(isBankrupt);
}
