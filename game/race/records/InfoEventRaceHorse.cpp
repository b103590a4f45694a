/*
 * Holds what is computed about a horse: lookups in its stats and its log, its name by way of the
 * skin, and the draw that decides its sprints. The draw combines the wisdom stat, the skill passed
 * in and the simulated rank, so the rank has to be set before a phase is first asked about.
 */
#include "game/race/records/InfoEventRaceHorse.h"

#include "engine/base/Random.h"
#include "game/core/tables/Records.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/InfoCostumeSkin.h"

bool InfoEventRaceHorse::init(int idx, int skinIdx, double invest) {
  _idx = idx;
  _skinIdx = skinIdx;
  _invest = invest;
  return true;
}

std::string InfoEventRaceHorse::getName() const {
  const InfoCostumeSkin* skin = CostumeSkinManager::getInstance()->getInfoSkin(_skinIdx);
  return skin ? skin->getName() : "";
}

InfoEventRaceStat* InfoEventRaceHorse::getInfoStat(const std::string& typeName) const {
  return records::find(_stats, &InfoEventRaceStat::getTypeName, typeName);
}

Vector<InfoEventRaceStat*> InfoEventRaceHorse::listStats(bool areHidden) const {
  Vector<InfoEventRaceStat*> stats;
  for (InfoEventRaceStat* stat : _stats) {
    if (stat->isHidden() == areHidden) stats.push(stat);
  }
  return stats;
}

std::string InfoEventRaceHorse::getSkill() const {
  const InfoEventRaceStat* ability = getInfoStat(raceStat::ability);
  return ability ? ability->getTendency() : "";
}

bool InfoEventRaceHorse::isBoost(int phase, const std::string& skill) {
  // Wisdom 20 with SMART_PLAYER gives 30, so draws of 1 to 30 sprint. A percentage of 0 or less
  // can't win, and 100 or more can't lose.
  if (!_boostOfPhase.contains(phase))
    _boostOfPhase[phase] = Random::between(1, 100) <= boostPercent(phase, skill);
  return _boostOfPhase[phase];
}

int InfoEventRaceHorse::boostPercent(int phase, const std::string& skill) const {
  constexpr int ofSmartPlayer = 10, ofHardWorker = 50, certain = 100;
  const InfoEventRaceStat* wisdom = getInfoStat(raceStat::wisdom);
  if (!wisdom) return 0;
  // Clamped before the cast, as a double beyond the range of int has no defined result. Fractions
  // are cut off: 12.7 counts as 12.
  const int percent = static_cast<int>(std::clamp<double>(wisdom->getValue(), -certain, certain));
  if (skill == "SMART_PLAYER") return percent + ofSmartPlayer;
  if (skill == "HARD_WORKER" && phase == raceCourse::END) return percent + ofHardWorker;
  const bool isLast = _simulateRank == raceCourse::lanes;
  return skill == "SPEED_CONTROL" && phase == raceCourse::MIDDLE && isLast ? certain : percent;
}

const InfoEventRaceSimulateLog* InfoEventRaceHorse::getSimulateSectionLog(int tick) const {
  for (const InfoEventRaceSimulateLog& entry : _log) {
    // The pointer leads into _log, so adding another entry may invalidate it.
    if (entry.tick == tick) return &entry;
  }
  return nullptr;
}
