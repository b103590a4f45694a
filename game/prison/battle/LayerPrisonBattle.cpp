/*
 * Builds the battle window in layers, ties it to the prison manager's two events and lets it
 * shrink to a frame that can be dragged. Runs chain through these events: information that arrives
 * with an automatic count of at least 1 starts a run, and the run's result clears the busy flag
 * and requests information again. A count of 0 or a failure breaks the chain. The run's state sits
 * in the shared manager, so a window clears it when it is set up and, unless a newer one has taken
 * over, when it is destroyed.
 */
#include "game/prison/battle/LayerPrisonBattle.h"

#include <algorithm>
#include <climits>

#include "engine/nodes/ColorLayer.h"
#include "game/core/RefreshManager.h"
#include "game/player/UserInfo.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/battle/PrisonGate.h"
#include "game/prison/battle/PrisonGauges.h"
#include "game/prison/battle/PrisonRunInfo.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovRemoteConfig.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The window that drives the manager. An older one, which a fading scene still holds, has no say any more.
const LayerPrisonBattle* newest = nullptr;

// Puts the manager and the player's prison buffs back to the state between runs. An HP of "0"
// means that no wounded monster is waiting, so enemyCreate gives the next one full health.
void forgetRun() {
  PrisonManager* prison = PrisonManager::getInstance();
  prison->setEnterAutoCount(0);
  prison->setEnterAutoCountMax(0);
  prison->setDungeonEarnKey("0");
  prison->setDungeonKillAdd(0);
  prison->setDungeonHp("0");
  prison->setDungeonTimeNow(prison->getDungeonTimeDefault());
  prison->setDungeonPlay(false);
  UserInfo* user = UserInfo::getInstance();
  user->setOneKill(E_PLACE::PRISON, false);
  user->setPetBuffPriencess(E_PLACE::PRISON, 0);
  user->setPetBuffGatekeeper(E_PLACE::PRISON, 0);
}

}  // namespace

LayerPrisonBattle::LayerPrisonBattle() = default;

LayerPrisonBattle::~LayerPrisonBattle() {
  // Read before newest is cleared, as it is needed again below. A window that has been replaced
  // still unsubscribes, but leaves the run's state to its successor.
  const bool isDriving = newest == this;
  if (isDriving) newest = nullptr;
  if (!PrisonManager::hasInstance()) return;
  PrisonManager::getInstance()->unSubEventInfo(this);
  PrisonManager::getInstance()->unSubEventResult(this);
  if (isDriving) forgetRun();
}

bool LayerPrisonBattle::init(Size size) {
  if (!Layout::init()) return false;
  setContentSize(size);
  setAnchor(0.5f, 0.5f);
  setBackgroundColor({128, 128, 128});
  setClips(true);
  setTouchEnabled(true);
  newest = this;
  // What a former window left behind is dropped before an event can start a run here.
  forgetRun();
  initUi();

  PrisonManager* prison = PrisonManager::getInstance();
  prison->subEventInfo({this, whileAlive(this, [this](bool succeeded, bool isAvailable, int) {
                          callbackDungeonInfo(succeeded, isAvailable);
                        })});
  prison->subEventResult(
      {this, whileAlive(this, [this](bool succeeded) { callbackDungeonResult(succeeded); })});
  RefreshManager::getInstance()->addUI(E_REFRESH::COSTUME, this);
  return true;
}

void LayerPrisonBattle::initUi() {
  const Size size = contentSize();
  _gate = ui::put(this, PrisonGate::create(size), {});
  _corridor = ui::put(this, ScrollingMap::create(E_PLACE::PRISON, size), {});
  _fighters = ui::put(this, ui::group(size), {});
  _info = ui::put(this, PrisonRunInfo::create(size), {});
  _gauges = ui::put(this, PrisonGauges::create(size.width), {}, {0, 0});
  _gauges->setVisible(false);
  _fade = ui::put(this, ColorLayer::create({Rgb::black, 0}, size), {});
  _flash = ui::put(this, ColorLayer::create({Rgb::white, 0}, size), {});
  // Comes last because it fills _fighters.
  createFighters();
}

Vector<Pet*> LayerPrisonBattle::getUnitPets() {
  return _pets;
}

void LayerPrisonBattle::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic != E_REFRESH::COSTUME) return;
  _hero->setChangeParts();
  if (!_isBusy) _hero->actionRun();
  // Beelzebub becomes one with his jewel.
  drawKeeper();
}

