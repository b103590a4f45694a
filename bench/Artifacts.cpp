// The calculators' searches and the longest artifact list, on the real tables, fonts and pictures.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/app/Jobs.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/device/Devices.h"
#include "engine/device/ScreenDevice.h"
#include "engine/nodes/Scene.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/TextManager.h"
#include "game/core/tables/TableManager.h"
#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/artifacts/CellArtifactTop.h"
#include "game/growth/calculators/PopupCalArtifact.h"
#include "game/growth/calculators/PopupCalInfiniteArtifact.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/story/StoryManager.h"

namespace {

// With artifact::, quest and level calls this picks the one place whose artifacts are measured
// here.
constexpr E_PLACE normal = E_PLACE::NORMAL;
constexpr int maxLevel = 99999;

// Each run of a benchmark gets its own engine, tables and player, since the library calls SetUp
// before and TearDown after it. Levels and stories that BuildList sets therefore don't reach the
// next run.
class Artifacts : public benchmark::Fixture {
 public:
  using Fixture::SetUp;
  using Fixture::TearDown;
  void SetUp(benchmark::State&) override {
    // Emptied first, so that nothing saved by an earlier run is read back.
    const auto folder = std::filesystem::temp_directory_path() / "bench-artifacts";
    std::filesystem::remove_all(folder);
    EngineSetup setup;
    setup.writableFolder = folder.string();
    // Found from the executable and not from the working directory, so the benchmark can be
    // started from anywhere. The link under /proc exists on Linux.
    setup.packageFolder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../package";
    setup.screen = devices::picture({750, 1334});
    Engine::start(std::move(setup));
    View::setDesignSize({750, 1334});
    // BuildList adds its rows below the running scene, so there has to be one before any benchmark
    // starts.
    Scenes::replace(Scene::create());
    Engine::step(0);
    // The tables come first, because the artifact data is made from them.
    TableManager::getInstance()->setLoad();
    TextManager::getInstance()->textInit();
    GameData::getInstance()->loadArtifactData();
  }
  void TearDown(benchmark::State&) override {
    // The engine stops while the singletons still exist, and they go last.
    Engine::stop();
    SingletonRegistry::destroyAll(true);
  }

 protected:
  // From level 0 to the maximum, as a job.
  static void search(benchmark::State& state, const LevelPrices::Price& price, int max) {
    // A text of a thousand sevens, far beyond what a built-in number type can hold.
    const std::string balance(1000, '7');
    int found = 0;
    for (auto _ : state) {
      // The job writes to a local variable by reference, so the wait has to come before the
      // function goes on. It also puts the whole job into the measured time, including the making
      // of LevelPrices.
      Jobs::start([&] { found = LevelPrices(price, 0).highestFor(balance, max); }, [] {});
      Jobs::wait();
    }
    state.counters["level"] = found;
  }
};

BENCHMARK_DEFINE_F(Artifacts, Max)(benchmark::State& state) {
  const auto artifact = static_cast<E_ARTIFACT>(state.range(0));
  search(state, PopupCalArtifact::keyPriceOf(normal, artifact),
         GameData::getInstance()->GetArtifactMaxLevel(artifact));
}
// Wall time decides, as the CPU time of the measuring thread would leave out work that a job does
// on another thread.
BENCHMARK_REGISTER_F(Artifacts, Max)->Arg(1)->Arg(17)->Arg(88)->UseRealTime()->Unit(benchmark::kMillisecond);

BENCHMARK_DEFINE_F(Artifacts, MaxInfinite)(benchmark::State& state) {
  search(state, PopupCalInfiniteArtifact::keyPriceOf(30, INFINITE_ARTIFACT_TYPE::CROSS), maxLevel);
}
BENCHMARK_REGISTER_F(Artifacts, MaxInfinite)->UseRealTime()->Unit(benchmark::kMillisecond);

// Every row that a sub-tab can have, for a player who has completed all chains.
BENCHMARK_DEFINE_F(Artifacts, BuildList)(benchmark::State& state) {
  const auto tab = static_cast<int>(state.range(0));
  const GameData& data = *GameData::getInstance();
  for (int story = 1; story <= 100; ++story) StoryManager::getInstance()->setStoryOpen(story, true);
  std::vector<E_ARTIFACT> listed;
  for (E_ARTIFACT artifact = 1; artifact <= lastArtifact; ++artifact) {
    // The special tab keeps only special artifacts, and each other tab only the rest.
    if (data.IsArtifactTypeSpecial(artifact) != (tab == ModelCell::CellArtifactTop::SPECIAL)) continue;
    // Artifacts that can be reinforced get their highest level and reinforcement 5, and are listed
    // in whichever tab matches. The others are left out of the reinforcement tab alone.
    if (data.GetArtifactInfo(artifact)->isReinforce) {
      UserInfo::getInstance()->setArtifactLevel(normal, artifact, data.GetArtifactMaxLevel(artifact), false);
      UserInfo::getInstance()->setArtifactReinforce(normal, artifact, 5, false);
    } else if (tab == ModelCell::CellArtifactTop::REINFORCE) {
      continue;
    }
    listed.push_back(artifact);
  }

  Node* list = Node::create();
  // Hidden, so that the frame in the loop is about building the rows and not about drawing them.
  list->setVisible(false);
  Scenes::running()->add(list);
  for (auto _ : state) {
    // Clears the rows of the previous pass, so that the list never holds more than one set. Its
    // cost is part of the measured time.
    list->removeAll();
    for (const E_ARTIFACT artifact : listed) {
      auto* row = ModelCell::CellArtifact::create(normal, artifact);
      row->setTab(tab);
      list->add(row);
    }
    // No time passes in this frame, but work that the new rows leave to the next frame is counted.
    Engine::step(0);
  }
  state.counters["rows"] = static_cast<double>(listed.size());
}
BENCHMARK_REGISTER_F(Artifacts, BuildList)
    ->ArgName("tab")
    ->Arg(0)
    ->Arg(1)
    ->Arg(100)
    ->Unit(benchmark::kMillisecond);

}  // namespace
