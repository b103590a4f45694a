/*
 * Shows the monsters as a page of the book: a range of floors decides what the grid holds, the
 * selected monster stands on top with its souls and effects, and the bonus of the collection lies
 * at the bottom. The level and souls of a monster are read anew through Souls at each drawing, so
 * whatever changes them must redraw the parts that show them. _range and _selected hold what the
 * player is looking at, and setMonster() brings the second in line with the first. Raising a level
 * and trading for souls both end in drawInfo() and drawList().
 */
#include "game/expedition/book/LayerDexMonster.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/expedition/book/DexViews.h"
#include "game/expedition/book/PopupTamrinSoulChange.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/stage/actors/MonsterPictures.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/LevelFlash.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/lists/UIComboBox.h"

namespace {

// The first level shows the monster, the second its name, and the last what it is like.
constexpr int namedLevel = 2, lastLevel = 3;
// The reward for raising a monster by one level. drawLevelButton() announces it and onClickLevel()
// pays it.
constexpr int gemsForLevel = 100;

constexpr Size infoSize{693, dex::topHeight};
// The middles of the picture and of the sheet.
constexpr float pictureX = 0.25f * infoSize.width, sheetX = 0.75f * infoSize.width;
constexpr Rgb textColor{61, 35, 32}, effectColor{131, 103, 74};

Node* pictureOf(int monster, int level, float scale) {
  Node* picture = ui::pixelArt(monster_pictures::normal(monster, false), scale);
  // At level 0 the monster is there but dark; from level 1 on it has its colours.
  if (level == 0) dex::darken(picture);
  return picture;
}

std::string backgroundOf(int firstFloor) {
  // The division drops the rest, and the result is at least 1: floors 1 to 199 give 0001, floors
  // 200 to 299 give 0002, and floor 301 gives 0003.
  return TovUtils::format("Assets/ui/tamrindex/book_bg_%04d.png", std::max(firstFloor / 100, 1));
}

}  // namespace

// Souls are never spent: each level counts those beyond what the levels below it needed.
struct LayerDexMonster::Souls {
  // Negative levels and soul counts are taken as 0. For example, if level 1 took 5 souls and level
  // 2 asks for 10 more, a monster at level 1 with 8 souls has a progress of 8 - 5 = 3 out of 10.
  explicit Souls(int monster)
      : level(std::max(UserInfo::getInstance()->getMonsterSoulLevel(monster), 0)),
        needed(GameData::getInstance()->getMonsterSoulLevelRequir(level)),
        progress(std::max(UserInfo::getInstance()->getMonsterSoul(monster), 0) -
                 GameData::getInstance()->getMonsterSoulLevelRequirTotal(level)) {}
  // At the last level this is false however many souls there are, so the level can't be raised
  // beyond it.
  bool areEnough() const { return level < lastLevel && progress >= needed; }

  // It must stay the first member: members are initialised in the order of their declaration, and
  // the other two are computed from this one.
  int level;
  int needed;
  int progress;
};

bool LayerDexMonster::init(Size size) {
  if (!initPage(size)) return false;
  // The order matters. uiInfo() offers the labels of the ranges and setMonster() reads the chosen
  // one, so the ranges come first; uiInfo() also makes the _info that setMonster() has drawInfo()
  // fill.
  setFloor();
  _bottom = addBottomAndList();
  uiInfo();
  setMonster();
  uiBottom();
  return true;
}

// --- Ranges of floors ---------------------------------------------------------------------------

void LayerDexMonster::setFloor() {
  const auto regions = monster_pictures::regions();
  // The first range spans all regions, from monster 1 to the last one of the last region. There
  // must be at least one region, since back() needs an element.
  _ranges = {{"ALL", 1, regions.back().lastMonster, backgroundOf(1)}};
  int floorBefore = 0;
  for (const monster_pictures::Region& region : regions) {
    const int first = floorBefore + 1;
    // The last range is left open at its end. If the first two of three regions end at floors 100
    // and 200, the labels are "1~100", "101~200" and "201~". The last region is recognised by its
    // address, which works only because the loop goes by reference and not by copy.
    const std::string last = &region == &regions.back() ? "" : std::to_string(region.lastFloor);
    _ranges.push_back(
        {std::to_string(first) + "~" + last, region.firstMonster, region.lastMonster, backgroundOf(first)});
    floorBefore = region.lastFloor;
  }
}

void LayerDexMonster::setMonster() {
  const Range& range = _ranges[_range];
  // The selection moves to the first monster of the range, so that the one on top is also in the
  // grid.
  _selected = range.firstMonster;
  drawInfo();
  setEntries(range.firstMonster, range.lastMonster);
}

void LayerDexMonster::callbackFloor(const std::string& label) {
  // The chooser gives back a label, not an index, so the labels have to differ; of two equal ones
  // the first would be taken. An unknown label leads to "ALL" at index 0.
  const auto found =
      std::find_if(_ranges.begin(), _ranges.end(), [&](const Range& range) { return range.label == label; });
  _range = found == _ranges.end() ? 0 : found - _ranges.begin();
  setMonster();
}

