#pragma once

#include <cstdint>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

// A stage of the world map, and the run that is under way on it. Whoever runs it holds this record.
class InfoAdventureStage : public Ref {
 public:
  static InfoAdventureStage* create() { return make<InfoAdventureStage>(); }
  bool init() { return true; }

  // Its number within the area.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getArea() const { return _area; }
  void setArea(int area) { _area = area; }
  // It opens when the office's map has reached this level.
  int getRequireLv() const { return _requiredLevel; }
  void setRequireLv(int level) { _requiredLevel = level; }
  bool isOpen() const;

  // The seconds that a run takes and what it pays, before all effects.
  int getTime() const { return _seconds; }
  void setTime(int seconds) { _seconds = seconds; }
  int getExp() const { return _exp; }
  void setExp(int exp) { _exp = exp; }
  const Vector<InfoItems*>& getListReward() const { return _rewards; }
  void setListReward(Vector<InfoItems*> rewards) { _rewards = std::move(rewards); }

  // A run stays running after its end, until it is claimed.
  bool isRunning() const { return _isRunning; }
  void setIsRunning(bool isRunning) { _isRunning = isRunning; }
  // Whether the server lists a run of it as paid.
  bool isComplete() const { return _isComplete; }
  void setIsComplete(bool isComplete) { _isComplete = isComplete; }
  int64_t getEndTime() const { return _endTime; }
  void setEndTime(int64_t time) { _endTime = time; }

 private:
  int _idx = 0;
  int _area = 0;
  int _requiredLevel = 0;
  int _seconds = 0;
  int _exp = 0;
  Vector<InfoItems*> _rewards;
  bool _isRunning = false;
  bool _isComplete = false;
  int64_t _endTime = 0;
};
