/*
 * Lays out the costume table as a grid of boxes on the page's content. For one part after another
 * the pieces are picked out and put in order, cellOf turns a piece's position in that list into a
 * cell, and addPiece draws the box and icon there and marks what the player has. All of it is read
 * once during init, so a page that is already built does not follow later changes.
 */
#include "game/player/stats/StatCostume.h"

#include <algorithm>
#include <vector>

#include "engine/base/Text.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/InfoCostume.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"

namespace {

constexpr E_COSTUME jewel = CostumeManager::JEWEL;
constexpr E_COSTUME_IDX legend = CostumeManager::legend;

// Where a piece stands on the board.
struct Cell {
  int column;
  int row;
  // More points down, so that blocks stand apart.
  int gap;
};

Cell cellOf(const InfoCostume* costume, int place) {
  constexpr int columns = 13;
  constexpr int wearParts = CostumeManager::FOOT;
  const E_COSTUME part = costume->getType();
  const int block = place / columns;
  // The legends have the top row for themselves.
  if (costume->getIdx() == legend) return {part + 3, -1, -5};
  // Jewels start at row 15 and wrap after 13 pieces, so place 14 goes to column 1 of row 16.
  if (part == jewel) return {place % columns, 15 + block, 30};
  // Each block gives every wearable part a row of its own. Place 14 is column 1 of block 1, one
  // whole set of rows further down with a gap of 10; from block 3 on the gap stays at 30.
  return {place % columns, block * wearParts + part - 1, 10 * std::min(block, 3)};
}

}  // namespace

bool StatCostume::init() {
  if (!StatPage::init()) return false;
  initCostume();
  return true;
}

void StatCostume::initCostume() {
  const Vector<InfoCostume*> all = CostumeManager::getInstance()->getCostumeAll();
  for (E_COSTUME part = CostumeManager::HEAD; part <= jewel; ++part) {
    std::vector<InfoCostume*> pieces;
    std::copy_if(all.begin(), all.end(), std::back_inserter(pieces),
                 [part](const InfoCostume* costume) { return costume->getType() == part; });
    // The position after sorting is what cellOf turns into a column, so the order by number
    // decides where a piece stands.
    std::sort(pieces.begin(), pieces.end(),
              [](const InfoCostume* a, const InfoCostume* b) { return a->getIdx() < b->getIdx(); });
    // The legend leaves its place to the three honors behind it.
    if (part == jewel && pieces.size() >= 4) std::rotate(pieces.end() - 4, pieces.end() - 3, pieces.end());
    for (size_t i = 0; i < pieces.size(); ++i) addPiece(pieces[i], static_cast<int>(i));
  }
}

void StatCostume::addPiece(const InfoCostume* costume, int place) {
  constexpr float pitch = 52;
  const auto* costumes = CostumeManager::getInstance();
  const E_COSTUME part = costume->getType();
  const E_COSTUME_IDX number = costume->getIdx();
  const bool isHonor = part == jewel && honor::isHonor(number);
  const bool isSet = part != jewel && costumes->isExist(CostumeManager::SETITEM, number);

  const Cell cell = cellOf(costume, place);
  Sprite* box = Sprite::create(isSet ? "Assets/ui/stat/box_3_1.png" : "Assets/ui/stat/box_3.png");
  const float x = _content->width() * 0.03f + 10 + pitch * static_cast<float>(cell.column);
  const float y = _content->height() * 0.71f - pitch * static_cast<float>(cell.row) - box->height() / 2 -
                  static_cast<float>(cell.gap);
  box->setScale(0.65f);
  ui::put(_content, box, {x, y}, {0, 0.5f});
  const Vec2 middle(box->width() / 2, box->height() / 2);

  // Only 1001 and 1002 have a picture and level of their own; any other honor shares those of
  // 1003.
  const E_HONOR honor = number == 1001 || number == 1002 ? number : 1003;
  Sprite* icon = Sprite::create(isHonor ? text::format("Assets/icon_costume/jewel_%d.png", honor)
                                        : GameData::getInstance()->GetCostumeIconPath(part, number));
  // The scale divides by the icon's width, so it is worked out only for an icon that has a
  // picture.
  if (icon->hasPicture()) icon->setScale(box->boundingBox().width / icon->width());
  ui::put(box, icon, middle);

  const int level =
      isHonor ? UserInfo::getInstance()->getHonorLevel(honor) : costumes->getExist(part, number);
  // Level 0 means not owned: the icon goes grey and the cover is laid over it. Only honors show
  // their level as a number.
  if (level == 0) {
    icon->setColor({125, 125, 125});
    ui::put(box, Sprite::create("Assets/ui/stat/box_3_off.png"), middle);
  } else if (isHonor) {
    CText* label = ui::label(std::to_string(level), {.size = 15});
    label->enableBold();
    ui::put(box, label, {box->width() - 2, 2}, {1, 0});
  }
}