// --- The selected monster -----------------------------------------------------------------------

void LayerDexMonster::uiInfo() {
  Node* top = addTop(infoSize.width);
  ui::put(top, Sprite::create("Assets/ui/tamrindex/book_bg3_1.png"), ui::middle(top));
  // All that depends on the selected monster goes in here, so drawInfo() can empty it without
  // touching the sheet behind it or the chooser of floors.
  _info = ui::put(top, ui::group(infoSize), {});

  std::vector<Value> labels;
  for (const Range& range : _ranges) labels.emplace_back(range.label);
  auto* chooser = UIComboBox::create(labels, UIComboBox::BELOW, "Assets/ui/tamrindex/book_floors_1_1.png",
                                     "Assets/ui/tamrindex/book_floors_1_2.png");
  constexpr const char* arrow = "Assets/ui/tamrindex/book_floors_btn1_1.png";
  chooser->setIconArrow(arrow, arrow);
  chooser->setTextListFont(fonts::normal, 22, Rgb::white);
  chooser->setDataSelect(_ranges[_range].label);
  chooser->setCallbackSelect([this](const std::string& label) { callbackFloor(label); });
  ui::put(top, chooser, {sheetX, 62})->setName("FLOORS");
}

void LayerDexMonster::drawInfo() {
  _info->removeAll();
  // Read once and handed to the parts below, so that button, bar and texts agree.
  const Souls souls(_selected);
  ui::put(_info, ui::pixelArt(_ranges[_range].background, 3), {pictureX, infoSize.height / 2});
  ui::put(_info, pictureOf(_selected, souls.level, 3), {pictureX, 64}, {0.5f, 0});
  drawLevelButton(souls);
  drawProgress(souls);
  drawTexts(souls.level);
  drawEffects(souls.level);
}

void LayerDexMonster::drawLevelButton(const Souls& souls) {
  const Vec2 place(pictureX, infoSize.height - 50);
  // Nothing is left to raise, so the stamp takes the place of the button.
  if (souls.level == lastLevel) {
    ui::put(_info, Sprite::create(dex::stamp), place)->setName("STAMP");
    return;
  }
  Node* button = ui::put(ui::addMenu(_info),
                         dex::levelButton(souls.areEnough(), [this](Ref*) { onClickLevel(); }), place);
  // Until there are enough souls the button is dark, and the reward isn't announced.
  if (!souls.areEnough()) return;
  Node* plate = ui::put(button, Sprite::create("Assets/ui_common/base_text_1_5.png"),
                        {button->width() / 2, -10}, {0.5f, 1});
  ui::put(plate, ui::amount(E_ITEMS::GEM, gemsForLevel, {.textSize = 20}), ui::middle(plate));
}

void LayerDexMonster::drawProgress(const Souls& souls) {
  Node* bar =
      ui::put(_info, Sprite::create("Assets/ui/tamrindex/book_collect_progress_bar2_1.png"), {pictureX, 36});
  // When nothing is needed, the division is left out and the bar stays empty. Otherwise 2 of 3
  // souls give 66, as the percent is rounded down.
  ui::addFill(bar, "Assets/ui/tamrindex/book_collect_progress_bar2_2.png",
              souls.needed > 0 ? std::floor(100.0f * souls.progress / souls.needed) : 0);
  const std::string count = TovUtils::format("%d/%d", souls.progress, souls.needed);
  ui::put(bar, ui::outlinedLabel(count, {.size = 18}), ui::middle(bar))->setName("SOULS");
  ui::put(bar, Sprite::create("Assets/ui/tamrindex/icon_essence_1.png"), {0, bar->height() / 2});
}

void LayerDexMonster::drawTexts(int level) {
  const std::string name =
      level < namedLevel ? "???" : ui::text(TovUtils::format("t_ui_tamrindex_monster_title_%d", _selected));
  const std::string key = level < lastLevel
                              ? "t_ui_tamrindex_msg_3"
                              : TovUtils::format("t_ui_tamrindex_monster_contents_%d", _selected);
  // The name stands on this point and the description hangs from it, so the two meet at a height
  // of 400 - 80 = 320 whatever their own heights.
  const Vec2 between(sheetX, infoSize.height - 80);
  ui::put(_info,
          ui::label(std::to_string(_selected) + ". " + name,
                    {.size = 26, .color = textColor, .box = {270, 40}, .wraps = false}),
          between, {0.5f, 0});
  ui::put(
      _info,
      ui::label(ui::text(key), {.size = 20, .color = textColor, .box = {270, 105}, .vertical = Align::start}),
      between, {0.5f, 1});
}

