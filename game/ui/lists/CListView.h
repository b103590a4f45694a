#pragma once

#include <vector>

#include "engine/scroll/ListBox.h"
#include "game/ui/lists/DelegateListView.h"

// A list for any number of entries. It has a few more cells than can be seen, and fills those that leave
// the view again for the entries that come into it.
//
// Points "in the container" count from its bottom left corner, positions of entries from the beginning of
// the list: from the top, or from the left in a horizontal one.
class CListView : public ListBox {
 public:
  static CListView* create(DelegateListView* owner, Size size,
                           ScrollDirection direction = ScrollDirection::vertical);
  bool init(Size size, ScrollDirection direction) override;

  // After every change of the owner's data. The top edge stays in place.
  void reloadData();
  void updateCellPositions();
  void updateContainerSize();
  void eventScrollView(Ref* sender, ScrollEvent event);

  // The entry at a point in the container, and its bottom left corner there. -1 for no entry.
  int64_t indexFromOffset(Vec2 point) const;
  Vec2 offsetFromIndex(int64_t index);
  // The same with positions from the beginning of the list; 0 for a point before it.
  int64_t indexFromOffsetSecond(Vec2 position) const;
  Vec2 offsetFromIndexSecond(int64_t index) const;
  Vec2 calculateItemPositionWithAnchor(int64_t index, Size size, Vec2 anchor) const;
  // The container's position that puts a point of the entry on a point of the view, both as fractions.
  Vec2 calculateItemDestination(int64_t index, Size size, Vec2 anchorInView, Vec2 anchorInItem) const;

  // Brings an item as near to a place in the view as the ends of the list allow.
  void jumpToItem(int64_t index, Vec2 anchorInView, Vec2 anchorInItem);
  void scrollToItem(int64_t index, Vec2 anchorInView, Vec2 anchorInItem, float seconds = defaultScrollTime);

  Vec2 getContainerOffset() const { return innerPosition(); }
  void setContainerOffset(Vec2 offset) { setInnerPosition(offset); }
  Vec2 minContainerOffset() const { return contentRange().origin(); }
  Vec2 maxContainerOffset() const { return {contentRange().right(), contentRange().top()}; }

  // The cell that shows the entry now, or null.
  Widget* getItemsTag(int64_t index) const;

  void layOut() override;

 private:
  bool isHorizontal() const { return direction() == ScrollDirection::horizontal; }
  float along(Vec2 position) const { return isHorizontal() ? position.x : position.y; }
  Vec2 destination(int64_t index, Vec2 anchorInView, Vec2 anchorInItem);
  Widget* cellOutside(int64_t first, int64_t last);
  void fill(Widget* cell, int64_t index);
  void place(Widget* cell) const;

  DelegateListView* _owner = nullptr;
  int64_t _count = 0;
  double _smallestExtent = 0;
  bool _ready = false;
  // One more than entries: the last one is the end of the list.
  std::vector<Vec2> _positions;
};
