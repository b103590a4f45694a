// Where each balance that the server names belongs.

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/ServerReply.h"
#include "game/costumes/CostumeSkinManager.h"
#include "game/events/EventBoardGameManager.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/shop/CashManager.h"

namespace {

void setBalance(E_ITEMS item, const std::string& text) {
  auto* money = UserInfoMoney::getInstance();
  const int count = TovUtils::toInt(text);
  switch (item) {
    case E_ITEMS::COSTUME_COIN:
      return money->setCostumeCoin(text);
    case E_ITEMS::MATERIAL:
      return money->setMaterial(text);
    case E_ITEMS::HONOR_POINT:
      return money->setHonorPoint(text);
    case E_ITEMS::EXPEDITION:
      return money->setExpedition(text);
    case E_ITEMS::FRIENDSHIP:
      return money->setFriendship(text);
    case E_ITEMS::HELLTRIUM:
      return money->setHelltrium(text);
    case E_ITEMS::EVENT_TICKET:
      return money->setEventTicket(text);
    case E_ITEMS::RACE_SKIN_TICKET:
      return money->setEventRaceSkinTicket(count);
    case E_ITEMS::PRISON_HEART:
      return PrisonManager::getInstance()->setHeart(count);
    case E_ITEMS::PRISON_TICKET:
      return PrisonManager::getInstance()->setTicketCount(count);
    case E_ITEMS::PET_EQUIP_BOX:
      return PetManager::getInstance()->setEquipBoxCount(count);
    case E_ITEMS::BOARD_GAME_CANDY:
      return EventBoardGameManager::getInstance()->setTotalCandy(count);
    case E_ITEMS::BOARD_GAME_POINT:
      return EventBoardGameManager::getInstance()->setTotalPoint(count);
    default:
      return;
  }
}

}  // namespace

void ItemsManager::applyReply(const ServerReply& reply, bool toast) {
  setReward(reply["_reward"].toText(), toast);
  setItemsCurrency(reply["_items"].toText());
}

void ItemsManager::setItemsCurrency(const std::string& text) {
  for (InfoItems* item : getConvertArray(text)) setItemsCurrency(item);
}

void ItemsManager::setItemsCurrency(InfoItems* item) {
  if (!item || !item->isVersion()) return;
  const auto idx = E_ITEMS(item->getIdx());
  if (item->getType() == "ITEM") {
    setBalance(idx, item->getCount());
  } else if (item->getType() == "ADS" && (idx == E_ITEMS::ADS_FREE_HOURS || idx == E_ITEMS::ADS_FREE_DAYS)) {
    CashManager::getInstance()->setAdsfreeTime(TovUtils::toInt(item->getCount()));
  } else if (item->getType() == "COSTUME" && item->getTypeDetail() == "SKIN") {
    CostumeSkinManager::getInstance()->setCostumeSkinBuy(item->getTypeParams());
  }
}
