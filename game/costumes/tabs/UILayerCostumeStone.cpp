/*
 * Sells enchant stones and the places to store them. The chosen count scales the prices and gains
 * in the rows, so each change of it draws them anew. The rows only hint at what can be bought: a
 * press checks the limits, the room and the money before it asks the player. After his consent
 * places are granted and paid for right here, while stones go through a request, and the rows
 * change when callbackBuy hears of success.
 */
#include "game/costumes/tabs/UILayerCostumeStone.h"

#include <algorithm>

#include "game/core/CappedSum.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/Purse.h"
#include "game/costumes/tabs/CostumeRow.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/ItemViews.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The price doesn't rise with the storage: 1 place costs 200 gems, 10 cost 2000 and 100 cost
// 20000.
constexpr int gemsPerPlace = 200;

int countOf(E_ENCHANT_STONE kind) {
  return UserInfo::getInstance()->getEnchantStoneCount(stone::all, kind);
}

// The currency depends on how many the player has now, so it can change with a purchase. Ask anew
// instead of keeping the answer.
bool costsMaterial(E_ENCHANT_STONE kind) {
  return stone::coinType(kind, countOf(kind)) == stone::MATERIAL;
}

E_ITEMS currencyOf(E_ENCHANT_STONE kind) {
  return costsMaterial(kind) ? E_ITEMS::MATERIAL : E_ITEMS::COSTUME_COIN;
}

// The whole batch is reckoned at the present price and in the present currency: 10 stones at a
// price of 3 need 30.
bool canPay(E_ENCHANT_STONE kind, int count) {
  return purse::holds(currencyOf(kind), count * GameData::getInstance()->GetEnchantStonePrice(kind));
}

// A step of the stone of force needs room only when it completes a stone, which is when it costs material.
bool fitsIntoStorage(E_ENCHANT_STONE kind, int count) {
  const UserInfo* user = UserInfo::getInstance();
  // The bool counts as 0 or 1. A step that completes no stone adds nothing, and so fits even when
  // the storage is exactly full. Other stones take a place each: with 95 of 100 places taken, 5
  // more fit and 10 don't.
  const int added = kind == stone::force ? costsMaterial(kind) : count;
  return cappedSum(user->getEnchantStoneAllCount(), added) <= user->getEnchantStoneStorage();
}

// Whether some of so many new places would stay empty even if the player had all stones.
bool wouldStayEmpty(int places) {
  // The player may hold more than the limit, so the larger number counts. The division drops the
  // steps of an unfinished stone, which take no place.
  int stones = std::max(countOf(stone::force), stone::limit(stone::force)) / stone::stepsOfForce;
  for (const E_ENCHANT_STONE kind : {stone::attack, stone::gold, stone::keys})
    stones = cappedSum(stones, std::max(countOf(kind), stone::limit(kind)));
  // If all stones came to 500 and the storage had 495 places, 5 more would be filled, but 10 would
  // make 505 and leave some empty.
  return cappedSum(UserInfo::getInstance()->getEnchantStoneStorage(), places) > stones;
}

// Why the player can't buy so many below their limit; "" when he can.
std::string obstacle(E_ENCHANT_STONE kind, int count) {
  if (kind == stone::force && countOf(stone::attack) < stone::limit(stone::attack))
    return ui::text("t_ui_costume_stone_qualification",
                    GameData::getInstance()->GetEnchantStoneName(stone::attack));
  if (!fitsIntoStorage(kind, count)) return ui::text("t_ui_error_16");
  return canPay(kind, count) ? "" : ui::text("t_ui_error_31");
}

void addTexts(CostumeRow* row, const std::string& title, const std::string& gain, const std::string& state,
              Rgb stateColor = Rgb::white) {
  row->addText(title, 12, 40, 24, ui::yellow);
  row->addText(gain, 54, 34, 20);
  row->addText(state, 88, 46, 20, stateColor);
}

