// The whole state of the player, written to the store and read back, and the same with the cloud save. Each
// has to fit into a frame.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"
#include "engine/store/Store.h"
#include "game/core/Json.h"
#include "game/player/UserInfo.h"
#include "game/save/CloudDocument.h"
#include "game/save/DataManager.h"

namespace {

void SaveAllData(benchmark::State& state) {
  int level = 0;
  for (auto _ : state) {
    // Something new each time, since the store is quick with what it has already.
    ++level;
    for (int monster = 1; monster <= 210; ++monster)
      UserInfo::getInstance()->setMonsterSoul(monster, level, false);
    for (int artifact = 1; artifact <= 106; ++artifact)
      UserInfo::getInstance()->setArtifactLevel(E_PLACE::NORMAL, artifact, 100000 + level, false);
    DataManager::getInstance()->saveAllData();
  }
}
BENCHMARK(SaveAllData)->Unit(benchmark::kMicrosecond);

void LoadAllData(benchmark::State& state) {
  DataManager::getInstance()->saveAllData();
  for (auto _ : state) {
    UserInfo::destroyInstance();
    DataManager::getInstance()->loadAllData();
  }
}
BENCHMARK(LoadAllData)->Unit(benchmark::kMicrosecond);

void WriteCloudSave(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(DataManager::getInstance()->saveCloudData());
}
BENCHMARK(WriteCloudSave)->Unit(benchmark::kMicrosecond);

// On an empty device, about 1,000 keys, up to the disk.
void RestoreCloudSave(benchmark::State& state) {
  const std::string document = DataManager::getInstance()->saveCloudData();
  const auto file = std::filesystem::temp_directory_path() / "bench.db";
  std::filesystem::remove(file);
  Store::open(devices::database(file.string()));
  for (auto _ : state) {
    CloudDocument::restore(Json::parse(document));
    UserInfo::destroyInstance();
    DataManager::getInstance()->loadAllData();
    Store::flush();
    Store::frameDone();

    state.PauseTiming();
    state.counters["keys"] = static_cast<double>(Store::keys().size());
    CloudDocument::erase();
    Store::flush();
    Store::frameDone();
    state.ResumeTiming();
  }
  Store::close();
  std::filesystem::remove(file);
}
BENCHMARK(RestoreCloudSave)->Unit(benchmark::kMicrosecond);

// Read from the store each time, by many formulas.
void CurrentFloor(benchmark::State& state) {
  UserInfo::getInstance()->setFloor(E_PLACE::NORMAL, 12345, true);
  for (auto _ : state) benchmark::DoNotOptimize(UserInfo::getInstance()->getFloor(E_PLACE::NORMAL));
}
BENCHMARK(CurrentFloor);

}  // namespace
