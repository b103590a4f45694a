/*
 * Checks a list that shares a few cells among many entries. Owner plays the delegate: it gives the
 * number and sizes of entries, marks each cell with its entry's number and records what it was
 * asked to fill. The tests move or reload the list and then let expectFilled compare the cells
 * with the entries in view. Heights count upwards, so in a vertical list entry 0 lies at the top
 * of the content, the most negative offset shows the beginning and offset 0 the end.
 */
#include "game/ui/lists/CListView.h"

#include "engine/nodes/Layer.h"
#include "tests/support/EngineTest.h"

namespace {

// Entries of 100 points along the list; each cell gets one child that carries its entry's number.
class Owner : public Layer, public DelegateListView {
 public:
  void listviewScrollView(CListView*, ScrollBox::ScrollEvent) override { ++events; }
  Size listviewCellSize(CListView*, int index) override { return index == odd ? oddSize : Size(100, 100); }
  void listviewCell(CListView* view, Layout* cell, int index) override {
    // A reused cell has to come back empty and already in the size of its new entry, or old
    // children would pile up in it.
    EXPECT_TRUE(cell->children().empty());
    EXPECT_EQ(cell->contentSize(), listviewCellSize(view, index));
    // The child's tag is the entry's number, which expectFilled looks for later.
    cell->add(Node::create(), 0, index);
    filled.push_back(index);
  }
  int64_t listviewNumberOfCells(CListView*) override { return count; }

  int64_t count = 50;
  // No entry has index -1, so all are 100 by 100 until a test picks one.
  int odd = -1;
  Size oddSize;
  int events = 0;
  std::vector<int> filled;
};

class CListViewTest : public EngineTest {
 protected:
  // Every call adds another list to the scene, but the member and the checks follow only the
  // newest.
  CListView* make(Size size, ScrollDirection direction = ScrollDirection::vertical) {
    list = CListView::create(owner, size, direction);
    scene()->add(list);
    return list;
  }
  // Every entry that can be seen has one cell, filled for it and in its place.
  void expectFilled(int first, int last) {
    for (int i = first; i <= last; ++i) {
      Widget* cell = list->getItemsTag(i);
      ASSERT_TRUE(cell) << "entry " << i;
      EXPECT_TRUE(cell->find(i));
      EXPECT_EQ(cell->boundingBox().origin(), list->offsetFromIndex(i));
    }
    // A set drops duplicates, so equal sizes mean that no two cells stand for the same entry.
    std::set<int> shown;
    for (const Widget* cell : list->items()) shown.insert(cell->tag());
    EXPECT_EQ(shown.size(), list->items().size());
  }

