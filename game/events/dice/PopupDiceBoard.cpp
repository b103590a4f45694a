/*
 * Runs a board event's screen, with the board on top and a panel of counters and buttons below.
 * Entering it asks the server for the standing, and the reply fills the panel and places the
 * token. A throw goes through a chain of callbacks: the reply redraws the counters, the die popup
 * rolls, its closing starts the walk, and the end of the walk shows the reward. The numbers come
 * from standing(), which a derived class supplies. The tile of the token is kept apart in
 * _position, so that a walk can still start from the old tile once the standing has moved on.
 */
#include "game/events/dice/PopupDiceBoard.h"

#include "engine/nodes/Sprite.h"
#include "game/core/calendar/EventManager.h"
#include "game/events/dice/DiceResults.h"
#include "game/events/dice/InfoBoard.h"
#include "game/events/dice/PopupDice.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"

namespace {

constexpr float panelHeight = 250;
constexpr Size buttonSize{232, 110};
constexpr Rgb pointColor{255, 212, 0}, prizeColor{45, 191, 239};

}  // namespace

PopupDiceBoard::PopupDiceBoard() = default;
PopupDiceBoard::~PopupDiceBoard() = default;

bool PopupDiceBoard::initBoard(const Look& look, const Vector<InfoBoard*>& tiles) {
  if (!initScreen(look.titleKey)) return false;
  _look = look;
  _tiles = tiles;
  ui::put(_frame, ui::pixelArt(look.background, 4), {fullSize.width / 2, 8}, {0.5f, 0});

  // The board gets the height that the title and the panel leave over: in a frame of 1302 that is
  // 1302 - 75 - 250 = 977.
  const Size boardSize(fullSize.width, _frame->height() - titleHeight - panelHeight);
  _board = ui::put(_frame, make<BoardView>(boardSize, look.token), {0, panelHeight}, {0, 0});
  for (size_t index = 0; index < tiles.size(); ++index) uiTile(*tiles[index], index + 1 == tiles.size());
  // The depth counts from the title's lower edge, so the board's own height puts the panel right
  // beneath the board.
  _panel = addArea(boardSize.height, panelHeight);
  uiInfo();
  return true;
}

void PopupDiceBoard::onEnter() {
  DelegatePopup::onEnter();
  requestInfo(PopupLoading::whenAnswered(this, &PopupDiceBoard::callbackInfo));
}

void PopupDiceBoard::callbackInfo(bool succeeded, int code) {
  if (!succeeded) return closeWithError(code);
  _position = standing().position;
  drawInfo();
  drawBoardCharacter();
}

void PopupDiceBoard::onClickClose() {
  if (_callbackClose) _callbackClose();
  hide();
}

// --- The panel ----------------------------------------------------------------------------------

void PopupDiceBoard::uiInfo() {
  Node* row = ui::put(_panel, ui::group({716, 140}), {_panel->width() / 2, 10}, {0.5f, 0});
  const Vec2 middle = ui::middle(row);
  _pointLabel = uiCounter(row, _look.pointIcon, pointColor, middle.y + 30);
  _pointLabel->setName("POINTS");
  _prizeLabel = uiCounter(row, _look.prizeIcon, prizeColor, middle.y - 30);
  _prizeLabel->setName("PRIZES");

  Node* menu = ui::addMenu(row);
  uiThrowButton(menu, middle);
  auto* close = ui::wideButton(
      "Assets/ui_common/btn_2_2_on.png", buttonSize, ui::text("t_ui_close"), [this](Ref*) { onClickClose(); },
      35);
  ui::put(menu, close, {600, middle.y})->setName("CLOSE");
  setCloseButton(close);
  // Writes to all three labels, so it has to follow uiCounter and uiThrowButton. It shows what
  // standing() knows until the reply comes.
  drawInfo();
}

