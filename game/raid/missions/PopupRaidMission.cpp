/*
 * Shows the season's missions in three stacked areas: the summed ticket rewards, the list, and a
 * button that takes everything at once. init reads the missions once, and each row and button is
 * then drawn from their state and the manager's. Taking a reward goes through the manager to the
 * server and returns to callbackComplete, which redraws the list and the bottom button, or closes
 * the popup after a refusal. A new day rebuilds all the areas.
 */
#include "game/raid/missions/PopupRaidMission.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/ItemTotal.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidViews.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Gauge.h"
#include "game/ui/Refresher.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

using ModelInfo::InfoQuest;

namespace {

// The areas are stacked from the bottom: the button takes 0 to 125, the list 125 to 775 and the
// top 775 to 1125, which is the height of the content.
constexpr float topHeight = 350, listHeight = 650, bottomHeight = 125;
constexpr Size plateSize{490, 102}, ticketSize{178, 102};

NewRaidManager& manager() {
  return *NewRaidManager::getInstance();
}

// A count beyond the target still qualifies: 7 of 5 can be taken, 4 of 5 can't, and a rewarded
// mission never can.
bool isCompletable(const InfoQuest* mission) {
  return !mission->isRewarded && mission->count >= mission->targetCount;
}

Node* heading(const char* picture, float width, const char* key, Rgb color) {
  Node* plate = NineSlice::create(picture, {}, {width, 40});
  ui::put(plate, ui::label(ui::text(key), {.color = color, .box = {width - 10, 35}}), ui::middle(plate));
  return plate;
}

}  // namespace

bool PopupRaidMission::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // The list has to be filled before uiContents, since the table asks this popup for its number of
  // rows and for their contents.
  _missions = manager().getQuestList();
  _frame->setContentSize({732, 1210});
  standAtBottom();
  addTitle(ui::text("t_ui_raid_quest_title"), 28);
  addCloseButton();
  _content =
      ui::put(_frame, ui::group({_frame->width() - 10, topHeight + listHeight + bottomHeight}), {5, 10});
  uiContents();
  // The frame, the title and the close button stay; just the content below them is drawn anew.
  NewDay::tell(this, [this] { uiContents(); });
  return true;
}

void PopupRaidMission::uiContents() {
  // This removes the nodes behind _table and _bottom too, so both are created again below. _bottom
  // must be set before uiBottom, which empties it first.
  _content->removeAll();
  const float inner = _content->width();
  uiTop(ui::put(_content, ui::group({inner, topHeight}), {0, bottomHeight + listHeight}));
  uiMission(ui::put(_content, ui::group({inner, listHeight}), {0, bottomHeight}));
  _bottom = ui::put(_content, ui::group({inner, bottomHeight}), {});
  uiBottom();
}

// --- Above the list -----------------------------------------------------------------------------

void PopupRaidMission::uiTop(Node* area) {
  Sprite* background =
      ui::put(area, ui::pixelArt("Assets/ui/raid/raid_mission_bg_1.png", 1), ui::middle(area));
  ui::fit(background, area->width());
  uiTicket(ui::put(area, Sprite::create("Assets/ui/raid/raid_mission_box_1.png"),
                   {area->width() - 12, area->height() - 12}, {1, 1}));
  CText* season = ui::label("", {.box = {area->width() - 10, 90}, .vertical = Align::end});
  ui::put(area, season, {area->width() / 2, 15}, {0.5f, 0});
  // The refresher writes both lines each time, so the fixed message has to be part of the text
  // along with the time left.
  addRefresher(season, 60, [season] {
    season->setString(ui::text("t_new_quest_raid_msg_1") + "\n" + raid::seasonTimeLeft());
  });
}

void PopupRaidMission::uiTicket(Node* box) {
  const float middle = box->width() / 2;
  const ui::Look look{.color = ui::yellow, .box = {box->width() - 10, 40}};
  ui::put(box, ui::label(ui::text("t_ui_new_raid_ticket_msg_1"), look), {middle, box->height() - 10},
          {0.5f, 1});
  ui::put(box, raid::rewardRow(totalReward(), box->width() - 30), ui::middle(box) + Vec2(0, 5));
  // Without the ticket the box ends with a hint on how things stand, and with it there is a plate
  // with an activation mark in the same place.
  if (!manager().isTicket()) {
    const ui::Look hint{.size = 22, .color = ui::dimText, .box = {box->width() - 30, 60}};
    ui::put(box, ui::label(ui::text("t_ui_raid_ticket_hint"), hint), {middle, 42});
    return;
  }
  Node* plate =
      ui::put(box, NineSlice::create("Assets/ui_common/btn_1_9_on.png", {}, {240, 60}), {middle, 42});
  ui::put(plate, ui::label(ui::text("t_ui_raid_tickt_noti"), {.size = 26, .box = {220, 50}}),
          ui::middle(plate));
  ui::put(plate, Sprite::create("Assets/ui/raid/icon_activate_1.png"), {-36, plate->height() / 2});
}

Vector<InfoItems*> PopupRaidMission::totalReward() const {
  ItemTotal total;
  // Missions that were already rewarded count as well, so the sum is what the whole season brings
  // and doesn't shrink as rewards are taken.
  for (const InfoQuest* mission : _missions) total.add(mission->rewardItems);
  return total.items();
}

// --- The list -----------------------------------------------------------------------------------

