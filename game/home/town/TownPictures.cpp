#include "game/home/town/TownPictures.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

namespace town {

std::string Frames::picture(int number) const {
  return SafeFormat::fill(pattern, number);
}

TimedAction* Frames::play() const {
  Animation* animation = Animation::create(numberedPictures(pattern, first, last), seconds);
  animation->setPixelated(true);
  return action::animate(animation);
}

Sprite* addPicture(Node* layer, const std::string& picture, Vec2 place, Vec2 anchor, float scale) {
  Sprite* sprite = ui::put(layer, ui::pixelArt(picture, scale), place, anchor);
  sprite->setZ(frontZ);
  return sprite;
}

Sprite* addLoop(Node* layer, const Frames& frames, Vec2 place, Vec2 anchor, float scale) {
  Sprite* sprite = addPicture(layer, frames.picture(frames.first), place, anchor, scale);
  sprite->run(action::forever(frames.play()));
  return sprite;
}

TimedAction* bobbing(float rise, float secondsUp, float secondsDown) {
  return action::forever(
      action::sequence(action::moveBy(secondsUp, {0, rise}), action::moveBy(secondsDown, {0, -rise})));
}

CText* outlinedLabel(const std::string& text, float size) {
  CText* label = ui::label(text, {.size = size});
  label->label()->setOutline(Rgb(0, 0, 0), 2);
  return label;
}

void addReward(Node* box, const InfoItems& item, Vec2 iconPlace, Vec2 countPlace) {
  ui::put(box, ui::itemIcon(&item, 58), iconPlace);
  ui::put(box, outlinedLabel(item.getCount(), 16), countPlace);
}

}  // namespace town
