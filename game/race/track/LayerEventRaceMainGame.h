#pragma once

#include <vector>

#include "engine/nodes/ClipBox.h"

class LayerEventRaceLane;

// The track of one race: six lanes, and beside them the panel of the horse that the player looks at. It
// counts down, drives the lanes, and shows the result.
class LayerEventRaceMainGame : public Node {
 public:
  ~LayerEventRaceMainGame() override;
  static LayerEventRaceMainGame* create(Size size) { return make<LayerEventRaceMainGame>(size); }
  bool init(Size size);
  void update(float seconds) override;

 private:
  void uiLane();
  void uiStatus();
  void onEventClickReady();
  void onEventClickStart();
  void onEventClickStatus(int horse);
  void onActionFinish();

  // The horse whose panel is open.
  int _statusIdx = 1;
  std::vector<LayerEventRaceLane*> _lanes;
  // Holds what slides in from the sides.
  ClipBox* _signs = nullptr;
};