void addForceTexts(CostumeRow* row) {
  const GameData* data = GameData::getInstance();
  // This count is in steps, not in whole stones. Were there 5 steps to a stone, 13 would be shown
  // as x2 with 3 steps done.
  const int steps = countOf(stone::force);
  const bool isLastStep = costsMaterial(stone::force);
  std::string state = ui::text("t_ui_costume_stone_upgrade_1", steps % stone::stepsOfForce);
  if (isLastStep) state += " " + ui::text("t_ui_costume_stone_upgrade_2");
  addTexts(row,
           SafeFormat::fill("%s x%d", data->GetEnchantStoneName(stone::force), steps / stone::stepsOfForce),
           ui::text("t_ui_costume_stone_option_4", data->GetEnchantStoneEffectNew(stone::force, steps, true)),
           state, isLastStep ? ui::yellow : Rgb::white);
}

void addStoneTexts(CostumeRow* row, E_ENCHANT_STONE kind, int buyCount) {
  constexpr const char* gains[] = {"t_ui_costume_stone_option_1", "t_ui_costume_stone_option_2",
                                   "t_ui_costume_stone_option_3"};
  GameData* data = GameData::getInstance();
  const int count = countOf(kind);
  // The effect after the purchase minus the effect now is the gain, so the text grows with the
  // chosen count.
  const std::string next = data->GetEnchantStoneEffect(kind, cappedSum(count, buyCount), true);
  const std::string now = data->GetEnchantStoneEffect(kind, count, true);
  // The difference of big numbers is only near enough, which would leave a gain at the limit.
  const std::string gain = next == now ? "0" : TovUtils::convertNumberToShort(TovUtils::bigSubNum(next, now));
  addTexts(row, SafeFormat::fill("%s x%d", data->GetEnchantStoneName(kind), count),
           ui::text(gains[kind - stone::attack], gain),
           ui::text("t_ui_costume_stone_total", TovUtils::convertNumberToShort(now)));
}

}  // namespace

bool UILayerCostumeStone::init(Size size) {
  // The first rows are built in here, before the count buttons exist, and rely on _buyCount being
  // 1 from the start. The buttons must come after it, since they are put on the bar that it
  // creates.
  if (!initList(size, 64, 150)) return false;
  uiBuyCount();
  return true;
}

void UILayerCostumeStone::uiBuyCount() {
  _buyCounts = ui::addMenu(_bar);
  // Laid from right to left: on a bar 720 wide, the centres for 1, 10 and 100 are at 628, 444 and
  // 260.
  float x = _bar->width() - 92;
  for (const int count : {1, 10, 100}) {
    auto* button = ui::swellingButton(
        "Assets/ui_common/quest_btn_off.png", [this, count](Ref*) { onClickBuyCount(count); },
        "Assets/ui_common/quest_btn_on.png");
    // chooseTab is given a count, so each button carries its own as the tag.
    button->setTag(count);
    button->setName("BUY_COUNT_" + std::to_string(count));
    ui::put(button, ui::label(SafeFormat::fill("+Lv.%d", count)), ui::middle(button))->setTag(ui::captionTag);
    ui::put(_buyCounts, button, {x, _bar->height() / 2});
    x -= 184;
  }
  ui::chooseTab(_buyCounts, _buyCount);
}

void UILayerCostumeStone::onClickBuyCount(int count) {
  // Must be set before drawList, as the new rows read their prices and gains from it.
  _buyCount = count;
  ui::chooseTab(_buyCounts, count);
  drawList();
}

// --- Rows ------------------------------------------------------------------------------------------------

int UILayerCostumeStone::numberOfCellsInTableView(TableView*) {
  // Force has the highest number among the stones; the 1 is for the storage in row 0.
  return 1 + stone::force;
}

Node* UILayerCostumeStone::createRow(int index, Size size) {
  CostumeRow* row = CostumeRow::create(size, false);
  row->setName("STONE_" + std::to_string(index));
  stone::exists(index) ? fillStoneRow(row, index) : fillStorageRow(row);
  return row;
}

void UILayerCostumeStone::fillStorageRow(CostumeRow* row) {
  row->addBox("Assets/icon/icon_stone.png", 116, nullptr);
  const int price = gemsPerPlace * _buyCount;
  // The button counts as ready only if the gems suffice and the new places could all be used.
  // onClickStorage checks the same two things and tells which one fails.
  Node* button = row->addButton(
      "ACTION", [this](Ref*) { onClickStorage(); },
      purse::holds(E_ITEMS::GEM, price) && !wouldStayEmpty(_buyCount));
  CostumeRow::addPrice(button, "Assets/icon/icon_jewel.png", price, 0.5f);

  const int stones = UserInfo::getInstance()->getEnchantStoneAllCount();
  const int places = UserInfo::getInstance()->getEnchantStoneStorage();
  addTexts(row, ui::text("t_ui_costume_msg_39"), ui::text("t_ui_costume_msg_38", _buyCount),
           ui::text("t_ui_costume_stone_size", stones, places));
}

