/*
 * Builds the dragon as one pixel-art figure and chooses its pictures from the level. lairOf and
 * init both go through kindOf, so the backdrop and the figure match for the same level. takeHit
 * swaps the figure for the hit picture and adds two sparks that remove themselves; nothing here
 * returns the dragon to its idle figure, so the battle makes a new dragon instead.
 */
#include "game/raid/battle/RaidDragon.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/ui/Ui.h"

namespace {

constexpr float artScale = 4;

// The kinds of dragon take turns.
int kindOf(int level) {
  constexpr int kinds = 6;
  // Levels 1 to 6 give kinds 1 to 6, and level 7 starts again at 1. A level below 1 counts as 1,
  // so the remainder is never negative.
  return (std::max(level, 1) - 1) % kinds + 1;
}

uint8_t anyShade() {
  return static_cast<uint8_t>(Random::between(1, 255));
}

}  // namespace

std::string RaidDragon::lairOf(int level) {
  return TovUtils::format("Assets/ui/raid/raid_bg_%d_1.png", kindOf(level));
}

bool RaidDragon::init(int level) {
  if (!Node::init()) return false;
  _kind = kindOf(level);
  _figure = ui::pixelArt(TovUtils::format("Assets/ui/raid/raid_bg_%d_2.png", _kind), artScale);
  setContentSize(_figure->contentSize() * artScale);
  setAnchor({0.5f, 0.5f});
  ui::put(this, _figure, ui::middle(this));
  // The doubled percent sign survives this formatting as a plain %d, which is left for the number
  // of the animation's frame.
  const std::string wingBeats = TovUtils::format("Assets/ui/raid/raid_bg_%d_2_%%d.png", _kind);
  _figure->run(action::forever(action::animate(pixelAnimation(wingBeats, 0.25f))));
  _figure->run(action::forever(action::sequence(action::moveBy(1, {0, 10}), action::moveBy(1, {0, -10}))));
  return true;
}

void RaidDragon::takeHit() {
  _figure->removeFromParent();
  _figure = ui::pixelArt(TovUtils::format("Assets/ui/raid/raid_bg_%d_3.png", _kind), artScale);
  ui::put(this, _figure, ui::middle(this));
  addSpark(1, Rgb::white);
  addSpark(2, {anyShade(), anyShade(), anyShade()});
}

void RaidDragon::addSpark(int layer, Rgb color) {
  const std::string pictures =
      TovUtils::format("Assets/character_hero/normal/effect_hit/ef_hit_3_%d_%%d.png", layer);
  Sprite* spark = ui::pixelArt(TovUtils::format(pictures.c_str(), 1), 2);
  spark->setColor(color);
  spark->run(action::sequence(action::animate(pixelAnimation(pictures, 0.1f)), action::removeSelf()));
  ui::put(this, spark, {width() / 2 + 10, height() / 2.5f});
}
