/*
 * Shows a list of goals beneath a bar for the overall progress and a gift for finishing them. init
 * fetches and sorts the goals, builds the upper part and creates a table, which gets its row
 * count, sizes and cells from this class. Cells read the goals' state whenever they are filled, so
 * a claim needs no bookkeeping here. Both kinds of claim go through AchievementManager and end in
 * callbackReward, which refreshes the bar and the rows.
 */
#include "game/prison/side/PopupPrisonAchievement.h"

#include <algorithm>

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/missions/MissionGauge.h"
#include "game/missions/MissionLooks.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/missions/achievements/ObjAchievement.h"
#include "game/missions/achievements/PrisonAchievements.h"
#include "game/ui/Gauge.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The rows, the rate and the final gift all have to refer to this one list.
constexpr int listType = prisonAchievement::list;

constexpr Size frameSize{732, 962}, rowSize{655, 120};
constexpr float titleHeight = 75, progressHeight = 150, margin = 20;

// In the order in which the goals are listed.
enum class Standing { CLAIMABLE, UNDER_WAY, CLAIMED };

// The claimed test comes first: a claimed goal may still have its full count and would otherwise
// pass as claimable. Unclaimed, 5 of 5 is CLAIMABLE and 4 of 5 is UNDER_WAY.
Standing standingOf(const ObjAchievement* goal) {
  if (goal->isComplete()) return Standing::CLAIMED;
  return goal->getCount() >= goal->getCountMax() ? Standing::CLAIMABLE : Standing::UNDER_WAY;
}

}  // namespace

// Constructor and destructor are defined here, where ObjAchievement is a complete type; the header
// only declares it.
PopupPrisonAchievement::PopupPrisonAchievement() = default;

PopupPrisonAchievement::~PopupPrisonAchievement() = default;

bool PopupPrisonAchievement::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _goals = AchievementManager::getInstance()->getList(listType);
  // Compares the enum values, so claimable goals come first and claimed ones last. The sort is
  // stable, which keeps the manager's order among goals of equal standing.
  std::stable_sort(_goals.begin(), _goals.end(),
                   [](const auto* a, const auto* b) { return standingOf(a) < standingOf(b); });

  _frame->setContentSize(frameSize);
  standAtBottom(100);
  ui::put(_frame, Sprite::create("Assets/ui/prison/achievements_title.png"),
          {frameSize.width / 2, frameSize.height}, {0.5f, 0});
  addTitle(ui::text("t_ui_menu_achievements"));
  addCloseButton();

  // 962 - 75 - 150 = 737. The progress part lies above this height; the table takes the 717
  // between it and the lower margin.
  const float listTop = frameSize.height - titleHeight - progressHeight;
  // Creates the label, the bar and the gift that drawProgress writes to, so the order of these two
  // calls matters.
  uiProgress(listTop);
  drawProgress();
  // The table takes its rows from _goals, which therefore has to be filled and sorted by now.
  _table = ui::put(
      _frame, TableView::create(this, {rowSize.width, listTop - margin}, ScrollDirection::vertical, true),
      {(frameSize.width - rowSize.width) / 2, margin});
  return true;
}

// Everything is placed around one height, 76 above the list: the label stands on it, the track
// hangs from it, and the gift is centred on it at the right. The label's 530 leave 125 of the row
// width for the gift.
void PopupPrisonAchievement::uiProgress(float bottom) {
  constexpr float left = (frameSize.width - rowSize.width) / 2;
  const float level = bottom + 76;
  _rateLabel = ui::put(_frame, ui::label("", {.size = 28, .box = {530, 48}, .horizontal = Align::start}),
                       {left, level}, {0, 0});
  _rateLabel->setName("LABEL");
  Node* track = ui::put(_frame, Sprite::create("Assets/ui/prison/achievements_progress_bar1_1.png"),
                        {left, level}, {0, 1});
  _rateBar = ui::addFill(track, "Assets/ui/prison/achievements_progress_bar1_2.png");
  _rateBar->setName("PROGRESS");

  _gift = ui::button("Assets/ui/prison/icon_reward1_1.png", [this](Ref*) { onClickComplete(); });
  ui::put(ui::addMenu(_frame), _gift, {frameSize.width - left, level}, {1, 0.5f})->setName("COMPLETE");
}

