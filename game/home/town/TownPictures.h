#pragma once

#include <string>

#include "engine/base/Geometry.h"

class InfoItems;
class Node;
class Sprite;
class TimedAction;

// What the layers of the town's picture are made of.
namespace town {

// The anchor of what stands on its place.
inline constexpr Vec2 standing{0.5f, 0};
inline constexpr Vec2 centred{0.5f, 0.5f};
// Before the buildings, whose order is this less their distance.
inline constexpr int frontZ = 1000;

// The numbered pictures of an animation, whose path has the number left open.
struct Frames {
  std::string pattern;
  int first = 1;
  int last = 4;
  float seconds = 0.1f;

  std::string picture(int number) const;
  TimedAction* play() const;
};

// Pixel art before all that is in the layer so far.
Sprite* addPicture(Node* layer, const std::string& picture, Vec2 place, Vec2 anchor = standing,
                   float scale = 2);
// The same, playing its frames for ever.
Sprite* addLoop(Node* layer, const Frames& frames, Vec2 place, Vec2 anchor = standing, float scale = 2);
// Up and down for ever.
TimedAction* bobbing(float rise, float secondsUp, float secondsDown);
// A reward's icon and count, each with its middle at its place.
void addReward(Node* box, const InfoItems& item, Vec2 iconPlace, Vec2 countPlace);

}  // namespace town
