/*
 * Drives the grid through a fake data source that is also its delegate, then checks where cells
 * stand, which of them exist and what the delegate hears. The fake notes requests and touches in
 * plain fields, which the tests read after scrolling, touching or editing a grid of 100 by 100
 * cells. The source's count has to be changed before the grid is told to reload, insert or remove,
 * since the grid learns it from numberOfCellsInTableView.
 */
#include "game/ui/lists/TovGridView.h"

#include "tests/support/EngineTest.h"

namespace {

class Source : public Layer, public TovGridViewDataSource, public TovGridViewDelegate {
 public:
  Size cellSizeForTable(TovGridView*) override { return {100, 100}; }
  // Notes the index even when an old cell is reused, so built counts requests, not new objects.
  TableViewCell* tableCellAtIndex(TovGridView* grid, int index) override {
    built.push_back(index);
    TableViewCell* cell = grid->dequeueCell();
    return cell ? cell : TableViewCell::create();
  }
  int numberOfCellsInTableView(TovGridView*) override { return count; }
  void tableCellTouched(TovGridView*, TableViewCell* cell) override { tell("touched", cell); }
  void tableCellHighlight(TovGridView*, TableViewCell* cell) override { tell("on", cell); }
  void tableCellUnhighlight(TovGridView*, TableViewCell* cell) override { tell("off", cell); }
  void tableCellWillRecycle(TovGridView*, TableViewCell*) override { ++recycled; }

  int count = 7;
  std::vector<int> built;
  std::string heard;
  int recycled = 0;

 private:
  // Adds "on1 " for cell 1, with the space at the end, so a whole gesture compares as one string.
  void tell(const std::string& what, const TableViewCell* cell) {
    heard += what + std::to_string(cell->index()) + " ";
  }
};

using Order = TovGridView::VerticalFillOrder;

class TovGridViewTest : public EngineTest {
 protected:
  TovGridView* make(Size size, int column, ScrollDirection direction = ScrollDirection::vertical,
                    Order order = Order::TOP_DOWN) {
    grid = TovGridView::create(source, size, column);
    grid->setDelegate(source);
    grid->setDirection(direction);
    grid->setVerticalFillOrder(order);
    grid->reloadData();
    scene()->add(grid);
    // The first fill has asked for cells already; built shall hold only what the test's own steps
    // cause.
    source->built.clear();
    return grid;
  }
  Vec2 placeOf(int index) const {
    const TableViewCell* cell = grid->cellAtIndex(index);
    return cell ? cell->position() : Vec2(-1, -1);
  }
  std::vector<int> shown() const {
    std::vector<int> indexes;
    // Looks five places past the end too, so a cell left over behind the last entry would be
    // found.
    for (int i = 0; i < source->count + 5; ++i) {
      if (grid->cellAtIndex(i)) indexes.push_back(i);
    }
    return indexes;
  }

  RefPtr<Source> source = ::make<Source>();
  RefPtr<TovGridView> grid;
};

TEST_F(TovGridViewTest, CellsFillRowsOrColumns) {
  constexpr auto vertical = ScrollDirection::vertical, horizontal = ScrollDirection::horizontal;
  struct Case {
    int count;
    ScrollDirection direction;
    Order order;
    Size content;
    Vec2 fourth;
  };
  // With three to a line, cell 4 is second in the second line. Seven cells need three rows, so top
  // down its y is 300 - 2 * 100 = 100; six need two, and 200 - 200 gives 0. Sideways the lines are
  // columns, and top down counts from the view's height: 400 - 200 = 200.
  const Case cases[] = {
      {7, vertical, Order::BOTTOM_UP, {400, 300}, {100, 100}},
      {7, vertical, Order::TOP_DOWN, {400, 300}, {100, 100}},
      {6, vertical, Order::TOP_DOWN, {400, 200}, {100, 0}},
      {7, horizontal, Order::BOTTOM_UP, {300, 400}, {100, 100}},
      {7, horizontal, Order::TOP_DOWN, {300, 400}, {100, 200}},
  };
  for (const Case& test : cases) {
    source->count = test.count;
    make({400, 400}, 3, test.direction, test.order);
    EXPECT_EQ(grid->containerSize(), test.content);
    EXPECT_EQ(placeOf(4), test.fourth);
    EXPECT_EQ(shown().size(), test.count);
  }
}

TEST_F(TovGridViewTest, HasOnlyTheCellsInView) {
  source->count = 300;
  make({320, 250}, 3);
  EXPECT_EQ(shown(), (std::vector<int>{0, 1, 2, 3, 4, 5, 6, 7, 8}));
  // Offset zero shows the lower end. Of 100 rows the last three touch the 250 high view, so the
  // cells run from 97 * 3 = 291 to 299.
  grid->setOffset({0, 0});
  EXPECT_EQ(shown(), (std::vector<int>{291, 292, 293, 294, 295, 296, 297, 298, 299}));
  EXPECT_EQ(source->built.size(), 9);
  // Not an exact count, because make doesn't reset recycled.
  EXPECT_GE(source->recycled, 9);
  grid->reloadData();
  EXPECT_EQ(grid->offset(), grid->lowestOffset());
  grid->setVerticalFillOrder(Order::BOTTOM_UP);
  EXPECT_EQ(grid->offset(), grid->lowestOffset());
  // The lowest offset shows the upper end of the content, and counted bottom up that is where the
  // last row stands.
  EXPECT_TRUE(grid->cellAtIndex(299));
}

TEST_F(TovGridViewTest, TellsTapsFromDragsAndSecondFingers) {
  source->count = 30;
  make({300, 300}, 3);
  press(Vec2(150, 250));
  EXPECT_EQ(source->heard, "on1 off1 touched1 ");
  source->heard.clear();
  drag({150, 250}, {150, 280});
  EXPECT_EQ(source->heard, "on1 off1 ");
  run(2);
  // The drag has moved the content; reloading puts cell 1 back under the point (150, 250).
  grid->reloadData();
  source->heard.clear();
  Input::press({150, 250}, 0);
  // A second finger takes the highlight from the first, and neither release may count as a touch
  // afterwards.
  Input::press({50, 250}, 1);
  EXPECT_EQ(source->heard, "on1 off1 ");
  Input::release({150, 250}, 0);
  Input::release({50, 250}, 1);
  EXPECT_EQ(source->heard, "on1 off1 ");
}

TEST_F(TovGridViewTest, EntriesComeAndGo) {
  make({300, 300}, 3);
  // Kept as a pointer, to see that the same cell object moves instead of being built again.
  TableViewCell* third = grid->cellAtIndex(3);
  source->count = 8;
  grid->insertCellAtIndex(2);
  EXPECT_EQ(source->built, std::vector<int>{2});
  EXPECT_EQ(grid->cellAtIndex(4), third);
  // Index 4 is column 1 of the second row. After the removal below the cell has index 3 and goes
  // to column 0 of that row.
  EXPECT_EQ(third->position(), Vec2(100, 100));
  EXPECT_EQ(shown().size(), 8);

  source->count = 7;
  grid->removeCellAtIndex(0);
  EXPECT_EQ(grid->cellAtIndex(3), third);
  EXPECT_EQ(third->position(), Vec2(0, 100));
  EXPECT_EQ(shown().size(), 7);
  // Indexes outside the list have to leave the cells as they are.
  grid->removeCellAtIndex(99);
  grid->insertCellAtIndex(99);
  grid->updateCellAtIndex(-1);
  EXPECT_EQ(shown().size(), 7);
}

}  // namespace
