#pragma once

#include <algorithm>
#include <string>

#include "engine/base/Ref.h"
#include "game/missions/E_SHORTCUTS.h"
#include "game/missions/achievements/E_NORMAL_ACHIEVE_MISSION.h"
#include "game/player/Artifacts.h"

class InfoItems;
class Json;

// The tabs of the achievements' popup; their table names these numbers.
enum class E_ACHIEVE_NORMAR_TYPE { PET = 1, COSTUME = 2, ARTIFACT = 3, TOWN = 4, MY_HOME = 5, RAID = 7 };

// One goal with the player's progress. A normal achievement is climbed in steps of one size, each of which
// pays its reward; one of the prison has a single target, and the server counts it.
class ObjAchievement : public Ref {
 public:
  static ObjAchievement* createNormal(const Json& row);
  static ObjAchievement* createPrison(const Json& row);
  bool init() { return true; }

  int getIdx() const { return _idx; }
  // The text of a normal one has a place for the target of a step.
  const std::string& getTextKey() const { return _textKey; }
  std::string getText() const;
  // What it pays, at each step if it has several. Null when there is no such item.
  InfoItems* getReward() const;
  int getCount() const { return _count; }
  void setCount(int count) { _count = count; }
  // The target of the whole goal.
  int getCountMax() const { return _countMax; }
  void setCountMax(int count) { _countMax = count; }
  // Whether all of it has been paid.
  bool isComplete() const { return _isComplete; }
  void setComplete(bool isComplete) { _isComplete = isComplete; }

  // --- Of the prison ------------------------------------------------------------------------------------
  // Which of the prison's lists it stands in.
  int getType() const { return _type; }

  // --- Normal ones --------------------------------------------------------------------------------------
  E_ACHIEVE_NORMAR_TYPE getNormalType() const { return _group; }
  // What the goal counts, which goes by its number.
  E_NORMAL_ACHIEVE_MISSION getNormalMission() const { return static_cast<E_NORMAL_ACHIEVE_MISSION>(_idx); }
  E_SHORTCUTS getShortcuts() const { return _shortcut; }
  // The artifact whose level it counts; artifact::all for every other goal.
  E_ARTIFACT getArtifactIdx() const { return _artifact; }
  void setArtifactIdx(E_ARTIFACT artifact) { _artifact = artifact; }
  // The goal before it in its chain; 0 for the first one.
  int getPrecedeIdx() const { return _precedeIdx; }
  // Whether it is the one link of its chain that is shown.
  bool isCurrent() const { return _isCurrent; }
  void setCurrent(bool isCurrent) { _isCurrent = isCurrent; }

  // How many steps it has.
  int getMaxGrade() const { return _stepSize > 0 ? std::max(_countMax / _stepSize, 0) : 0; }
  // The step that the player works on, from 1.
  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = std::min(std::max(grade, 1), getMaxGrade()); }
  // The target of that step, and how much of it is done.
  int getGradeClearCount() const { return _stepSize * _grade; }
  int getGradeCurrentCount() const { return std::min(_count, getGradeClearCount()); }

  // Whether the step was reached and is still to be paid.
  bool isClaimable() const { return _isStepReached && !_isComplete; }
  // Notes that the count has reached the step. That stays true also when the count falls again.
  void updateRewardCondition();
  // Goes on to the next step once this one is paid; after the last one the goal is complete.
  void finishStep();

 private:
  int _idx = 0;
  std::string _textKey;
  int _rewardItem = 0;
  int _rewardParams = 0;
  std::string _rewardCount;
  int _count = 0;
  int _countMax = 0;
  bool _isComplete = false;

  int _type = 0;

  E_ACHIEVE_NORMAR_TYPE _group{};
  E_SHORTCUTS _shortcut{};
  E_ARTIFACT _artifact = artifact::all;
  int _precedeIdx = 0;
  bool _isCurrent = false;
  int _stepSize = 0;
  int _grade = 1;
  bool _isStepReached = false;
};
