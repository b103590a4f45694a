/*
 * Brings the managers in line with the tables and, after the login, collects the state of the
 * features from the server. reloadTables refills the managers in an order set by what their
 * records refer to, and uses nothing of the scene. infoRequestLoginAfter gives each feature one
 * bit of `_jobs`, so the replies may come in any order. It also switches off alarms that have lost
 * their purpose, which needs the parameters that reloadTables reads.
 */
#include "game/adventure/AdventureManager.h"
#include "game/core/TextManager.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfoConfig.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/seasonal/market/EventTradingMarketManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/platform/TovNative.h"
#include "game/shell/start/IntroScene.h"
#include "game/shell/start/StartRequests.h"
#include "game/shop/CashManager.h"
#include "game/shop/timing/TimingPackageManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/story/DialogManager.h"

namespace {

// Answers whether it was on.
bool switchOff(E_ALARM_ACTIVE alarm) {
  auto* config = UserInfoConfig::getInstance();
  // A second call finds the alarm off and answers false, so the caller's cancelling isn't repeated
  // at each start.
  if (!config->isAlarm(alarm)) return false;
  config->setAlarm(alarm, false);
  return true;
}

// The raid sends no notifications any more, and the expedition none while it is closed.
void endOldAlarms() {
  // Each has to be the number under which the notification was planned, or the cancel misses it.
  constexpr int raidNotification = 1002, expeditionNotification = 1005, catNotification = 1006;
  if (switchOff(E_ALARM_ACTIVE::PUSH_RAID_TAMRINGIOK)) TovNative::CancelLocalNotification(raidNotification);
  // This one is a topic and not a local notification, so there is no number to cancel and the
  // topic is left instead.
  if (switchOff(E_ALARM_ACTIVE::PUSH_RAID)) GameData::getInstance()->requestPushTopic("raid", false);
  // Anything but 0 means open, so the two lines below run only while the expedition is closed.
  if (ParameterManager::getInstance()->getParameterInteger("expedition_close") != 0) return;
  if (switchOff(E_ALARM_ACTIVE::PUSH_EXPEDITION)) TovNative::CancelLocalNotification(expeditionNotification);
  if (switchOff(E_ALARM_ACTIVE::PUSH_EXPEDITION_CAT)) TovNative::CancelLocalNotification(catNotification);
}

}  // namespace

// The tables are up to date now. The texts come first, since records keep their names.
void IntroScene::reloadTables() {
  // A loader added here belongs after those of the managers whose records it looks up; read too
  // early, it would find the old records or none.
  TextManager::getInstance()->readAll();
  ParameterManager::getInstance()->setLoad();
  EventManager::getInstance()->setLoadOriginData();
  GameData::getInstance()->loadArtifactData();
  GameData::getInstance()->loadEquipWeaponData();
  BadgeManager::getInstance()->setLoad();
  CostumeManager::getInstance()->setLoad();
  CostumeSkinManager::getInstance()->setLoadSkinList();
  CostumeSkinManager::getInstance()->setLoadSkinShop();
  DialogManager::getInstance()->setLoadAll();
  ExpeditionManager::getInstance()->setLoadMission();
  ExpeditionManager::getInstance()->setLoadCatSkill();
  ItemsManager::getInstance()->setLoad();
  // Prices, relics and products hold items, so they come after those.
  AdventureManager::getInstance()->setLoadAll();
  AdventureRelicManager::getInstance()->setLoadAll();
  CashManager::getInstance()->setLoad();
  CashManager::getInstance()->setLoadGrowth();
  LootsManager::getInstance()->setLoadLoots();
  LootsManager::getInstance()->setLoadLootLevel();
  LootsManager::getInstance()->setLoadLootSyntheticPer();
  NewRaidManager::getInstance()->setLoad();
  EventTradingMarketManager::getInstance()->setLoadTradingItem();
  EventTradingMarketManager::getInstance()->setLoadSetting();

  // These read their tables when they are made, which the local save may have caused before the download.
  InfiniteArtifactManager::getInstance()->setLoad();
  PetManager::getInstance()->setLoadAll();
  PrisonManager::getInstance()->setLoadQuestDefault();
  PrisonManager::getInstance()->setLoadQuestHell();
  ServerMissionManager::getInstance()->setLoadMission();
  SpecialMissionManager::getInstance()->setLoadMission();
  TimingPackageManager::getInstance()->setLoad();
  TownManager::getInstance()->setLoad();
  WeaponSpiritManager::getInstance()->setLoadAll();

  // The achievements come last, since they count what the others hold.
  AchievementManager::getInstance()->setLoadPrison();
  AchievementManager::getInstance()->setLoadNormal();
}

void IntroScene::infoRequestLoginAfter() {
  const auto* account = AccountManager::getInstance();
  // Without an account the features are not asked. Their bits are set all the same, or
  // timeSchedule would wait for them forever.
  if (account->getUserIdx() == 0 || account->getUserID().empty()) {
    for (int job = jobFirstFeature; job < jobCount; ++job) _jobs.set(job);
    return;
  }
  // Feature 0 sets bit 14, which is jobFirstFeature, and feature 1 sets bit 15. The index must
  // stay below featureCount, because bitset::set throws beyond its end.
  startRequests::askFeatures(whileAlive(this, [this](int feature) { _jobs.set(jobFirstFeature + feature); }));
  endOldAlarms();
}