void LayerPrisonBattle::drawKeeper() {
  // During a run the keeper may be striking, and a restarted idle loop would cut him off.
  if (!_isBusy) _gate->letKeeperWait();
}

// It has moved between the lobby and the scene.
void LayerPrisonBattle::onEnter() {
  Layout::onEnter();
  if (PrisonManager::getInstance()->isDungeonPlay() && ancestor<PopupPrison>()) showBanner();
}

void LayerPrisonBattle::showBanner() {
  if (TovRemoteConfig::GetRemoteValueBool("enable_banner") && !UserInfo::getInstance()->getAdsFree())
    TovGoogleRewardAds::ShowGoogleBanner();
}

// --- What the server says -----------------------------------------------------------------------

void LayerPrisonBattle::callbackDungeonInfo(bool succeeded, bool isAvailable) {
  if (!succeeded || !isAvailable) {
    PopupDefault::showNotice(succeeded ? "t_ui_error_42" : "t_ui_error_2");
    return removeFromParent();
  }
  PrisonManager* prison = PrisonManager::getInstance();
  // With automatic entry off the count is zeroed first, so the test below fails and the window
  // waits at the gate until onBattleStart is called.
  if (!prison->isEnterAuto()) {
    prison->setEnterAutoCount(0);
    prison->setEnterAutoCountMax(0);
  }
  _gate->letKeeperWait();
  if (prison->getEnterAutoCount() >= 1) onBattleStart();
  _info->redraw();
}

// The next run, if one is due, begins with the information.
void LayerPrisonBattle::callbackDungeonResult(bool succeeded) {
  // Cleared before the request, because onBattleStart returns at once while the flag is set and
  // the next run would never begin.
  _isBusy = false;
  PrisonManager* prison = PrisonManager::getInstance();
  if (succeeded) return prison->requestInfo(prison->getPrisonType(), PopupPrison::isOpen());
  prison->setEnterAutoCount(0);
  PopupDefault::showNotice("t_ui_error_2");
}

// --- The small window ---------------------------------------------------------------------------

void LayerPrisonBattle::setMinimize(bool isMinimized) {
  constexpr const char* name = "UI_LOCK";
  // Removing by name first keeps repeated calls from stacking covers, and is all that restoring
  // the window needs.
  remove(name);
  if (!isMinimized) return;
  Layout* cover = Layout::create(contentSize());
  cover->setAnchor(0, 0);
  cover->setTouchEnabled(true);
  cover->onTouch([this](Widget* touched, TouchPhase phase) { onTouchBattleLayout(touched, phase); });
  cover->onClick([this](Ref*) {
    if (!_isDragging) showPopup<PopupPrison>();
  });
  // The frame is enlarged by as much as the window shrinks.
  const Size frameSize = contentSize() * minimizedScale;
  // At 0.3 the frame is laid out at three tenths of the cover's size and drawn 3.33 times as
  // large, so it still fits the cover.
  ui::put(cover, NineSlice::create("Assets/ui_common/btn_2_7_l_on.png", {}, frameSize), ui::middle(cover))
      ->setScale(1 / minimizedScale);
  add(cover, INT_MAX, name);
}

void LayerPrisonBattle::onTouchBattleLayout(const Widget* cover, TouchPhase phase) {
  constexpr float tapRadius = 10;
  if (phase == TouchPhase::began) {
    _isDragging = false;
    _lastTouch = cover->touchBeganPoint();
  }
  if (phase != TouchPhase::moved) return;
  const Vec2 finger = cover->touchMovedPoint();
  // The last point moves on even within the tap radius, so a drag begins with the latest step and
  // not with a jump of 10.
  const Vec2 step = finger - std::exchange(_lastTouch, finger);
  // Measured from the first touch. Once set, the flag stays until the next touch begins, so a
  // finger that returns to its start does not open the lobby.
  if ((finger - cover->touchBeganPoint()).length() > tapRadius) _isDragging = true;
  if (!_isDragging) return;
  const Rect box = boundingBox();
  // Each step is cut to keep the box inside the parent. With 30 left on the right a step of 50
  // becomes 30; with the box at x 20 a step of -50 becomes -20.
  setPosition(position() + Vec2(std::max(-box.x, std::min(step.x, parent()->width() - box.right())),
                                std::max(-box.y, std::min(step.y, parent()->height() - box.top()))));
}
