#pragma once

#include "engine/nodes/Node.h"

class CText;
class Sprite;

// The button at the start of a lane: the horse's number and the bet on it. It opens and closes the horse's
// panel, and leaves when the race begins.
class UIRaceNumber : public Node {
 public:
  ~UIRaceNumber() override;
  static UIRaceNumber* create(int idx, bool isSelected) { return make<UIRaceNumber>(idx, isSelected); }
  bool init(int idx, bool isSelected);

 private:
  void initUI();
  void drawBet();
  void onClick();
  void onEventRaceRaedy();
  void onEventClickStart();
  void onEventClickStatus(int horse);
  void onEvnetInvestment(int horse);

  int _idx = 0;
  // Visible while the horse is selected.
  Sprite* _selection = nullptr;
  Sprite* _coin = nullptr;
  CText* _bet = nullptr;
};