CText* PopupDiceBoard::uiCounter(Node* row, const char* icon, Rgb color, float y) {
  Node* box = ui::put(row, Sprite::create("Assets/ui/event/event_assets_box1_1.png"), {116, y});
  const float middle = box->height() / 2;
  const Node* picture = ui::put(box, Sprite::create(icon), {6, middle}, {0, 0.5f});
  return ui::put(box, ui::label("0", {.size = 25, .color = color, .font = fonts::number}),
                 {picture->boundingBox().right() + 8, middle}, {0, 0.5f});
}

void PopupDiceBoard::uiThrowButton(Node* menu, Vec2 place) {
  Node* button =
      ui::wideButton("Assets/ui/event/event_btn_02.png", buttonSize, [this](Ref*) { onClickDice(); });
  ui::put(menu, button, place)->setName("THROW");
  ui::put(button,
          ui::label(ui::text("t_ui_event_dice_run_btn"), {.size = 30, .box = {button->width() - 10, 44}}),
          ui::middle(button) + Vec2(0, 4), {0.5f, 0});
  const Node* icon = ui::put(button, Sprite::create(_look.pointIcon), {button->width() * 0.38f, 38});
  _priceLabel = ui::put(button, ui::label("", {.size = 22, .color = pointColor, .font = fonts::number}),
                        {icon->boundingBox().right() + 6, icon->position().y}, {0, 0.5f});
}

void PopupDiceBoard::drawInfo() {
  const Standing now = standing();
  _pointLabel->setString(std::to_string(now.points));
  _prizeLabel->setString(std::to_string(now.prizes));
  _priceLabel->setString(std::to_string(now.price));
}

// --- A throw ------------------------------------------------------------------------------------

void PopupDiceBoard::onClickDice() {
  // Checked at each press, since the event can end while the board is open.
  if (!EventManager::getInstance()->isActivatedEvent(_look.event))
    return closeWithError(diceResult::notRunning);
  // With 50 points and a price of 100 no request goes out. Closing the notice then leaves the
  // board as its own close button would, with _callbackClose.
  if (standing().points < standing().price) return showDice(PopupDice::noThrow, [this] { onClickClose(); });
  requestThrow(PopupLoading::whenAnswered(this, &PopupDiceBoard::callbackDice));
}

void PopupDiceBoard::callbackDice(bool succeeded, int code, int dice, const std::string& reward) {
  if (!succeeded) return closeWithError(code);
  drawInfo();
  // The reward is captured by value, because the walk ends after this call has returned and its
  // parameter is gone.
  const std::function<void(const InfoBoard*)> arrive = PopupLoadingLock::whenAnswered(
      this, [this, reward](const InfoBoard* landed) { showReward(reward, landed); });
  // Without a number no die rolls, and the lock would cover the button of the notice that shows instead.
  if (dice < 1) return walk(0, arrive);
  showDice(dice, [this, dice, arrive] { walk(dice, arrive); });
}

void PopupDiceBoard::showDice(int dice, std::function<void()> closed) {
  PopupDice* popup = createDice(dice);
  // The popup holds a callback into this board, so whileAlive ties it to the board's life.
  popup->setCallbackClose(whileAlive(this, std::move(closed)));
  popup->show();
}

void PopupDiceBoard::walk(int dice, const std::function<void(const InfoBoard*)>& arrive) {
  // The standing already has the position after the throw. The exchange gives the tile where the
  // token still stands, and stores the new one for the next throw.
  int from = std::exchange(_position, standing().position);
  // The throw after the goal begins the next lap.
  if (from == lastPosition() && _position < from) {
    // On a board of 20 tiles a token on 19 whose new position is 3 is first put on tile 0, and
    // walks from there.
    from = 0;
    _board->placeToken(from);
  }
  // Summed in 64 bits, so that a huge number cannot overflow before the range check. With 20
  // tiles, 18 + 4 = 22 lies past 19 and gives null, while a walk of 0 gives the tile under the
  // token.
  const int64_t reached = int64_t{from} + dice;
  const InfoBoard* landed = reached >= 0 && reached <= lastPosition() ? _tiles[reached] : nullptr;
  _board->walk(from, dice, [arrive, landed] { arrive(landed); });
}
