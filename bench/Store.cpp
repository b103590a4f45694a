#include "engine/store/Store.h"

#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/device/Devices.h"
#include "engine/device/StoreDevice.h"

namespace {

void setKeys(int count, int value) {
  for (int key = 0; key < count; ++key) Store::setInteger("key_" + std::to_string(key), value);
}

// What the game notices: a restore sets 1,000 keys in one call, play about 14 a second.
void StoreSet(benchmark::State& state) {
  Store::open(nullptr);
  int value = 0;
  for (auto _ : state) setKeys(static_cast<int>(state.range(0)), ++value);
  Store::close();
}
BENCHMARK(StoreSet)->Arg(14)->Arg(1000)->Unit(benchmark::kMicrosecond);

// The frame that also writes them to disk; "longest" is the worst one.
void StoreWrite(benchmark::State& state) {
  const auto file = std::filesystem::temp_directory_path() / "bench.db";
  std::filesystem::remove(file);
  Store::open(devices::database(file.string()));
  int value = 0;
  double longest = 0;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    setKeys(static_cast<int>(state.range(0)), ++value);
    Store::flush();
    Store::frameDone();
    const std::chrono::duration<double, std::milli> passed = std::chrono::steady_clock::now() - start;
    longest = std::max(longest, passed.count());
  }
  state.counters["longest_ms"] = longest;
  Store::close();
  std::filesystem::remove(file);
}
BENCHMARK(StoreWrite)->Arg(14)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
