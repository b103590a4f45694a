#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/base/Vector.h"
#include "game/raid/UILayerRaidParent.h"

class InfoItems;
class RaidDragon;
namespace Model {
class AnotherHero;
}

// The battle in the raid's window: the hero before the dragon, the gauges, and the raid's buttons. The server
// rolls each attack; this only plays it.
class UILayerRaidMain : public UILayerRaidParent {
 public:
  UILayerRaidMain();
  ~UILayerRaidMain() override;

  static UILayerRaidMain* create(Size size);
  virtual bool init(Size size);

  void refreshUI() override;
  // An attack that still plays ends here.
  void onExit() override;

  // What closes the raid's window.
  void setCallbackHide(std::function<void()> callback) { _hideWindow = std::move(callback); }
  void callbackHide();
  // A badge rises from the hero.
  void callbackLevelup();

 private:
  // --- The battle (UILayerRaidMain.cpp)
  void uiBattle();
  void uiHitPoints(int level, double left, double all);
  void uiCooperation();
  void showToast(const std::string& key) const;

  // --- The buttons (UILayerRaidMainIcons.cpp)
  void uiIcons();
  void uiLeftColumn(Node* menu);
  void uiMissionButtons(Node* menu, Vec2 position);
  void uiRightColumn(Node* menu);
  void uiAttackButton(Node* menu);
  void onClickMission();

  // --- An attack (UILayerRaidMainAttack.cpp)
  void onClickAttack();
  void callbackAttack(int code, bool isCritical, bool isDouble, const Vector<InfoItems*>& rewards);
  void startAttack(bool isCritical, bool isDouble);
  void strike(bool isCritical, bool isDouble);
  void showDamage(bool isCritical, bool isDouble);
  void endAttack();

  Node* _battle = nullptr;
  Node* _icons = nullptr;
  RaidDragon* _dragon = nullptr;
  Model::AnotherHero* _hero = nullptr;
  // Tints the battle while an attack plays.
  Node* _overlay = nullptr;
  // What the attack that plays has earned.
  Vector<InfoItems*> _rewards;
  std::function<void()> _hideWindow;
};
