#pragma once

#include <algorithm>
#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/missions/E_SHORTCUTS.h"
#include "game/missions/daily/E_DAILY_QUEST.h"
#include "game/missions/daily/E_MISSION_RESET_TYPE.h"

class InfoItems;
class Json;

// A daily or weekly mission: its row of the table, and how far the player has come in the running period.
class InfoServerMission : public Ref {
 public:
  InfoServerMission();
  ~InfoServerMission() override;

  static InfoServerMission* create(const Json& row) { return make<InfoServerMission>(row); }
  bool init(const Json& row);

  // --- What the table says ------------------------------------------------------------------------------
  // The number by which the server knows it.
  int getIdx() const { return _idx; }
  E_MISSION_RESET_TYPE getResetType() const { return _resetType; }
  // MISSION_E_NONE when the table names something that the game doesn't count.
  E_DAILY_QUEST getMissionType() const { return _kind; }
  // The goal as the player reads it.
  std::string getTitle() const;
  int getCompleteCount() const { return _completeCount; }
  E_SHORTCUTS getShortcut() const { return _shortcut; }
  // Whether the list shows it locked while ServerMissionManager::checkMissionCondition fails.
  bool hasCondition() const { return _hasCondition; }
  // Whether its reward carries the mark of an event.
  bool isEventMission() const { return _isEventMission; }
  // The reward and the points for the dungeon pass are only shown from here; the server pays them.
  Vector<InfoItems*> getListMissionReward() const;
  int getPassPoint() const { return _passPoint; }

  // --- The running period -------------------------------------------------------------------------------
  // Whether the server has listed it since the period began.
  bool isActivate() const { return _isActive; }
  void setIsActivate(bool isActive) { _isActive = isActive; }
  int getCurrentCount() const { return _currentCount; }
  void setCurrentCount(int count) { _currentCount = count; }
  // Takes a count from the server or from a save, unless more has been counted here.
  void raiseCurrentCount(int count) { _currentCount = std::max(_currentCount, count); }
  bool isComplete() const { return _currentCount >= _completeCount; }
  // Whether the server has paid its reward.
  bool isServerComplete() const { return _isClaimed; }
  void setIsServerComplete(bool isClaimed) { _isClaimed = isClaimed; }
  bool isClaimable() const { return isComplete() && !_isClaimed; }
  // Forgets all of the period.
  void resetData();

 private:
  int _idx = 0;
  E_MISSION_RESET_TYPE _resetType{};
  E_DAILY_QUEST _kind{};
  std::string _titleKey;
  int _completeCount = 0;
  E_SHORTCUTS _shortcut{};
  bool _hasCondition = false;
  bool _isEventMission = false;
  Vector<InfoItems*> _reward;
  int _passPoint = 0;

  bool _isActive = false;
  int _currentCount = 0;
  bool _isClaimed = false;
};
