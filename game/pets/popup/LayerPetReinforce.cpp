/*
 * Spends minerals to raise a pet's reinforcement and shows the price, the effects and the levels
 * reached. drawInfo clears the page and stacks three areas, each of which reads the level anew, so
 * one call is enough after a change of stock or level. A tap on a mineral opens its sale with
 * drawInfo as the callback. A tap on the upgrade button checks ownership, maximum and stock, and
 * only then pays, raises the level and refreshes the other views.
 */
#include "game/pets/popup/LayerPetReinforce.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Minerals.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/pets/PetManager.h"
#include "game/pets/popup/PetTexts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shop/ui/ProductSale.h"
#include "game/ui/Gauge.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/MineralPrices.h"

namespace {

constexpr int maxLevel = PetManager::maxReinforcement;

int stockOf(E_MINERAL mineral) {
  return UserInfo::getInstance()->getMineMineralCount(mineral);
}

std::string shortened(int count) {
  return TovUtils::convertNumberToShort(std::to_string(count));
}

// A mineral, with a bar that shows how much of the amount the player has.
Node* mineralBox(E_MINERAL mineral, int amount, bool isAtMaximum) {
  Node* box = NineSlice::create("Assets/ui_common/box_item.png", {}, {96, 96});
  ui::put(box, ui::pixelArt(GameData::getInstance()->GetMineMineralPath(mineral), 1.4f),
          ui::middle(box) + Vec2(0, 10));
  Node* track = ui::put(box, Sprite::create("Assets/ui/pet/box_item_progressbar_1.png"), {0, 0}, {0, 0});
  // The fill is a percentage: 30 owned of 120 needed gives 25. The amount must not be zero here,
  // which uiReinforce ensures by skipping such minerals.
  ui::addFill(track, "Assets/ui/pet/box_item_progressbar_2.png",
              100.f * static_cast<float>(stockOf(mineral)) / static_cast<float>(amount));
  const std::string counts = isAtMaximum ? "-" : shortened(stockOf(mineral)) + "/" + shortened(amount);
  ui::put(track, ui::label(counts, {.size = 16, .box = {track->width() - 4, 0}, .wraps = false}),
          ui::middle(track));
  if (!isAtMaximum && stockOf(mineral) < amount) ui::put(box, ui::moreMinerals(), {96, 96}, {1, 1});
  return box;
}

}  // namespace

int LayerPetReinforce::level() const {
  return UserInfo::getInstance()->getPetReinforceLevel(_place, _pet);
}

// Follows the current level, so the result is different once the level has been raised.
// onClickReinforce therefore keeps one copy for both checking and paying.
std::vector<int> LayerPetReinforce::price() const {
  return PetManager::getInstance()->getPetReinforceUpgradePrice(_place, _pet, level());
}

void LayerPetReinforce::drawInfo() {
  removeAll();
  float top = height();
  // Lowers top by the area's height and then places the area there, so the order of the calls is
  // the order on the screen. With a page height of 700, top goes to 560, then 360, and the last
  // area takes 335 and ends 25 above the bottom.
  const auto nextArea = [&](float areaHeight) {
    top -= areaHeight;
    return ui::put(this, ui::group({width(), areaHeight}), {0, top});
  };
  uiReinforce(nextArea(140));
  uiInfo(nextArea(200));
  uiInfoStep(nextArea(top - 25));
}

void LayerPetReinforce::uiReinforce(Node* area) {
  const float y = area->height() / 2;
  const std::vector<int> amounts = price();
  Node* menu = ui::addMenu(area);
  float x = 10;
  for (E_MINERAL mineral = 0; mineral < std::ssize(amounts); ++mineral) {
    // The position in the list is the mineral's number, so minerals that cost nothing are skipped
    // rather than missing. x moves on only for boxes that are drawn, which leaves no gaps.
    if (amounts[mineral] <= 0) continue;
    // The lambda copies mineral, because the loop variable has moved on by the time of a tap.
    auto* box = TovNode::TovMenuItemSprite::create(mineralBox(mineral, amounts[mineral], level() >= maxLevel),
                                                   nullptr, [=, this](Ref*) { onClickMine(mineral); });
    ui::put(menu, box, {x, y}, {0, 0.5f})->setName("MINERAL_" + std::to_string(mineral));
    x += box->width() + 5;
  }
  ui::put(area, Sprite::create("Assets/ui/pet/pet_arrow.png"), {464, y});
  auto* button = ui::wideButton("Assets/ui_common/btn_2_1_on.png", {140, 82}, ui::text("t_ui_upgrade"),
                                ui::singleClick([this](Ref*) { onClickReinforce(); }), 28);
  ui::put(menu, button, {area->width() - 150, y}, {0, 0.5f})->setName("PET_REINFORCE");
}

