/*
 * Plays four pictures once over the middle of a label, 0.2 s by default, then removes the sprite.
 * The returned pointer must not be used after that.
 */
#include "game/ui/LevelFlash.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

Node* ui::addLevelFlash(Node* label, float secondsPerPicture) {
  Node* flash = put(label, Sprite::create("Assets/ui_common/ef_level_1.png"), middle(label));
  flash->run(
      action::sequence(play("Assets/ui_common/ef_level_%d.png", 4, secondsPerPicture), action::removeSelf()));
  return flash;
}
