/*
 * Pays out the rewards for a watched video. The grant functions give each item at once and collect
 * it in the caller's list; finishAd then takes that list, shows it in a single toast and does what
 * follows every video. It should therefore run once, after all grants.
 */
#include "game/home/AdRewards.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/items/Minerals.h"
#include "game/costumes/CostumeManager.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/ui/hud/PopupToastItems.h"

std::string home::adGold(int times) {
  constexpr E_COSTUME_IDX goldenGloves = 11;
  // The gloves multiply the count, not the gold: 2 times becomes 22 times.
  if (CostumeManager::getInstance()->isEquip(CostumeManager::HAND, goldenGloves)) times *= 11;
  return TovUtils::bigMulNum(
      UserInfo::getInstance()->getEarnGoldFinal(E_PLACE::NORMAL, E_EARNGOLD::AD, false),
      std::to_string(times));
}

void home::grant(Vector<InfoItems*>& shown, E_ITEMS item, const std::string& count) {
  ItemsManager* items = ItemsManager::getInstance();
  InfoItems* reward = items->getItems(item, count);
  // An item that can't be made is left out of both the payment and the list.
  if (!reward) return;
  items->setReward(reward, false);
  shown.push(reward);
}

void home::grantMineral(Vector<InfoItems*>& shown, E_MINERAL mineral, int count) {
  grant(shown, minerals::itemOf(mineral), std::to_string(count));
}

void home::countMineralAd() {
  constexpr auto statistic = E_HISTORY_DATA::SHOP_ADS_COUNT;
  DataManager::setHistoryData(statistic, DataManager::getHistoryDataInt(statistic) + 1);
}

void home::finishAd(const Vector<InfoItems*>& shown) {
  constexpr int seconds = 180;
  // A shoe may stand here more than once: number 18 adds 180 seconds to gold and to speed, number
  // 11 only to attack.
  constexpr std::pair<E_COSTUME_IDX, E_BUFF_TYPE> shoes[] = {
      {11, buff::attack}, {18, buff::gold}, {18, buff::speed}};
  for (const auto& [shoe, kind] : shoes) {
    if (CostumeManager::getInstance()->isEquip(CostumeManager::FOOT, shoe))
      UserInfo::getInstance()->setBuffTime(kind, seconds, true);
  }
  // Without items there is no toast, but the video still counts for the mission.
  if (!shown.empty()) PopupToastItems::show(shown);
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::ADS_MYHOME, 1);
}