  // The fixture's own make hides the global template, hence the leading colons.
  RefPtr<Owner> owner = ::make<Owner>();
  RefPtr<CListView> list;
};

TEST_F(CListViewTest, HasOnlyAsManyCellsAsItNeeds) {
  struct Case {
    int64_t count;
    float height;
    size_t cells;
  };
  // A view of 800 shows 8 entries and gets 16 cells; 3 entries get only 3. The content is at least
  // as high as the view: 3 entries need 300 but fill 800, and the first still touches the top.
  for (const Case& test : {Case{50, 800, 16}, Case{50, 100, 5}, Case{3, 800, 3}, Case{0, 800, 0}}) {
    owner->count = test.count;
    make({100, test.height});
    EXPECT_EQ(list->items().size(), test.cells);
    EXPECT_EQ(list->innerSize().height, std::max(test.height, 100.0f * test.count));
    if (test.count > 0) {
      EXPECT_EQ(list->items()[0]->boundingBox().top(), list->innerSize().height);
    }
  }
}

TEST_F(CListViewTest, FillsTheCellsThatComeIntoView) {
  make({100, 400});
  drag({50, 50}, {50, 350});
  run(2);
  EXPECT_GT(owner->events, 0);
  // Forgets what creation and the drag have filled, so that only the slow pass below is counted.
  owner->filled.clear();
  // Runs from -4600 to -10 in steps of 30, less than an entry's height, so no entry is skipped;
  // the line after it goes the last 10.
  for (float y = list->minContainerOffset().y; y <= 0; y += 30) list->setContainerOffset({0, y});
  list->setContainerOffset({0, 0});
  expectFilled(46, 49);
  // Each once on the way, and again on the way back.
  EXPECT_LE(owner->filled.size(), 50);
  // The view now covers heights 2350 to 2750 of 5000. Entry 22 spans 2700 to 2800 and entry 26
  // spans 2300 to 2400, so both are cut by an edge and still need a cell.
  list->setContainerOffset({0, -2350});
  expectFilled(22, 26);
  // Far beyond the beginning, so it is held at -4600.
  list->setContainerOffset({0, -9999});
  expectFilled(0, 3);
  EXPECT_EQ(list->items().size(), 8);
}

TEST_F(CListViewTest, ReloadKeepsThePlaceAndDropsWhatIsGone) {
  make({100, 400});
  // Shows heights 3000 to 3400, which are entries 19 up to 16.
  list->setContainerOffset({0, -3000});
  const Vec2 place = list->getContainerOffset();
  list->reloadData();
  EXPECT_EQ(list->getContainerOffset(), place);
  expectFilled(16, 19);
  owner->count = 2;
  list->reloadData();
  EXPECT_EQ(list->items().size(), 2);
  // Two entries fit into the view, so the old offset can't be kept and falls back to zero.
  EXPECT_EQ(list->getContainerOffset(), Vec2());
  expectFilled(0, 1);
  EXPECT_EQ(list->getItemsTag(0)->boundingBox().top(), 400);
  owner->count = 0;
  list->reloadData();
  EXPECT_TRUE(list->items().empty());
}

TEST_F(CListViewTest, HorizontalEntriesStandInTheMiddle) {
  owner->odd = 1;
  owner->oddSize = {200, 40};
  make({300, 120}, ScrollDirection::horizontal);
  list->setItemMargin(10);
  list->reloadData();
  // Across the list each entry is centred: (120 - 100) / 2 = 10 for the first and (120 - 40) / 2 =
  // 40 for the odd one, which begins at 100 + 10 = 110.
  EXPECT_EQ(list->getItemsTag(0)->boundingBox(), Rect(0, 10, 100, 100));
  EXPECT_EQ(list->getItemsTag(1)->boundingBox(), Rect(110, 40, 200, 40));
  // 49 entries of 100, one of 200 and 49 gaps of 10 make 5590; no margin follows the last entry.
  EXPECT_EQ(list->innerSize().width, 50 * 110 + 90);
  list->setContainerOffset({-9999, 0});
  expectFilled(48, 49);
}

TEST_F(CListViewTest, FindsEntriesByPlace) {
  make({100, 400});
  // 250 below the top lies in entry 2, which spans 200 to 300. Above the top the first entry
  // answers, below the bottom -1.
  EXPECT_EQ(list->indexFromOffset({0, 5000 - 250}), 2);
  EXPECT_EQ(list->indexFromOffset({0, 6000}), 0);
  EXPECT_EQ(list->indexFromOffset({0, -10}), -1);
  // The second pair of methods measures down from the top, so entry 2 is at 200 there, while its
  // lower edge is at 4700 counted from the bottom.
  EXPECT_EQ(list->indexFromOffsetSecond({0, 250}), 2);
  EXPECT_EQ(list->offsetFromIndex(2), Vec2(0, 4700));
  EXPECT_EQ(list->offsetFromIndexSecond(2), Vec2(0, 200));
}

TEST_F(CListViewTest, JumpsAndScrollsToAnEntry) {
  make({100, 400});
  const Vec2 middle(0.5f, 0.5f), top(0, 1);
  // Entry 20 spans 2900 to 3000. Its middle, 2950, comes to the middle of the view at 200, which
  // gives -2750; top on top gives 400 - 3000 = -2600.
  list->jumpToItem(20, middle, middle);
  EXPECT_EQ(list->getContainerOffset().y, 200 - (5000 - 2050));
  list->jumpToItem(20, top, top);
  EXPECT_EQ(list->getContainerOffset().y, 400 - 3000);
  expectFilled(20, 23);
  // Indexes outside the list are held at its ends, 999 at the last entry and -5 at the first.
  list->jumpToItem(999, top, top);
  EXPECT_EQ(list->getContainerOffset().y, 0);
  list->scrollToItem(-5, top, top, 0.5f);
  run(0.6f);
  EXPECT_EQ(list->getContainerOffset(), list->minContainerOffset());
  expectFilled(0, 3);
}

}  // namespace
