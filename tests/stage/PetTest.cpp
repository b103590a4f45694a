/*
 * Sets single pets beside the hero and measures what they do in health taken from a monster, gold,
 * keys, buffs or textures. A test usually joins a pet, sends it walking up to a monster of known
 * health, and then moves the clock with step, run or direct updates. Walking matters: move comes
 * before attack because some pets strike or pose only on arrival. Chances are judged over hundreds
 * of tries with a wide margin, fixed effects by exact numbers.
 */
#include <map>

#include "engine/draw/Texture.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/Attackers.h"
#include "game/stage/pets/Gatekeeper.h"
#include "game/stage/pets/Hamster.h"
#include "game/stage/pets/Hedgehog.h"
#include "game/stage/pets/Princess.h"
#include "game/stage/pets/Puriring.h"
#include "tests/stage/FightTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Relics.h"

namespace {

class PetTest : public FightTest {
 protected:
  PetTest() { enter(normal); }

  // Beside the hero, with a cool time of a second.
  template <class Kind = Pet>
  Kind* join(E_PET kind, int level) {
    // The level is stored in the world the pet belongs to, told by its place in the enum, so devil
    // pets don't get a normal level even when the test runs elsewhere.
    user().setPetLevel(kind >= pet::firstDevil ? devil : normal, kind, level, false);
    Pet* actor = Pet::create(kind);
    actor->setPlace(hero->getPlace());
    actor->setHero(hero);
    actor->setCoolTime(1, true);
    hero->getLayerCharacter()->add(actor);
    // The cast gives null if the kind isn't of the class asked for, so Kind must fit the pet.
    return dynamic_cast<Kind*>(actor);
  }

  // What the pet takes when it walks up to a new monster.
  long long opening(Pet* actor, long long full) {
    // The order counts: the monster is new, the pet walks, then it attacks. Only damage done at
    // once is in the result; a pet that strikes after its cool time gives 0 here.
    meetWith(std::to_string(full));
    actor->move();
    actor->attack(*monster);
    return full - hp();
  }

