// What the hero's every hit asks, for a player who owns everything.
#include "bench/RichPlayer.h"
#include "game/player/UserInfo.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

using Damage = RichPlayer;

// The first argument is the character, the second is 1 for a critical hit and 0 for a plain one.
BENCHMARK_DEFINE_F(Damage, Hit)(benchmark::State& state) {
  UserInfo& user = *UserInfo::getInstance();
  const auto character = static_cast<E_CHARACTER>(state.range(0));
  const bool critical = state.range(1) != 0;
  for (auto _ : state) benchmark::DoNotOptimize(user.getAttackDamage(normal, character, critical, false));
  // Asked once more after the loop, outside the measured time, to show how long the damage text
  // is.
  state.counters["digits"] =
      static_cast<double>(user.getAttackDamage(normal, character, critical, false).size());
}
// Four runs: characters 0 and 3, each with and without a critical hit.
BENCHMARK_REGISTER_F(Damage, Hit)
    ->ArgNames({"character", "critical"})
    ->ArgsProduct({{0, 3}, {0, 1}})
    ->Unit(benchmark::kMicrosecond);

BENCHMARK_DEFINE_F(Damage, GoldPerSecond)(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(UserInfo::getInstance()->getSecondEarnGoldNormal(false));
}
BENCHMARK_REGISTER_F(Damage, GoldPerSecond)->Unit(benchmark::kMicrosecond);

}  // namespace
