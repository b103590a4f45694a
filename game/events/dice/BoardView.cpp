/*
 * Lays the tiles of a path on a grid and moves a token over them. Each addTile records the middle
 * of its tile, and the index in that list is the position that placeToken and walk use. The tiles
 * must therefore be added in path order, and before the token is placed.
 */
#include "game/events/dice/BoardView.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/events/dice/EventViews.h"
#include "game/events/dice/InfoBoard.h"
#include "game/ui/ItemViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

namespace {

constexpr Size cell{93, 86};
constexpr float columns = 6, roomAbove = 90, iconSide = 66;

bool isPrecious(const InfoItems& item) {
  const auto kind = static_cast<E_ITEMS>(item.getIdx());
  return kind == E_ITEMS::COSTUME_COIN || kind == E_ITEMS::MATERIAL;
}

}  // namespace

bool BoardView::init(Size size, const Token& token) {
  if (!Node::init()) return false;
  setContentSize(size);
  _look = token;
  _token = ui::pixelArt(SafeFormat::fill(token.pictures, 1), token.scale);
  _token->run(action::forever(playPixelArt(token.pictures, 2, 4, 0.13f)));
  // It has no tile until the server has named one.
  _token->setVisible(false);
  // The tiles are added later with the default z, so the token needs a higher one to stay above
  // them.
  add(_token, 1, "TOKEN");
  return true;
}

Node* BoardView::addTile(const InfoBoard& tile, const std::string& picture) {
  // Centres six columns on the view: column 0 lies 232.5 left of the middle and column 5 as far to
  // the right. Rows count downwards, with the middle of row 0 at 133 below the top.
  const Vec2 place(width() / 2 + (tile.getTilePosX() + 0.5f - columns / 2) * cell.width,
                   height() - roomAbove - (tile.getTilePosY() + 0.5f) * cell.height);
  Sprite* sprite = ui::put(this, Sprite::create(picture), place);
  // Named before its place is stored, so the number equals the tile's position: the first is
  // TILE_0.
  sprite->setName(SafeFormat::fill("TILE_%d", static_cast<int>(_places.size())));
  _places.push_back(place);

  const InfoItems* reward = tile.getItems();
  if (!reward) return sprite;
  ui::put(sprite, ui::itemIcon(reward, iconSide), ui::middle(sprite));
  // The negative z puts the light behind the tile's own picture.
  if (isPrecious(*reward))
    ui::put(sprite, Sprite::create("Assets/ui/event/event_fx2_1.png"), ui::middle(sprite))->setZ(-1);
  return sprite;
}

void BoardView::placeToken(int position) {
  if (!hasTile(position)) return;
  _token->setVisible(true);
  _token->setFlippedX(isMirroredAt(position));
  _token->setPosition(_places[position]);
}

void BoardView::walk(int from, int steps, std::function<void()> arrive) {
  Vector<TimedAction*> way;
  for (int position = 0; hasTile(position); ++position) {
    // From 3 with 4 steps this keeps 4 to 7; on a board of six tiles only 4 and 5 remain.
    if (position <= from || position - steps > from) continue;
    way.push(action::moveTo(_look.secondsPerStep, _places[position]));
    way.push(action::call([this, position] {
      placeToken(position);
      SoundManager::SoundEffectStart("Sound/board_step.mp3");
    }));
  }
  // Comes last, and runs even if no tile is left to walk to.
  way.push(action::call(std::move(arrive)));
  _token->run(action::sequence(way));
}
