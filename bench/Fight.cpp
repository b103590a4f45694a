// A frame of hero, monster and all pets at the fastest attack, without the stage around them and undrawn.
#include <filesystem>

#include "bench/RichPlayer.h"
#include "engine/app/Engine.h"
#include "engine/app/Scenes.h"
#include "engine/app/View.h"
#include "engine/files/Files.h"
#include "engine/nodes/Scene.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/pets/Puriring.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

// One monster after the other, all on the same floor.
class Arena : public Scene {
 public:
  using Scene::init;
  // The hero comes first, because the monster and the pets are given it. After that two callbacks
  // keep the fight going: the end of a walk starts the attacks, and the end of an attack starts
  // the next walk.
  bool init(int floor) {
    if (!Scene::init()) return false;
    _floor = floor;
    add(_hero = Model::Hero::create(normal));
    add(_monster = Model::Monster::create(normal, _hero));
    for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) {
      // Pets are stored in the order of their kinds, from the first normal one. The lookup of
      // puriring below, its kind minus one, relies on that order and on kinds that start at 1.
      Pet* pet = _pets.emplace_back(Pet::create(kind));
      pet->setHero(_hero);
      pet->setCoolTime(PetManager::getInstance()->getPetCoolTime(normal, kind), true);
      // The pets hang on the hero's layer, so the scene's nodes own them and the list only points
      // to them.
      _hero->getLayerCharacter()->add(pet);
    }
    _hero->setMoveCallBackListener([this] {
      for (Pet* pet : _pets) pet->attack(*_monster);
      _hero->actionAttack(*_monster);
    });
    _hero->setAttackCallBackListener([this] {
      ++kills;
      walkOn();
      // The cast is not checked, so this place in the list has to hold a Puriring.
      static_cast<Puriring*>(_pets[pet::puriring - 1])->getKey();
    });
    walkOn();
    return true;
  }

  int kills = 0;

 private:
  // Starts a round. The floor is written back before the monster gets its hit points, so that no
  // kill can make the next one harder.
  void walkOn() {
    UserInfo::getInstance()->setFloor(normal, _floor, false);
    _monster->setMotion();
    _monster->setMonsterHp();
    _hero->actionMove();
    _monster->actionMove();
    for (Pet* pet : _pets) pet->move();
  }

  int _floor = 0;
  Model::Hero* _hero = nullptr;
  Model::Monster* _monster = nullptr;
  std::vector<Pet*> _pets;
};

using Fight = RichPlayer;

BENCHMARK_DEFINE_F(Fight, Frame)(benchmark::State& state) {
  const auto package = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../package";
  // Only the package folder changes. The writable one that RichPlayer chose is passed on as it is.
  Files::setFolders(package.string(), std::string(Files::writableFolder()));
  View::setDesignSize({750, 1334});
  UserInfo& user = *UserInfo::getInstance();
  // Comes after the set-up, which gave the artifacts far higher levels.
  user.setArtifactLevel(normal, artifact::attackSpeed, 10, false);
  // A grown one would burn every monster at once.
  user.setPetLevel(normal, pet::dragon, 1, false);
  // This reference keeps the arena alive after the loop, when its kills are read.
  const RefPtr<Arena> arena = make<Arena>(static_cast<int>(state.range(0)));
  Scenes::replace(arena);
  for (auto _ : state) Engine::step(1 / 60.0f);
  state.counters["attack_seconds"] = user.getAttackSpeed(normal);
  // A run too short for a kill divides by one instead of zero. With 600 frames and 20 kills the
  // counter shows 30.
  state.counters["frames_a_kill"] = static_cast<double>(state.iterations()) / std::max(1, arena->kills);
}
// Monsters that fall with one blow, and those that take many.
BENCHMARK_REGISTER_F(Fight, Frame)->ArgName("floor")->Arg(25042)->Arg(200042)->Unit(benchmark::kMicrosecond);

}  // namespace
