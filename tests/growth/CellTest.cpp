/*
 * Checks the base of the list rows: how a change of state reaches its listener, and how the
 * periodic refresh rests while a row can't be seen.
 */
#include "game/growth/Cell.h"
#include "tests/growth/RowTest.h"

using ModelCell::E_CHANGE_STATE;

namespace {

struct CountingCell : ModelCell::Cell {
  static CountingCell* create() { return make<CountingCell>(); }
  bool init() override {
    Cell::init();
    startRefresh(0.5f);
    return true;
  }
  void update(float) override { ++updates; }

  int updates = 0;
};

using CellTest = RowTest;

TEST_F(CellTest, AStateWaitsForItsListenerAndCallsItOnce) {
  auto* row = add<CountingCell>();
  int calls = 0;
  row->setChangeStateListener([&] { ++calls; });
  // A new row already has a pending state, so its first listener is called at once.
  EXPECT_EQ(calls, 1);
  row->setState(E_CHANGE_STATE::NONE);
  row->setChangeStateListener([&] { ++calls; });
  EXPECT_EQ(calls, 1);
  row->setState(E_CHANGE_STATE::REDRAW);
  EXPECT_EQ(calls, 2);
}

TEST_F(CellTest, ARowOutOfViewRestsAndCatchesUpInTheFrameInWhichItAppears) {
  auto* row = add<CountingCell>();
  run(1.1f);
  EXPECT_EQ(row->updates, 2);

  list->setOffset({0, 0});
  run(3);
  EXPECT_EQ(row->updates, 2);
  list->setOffset(list->lowestOffset());
  // Six refreshes fell due in the three seconds out of view, but a single one makes up for them.
  step();
  EXPECT_EQ(row->updates, 3);

  list->setVisible(false);
  run(3);
  EXPECT_EQ(row->updates, 3);
}

}  // namespace