void UILayerCostumeStone::fillStoneRow(CostumeRow* row, E_ENCHANT_STONE kind) {
  const GameData* data = GameData::getInstance();
  row->addBox(data->GetEnchantStonePath(kind), 116, nullptr);
  const int count = buyCountOf(kind);
  const int price = count * data->GetEnchantStonePrice(kind);
  // Only the money decides here how the button looks. A reached limit, a full storage or missing
  // stones of attack are told at the press.
  Node* button = row->addButton(
      "ACTION", [this, kind](Ref*) { onClickStone(kind); }, canPay(kind, count));
  if (costsMaterial(kind)) {
    CostumeRow::addPrice(button, "Assets/icon/evilcrystal.png", price, 0.5f, {92, 203, 255});
  } else {
    CostumeRow::addPrice(button, "Assets/icon/icon_coin_2.png", price, 0.5f);
  }
  kind == stone::force ? addForceTexts(row) : addStoneTexts(row, kind, count);
}

// --- Buying ----------------------------------------------------------------------------------------------

int UILayerCostumeStone::buyCountOf(E_ENCHANT_STONE kind) const {
  return kind == stone::force ? 1 : _buyCount;
}

void UILayerCostumeStone::onClickStorage() {
  // Kept for the answer: the player agrees to the price of this many, and _buyCount may be another
  // number by then.
  const int places = _buyCount;
  if (wouldStayEmpty(places)) {
    PopupDefault::tell(ui::text("t_ui_item_stone_storage"), ui::text("t_ui_costume_stone_storage_enough"));
    return;
  }
  if (!purse::holds(E_ITEMS::GEM, gemsPerPlace * places)) {
    PopupDefault::showNotice("t_ui_error_20");
    return;
  }
  PopupDefault::ask(ui::text("t_ui_item_stone_storage"),
                    ui::askPrice("t_ui_costume_msg_30", E_ITEMS::GEM, gemsPerPlace * places),
                    whileAlive(this, [this, places] {
                      UserInfo* user = UserInfo::getInstance();
                      user->setEnchantStoneStorage(cappedSum(user->getEnchantStoneStorage(), places), true);
                      // setGem takes a change and not a new total: 10 places give -2000.
                      UserInfoMoney::getInstance()->setGem(-gemsPerPlace * places, true);
                      drawList();
                    }));
}

void UILayerCostumeStone::onClickStone(E_ENCHANT_STONE kind) {
  const GameData* data = GameData::getInstance();
  const std::string name = data->GetEnchantStoneName(kind);
  const int count = buyCountOf(kind);
  // A batch is sold whole or not at all. With a limit of 500 and 495 in hand, +10 is refused
  // though +1 would pass.
  if (cappedSum(countOf(kind), count) > stone::limit(kind)) {
    PopupDefault::tell(name, ui::text("t_ui_error_33"));
  } else if (const std::string reason = obstacle(kind, count); !reason.empty()) {
    PopupDefault::showNoticeText(reason);
  } else {
    const int price = data->GetEnchantStonePrice(kind);
    const std::string question = ui::askPrice("t_ui_costume_msg_30", currencyOf(kind), count * price);
    // The question shows the price of the batch, but the request takes the count and the price of
    // one: 10 stones at 3 are asked as 30 and sent as 10 and 3.
    PopupDefault::ask(name, question, whileAlive(this, [this, kind, count, price] {
                        CostumeManager::getInstance()->requestStoneBuy(
                            kind, count, price, stone::coinType(kind, countOf(kind)),
                            PopupLoading::whenAnswered(this, &UILayerCostumeStone::callbackBuy));
                      }));
  }
}

// A failure leaves the daily mission and the rows as they were. On success the mission gets the
// count from the answer, and the rows are drawn anew because limit, room, price and currency may
// all have moved.
void UILayerCostumeStone::callbackBuy(bool succeeded, int count) {
  if (!succeeded) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  ServerMissionManager::getInstance()->setServerMission(E_DAILY_QUEST::ESTONE_BUY, count);
  drawList();
}
