/*
 * Lists the relic collections with their conditions, bonus and rewards, and lets the player
 * collect those that are ready. reloadList is the centre: it takes the collections from the
 * manager, sorts them, then redraws the summary and the table, whose cells index the sorted list.
 * It runs first in init with what the manager already holds, again when the answer to onEnter's
 * request arrives, and after a successful collect. A failed request shows its notice and closes
 * the popup.
 */
#include "game/relics/list/PopupAdventureRelicCollect.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureRelic.h"
#include "game/relics/InfoAdventureRelicCollect.h"
#include "game/relics/RelicViews.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

using Collection = InfoAdventureRelicCollect;

// A row is 130 high in a cell of 145, which leaves 15 between rows.
constexpr float topHeight = 180, cellHeight = 145;
constexpr Size rowSize{718, 130};
// The middles of the three columns.
constexpr float conditionsX = 155, rewardsX = 460, stateX = 644;
// Slots 64 wide at steps of 70 stand 6 apart.
constexpr float slotSide = 64, slotStep = 70;
constexpr Rgb unlit{90, 90, 90};

// Ready collections come first, then the lower number, because false sorts before true. Ready 7
// and 9 with unready 2 and 3 give 7, 9, 2, 3.
bool sortCondition(const Collection* a, const Collection* b) {
  return std::pair(!a->isReady(), a->getIdx()) < std::pair(!b->isReady(), b->getIdx());
}

// Slots side by side, which scroll when they are more than the width holds. A null slot stays empty.
Node* strip(const std::vector<Node*>& slots, float maxWidth) {
  // The last slot needs no gap after it: 4 slots take 4 * 70 - 6 = 274 and fit the conditions'
  // 280, while 5 take 344 and scroll. With no slots the sum would be -6, so it is held at 0.
  const Size size(std::max(slots.size() * slotStep - (slotStep - slotSide), 0.f), slotSide);
  Node* content = ui::group(size);
  for (size_t i = 0; i < slots.size(); ++i) {
    // The place counts on past a null slot, so the gap stays and the later slots do not move up.
    if (slots[i]) ui::put(content, slots[i], {i * slotStep + slotSide / 2, slotSide / 2});
  }
  if (size.width <= maxWidth) return content;
  ScrollView* view = ScrollView::create({maxWidth, slotSide}, content);
  view->setDirection(ScrollDirection::horizontal);
  view->setBounces(false);
  return view;
}

Node* conditionSlot(Collection::Condition condition) {
  // A condition whose relic the manager does not know gives null, which strip shows as a gap.
  const InfoAdventureRelic* relic = AdventureRelicManager::getInstance()->getInfoRelic(condition.relic);
  if (!relic) return nullptr;
  NineSlice* box = relicViews::gradeBox(*relic, slotSide);
  Sprite* picture = ui::put(box, relicViews::picture(*relic, 44), {slotSide / 2, slotSide / 2 + 7});
  // The relic's level must reach the one asked for: for level 5, a relic at 4 is darkened and one
  // at 5 gets the frame.
  if (relic->getCurrentLv() < condition.level) {
    box->setColor(unlit);
    picture->setColor(unlit);
  } else {
    ui::put(box, NineSlice::create("Assets/ui_common/box_item_1_1.png", {}, box->contentSize()),
            ui::middle(box));
  }
  CText* level = ui::outlinedLabel(TovUtils::format("Lv.%02d", condition.level), {.size = 16});
  ui::put(box, level, {slotSide / 2, 12});
  return box;
}

void uiConditions(Node* row, const Collection& collection) {
  const std::string name =
      ui::text(TovUtils::format("t_ui_advt_relic_collection_name_%d", collection.getIdx()));
  ui::put(row, ui::label(name, {.size = 22, .box = {335, 40}, .horizontal = Align::start, .wraps = false}),
          {15, 102}, {0, 0.5f});
  std::vector<Node*> slots;
  for (const Collection::Condition& condition : collection.getListCondition())
    slots.push_back(conditionSlot(condition));
  ui::put(row, strip(slots, 280), {15, 14});
}

void uiRewards(Node* row, const Collection& collection) {
  // Active is tested first, so gold wins over white where both would hold.
  const Rgb color = collection.isActive() ? ui::gold : collection.isReward() ? Rgb::white : relicViews::grey;
  const std::string bonus = relicViews::bonusText(relicViews::propertyName(collection.getType()),
                                                  collection.getType(), collection.getAbilityEffect());
  ui::put(row, ui::label(bonus, {.size = 20, .color = color, .box = {210, 40}, .wraps = false}),
          {rewardsX, 102});

  std::vector<Node*> slots;
  for (const InfoItems* item : collection.getListReward()) {
    Node* slot =
        ui::itemBox(item, {.size = {slotSide, slotSide}, .iconSide = 38, .countSize = 16, .countHeight = 12});
    if (collection.isActive()) relicViews::addShade(slot);
    slots.push_back(slot);
  }
  Node* rewards = strip(slots, 205);
  // Here x is the strip's left edge, so half its width is taken off to centre it in the column: 3
  // slots are 204 wide and start at 460 - 102 = 358. Width is read from the strip because a
  // scrolling one is only 205 wide.
  ui::put(row, rewards, {rewardsX - rewards->width() / 2, 14});
}

}  // namespace

PopupAdventureRelicCollect::PopupAdventureRelicCollect() = default;
PopupAdventureRelicCollect::~PopupAdventureRelicCollect() = default;

