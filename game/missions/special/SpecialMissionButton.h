#pragma once

#include <functional>

#include "game/ui/TovMenuItemSprite.h"

// The button of the open special mission. It is named "MISSION_GO" and leads to where the goal is worked on;
// once the goal is met it is named "MISSION_CLAIM" and fetches the reward.
class SpecialMissionButton : public TovNode::TovMenuItemSprite {
 public:
  // `answered` is called after each attempt to get the reward. Tie it to its screen with whileAlive.
  static SpecialMissionButton* create(int step, std::function<void()> answered) {
    return make<SpecialMissionButton>(step, std::move(answered));
  }
  bool init(int step, std::function<void()> answered);
  using TovMenuItemSprite::init;

 private:
  void onClickComplete();

  std::function<void()> _answered;
};
