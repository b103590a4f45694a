/*
 * Builds the main stage, keeps track of which one is alive and answers requests for redraws.
 * init() settles the newbie step, lets startScene() put together the map, tabs, top layer, hero
 * and lists, then greets the player and starts the timer. The order matters, as later parts use
 * earlier ones. Afterwards the topics registered at the end of init() come back through refresh(),
 * which passes each to the method that redraws it.
 */
#include "game/stage/HelloWorld.h"

#include "engine/store/Store.h"
#include "game/core/RefreshManager.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/attendance/PopupAttendMini.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/UIRandomBox.h"
#include "game/shop/offers/PopupPurchaseReturn.h"
#include "game/social/friends/FriendManager.h"
#include "game/stage/StageButtons.h"
#include "game/stage/tabs/GrowthLists.h"
#include "game/stage/tabs/TabBar.h"
#include "game/stage/top/TopLayer.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The height of the fight, without what a notch takes from the screen.
constexpr float fightHeight = 700;

// Set by the constructor, so it can point to a stage that is still in init() and whose top layer
// and lists are null yet.
HelloWorld* living = nullptr;

// Once for each player who has come back.
void offerReturnPackage() {
  constexpr const char* wasShown = "k_ret_a";
  if (!EventManager::getInstance()->isActivatedEvent(timedEvent::returnPackage) || Store::boolean(wasShown))
    return;
  Store::setBoolean(wasShown, true);
  showPopup<PopupPurchaseReturn>();
}

// Once a day. The missions lead a newcomer to the gift; from then on he is reminded of it.
void remindOfGift() {
  const std::string today = UtilsDate::getTimeString(UtilsDate::getTime(), UtilsDate::DATE);
  if (Store::text("today") == today) return;
  // The day is marked before the conditions are tested. A player who meets them only later that
  // day is first reminded on the next one.
  Store::setText("today", today);
  if (UserInfo::getInstance()->getAttendHave() &&
      SpecialMissionManager::getInstance()->getSpecialMissionClear() >= SpecialMissionManager::ATTENDED)
    showPopup<PopupAttendMini>();
}

}  // namespace

HelloWorld* HelloWorld::create() {
  return make<HelloWorld>();
}

HelloWorld::HelloWorld() {
  living = this;
}

HelloWorld::~HelloWorld() {
  // After a revival the old stage ends when the new one has begun.
  if (living == this) living = nullptr;
}

HelloWorld* HelloWorld::getInstance() {
  return living;
}

HelloWorld* HelloWorld::running() {
  return dynamic_cast<HelloWorld*>(UtilsScene::getRunningLayer());
}

bool HelloWorld::init() {
  if (!initStage(place, fightHeight)) return false;
  PetManager::getInstance()->setLoadCustomPetSkin();
  // Comes before the lists are built, because the prices of artifacts hang on this step.
  updateNewbieStep();
  playMusic();
  startScene();
  // Needs the hero from startScene(), for an item fever shows its effect on him at once.
  greetPlayer();
  startTimer(
      "timeSchedule", [this](float) { timeSchedule(); }, 1);
  // Each of these topics has its case in refresh(). One added here without a case would end in the
  // default and do nothing.
  for (const E_REFRESH topic : {E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY, E_REFRESH::ARTIFACT,
                                E_REFRESH::EQUIP, E_REFRESH::PET, E_REFRESH::ITEM_FEVER})
    RefreshManager::getInstance()->addUI(topic, this);
  return true;
}

int HelloWorld::updateNewbieStep() {
  const UserInfo* user = UserInfo::getInstance();
  const int step =
      GameData::getInstance()->GetNewbieStep(user->getHighFloor(place), user->getTotalFloor(),
                                             SpecialMissionManager::getInstance()->getSpecialMissionClear());
  UserInfoConfig* config = UserInfoConfig::getInstance();
  // The prices of artifacts depend on it.
  if (config->getNewbieStep() != step) GameData::getInstance()->initArtifactSaveData(place);
  // Stored only after the comparison above, which would otherwise never find a difference.
  config->setNewbieStep(step);
  return step;
}