bool PopupAdventureRelicCollect::init() {
  if (!initFrame({750, 1104}, ui::text("t_ui_advt_info_title_9"))) return false;
  // Title strip and top part are taken off the frame's height; in a frame 1104 high the table
  // begins at 924 less the strip.
  const float inner = _frame->width() - 10, tableTop = _frame->height() - titleStripHeight - topHeight;
  _top = ui::put(_frame, ui::group({inner, topHeight}), {5, tableTop});
  _table = relicViews::addTable(_frame, this, {inner, tableTop - 20}, {_frame->width() / 2, tableTop});
  reloadList();
  return true;
}

void PopupAdventureRelicCollect::onEnter() {
  GuildPopup::onEnter();
  // Asks anew whenever the popup enters, so the list drawn by init stands only until the answer.
  AdventureRelicManager::getInstance()->requestInfoRelicCollect(
      PopupLoading::whenAnswered(this, &PopupAdventureRelicCollect::callbackInit));
}

void PopupAdventureRelicCollect::callbackInit(bool succeeded, int code) {
  if (succeeded) return reloadList();
  guild::showRelicFailure(code);
  hide();
}

void PopupAdventureRelicCollect::reloadList() {
  _collections = AdventureRelicManager::getInstance()->getListCollect();
  // Sorted on each reload because collecting changes which ones are ready. The list has to be in
  // place before the table reloads, as tableCellAtIndex reads it by position.
  std::sort(_collections.begin(), _collections.end(), sortCondition);
  uiTop();
  _table->reload();
}

void PopupAdventureRelicCollect::uiTop() {
  _top->removeAll();
  const float middle = _top->width() / 2;
  Node* summary = NineSlice::create("Assets/ui_common/box_item.png", {}, {rowSize.width, 90});
  ui::put(_top, summary, {middle, 115});
  ui::put(summary,
          relicViews::collectionBonus(relicViews::propertyName(guildProperty::damage), 30,
                                      {rowSize.width - 20, 80}, Align::centre),
          ui::middle(summary));

  Node* headings = NineSlice::create("Assets/ui_common/box.png", {}, {rowSize.width, 50});
  ui::put(_top, headings, {middle, 5}, {0.5f, 0});
  // The headings' plate is as wide as a row and centred like it, so the same three x values line
  // up with the columns below. The first pair is spelled out to give the braced ones their type.
  for (const auto& [key, x] : {std::pair("t_ui_tamrindex_bottomtext_1", conditionsX),
                               {"t_ui_team_raid_reward_item", rewardsX},
                               {"t_ui_complete", stateX}})
    ui::put(headings, ui::label(ui::text(key), {.box = {140, 44}, .wraps = false}), {x, 25});
}

Size PopupAdventureRelicCollect::tableCellSizeForIndex(TableView* table, int) {
  return {table->width(), cellHeight};
}

TableViewCell* PopupAdventureRelicCollect::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  const Collection& collection = *_collections[index];
  const char* picture =
      collection.isActive() ? "Assets/ui_common/list_bg_s_2_2.png" : "Assets/ui_common/list_bg_s_2_1.png";
  Node* row = ui::put(cell, NineSlice::create(picture, {}, rowSize), {table->width() / 2, cellHeight / 2});
  // The golden text needs a dark ground.
  if (collection.isActive()) row->setColor(relicViews::grey);
  row->setName("COLLECTION_" + std::to_string(collection.getIdx()));
  uiConditions(row, collection);
  uiRewards(row, collection);
  uiState(row, collection);
  return cell;
}

// Draws a check for an active collection and a pulsing frame with a button for a ready one. The
// column stays empty when neither holds.
void PopupAdventureRelicCollect::uiState(Node* row, const Collection& collection) {
  const Vec2 place(stateX, rowSize.height / 2);
  if (collection.isActive()) ui::put(row, Sprite::create("Assets/ui_common/btn_check_01.png"), place);
  if (!collection.isReady()) return;
  // The handler keeps the number rather than the collection, so it does not depend on the list,
  // which is replaced and sorted again.
  const int idx = collection.getIdx();
  auto* button = ui::wideButton(
      "Assets/ui_common/revive_btn_no.png", {128, 80}, ui::text("t_ui_complete"),
      [this, idx](Ref*) { onClickCollect(idx); }, 25);
  button->setName("COLLECT_" + std::to_string(idx));
  ui::put(ui::addMenu(row), button, place);
  ui::put(row, NineSlice::create("Assets/ui_common/list_bg_s_2_0.png", {}, rowSize), ui::middle(row))
      ->run(action::forever(action::sequence(action::fadeOut(1), action::fadeIn(1))));
}

void PopupAdventureRelicCollect::onClickCollect(int collection) {
  AdventureRelicManager::getInstance()->requestRewardRelicCollect(
      PopupLoading::whenAnswered(this, &PopupAdventureRelicCollect::callbackCollect), collection);
}

void PopupAdventureRelicCollect::callbackCollect(bool, int code) {
  // Here the code decides, not the flag.
  if (code != guild::code::success) {
    guild::showRelicFailure(code);
    return hide();
  }
  SoundManager::SoundEffectStart("Sound/relic_rare.mp3");
  // The rewards may change the balances, so the currency views are told in the tutorial too.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // In the tutorial the wider ADVENTURE refresh is not sent; only the view that opened this popup
  // is brought up to date, if it gave a callback.
  if (!guild::isInTutorial()) {
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  } else if (_refreshOpener) {
    _refreshOpener();
  }
  // The sort then brings the collections that are still ready back to the top.
  reloadList();
}
