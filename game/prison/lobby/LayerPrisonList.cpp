/*
 * Lists the quests of the open prison, one row each, with the goal on the left and the rewards on
 * the right. onDrawList takes the quests from the manager into _quests and reloads the list, which
 * then asks back through the listview methods for the number, size and content of its cells. Rows
 * are built from free functions that read the quest, and the manager for the ticket boost.
 */
#include "game/prison/lobby/LayerPrisonList.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/TovUtils.h"
#include "game/growth/InfoQuest.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

using ModelInfo::InfoQuest;

namespace {

// A cell is 5 higher than its row, which leaves a gap between neighbours.
constexpr float cellHeight = 102, rowHeight = 97, rewardsWidth = 260, gap = 10;
// The middles of a row's two lines.
constexpr float upperLine = rowHeight - 23.5f, lowerLine = 25;

// Tickets only count in the upper prison.
bool isBoosted() {
  const PrisonManager* prison = PrisonManager::getInstance();
  return !prison->isHell() && prison->getTicketUseRatio() > 1;
}

Node* boxOf(const InfoQuest& quest, float width) {
  // A quest whose reward is taken looks switched off even while tickets boost the rest, so that
  // case is tested first.
  const char* picture = quest.isRewarded ? "Assets/ui_common/list_bg_s_2_off.png"
                        : isBoosted()    ? "Assets/ui_common/list_bg_s_2_4.png"
                                         : "Assets/ui_common/list_bg_s_2_1.png";
  return NineSlice::create(picture, {20, 60, 10, 10}, {width, rowHeight});
}

Node* gaugeOf(const InfoQuest& quest) {
  Node* gauge = Sprite::create("Assets/ui/prison/quest_gauge_bg_2.png");
  auto* bar = ProgressBar::create(quest.isRewarded ? "Assets/ui/prison/quest_gauge_e.png"
                                                   : "Assets/ui/prison/quest_gauge_d.png");
  // A target of zero or less counts as full, which also keeps it out of the division below.
  const bool isFull = quest.isRewarded || quest.targetCount <= 0;
  // The float factor comes first, so the division keeps its fraction: 3 of 4 gives 75, not 0.
  ui::put(gauge, bar, {}, {0, 0})->setPercent(isFull ? 100 : 100.0f * quest.count / quest.targetCount);
  const std::string text = quest.isRewarded ? ui::text("t_ui_complete")
                                            : SafeFormat::fill("%d/%d", quest.count, quest.targetCount);
  ui::put(gauge, ui::outlinedLabel(text, {.size = 20}), ui::middle(gauge));
  return gauge;
}

Node* goalOf(const InfoQuest& quest, float width) {
  Node* box = boxOf(quest, width);
  ui::put(box, ui::label(quest.name, {.box = {400, 40}, .horizontal = Align::start}), {25, upperLine - 3},
          {0, 0.5f});
  ui::fit(ui::put(box, ui::checkBox(quest.isRewarded), {52, lowerLine + 3}, {1, 0.5f}), 32);
  ui::put(box, gaugeOf(quest), {60, lowerLine + 3}, {0, 0.5f});
  return box;
}

// The count, and below it what the tickets add.
std::string countOf(const InfoItems& item) {
  // Counts held as strings can be very long and are shortened; others are shown as they are.
  const auto shown = [&](const std::string& count) {
    return item.isString() ? TovUtils::convertNumberToShort(count) : count;
  };
  if (!isBoosted()) return shown(item.getCount());
  // The ratio includes the plain reward, so 1 is taken off: 1.5 becomes 50 percent. For a count of
  // 200 the product is 10000, and dropping two digits leaves 100 as the extra.
  const double percent = (PrisonManager::getInstance()->getTicketUseRatio() - 1) * 100;
  const std::string extra =
      TovUtils::dropDigits(TovUtils::bigMulNum(item.getCount(), TovUtils::doubleToString(percent)), 2);
  return SafeFormat::fill("%s\n{#green:(+%s)}", shown(item.getCount()), shown(extra));
}

Node* rewardsOf(const InfoQuest& quest) {
  constexpr float itemWidth = 100;
  Node* box = boxOf(quest, rewardsWidth);
  // Centres the icons as a group: one stands at 130, two at 80 and 180. The size turns to float
  // before the subtraction, since an unsigned zero minus one would wrap round.
  float x = (rewardsWidth - itemWidth * (static_cast<float>(quest.rewardItems.size()) - 1)) / 2;
  for (const InfoItems* item : quest.rewardItems) {
    // Boosted icons move up by 7 to make room for the count's second line.
    ui::put(box, ui::itemIcon(item, 44), {x, upperLine - (isBoosted() ? 3 : 10)});
    CText* count = ui::outlinedLabel(countOf(*item), {.size = 20});
    count->setLineSpacing(-10);
    ui::put(box, count, {x, lowerLine + 3});
    x += itemWidth;
  }
  if (isBoosted())
    ui::put(box, Sprite::create("Assets/icon/icon_up.png"), {rewardsWidth - 4, rowHeight - 4}, {1, 1});
  return box;
}

}  // namespace

LayerPrisonList::LayerPrisonList() = default;
LayerPrisonList::~LayerPrisonList() = default;

bool LayerPrisonList::init(Size size) {
  if (!Layout::init()) return false;
  setContentSize(size);
  setAnchor(0.5f, 0.5f);
  _list = ui::put(this, CListView::create(this, size), {}, {0, 0});
  // Reloads _list, so the list has to be made before it.
  onDrawList();
  return true;
}

void LayerPrisonList::onDrawList() {
  const PrisonManager* prison = PrisonManager::getInstance();
  // The cells and their number both come from _quests, so it is replaced before the reload.
  _quests = prison->isHell() ? prison->getListQuestHell() : prison->getListQuestDefault();
  _list->reloadData();
}

void LayerPrisonList::onSizeChanged() {
  // Sizing the layout in init happens before the list exists.
  if (!_list) return;
  _list->setContentSize(contentSize());
  _list->reloadData();
}

Size LayerPrisonList::listviewCellSize(CListView* view, int) {
  return {view->width(), cellHeight};
}

void LayerPrisonList::listviewCell(CListView*, Layout* cell, int index) {
  const InfoQuest* quest = _quests.at(index);
  // A missing quest leaves its cell empty.
  if (!quest) return;
  ui::put(cell, goalOf(*quest, cell->width() - rewardsWidth - gap), {0, cellHeight / 2}, {0, 0.5f});
  ui::put(cell, rewardsOf(*quest), {cell->width(), cellHeight / 2}, {1, 0.5f});
}
