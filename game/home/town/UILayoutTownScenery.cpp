// The sky, the land, and all that moves there for the eye alone.

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/home/town/TownPictures.h"
#include "game/home/town/UILayoutTown.h"
#include "game/ui/Ui.h"

using action::fadeIn;
using action::fadeOut;
using action::forever;
using action::sequence;
using town::addLoop;
using town::addPicture;
using town::centred;
using town::Frames;

namespace {

constexpr Vec2 topLeft{0, 1}, topRight{1, 1};

// The whole seconds are drawn once, so a loop keeps its rhythm.
TimedAction* waitBetween(int fewest, int most) {
  return action::wait(static_cast<float>(Random::between(fewest, most)));
}

// A piece of sky whose two sets of stars twinkle in turn. Gives the height of its top.
float addSky(Node* layer, const Frames& pictures, float bottom) {
  // At the view's width of 728 this gives a scale of 4. The stars are put into this sprite at
  // scale 1 and so grow along with it.
  Sprite* sky = addPicture(layer, pictures.picture(1), {layer->width() / 2, bottom}, town::standing,
                           layer->width() / 182);
  const auto addStars = [&](int number, TimedAction* twinkle) {
    Sprite* stars = ui::put(sky, ui::pixelArt(pictures.picture(number), 1), ui::middle(sky));
    stars->setOpacity(0);
    stars->run(forever(twinkle));
  };
  // Both rounds last four seconds: this set shines in the first two and the other in the last two.
  // Changing a time in one of them means changing the other as well, or the sets drift out of
  // turn.
  addStars(2, sequence(fadeIn(1), fadeOut(1), action::wait(2)));
  addStars(3, sequence(action::wait(2), fadeIn(1), fadeOut(1)));
  return sky->boundingBox().top();
}

// Sideways, leg after leg, for ever.
TimedAction* drifting(std::initializer_list<std::pair<float, float>> secondsAndDistances) {
  // The distances of a round should add up to 0, as in 20 - 10 + 20 - 30, or the node wanders
  // further off with every round.
  Vector<TimedAction*> legs;
  for (const auto& [seconds, distance] : secondsAndDistances)
    legs.push(action::moveBy(seconds, {distance, 0}));
  return forever(sequence(legs));
}

// Grows by the share, shrinks as far below its size, and comes back.
TimedAction* billowing(float share, float seconds) {
  // The middle step covers twice the way in twice the time, so the speed stays even: a share of
  // 0.1 goes to 1.1, then to 0.9, then to 1. The scales are absolute, so this suits nodes drawn at
  // scale 1, as the clouds are.
  return forever(sequence(action::scaleTo(seconds, 1 + share), action::scaleTo(2 * seconds, 1 - share),
                          action::scaleTo(seconds, 1)));
}

}  // namespace

void UILayoutTown::drawTownBG() {
  constexpr int piecesOfSpace = 3;
  _sky->removeAll();
  // The pieces are stacked without gaps, as each one starts at the top that the last one gave
  // back: one piece above the ground, then three of space.
  float top = addSky(_sky, {"Assets/ui/tower/tower_bg_1_%d.png"}, 0);
  for (int i = 0; i < piecesOfSpace; ++i) top = addSky(_sky, {"Assets/ui/tower/tower_bg_2_%d.png"}, top);
}

