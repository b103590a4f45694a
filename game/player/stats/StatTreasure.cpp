/*
 * Draws the page in three blocks: large boxes at the top, a grid of artifact chains in the middle,
 * and a grid of everything else that has a level below. init looks up the best artifact of each
 * chain first, because the top and the middle block both read _best. While the infinite artifacts
 * are active they take over the top boxes, and the middle grid no longer marks a best piece. For
 * the lower block, small functions turn each kind of thing into an Item, so that initBottom can
 * draw them all alike.
 */
#include "game/player/stats/StatTreasure.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/CText.h"
#include "game/ui/OutlinedLabel.h"

namespace {

using ModelInfo::InfoArtifact;

// The first artifact of each chain.
constexpr std::array<E_ARTIFACT, 5> chains = {1, 3, 4, 8, 12};
// The opacity of cells and icons that the player has not reached.
constexpr uint8_t outOfReach = 100;

// Collects the artifacts whose type fits, in rising order of number; numbers without a row in the
// table are skipped. Callers rely on this order, since they use an artifact's position in the
// list. The test is a plain function pointer, so a lambda passed here cannot capture anything.
std::vector<const InfoArtifact*> artifacts(bool (*fits)(E_ARTIFACT_TYPE type)) {
  std::vector<const InfoArtifact*> found;
  for (E_ARTIFACT idx = 1; idx <= lastArtifact; ++idx) {
    const InfoArtifact* artifact = GameData::getInstance()->GetArtifactInfo(idx);
    if (artifact && fits(artifact->type)) found.push_back(artifact);
  }
  return found;
}

// One of the large boxes at the top, which stand in a row.
Sprite* addBox(Node* page, size_t place, int picture) {
  Sprite* box = Sprite::create(TovUtils::format("Assets/ui/stat/stat_box_%d.png", picture));
  const float x = (box->width() + 35) * static_cast<float>(place) + page->width() * 0.04f;
  return ui::put(page, box, {x, page->height() * 0.69f}, {0, 1});
}

// --- The lower block -------------------------------------------------------------------------------------

// Something that has a level; at 0 it looks dark.
struct Item {
  std::string icon;
  // For stones this is the count, so that owning none darkens them just as level 0 does.
  int level = 0;
  std::string text;
  // Moves a large picture into the middle.
  Vec2 offset{};
  float scale = 1;
};

std::string levelText(int level) {
  return "Lv." + TovUtils::convertNumberToShort(std::to_string(level));
}

Item itemOf(E_PLACE place, const InfoArtifact* artifact) {
  const int level = UserInfo::getInstance()->getArtifactLevel(place, artifact->idx);
  // A levelMax of 0 means that there is no limit, so such an artifact keeps showing its level and
  // never "MAX".
  const bool isMax = artifact->levelMax > 0 && level >= artifact->levelMax;
  // These two are drawn for larger places.
  const float scale =
      artifact->idx == artifact::deathBlowChance || artifact->idx == artifact::deathBlowDamage ? 0.5f : 1;
  return {artifact->iconPath, level, isMax ? "MAX" : levelText(level), {}, scale};
}

Item building(E_TOWN number) {
  const auto* town = TownManager::getInstance();
  const int level = town->getTownLevel(number);
  const float left = number == TownManager::APARTMENT ? -8 : number == TownManager::VILLA ? -3 : 0;
  const bool isMax = level >= town->getTownLevelMax(number);
  const std::string text = isMax ? "MAX" : ui::text("t_ui_town_floor", level);
  return {town->getTownPathIcon(number), level, text, {left, 0}};
}

Item stone(E_ENCHANT_STONE number) {
  const int count = UserInfo::getInstance()->getEnchantStoneCount(0, number);
  return {GameData::getInstance()->GetEnchantStonePath(number), count, "x" + std::to_string(count)};
}

Item raidJewel() {
  const int level = UserInfo::getInstance()->getTamringiokLevel();
  const bool isMax = level >= GameData::getInstance()->GetTamringiokMaxLevel();
  const std::string text = isMax ? "MAX" : TovUtils::format("Lv.%d", level);
  return {"Assets/ui/raid/icon_energyblast.png", level, text, {-30, 25}};
}

Item petItem(E_PLACE place, E_PET number) {
  const auto* pets = PetManager::getInstance();
  const int level = UserInfo::getInstance()->getPetLevel(place, number);
  const int reinforced = UserInfo::getInstance()->getPetReinforceLevel(place, number);
  const bool isMax = level >= pets->getPetMaxLevel(place, number, 1);
  // The number in brackets is the reinforcement, which stays visible at the top level: level 12
  // reinforced 3 times reads "Lv.12(3)", and later "MAX(3)".
  const std::string text =
      isMax ? TovUtils::format("MAX(%d)", reinforced) : TovUtils::format("Lv.%d(%d)", level, reinforced);
  return {pets->getPetImagePath(place, number), level, text, {-10, 7}};
}

Item relic(E_PLACE place, E_RELIC number) {
  const int level = UserInfo::getInstance()->getRelicLevel(place, number);
  const bool isMax = level >= GameData::getInstance()->GetRelicMaxLevel(number);
  const std::string icon = TovUtils::format("Assets/icon_artifact/relic_%d.png", number);
  return {icon, level, isMax ? "MAX" : levelText(level)};
}

// The order of the calls is the order on the page. The special artifacts are cut by position into
// the first 10, the next 2 and the rest, with the other kinds between them.
std::vector<Item> allItems(E_PLACE place) {
  constexpr E_ARTIFACT lastShown = 104;
  const auto specials = artifacts([](E_ARTIFACT_TYPE type) { return type == 0; });
  std::vector<Item> items;
  const auto addSpecials = [&](size_t first, size_t end) {
    // The end is held to the length of the list, so a short table just gives fewer items. Numbers
    // above lastShown are left out but still count as positions.
    for (size_t i = first; i < std::min(end, specials.size()); ++i) {
      if (specials[i]->idx <= lastShown) items.push_back(itemOf(place, specials[i]));
    }
  };
  addSpecials(0, 10);
  for (E_TOWN i = TownManager::TOWER; i <= TownManager::SATELLITE; ++i) items.push_back(building(i));
  for (E_ENCHANT_STONE i = 1; i <= 4; ++i) items.push_back(stone(i));
  items.push_back(raidJewel());
  for (E_PET i = pet::firstNormal; i <= pet::lastNormal; ++i) items.push_back(petItem(place, i));
  addSpecials(10, 12);
  for (E_RELIC i = 1; i <= 9; ++i) items.push_back(relic(place, i));
  addSpecials(12, specials.size());
  return items;
}

}  // namespace

