#pragma once

#include "engine/nodes/ClipBox.h"
#include "game/race/E_RACE_ADS.h"

class CText;
class InfoEventRaceHorse;
class RaceRunner;
class Sprite;

// One horse's lane. The horse stays at its place, and the ground moves below it as its log says. A lane
// serves for one race; without a horse it is empty, and has finished.
class LayerEventRaceLane : public ClipBox {
 public:
  ~LayerEventRaceLane() override;
  static LayerEventRaceLane* create(Size size, int idx) { return make<LayerEventRaceLane>(size, idx); }
  bool init(Size size, int idx);

  // One frame of the playback.
  void race(float seconds);
  bool isRaceComplete() const;
  // Shows the rank, and lets the horse run out behind the line.
  void update(float seconds) override;

 private:
  // The numbers of the pictures.
  enum class Dust { TIRED, FRESH, BOOST };

  InfoEventRaceHorse* horse() const;
  void uiLane();
  void uiHorse();
  void uiBubble();
  void uiLobby();
  void speakSometimes();
  void viewRunningDust(Dust dust);
  void viewRankMark(int rank);
  void viewFinalRank();
  void runOut(float seconds);

  void onEventGameRaedy();
  void onEventGameStart();
  void onEventClickStatus(int horse);
  void onEventAds(E_RACE_ADS type);

  int _idx = 0;
  bool _isFinishHandled = false;
  bool _isRankMarkShown = false;
  Dust _dustKind = Dust::FRESH;
  // How much of the log was played, in ticks.
  float _clock = 0;
  // The seconds since the start.
  float _raceTime = 0;
  // In points a tick.
  float _runOutSpeed = 0;

  Node* _ground = nullptr;
  Sprite* _target = nullptr;
  Node* _bubble = nullptr;
  CText* _speech = nullptr;
  Sprite* _aura = nullptr;
  RaceRunner* _runner = nullptr;
  Sprite* _dust = nullptr;
  Sprite* _rankMark = nullptr;
  Node* _betBox = nullptr;
  CText* _bet = nullptr;
  Sprite* _smallNumber = nullptr;
};