void PopupRaidMission::uiMission(Node* area) {
  const float top = area->height() - 5;
  ui::put(area,
          heading("Assets/ui_common/base_box_1_3.png", plateSize.width, "t_ui_mission_reward", ui::dimText),
          {5, top}, {0, 1});
  ui::put(area,
          heading("Assets/ui_common/base_box_1_9.png", ticketSize.width, "t_ui_new_raid_ticket_msg_2",
                  {227, 199, 110}),
          {area->width() - 5, top}, {1, 1});
  // The table is 600 high with rows of 105, so not quite six rows show at once and the rest
  // scroll.
  _table = TableView::create(this, {area->width(), area->height() - 50}, ScrollDirection::vertical, true);
  area->add(_table);
}

TableViewCell* PopupRaidMission::tableCellAtIndex(TableView* table, int index) {
  const InfoQuest& mission = *_missions[index];
  // The cell comes empty and the whole row is built here from the mission's present state, so
  // reloading the table is enough to show a reward that was taken.
  TableViewCell* cell = table->takeEmptyCell();
  const float y = tableCellSizeForIndex(table, index).height / 2;
  // In a table 722 wide, the plate spans 5 to 495 and the ticket's box 539 to 717, which leaves 44
  // between them for the plus sign.
  ui::put(ui::addMenu(cell), missionPlate(mission), {5 + plateSize.width / 2, y});
  ui::put(cell, Sprite::create("Assets/ui/purchase/shop_item_plus.png"), {5 + plateSize.width + 10, y},
          {0, 0.5f});

  Node* ticket = ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_s_2_3.png", {}, ticketSize),
                         {table->width() - 5, y}, {1, 0.5f});
  // The second reward counts as taken only if the player holds the ticket. Without it, this box
  // keeps its full colour even when the mission itself is rewarded.
  const bool isTaken = mission.isRewarded && manager().isTicket();
  if (isTaken) ticket->setColor(raid::spent);
  ui::put(ticket, raid::rewardRow(mission.rewardItems, ticketSize.width - 15, isTaken), ui::middle(ticket));
  return cell;
}

Node* PopupRaidMission::missionPlate(const InfoQuest& mission) {
  constexpr float rewardsWidth = 130;
  Node* picture = NineSlice::create("Assets/ui_common/list_bg_s_2_1.png", {}, plateSize);
  // The mission's own idx goes to the server, not the row's number. It is copied into the
  // callback, so the press doesn't depend on the mission reference that was passed in.
  auto* plate = TovNode::TovMenuItemSprite::create(picture, nullptr, [this, idx = mission.idx](Ref*) {
    manager().requestMissionComplete(PopupLoading::whenAnswered(this, &PopupRaidMission::callbackComplete),
                                     idx);
  });
  plate->setName("RAID_MISSION_" + std::to_string(mission.idx));
  // Only a reached and unrewarded mission can be pressed, and the pulsing frame below follows the
  // same state.
  plate->setEnabled(isCompletable(&mission));
  if (plate->isEnabled())
    ui::put(plate, pulse(NineSlice::create("Assets/ui_common/list_bg_s_2_0.png", {}, plateSize), 1),
            ui::middle(plate));

  const ui::Look look{.box = {325, 44}, .horizontal = Align::start};
  CText* text = ui::put(plate, ui::label(ui::text(mission.name), look), {15, 74}, {0, 0.5f});
  text->label()->setStrikeThrough(mission.isRewarded);
  ui::fit(ui::put(plate, ui::checkBox(mission.isRewarded), {28, 30}), 30);
  const float percent = ui::percentDone(mission.count, mission.targetCount);
  Node* gauge = raid::gauge("Assets/ui_common/progressbar_01_1.png", "Assets/ui_common/progressbar_01_2.png",
                            percent, TovUtils::format("%d/%d", mission.count, mission.targetCount));
  ui::put(plate, gauge, {46, 30});
  ui::put(plate, raid::rewardRow(mission.rewardItems, rewardsWidth, mission.isRewarded),
          {plateSize.width - 10, plateSize.height / 2}, {1, 0.5f});
  // Only the plate's picture and the gauge are tinted here; the reward row was already told above
  // that it is spent.
  if (mission.isRewarded) {
    picture->setColor(raid::spent);
    gauge->setColor(raid::spent);
  }
  return plate;
}

// --- Taking rewards -----------------------------------------------------------------------------

void PopupRaidMission::uiBottom() {
  // The button is made again instead of switched, because its picture as well as its enabled state
  // depends on whether there is something to take.
  _bottom->removeAll();
  const bool canTake = manager().isMissionComplete();
  const auto takeAll = [this](Ref*) {
    manager().requestMissionAllComplete(
        PopupLoading::whenAnswered(this, &PopupRaidMission::callbackComplete));
  };
  auto* button =
      ui::wideButton(canTake ? "Assets/ui_common/btn_1_4_on.png" : "Assets/ui_common/btn_1_off.png",
                     {672, bottomHeight - 20}, ui::text("t_ui_attend_receive_all"), takeAll, 30);
  button->setName("RAID_MISSION_ALL");
  button->setEnabled(canTake);
  ui::put(ui::addMenu(_bottom), button, ui::middle(_bottom));
}

void PopupRaidMission::callbackComplete(bool succeeded, int code) {
  if (succeeded) {
    // The top area needs no redraw, since its sum includes rewarded missions and stays the same.
    _table->reloadInPlace();
    return uiBottom();
  }
  PopupDefault::showNotice(raid::refusalKey(code));
  // When the raid is closed, its window goes as well, provided that a callback was set. This popup
  // hides after a refusal of any kind.
  if (raid::isClosed(code) && _hideRaid) _hideRaid();
  hide();
}