void UILayoutTown::drawTownGround() {
  _ground->removeAll();
  Sprite* land = addPicture(_ground, "Assets/ui/tower/town_bg.png", {}, {});
  const auto addCloud = [land](const char* picture, float x, Vec2 anchor) {
    // The clouds are children of the land and take on its scale, hence the 1. Their height is
    // counted down from the land's upper edge.
    Sprite* cloud = addPicture(land, picture, {x, land->height() - 47}, anchor, 1);
    // Replaces the front order from addPicture, so the clouds come behind the animated part that
    // is added to the land below.
    cloud->setZ(-1);
    return cloud;
  };
  Sprite* left = addCloud("Assets/ui/tower/tower_obj_0_1.png", -150, {});
  left->run(drifting({{20, 20}, {10, -10}, {20, 20}, {30, -30}}));
  // Runs beside the drifting without disturbing it, since one changes the position and the other
  // the scale.
  left->run(billowing(0.01f, 50));
  addCloud("Assets/ui/tower/tower_obj_0_2.png", land->width() / 2, town::standing)->run(billowing(0.1f, 10));
  Sprite* right = addCloud("Assets/ui/tower/tower_obj_0_3.png", land->width(), {1, 0});
  right->run(drifting({{25, 5}, {22.5f, -2}, {25, 5}, {27.5f, -7}}));
  right->run(billowing(0.1f, 5));
  addLoop(land, {"Assets/ui/tower/town_bg_1_%d.png", 1, 4, 0.3f}, {}, {}, 1);

  const Frames leap{"Assets/ui/tower/tower_whale_1_%d.png", 1, 9, 0.2f};
  Sprite* whale = addPicture(_ground, leap.picture(1), {sceneWidth, 556}, topRight);
  whale->setOpacity(0);
  // The whale is unseen while it waits. The fades take no time, so it appears at once for its leap
  // and is gone right after it.
  whale->run(forever(sequence(waitBetween(5, 10), fadeIn(0), leap.play(), fadeOut(0))));
}

void UILayoutTown::drawTownAniBack() {
  _aniBack->removeAll();
  const Frames shootingStar{"Assets/ui/tower/tower_obj_6_%d.png", 1, 7};
  addPicture(_aniBack, shootingStar.picture(1), {sceneWidth, 2424}, topRight, 4)
      ->run(forever(sequence(waitBetween(1, 5), shootingStar.play(), waitBetween(10, 15))));
  const Frames comet{"Assets/ui/tower/tower_obj_5_%d.png", 1, 9};
  // Starts with the picture on which its flight ends, so the first wait looks like the later ones.
  addPicture(_aniBack, comet.picture(comet.last), {0, 2200}, topLeft, 4)
      ->run(forever(sequence(waitBetween(5, 10), comet.play(), waitBetween(5, 10))));
}

void UILayoutTown::drawTownAniFront() {
  _aniFront->removeAll();
  addLoop(_aniFront, {"Assets/ui/tower/tower_front_obj_2_%d.png", 0, 7}, {130, 120});
  addLoop(_aniFront, {"Assets/ui/tower/tower_front_obj_1_%d.png", 0, 3}, {100, 530});
  // Used for its path alone: the number picks a thing here and not a frame, and nothing is played.
  const Frames stillThings{"Assets/ui/tower/tower_front_obj_%d.png"};
  constexpr std::pair<int, Vec2> places[] = {{4, {120, 390}}, {4, {380, 960}}, {5, {120, 340}},
                                             {5, {380, 910}}, {6, {40, 550}},  {6, {380, 880}},
                                             {3, {50, 184}}};
  for (const auto& [thing, place] : places) addPicture(_aniFront, stillThings.picture(thing), place);

  addLoop(_aniFront, {"Assets/ui/tower/tower_obj_2_%d.png", 1, 4, 0.2f}, {600, 660}, centred, 4);
  addLoop(_aniFront, {"Assets/ui/tower/tower_obj_3_%d.png", 1, 3}, {sceneWidth + 100, 800}, centred, 4)
      ->run(forever(sequence(action::placeAt({sceneWidth + 150, 800}), waitBetween(1, 20),
                             action::moveTo(10, {-150, 1000}), action::wait(20))));

  constexpr Vec2 haunt{80, 1080};
  Sprite* ghost = addLoop(_aniFront, {"Assets/ui/tower/tower_obj_4_%d.png"}, haunt, centred, 4);
  ghost->setOpacity(0);
  TimedAction* flight = action::easeInOut(action::bezierTo(5, {580, 1550}, {150, 1450}, {400, 1650}), 10);
  // Both sequences last 25 seconds, 5 + 20 for the way and 5 + 2 + 3 + 15 for the fading, so they
  // stay together round after round. The ghost has faded out after ten seconds, well before the
  // next round puts it back at its haunt.
  ghost->run(forever(action::together(sequence(action::placeAt(haunt), flight, action::wait(20)),
                                      sequence(fadeIn(5), action::wait(2), fadeOut(3), action::wait(15)))));
}
