#pragma once

#include <utility>

#include "game/adventure/records/InfoAdventureStage.h"

// An area of the world map.
class InfoAdventureMap : public Ref {
 public:
  static InfoAdventureMap* create() { return make<InfoAdventureMap>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }

  const Vector<InfoAdventureStage*>& getListStage() const { return _stages; }
  void setListStage(Vector<InfoAdventureStage*> stages) { _stages = std::move(stages); }
  void pushBackStage(InfoAdventureStage* stage) { _stages.push(stage); }
  // Null when the area has none of that number.
  InfoAdventureStage* getStage(int idx) const;
  // Forgets the runs on all stages.
  void resetStage();

  // The area opens with its first stage, at the level of the office's map that this one asks for.
  bool isOpen() const;
  int getOpenCondition() const;

 private:
  const InfoAdventureStage* firstStage() const;

  int _idx = 0;
  Vector<InfoAdventureStage*> _stages;
};
