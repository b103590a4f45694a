/*
 * Shows the goals of one group at a time as a scrolling list, with tabs to change the group and
 * buttons to claim rewards singly or together. A tab press stores the group and redraws; the
 * redraw sets the marks, fetches and sorts the goals, and has the table ask this popup for its
 * rows again. Claims go to AchievementManager, which is handed that same redraw as its callback,
 * so the rows move to their new places when it is called. The controls must exist before the first
 * redraw, which uses them without checking for null.
 */
#include "game/missions/achievements/PopupNormalAchievement.h"

#include <algorithm>
#include <tuple>

#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/missions/MissionGauge.h"
#include "game/missions/MissionLooks.h"
#include "game/missions/PopupMissionDefault.h"
#include "game/missions/Shortcuts.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

using TovNode::TovMenuItemSprite;

namespace {

constexpr Size rowSize{655, 120};
// Both heights are taken off the frame's top, with 40 more in initBottomUI, so the list starts 245
// below it.
constexpr float titleHeight = 75;
constexpr float tabsHeight = 130;

struct Tab {
  E_ACHIEVE_NORMAR_TYPE group;
  const char* icon;
};
// The buttons stand from left to right in this order, and their spacing follows from the number of
// entries. A group needs an entry here to get a button and a mark.
constexpr Tab tabs[] = {
    {E_ACHIEVE_NORMAR_TYPE::PET, "Assets/ui/menu_bottom/menu_btn_pet.png"},
    {E_ACHIEVE_NORMAR_TYPE::COSTUME, "Assets/ui/menu_bottom/menu_btn_costume.png"},
    {E_ACHIEVE_NORMAR_TYPE::ARTIFACT, "Assets/ui/menu_bottom/menu_btn_treasure.png"},
    {E_ACHIEVE_NORMAR_TYPE::TOWN, "Assets/ui/menu_bottom/menu_btn_tower.png"},
    {E_ACHIEVE_NORMAR_TYPE::MY_HOME, "Assets/ui/menu_bottom/menu_btn_home.png"},
    {E_ACHIEVE_NORMAR_TYPE::RAID, "Assets/ui/menu_bottom/menu_btn_raid_3.png"},
};

// The place counts from the button's top right corner.
void markReward(Node* button, Vec2 place, E_ACHIEVE_NORMAR_TYPE group) {
  // Redraws come here repeatedly, so the old mark goes first. Otherwise marks would pile up, and
  // one would stay after the last reward is claimed.
  button->remove(UIReddot::nodeName);
  if (!AchievementManager::getInstance()->isRewardCondition(group)) return;
  // For a button of 120 by 100, the place {0, -5} puts the mark at {120, 95}.
  ui::put(button, UIReddot::create(E_REDDOT_TYPE::DOT, {1, 1}),
          place + Vec2(button->width(), button->height()));
}

// What can be claimed stands first, what is finished last.
bool standsBefore(const ObjAchievement* a, const ObjAchievement* b) {
  // False sorts before true, which is why isClaimable is negated. Claimable goal 7, open goal 3
  // and complete goal 1 come out as 7, 3, 1; goals of equal standing follow their numbers.
  const auto rank = [](const ObjAchievement* goal) {
    return std::tuple(goal->isComplete(), !goal->isClaimable(), goal->getIdx());
  };
  return rank(a) < rank(b);
}

}  // namespace

bool PopupNormalAchievement::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  missionLooks::placeFrame(_frame, contentSize());
  // Gifts have brought things that nobody has reported.
  AchievementManager::getInstance()->initNormalAchieveCount();
  initTopUI();
  initBottomUI();
  // Goes the way of a tab press, so the starting tab is highlighted and the list filled. It needs
  // the tabs, the table and the claim button from the two calls above.
  onClickTab(_group);
  return true;
}

void PopupNormalAchievement::initTopUI() {
  addTitle(ui::text("t_ui_menu_achievements"));
  addCloseButton();
  Node* back = ui::button("Assets/ui_common/btn_back1_1.png", [this](Ref*) { onClickBack(); });
  ui::put(ui::addMenu(_frame), back, {back->width(), _frame->height() - titleHeight / 2})->setName("BACK");

  _tabs = ui::addMenu(_frame, {40, _frame->height() - titleHeight - tabsHeight / 2});
  float x = 5;
  for (const Tab& tab : tabs) {
    Node* button =
        TovMenuItemSprite::create(Sprite::create("Assets/ui/mission/achievements_icon_btn_off.png"), nullptr,
                                  Sprite::create("Assets/ui/mission/achievements_icon_btn_on.png"),
                                  [this, group = tab.group](Ref*) { onClickTab(group); });
    button->setName("CHECK_BOX");
    // The tag is how chooseTab and the redraw find a group's button again.
    button->setTag(static_cast<int>(tab.group));
    ui::put(button, Sprite::create(tab.icon), ui::middle(button));
    // The running x is the button's left edge, while the position given is its middle.
    ui::put(_tabs, button, {x + button->width() / 2, 0});
    // The menu starts 40 inside the frame, and 80 leaves the same margin on the right. A frame 680
    // wide would give each of the six tabs a step of 100.
    x += (_frame->width() - 80) / std::size(tabs);
  }
}

