/*
 * Runs what a stage does in either world: setup, the fight loop, the one second clock and the end.
 * initStage comes first, as it sets the place and battle size that the other methods read; then
 * addHero, and after it meetNextMonster, which uses the hero without a null check. From there
 * heroAttack is the hub: the hero's callbacks lead back to it, and the state of the monster
 * decides the next step. UserInfo carries what outlives one stage, such as the current place, an
 * unfinished climb and the buff times.
 */
#include "game/stage/StageScene.h"

#include "engine/actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/home/mine/MineralManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/stage/pets/Pet.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/hud/PopupQuit.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

StageScene::StageScene() = default;
StageScene::~StageScene() = default;

StageScene* StageScene::current() {
  return dynamic_cast<StageScene*>(UtilsScene::getRunningLayer());
}

bool StageScene::initStage(E_PLACE place, float battleHeight) {
  if (!BaseGameScene::init()) return false;
  _place = place;
  _battleSize = {width(), battleHeight};
  _map = ui::put(this, ScrollingMap::create(place, _battleSize), battleOrigin());

  UserInfo* user = UserInfo::getInstance();
  // The stage before this one is seen while it fades out, but must not play on.
  if (Node* former = user->getBattleUI()) bringToRest(former);
  // Overwrites the pointer to the former stage, so that one has to be fetched and stopped before
  // this line.
  user->setBattleUI(this);
  user->callbackDrawFloor = [this] { drawFloor(); };
  user->callbackDrawEquip = [this] { drawEquip(); };
  user->setCurrentPlace(place);
  user->setOneKill(place, false);
  user->setPetBuffPriencess(place, 0);
  user->setPetBuffGatekeeper(place, 0);

  startTimer(
      "scheduleTimer", [this](float seconds) { everySecond(seconds); }, 1);
  startUpdate();
  // Who left while he climbed comes back at the top of the stairs.
  run(action::call([this] { finishClimb(); }));
  return true;
}

void StageScene::onEnterTransitionDidFinish() {
  BaseGameScene::onEnterTransitionDidFinish();
  TovGoogleRewardAds::HideGoogleBanner();
}

void StageScene::onExit() {
  BaseGameScene::onExit();
  // A stage that follows has begun already.
  UserInfo* user = UserInfo::getInstance();
  if (user->getBattleUI() == this) user->setBattleUI(nullptr);
}

bool StageScene::onKeyRelease(KeyCode key, Event*) {
  if (key != KeyCode::back) return false;
  PopupQuit::create()->show();
  return true;
}

// The item is never added to the stage and carries nothing but the name, so a handler in
// onButtonTouched must not count on its sender having a parent or a position.
void StageScene::pressButton(const std::string& name) {
  MenuItem* button = MenuItem::create();
  button->setName(name);
  onButtonTouched(button);
}

void StageScene::cover(Node* overlay) {
  overlay->setPosition(battleOrigin());
  add(overlay, COVER_Z);
}

void StageScene::showSaveWarning() {
  if (find(SaveWarning::nodeName)) return;
  if (SaveWarning* warning = SaveWarning::create()) add(warning, WARNING_Z);
}

// --- Clocks -------------------------------------------------------------------------------------

void StageScene::update(float seconds) {
  MineralManager::getInstance()->update(seconds);
}

void StageScene::everySecond(float seconds) {
  countDownWaits();
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::PLAYTIME_S, 1);
  scheduleTimer(seconds);

  // The count rises before the test, so the first call stops here and the second one saves: quest
  // time and mine are stored on ticks 2, 4, 6 and so on.
  if (++_ticks % 2 != 0) return;
  DataManager::getInstance()->saveQuestTime(_place);
  DataManager::getInstance()->saveMine();
  everyOtherSecond();
}

bool StageScene::countDownBuffs(std::initializer_list<E_BUFF_TYPE> buffs) {
  UserInfo* user = UserInfo::getInstance();
  bool hasEnded = false;
  for (const E_BUFF_TYPE buff : buffs) {
    // Read before the second is taken, so a buff with 1 left is reported as ended exactly once.
    // With 0 left it is neither lowered nor reported again.
    const int left = user->getBuffTime(buff);
    if (left > 0) user->setBuffTime(buff, -1, true);
    if (left == 1) hasEnded = true;
  }
  return hasEnded;
}

// --- The fight ----------------------------------------------------------------------------------

void StageScene::addHero() {
  _hero = Model::Hero::create(_place);
  _hero->setAttackCallBackListener([this] { heroAttack(); });
  _hero->setMoveCallBackListener([this] { heroMoveDone(); });
  // The world's own step comes first; finishClimb then hands out the floor that is still noted as
  // climbed, if there is one.
  _hero->setUpstairsCallBackListener([this] {
    upstairsDungeon();
    finishClimb();
  });
  add(_hero, HERO_Z);
}

