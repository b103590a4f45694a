/*
 * Drives a TableView through a Screen that is its data source and its delegate at once. The table
 * asks the Screen for a count, sizes and cells, and the Screen notes which rows it built and which
 * were touched. The tests scroll, press and reload, then compare these notes with the rows that
 * the table's container really holds. Offsets are the container's place in a view that is 250
 * high.
 */
#include "engine/scroll/TableView.h"

#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

// A screen with a table of rows 100 high and 200 wide.
class Screen : public Layer, public TableViewDataSource, public TableViewDelegate {
 public:
  int numberOfCellsInTableView(TableView*) override { return count; }
  Size tableCellSizeForIndex(TableView*, int index) override { return index == tall ? Size(200, 150) : row; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override {
    built.push_back(index);
    TableViewCell* cell = table->takeEmptyCell();
    // A cell comes back without the button from its last use, or buttons would pile up in it.
    EXPECT_TRUE(cell->children().empty());
    constexpr int usedBefore = 1;
    // The tag marks a cell when it is first built. Finding it here means that the table handed out
    // a used one.
    reused += cell->tag() == usedBefore;
    cell->setTag(usedBefore);
    auto* button = Button::create();
    button->setContentSize({20, 20});
    button->setPosition(10, 10);
    button->onClick(onButton);
    cell->add(button);
    return cell;
  }
  void tableCellTouched(TableView*, TableViewCell* cell) override {
    touched.push_back(cell->index());
    // Comes last, as the callback may close the screen that this object is.
    if (onTouched) onTouched();
  }

  int count = 10;
  int tall = -1;
  Size row{200, 100};
  std::vector<int> built, touched;
  int reused = 0;
  std::function<void(Ref*)> onButton;
  std::function<void()> onTouched;
};

class TableViewTest : public EngineTest {
 protected:
  TableViewTest() { scene()->add(screen); }

  void load(ScrollDirection direction, bool fromTop) {
    table = TableView::create(screen, {200, 250}, direction, fromTop);
    table->setDelegate(screen);
    screen->add(table);
  }
  void loadFromTop() { load(ScrollDirection::vertical, true); }
  // Of all rows that are there, in order.
  std::vector<int> rows() const {
    std::vector<int> indexes;
    for (Node* cell : table->container()->children())
      indexes.push_back(dynamic_cast<TableViewCell*>(cell)->index());
    // The container's order depends on when rows were built, not on their numbers.
    std::sort(indexes.begin(), indexes.end());
    return indexes;
  }

