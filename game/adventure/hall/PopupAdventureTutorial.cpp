#include "game/adventure/hall/PopupAdventureTutorial.h"

bool PopupAdventureTutorial::init(int) {
  return false;
}

void PopupAdventureTutorial::show() {}
