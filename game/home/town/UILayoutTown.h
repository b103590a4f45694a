#pragma once

#include <array>

#include "engine/widgets/Layout.h"
#include "game/player/Kinds.h"

class Button;
class InfoTownReward;
class ScrollBox;

// The town as a tall picture, above the cells that make it grow. The picture is twice as wide as its view:
// the buildings stand in the left half and the launch pad in the right one, and satellites fly above both.
class UILayoutTown : public Layout {
 public:
  static UILayoutTown* create() { return make<UILayoutTown>(); }
  bool init() override;
  void onEnter() override;

 private:
  static constexpr float viewWidth = 728, sceneWidth = 1470, cellsHeight = 505;
  static constexpr int levelsPerSatellite = 100;

  // --- The view (UILayoutTown.cpp) ----------------------------------------------------------------------
  void uiContainer();
  void uiTown();
  Layout* addLayer(const char* name, float layerWidth);
  // The layers that move from one half to the other.
  std::array<Node*, 5> movingLayers() const { return {_ground, _aniBack, _buildings, _launchPad, _aniFront}; }
  void requestInfo();
  void callbackInfo(bool succeeded);
  // Draws all that depends on levels and rewards.
  void drawProgress();
  // Shows the arrow to the other half, and makes the view's content as high as the town.
  void drawTown();
  Vec2 topOfTown() const;
  void onClickTownArrow(bool toRightHalf);
  void onMoveBuilding() { jumpTo(false, topOfTown()); }
  void onMoveSatellite() { jumpTo(true, {}); }
  void jumpTo(bool rightHalf, Vec2 scrolledTo);

  // --- Buildings and the tower's gift (UILayoutTownBuildings.cpp) ---------------------------------------
  void drawBuilding();
  // False when no gift is left.
  bool drawBuildingReward(Vec2 place);
  void onClickBuildingReward(const Node* gift);
  void callbackRewardBuilding(bool succeeded, int result);
  void showClaimFailure(int result);

  // --- Launch pad and space (UILayoutTownSatellite.cpp) -------------------------------------------------
  // The reward for the satellite that is being built, or null.
  static InfoTownReward* nextLaunchReward();
  void drawSatelliteLaunch();
  void drawLaunchButton();
  void drawLaunchGauge(int levelsBefore, int percent);
  bool drawSatelliteReward(Vec2 place);
  void drawSatellite();
  void onClickSatelliteReward();
  void callbackRewardSatellite(bool succeeded, int result);
  void launch();
  void arriveInSpace();

  // --- Sky, land and what moves there (UILayoutTownScenery.cpp) -----------------------------------------
  void drawTownBG();
  void drawTownGround();
  void drawTownAniBack();
  void drawTownAniFront();

  // --- The cells (UILayoutTownUpgrade.cpp) --------------------------------------------------------------
  void uiUpgrade();
  void drawUpgrade();
  void drawCellUpgrade(Node* cell, E_TOWN building);
  // Also the row of the satellite, once that is open.
  void drawCellUpgradeTower(Node* cell, E_TOWN building);
  void drawCellUpgradeSatellite(Node* cell, E_TOWN building);
  // At the highest level the button says so and is disabled.
  Button* upgradeButton(E_TOWN building, const char* picture, const char* maxPicture);
  void onClickBuildingUpgradeAsk(E_TOWN building);
  void askToInvest();
  void onClickBuildingUpgrade();
  void onClickSatelliteOpen();

  Layout* _upper = nullptr;
  Layout* _lower = nullptr;
  ScrollBox* _scroll = nullptr;
  Button* _leftArrow = nullptr;
  Button* _rightArrow = nullptr;

  // The layers of the picture, from the back to the front.
  Layout* _sky = nullptr;
  Layout* _ground = nullptr;
  Layout* _aniBack = nullptr;
  Layout* _buildings = nullptr;
  Layout* _launchPad = nullptr;
  Layout* _satellites = nullptr;
  Layout* _aniFront = nullptr;

  bool _showsRightHalf = false;
  // The building whose button was pressed last.
  E_TOWN _selected = 0;
  // The highest satellite in space; null before the first launch.
  Widget* _lastSatellite = nullptr;
};