void LayerPetReinforce::uiInfo(Node* area) {
  float top = area->height();
  // Each call hangs a box from top and moves top down for the next one. Two boxes of 94 with 12
  // between them fill the 200 that drawInfo gives this area.
  const auto addLevel = [&](int shown, const char* picture, const char* headingKey, Rgb color) {
    Node* box =
        ui::put(area, NineSlice::createWithMargin(picture, 10, {area->width(), 94}), {0, top}, {0, 1});
    top -= box->height() + 12;
    const Size line(box->width() - 10, 38);
    const std::string effect = PetManager::getInstance()->getPetReinforceExplain(_place, _pet, shown);
    ui::put(box, ui::label(ui::text(headingKey, petText::reinforcement(shown)), {.size = 22, .box = line}),
            ui::middle(box), {0.5f, 0});
    ui::put(box, ui::label(ui::text("t_ui_pet_msg_15", effect), {.color = color, .box = line}),
            ui::middle(box), {0.5f, 1});
  };
  // At level 0 only the next level is shown, at the maximum only the current one, and in between
  // both.
  if (level() >= 1) addLevel(level(), "Assets/ui_common/box.png", "t_ui_pet_msg_13", ui::gold);
  if (level() < maxLevel) addLevel(level() + 1, "Assets/ui_common/box_02.png", "t_ui_pet_msg_14", unreached);
}

void LayerPetReinforce::uiInfoStep(Node* area) {
  constexpr float overlap = 25;
  float x = -20;
  for (int step = 1; step <= maxLevel; ++step) {
    // The first number tells reached steps (2) from the others (1), and the second sets the first
    // marker apart from those after it. At level 2, step 1 loads book_step2_1 and step 3 loads
    // book_step1_2.
    const std::string picture = SafeFormat::fill("Assets/ui/tamrindex/book_step%d_%d.png",
                                                 step <= level() ? 2 : 1, step == 1 ? 1 : 2);
    Sprite* marker = ui::put(area, Sprite::create(picture), {x, area->height() / 2}, {0, 0.5f});
    ui::put(marker, ui::label(petText::reinforcement(step), {.size = 22, .box = {110, 0}, .wraps = false}),
            ui::middle(marker), {0.5f, 0});
    x += marker->width() - overlap;
  }
  if (level() < 1) return;
  const std::string total = PetManager::getInstance()->getPetReinforceTotal(_place, _pet, level());
  ui::put(area, ui::label(ui::text("t_ui_pet_reinforce_total", total), {.color = ui::gold}),
          {area->width() / 2, 0});
}

void LayerPetReinforce::onClickMine(E_MINERAL mineral) {
  sellMinerals(this, mineral, [this] { drawInfo(); });
}

void LayerPetReinforce::onClickReinforce() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  UserInfo* user = UserInfo::getInstance();
  if (const bool isOwned = user->getPet(_place, _pet); !isOwned || level() >= maxLevel) {
    PopupDefault::showNotice(isOwned ? "t_ui_pet_msg_10" : "t_ui_pet_msg_9");
    return;
  }
  const std::vector<int> amounts = price();
  // Every mineral is checked before one is taken. Otherwise a shortage of a later mineral would
  // leave the earlier ones spent without a new level. The popup opens for the first mineral that
  // is short, even if others are too.
  for (E_MINERAL mineral = 0; mineral < std::ssize(amounts); ++mineral) {
    if (stockOf(mineral) < amounts[mineral]) return showPopup<PopupCurrencyDetail>(minerals::itemOf(mineral));
  }
  for (E_MINERAL mineral = 0; mineral < std::ssize(amounts); ++mineral) {
    if (amounts[mineral] > 0) user->setMineMineralCount(mineral, stockOf(mineral) - amounts[mineral], true);
  }
  user->setPetReinforceLevel(_place, _pet, level() + 1, true);
  drawInfo();

  // The views are told only after the stock and the level are stored, so that what they read is
  // already new.
  RefreshManager* views = RefreshManager::getInstance();
  views->refreshUI(E_REFRESH::PET, {{"type", _pet}});
  if (_pet == pet::mole) views->refreshUI(E_REFRESH::MINE);
  // Pets numbered above lastNormal do not count towards this mission.
  if (_pet <= pet::lastNormal)
    AchievementManager::getInstance()->setAchieveNormalMission(E_NORMAL_ACHIEVE_MISSION::PET_REINFORCEMENTS,
                                                               1, true);
}