void HelloWorld::startScene() {
  createMap();
  const Size fight = battleSize();
  ui::put(this, UIRandomBox::create(fight, place), battleOrigin() + Vec2(fight.width, fight.height) * 0.5f)
      ->setZ(RANDOM_BOX_Z);
  initBottomUI();
  initTopUI();
  createHero();

  // The lists fill the gap between the tabs and the fight: with tabs 100 high and a fight that
  // starts at 580, they sit at 100 and are 480 high. So initBottomUI() must have run.
  const float listsBottom = _tabs->tabHeight();
  _lists =
      ui::put(this, GrowthLists::create(this, {width(), battleOrigin().y - listsBottom}), {0, listsBottom});
  _lists->createTable();
  setGameState(QUEST);
  drawQuestTime();

  startDungeon();
  drawFloor();
  checkTutorial();
}

void HelloWorld::initTopUI() {
  // On a second call the old layer goes first. Nodes taken from it earlier, such as those of
  // getMenuTopWidget(), then no longer belong to the stage.
  if (_top) _top->removeFromParent();
  _top = ui::put(this, TopLayer::create(this, {width(), fightHeight}), battleOrigin());
  _top->setZ(BUTTONS_Z);
  drawFloor();
  reDrawSpecialQuest();
  stepwiseContentsOpen(true, E_STEPWISE_TYPE::START);
  showSaveWarning();
}

void HelloWorld::initBottomUI() {
  _tabs = TabBar::create("Assets/ui/menu_bottom/menu_btn_bg_off_new.png",
                         "Assets/ui/menu_bottom/menu_btn_bg_on_new.png");
  add(_tabs, COVER_Z);
  for (const StageButton& row : StageButton::all()) {
    if (row.place != StageButton::TAB_BAR) continue;
    const std::string caption = ui::text(row.caption);
    Node* tab =
        _tabs->addTab(row.name, row.picture, caption, [this](Ref* sender) { onButtonTouched(sender); });
    if (row.decorate) row.decorate(tab);
    if (row.lock.name)
      _tabs->addLock(tab, row.lock.name, row.lock.picture, caption,
                     [this](Ref* lock) { onLockButtonTouched(lock); });
  }
}

// What has waited for the player to arrive on the stage.
void HelloWorld::greetPlayer() {
  if (FriendManager::getInstance()->isInvitePending()) FriendManager::getInstance()->requestFriendIdx();

  TutorialManager* tutorial = TutorialManager::getInstance();
  StoryManager* stories = StoryManager::getInstance();
  if (tutorial->getFirstReviver() && !stories->isStoryOpen(story::firstRevival)) {
    // The fever waits until he has read it.
    UserInfo::getInstance()->setFeverWaiting(true);
    // If the stage is gone before the story ends, no fever starts here. The next stage finds the
    // mark of the first reviver cleared below and goes straight to startFever(), which ends the
    // waiting.
    stories->showStory(story::firstRevival, whileAlive(this, [this] { startFever(); }));
  } else {
    startFever();
  }
  tutorial->setFirstReviver(false);

  // Functions are queued, not popups, so each tests its conditions when the queue calls it.
  PopupQueue::getInstance()->add(offerReturnPackage);
  PopupQueue::getInstance()->add(remindOfGift);
}

void HelloWorld::refresh(E_REFRESH topic, const ValueMap& values) {
  switch (topic) {
    case E_REFRESH::COSTUME:
      return reSetHeroMotion();
    case E_REFRESH::COSTUME_BUY:
      return reDrawEquipAndQuest();
    case E_REFRESH::EQUIP:
      return reDrawEquip();
    case E_REFRESH::ITEM_FEVER:
      return showItemFeverTime();
    case E_REFRESH::ARTIFACT:
      // Without a type nothing is redrawn. A sender who means every artifact has to say so with
      // artifact::all.
      if (values.has("type")) reDrawArtifact(values["type"].toInt());
      return;
    case E_REFRESH::PET:
      if (values.has("type")) evolutionPet(values["type"].toInt());
      return;
    default:
      return;
  }
}
