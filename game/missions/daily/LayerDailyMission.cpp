/*
 * Lists the missions of one period, each row with its goal, reward, gauge and either a lock, a
 * button or neither. The rows come from _listed, which setServerMissionOder fills from
 * ServerMissionManager and which has to be current before the table draws. Requests for an update
 * or a claim end in showAnswer, which sorts the list again and reloads the table. A claim goes on
 * to ask for the dungeon pass, refreshes the popup through _refresh and sends the counts of both
 * periods.
 */
#include "game/missions/daily/LayerDailyMission.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/missions/MissionGauge.h"
#include "game/missions/MissionLooks.h"
#include "game/missions/Shortcuts.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shop/pass/PassManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// Draws only the first reward of the mission, so the mission needs at least one.
void drawGoal(Node* box, const InfoServerMission& mission) {
  const InfoItems* reward = mission.getListMissionReward().front();
  Node* frame = missionLooks::addRewardFrame(box, "Assets/ui/mission/task_box_normal.png", reward);
  if (mission.isEventMission())
    ui::put(frame, UIReddot::create(E_REDDOT_TYPE::EVENT, {0, 1}), {-8, frame->height() + 8});

  CText* title = missionLooks::addLine(box, mission.getTitle(), 0.79f, 26, missionLooks::goalColor);
  title->label()->setStrikeThrough(mission.isServerComplete());
  missionLooks::addLine(box, missionLooks::rewardText(reward), 0.5f, 20, missionLooks::rewardColor, 230);
  const ui::Look points{.size = 18, .color = {51, 226, 242}, .box = {120, 27}, .horizontal = Align::end};
  ui::put(box, ui::label(ui::text("t_server_dailymission_passpoint", mission.getPassPoint()), points),
          {box->width() * 0.2f + 360, box->height() * 0.5f}, {1, 0.5f});
}

// Has a text for just the two kinds that ServerMissionManager::checkMissionCondition can refuse. A
// new condition there needs its text here, or the plate stays blank.
std::string lockText(E_DAILY_QUEST kind) {
  if (kind == E_DAILY_QUEST::HELLTRIUM_GET) return ui::text("t_server_dailymission_block2");
  return kind == E_DAILY_QUEST::MINERAL_BUY ? ui::text("t_server_dailymission_block3") : "";
}

// Call it after the goal and the gauge have been added, because the half-transparent layer is
// meant to lie over them.
void drawLock(Node* box, E_DAILY_QUEST kind) {
  box->add(ColorLayer::create(Rgba(Rgb::black, 150), box->contentSize()));
  ui::put(box, Sprite::create("Assets/ui_common/tap_lock_2.png"), {box->width() - 88, box->height() / 2});
  // A plate of its own keeps the text apart from the dimmed lines below it.
  Node* plate = ui::put(box, NineSlice::create("Assets/ui_common/base_box_1_13.png", {}, {380, 72}),
                        {box->width() * 0.2f - 6, 8}, {0, 0});
  ui::put(plate, ui::label(lockText(kind), {.size = 25, .box = {360, 68}}), ui::middle(plate));
}

// A claim asks the server for several things, and when none of them arrives one notice is enough.
void tellOfFailure() {
  // Any open PopupDefault holds the notice back, not just an earlier notice of failure.
  if (!UtilsScene::findChild<PopupDefault>()) PopupDefault::showNotice("t_ui_error_2");
}

}  // namespace

LayerDailyMission::LayerDailyMission() = default;
LayerDailyMission::~LayerDailyMission() = default;

bool LayerDailyMission::init(E_MISSION_RESET_TYPE type, Size size) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  setContentSize(size);
  _type = type;
  // The table asks this layer for its rows, so they are gathered and sorted before it is made.
  setServerMissionOder();
  const Size list(size.width - 10, size.height - 10);
  _table = ui::put(this, TableView::create(this, list, ScrollDirection::vertical, true), {10, 5});
  _table->setName("MISSION_LIST");
  return true;
}

void LayerDailyMission::setServerMissionOder() {
  _listed = ServerMissionManager::getInstance()->getListServerMissionInfo(_type);
  // Moves the missions that are both complete and paid to the end and keeps the table's order
  // within the two groups. With A and C paid, the list A, B, C, D becomes B, D, A, C.
  std::stable_partition(_listed.begin(), _listed.end(), [](const InfoServerMission* mission) {
    return !(mission->isComplete() && mission->isServerComplete());
  });
}

void LayerDailyMission::requestUpdate() {
  ServerMissionManager::getInstance()->requestUpdateMission(
      PopupLoading::whenAnswered(this, &LayerDailyMission::showAnswer), _type);
}

