#include "tests/journey/Balances.h"

#include <gtest/gtest.h>

#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/NewRaidManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/shell/account/AccountManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "server/Server.h"
#include "server/base/Call.h"

void expectBalancesOf(Server& server) {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  std::map<Wallet::Item, int> shown = {
      {E_ITEMS::COSTUME_COIN, TovUtils::toInt(money->getCostumeCoin())},
      {E_ITEMS::MATERIAL, TovUtils::toInt(money->getMaterial())},
      {E_ITEMS::HONOR_POINT, TovUtils::toInt(money->getHonorPoint())},
      {E_ITEMS::DRAGON_BALL, NewRaidManager::getInstance()->getDragonBall()},
      {E_ITEMS::HELLTRIUM, TovUtils::toInt(money->getHelltrium())},
      {E_ITEMS::FRIENDSHIP, TovUtils::toInt(money->getFriendship())},
      {E_ITEMS::PET_EQUIP_BOX, PetManager::getInstance()->getEquipBoxCount()},
      {E_ITEMS::PRISON_HEART, PrisonManager::getInstance()->getHeart()},
      {E_ITEMS::SPIRIT_STONE, WeaponSpiritManager::getInstance()->getSpiritStonCount()},
      {E_ITEMS::PRISON_TICKET, PrisonManager::getInstance()->getTicketCount()},
      {E_ITEMS::ADVENTURE_TICKET, AdventureManager::getInstance()->getTicket()}};
  for (const InfoAdventureCore* core : AdventureRelicManager::getInstance()->getListInfoCore())
    shown[{E_ITEMS::ADVENTURE_CORE, core->getIdx()}] = core->getCount();
  server.with(AccountManager::getInstance()->getUserIdx(), [&](Call& call) {
    for (const auto& [item, count] : shown)
      EXPECT_EQ(count, call.wallet().balance(item)) << "of item " << item.idx << ", kind " << item.params;
  });
}