bool StatTreasure::init(E_PLACE place) {
  if (!StatPage::init()) return false;
  _place = place;
  // This must come before the drawing, which takes the top boxes and the reached generations from
  // _best.
  for (size_t i = 0; i < chains.size(); ++i)
    _best[i] = UserInfo::getInstance()->getHighArtifactInfo(place, chains[i]);
  initHighestTreasure();
  initTreasure();
  initBottom();
  return true;
}

void StatTreasure::initHighestTreasure() {
  Sprite* plate = Sprite::create("Assets/ui_common/base_text_1_3.png");
  ui::put(_content, plate, {_content->width() * 0.5f, _content->height() * 0.72f});
  ui::put(plate, ui::label(ui::text("t_ui_menu_stat_treasure"), {.size = 28, .color = ui::gold}),
          {plate->width() / 2, plate->height() / 2});

  if (InfiniteArtifactManager::getInstance()->isActive()) {
    initInfinite();
  } else {
    initBest();
  }
}

// Shows the artifacts of the current grade, one box for each, all with the same box picture.
void StatTreasure::initInfinite() {
  const auto* manager = InfiniteArtifactManager::getInstance();
  const Vector<InfiniteArtifactInfo*> grade = manager->getInfiniteArtiInfoFromGrade(manager->getCurGrade());
  for (size_t i = 0; i < grade.size(); ++i) {
    Sprite* box = addBox(_content, i, 6);
    const Vec2 middle(box->width() / 2, box->height() / 2);
    ui::put(box, infinite::rays(0.8f), middle);
    Sprite* icon = Sprite::create(infinite::iconPath(grade[i]->getType()));
    icon->setScale(0.7f);
    ui::put(box, icon, middle + Vec2(0, 5));
    const ui::Look look{.size = 20, .font = fonts::number};
    ui::put(box, ui::label(std::to_string(grade[i]->getGrade()), look), {middle.x, box->height() - 17});
    ui::put(box, ui::label("Lv." + std::to_string(grade[i]->getCurLv()), look), {middle.x, 23.5f});
  }
}

