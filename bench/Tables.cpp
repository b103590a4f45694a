// A long list, scrolled from its first row to its last.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/device/Devices.h"
#include "engine/device/ScreenDevice.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/Scene.h"
#include "engine/scroll/TableView.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"

namespace {

constexpr Size screenSize(750, 1334);
constexpr Size rowSize(750, 135);

// Rows as the game has them: 20 nodes, 8 of them texts that shrink to their boxes.
class Rows : public TableViewDataSource {
 public:
  // 1,000 rows of 135 points make 135,000 points, about a hundred screens of 1334, so rows keep
  // coming into view during the whole scroll.
  int numberOfCellsInTableView(TableView*) override { return 1000; }
  Size tableCellSizeForIndex(TableView*, int) override { return rowSize; }
  TableViewCell* tableCellAtIndex(TableView* table, int index) override {
    TableViewCell* cell = table->takeEmptyCell();
    Layout* plate = Layout::create(rowSize);
    plate->setBackgroundColor({40, 50, 80});
    cell->add(plate);
    for (int i = 0; i < 10; ++i) {
      Button* button = Button::create();
      button->setContentSize({60, 60});
      button->setPosition(static_cast<float>(40 + 70 * i), 100);
      plate->add(button);
    }
    for (int i = 0; i < 8; ++i) {
      // Row 2 gets Level 16 to Level 23. No two labels of the list share a text, so a repeated
      // text can't flatter the result.
      Label* label = Label::create("Level " + std::to_string(index * 8 + i), "", 28);
      label->setOverflow(Overflow::shrink);
      label->setBox({80, 40});
      label->setPosition(static_cast<float>(50 + 90 * i), 30);
      plate->add(label);
    }
    return cell;
  }
};

void tableScrolledEndToEnd(benchmark::State& state) {
  EngineSetup setup;
  // The argument 0 leaves the setup's own screen in place, 1 puts in a picture device of the
  // design size.
  if (state.range(0)) setup.screen = devices::picture(screenSize);
  Engine::start(std::move(setup));
  View::setDesignSize(screenSize);
  Scene* scene = Scene::create();
  Scenes::replace(scene);
  // The table is given the address of this local, which lives until after Engine::stop().
  Rows rows;
  TableView* table = TableView::create(&rows, screenSize, ScrollDirection::vertical, true);
  scene->add(table);
  // One frame runs before the clock starts, so what it builds isn't counted.
  Engine::step(1 / 60.0f);

  // A hard swipe moves about 60 points a frame.
  double longest = 0;
  int64_t frames = 0;
  for (auto _ : state) {
    for (float y = table->lowestOffset().y; y < 0; y += 60) {
      // The clock spans both calls, so work counts whether the table does it on the move or leaves
      // it to the frame.
      const auto start = std::chrono::steady_clock::now();
      table->setOffset({0, y});
      Engine::step(1 / 60.0f);
      const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
      longest = std::max(longest, passed.count());
      ++frames;
    }
  }
  // The sum over all iterations is divided by their number, which gives the frames of one scroll.
  // The longest frame is that of all iterations and isn't averaged.
  state.counters["frames"] =
      benchmark::Counter(static_cast<double>(frames), benchmark::Counter::kAvgIterations);
  state.counters["longest_frame_ms"] = longest;
  Engine::stop();
}
BENCHMARK(tableScrolledEndToEnd)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
