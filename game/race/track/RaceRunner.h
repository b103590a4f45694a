#pragma once

#include "engine/nodes/Node.h"

class InfoEventRaceHorse;
class Sprite;

// A horse in the colours of its lane, with its premium skin in the saddle. It runs on the spot, and its
// position is the ground below the saddle.
class RaceRunner : public Node {
 public:
  static RaceRunner* create(const InfoEventRaceHorse& horse) { return make<RaceRunner>(horse); }
  bool init(const InfoEventRaceHorse& horse);

  // Twice as fast as at first.
  void gallop() { animate(0.05f); }

 private:
  void animate(float secondsPerPicture);

  // Paths with a place for the frame.
  std::string _horsePictures, _riderPictures;
  Sprite* _horse = nullptr;
  Sprite* _rider = nullptr;
};
