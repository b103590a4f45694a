#pragma once

#include "game/ui/TovMenuItemSprite.h"

// Opens the missions, and shows marks while one of them has a reward.
class MissionButton : public TovNode::TovMenuItemSprite {
 public:
  // The tags of the marks.
  enum Mark : int { SERVER_MISSION = 100, SPECIAL_MISSION = 200 };

  static MissionButton* create(Callback pressed) { return make<MissionButton>(std::move(pressed)); }
  bool init(Callback pressed) override;

  // Marks the button while a reward of the daily or weekly missions or of the achievements waits.
  void CheckServerMission();
  // This mark waits while the other one is there.
  void markSpecialMission(bool isComplete);

 private:
  void addMark(Mark mark);
  void keepFingerOnTop();
};