void StatTreasure::initBest() {
  const ui::Look large{.size = 26, .color = ui::yellow, .font = fonts::number};
  const ui::Look small{.size = 20, .color = ui::yellow, .font = fonts::number};
  for (size_t i = 0; i < _best.size(); ++i) {
    const InfoArtifact* artifact = _best[i];
    // A chain without a best artifact leaves a gap, since the other boxes keep the place and the
    // picture of their own chain.
    if (!artifact) continue;
    const int level = UserInfo::getInstance()->getArtifactLevel(_place, artifact->idx);
    Sprite* box = addBox(_content, i, static_cast<int>(i) + 1);
    const Size size = box->contentSize();
    ui::put(box, Sprite::create(artifact->iconPath), {size.width / 2, size.height * 2 / 3});
    ui::put(box, ui::label(std::to_string(artifact->generation), large), {size.width - 8, size.height - 17},
            {1, 0.5f});
    ui::put(box, ui::label("Lv." + std::to_string(level), small), {size.width / 2, 15});
  }
}

// A row for each chain, with its generations from left to right.
void StatTreasure::initTreasure() {
  // 75 cells make 15 columns for the 5 chains.
  constexpr size_t cells = 75;
  const bool isInfinite = InfiniteArtifactManager::getInstance()->isActive();
  const auto list = artifacts([](E_ARTIFACT_TYPE type) {
    return type != artifact::chain::none && type != artifact::chain::discount;
  });
  for (size_t i = 0; i < cells; ++i) {
    // The list is dealt out column by column: cell 7 is row 2 of column 1. This holds only while
    // the table names the chains in turn, in the order of the chains array; otherwise a piece
    // would stand in another chain's row and be measured against the wrong best.
    const size_t row = i % chains.size();
    const InfoArtifact* artifact = i < list.size() ? list[i] : nullptr;
    const InfoArtifact* best = _best[row];
    // The pointers are compared, so both lookups have to return the same object for an artifact.
    const bool isBest = artifact && artifact == best && !isInfinite;
    // Within a chain a higher number is a later generation, so everything up to the best counts as
    // reached. Without a best the whole row stays faint.
    const bool isReached = artifact && best && artifact->idx <= best->idx;

    Sprite* cell = Sprite::create(isBest ? "Assets/ui/stat/box_3_2.png" : "Assets/ui/stat/box_3.png");
    cell->setScale(0.55f);
    // Taken after the scaling, so that the steps between cells follow the size on the page.
    const Size size = cell->boundingBox().size();
    const Vec2 position((size.width + 2) * static_cast<float>(i / chains.size()) + _content->width() * 0.04f,
                        _content->height() * 0.55f - (size.height + 20) * static_cast<float>(row));
    ui::put(_content, cell, position, {0, 1});
    if (!isReached) cell->setOpacity(outOfReach);
    // Cells beyond the end of the list stay as empty boxes and keep the grid whole.
    if (!artifact) continue;
    Sprite* icon = Sprite::create(artifact->iconPath);
    icon->setScale(0.9f);
    if (!isReached) icon->setOpacity(outOfReach);
    // The position is in the cell's own unscaled measure, while size is already scaled by 0.55.
    // The factor 1.4 therefore puts the icon's top at 0.77 of the cell's height, and 0.35 puts its
    // left edge at about 0.19 of the width.
    ui::put(cell, icon, {size.width * 0.35f, size.height * 1.4f}, {0, 1});
  }
}

void StatTreasure::initBottom() {
  constexpr size_t columns = 10;
  const std::vector<Item> items = allItems(_place);
  for (size_t i = 0; i < items.size(); ++i) {
    const Item& item = items[i];
    Sprite* cell = Sprite::create("Assets/ui/stat/box_1.png");
    cell->setScale(0.8f);
    const Size size = cell->boundingBox().size();
    // Rows fill from left to right, ten to a row: item 23 stands in column 3 of row 2.
    const Vec2 position((size.width + 5) * static_cast<float>(i % columns) + _content->width() * 0.045f,
                        _content->height() * 0.3f - (size.height + 2) * static_cast<float>(i / columns));
    ui::put(_content, cell, position, {0, 1});

    Sprite* icon = Sprite::create(item.icon);
    icon->setScale(item.scale);
    if (item.level == 0) icon->setColor({50, 50, 50});
    // As size includes the scale of 0.8, the icon's top left corner lies at 0.16 of the cell's
    // width and 0.88 of its height before the item's offset is added.
    ui::put(cell, icon, item.offset + Vec2(size.width * 0.2f, size.height * 1.1f), {0, 1});
    // Added after the icon, so that the text lies over a picture that reaches down to it.
    CText* text = ui::outlinedLabel(item.text, {.size = 17, .color = {231, 164, 48}});
    text->enableBold();
    ui::put(cell, text, {cell->width() / 2, cell->height() * 0.125f});
  }
}
