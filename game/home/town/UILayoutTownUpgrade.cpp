// The cells below the town's picture, where the player pays for its levels.

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/LoadingBar.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsWidget.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/GrowthRules.h"
#include "game/home/HomeLooks.h"
#include "game/home/town/TownManager.h"
#include "game/home/town/UILayoutTown.h"
#include "game/player/UserInfoMoney.h"
#include "game/story/DialogManager.h"
#include "game/ui/Refresher.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupToast.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr E_TOWN tower = TownManager::TOWER, satellite = TownManager::SATELLITE;

TownManager& manager() {
  return *TownManager::getInstance();
}

bool isComplete(E_TOWN building) {
  // Also holds for a level above the highest. The callers use it to leave out prices and gains,
  // for which there would be no next level.
  return manager().getTownLevel(building) >= manager().getTownLevelMax(building);
}

std::string percentText(double effect) {
  return TovUtils::shortNumber(effect) + "%";
}

std::string shortPrice(E_TOWN building) {
  // The price belongs to the step up from the present level.
  return TovUtils::convertNumberToShort(
      manager().getTownPriceCoin(building, manager().getTownLevel(building)));
}

// What the player lacks for the next level of the tower or the satellite, gold first; NONE when he can pay.
E_ITEMS lackFor(E_TOWN building) {
  const int level = manager().getTownLevel(building);
  // Asked both when the button is coloured and when it is touched, so the grey picture and the
  // popup about the missing currency follow the same rule. When both are lacking, gold is named.
  if (!growth::hasGold(manager().getTownPriceCoin(building, level))) return E_ITEMS::GOLD;
  const bool hasGems = UserInfoMoney::getInstance()->getGem() >= manager().getTownPriceGem(building, level);
  return hasGems ? E_ITEMS::NONE : E_ITEMS::GEM;
}

// Name, level, explanation and effect in a column from its top left corner; gives the height of its foot.
float addDescription(Node* cell, E_TOWN building, Vec2 place, float width, Align align) {
  const auto addLine = [&](const std::string& text, float size, Rgb color = Rgb::white) {
    // A line is 7 points higher than its letters, so the four lines take 31 + 3 * 25 = 106 points.
    // The row of the tower counts on this when it centres the column.
    const Size box(width, size + 7);
    const ui::Look look{.size = size, .color = color, .box = box, .horizontal = align, .wraps = false};
    ui::put(cell, ui::label(text, look), place, {0, 1});
    // The place is this function's own copy; it moves down line by line and ends as the foot that
    // is returned.
    place.y -= box.height;
  };
  const int level = manager().getTownLevel(building);
  addLine(manager().getTownName(building), 24, ui::yellow);
  // The satellite counts in levels, and the other buildings in floors.
  addLine(building == satellite ? SafeFormat::fill("Lv.%d", level) : ui::text("t_ui_town_floor", level), 18);
  addLine(manager().getTownExplain(building), 18);
  addLine(ui::text("t_ui_town_effect", percentText(manager().getTownEffect(building, level))), 18);
  return place.y;
}

// The gain and the two prices of the next level.
void addOffer(Node* button, E_TOWN building) {
  const int level = manager().getTownLevel(building);
  // The effects are totals, so the gain is the difference between the next level and this one.
  // Callers leave before this at the highest level.
  const double gain = manager().getTownEffect(building, level + 1) - manager().getTownEffect(building, level);
  const float middle = button->width() / 2;
  ui::put(
      button,
      ui::label("+ " + percentText(gain), {.size = 26, .box = {button->width() - 16, 34}, .wraps = false}),
      {middle, button->height() * 0.78f});
  const auto addPrice = [&](const char* icon, const std::string& price, float heightShare) {
    const Vec2 place(middle - 20, button->height() * heightShare);
    ui::fit(ui::put(button, Sprite::create(icon), place - Vec2(24, 0)), 30);
    // The text starts 20 left of the middle and is half the button plus 12 wide, so it ends 8
    // points before the right edge. Longer prices have to fit this box, as they don't wrap.
    const ui::Look look{.size = 22, .box = {middle + 12, 30}, .horizontal = Align::start, .wraps = false};
    ui::put(button, ui::label(price, look), place, {0, 0.5f});
  };
  addPrice(home::goldIcon, shortPrice(building), 0.5f);
  addPrice(home::gemIcon, std::to_string(manager().getTownPriceGem(building, level)), 0.23f);
}

Node* iconText(const char* icon, const char* key, const Node* parent) {
  return UtilsWidget::createIconText(icon, ui::text(key), parent->width() - 40, 24, 10);
}

}  // namespace

// --- Looks --------------------------------------------------------------------------------------

