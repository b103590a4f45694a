#pragma once

#include <functional>
#include <string>

#include "game/events/dice/BoardView.h"
#include "game/events/dice/PopupEventScreen.h"

class CText;
class InfoBoard;
class PopupDice;

// Base of an event's board. Points buy a throw; the server throws and pays, and the board shows how: the die
// rolls, the token walks, and a popup tells what its tile has paid.
class PopupDiceBoard : public PopupEventScreen {
 public:
  ~PopupDiceBoard() override;

  // Runs when the player leaves the board, but not when an error or the event's end closes it.
  void setCallbackClose(std::function<void()> callback) { _callbackClose = std::move(callback); }

  void onEnter() override;

 protected:
  using InfoDone = std::function<void(bool succeeded, int code)>;
  using ThrowDone = std::function<void(bool succeeded, int code, int dice, std::string reward)>;

  struct Look {
    int event;
    const char* titleKey;
    const char* background;
    BoardView::Token token;
    // Of what buys a throw, and of what the player collects.
    const char* pointIcon;
    const char* prizeIcon;
  };
  // What the event's manager knows.
  struct Standing {
    int position;
    int points;
    int prizes;
    int price;
  };

  PopupDiceBoard();
  bool initBoard(const Look& look, const Vector<InfoBoard*>& tiles);

  virtual void uiTile(const InfoBoard& tile, bool isLast) = 0;
  virtual Standing standing() const = 0;
  virtual void requestInfo(InfoDone done) = 0;
  virtual void requestThrow(ThrowDone done) = 0;
  virtual PopupDice* createDice(int dice) const = 0;
  // Shows what a throw has paid. `landed` is the tile that the die has led to, or null beyond the board.
  virtual void showReward(const std::string& reward, const InfoBoard* landed) = 0;

  int position() const { return _position; }
  int lastPosition() const { return static_cast<int>(_tiles.size()) - 1; }
  void drawInfo();
  void drawBoardCharacter() { _board->placeToken(_position); }

  BoardView* _board = nullptr;
  // Below the board.
  Node* _panel = nullptr;

 private:
  void uiInfo();
  CText* uiCounter(Node* row, const char* icon, Rgb color, float y);
  void uiThrowButton(Node* menu, Vec2 place);

  void callbackInfo(bool succeeded, int code);
  void onClickDice();
  void callbackDice(bool succeeded, int code, int dice, const std::string& reward);
  void walk(int dice, const std::function<void(const InfoBoard* landed)>& arrive);
  void showDice(int dice, std::function<void()> closed);
  void onClickClose();

  Look _look{};
  Vector<InfoBoard*> _tiles;
  int _position = 0;
  std::function<void()> _callbackClose;
  CText* _pointLabel = nullptr;
  CText* _prizeLabel = nullptr;
  CText* _priceLabel = nullptr;
};
