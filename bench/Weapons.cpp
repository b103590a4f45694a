// The search behind the weapon tab's level-max button, for a player who can pay for every weapon.
#include "game/growth/weapons/Weapons.h"

#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/files/Files.h"
#include "game/core/JsonText.h"
#include "game/core/SingletonRegistry.h"
#include "game/core/TovAes256.h"
#include "game/core/tables/TableManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/formulas/GameData.h"

namespace {

void loadWeapons(int count) {
  JsonText rows = JsonText::list();
  for (int weapon = 1; weapon <= count; ++weapon) rows.add(JsonText::object({{"idx", weapon}}));
  Files::makeFolder("Download/Data");
  Files::write("Download/Data/" + TableManager::getTableFileName(TableManager::getTableName(E_TABLE::WEAPON)),
               TovAes256::Encrypt(rows.text()));
  GameData::getInstance()->loadEquipWeaponData();
}

void WeaponLevelMax(benchmark::State& state) {
  EngineSetup setup;
  setup.writableFolder = (std::filesystem::temp_directory_path() / "bench").string();
  Engine::start(std::move(setup));
  const std::string gold(1000, '7');
  for (auto _ : state) {
    // Each search begins without any price remembered.
    state.PauseTiming();
    SingletonRegistry::destroyAll(true);
    loadWeapons(static_cast<int>(state.range(0)));
    CostumeManager::getInstance()->setExist(CostumeManager::HEAD, 3, 1);
    state.ResumeTiming();
    state.counters["weapon"] = weapons::furthestPurchase(E_PLACE::NORMAL, gold).to.weapon;
  }
  Engine::stop();
  SingletonRegistry::destroyAll(true);
}
// The weapons of the game, and so many that the gold ends first.
BENCHMARK(WeaponLevelMax)
    ->ArgName("weapons")
    ->Arg(133)
    ->Arg(1000)
    ->Iterations(50)
    ->Unit(benchmark::kMillisecond);

}  // namespace
