#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/race/records/InfoEventRaceSimulateLog.h"
#include "game/race/records/InfoEventRaceStat.h"

// The course runs from section 0 to the finish, in three phases.
namespace raceCourse {

inline constexpr int lanes = 6;
inline constexpr float finish = 100;

enum Phase { START = 1, MIDDLE, END };

constexpr Phase phaseAt(float section) {
  return section < 33 ? START : section < 66 ? MIDDLE : END;
}

}  // namespace raceCourse

// One horse of one race: the player's bet on it, its run as it was worked out, and how far that was shown.
class InfoEventRaceHorse : public Ref {
 public:
  static InfoEventRaceHorse* create(int idx, int skinIdx, double invest) {
    return make<InfoEventRaceHorse>(idx, skinIdx, invest);
  }
  bool init(int idx, int skinIdx, double invest);

  // Its lane, from 1.
  int getIdx() const { return _idx; }
  // The premium skin of its rider, by which the server knows it.
  int getSkinIdx() const { return _skinIdx; }
  // Empty for a skin that this version doesn't know.
  std::string getName() const;
  // The player's bet on it.
  double getInvest() const { return _invest; }

  // --- Stats
  void addInfoStat(InfoEventRaceStat* stat) { _stats.push(stat); }
  // Null when it has none of the kind.
  InfoEventRaceStat* getInfoStat(const std::string& typeName) const;
  Vector<InfoEventRaceStat*> getListBasicStat() const { return listStats(false); }
  Vector<InfoEventRaceStat*> getListHiddenStat() const { return listStats(true); }
  // The skill of its ability; empty without one.
  std::string getSkill() const;

  // --- The simulation
  // 0 until it is placed.
  int getFinalRank() const { return _finalRank; }
  void setFinalRank(int rank) { _finalRank = rank; }
  void setCurrentSimulateRank(int rank) { _simulateRank = rank; }
  float getCurrentSimulateSection() const { return _simulateSection; }
  void setCurrentSimulateSection(double section) { _simulateSection = static_cast<float>(section); }
  bool isComplateSimulate() const { return _simulateSection >= raceCourse::finish; }
  // Whether a skill that works once has worked.
  bool isAbilityActive() const { return _isAbilityActive; }
  void setIsAbilityActive(bool isActive) { _isAbilityActive = isActive; }
  // Whether it sprints in the phase. That is drawn at the first question, and stays.
  bool isBoost(int phase, const std::string& skill);

  void addSimulateSectionLog(const InfoEventRaceSimulateLog& entry) { _log.push_back(entry); }
  // Null for a tick in which it didn't run.
  const InfoEventRaceSimulateLog* getSimulateSectionLog(int tick) const;
  int getLastSimulateTick() const { return static_cast<int>(_log.size()); }

  // --- The playback
  int getCurrentRank() const { return _currentRank; }
  void setCurrentRank(int rank) { _currentRank = rank; }
  float getCurrentSection() const { return _currentSection; }
  void setCurrentSection(float section) { _currentSection = section; }
  bool isComplateRace() const { return _currentSection >= raceCourse::finish; }

 private:
  Vector<InfoEventRaceStat*> listStats(bool areHidden) const;
  int boostPercent(int phase, const std::string& skill) const;

  int _idx = 0;
  int _skinIdx = 0;
  double _invest = 0;
  int _finalRank = 0;
  int _simulateRank = 0;
  int _currentRank = 0;
  float _currentSection = 0;
  float _simulateSection = 0;
  bool _isAbilityActive = false;
  std::vector<InfoEventRaceSimulateLog> _log;
  Vector<InfoEventRaceStat*> _stats;
  std::map<int, bool> _boostOfPhase;
};
