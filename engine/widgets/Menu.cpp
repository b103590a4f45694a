/*
 * Follows one touch at a time over a set of items and activates the one under the finger on
 * release. The listener's began claims the touch and starts tracking, moved picks the item anew,
 * and ended or cancelled clears the selection and goes back to waiting. Inside a scroller, a drag
 * gives up the selection for the rest of the touch.
 */
#include "engine/widgets/Menu.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/scroll/Scroller.h"

Menu::Menu() = default;

Menu::~Menu() = default;

Menu* Menu::create(const Vector<MenuItem*>& items) {
  return make<Menu>(items);
}

bool Menu::init() {
  return init(Vector<MenuItem*>());
}

bool Menu::init(const Vector<MenuItem*>& items) {
  if (!Layer::init()) return false;
  int z = 0;
  for (MenuItem* item : items) add(item, z++);
  _listener = TouchListener::create();
  _listener->began = [this](Touch* touch) { return touchBegan(touch); };
  _listener->moved = [this](Touch* touch) { touchMoved(touch); };
  _listener->ended = [this](Touch* touch) { touchEnded(touch); };
  _listener->cancelled = [this](Touch* touch) { touchCancelled(touch); };
  addTouchListener(_listener);
  return true;
}

void Menu::alignInRow(float gap) {
  align({1, 0}, gap);
}

void Menu::alignInColumn(float gap) {
  align({0, -1}, gap);
}

void Menu::align(Vec2 direction, float gap) {
  const auto length = [direction](const Node* item) {
    const Size size = item->boundingBox().size();
    return direction.x != 0 ? size.width : size.height;
  };
  // Starts one gap short, as n items have n - 1 gaps. Lengths 40 and 60 with a gap of 10 make 110,
  // so the centres come to -35 and 25.
  float whole = -gap;
  for (const Node* item : children()) whole += length(item) + gap;
  float at = -whole / 2;
  for (Node* item : children()) {
    const Size size = item->boundingBox().size();
    const Vec2 centre = direction * (at + length(item) / 2);
    const Vec2 fromCentre = item->anchor() - Vec2(0.5f, 0.5f);
    item->setPosition(centre + Vec2(fromCentre.x * size.width, fromCentre.y * size.height));
    at += length(item) + gap;
  }
}

MenuItem* Menu::itemAt(Touch* touch) const {
  const Vec2 point = toNode(touch->location());
  for (size_t i = children().size(); i-- > 0;) {
    auto* item = dynamic_cast<MenuItem*>(children()[i]);
    if (item && item->isVisible() && item->isEnabled() && item->touchRect().contains(point)) return item;
  }
  return nullptr;
}

bool Menu::touchBegan(Touch* touch) {
  if (_state != State::waiting || !_enabled || touch->isPressing()) return false;
  MenuItem* item = itemAt(touch);
  if (!item) return false;
  touch->setPressing();
  // Decided for each touch: a scroller around the menu has to get the touch too, or it couldn't be
  // dragged from an item.
  _listener->swallows = !Scroller::isAround(this);
  _state = State::tracking;
  _scrolled = false;
  select(item);
  return true;
}

void Menu::touchMoved(Touch* touch) {
  _scrolled = _scrolled || (touch->isDrag() && Scroller::isAround(this));
  select(_scrolled ? nullptr : itemAt(touch));
}

void Menu::touchEnded(Touch* touch) {
  if (touch->isDrag()) touchMoved(touch);
  const RefPtr<MenuItem> item = _selected;
  select(nullptr);
  // Selection and state are reset before activate(), so its callback finds the menu ready for the
  // next touch.
  _state = State::waiting;
  // It may have left the menu under the finger.
  if (item && item->parent() == this) item->activate();
}

void Menu::touchCancelled(Touch*) {
  select(nullptr);
  _state = State::waiting;
}

void Menu::select(MenuItem* item) {
  if (item == _selected) return;
  // The field changes first, so selectedItem() is already right while both items are told.
  const RefPtr<MenuItem> old = std::exchange(_selected, item);
  if (old) old->unselected();
  if (item) item->selected();
}
