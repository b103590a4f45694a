#include "game/growth/RestingCell.h"

#include "engine/scroll/ScrollView.h"

namespace ModelCell {
namespace {
const std::string refreshTimer = "refresh";
}

void RestingCell::onEnter() {
  TableViewCell::onEnter();
  _list = ancestor<ScrollView>();
}

void RestingCell::onExit() {
  _list = nullptr;
  TableViewCell::onExit();
}

bool RestingCell::isInView() const {
  return isShown() && !isScrolledAway();
}

bool RestingCell::isScrolledAway() const {
  if (!_list) return false;
  return toWorld({0, height()}).y <= _list->toWorld({0, 0}).y ||
         toWorld({0, 0}).y >= _list->toWorld({0, _list->height()}).y;
}

void RestingCell::drawTree(Canvas& canvas) {
  if (!isScrolledAway()) TableViewCell::drawTree(canvas);
}

void RestingCell::startRefresh(float interval) {
  _refreshInterval = interval;
  startTimer(
      refreshTimer, [this](float seconds) { advance(seconds); }, 0);
}

void RestingCell::stopRefresh() {
  stopTimer(refreshTimer);
}

// A cell out of view stays due, so that it is right in the very frame in which it appears.
void RestingCell::advance(float seconds) {
  _sinceRefresh += seconds;
  if (_sinceRefresh >= _refreshInterval && isInView()) update(std::exchange(_sinceRefresh, 0.0f));
}

}  // namespace ModelCell
