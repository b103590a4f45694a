/*
 * Shows two kinds of entry from the jewel catalogue in one list, told apart by honor::isHonor on
 * their number. Jewels are bought once for coins and count as worn from then on; honors are raised
 * level by level for honor points. The overrides of isOwned and isListed fit both kinds into the
 * filters of the base class. After a purchase the rows are drawn again and read the new level or
 * ownership from the managers.
 */
#include "game/costumes/tabs/UILayerCostumeJewel.h"

#include "game/core/SafeFormat.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/costumes/Purse.h"
#include "game/costumes/tabs/CostumeRow.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {
constexpr E_COSTUME jewels = CostumeManager::JEWEL;
}

bool UILayerCostumeJewel::isOwned(const InfoCostume* costume) const {
  // An honor has no entry to own, so its level decides: at level 0 it falls under the filter for
  // what is not owned, from level 1 on under the owned.
  if (honor::isHonor(costume->getIdx())) return UserInfo::getInstance()->getHonorLevel(costume->getIdx()) > 0;
  return UILayerCostumeList::isOwned(costume);
}

bool UILayerCostumeJewel::isListed(const InfoCostume* costume) const {
  const CostumeManager* costumes = CostumeManager::getInstance();
  const E_COSTUME_IDX number = costume->getIdx();
  // The legend stays out of the list under every filter until isExistAll holds.
  if (number == CostumeManager::legend) return costumes->isExistAll();
  // The jewels that follow the gift are uncovered one by one.
  constexpr E_COSTUME_IDX gift = CostumeManager::giftedJewel, lastOfChain = 22;
  // Each jewel of the chain needs the one before it: 22 appears once 21 is owned. For the gift
  // itself std::max turns the number before it back into its own, so the gift is listed only when
  // the player has it.
  return number < gift || number > lastOfChain || costumes->isExist(jewels, std::max(number - 1, gift));
}

CostumeRow* UILayerCostumeJewel::createRow(InfoCostume* costume, Size size) {
  // No row is drawn as worn, because here owning is all there is and nothing would stand out.
  CostumeRow* row = CostumeRow::create(size, false);
  addReviewBox(row, costume);
  honor::isHonor(costume->getIdx()) ? fillHonorRow(row, costume) : fillJewelRow(row, costume);
  return row;
}

void UILayerCostumeJewel::fillJewelRow(CostumeRow* row, InfoCostume* jewel) {
  const bool isLegend = jewel->getIdx() == CostumeManager::legend;
  if (isOwned(jewel)) {
    row->addStateButton("ACTION", ui::text("t_ui_costume_equip_now"));
    // Added second, so it stands to the left of the state button.
    if (isLegend) addLegendButton(row, jewel, "INFO", "t_ui_costume_info");
  } else if (isLegend) {
    addLegendButton(row, jewel, "ACTION", "t_ui_costume_making");
  } else {
    addBuyButton(row, jewel, E_ITEMS::COSTUME_COIN, [this, jewel] { askToBuy(jewel); });
  }
  const GameData* data = GameData::getInstance();
  addHeading(
      row, jewel,
      isLegend && isOwned(jewel) ? data->GetCostumeLegendName(jewels, jewel->getIdx()) : jewel->getTitle());
  // The legend's text comes from the game data even before it is made, while its name does so only
  // once it is owned.
  addDescription(row, isLegend ? data->GetCostumeLegendDesc(jewels, jewel->getIdx()) : jewel->getDesc());
}

void UILayerCostumeJewel::fillHonorRow(CostumeRow* row, InfoCostume* entry) {
  const GameData* data = GameData::getInstance();
  const E_HONOR honor = entry->getIdx();
  const int level = UserInfo::getInstance()->getHonorLevel(honor);
  const int effect = data->GetHonorEffect(honor, level);
  // At the top there is no next level, so the price and the next effect are asked for only below
  // it.
  if (level >= GameData::GetHonorMaxLevel(honor)) {
    row->addStateButton("ACTION", "MAX");
  } else {
    const int price = GameData::GetHonorPrice(honor, level);
    Node* button = row->addButton(
        "ACTION", [this, entry](Ref*) { onClickActionHonor(entry); },
        purse::holds(E_ITEMS::HONOR_POINT, price));
    // Shows the gain and not the total: with an effect of 10 now and 12 at the next level, the
    // button says +2.
    CostumeRow::addCaption(button, SafeFormat::fill("+%d", data->GetHonorEffect(honor, level + 1) - effect),
                           0.7f);
    CostumeRow::addPrice(button, "Assets/icon/menu_honor.png", price, 0.3f);
  }
  addHeading(row, entry, SafeFormat::fill("%s LV. %d", entry->getTitle(), level));
  // The description is itself a format with a place for a whole number, which takes the effect at
  // the present level.
  addDescription(row, SafeFormat::fill(entry->getDesc(), effect));
}

void UILayerCostumeJewel::onClickActionHonor(const InfoCostume* entry) {
  const E_HONOR honor = entry->getIdx();
  // Level and price are read afresh at the press and not taken from the row, which may have been
  // drawn earlier. The price found here is the one that goes into the request.
  const int level = UserInfo::getInstance()->getHonorLevel(honor);
  if (level >= GameData::GetHonorMaxLevel(honor)) {
    PopupDefault::showNotice("t_ui_costume_msg_33");
    return;
  }
  const int price = GameData::GetHonorPrice(honor, level);
  if (!purse::holdsOrExplain(E_ITEMS::HONOR_POINT, price)) return;
  PopupDefault::ask(
      entry->getTitle(), ui::text("t_ui_costume_msg_32"), whileAlive(this, [this, honor, price] {
        CostumeManager::getInstance()->requestHonorBuy(
            honor, price, PopupLoading::whenAnswered(this, &UILayerCostumeJewel::callbackBuyHonor));
      }));
}

void UILayerCostumeJewel::callbackBuyHonor(bool succeeded) {
  if (succeeded) return drawList();
  PopupDefault::showNotice("t_ui_error_30");
}
