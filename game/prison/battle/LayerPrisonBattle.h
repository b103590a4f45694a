#pragma once

#include "engine/widgets/Layout.h"
#include "game/core/DelegateRefresh.h"
#include "game/stage/actors/DelegateBattleInfo.h"

class PrisonGate;
class PrisonGauges;
class PrisonRunInfo;
class ScrollingMap;

// The window in which the prison's runs are fought; between them it shows the gate. It lies in the lobby or,
// minimised, on the running scene. The state of a run is the manager's, and is given up with the window.
class LayerPrisonBattle : public Layout, public DelegateBattleInfo, public DelegateRefresh {
 public:
  // Its tag and its z on the running scene, just below the popups.
  static constexpr int minimizedTag = 999;
  static constexpr float minimizedScale = 0.3f;

  LayerPrisonBattle();
  ~LayerPrisonBattle() override;

  static LayerPrisonBattle* create(Size size) { return make<LayerPrisonBattle>(size); }
  virtual bool init(Size size);
  using Layout::init;
  void onEnter() override;
  void refresh(E_REFRESH topic, const ValueMap& values) override;

  // A minimised window can be dragged about, and a tap on it opens the lobby.
  void setMinimize(bool isMinimized);
  void onBattleStart();
  // The keeper may have become an ally, which his aura shows between runs.
  void drawKeeper();
  // From the start of a run until the server has answered its result.
  bool isBusy() const { return _isBusy; }

  Model::Hero* getUnitHero() override { return _hero; }
  Model::Monster* getUnitMonster() override { return _monster; }
  Vector<Pet*> getUnitPets() override;

 private:
  // --- The window (LayerPrisonBattle.cpp) ---------------------------------------------------------------
  void initUi();
  void callbackDungeonInfo(bool succeeded, bool isAvailable);
  void callbackDungeonResult(bool succeeded);
  void onTouchBattleLayout(const Widget* cover, TouchPhase phase);
  static void showBanner();

  // --- A run (LayerPrisonBattleRun.cpp) -----------------------------------------------------------------
  void createFighters();
  void takeHeadStart();
  void dungeonStart();
  void dungeonMove();
  void enemyCreate();
  void heroAttack();
  void countKill();
  void scheduleBattle(float seconds);
  void dungeonEnd();
  void returnToGate();

  bool _isBusy = false;
  double _timeLeft = 0;
  bool _isDragging = false;
  Vec2 _lastTouch;

  PrisonGate* _gate = nullptr;
  ScrollingMap* _corridor = nullptr;
  Node* _fighters = nullptr;
  PrisonRunInfo* _info = nullptr;
  PrisonGauges* _gauges = nullptr;
  // Black and white covers for the changes between gate and corridor.
  Node* _fade = nullptr;
  Node* _flash = nullptr;

  Model::Hero* _hero = nullptr;
  // One serves a whole run; null between runs.
  Model::Monster* _monster = nullptr;
  Vector<Pet*> _pets;
};
