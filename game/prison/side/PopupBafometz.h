#pragma once

#include <functional>

#include "game/prison/side/PopupPrisonScene.h"

class Button;
class ProgressBar;
class ServerReply;

// Baphomet settles runs without a fight, and gives a ticket for each full gauge of runs. The lobby does the
// skip and fetches the new balances; this only asks it to.
class PopupBafometz : public PopupPrisonScene {
 public:
  static PopupBafometz* create() { return make<PopupBafometz>(); }
  bool init() override;
  void onEnter() override;

  // Gets the number of runs.
  void setCallbackSkip(std::function<void(int)> callback) { _callbackSkip = std::move(callback); }
  // Runs once the server has given tickets.
  void setCallbackReward(std::function<void()> callback) { _callbackReward = std::move(callback); }

 private:
  void uiInfo();
  void uiContent();
  void uiSkip(Node* box);
  void uiGauge(Node* box);
  void drawContent();

  // The count goes round from 0 to the player's hearts.
  void onClickCountUpDown(bool isUp);
  void onClickSkip();
  void onClickGetReward();
  void requestReward();
  void responseReward(const ServerReply& reply);

  int _giftCount = 0;
  int _skipCount = 0;
  std::function<void(int)> _callbackSkip;
  std::function<void()> _callbackReward;

  Widget* _emblem = nullptr;
  CText* _skipLabel = nullptr;
  ProgressBar* _gauge = nullptr;
  CText* _gaugeLabel = nullptr;
  Button* _claim = nullptr;
  Node* _hint = nullptr;
};
