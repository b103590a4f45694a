/*
 * Keeps its widgets in an ordered list beside the inner container's children and lines them up as
 * a row or a column. Changes to the list or its margin request a layout. layOut() then measures
 * the visible items, sizes the inner container and places them in it.
 */
#include "engine/scroll/ListBox.h"

ListBox::ListBox() = default;

ListBox::~ListBox() = default;

ListBox* ListBox::create(Size size, ScrollDirection direction) {
  return make<ListBox>(size, direction);
}

void ListBox::setDirection(ScrollDirection direction) {
  ScrollBox::setDirection(direction);
  setKind(direction == ScrollDirection::horizontal ? Kind::row : Kind::column);
}

Widget* ListBox::pushDefaultItem() {
  Widget* item = _model ? _model() : nullptr;
  if (item) pushItem(item);
  return item;
}

void ListBox::insertItem(Widget* item, size_t index) {
  if (!item) return;
  // Goes to the base class, because this class's own add() would also push the item to the end of
  // the list.
  ScrollBox::add(item, 0);
  _items.insert(index, item);
  requestLayout();
}

void ListBox::add(Node* child, int z) {
  ScrollBox::add(child, z);
  if (auto* item = dynamic_cast<Widget*>(child)) _items.push(item);
  requestLayout();
}

void ListBox::remove(Node* child, bool cleanup) {
  // Holds the child while the list and then the container let go of it.
  const RefPtr<Node> keep(child);
  _items.remove(dynamic_cast<Widget*>(child));
  ScrollBox::remove(child, cleanup);
  requestLayout();
}

void ListBox::removeAll(bool cleanup) {
  _items.clear();
  ScrollBox::removeAll(cleanup);
  requestLayout();
}

void ListBox::setItemMargin(float margin) {
  _itemMargin = margin;
  requestLayout();
}

void ListBox::layOut() {
  const bool row = kind() == Kind::row;
  Vector<Widget*> shown;
  Size size;
  for (Widget* item : _items) {
    // An item may have left by itself.
    if (!item->isVisible() || item->parent() != inner()) continue;
    const Margins& margins = item->margins();
    // The item margin stands only between shown items: three of them, 100 high with a margin of 10
    // and none of their own, need 320.
    const float gap = shown.empty() ? 0 : _itemMargin;
    size.width += gap + margins.left + item->width() + margins.right;
    size.height += gap + margins.top + item->height() + margins.bottom;
    shown.push(item);
  }
  // Across its direction the container gets the view's size. Along it the sum may be less than the
  // view, and then setInnerSize() raises it, which is why lineUp() gets innerSize() and not the
  // sum.
  setInnerSize(row ? Size(size.width, height()) : Size(width(), size.height));
  lineUp(shown, innerSize(), row, _itemMargin);
}
