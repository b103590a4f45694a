#pragma once

#include <vector>

#include "engine/nodes/Node.h"
#include "game/race/E_RACE_ADS.h"

class CText;
class InfoEventRaceHorse;
namespace TovNode {
class TovMenuItemSprite;
}

// The panel of one horse: its stats, and the buttons that make up a bet on it. It goes by itself when another
// horse is chosen or the race begins, and a bet that wasn't sent goes with it.
class UIRaceStatus : public Node {
 public:
  ~UIRaceStatus() override;
  // Null without such a horse.
  static UIRaceStatus* create(int idx) { return make<UIRaceStatus>(idx); }
  bool init(int idx);
  bool onKeyRelease(KeyCode key, Event* event) override;

 private:
  InfoEventRaceHorse* horse() const;
  void initUI();
  void uiTop(Node* area);
  void uiHiddenStatus();
  void uiBetting();
  void uiSendButtons(Node* area);
  void uiBetButtonSet(const std::vector<int>& steps, float top);
  void setPendingBet(double coins);

  // A step is a number of coins, below 0 a percentage of those that the player has, or all of them.
  static constexpr int allCoins = -1;
  void onClickBet(int step);
  void onClickBetReset();
  void onClickBetComplete();
  void callbackInvestment(bool succeeded, int result);

  void hide();
  void onEventClickStatus(int horse);
  void onEventAds(E_RACE_ADS type);
  void onEventInvestment(int horse);

  int _idx = 0;
  // What the steps have added up to since the last bet was sent.
  double _pendingBet = 0;
  Node* _hiddenArea = nullptr;
  Node* _bettingArea = nullptr;
  CText* _coinLine = nullptr;
  TovNode::TovMenuItemSprite* _reset = nullptr;
  TovNode::TovMenuItemSprite* _complete = nullptr;
};
