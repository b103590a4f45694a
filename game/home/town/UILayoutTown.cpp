/*
 * Sets up the town's tab: a scrolling picture above, and below it the cells where its levels are
 * bought. Containers come first, then the layers inside the scroll box, then the cells, since
 * later steps put nodes into earlier ones. Entering the tab requests the town's info; a good
 * answer redraws through drawProgress, a failed one shows a notice and hides the popup around the
 * tab. Moving between the halves shifts five of the layers sideways, and _showsRightHalf records
 * which half is in view.
 */
#include "game/home/town/UILayoutTown.h"

#include "engine/actions/Actions.h"
#include "engine/scroll/ScrollBox.h"
#include "engine/widgets/Button.h"
#include "game/core/SoundManager.h"
#include "game/home/HomeLooks.h"
#include "game/home/town/TownManager.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

bool UILayoutTown::init() {
  if (!Layout::init()) return false;
  setContentSize({home::tabWidth, 1150});
  SoundManager::SoundPreload("Sound/rocket-start.mp3");
  uiContainer();
  uiTown();
  uiUpgrade();
  return true;
}

void UILayoutTown::onEnter() {
  Layout::onEnter();
  StoryManager::getInstance()->showStory(story::town);
  requestInfo();
}

void UILayoutTown::requestInfo() {
  TownManager::getInstance()->requestInfo(PopupLoading::whenAnswered(this, &UILayoutTown::callbackInfo));
}

void UILayoutTown::callbackInfo(bool succeeded) {
  if (succeeded) return drawProgress();
  PopupDefault::showNotice("t_ui_error_30");
  if (auto* popup = ancestor<DelegatePopup>()) popup->hide();
}

// --- Looks --------------------------------------------------------------------------------------

void UILayoutTown::uiContainer() {
  _upper =
      ui::put(this, Layout::create({viewWidth, height() - cellsHeight}), {width() / 2, height()}, {0.5f, 1});
  _lower = ui::put(this, Layout::create({viewWidth, cellsHeight}), {width() / 2, 0}, {0.5f, 0});
  _lower->setClips(true);
}

void UILayoutTown::uiTown() {
  _scroll = ui::put(_upper, ScrollBox::create(_upper->contentSize()), {});
  _scroll->setScrollBar(true, {4, 4}, {255, 255, 0});
  _scroll->setBounces(true);
  _scroll->setInertia(false);
  // The sky may be pulled down, but there is nothing to see below the ground.
  _scroll->onScroll([this](Ref*, ScrollBox::ScrollEvent) {
    if (_scroll->innerPosition().y > 0) _scroll->inner()->setY(0);
  });

  // Layers as wide as the scene are the ones movingLayers shifts. The sky and the satellites are
  // as wide as the view and stay where they are, so they show over both halves.
  _sky = addLayer("UI_CONTAINER_TOWN_BG", viewWidth);
  _ground = addLayer("UI_CONTAINER_TOWN_GROUND", sceneWidth);
  _aniBack = addLayer("UI_CONTAINER_ANI_BACK", sceneWidth);
  _buildings = addLayer("UI_CONTAINER_BUILDING", sceneWidth);
  _launchPad = addLayer("UI_CONTAINER_SATELLITE_LAUNCH", sceneWidth);
  _satellites = addLayer("UI_CONTAINER_SATELLITE", viewWidth);
  _aniFront = addLayer("UI_CONTAINER_ANI_FRONT", sceneWidth);

  constexpr float inset = 50;
  _leftArrow =
      home::button("UI_ARROW_L", "Assets/ui/tower/tower_arrow_left.png", [this] { onClickTownArrow(false); });
  _rightArrow =
      home::button("UI_ARROW_R", "Assets/ui/tower/tower_arrow_right.png", [this] { onClickTownArrow(true); });
  ui::put(_upper, _leftArrow, {inset, inset});
  ui::put(_upper, _rightArrow, {viewWidth - inset, inset});

  drawTownBG();
  drawTownGround();
  drawTownAniBack();
  drawTownAniFront();
  // Needs the arrows and all layers, since it ends in drawTown. The jump to the buildings comes
  // last because topOfTown reads the inner size that drawTown has just set.
  drawProgress();
  onMoveBuilding();
}

Layout* UILayoutTown::addLayer(const char* name, float layerWidth) {
  Layout* layer = Layout::create({layerWidth, _scroll->height()});
  _scroll->add(layer, 0, name);
  return layer;
}

void UILayoutTown::drawProgress() {
  // The order matters: drawBuilding settles the height of the buildings' layer, drawSatellite
  // stands its layer on that height, and drawTown adds up the two.
  drawBuilding();
  drawSatelliteLaunch();
  drawSatellite();
  drawTown();
}

void UILayoutTown::drawTown() {
  // Until the satellite is opened both arrows stay hidden; after that one of them shows.
  const bool hasPad = TownManager::getInstance()->getSatelliteTutorial() >= 1;
  _leftArrow->setVisible(hasPad && _showsRightHalf);
  _rightArrow->setVisible(hasPad && !_showsRightHalf);

  // The town grows at its top, so the view keeps its distance from the ground.
  const Vec2 scrolledTo = _scroll->innerPosition();
  _scroll->setInnerSize({viewWidth, _buildings->height() + _satellites->height()});
  _scroll->setInnerPosition(scrolledTo);
}

// --- The two halves -----------------------------------------------------------------------------

Vec2 UILayoutTown::topOfTown() const {
  // The inner position that brings the upper edges together: a view 645 high with a content of
  // 1645 gives -1000.
  return {0, _scroll->height() - _scroll->innerSize().height};
}

void UILayoutTown::onClickTownArrow(bool toRightHalf) {
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
  _showsRightHalf = toRightHalf;
  for (Node* layer : movingLayers()) {
    // A second touch during the slide would otherwise leave two moves running. The target is
    // absolute, 728 - 1470 = -742 or 0, so a slide may be cut off anywhere.
    layer->stopActions();
    layer->run(action::moveTo(0.5f, {toRightHalf ? viewWidth - sceneWidth : 0, 0}));
  }
  drawTown();
}

void UILayoutTown::jumpTo(bool rightHalf, Vec2 scrolledTo) {
  _showsRightHalf = rightHalf;
  for (Node* layer : movingLayers()) {
    layer->stopActions();
    layer->setX(rightHalf ? viewWidth - sceneWidth : 0);
  }
  // Ends a scroll under way before the new position is set. drawTown then reads that position and
  // keeps it.
  _scroll->stopScrolling();
  _scroll->setInnerPosition(scrolledTo);
  drawTown();
}
