/*
 * Adapts the shared dice board, PopupDiceBoard, to the board game by filling in its hooks. The
 * pictures and texts go in through init, while the standing, the requests and the list of tiles
 * all come from EventBoardGameManager. After a throw, showReward chooses between two popups
 * according to the tile on which the token has landed. An ordinary tile redraws the character at
 * once, a box tile only when its popup closes.
 */
#include "game/events/board/PopupBoardGame.h"

#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/events/board/EventBoardGameManager.h"
#include "game/events/board/PopupBoardGameRandomBox.h"
#include "game/events/board/PopupBoardReward.h"
#include "game/events/dice/InfoBoard.h"
#include "game/events/dice/PopupDice.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

EventBoardGameManager& manager() {
  return *EventBoardGameManager::getInstance();
}

// On these stretches the path leads to the left.
bool looksLeft(int position) {
  // Both ends of each stretch count: 6, 12, 22 and 31 look left, while 5, 13, 21 and 32 do not.
  return (position >= 6 && position <= 12) || (position >= 22 && position <= 31);
}

// A null tile and a tile without a reward both answer false, so callers need no check of their
// own.
bool isRandomBox(const InfoBoard* tile) {
  const InfoItems* reward = tile ? tile->getItems() : nullptr;
  return reward && reward->getIdx() == static_cast<int>(E_ITEMS::BOARD_GAME_BOX);
}

void explainRandomBox(Ref*) {
  PopupDefault::showNotice("t_ui_event_boardgame_reward_box_info")->setContentSize({560, 380});
}

}  // namespace

bool PopupBoardGame::init() {
  // The token asks looksLeft again for each tile it is placed on. At 0.3 seconds a step, a walk of
  // four tiles takes 1.2 seconds.
  return initBoard({.event = timedEvent::boardGame,
                    .titleKey = "t_ui_event_boardgame_logo",
                    .background = "Assets/ui/event/event_bg_2_1.png",
                    .token = {.pictures = "Assets/ui/event/event_game_bs1_%d.png",
                              .scale = 2.7f,
                              .secondsPerStep = 0.3f,
                              .isMirroredAt = looksLeft},
                    .pointIcon = "Assets/ui/event/icon_event_dice.png",
                    .prizeIcon = "Assets/ui/event/icon_event_candy.png"},
                   manager().getListBoard());
}

// The flag for the last tile is ignored, so that tile gets the same picture as any other with or
// without a reward.
void PopupBoardGame::uiTile(const InfoBoard& tile, bool) {
  Node* sprite = _board->addTile(tile, tile.getItems() ? "Assets/ui/event/event_game_block1_2.png"
                                                       : "Assets/ui/event/event_game_block1_1.png");
  // From here on the tile is a box: a button over its picture explains it when pressed.
  if (!isRandomBox(&tile)) return;
  Node* button = ui::swellingButton("Assets/ui/event/event_game_block1_4.png", explainRandomBox);
  button->setCascadesOpacity(true);
  pulse(button, 0.5f);
  ui::put(ui::addMenu(sprite), button, ui::middle(sprite))->setName("RANDOM_BOX");
}

// Nothing is cached here: each call reads the manager again, and the price comes from the
// parameter table instead.
PopupDiceBoard::Standing PopupBoardGame::standing() const {
  return {.position = manager().getBoardPosition(),
          .points = manager().getTotalPoint(),
          .prizes = manager().getTotalCandy(),
          .price = ParameterManager::getInstance()->getParameterInteger("event_board_dice_price")};
}

void PopupBoardGame::requestInfo(InfoDone done) {
  manager().requestBoardInfo(std::move(done));
}

void PopupBoardGame::requestThrow(ThrowDone done) {
  manager().requestBoardReward(std::move(done));
}

PopupDice* PopupBoardGame::createDice(int dice) const {
  return PopupDice::create(dice);
}

void PopupBoardGame::showReward(const std::string& reward, const InfoBoard* landed) {
  // A null landed tile takes this branch too.
  if (!isRandomBox(landed)) {
    showPopup<PopupBoardReward>(reward, position() >= lastPosition());
    return drawBoardCharacter();
  }
  // The box shows a single prize, so only the first item of the converted reward is used.
  const Vector<InfoItems*> items = ItemsManager::getInstance()->getConvertArray(reward);
  auto* box = PopupBoardGameRandomBox::create(items.front());
  box->setCallbackClose(whileAlive(this, [this] { callbackRandBox(); }));
  box->show();
}

// Runs when the box is closed, so the totals and the character stay as they were while it is being
// opened.
void PopupBoardGame::callbackRandBox() {
  drawInfo();
  drawBoardCharacter();
}
