#pragma once

#include "game/shell/UtilsScene.h"

class MenuItem;

// How the buttons of the growth tabs lead to another scene.
namespace growth {

// Saves the normal world's quest times and all else.
void saveBeforeLeaving();
// Goes to the scene, after a question if that ends a run in the prison. The button is disabled on the way, so
// that it leads there only once.
void leaveFor(UtilsScene::eType scene, MenuItem* button);

}  // namespace growth