  RefPtr<Screen> screen = make<Screen>();
  RefPtr<TableView> table;
};

using Indexes = std::vector<int>;

TEST_F(TableViewTest, StandsAtRowZeroAfterALoad) {
  struct Case {
    ScrollDirection direction;
    bool fromTop;
    int count;
    Vec2 offset;
    Rect firstRow;  // in the view
    Indexes rows;
  };
  constexpr auto vertical = ScrollDirection::vertical, horizontal = ScrollDirection::horizontal;
  // Ten rows are 1000 high, so from the top the offset is 250 - 1000 = -750. Row 0 then lies at
  // 900 in the container and at 150 in the view, and two and a half rows are seen. A single row
  // gives 250 - 100 = 150. Sideways, row 1 would start at 200, just where the view ends, so it
  // isn't built.
  const Case cases[] = {
      {vertical, true, 10, {0, -750}, {0, 150, 200, 100}, {0, 1, 2}},
      {vertical, false, 10, {0, 0}, {0, 0, 200, 100}, {0, 1, 2}},
      {horizontal, false, 10, {0, 0}, {0, 0, 200, 100}, {0}},
      {vertical, true, 1, {0, 150}, {0, 150, 200, 100}, {0}},
      {vertical, false, 1, {0, 0}, {0, 0, 200, 100}, {0}},
      {vertical, true, 0, {0, 250}, {}, {}},
  };
  for (const Case& test : cases) {
    screen->count = test.count;
    screen->built.clear();
    load(test.direction, test.fromTop);
    EXPECT_EQ(table->offset(), test.offset);
    EXPECT_EQ(screen->built, test.rows);
    EXPECT_EQ(rows(), test.rows);
    if (test.count == 0) continue;
    Rect place = table->cellAt(0)->boundingBox();
    // The box is measured in the container, and adding the offset gives its place in the view.
    place.x += table->offset().x;
    place.y += table->offset().y;
    EXPECT_EQ(place.origin(), test.firstRow.origin());
  }
}

TEST_F(TableViewTest, BuildsOnlyWhatIsSeenAndReusesRows) {
  screen->tall = 3;
  loadFromTop();
  screen->built.clear();
  // The tall row makes the content 1050 high, so the table starts at 250 - 1050 = -800 and is
  // scrolled to its end.
  for (float y = -800; y <= 0; y += 10) table->setOffset({0, y});
  // Rows 0 to 2 were built by the load. Each later row is built once, although it stays in view
  // for many steps.
  EXPECT_EQ(screen->built, (Indexes{3, 4, 5, 6, 7, 8, 9}));
  EXPECT_EQ(rows(), (Indexes{7, 8, 9}));
  EXPECT_GE(screen->reused, 5);
  EXPECT_EQ(table->cellAt(9)->position().y, 0);
  EXPECT_FALSE(table->cellAt(3));
}

TEST_F(TableViewTest, ATallerViewShowsMoreRows) {
  loadFromTop();
  table->setViewSize({200, 450});
  EXPECT_EQ(rows(), (Indexes{0, 1, 2, 3, 4}));
}

TEST_F(TableViewTest, ReloadFromARowsButtonShowsTheNewRows) {
  screen->onButton = [this](Ref*) {
    screen->count = 2;
    table->reload();
  };
  loadFromTop();
  table->setOffset({0, 0});
  screen->built.clear();
  // Row 8 is in view at offset 0. Its button reloads the table, and so its own row, in the middle
  // of the press.
  press(table->cellAt(8)->children().front());
  EXPECT_EQ(screen->built, (Indexes{0, 1}));
  EXPECT_EQ(rows(), (Indexes{0, 1}));
  // Two rows are 200 high, so the table stands at the top again with 250 - 200 = 50.
  EXPECT_EQ(table->offset().y, 50);
  EXPECT_TRUE(screen->touched.empty());
}

TEST_F(TableViewTest, ARowIsTouchedByATapOnly) {
  loadFromTop();
  press(Vec2(100, 200));
  // Row 2 reaches from -50 to 50 in the view, so a tap on its visible half counts.
  press(Vec2(100, 10));
  EXPECT_EQ(screen->touched, (Indexes{0, 2}));
  // Neither a press on its button nor a drag nor a second finger.
  press(table->cellAt(0)->children().front());
  drag({100, 200}, {100, 170});
  Input::press({100, 200}, 0);
  Input::press({150, 200}, 1);
  Input::release({100, 200}, 0);
  Input::release({150, 200}, 1);
  // Lies above the view, which ends at 250.
  press(Vec2(100, 260));
  EXPECT_EQ(screen->touched.size(), 2);
}

TEST_F(TableViewTest, ATouchedRowMayCloseTheScreen) {
  loadFromTop();
  screen->onTouched = [this] {
    Screen* closing = screen;
    table = nullptr;
    screen = nullptr;
    closing->removeFromParent();
    // The test has given up its own references, so this write needs the screen to be kept alive
    // until the touch is over.
    closing->count = 1;
  };
  press(Vec2(100, 200));
  EXPECT_TRUE(scene()->children().empty());
}

TEST_F(TableViewTest, AReloadWhileRowsAreBuiltFollowsTheLoad) {
  class Restless : public Screen {
   public:
    TableViewCell* tableCellAtIndex(TableView* table, int index) override {
      // Asks for the reload once, while the first row is being built. The running load still
      // finishes with the old count and shows three rows, and the reload comes with the next step.
      if (count == 10) {
        count = 1;
        table->reload();
      }
      return Screen::tableCellAtIndex(table, index);
    }
  };
  screen = make<Restless>();
  scene()->add(screen);
  loadFromTop();
  EXPECT_EQ(rows(), (Indexes{0, 1, 2}));
  step();
  EXPECT_EQ(rows(), (Indexes{0}));
}

}  // namespace
