/*
 * Lays out the minerals as a grid of pressable cells in a titled box. For each mineral the
 * caller's needed() is asked once, and the cell compares that with what UserInfo holds at that
 * moment. The cells are therefore a snapshot: after a change of stock or prices the box has to be
 * built again. A press only passes the mineral on to the caller.
 */
#include "game/ui/trade/MineralPrices.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/LoadingBar.h"
#include "game/core/TovUtils.h"
#include "game/core/items/Minerals.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"

namespace {

const Size cellSize(112, 89);

std::string shortCount(int count) {
  return TovUtils::convertNumberToShort(std::to_string(count));
}

Node* mineralCell(E_MINERAL mineral, int needed) {
  const int owned = UserInfo::getInstance()->getMineMineralCount(mineral);
  Node* cell = ui::group(cellSize);
  const float middle = cellSize.width / 2;
  ui::put(cell, Sprite::create(GameData::getInstance()->GetMineMineralPath(mineral)), {middle, 24},
          {0.5f, 0});

  Sprite* bar = ui::put(cell, Sprite::create("Assets/ui/mine/week_weapon_bar1.png"), {middle, 0}, {0.5f, 0});
  bar->setScale(1.4f);
  // Without a need the bar stays empty, which also avoids a division by zero. Otherwise 30 owned
  // of 40 gives 75, and a surplus stops at 100.
  const double percent = needed > 0 ? std::clamp(100.0 * owned / needed, 0.0, 100.0) : 0;
  ui::put(bar, LoadingBar::create("Assets/ui/mine/week_weapon_bar2.png", static_cast<float>(percent)), {0, 0},
          {0, 0});
  const std::string count = needed > 0 ? shortCount(owned) + "/" + shortCount(needed) : "-";
  ui::put(cell, ui::label(count, {.size = 16}), {middle, 12});

  // A mineral that isn't needed can't be short, so a cell with "-" gets no marks. The frame and
  // signs are put in last, after the picture and the count.
  if (owned < needed) {
    ui::put(cell, NineSlice::create("Assets/ui_common/box_item_1_3.png", {}, cellSize), {0, 0}, {0, 0});
    ui::put(cell, Sprite::create("Assets/ui/exclamation_mark_icon_2.png"), {0, cellSize.height}, {0, 1});
    ui::put(cell, ui::moreMinerals(), {cellSize.width, cellSize.height}, {1, 1});
  }
  return cell;
}

}  // namespace

Node* ui::moreMinerals() {
  return Sprite::create("Assets/ui_common/plus_1.png");
}

Node* ui::mineralPrices(const std::function<int(E_MINERAL)>& needed,
                        const std::function<void(E_MINERAL)>& onClickMine) {
  NineSlice* box = NineSlice::create("Assets/ui_common/box.png", {}, {570, 350});
  const Vec2 heading(box->width() / 2, box->height() - 20);
  put(box, NineSlice::create("Tov/10x10.png", {}, {566, 36}), heading)->setColor({40, 49, 58});
  put(box, label(text("t_ui_equip_legend_meterial"), {.color = gold}), heading);

  constexpr int columns = 4;
  const Vec2 pitch(117, 94), topLeft(53, 295);
  Node* menu = addMenu(box);
  // Minerals are numbered from 1, hence the mineral - 1 below. Mineral 6 has index 5, so it comes
  // to column 1, row 1, and its top left corner to (53 + 117, 295 - 94) = (170, 201).
  for (E_MINERAL mineral = 1; mineral <= minerals::last; ++mineral) {
    const int column = (mineral - 1) % columns, row = (mineral - 1) / columns;
    const Vec2 offset(pitch.x * static_cast<float>(column), -pitch.y * static_cast<float>(row));
    // The callback keeps its own copy of onClickMine, since the reference may be gone by the time
    // of a press.
    auto* cell = TovNode::TovMenuItemSprite::create(mineralCell(mineral, needed(mineral)), nullptr,
                                                    [=](Ref*) { onClickMine(mineral); });
    put(menu, cell, topLeft + offset, {0, 1})->setName("MINERAL_" + std::to_string(mineral));
  }
  return box;
}
