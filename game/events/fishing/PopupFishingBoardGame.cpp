/*
 * Fits the shared dice board to the fishing event. PopupDiceBoard runs the game and reaches the
 * overrides here for the tiles, the player's numbers, the requests, the die and the reward. The
 * numbers are read from EventFishingManager and not kept in this class.
 */
#include "game/events/fishing/PopupFishingBoardGame.h"

#include "engine/nodes/Label.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/events/dice/InfoBoard.h"
#include "game/events/fishing/EventFishingManager.h"
#include "game/events/fishing/PopupFishingBoardReward.h"
#include "game/events/fishing/PopupFishingDice.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupFishingBoardGame::init() {
  const Look look{
      .event = timedEvent::fishing,
      .titleKey = "t_ui_event_dice_title",
      .background = "Assets/ui/event/event_bg_2_2.png",
      .token = {.pictures = "Assets/ui/event/event_game_pu1_%d.png", .scale = 4, .secondsPerStep = 0.5f},
      .pointIcon = "Assets/ui/event/icon_event_fishing_point.png",
      .prizeIcon = "Assets/ui/event/icon_event_black_pearl.png"};
  // The guide below is placed by the size of _panel, so the board must have been set up before it.
  if (!initBoard(look, EventFishingManager::getInstance()->getListBoard())) return false;
  CText* guide = ui::outlinedLabel(ui::text("t_ui_event_dice_guide"),
                                   {.size = 28, .box = {_panel->width() - 40, 100}}, 1);
  ui::put(_panel, guide, {_panel->width() / 2, _panel->height()}, {0.5f, 1});
  return true;
}

void PopupFishingBoardGame::uiTile(const InfoBoard& tile, bool isLast) {
  // Being last outranks having items: a last tile with items gets block1_2, not block1_3.
  _board->addTile(tile, isLast            ? "Assets/ui/event/event_game_block1_2.png"
                        : tile.getItems() ? "Assets/ui/event/event_game_block1_3.png"
                                          : "Assets/ui/event/event_game_block1_1.png");
}

PopupDiceBoard::Standing PopupFishingBoardGame::standing() const {
  const EventFishingManager* fishing = EventFishingManager::getInstance();
  // Put together anew at each call, so after a throw it shows what the manager then holds.
  return {.position = fishing->getBoardPosition(),
          .points = fishing->getPointCount(),
          .prizes = fishing->getPearlCount(),
          .price = fishing->getBoardDicePrice()};
}

void PopupFishingBoardGame::requestInfo(InfoDone done) {
  EventFishingManager::getInstance()->requestBoardInfo(std::move(done));
}

void PopupFishingBoardGame::requestThrow(ThrowDone done) {
  EventFishingManager::getInstance()->requestBoardDice(std::move(done));
}

PopupDice* PopupFishingBoardGame::createDice(int dice) const {
  return PopupFishingDice::create(dice);
}

void PopupFishingBoardGame::showReward(const std::string& reward, const InfoBoard*) {
  // Whether this was the last tile is judged by the position, so the landed tile isn't needed. The
  // character is drawn again once the reward has been shown.
  showPopup<PopupFishingBoardReward>(reward, position() == lastPosition());
  drawBoardCharacter();
}
