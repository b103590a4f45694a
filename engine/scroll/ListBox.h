#pragma once

#include "engine/scroll/ScrollBox.h"

// A scrolling row or column of widgets; base of the game's own recycling list.
class ListBox : public ScrollBox {
 public:
  ListBox();
  ~ListBox() override;

  static ListBox* create(Size size, ScrollDirection direction = ScrollDirection::vertical);
  void setDirection(ScrollDirection direction) override;

  // Makes the default items.
  void setItemModel(std::function<Widget*()> model) { _model = std::move(model); }
  Widget* pushDefaultItem();
  void pushItem(Widget* item) { insertItem(item, _items.size()); }
  void insertItem(Widget* item, size_t index);
  const Vector<Widget*>& items() const { return _items; }

  float itemMargin() const { return _itemMargin; }
  void setItemMargin(float margin);

  // A widget that is added becomes the last item.
  void add(Node* child, int z) override;
  using ScrollBox::add;
  void remove(Node* child, bool cleanup = true) override;
  using ScrollBox::remove;
  void removeAll(bool cleanup = true) override;

  // Sizes the inner container and places the items, at once.
  void layOut() override;

 private:
  std::function<Widget*()> _model;
  Vector<Widget*> _items;
  float _itemMargin = 0;
};