void UILayoutTown::uiUpgrade() {
  constexpr float gap = 5, rowHeight = 135;
  // Four columns and the three gaps between them fill the width: (728 - 15) / 4 = 178.25. In
  // height the columns take 230 of the 505, a gap of 5 follows, and two rows of 135 fill the rest.
  constexpr Size column((viewWidth - 3 * gap) / 4, 230);
  const auto addCell = [this](E_TOWN building, Size size, Vec2 topLeft) {
    // The tag is how drawUpgrade later knows whose cell it is, so it must stay the building's
    // number.
    ui::put(_lower, home::panel(size), topLeft, {0, 1})->setTag(building);
  };
  float x = 0;
  // Relies on the numbers from APARTMENT to BUILDING following one another, with one building for
  // each of the four columns.
  for (E_TOWN building = TownManager::APARTMENT; building <= TownManager::BUILDING; ++building) {
    addCell(building, column, {x, cellsHeight});
    x += column.width + gap;
  }
  addCell(tower, {viewWidth, rowHeight}, {0, 2 * rowHeight});
  addCell(satellite, {viewWidth, rowHeight}, {0, rowHeight});
  drawUpgrade();
}

void UILayoutTown::drawUpgrade() {
  // The panels stay and just their content is made anew. Every child of the lower part is taken
  // for a cell and its tag for a building, so nothing else should be added there directly.
  for (Node* cell : _lower->children()) {
    cell->removeAll();
    const E_TOWN building = cell->tag();
    if (building == tower) {
      drawCellUpgradeTower(cell, building);
    } else if (building == satellite) {
      drawCellUpgradeSatellite(cell, building);
    } else {
      drawCellUpgrade(cell, building);
    }
  }
}

Button* UILayoutTown::upgradeButton(E_TOWN building, const char* picture, const char* maxPicture) {
  Button* button = home::button("TOWN_" + std::to_string(building), picture, nullptr, maxPicture);
  // The handler is set here and not in home::button, so that it can be wrapped by singleClick
  // first.
  button->onClick(ui::singleClick([this, building](Ref*) { onClickBuildingUpgradeAsk(building); }));
  if (isComplete(building)) {
    ui::put(button, ui::label("MAX", {.color = ui::yellow}), ui::middle(button));
    button->setEnabled(false);
  }
  return button;
}

void UILayoutTown::drawCellUpgrade(Node* cell, E_TOWN building) {
  const float middle = cell->width() / 2;
  // The gauge hangs from the foot of the text and the button from the foot of the gauge, so a
  // change to the lines above moves both along.
  const float textFoot = addDescription(cell, building, {0, cell->height()}, cell->width(), Align::centre);
  Sprite* gauge =
      ui::put(cell, Sprite::create("Assets/ui/tower/tower_bar1.png"), {middle, textFoot - 10}, {0.5f, 1});
  const auto percent = static_cast<float>(manager().getBuildingPercent(building));
  ui::put(gauge, LoadingBar::create("Assets/ui/tower/tower_bar2.png", percent), {}, {});

  Button* button =
      upgradeButton(building, "Assets/ui_common/tower_btn.png", "Assets/ui_common/tower_btn_max.png");
  ui::put(cell, button, {middle, gauge->boundingBox().y - 15}, {0.5f, 1});
  // At the highest level the button already says MAX, and neither a price nor the word for
  // investing is added.
  if (isComplete(building)) return;
  ui::put(button, ui::label(ui::text("t_ui_town_investment")), ui::middle(button));
  CText* price = ui::put(gauge, ui::label(shortPrice(building), {.size = 20}), ui::middle(gauge));
  // Placed after the price, because the coin stands 10 points left of wherever the centred number
  // begins, which depends on its length.
  ui::put(gauge, Sprite::create(home::goldIcon), {price->boundingBox().x - 10, price->position().y},
          {1, 0.5f})
      ->setScale(0.8f);
}

void UILayoutTown::drawCellUpgradeTower(Node* cell, E_TOWN building) {
  const float middle = cell->height() / 2;
  Sprite* box = ui::put(cell, Sprite::create("Assets/ui_common/box_quest.png"), {3, middle}, {0, 0.5f});
  // The satellite's row is drawn here too, and its icon comes from the manager.
  const std::string icon =
      building == tower ? "Assets/ui/tower/tower_icon.png" : manager().getTownPathIcon(building);
  ui::fit(ui::put(box, ui::pixelArt(icon, 1), ui::middle(box)), 108);
  // The column is 106 high, so starting 54 above the middle leaves it centred in the row to within
  // a point or two.
  addDescription(cell, building, {box->boundingBox().right() + 10, middle + 54}, 420, Align::start);

  constexpr const char *bright = "Assets/ui_common/btn_upgrade_bg.png",
                       *grey = "Assets/ui_common/btn_upgrade_max.png";
  Button* button = upgradeButton(building, bright, grey);
  ui::put(cell, button, {cell->width() - 3, middle}, {1, 0.5f});
  // Must come before the offer, which asks for the effect and the price of a next level.
  if (isComplete(building)) return;
  addOffer(button, building);
  // Gold and gems can change while the cell is on show, so the picture is looked at again and
  // again. Grey doesn't disable the button: a touch then shows which currency is lacking.
  addRefresher(button, 1, [button, building] {
    button->setPicture(lackFor(building) == E_ITEMS::NONE ? bright : grey);
  });
}