// The list is sorted and redrawn after a failure too, since the counts on the device may have
// changed meanwhile. The code 0 that comes back before the login also brings up the notice,
// although it arrives with true.
void LayerDailyMission::showAnswer(bool succeeded, int code) {
  if (!succeeded || code != 1) tellOfFailure();
  setServerMissionOder();
  _table->reloadInPlace();
}

// --- Rows ---------------------------------------------------------------------------------------

int LayerDailyMission::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_listed.size());
}

Size LayerDailyMission::tableCellSizeForIndex(TableView*, int) {
  return {width() - 20, 130};
}

TableViewCell* LayerDailyMission::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize(tableCellSizeForIndex(table, index));
  Node* box = missionLooks::addRowBox(cell, {cell->width(), 120});
  const InfoServerMission& mission = *_listed[index];
  const E_DAILY_QUEST kind = mission.getMissionType();
  drawGoal(box, mission);

  MissionGauge* gauge = MissionGauge::addTo(box);
  // The play time goes on while the list is open, so its gauge is redrawn every second; the other
  // gauges change only when the table is reloaded.
  if (kind == E_DAILY_QUEST::PLAYTIME_S) {
    followPlayTime(gauge, &mission);
  } else {
    gauge->showCount(mission.getCurrentCount(), mission.getCompleteCount());
  }

  // The lock comes first, so a locked mission gets no button even when its count is full. Of the
  // rest, a complete and unpaid one gets the claim button, an unfinished one gets the shortcut if
  // it has one, and a paid one gets nothing.
  if (mission.hasCondition() && !ServerMissionManager::getInstance()->checkMissionCondition(kind)) {
    drawLock(box, kind);
  } else if (mission.isClaimable() || (!mission.isComplete() && mission.getShortcut() != E_SHORTCUTS::NONE)) {
    addButton(box, mission);
  }
  return cell;
}

// The caller has already ruled out paid missions, so being complete is enough here to choose the
// claim button over the shortcut.
void LayerDailyMission::addButton(Node* box, const InfoServerMission& mission) {
  Node* button = mission.isComplete()
                     ? ui::button("Assets/ui/mission/btn_acheive_1.png",
                                  [this, &mission](Ref*) { onClickComplete(&mission); })
                     : ui::button("Assets/ui/mission/btn_shortcuts_1.png",
                                  [target = mission.getShortcut()](Ref*) { shortcuts::goTo(target); });
  button->setName((mission.isComplete() ? "CLAIM_" : "GO_") + std::to_string(mission.getIdx()));
  ui::put(ui::addMenu(box), button, {box->width() - 25, box->height() / 2}, {1, 0.5f});
}

// Counting never sends the play time, so the row does that when it is reached.
void LayerDailyMission::followPlayTime(MissionGauge* gauge, const InfoServerMission* mission) {
  // Reads the counts afresh at each call, so the gauge follows what ServerMissionManager has
  // counted since the row was made.
  const auto draw = [=] { gauge->showTime(mission->getCurrentCount(), mission->getCompleteCount()); };
  // Redraws each second until the mission can be claimed, then asks for an update once. The flag
  // belongs to the layer and not to the row: the answer rebuilds the rows, and a new row with a
  // flag of its own would send again a second later, over and over.
  const auto everySecond = [this, mission, draw] {
    if (_hasSentPlayTime || !mission->isClaimable()) return draw();
    // Set before the request, so that the ticks that pass while the answer is on its way don't
    // send another.
    _hasSentPlayTime = true;
    requestUpdate();
  };
  // The first tick comes only after a second, so the gauge is filled at once here.
  draw();
  gauge->run(action::forever(action::sequence(action::wait(1), action::call(everySecond))));
}

// --- Buttons ------------------------------------------------------------------------------------

void LayerDailyMission::onClickComplete(const InfoServerMission* mission) {
  // Its day may have ended since the row was drawn.
  if (!mission->isClaimable()) return showAnswer(true, 1);
  ServerMissionManager::getInstance()->requestMissionReward(
      mission, PopupLoading::whenAnswered(this, &LayerDailyMission::callbackComplete));
}

// Shows the result of the claim first, then starts the pass request and the updates without
// waiting for one another.
void LayerDailyMission::callbackComplete(bool succeeded, int code) {
  showAnswer(succeeded, code);
  // The claim has added points to the dungeon pass.
  const auto callbackPass = [this](bool hasPass) {
    // A failed pass request still lets the popup refresh, because the claim itself may have
    // changed what it shows.
    if (!hasPass) tellOfFailure();
    if (_refresh) _refresh();
  };
  PassManager::getInstance()->requestDungeonPassInfo(PopupLoading::whenAnswered(this, callbackPass));
  // Both periods are sent, whichever page this is. The empty callback leaves one that another
  // caller has stored in place.
  for (const E_MISSION_RESET_TYPE type : missionResetTypes)
    ServerMissionManager::getInstance()->requestUpdateMission(nullptr, type);
}
