/*
 * Draws the page from the manager's progress in two parts: a box on top for the open step, and a
 * table of the other steps. The page itself remembers only the order of the rows, so that order
 * has to be worked out before the table is created or reloaded. A press on the open step's button
 * comes back through callbackComplete once the attempt to get the reward is answered; the popup is
 * refreshed first, then both parts of the page are built anew.
 */
#include "game/missions/special/LayerSpecialMission.h"

#include <algorithm>

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/missions/MissionLooks.h"
#include "game/missions/special/InfoSpecialMission.h"
#include "game/missions/special/SpecialMissionButton.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/TutorialManager.h"

using missionLooks::addLine;
using missionLooks::besideButton;

namespace {

// Taken off the height of the list as well: a page 800 high leaves 800 - 170 - 15 = 615 for the
// table.
constexpr float topHeight = 170;
constexpr float rowHeight = 130;

// The room for the goal of a step that has no button.
constexpr float besideLock = 430;

CText* addGoal(Node* box, const std::string& text, float width) {
  return addLine(box, text, 0.5f, 26, missionLooks::goalColor, width);
}

// Fills a box with the step's number, goal and reward, and gives the frame of the reward's picture.
Node* drawStep(Node* box, const InfoSpecialMission& step, const std::string& goal, bool isRewarded,
               float goalWidth) {
  Sprite* frame = ui::put(box, Sprite::create("Assets/ui/mission/task_box_special.png"),
                          {10, box->height() / 2}, {0, 0.5f});
  addLine(box, ui::text("t_new_mission_title", step.getIdx()), 0.79f, 20, Rgb::white, 400);
  // The goal is handed in and not read from the step, because the open step may have to show
  // something that is needed first. Only rewarded steps are struck through.
  addGoal(box, goal, goalWidth)->label()->setStrikeThrough(isRewarded);

  // Only the first reward is drawn. When it is null, the frame stays empty and no reward text is
  // written.
  const InfoItems* reward = step.getListMissionReward().at(0);
  if (!reward) return frame;
  constexpr float iconWidth = 87;
  // A PRISON_TICKET is fitted to 87 / 1.5 = 58, every other picture to the full 87.
  ui::fit(ui::put(frame, Sprite::create(reward->getPath()), ui::middle(frame)),
          E_ITEMS{reward->getIdx()} == E_ITEMS::PRISON_TICKET ? iconWidth / 1.5f : iconWidth);
  if (!isRewarded) addLine(box, missionLooks::rewardText(reward), 0.2f, 19, missionLooks::rewardColor, 400);
  return frame;
}

// Call it after drawStep: the dark layer has to lie over the number, goal and reward, and the
// lock's place is worked out from the frame that drawStep gives back.
void drawLock(Node* box, const Node* frame) {
  // Dark enough to look closed, light enough to read what comes next.
  box->add(ColorLayer::create(Rgba(Rgb::black, 100), box->contentSize()));
  Sprite* lock = Sprite::create("Assets/ui_common/tap_lock_2.png");
  ui::put(box, lock, frame->position() + Vec2(lock->width() / 4, frame->height() / 2 - lock->height() / 3));
  const ui::Look look{.size = 19, .box = {130, 80}, .horizontal = Align::end};
  ui::put(box, ui::label(ui::text("t_ui_mission_msg_8"), look), {box->width() - 20, box->height() / 2},
          {1, 0.5f});
}

// While the tutorial is about the mission itself, its finger follows the player into the popup.
void pointAt(Node* button) {
  TutorialManager* tutorial = TutorialManager::getInstance();
  const TutorialProgress progress = tutorial->getTutorialProgress();
  if (progress.second != PROGRESS_SUB::MISSION && progress.second != PROGRESS_SUB::REWARD) return;
  // The old effects have to go before the finger is attached below, or it would be removed with
  // them. The progress was copied beforehand, so the finger still gets the pair that was read,
  // whatever endTutorial changes.
  if (progress.first == PROGRESS_MAIN::FINISHED) {
    tutorial->removeAllEffect();
    tutorial->endTutorial();
  }
  tutorial->attachEffect(TutorialManager::FINGER, progress, button);
}

}  // namespace

