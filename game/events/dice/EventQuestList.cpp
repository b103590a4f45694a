/*
 * Shows quests as a table: a fixed header above a scrolling list that uses this node as its
 * delegate. setQuests stores the quests and reloads the list, which then asks back for the number
 * of rows, their size and their content. init has to come first, because it creates the list that
 * setQuests reloads.
 */
#include "game/events/dice/EventQuestList.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/InfoQuest.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

using ModelInfo::InfoQuest;

namespace {

constexpr float headerHeight = 34, rowHeight = 80;
// The middles of the three columns.
constexpr float nameX = 125, progressX = 350, rewardX = 600;

Node* gaugeOf(const InfoQuest& quest) {
  Node* gauge = Sprite::create("Assets/ui/prison/quest_gauge_bg.png");
  ui::addFill(gauge, "Assets/ui/prison/quest_gauge_b.png", ui::percentDone(quest.count, quest.targetCount));
  // A finished quest shows a word in place of its numbers; an open one shows, for example, 4 / 10.
  const std::string text =
      quest.isDone ? ui::text("t_ui_complete") : SafeFormat::fill("%d / %d", quest.count, quest.targetCount);
  // The bar is too thin to hold it.
  ui::put(gauge, ui::label(text, {.size = 20}), {gauge->width() / 2, gauge->height()}, {0.5f, 0});
  return gauge;
}

// Only these four kinds show their count in the item's own colour; the rest stay white.
Rgb colorOfCount(const InfoItems& item) {
  for (const E_ITEMS kind : {E_ITEMS::KEY, E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL, E_ITEMS::POINT}) {
    if (item.getIdx() == static_cast<int>(kind)) return item.getColor();
  }
  return Rgb::white;
}

Node* rewardsOf(const InfoQuest& quest) {
  constexpr float pitch = 120;
  constexpr uint8_t faded = 100;
  // The group is as wide as its rewards, so the caller can centre it: two rewards make 240, which
  // around rewardX covers 480 to 720.
  Node* rewards = ui::group({pitch * quest.rewardItems.size(), rowHeight});
  float x = 0;
  for (const InfoItems* item : quest.rewardItems) {
    const ui::AmountLook look{
        .iconSide = 44, .textSize = 20, .color = colorOfCount(*item), .maxWidth = pitch};
    Node* amount = ui::amount(item->getPath(), item->getCountText(), look);
    ui::put(rewards, amount, {x, rowHeight / 2}, {0, 0.5f});
    // Fades only the amounts, so the mark added below keeps its full strength over them.
    if (quest.isDone) amount->setOpacity(faded);
    x += pitch;
  }
  if (quest.isDone)
    ui::put(rewards, Sprite::create("Assets/ui/prison/quest_complete.png"), ui::middle(rewards));
  return rewards;
}

}  // namespace

EventQuestList::EventQuestList() = default;
EventQuestList::~EventQuestList() = default;

bool EventQuestList::init(Size size) {
  if (!Node::init()) return false;
  setContentSize(size);
  Node* header =
      ui::put(this, NineSlice::create("Assets/ui/prison/list_top.png", {}, {size.width, headerHeight}),
              {0, size.height}, {0, 1});
  for (const auto& [key, x] :
       {std::pair{"t_ui_title", nameX}, {"t_ui_contents", progressX}, {"t_ui_reward", rewardX}})
    ui::put(header, ui::label(ui::text(key)), {x, headerHeight / 2});
  // The list takes the height left under the header, so the rows do not run beneath it. Until
  // setQuests is called it has no rows.
  _list = ui::put(this, CListView::create(this, {size.width, size.height - headerHeight}), {0, 0}, {0, 0});
  _list->setName("EVENT_QUESTS");
  return true;
}

void EventQuestList::setQuests(const Vector<InfoQuest*>& quests) {
  // Must be replaced before the reload, since the list reads the rows back from this member.
  _quests = quests;
  _list->reloadData();
}

Size EventQuestList::listviewCellSize(CListView*, int) {
  return {width(), rowHeight};
}

int64_t EventQuestList::listviewNumberOfCells(CListView*) {
  return static_cast<int64_t>(_quests.size());
}

void EventQuestList::listviewCell(CListView*, Layout* cell, int index) {
  // The index must be below the number given by listviewNumberOfCells; it is not checked here.
  const InfoQuest& quest = *_quests[index];
  constexpr float middle = rowHeight / 2;
  // The bar is 76 high in a row of 80, which leaves 4 between neighbouring bars.
  ui::put(cell, NineSlice::create("Assets/ui/prison/quest_bar.png", {}, {width(), rowHeight * 0.95f}),
          ui::middle(cell));
  ui::put(cell, ui::label(quest.name, {.box = {230, rowHeight - 10}}), {nameX, middle});
  // The gauge hangs by its upper edge just below the middle of the row, because its text stands on
  // top of it.
  ui::put(cell, gaugeOf(quest), {progressX, middle - 6}, {0.5f, 1});
  ui::put(cell, rewardsOf(quest), {rewardX, middle}, {0.5f, 0.5f});
}
