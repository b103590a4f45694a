#include "engine/store/Store.h"
#include "game/core/SoundManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/GrowthRules.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/top/CostumeOffers.h"
#include "game/stage/top/TopLayer.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/DragFingerUI.h"
#include "game/ui/hud/TargetFloorUI.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/PopupQueue.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr auto byMission = E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION;
constexpr auto byFloor = E_STEPWISE_OPEN_TYPE::FLOOR;

// The special mission or the floor that takes a lock away.
struct Lock {
  const char* name;
  E_STEPWISE_OPEN_TYPE opensBy;
  int number;
};
constexpr int floorWithoutLocks = TutorialManager::floorWithoutLocks;
constexpr Lock locks[] = {
    {"ARTIFACT_Lock", byMission, 34},
    {"PET_Lock", byMission, 35},
    {"COSTUME_Lock", byMission, 38},
    {"DUNGEONPASS_Lock", byFloor, floorWithoutLocks},
};

// What a player is shown once, when so many special missions are cleared; 0 stands for nothing.
struct Guide {
  int cleared = 0;
  // A banner counts the floors up to this one.
  int targetFloor = 0;
  // This costume is offered for a day.
  E_COSTUME part = 0;
  E_COSTUME_IDX costume = 0;
  // A finger shows how to scroll to this quest, until it has the level.
  E_QUEST quest = 0;
  int questLevel = 0;
};
constexpr Guide guides[] = {
    {.cleared = 9, .targetFloor = 25},
    {.cleared = 10, .part = CostumeManager::HEAD, .costume = 3, .quest = 2, .questLevel = 80},
    {.cleared = 11, .quest = 4, .questLevel = 50},
    {.cleared = 17, .part = CostumeManager::BODY, .costume = 2},
    {.cleared = 18, .targetFloor = 50},
    {.cleared = 22, .part = CostumeManager::FOOT, .costume = 3},
    {.cleared = 27, .targetFloor = 80},
};
// Between the icons and the speech bubble, where neither the mission box nor its finger covers it.
constexpr float bannerY = 548;
constexpr int clearedWithoutFinger = 12;
constexpr const char* fingerName = "DragFingerUI";

// Opens a feature; true only the first time.
bool open(E_STEPWISE_OPEN_TYPE type, int number) {
  TutorialManager* tutorial = TutorialManager::getInstance();
  if (tutorial->getOpenData(type, number)) return false;
  tutorial->setOpenData(type, number, true);
  return true;
}

void openPassedLocks(int highFloor) {
  if (highFloor < floorWithoutLocks) return;
  for (const Lock& lock : locks) open(lock.opensBy, lock.number);
}

bool isLoggedIn() {
  return AccountManager::getInstance()->getUserIdx() != 0;
}

void offerFirstPurchase() {
  if (isLoggedIn() && CashManager::getInstance()->isFirstBonusOffered())
    PopupPurchaseFirst::showWithWayToShop();
}

void offerGrowthPass() {
  if (isLoggedIn()) showPopup<PopupPurchaseGrowth>(InfoProductGrowth::floorTrack);
}

// A newcomer may pass the floor before there are packages for him, so this is asked again at each start.
void offerPackages() {
  constexpr const char* offeredKey = "packages_offered";
  if (!PopupPurchaseBanner::isOnOffer() || Store::boolean(offeredKey)) return;
  Store::setBoolean(offeredKey, true);
  showPopup<PopupPurchaseBanner>();
}

// What the player is offered once, when he has climbed so high.
struct Offer {
  int floor;
  void (*open)();
};
constexpr int floorOfPackages = 750;
constexpr Offer offers[] = {
    {75, offerFirstPurchase}, {100, offerGrowthPass}, {floorOfPackages, offerPackages}};

}  // namespace

void HelloWorld::stepwiseContentsOpen(bool initial, E_STEPWISE_TYPE type) {
  switch (initial ? E_STEPWISE_TYPE::START : type) {
    case E_STEPWISE_TYPE::FLOOR:
      openAtFloor(UserInfo::getInstance()->getHighFloor(place));
      break;
    case E_STEPWISE_TYPE::SPECIAL_MISSION:
      openAfterMission(SpecialMissionManager::getInstance()->getSpecialMissionClear());
      break;
    case E_STEPWISE_TYPE::WEAPON:
      if (growth::hasLateWeapon(place)) TutorialManager::getInstance()->setOpenData("WEAPON_76", true);
      return;
    case E_STEPWISE_TYPE::START:
      // The hero may have passed the floor while the player was away, or before the game was last closed.
      openPassedLocks(UserInfo::getInstance()->getHighFloor(place));
      if (UserInfo::getInstance()->getHighFloor(place) >= floorOfPackages)
        PopupQueue::getInstance()->add(offerPackages);
      break;
  }
  hideOpenLocks();
}

void HelloWorld::hideOpenLocks() {
  for (const Lock& lock : locks) {
    if (!TutorialManager::getInstance()->getOpenData(lock.opensBy, lock.number)) continue;
    for (Node* cover : {getMenu(lock.name), _top->find(lock.name)}) {
      if (cover) cover->setVisible(false);
    }
  }
}

void HelloWorld::openAfterMission(int cleared) {
  // A quick player clears the next mission before the stage has looked again.
  for (const Lock& lock : locks) {
    if (lock.opensBy == byMission && lock.number <= cleared) open(byMission, lock.number);
  }
  if (cleared == clearedWithoutFinger) remove(fingerName);

  const UserInfo* user = UserInfo::getInstance();
  for (const Guide& guide : guides) {
    if (guide.cleared != cleared) continue;
    if (guide.targetFloor && user->getHighFloor(place) >= guide.targetFloor) return;
    if (!open(byMission, cleared)) return;
    if (guide.targetFloor)
      ui::put(_top, TargetFloorUI::create(guide.targetFloor), {_top->width() / 2, bannerY});
    if (guide.costume) _top->costumeOffers().showRecommendCostume(guide.part, guide.costume);
    if (guide.quest && user->getQuestLevel(place, guide.quest) < guide.questLevel && !find(fingerName)) {
      DragFingerUI* finger = DragFingerUI::create(guide.quest, guide.questLevel);
      ui::put(this, finger, {width() / 2, battleOrigin().y - finger->height()});
    }
  }
}

void HelloWorld::openAtFloor(int highFloor) {
  for (const Offer& offer : offers) {
    if (highFloor == offer.floor && open(byFloor, highFloor)) PopupQueue::getInstance()->add(offer.open);
  }
  openPassedLocks(highFloor);
}

void HelloWorld::onLockButtonTouched(Ref* sender) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  const auto* cover = static_cast<const Node*>(sender);
  const bool isTab = cover == getMenu(cover->name());
  const Vec2 at = isTab ? cover->toWorld({cover->width() / 2, cover->height() * 1.2f})
                        : _top->toWorld({_top->width() / 2, _top->height() - 255});
  for (const Lock& lock : locks) {
    if (cover->name() != lock.name) continue;
    const std::string text = lock.opensBy == byMission
                                 ? ui::text("t_ui_locked_menu_floor", lock.number, floorWithoutLocks)
                                 : ui::text("t_ui_dungeonpass_lock", lock.number);
    PopupToast::showImmediately(text, at.x, at.y);
  }
}
