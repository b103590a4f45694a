#pragma once

#include "game/race/E_RACE_ADS.h"
#include "game/ui/popups/DelegatePopup.h"

// The racecourse, from top to bottom: banner, top bar, track, commentary, buttons, and room for an ad. After
// each race it asks the server for the next one. When the server fails it, it closes.
class PopupEventRace : public DelegatePopup {
 public:
  ~PopupEventRace() override;
  static PopupEventRace* create() { return make<PopupEventRace>(); }
  bool init() override;
  void onEnter() override;
  void onExit() override;

 private:
  void initUI();
  void uiBanner(Node* area);
  void uiAds(Node* area);
  // All that belongs to one race.
  void uiRace();
  void uiTop();
  void uiMainGame();
  void uiChat();
  void uiButton();
  // It is grey during a race, and once it is used up. After the season only the ranking's can be pressed.
  Node* addRowButton(const char* name, const char* picture, Rect place, bool needsSeason, bool isUsedUp,
                     std::function<void()> onClick);

  void onClickStart();
  void onClickAds(E_RACE_ADS type);
  void refresh();
  void closeWithError();

  void callbackInfo(bool succeeded, int result);
  void callbackGameStart(bool succeeded, int result);
  void callbackAds(bool succeeded, int result, E_RACE_ADS type);
  void callbackGameOver(bool succeeded, int result);

  void onEventInvest(int horse);
  void onEventGameOver(bool isBankrupt);
  void onEventEventOver();

  Node* _topArea = nullptr;
  Node* _trackArea = nullptr;
  Node* _chatArea = nullptr;
  Node* _buttonArea = nullptr;
};