// Defined here, where InfoSpecialMission is a complete type; the header only declares it, while
// _listed holds pointers to it.
LayerSpecialMission::LayerSpecialMission() = default;
LayerSpecialMission::~LayerSpecialMission() = default;

bool LayerSpecialMission::init(Size size) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  setContentSize(size);
  setMissionOder();
  const Size list(size.width, size.height - topHeight - 15);
  _table = ui::put(this, TableView::create(this, list, ScrollDirection::vertical, true), {5, 10});
  _top = ui::put(this, ui::group({size.width, topHeight}), {size.width / 2, size.height}, {0.5f, 1});
  uiTop();
  return true;
}

void LayerSpecialMission::uiReload() {
  uiTop();
  // Must come before the reload, which asks for the number of rows and their steps again and would
  // otherwise get the old order.
  setMissionOder();
  _table->reload();
}

// Puts the steps to come first and the rewarded ones below, leaving out the open one that the top
// box shows. With 10 steps and 3 rewarded, steps[3] is open, so the rows are steps 5 to 10 and
// then 1 to 3. This relies on the steps lying in order from 1 without gaps.
void LayerSpecialMission::setMissionOder() {
  const SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  const Vector<InfoSpecialMission*> steps = missions->getListSpecialMission();
  const int count = static_cast<int>(steps.size());
  // Progress beyond the end of the chain, as after a table that became shorter, would make the
  // second loop read past the last step. Clamped, it lists every step as rewarded.
  const int rewarded = std::clamp(missions->getSpecialMissionClear(), 0, count);
  _listed.clear();
  for (int i = rewarded + 1; i < count; ++i) _listed.push(steps[i]);
  for (int i = 0; i < rewarded; ++i) _listed.push(steps[i]);
}

// --- The open step ------------------------------------------------------------------------------

void LayerSpecialMission::uiTop() {
  _top->removeAll();
  ui::put(_top, missionLooks::listHeader(), {_top->width() / 2, _top->height()}, {0.5f, 1});
  Node* box = ui::put(_top, NineSlice::create("Assets/ui/mission/mission_special_2.png", {}, {655, 120}),
                      {_top->width() / 2, 0}, {0.5f, 0});
  const SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  const InfoSpecialMission* step = missions->getOpenStep();
  // The chain is finished: the box keeps a message, and neither a button nor the tutorial's finger
  // is added.
  if (!step) {
    addGoal(box, ui::text("t_ui_mission_msg_1"), besideButton);
    return;
  }
  drawStep(box, *step, missions->getOpenGoal(), false, besideButton);
  // The answer may come after the page is closed; whileAlive then keeps callbackComplete from
  // running on it.
  Node* button =
      SpecialMissionButton::create(step->getIdx(), whileAlive(this, [this] { callbackComplete(); }));
  ui::put(ui::addMenu(box), button, {box->width() - 20, box->height() / 2}, {1, 0.5f});
  pointAt(button);
}

void LayerSpecialMission::callbackComplete() {
  if (_refresh) _refresh();
  uiReload();
}

// --- The other steps ----------------------------------------------------------------------------

int LayerSpecialMission::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_listed.size());
}

Size LayerSpecialMission::tableCellSizeForIndex(TableView*, int) {
  return {width() - 10, rowHeight};
}

TableViewCell* LayerSpecialMission::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(tableCellSizeForIndex(table, index));
  Node* box = ui::put(cell, Sprite::create("Assets/ui/mission/mission_normal_2.png"), ui::middle(cell));
  const InfoSpecialMission& step = *_listed[index];
  // The row's index says nothing about this, as later steps stand above earlier ones; the step's
  // own number decides. With 3 rewarded, step 3 is struck through and step 5 gets the lock.
  const bool isRewarded = step.getIdx() <= SpecialMissionManager::getInstance()->getSpecialMissionClear();
  const Node* frame = drawStep(box, step, step.getContent(), isRewarded, besideLock);
  if (!isRewarded) drawLock(box, frame);
  return cell;
}
