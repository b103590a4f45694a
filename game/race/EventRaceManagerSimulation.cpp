#include <algorithm>
#include <optional>

#include "game/race/EventRaceManager.h"

#include "game/core/tables/Records.h"

namespace {

using Horse = InfoEventRaceHorse;

// In sections a tick. No horse is slower, so every race ends.
constexpr float slowest = 4;
constexpr float boostSpeed = 2;
// A horse that feels the weight of the bets loses this much of its condition.
constexpr double nerves = 0.5;
// All horses with a bet feel it once the player is this rich.
constexpr double fortune = 1e14;

// What a horse can do in one tick.
struct Form {
  float topSpeed = 0;
  float power = 0;
  // Below 0: what it loses of its top speed once it is tired.
  float guts = 0;
  // The ticks until then; nothing without the stat.
  std::optional<float> stamina;
};

// One run of the race.
class Simulation {
 public:
  explicit Simulation(const EventRaceManager& race)
      : _race(race),
        _pressureHorse(race.getPressureHorseIdx()),
        _isPlayerRich(race.getInvestCount() + race.getCoin() >= fortune) {}

  // Horses that have crossed the line in the same tick are placed by their lanes.
  void runTick() {
    ++_tick;
    for (Horse* horse : _race.getListHorse()) {
      if (horse->getFinalRank() != 0) continue;
      if (_nextRank == raceCourse::lanes) return horse->setFinalRank(_nextRank);
      if (horse->isComplateSimulate()) horse->setFinalRank(_nextRank++);
      move(*horse);
    }
  }

 private:
  std::string ownSkillOf(int idx) const {
    const Horse* horse = _race.getInfoHorse(idx);
    return horse ? horse->getSkill() : "";
  }

  std::string skillOf(const Horse& horse) const {
    const int idx = horse.getIdx();
    if (ownSkillOf(idx - 1) == "DISRUPTER" || ownSkillOf(idx + 1) == "DISRUPTER") return "";
    if (horse.getSkill() != "COPPYCAT") return horse.getSkill();
    return ownSkillOf(idx > 1 ? idx - 1 : static_cast<int>(_race.getListHorse().size()));
  }

  float conditionOf(const Horse& horse, const std::string& skill) const {
    const InfoEventRaceStat* stat = horse.getInfoStat(raceStat::condition);
    if (!stat) return 0;
    double condition = stat->getValue();
    if (horse.getIdx() == _pressureHorse && skill != "PRESSURE_IMMUNITY") condition -= nerves;
    if (_isPlayerRich && horse.getInvest() >= 1) condition -= nerves;
    return static_cast<float>(condition);
  }

  Form formOf(const Horse& horse, const std::string& skill) const {
    const float condition = conditionOf(horse, skill);
    const auto value = [&](const char* kind, double raise = 0) -> std::optional<float> {
      const InfoEventRaceStat* stat = horse.getInfoStat(kind);
      if (!stat) return std::nullopt;
      return static_cast<float>(stat->getValue() + raise + condition);
    };
    return {.topSpeed = value(raceStat::speed, horse.isAbilityActive() ? 1 : 0).value_or(0),
            .power = value(raceStat::power).value_or(0),
            .guts = value(raceStat::guts, skill == "SUPER_ GRIT" ? 1 : 0).value_or(0),
            .stamina = value(raceStat::stamina)};
  }

  // A horse that paces itself spends stamina only at its top speed. All such horses share one count.
  float staminaLeft(float stamina, const std::string& skill, bool isAtTopSpeed) {
    if (skill != "PHYSICAL_CONTROL") return stamina - _tick;
    return isAtTopSpeed ? stamina - ++_pacedTicks : 0;
  }

  void move(Horse& horse) {
    constexpr float suddenSpeed = 4, suddenCost = 2;
    const std::string skill = skillOf(horse);
    Form form = formOf(horse, skill);
    float speed = std::min(slowest + form.power * _tick, form.topSpeed);
    const bool isAtTopSpeed = speed >= form.topSpeed;
    if (isAtTopSpeed && skill == "HIGH_SPEED") horse.setIsAbilityActive(true);
    if (form.stamina && skill == "SUDDEN_START") {
      speed += suddenSpeed;
      *form.stamina -= suddenCost;
    }
    const float stamina = form.stamina ? std::max(staminaLeft(*form.stamina, skill, isAtTopSpeed), 0.0f) : 0;
    speed = std::max(slowest, stamina > 0 ? speed : form.topSpeed + form.guts);

    const float from = horse.getCurrentSimulateSection();
    const bool isBoost = horse.isBoost(raceCourse::phaseAt(from), skill);
    if (isBoost) speed += boostSpeed;
    const double section = static_cast<double>(from) + speed;
    horse.setCurrentSimulateSection(section);
    horse.addSimulateSectionLog({isBoost, _tick, speed, stamina, section});
  }

  const EventRaceManager& _race;
  const int _pressureHorse;
  const bool _isPlayerRich;
  int _tick = 0;
  int _nextRank = 1;
  int _pacedTicks = 0;
};

// Ranks those who still run behind those who have finished; of two that are level, the upper lane leads.
void sortRank(const Vector<Horse*>& all, float (Horse::*section)() const, void (Horse::*setRank)(int)) {
  std::vector<Horse*> running(all.begin(), all.end());
  std::erase_if(running, [=](const Horse* horse) { return (horse->*section)() >= raceCourse::finish; });
  std::stable_sort(running.begin(), running.end(),
                   [=](const Horse* a, const Horse* b) { return (a->*section)() > (b->*section)(); });
  int rank = static_cast<int>(all.size() - running.size());
  for (Horse* horse : running) (horse->*setRank)(++rank);
}

}  // namespace

void EventRaceManager::requestSimulatingRace() {
  Simulation simulation(*this);
  while (!isSimulateAllComplete()) {
    simulation.runTick();
    setCurrentSimulateRank();
  }
}

bool EventRaceManager::isSimulateAllComplete() const {
  return !records::find(_horses, &Horse::getFinalRank, 0);
}

void EventRaceManager::setCurrentSimulateRank() {
  sortRank(_horses, &Horse::getCurrentSimulateSection, &Horse::setCurrentSimulateRank);
}

void EventRaceManager::setCurrentRank() {
  for (Horse* horse : _horses) {
    if (horse->isComplateRace()) horse->setCurrentRank(horse->getFinalRank());
  }
  sortRank(_horses, &Horse::getCurrentSection, &Horse::setCurrentRank);
}