void UILayoutTown::drawCellUpgradeSatellite(Node* cell, E_TOWN building) {
  // The row has three states: a hint until the tower is complete, then a button that opens the
  // satellite, and once it is open the same row as the tower's.
  if (!isComplete(tower)) {
    ui::put(cell, iconText("Assets/ui/tower/tower_mole_icon.png", "t_ui_tamrin_town_rokcet_error_1", cell),
            ui::middle(cell));
    return;
  }
  if (manager().getSatelliteTutorial() > 0) return drawCellUpgradeTower(cell, building);

  Button* button = home::button("SATELLITE_OPEN", "Assets/ui/tower/tower_bottom_btn.png",
                                [this] { onClickSatelliteOpen(); });
  button->setSliced();
  button->setContentSize({704, 124});
  ui::put(cell, button, ui::middle(cell));
  ui::put(button, iconText("Assets/ui/tower/satellite_icon.png", "t_ui_tamrin_town_rokcet_start_bt", button),
          ui::middle(button));
}

// --- Touches ------------------------------------------------------------------------------------

void UILayoutTown::onClickBuildingUpgradeAsk(E_TOWN building) {
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
  // Remembered for onClickBuildingUpgrade, which takes no building and may run later, after the
  // player has answered the question.
  _selected = building;
  // The tower and the satellite have a fixed price and are bought at once. The other buildings
  // take all the gold the player has, so he is asked first.
  if (building != tower && building != satellite) return askToInvest();

  const bool waitsForLaunch =
      manager().getSatelliteStep() < manager().getTownLevel(satellite) / levelsPerSatellite;
  if (building == satellite && waitsForLaunch) {
    PopupToast::show(ui::text("t_ui_tamrin_town_rokcet_error_2"));
    // Takes the player to the pad, where the launch button is.
    return onMoveSatellite();
  }
  const E_ITEMS lack = lackFor(building);
  lack == E_ITEMS::NONE ? onClickBuildingUpgrade() : showPopup<PopupCurrencyDetail>(lack);
}

void UILayoutTown::askToInvest() {
  const auto standing = [](int level, int percent) {
    return SafeFormat::fill("%s %d%%", ui::text("t_ui_town_floor", level), percent);
  };
  const std::string& gold = UserInfoMoney::getInstance()->getGold();
  const std::string now =
      standing(manager().getTownLevel(_selected), manager().getBuildingPercent(_selected));
  // Where the building would stand if all the gold went into it.
  const std::string then = standing(manager().getBuildingUpgradeExpectLevel(_selected, gold),
                                    manager().getBuildingUpgradeExpectPercent(_selected, gold));
  // Compared as the player would read them: when the gold isn't enough to move the level or a
  // whole percent, he gets a notice and nothing is spent.
  if (then == now) {
    PopupDefault::showNotice("t_ui_tamrin_town_upgrade_error");
    return;
  }
  // All of it goes.
  const std::string question =
      ui::text("t_ui_msg_buy", TovUtils::convertNumberToShort(gold) + " " + ui::text("t_ui_currency_gold"));
  PopupDefault::ask(manager().getTownName(_selected), question + "\n" + now + " -> " + then,
                    whileAlive(this, [this] { onClickBuildingUpgrade(); }));
}

void UILayoutTown::onClickBuildingUpgrade() {
  // The tower and the satellite pay their own price, while the other buildings are handed the
  // player's gold to invest.
  const E_BUY_RESULT result =
      _selected == satellite ? manager().onTownUpgradeSatellite()
      : _selected == tower   ? manager().onTownUpgradeTower()
                             : manager().onTownUpgrade(_selected, UserInfoMoney::getInstance()->getGold());
  // With other results nothing is redrawn and the view stays where it is.
  if (result != BUY_DONE) return;
  drawTownBG();
  // Redraws the picture above, and the next line the cells below, since a new level changes
  // storeys, rocket, prices and effects alike.
  drawProgress();
  drawUpgrade();
  // Comes last, when the pad already shows the new level. For the other buildings the view keeps
  // its place.
  if (_selected == satellite) onMoveSatellite();
}

void UILayoutTown::onClickSatelliteOpen() {
  if (!isComplete(tower)) return;
  // From now on the satellite's cell shows its row of levels, and drawTown lets the arrows appear.
  manager().setSatelliteTutorial(1);
  manager().saveData();
  constexpr const char* dialog = "TAMRIN_TOWN_EXPANSION";
  // The dialog is shown only if isViewDialog doesn't report it yet; the opening itself doesn't
  // depend on it.
  if (DialogManager* dialogs = DialogManager::getInstance(); !dialogs->isViewDialog(dialog))
    dialogs->showDialog(dialog);
  drawUpgrade();
  // The jump ends in drawTown, which brings up the arrow back to the buildings without a redraw of
  // the whole progress.
  onMoveSatellite();
}
