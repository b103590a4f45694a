// A day away, played hit by hit while the frames go on.
#include <chrono>
#include <thread>

#include "bench/RichPlayer.h"
#include "engine/app/Engine.h"
#include "engine/app/Jobs.h"
#include "game/core/UtilsDate.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "game/stage/idle/OfflineRewardManager.h"

namespace {

using SteadyClock = std::chrono::steady_clock;
constexpr E_PLACE normal = E_PLACE::NORMAL;

using Offline = RichPlayer;

// Runs frames, 60 a second, until the reward is calculated. Gives back the longest time in milliseconds from
// when a frame was due to its end.
double calculateBesideFrames() {
  bool isDone = false;
  OfflineRewardManager::getInstance()->setCallbackCalculation([&isDone] { isDone = true; });
  SteadyClock::time_point due = SteadyClock::now();
  OfflineRewardManager::getInstance()->rewardCalculation();
  SteadyClock::duration longest{};
  while (!isDone) {
    Engine::step(1 / 60.0f);
    longest = std::max(longest, SteadyClock::now() - due);
    due = std::max(due + std::chrono::microseconds(1000000 / 60), SteadyClock::now());
    const StateUnlocked unlocked;
    if (!isDone) std::this_thread::sleep_until(due);
  }
  return std::chrono::duration<double, std::milli>(longest).count();
}

// Once, since a second time would find the hit points of all its floors known already.
BENCHMARK_DEFINE_F(Offline, ADayAway)(benchmark::State& state) {
  UserInfo& user = *UserInfo::getInstance();
  user.setFloor(normal, static_cast<int>(state.range(0)), false);
  user.setArtifactLevel(normal, artifact::attackSpeed, 10, false);
  user.setArtifactLevel(normal, artifact::offlineSpeed, 100, false);
  Saved::set("k_off_n", UtilsDate::getTime() - 24 * 60 * 60);
  for (auto _ : state) state.counters["longest_frame_ms"] = calculateBesideFrames();
  state.counters["floors"] = OfflineRewardManager::getInstance()->getRewardFloor();
  state.counters["attack_seconds"] = user.getAttackSpeed(normal);
}
BENCHMARK_REGISTER_F(Offline, ADayAway)
    ->ArgName("from_floor")
    ->Arg(1)
    ->Arg(10000)
    ->Iterations(1)
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