void PopupNormalAchievement::initBottomUI() {
  const float middle = _frame->width() / 2;
  const float listTop = _frame->height() - titleHeight - tabsHeight - 40;
  const Size list(rowSize.width, 720);
  ui::put(_frame, missionLooks::listHeader(), {middle, listTop + 10}, {0.5f, 0});
  // The popup is the table's data source: the table asks it for the number, size and content of
  // the rows.
  _table = ui::put(_frame, TableView::create(this, list, ScrollDirection::vertical, true),
                   {middle - list.width / 2, listTop - list.height});

  _claimAll = ui::wideButton(
      "Assets/ui_common/btn_1_2_on.png", {716, 96}, ui::text("t_ui_attend_receive_all"),
      [this](Ref*) { onClickRewardAll(); }, 30);
  _claimAll->setName("REWARD_ALL");
  ui::put(ui::addMenu(_frame), _claimAll, {middle, 30}, {0.5f, 0});
}

void PopupNormalAchievement::redrawPopupUI() {
  markReward(_claimAll, {10, 10}, _group);
  // Uses the same condition as the mark, so the button can be pressed just when it carries one.
  ui::setUsable(_claimAll, AchievementManager::getInstance()->isRewardCondition(_group));
  for (const Tab& tab : tabs) markReward(_tabs->find(static_cast<int>(tab.group)), {0, -5}, tab.group);
  // The list must be complete and sorted before the reload, since the rows are built from it by
  // index.
  _listed = AchievementManager::getInstance()->getAchievementNormalListFromType(_group, false);
  std::sort(_listed.begin(), _listed.end(), standsBefore);
  _table->reload();
}

// --- Rows ---------------------------------------------------------------------------------------

int PopupNormalAchievement::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_listed.size());
}

Size PopupNormalAchievement::tableCellSizeForIndex(TableView*, int) {
  return rowSize;
}

TableViewCell* PopupNormalAchievement::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(rowSize);
  // The box is 4 lower than its cell, which leaves a gap between neighbouring rows.
  Node* box = missionLooks::addRowBox(cell, {rowSize.width, rowSize.height - 4});
  ObjAchievement* goal = _listed[index];
  const InfoItems* reward = goal->getReward();
  missionLooks::addRewardFrame(box, "Assets/ui/mission/task_box_special.png", reward);
  // The title and the gauge both take the count of the goal's current grade, so they name the same
  // target.
  const std::string title = ui::text(goal->getTextKey(), goal->getGradeClearCount());
  missionLooks::addLine(box, title, 0.79f, 30, missionLooks::goalColor)
      ->label()
      ->setStrikeThrough(goal->isComplete());
  missionLooks::addLine(box, missionLooks::rewardText(reward), 0.49f, 22, missionLooks::rewardColor);
  MissionGauge::addTo(box)->showCount(goal->getGradeCurrentCount(), goal->getGradeClearCount());
  ui::put(ui::addMenu(box), rowButton(goal), {box->width() * 0.87f, box->height() / 2})
      ->setTag(goal->getIdx());
  return cell;
}

Node* PopupNormalAchievement::rowButton(ObjAchievement* goal) {
  const auto named = [](const char* name, TovMenuItemSprite* button) {
    button->setName(name);
    return button;
  };
  // Completion is tested first, as in the sorting, so a finished goal gets a dead button whatever
  // isClaimable says.
  if (goal->isComplete()) {
    TovMenuItemSprite* done = ui::button("Assets/ui/mission/btn_acheive_2.png", nullptr);
    done->setEnabled(false);
    return named("RECEIVE_NORMAL", done);
  }
  if (goal->isClaimable()) {
    return named("REWARD", ui::button("Assets/ui/mission/btn_acheive_1.png",
                                      [this, goal](Ref*) { onClickReward(goal); }));
  }
  // An open goal leads to the place where it can be pursued; this handler needs nothing from the
  // popup.
  return named("RECEIVE", ui::button("Assets/ui/mission/btn_shortcuts_1.png", [goal](Ref*) {
                 shortcuts::goTo(goal->getShortcuts(), goal->getArtifactIdx());
               }));
}

// --- Buttons ------------------------------------------------------------------------------------

void PopupNormalAchievement::onClickTab(E_ACHIEVE_NORMAR_TYPE group) {
  _group = group;
  ui::chooseTab(_tabs, static_cast<int>(group));
  redrawPopupUI();
}

void PopupNormalAchievement::onClickReward(ObjAchievement* goal) {
  AchievementManager* achievements = AchievementManager::getInstance();
  // The callback is handed over before the claim is made, so it is in place whenever the answer
  // comes.
  achievements->setCallbackRedraw(whileAlive(this, [this] { redrawPopupUI(); }));
  achievements->achievementNormalReward(goal);
}

void PopupNormalAchievement::onClickRewardAll() {
  AchievementManager* achievements = AchievementManager::getInstance();
  // Unlike a single claim, this one goes through PopupLoading, which calls the redraw once the
  // answer is there.
  achievements->setCallbackRedraw(PopupLoading::whenAnswered(this, &PopupNormalAchievement::redrawPopupUI));
  // Claims for the shown group alone; rewards of the other tabs stay open.
  achievements->achievementNormalRewardAll(_group);
}

void PopupNormalAchievement::onClickBack() {
  showPopup<PopupMissionDefault>(PopupMissionDefault::fittingTab());
  hide();
}