// Rereads the manager, so it serves both the first drawing and the time after a claim. The gift
// can be used only at a rate of 100 or more, and only until it has been taken.
void PopupPrisonAchievement::drawProgress() {
  const AchievementManager* achievements = AchievementManager::getInstance();
  const int rate = achievements->getCompleteRate(listType);
  _rateLabel->setString(ui::text("t_ui_achievements_msg_1", rate));
  _rateBar->setPercent(static_cast<float>(rate));
  ui::setUsable(_gift, rate >= 100 && !achievements->isCompleteReward(listType));
}

// --- Rows ---------------------------------------------------------------------------------------

int PopupPrisonAchievement::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_goals.size());
}

Size PopupPrisonAchievement::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* PopupPrisonAchievement::tableCellAtIndex(TableView* table, int index) {
  const ObjAchievement* goal = _goals[index];
  // The cell comes without content, so the complete row is built each time the table asks for it.
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(rowSize);
  // The box is 114 high in a row of 120, which leaves 3 free above and below and so 6 between
  // neighbours.
  const Size size(rowSize.width, rowSize.height * 0.95f);
  Node* box =
      ui::put(cell, NineSlice::create("Assets/ui/mission/mission_special_2.png", {}, size), ui::middle(cell));

  const ui::ItemBoxLook rewardLook{.picture = "Assets/ui/mission/task_box_special.png",
                                   .size = {96, 96},
                                   .iconRise = 12,
                                   .countSize = 24,
                                   .countHeight = 20,
                                   .countColor = ui::yellow};
  ui::put(box, ui::itemBox(goal->getReward(), rewardLook), {size.width * 0.1f, size.height / 2});
  missionLooks::addLine(box, goal->getText(), 0.66f, 28, missionLooks::goalColor)
      ->label()
      ->setStrikeThrough(goal->isComplete());
  MissionGauge::addTo(box)->show(goal->getCount(), goal->getCountMax(),
                                 TovUtils::format("%d / %d", goal->getCount(), goal->getCountMax()));

  // Only a goal whose reward is waiting gets a button; the other rows are finished at this point.
  if (standingOf(goal) != Standing::CLAIMABLE) return cell;
  // The handler keeps the pointer to the goal rather than the row number, so the goal has to
  // outlive the cell.
  Node* claim =
      ui::button("Assets/ui/mission/btn_acheive_1.png", [this, goal](Ref*) { onClickReward(*goal); });
  claim->setName("REWARD");
  ui::put(ui::addMenu(box), claim, {size.width * 0.88f, size.height / 2})->setTag(index);
  return cell;
}

// --- Claims -------------------------------------------------------------------------------------

void PopupPrisonAchievement::onClickReward(const ObjAchievement& goal) {
  // Type and index together tell the manager which goal is meant.
  AchievementManager::getInstance()->requestReward(
      goal.getType(), goal.getIdx(),
      PopupLoading::whenAnswered(this, &PopupPrisonAchievement::callbackReward));
}

void PopupPrisonAchievement::onClickComplete() {
  AchievementManager::getInstance()->requestComplete(
      listType, PopupLoading::whenAnswered(this, &PopupPrisonAchievement::callbackReward));
}

void PopupPrisonAchievement::callbackReward(bool answered, int result) {
  // Success needs both an answer and the result 1. Anything else shows the notice and leaves the
  // rows as they are.
  if (!answered || result != 1) {
    PopupDefault::showNotice("t_ui_error_30");
    return;
  }
  drawProgress();
  // The row just claimed is filled again without its button and with its text struck through. It
  // keeps its place until the popup is next opened, because only init sorts.
  _table->reloadInPlace();
}
