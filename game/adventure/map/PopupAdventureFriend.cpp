/*
 * Builds a popup with a message on top, a table of friends in the middle and a button for adding
 * friends at the foot. Sending a friend's party goes on to the world map, opened with the friend's
 * user number in place of a party's number. When that map reports that the sending was answered,
 * this popup closes too. On a new day the friends are fetched again before the table reloads,
 * since the cells index that vector.
 */
#include "game/adventure/map/PopupAdventureFriend.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/map/PopupAdventureWorldMap.h"
#include "game/adventure/parties/SlotViews.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/shell/start/NewDay.h"
#include "game/social/friends/PopupFriend.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
constexpr float layerWidth = 740, topHeight = 140, bottomHeight = 190, rowHeight = 170;
}

PopupAdventureFriend::PopupAdventureFriend() = default;
PopupAdventureFriend::~PopupAdventureFriend() = default;

bool PopupAdventureFriend::init() {
  if (!initFrame({750, 1172}, ui::text("t_ui_advt_slot_friend"))) return false;
  _friends = AdventureManager::getInstance()->getListFriend();

  // The message has the 140 units above this height, and the table lies between it and the 190
  // units kept for the button.
  const float tableTop = _frame->height() - titleStripHeight - topHeight;
  ui::put(_frame, ui::label(ui::text("t_ui_advt_friend_msg_1"), {.box = {layerWidth - 30, topHeight - 10}}),
          {_frame->width() / 2, tableTop + topHeight / 2});
  Node* list = ui::put(_frame, ui::group({layerWidth, tableTop - bottomHeight}), {5, bottomHeight});
  TableView* table = slot::addTable(list, this, list->contentSize());
  NewDay::tell(this, [this, table] {
    _friends = AdventureManager::getInstance()->getListFriend();
    table->reloadInPlace();
  });
  uiBottom();
  return true;
}

void PopupAdventureFriend::uiBottom() {
  const auto openFriends = [] {
    guild::stepBack();
    showPopup<PopupFriend>();
  };
  Button* button = slot::button("Assets/ui/adventure/adventure_friend_list_02.png", openFriends, {696, 140});
  button->setName("ADD_FRIEND");
  ui::put(_frame, button, {_frame->width() / 2, bottomHeight / 2});
  ui::put(button, ui::amount("Assets/ui_common/plus_2.png", ui::text("t_ui_friend_add"), {.textSize = 28}),
          ui::middle(button));
}

int PopupAdventureFriend::numberOfCellsInTableView(TableView*) {
  return static_cast<int>(_friends.size());
}

Size PopupAdventureFriend::tableCellSizeForIndex(TableView*, int) {
  return {layerWidth, rowHeight};
}

TableViewCell* PopupAdventureFriend::tableCellAtIndex(TableView* table, int index) {
  TableViewCell* cell = table->takeEmptyCell();
  cell->setContentSize({layerWidth, rowHeight});
  const InfoAdventureFriend& other = *_friends[index];
  slot::addCrew(
      ui::put(cell, slot::view("Assets/ui/adventure/adventure_friend_list_01.png"), ui::middle(cell)), other);
  ui::put(cell, slot::namePlate(other), {28, rowHeight - 13});

  // A friend's party that is already out keeps its row, but the button is disabled and has another
  // picture and caption.
  const bool isOut = other.isAdventure();
  // Captures the user number rather than the record, so the press does not rely on a vector that a
  // new day replaces.
  Button* button = slot::button(isOut ? slot::idlePicture : slot::sendPicture,
                                [this, useridx = other.getUseridx()] { onClickRunning(useridx); });
  // Names count from 1: row 0 has the button FRIEND_1.
  button->setName("FRIEND_" + std::to_string(index + 1));
  button->setEnabled(!isOut);
  slot::addCaption(button, isOut ? "t_ui_advt_launch_reward_bt" : "t_ui_advt_slot_friend");
  ui::put(cell, button, {layerWidth - 40, rowHeight / 2}, {1, 0.5f});
  return cell;
}

void PopupAdventureFriend::onClickRunning(int useridx) {
  auto* map = PopupAdventureWorldMap::create(useridx, true);
  // The map may outlast this popup, so the callback is bound to the popup's life.
  map->setCallbackHide(whileAlive(this, [this] { hide(); }));
  map->show();
}
