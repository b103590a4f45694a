/*
 * Puts throwaway pictures on the stage for the rewards of a kill. Each call adds a new sprite and
 * gives it a sequence that ends in its removal, so the caller has nothing to keep or clean up.
 * Several may be under way at once.
 */
#include "game/stage/actors/effects/Drops.h"

#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

namespace {

constexpr float flightDelay = 0.05f;
constexpr float flightSeconds = 0.5f;

Sprite* drop(Node& stage, const char* picture, Vec2 place) {
  // Drops lie in front of the fighters and behind the stage's buttons.
  constexpr int z = 3;
  Sprite* sprite = Sprite::create(picture);
  sprite->setPosition(place);
  stage.add(sprite, z);
  return sprite;
}

float between(float low, float high) {
  return low + (high - low) * static_cast<float>(Random::real());
}

}  // namespace

void drops::showCoin(Node& stage, Vec2 from) {
  const Size screen = View::windowSize();
  // Drawn anew for each coin, so that coins from one spot fly different arcs. On a screen of 1000
  // by 2000 it lies between 0 and 500 across and 1500 and 1800 up.
  const Vec2 top(screen.width * between(0, 0.5f), screen.height * between(0.75f, 0.9f));
  TimedAction* flight = action::together(
      action::bezierTo(flightSeconds, top, top, {screen.width * 0.03f, screen.height * 0.6f}),
      action::fadeTo(flightSeconds, 100));
  // The removal must stay last in the sequence, after the flight has ended.
  drop(stage, "Assets/icon/menu_coin.png", from)
      ->run(action::sequence(action::wait(flightDelay), flight, action::removeSelf()));
}

void drops::showIcon(Node& stage, const char* picture, Vec2 place) {
  drop(stage, picture, place)->run(action::sequence(action::fadeOut(1), action::removeSelf()));
}

void drops::showSoul(Node& stage, Vec2 from) {
  const float width = View::windowSize().width;
  // Heights count down from the stage's top: at a height of 1200 the flight bends at 900 and ends
  // at 650.
  const float top = stage.height();
  TimedAction* flight = action::bezierTo(flightSeconds, {width * 0.5f, top - 300}, {width * 0.52f, top - 300},
                                         {width * 0.55f, top - 550});
  drop(stage, "Assets/ui/tamrindex/get_essence_1.png", from)
      ->run(action::sequence(action::wait(flightDelay), flight,
                             ui::play("Assets/ui/tamrindex/get_essence_%d.png", 9), action::removeSelf()));
}
