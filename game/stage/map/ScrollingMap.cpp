#include "game/stage/map/ScrollingMap.h"

#include <algorithm>

#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

namespace {
// Tiles overlap, so that no gap opens between two of them.
constexpr float overlap = 5;
// Points a frame for a hero whose walk takes a second.
constexpr double stepAtSpeedOne = 0.375;
}  // namespace

bool ScrollingMap::init(E_PLACE place, Size size) {
  if (!Node::init()) return false;
  _place = place;
  setContentSize(size);
  return true;
}

void ScrollingMap::createMap(const std::vector<std::string>& pictures) {
  removeMap();
  _pictures = pictures;
  // On a wide screen the row repeats until it also covers the screen without its first tile.
  do {
    for (const std::string& picture : pictures) {
      Sprite* tile = ui::pixelArt(picture, 1);
      if (tile->width() <= overlap) return;
      tile->setScale(height() / tile->height());
      _tiles.push_back(ui::put(this, tile, {end(), height()}, {0, 1}));
    }
  } while (!_tiles.empty() && end() - _tiles.front()->boundingBox().width < width());
}

void ScrollingMap::removeMap() {
  _tiles.clear();
  removeAll();
}

float ScrollingMap::end() const {
  return _tiles.empty() ? 0 : _tiles.back()->boundingBox().right() - overlap;
}

void ScrollingMap::startWalking() {
  moveMap();
  startUpdate();
}

void ScrollingMap::moveMap() {
  const double speed = UserInfo::getInstance()->getUserSpeed(_place, false);
  if (_tiles.empty() || speed <= 0) return;
  const auto step = static_cast<float>(stepAtSpeedOne / speed);
  for (Sprite* tile : _tiles) tile->setX(tile->position().x - step);
  if (_tiles.front()->boundingBox().right() <= 0) recycleMap();
}

void ScrollingMap::recycleMap() {
  _tiles.front()->setX(end());
  std::rotate(_tiles.begin(), _tiles.begin() + 1, _tiles.end());
}
