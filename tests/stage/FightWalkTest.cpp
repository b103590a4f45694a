/*
 * Plays fights on the full stage with the normal pets joining in. The tests wait for counters in
 * UserInfo to reach a value rather than for fixed times, so pictures and checks fall at a known
 * moment; fightWithAllPets itself returns after the first counted hit.
 */
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/DelegateBattleInfo.h"
#include "game/stage/actors/Monster.h"
#include "game/stage/pets/Pet.h"
#include "tests/support/StageTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class FightWalkTest : public StageTest {
 protected:
  // The monster is far too strong for the hero.
  void fightWithAllPets(int floor, int count) {
    beVeteran(floor);
    user().setFloorCount(normal, count, false, false);
    for (E_PET kind = pet::firstNormal; kind <= pet::lastNormal; ++kind) givePet(kind);
    enterStage();
    runUntil([] { return user().getHitCount(normal) > 0; });
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static Model::Monster& monster() { return *DelegateBattleInfo::running()->getUnitMonster(); }
};

TEST_F(FightWalkTest, PetsShadowAndGavelJoinInOnTheStage) {
  user().setRelicLevel(normal, 2, 1, false);
  user().setRelicLevel(normal, 4, 1, false);
  fightWithAllPets(3003, 2);
  picture("opening");
  runUntil([] { return user().getPetBuffPriencess(normal) != 0; });
  run(0.3f);
  picture("buff");
  // The count is 10 after Hong's last hit and 11 from the gavel on; the extra time lets the blow
  // play out.
  runUntil([] { return user().getHongHitCount(normal) == 11; });
  run(0.9f);
  EXPECT_NE(monster().getMonsterHp(), monster().getMonsterHpMax());
}

TEST_F(FightWalkTest, AStoppedFightChangesNothingMore) {
  fightWithAllPets(900, 5);
  run(2);
  DelegateBattleInfo::stopRunningFight();
  // Read after the stop, so that an action still running would show as a difference ten seconds
  // later.
  const std::string hp = monster().getMonsterHp();
  const int hits = user().getHitCount(normal);
  picture("boss");
  run(10);
  EXPECT_EQ(monster().getMonsterHp(), hp);
  EXPECT_EQ(user().getHitCount(normal), hits);
}

}  // namespace
