#pragma once

#include "engine/nodes/ColorLayer.h"
#include "game/player/E_PLACE.h"

class InfoItems;

// The letter that flies across the fight every few minutes. A tap on it pays something at random; the larger
// rewards want a video first. The layer keeps its own time.
class UIRandomBox : public ColorLayer {
 public:
  UIRandomBox();
  ~UIRandomBox() override;

  // The box is anchored at its middle.
  static UIRandomBox* create(Size size, E_PLACE place) { return make<UIRandomBox>(size, place); }
  virtual bool init(Size size, E_PLACE place);

  // What a box holds for a roll of 1 to 100.
  static Vector<InfoItems*> rewardOf(E_PLACE place, bool adBox, int roll);

 private:
  // Begins the pause before the next box.
  void setTime();
  void scheduleTime(float seconds);
  void setReward(bool adBox);
  void uiBox();
  // The box has gone, by a tap or over the edge.
  void endFlight(bool clicked);
  void onClickBox();
  void onReward(const Vector<InfoItems*>& reward);

  E_PLACE _place = E_PLACE::NORMAL;
  // Seconds of the pause, 0 before the first one; how much of it is over; and the floor at its beginning.
  double _wait = 0;
  double _elapsed = 0;
  int _lastFloor = 0;
  bool _clicked = false;

  bool _adBox = false;
  Vector<InfoItems*> _reward;
  Node* _container = nullptr;
};
