/*
 * Replaces the device's progress with the received save, or deletes it. Both ways change the store
 * first and then destroy the singletons that hold progress, so that these start again from the new
 * contents. A restore checks the document before it touches anything and ends with a restart; a
 * deletion stops the game before it erases.
 */
#include "engine/app/Jobs.h"
#include "engine/nodes/Scene.h"
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/Json.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/mine/MineralManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/UserInfoStack.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/save/CloudDocument.h"
#include "game/save/DataManager.h"
#include "game/save/Saved.h"
#include "game/shell/GameApplication.h"
#include "game/shell/UtilsScene.h"
#include "game/social/chat/ChatManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/stage/idle/TimeTravelManager.h"
#include "game/ui/popups/PopupDefault.h"

namespace {

// Whoever holds progress in memory begins anew with what the store has; else the next full save would bring
// the old progress back.
void forgetProgress() {
  // A new singleton that keeps progress in memory belongs in this list. They are destroyed from
  // top to bottom.
  static constexpr void (*holders[])() = {UserInfo::destroyInstance,
                                          UserInfoMoney::destroyInstance,
                                          UserInfoStack::destroyInstance,
                                          TownManager::destroyInstance,
                                          MineralManager::destroyInstance,
                                          InfiniteArtifactManager::destroyInstance,
                                          TimeTravelManager::destroyInstance,
                                          ChatManager::destroyInstance,
                                          CostumeSkinManager::destroyInstance,
                                          NewRaidManager::destroyInstance,
                                          PrisonManager::destroyInstance,
                                          AdventureManager::destroyInstance,
                                          AdventureRelicManager::destroyInstance,
                                          WeaponSpiritManager::destroyInstance};
  for (const auto destroy : holders) destroy();
}

}  // namespace

bool DataManager::loadCloudData() {
  if (_cloudSave.document.empty()) return false;
  const Json document = Json::parse(_cloudSave.document);
  // Comes before the first change, so a refused document leaves the store, the scene and
  // _cloudSave as they were.
  if (!CloudDocument::isSave(document)) {
    PopupDefault::showNotice("t_ui_error_2");
    return false;
  }
  // A second call now returns false at the top instead of restoring twice. The version stays, as
  // it is stored further down.
  _cloudSave.document.clear();

  Jobs::cancelAll();
  // What still moves there must not earn anything into the restored purse.
  if (Scene* scene = UtilsScene::getRunningScene()) scene->removeAll();
  // The order matters: the store gets the new progress, the old objects go, and then loadAllData
  // fills new ones. Loading before forgetting would fill objects that are destroyed right after.
  CloudDocument::restore(document);
  Saved::set(versionKey, _cloudSave.version);
  forgetProgress();
  loadAllData();
  GameApplication::restart();
  return true;
}

void DataManager::destroyAllUserData() {
  GameApplication::stopGame();
  CloudDocument::erase();
  // Has none of the prefixes that the loop looks for, so it is removed by name.
  Store::remove(versionKey);
  // Statistics, and what the player has seen of stories and dialogs.
  for (const std::string& key : Store::keys()) {
    if (key.starts_with("his_") || key.starts_with("cm_") || key.starts_with("dl_")) Store::remove(key);
  }
  // Follows the last removal and precedes the new UserInfo, so that nothing in memory can bring
  // the deleted progress back into the store.
  Store::endWriting();
  forgetProgress();
  // Fills the new purse.
  UserInfo::getInstance();
}