  // True if the current texture is one of the motion's four frames, so a test needn't know which
  // frame the animation has reached.
  static bool shows(const Pet* actor, const std::string& motion) {
    for (int frame = 1; frame <= 4; ++frame) {
      const std::string path = "Assets/character_pet/" + motion + "_" + std::to_string(frame) + ".png";
      if (actor->texture() == Textures::load(path)) return true;
    }
    return false;
  }
};

TEST_F(PetTest, AllTwelveHaveEveryLook) {
  for (E_PET kind = pet::firstNormal; kind <= pet::lastDevil; ++kind) {
    SCOPED_TRACE(kind);
    Pet* actor = Pet::create(kind);
    EXPECT_EQ(actor->getState(), E_HERO_STATE::MOVE);
    actor->idle();
    EXPECT_EQ(actor->getState() == E_HERO_STATE::IDLE, kind == pet::hamster || kind == pet::gatekeeper);

    // The set starts with the look before the evolution. Skins 0 to 10 add eleven more for a
    // normal pet, which makes 12; a devil pet keeps its one texture through all of them.
    std::set<RefPtr<Texture>> looks{actor->texture()};
    user().setPetEvolutionLevel(normal, kind, 1, false);
    for (int skin = 0; skin <= 10; ++skin) {
      user().setPetSkin(kind, skin, false);
      actor->setEvolution();
      looks.insert(actor->texture());
    }
    EXPECT_EQ(looks.size(), kind <= pet::lastNormal ? 12u : 1u);
  }
}

TEST_F(PetTest, ASkinShowsOnlyWhereItIsWornAllowedAndDrawn) {
  Pet* chick = join(pet::chick, 1);
  // The dummy evolution alone doesn't bring a skin. Only after skin 2 is worn does the same call
  // lead to the folder of skin 3, and 99 falls back to the plain pictures.
  chick->setEvolutionDummy(3);
  EXPECT_TRUE(shows(chick, "normal/chick/pet_chick_idle"));
  user().setPetSkin(pet::chick, 2, false);
  chick->setEvolutionDummy(3);
  step();
  EXPECT_TRUE(shows(chick, "normal/chick_skin_3/pet_chick_walk"));
  chick->setEvolutionDummy(99);
  step();
  EXPECT_TRUE(shows(chick, "normal/chick/pet_chick_walk"));
  chick->setSkinUse(false);
  chick->setEvolution();
  step();
  EXPECT_TRUE(shows(chick, "normal/chick/pet_chick_walk"));
}

TEST_F(PetTest, MissingFramesAreSkipped) {
  const std::string folder = "Assets/character_pet/normal/hong_skin_50/";
  for (const char* motion : {"idle", "attack"}) {
    for (int frame = 1; frame <= 4; ++frame)
      allowMissing(TovUtils::format("%spet_hong_%s_%d.png", folder.c_str(), motion, frame));
  }
  // Of the eight frames only the third idle one exists, a copied coin picture. The pet must still
  // take 190 health in 2.5 seconds, and its width shows that this one frame is on display.
  Files::makeFolder(folder);
  Files::write(folder + "pet_hong_idle_3.png", Files::read("Assets/icon/menu_coin.png"));
  user().setPetSkin(pet::hong, 50, false);
  Pet* hong = join(pet::hong, 10);
  opening(hong, 1000);
  run(2.5f);
  EXPECT_EQ(hp(), 810);
  EXPECT_EQ(hong->width(), 44);
}

TEST_F(PetTest, TheChickPecksOnItsCoolTimeAndRestsOnTheWay) {
  Pet* chick = join(pet::chick, 10);
  // Counts the steps in which health fell. A step is a twentieth of a second, so two pecks within
  // one step would count as one.
  const auto pecksIn = [this](int twentieths) {
    int pecks = 0;
    for (int i = 0; i < twentieths; ++i) {
      const long long before = hp();
      step(0.05f);
      pecks += hp() < before;
    }
    return pecks;
  };
  EXPECT_EQ(opening(chick, 9000000), 0);
  // 2.5 seconds hold pecks after one and two seconds and leave half a second to wait, which the
  // walk below must not use up.
  EXPECT_EQ(pecksIn(50), 2);

  chick->move();
  EXPECT_EQ(pecksIn(200), 0);
  // Half a second was left, and a longer cool time doesn't add to it.
  chick->setCoolTime(5, false);
  chick->attack(*monster);
  // Nine steps are 0.45 seconds, still short of the half second; two more reach 0.55 and bring the
  // peck.
  EXPECT_EQ(pecksIn(9), 0);
  EXPECT_EQ(pecksIn(2), 1);

  // Told to go on in the middle of the peck.
  chick->move();
  run(0.1f);
  EXPECT_TRUE(shows(chick, "normal/chick/pet_chick_attack"));
  run(0.5f);
  EXPECT_TRUE(shows(chick, "normal/chick/pet_chick_walk"));

  // Quicker than its motion.
  chick->setCoolTime(0.25, true);
  opening(chick, 9000000);
  // 21 steps are 1.05 seconds, enough for four pecks a quarter of a second apart.
  EXPECT_EQ(pecksIn(21), 4);
}

TEST_F(PetTest, TheEvolvedChickSometimesStrikesAgain) {
  Pet* chick = join(pet::chick, 10);
  user().setPetEvolutionLevel(normal, pet::chick, 2, false);
  give::wornPetEquipment(103, 1.5);
  give::relicEffect(22, 50);
  const long long peck = std::stoll(user().getAttackDamage(normal, attacker::chick, false, false));
  std::map<long long, int> taken;
  // Each round is a new fight with time for one peck, and the damage is the key, so the map shows
  // how often each outcome came up.
  for (int i = 0; i < 300; ++i) {
    opening(chick, 9000000);
    step(1);
    ++taken[9000000 - hp()];
  }
  // The rest are critical ones.
  EXPECT_NEAR(taken[peck], 256, 20);
  // The second strike adds 24 * 150 / 100 = 36 pecks, 37 in all. Multiplying before dividing keeps
  // the whole-number result exact. Of 300 fights about 256 and 30 fall to the two outcomes, which
  // leaves some 14.
  EXPECT_NEAR(taken[peck + peck * 24 * 150 / 100], 30, 18);
}

TEST_F(PetTest, TheHamsterEarnsAlsoOnTheWay) {
  user().setQuestLevel(normal, 1, 100, false);
  Pet* hamster = join(pet::hamster, 3);
  give::wornPetEquipment(200, 1.6);
  const long long second = std::stoll(user().getEarnGoldFinal(normal, E_EARNGOLD::SECOND, false));
  ASSERT_GT(second, 0);
  opening(hamster, 1000);
  hamster->move();
  // Read after the hamster has set off again, so the difference holds only what it earns while
  // walking.
  const long long before = std::stoll(money().getGold());
  run(2.5f);
  EXPECT_EQ(std::stoll(money().getGold()) - before, 2 * second * 51 * 2);
  user().setPetLevel(normal, pet::hamster, 99, false);
  EXPECT_EQ(Hamster::getAbilityMagnification(), 16 * 16 * 16 + 24);
}

TEST_F(PetTest, ThePuriringFindsKeysAndWalksOn) {
  auto* puriring = join<Puriring>(pet::puriring, 10);
  meet(2000, 3);
  // Worked out beforehand for the same level, floor and wave. The check against "0" below keeps
  // the comparison from passing when nothing was found.
  const std::string keys = PetManager::getInstance()->getPetEffectPuriringKey(normal, 10, 2000, 3);
  puriring->getKey();
  run(1);
  EXPECT_NE(keys, "0");
  EXPECT_EQ(money().getKey(), keys);
  EXPECT_TRUE(shows(puriring, "normal/puriring/pet_puriring_walk"));
}

TEST_F(PetTest, TheDragonOpensAFightOnce) {
  Pet* dragon = join(pet::dragon, 3);
  std::set<long long> taken;
  // The set is sorted, so its ends are the smallest and the largest bite. 300 tries make it likely
  // that both come near the limits of the range.
  for (int i = 0; i < 300; ++i) taken.insert(opening(dragon, 1000));
  EXPECT_NEAR(*taken.begin(), 85, 5);
  EXPECT_NEAR(*taken.rbegin(), 394, 5);

  meetWith("1000");
  dragon->attack(*monster);
  EXPECT_EQ(hp(), 1000) << "it has not walked since";
  dragon->move();
  user().setHitCount(normal, 1);
  dragon->attack(*monster);
  EXPECT_EQ(hp(), 1000) << "the hero was first";

  enter(prison);
  EXPECT_EQ(opening(join(pet::dragon, 1), 1000), 150);
}

TEST_F(PetTest, TheDragonNeverTakesAllTwiceInARow) {
  // The six fights share one dragon, as what happened in the last fight decides the next: it kills
  // in fights 0, 2 and 4 and must spare the monster between them.
  Pet* dragon = join(pet::dragon, 1);
  give::wornPetEquipment(300, 100);
  for (int i = 0; i < 6; ++i) {
    opening(dragon, 123456789123456);
    EXPECT_EQ(monster->isDie(), i % 2 == 0) << i;
  }
}

TEST_F(PetTest, HongHitsTenTimesAndThenCallsForTheGavel) {
  user().setRelicLevel(normal, 4, 20, false);
  Pet* hong = join(pet::hong, 25);
  opening(hong, 1234);
  step(1);
  EXPECT_EQ(hp(), 1234 - 306);

  opening(hong, 9000000);
  // The hero strikes once and is then stopped, so that later losses of health come from the pet's
  // side.
  hero->actionAttack(*monster);
  hero->heroStopAllAction();
  // Each call lets a second pass, so the calls below are a timeline: ten hits, a pause, the gavel
  // in the twelfth second, then quiet.
  const auto hurts = [this] {
    const long long before = hp();
    step(1);
    return hp() < before;
  };
  for (int turn = 1; turn <= 10; ++turn) EXPECT_TRUE(hurts()) << turn;
  EXPECT_FALSE(hurts());
  EXPECT_TRUE(hurts()) << "the gavel lands";
  for (int turn = 0; turn < 3; ++turn) EXPECT_FALSE(hurts());

  enter(prison);
  opening(join(pet::hong, 1), 9000000);
  // In the prison the twelfth second stays empty as well: no gavel follows the ten hits.
  for (int turn = 1; turn <= 13; ++turn) EXPECT_EQ(hurts(), turn <= 10) << turn;
}

TEST_F(PetTest, ThePrincessGivesABuffWithEveryTenthCheer) {
  auto* princess = join<Princess>(pet::princess, 3);
  std::map<int, int> buffs;
  princess->setBuffListener([&](E_PRINCESS_BUFF buff, float seconds) {
    ++buffs[buff];
    EXPECT_EQ(seconds, 3);
  });
  opening(princess, 1000);
  for (int cheer = 0; cheer < 9; ++cheer) step(0.5f);
  EXPECT_TRUE(buffs.empty());
  step(0.5f);
  EXPECT_EQ(buffs.size(), 1u);

  give::wornPetEquipment(401, 30);
  // Updating the princess alone spares the rest of the stage. 9900 cheers bring 990 buffs, the sum
  // of the four expected counts.
  for (int cheer = 0; cheer < 9900; ++cheer) princess->update(0.5f);
  for (const auto& [buff, times] : {std::pair{1, 200}, {2, 310}, {3, 310}, {4, 170}})
    EXPECT_NEAR(buffs[buff], times, 50) << buff;
}

TEST_F(PetTest, InThePrisonSheBeginsAtOnceAndHerSetMakesUpForLesserBuffs) {
  ownSet(39);
  enter(prison);
  auto* princess = join<Princess>(pet::princess, 1);
  princess->setPlace(prison);
  std::vector<int> buffs;
  princess->setBuffListener([&](E_PRINCESS_BUFF buff, float) { buffs.push_back(buff); });
  opening(princess, 1000);
  step();
  EXPECT_EQ(buffs.size(), 1u);
  for (int cheer = 0; cheer < 400; ++cheer) princess->update(0.5f);
  // Of two neighbours at least one must be buff 4, so two lesser ones don't follow each other.
  // This alone would pass if all were 4, hence the upper limit after it.
  for (size_t i = 1; i < buffs.size(); ++i) EXPECT_TRUE(buffs[i - 1] == 4 || buffs[i] == 4) << i;
  EXPECT_LT(std::count(buffs.begin(), buffs.end(), 4), 30);
}

TEST_F(PetTest, TheHandsomePetPosesBeforeTheFirstHitOnly) {
  Pet* handsome = join(pet::handsome, 1);
  EXPECT_EQ(opening(handsome, 1000), 0);
  EXPECT_EQ(handsome->getState(), E_HERO_STATE::ACT);
  run(0.5f);
  EXPECT_EQ(handsome->getState(), E_HERO_STATE::IDLE);
  handsome->move();
  // With a hit already counted the pet stays in its walking state instead of posing.
  user().setHitCount(normal, 1);
  handsome->attack(*monster);
  EXPECT_EQ(handsome->getState(), E_HERO_STATE::MOVE);
}

TEST_F(PetTest, ThePenguinJoinsEveryFifthHit) {
  enter(devil);
  opening(join(pet::penguin, 1), 9000000);
  // The order is part of the test. The second 5 shows that an unchanged count doesn't strike
  // twice, and the last row that 0 doesn't count as a multiple of five.
  for (const auto& [hits, strikes] :
       {std::pair{0, false}, {4, false}, {5, true}, {5, false}, {6, false}, {10, true}, {0, false}}) {
    const long long before = hp();
    user().setHitCount(devil, hits);
    step();
    EXPECT_EQ(hp() < before, strikes) << hits;
  }
}

TEST_F(PetTest, TheHedgehogLeapsTenTimesAndAlwaysHurts) {
  enter(devil);
  Pet* hedgehog = join(pet::hedgehog, 10);
  opening(hedgehog, 9999);
  step(1);
  // A hundredth of 9999, rounded down.
  EXPECT_EQ(hp(), 9999 - 99);
  step(0.2f);
  EXPECT_EQ(hedgehog->position(), Vec2(120, 36));

  opening(hedgehog, 50);
  EXPECT_EQ(hedgehog->position(), Hedgehog::restingPlace);
  run(15);
  // A hundredth of 50 would round to nothing, yet ten leaps take 10: each hurts by at least 1.
  EXPECT_EQ(hp(), 40);
  opening(hedgehog, 50);
  step();
  EXPECT_EQ(hp(), 49);
}

TEST_F(PetTest, TheGatekeeperGivesEachBuffInTime) {
  enter(devil);
  auto* gatekeeper = join<Gatekeeper>(pet::gatekeeper, 6);
  gatekeeper->idle();
  run(1.6f);
  EXPECT_EQ(audio.sounding("Sound/devil/pet_11_buff.mp3"), 1);

  std::map<int, int> buffs;
  gatekeeper->setBuffListener([&](E_GATEKEEPER_BUFF buff, float seconds) {
    ++buffs[buff];
    EXPECT_FLOAT_EQ(seconds, 6);
  });
  for (int i = 0; i < 200; ++i) step(1);
  // 200 seconds bring about 200 buffs, spread evenly over four kinds.
  for (const int buff : {1, 2, 3, 4}) EXPECT_NEAR(buffs[buff], 50, 22) << buff;
}

TEST_F(PetTest, TheFlashIsOnlyQuickerThanTheFirstHit) {
  enter(devil);
  Pet* flash = join(pet::flash, 60);
  EXPECT_EQ(opening(flash, 100000), 54000);
  hero->actionAttack(*monster);
  step();
  // Taken after the hero's blow, so that only a second strike of the pet could change it.
  const long long left = hp();
  flash->move();
  flash->attack(*monster);
  EXPECT_EQ(hp(), left);
}

}  // namespace