void StageScene::meetNextMonster(float battleHeight) {
  // One monster serves the whole stage. It is built on the first call, and later calls only renew
  // its look, health and position.
  if (!_monster) {
    _monster = Model::Monster::create(_place, _hero);
    add(_monster, MONSTER_Z);
  }
  _monster->setMotion();
  _monster->setMonsterHp();
  _monster->setPositionMonster(this, battleHeight);
  _hero->actionMove();
  _monster->actionMove();
  startWalking();
}

void StageScene::addPet(Pet* pet, int z) {
  pet->setPlace(_place);
  pet->setHero(_hero);
  pet->setZorderNum(z);
  // The pet hangs below the hero in the node tree, which is why bringing the hero to rest in
  // freezeFight stops the pets too.
  _hero->getLayerCharacter()->add(pet, z);
  _pets.push(pet);
  if (_monster && !_monster->isDie()) pet->attack(*_monster);
}

// A climb above 1 is a floor reached but not yet paid out. Both initStage and the stairs callback
// come here, so the value goes back to 1 before arrive: with 7 noted, the first call runs
// arrive(7) and a second one finds 1 and returns.
void StageScene::finishClimb() {
  UserInfo* user = UserInfo::getInstance();
  const int floor = user->getClimb(_place);
  if (floor <= 1) return;
  user->setClimb(_place, 1);
  arrive(floor);
}

Pet* StageScene::petOf(E_PET kind) const {
  for (Pet* pet : _pets) {
    if (pet->getType() == kind) return pet;
  }
  return nullptr;
}

Vector<Pet*> StageScene::getUnitPets() {
  return _pets;
}

void StageScene::startWalking() {
  for (Pet* pet : _pets) pet->move();
  _map->startWalking();
}

void StageScene::heroMoveDone() {
  _hero->heroStopAllAction();
  heroAttack();
}

void StageScene::heroAttack() {
  // A hero whose stage is fading out may still call back; once a stage of another place has begun,
  // his blows no longer count.
  if (UserInfo::getInstance()->getCurrentPlace() != _place) return;
  if (!_monster) return _hero->actionRun();
  // Has to stand before the attacks, so that neither pets nor hero strike a dead monster and the
  // world can send the next one.
  if (_monster->isDie()) return onMonsterDead();
  for (Pet* pet : _pets) pet->attack(*_monster);
  _hero->actionAttack(*_monster);
  _map->stopWalking();
}

// --- The end of a stage -------------------------------------------------------------------------

void StageScene::bringToRest(Node* node) {
  node->stopActions();
  node->stopTimers();
  for (Node* child : node->children()) bringToRest(child);
}

void StageScene::freezeFight() {
  _hero->heroStopAllAction();
  // The pets and the blows that are still in the air belong to the hero.
  bringToRest(_hero);
  // Only the hero's children are hidden, not the hero himself, because playRevival puts its effect
  // on him and it would vanish with him. For the same reason the revival has to start after the
  // freeze, which would otherwise stop and hide it.
  for (Node* part : _hero->children()) part->setVisible(false);
  if (_monster) _monster->setVisible(false);
  _map->stopWalking();
}

void StageScene::playRevival(std::function<void()> done) {
  Sprite* effect = ui::put(_hero, Sprite::create(), {0, 0}, {1, 0});
  // The callback is a step of this sequence, so it comes only when the pictures have run through.
  // Stopping the effect's actions earlier means that it never comes.
  effect->run(action::sequence(ui::play("Assets/character_hero/normal/effect/ef_formerlife_%d.png", 5),
                               action::call(std::move(done)), action::removeSelf()));
  SoundManager::SoundEffectStart("Sound/revival.mp3");
}

// Only compares and takes nothing away, so the caller still has to pay. Having exactly the price
// is enough: 100 gems pass for 100.
bool StageScene::checkGems(int gems) {
  if (UserInfoMoney::getInstance()->getGem() >= gems) return true;
  showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
  return false;
}

void StageScene::beginNextLife() {
  PopupLoading::hide();
  UtilsScene::sceneReplace(UtilsScene::MAIN);
  // Asked for after the replacement, so this is the new stage, and the save's answer shows its
  // toast there. Without a stage on screen, or with auto save off for this place, no save is
  // requested.
  StageScene* next = current();
  if (!next || !Store::boolean(revive::autoSaveKey(_place))) return;
  DataManager::getInstance()->requestSave(whileAlive(next, [next](bool saved) {
    if (saved) next->showAutoSaveToast();
  }));
}

void StageScene::showAutoSaveToast() {
  auto* toast = PopupToastAutoSave::create();
  // The middle of the fight, not of the screen: on a screen of 720 by 1280 with a battle height of
  // 500 the origin is (0, 780) and the toast stands at (360, 1030).
  toast->setPosition(battleOrigin() + Vec2(_battleSize.width, _battleSize.height) * 0.5f);
  toast->show();
}
