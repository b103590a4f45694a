#pragma once

#include "engine/scroll/ScrollBox.h"

// A scrolling row or column of widgets; base of the game's own recycling list.
class ListBox : public ScrollBox {
 public:
  ListBox();
  ~ListBox() override;

  static ListBox* create(Size size, ScrollDirection direction = ScrollDirection::vertical);
  bool init() override;
  bool init(Size size, ScrollDirection direction) override;

  // Cloned by the function for each default item.
  void setItemModel(std::function<Widget*()> model) { _model = std::move(model); }
  Widget* pushDefaultItem();
  void pushItem(Widget* item) { insertItem(item, items().size()); }
  void insertItem(Widget* item, size_t index);
  // The caller holds the item if it is to be put back.
  void takeItem(size_t index, bool cleanup = true);
  void removeItems();
  const Vector<Widget*>& items() const { return _items; }

  float itemMargin() const { return _itemMargin; }
  void setItemMargin(float margin);

  // Sizes the inner container and places the items, at once.
  void layOut() override;

 private:
  std::function<Widget*()> _model;
  Vector<Widget*> _items;
  float _itemMargin = 0;
};
