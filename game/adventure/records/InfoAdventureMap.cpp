/*
 * Finds an area's stages by number and derives from the first one whether the area is open.
 */
#include "game/adventure/records/InfoAdventureMap.h"

#include "game/core/tables/Records.h"

InfoAdventureStage* InfoAdventureMap::getStage(int idx) const {
  return records::find(_stages, &InfoAdventureStage::getIdx, idx);
}

void InfoAdventureMap::resetStage() {
  // Only the state of the run is cleared; the stages stay in the list.
  for (InfoAdventureStage* stage : _stages) {
    stage->setEndTime(0);
    stage->setIsRunning(false);
    stage->setIsComplete(false);
  }
}

bool InfoAdventureMap::isOpen() const {
  const InfoAdventureStage* stage = firstStage();
  return stage && stage->isOpen();
}

int InfoAdventureMap::getOpenCondition() const {
  const InfoAdventureStage* stage = firstStage();
  // An area without its first stage answers 0 here, yet isOpen keeps it closed.
  return stage ? stage->getRequireLv() : 0;
}

// The first area begins with the tutorial's stage 0.
const InfoAdventureStage* InfoAdventureMap::firstStage() const {
  return getStage(_idx == 1 ? 0 : 1);
}