// The effect of a level takes the place of the one before.
void LayerDexMonster::drawEffects(int level) {
  // The lines lie at 185, 153 and 121. At level 2 the first is struck through, the second is white
  // on a highlight, and the third is plain; at level 0 all three are plain.
  for (int line = 1; line <= lastLevel; ++line) {
    const Vec2 place(sheetX, 185 - 32.0f * (line - 1));
    // Put in before the label, so that it lies behind the text.
    if (line == level) ui::put(_info, Sprite::create("Assets/ui/tamrindex/book_effect_on.png"), place);
    const std::string effect =
        SafeFormat::fill("LV.%d : %s", line, ui::text("t_ui_tamrindex_effect_weapon", line));
    Node* label = ui::put(
        _info, ui::label(effect, {.size = 18, .color = line == level ? Rgb::white : effectColor}), place);
    if (line < level) {
      auto* stroke =
          ColorLayer::create(Rgba(effectColor.r, effectColor.g, effectColor.b, 255), {label->width(), 2});
      ui::put(label, stroke, {0, label->height() / 2 - 2});
    }
  }
}

void LayerDexMonster::onClickLevel() {
  // This keeps the state from before the press, which the last line of the method relies on.
  const Souls souls(_selected);
  if (!souls.areEnough()) return;
  // This has to come before the redraws, because they read the level from UserInfo again.
  UserInfo::getInstance()->addMonsterSoulLevel(_selected);
  drawInfo();
  drawList();
  ui::addLevelFlash(uiBottom());
  ItemsManager::getInstance()->setReward(E_ITEMS::GEM, 0, gemsForLevel, true);
  // souls still holds the old level, so level + 1 is the one just reached: going from 1 to 2 logs
  // m_pedia_monup_002.
  TovAnalyticsManager::LogEvent(TovUtils::format("m_pedia_monup_%03d", souls.level + 1), false);
}

// --- The collection -----------------------------------------------------------------------------

Node* LayerDexMonster::createEntry(int monster) {
  const Souls souls(monster);
  const bool isComplete = souls.level == lastLevel;
  Node* entry = ui::group(dex::entrySize);
  Node* box = dex::addBox(
      entry, isComplete ? "Assets/ui/tamrindex/box_collect.png" : "Assets/ui_common/box_quest.png");
  ui::put(box, pictureOf(monster, souls.level, 2), {box->width() / 2, 4}, {0.5f, 0});
  dex::addNumber(entry, monster);
  // There is no badge for level 0.
  if (souls.level > 0) {
    ui::put(entry, Sprite::create(SafeFormat::fill("Assets/ui/tamrindex/box_lv_%d.png", souls.level)),
            {entry->width() - 4, entry->height() - 4}, {1, 1});
  }
  // A complete monster has no next level to count towards, so a mark stands where the others have
  // their bar.
  if (isComplete) {
    dex::addMark(entry, "Assets/ui/tamrindex/book_collect_on_2.png");
  } else {
    dex::addProgress(entry, souls.progress, souls.needed);
  }
  return entry;
}

void LayerDexMonster::uiHeader() {
  constexpr Size buttonSize{156, 84};
  Node* header = dex::addHeader(_bottom);
  const ui::Look look{.size = 20,
                      .box = {header->width() - buttonSize.width - 30, 36},
                      .horizontal = Align::start,
                      .wraps = false};
  ui::put(header, ui::label(ui::text("t_ui_tamrindex_msg_1"), look), {20, 0.27f * header->height()},
          {0, 0.5f});
  ui::put(header, UICurrency::create({E_ITEMS::MONSTER_SOUL_PIECE}, {300, 40}), {12, 0.7f * header->height()},
          {0, 0.5f});
  auto* trade = ui::wideButton("Assets/ui_common/btn_1_1_on.png", buttonSize, ui::text("t_ui_prison_msg_35"),
                               [this](Ref*) { onClickSoulChange(); });
  ui::put(ui::addMenu(header), trade, {header->width() - 3, header->height() / 2}, {1, 0.5f})
      ->setName("SOUL_TRADE");
}

Node* LayerDexMonster::uiBottom() {
  // This empties the header as well, so uiHeader() has to run each time.
  _bottom->removeAll();
  uiHeader();
  // A monster counts for the steps below its level too.
  const UserInfo* user = UserInfo::getInstance();
  // If 150 monsters are at level 3, 20 at level 2 and 10 at level 1, the counts are 150, 170 and
  // 180, and all three steps are reached.
  const int third = user->getMonsterSoulLevel3Count();
  const int second = third + user->getMonsterSoulLevel2Count();
  const int first = second + user->getMonsterSoulLevel1Count();
  // As on the page of weapons, the percents here are only text for the arrows, and the total is
  // worked out by GameData.
  return dex::addSteps(
      _bottom,
      {{"LV1. 50↑", 100, first >= 50}, {"LV2. 100↑", 200, second >= 100}, {"LV3. 150↑", 300, third >= 150}},
      GameData::getInstance()->GetDexMonsterEffect(true));
}

void LayerDexMonster::onClickSoulChange() {
  auto* popup = PopupTamrinSoulChange::create();
  // The page may be closed before the popup reports back, hence whileAlive.
  popup->setCallbackResult(whileAlive(this, [this] { callbackSoulChange(); }));
  popup->show();
}

void LayerDexMonster::callbackSoulChange() {
  // New souls can fill the bar and light the button of the selected monster, and they can change
  // the bars in the grid. The bonus at the bottom depends on levels alone, so it isn't drawn
  // again.
  drawInfo();
  drawList();
}
