/*
 * Builds the pieces from which the town's layers are drawn: still pixel art, looping frames, a
 * bobbing motion, and a reward's icon with its count. A loop is put in place as a still of its
 * first frame and then plays over it, so both kinds share the same placing, scale and front order.
 */
#include "game/home/town/TownPictures.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

namespace town {

std::string Frames::picture(int number) const {
  return SafeFormat::fill(pattern, number);
}

TimedAction* Frames::play() const {
  return playPixelArt(pattern, first, last, seconds);
}

Sprite* addPicture(Node* layer, const std::string& picture, Vec2 place, Vec2 anchor, float scale) {
  Sprite* sprite = ui::put(layer, ui::pixelArt(picture, scale), place, anchor);
  // Set after the picture is in the layer; callers that need another depth, such as the storeys
  // and the clouds, set it again on the sprite they get back.
  sprite->setZ(frontZ);
  return sprite;
}

Sprite* addLoop(Node* layer, const Frames& frames, Vec2 place, Vec2 anchor, float scale) {
  Sprite* sprite = addPicture(layer, frames.picture(frames.first), place, anchor, scale);
  sprite->run(action::forever(frames.play()));
  return sprite;
}

TimedAction* bobbing(float rise, float secondsUp, float secondsDown) {
  // The two moves cancel out, so a node ends a round at the height where it began, however
  // different the two times are.
  return action::forever(
      action::sequence(action::moveBy(secondsUp, {0, rise}), action::moveBy(secondsDown, {0, -rise})));
}

void addReward(Node* box, const InfoItems& item, Vec2 iconPlace, Vec2 countPlace) {
  ui::put(box, ui::itemIcon(&item, 58), iconPlace);
  ui::put(box, ui::outlinedLabel(item.getCount(), {.size = 16}), countPlace);
}

}  // namespace town
