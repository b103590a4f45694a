/*
 * Tests the hero on a bare stage, where he acts once a test starts him and time passes by step or
 * run. Strikes are judged by the hit points the monster has lost and by the hit counter, looks by
 * the pictures that visible nodes draw. Expected damage is asked from the same UserInfo that the
 * game uses, so the tests check how strikes, buffs and equipment combine rather than fixed
 * amounts. Many waits end half a period or a few hundredths beside an event, to keep clear of
 * rounding.
 */
#include "engine/actions/Animation.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Attackers.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/stage/actors/AttackEffectManager.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/EffectSprite.h"
#include "game/stage/pets/Pet.h"
#include "tests/stage/FightTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Skins.h"
#include "tests/support/give/Spirits.h"

namespace {

class HeroTest : public FightTest {
 protected:
  // Entering another place later replaces stage, hero and monster, so pointers to the earlier ones
  // must not be kept.
  HeroTest() { enter(normal); }

  // Asked anew at each call, so it shows a changed speed even before the hero has taken it up.
  float period() const { return static_cast<float>(user().getAttackSpeed(hero->getPlace())); }
  int hits() const { return user().getHitCount(hero->getPlace()); }
  long long damage(bool critical = false) const {
    return std::stoll(user().getAttackDamage(hero->getPlace(), attacker::hero, critical, false));
  }
  // The least that one strike takes, which is what it takes without a critical hit.
  long long plainStrike() {
    // Each of the ten strikes meets a fresh monster, and one step is enough because the first
    // strike comes at once. The least is the plain damage unless all ten are critical.
    long long least = LLONG_MAX;
    for (int i = 0; i < 10; ++i) {
      meetWith("9000000");
      hero->actionAttack(*monster);
      step();
      least = std::min(least, 9000000 - hp());
    }
    hero->heroStopAllAction();
    return least;
  }

  // Whether one of the four frames of the motion is to be seen.
  bool draws(const std::string& motion) const {
    const auto path = [&](int frame) { return "Assets/" + motion + "_" + std::to_string(frame) + ".png"; };
    // Frames are numbered from 1 without gaps, and the first missing file ends the search. A name
    // without any files therefore gives false.
    for (int frame = 1; Files::exists(path(frame)); ++frame) {
      if (drawsPicture(scene(), path(frame))) return true;
    }
    return false;
  }
  static bool drawsPicture(const Node* node, const std::string& path) {
    // A hidden node hides its children too, so the search does not go below it.
    if (!node->isVisible()) return false;
    const auto* sprite = dynamic_cast<const Sprite*>(node);
    // Comparing pointers works because loading a path again gives the same texture.
    if (sprite && sprite->texture() == Textures::load(path)) return true;
    return std::any_of(node->children().begin(), node->children().end(),
                       [&](const Node* child) { return drawsPicture(child, path); });
  }
};

TEST_F(HeroTest, StrikesAtOnceAndThenAtTheAttackSpeed) {
  for (const E_PLACE place : {normal, devil, prison}) {
    enter(place);
    meetWith("9000000");
    hero->actionAttack(*monster);
    step();
    EXPECT_EQ(hits(), 1);
    EXPECT_TRUE(9000000 - hp() == damage() || 9000000 - hp() == damage(true)) << hp();
    // The first strike came at once and twenty more follow. The extra half period keeps the check
    // away from the moment of a strike.
    run(period() * 20.5f);
    EXPECT_EQ(hits(), 21);
  }
}

TEST_F(HeroTest, NoticesTheKillWithHisNextStrike) {
  int told = 0;
  hero->setAttackCallBackListener([&] { ++told; });
  // The first strike already kills, but the hero tells of it when the next one is due. The waits
  // end 0.05 seconds before and after that moment, and the strike that finds the monster dead is
  // not counted as a hit.
  meetWith("1");
  hero->actionAttack(*monster);
  run(period() - 0.05f);
  EXPECT_TRUE(monster->isDie());
  EXPECT_EQ(told, 0);
  run(0.1f);
  EXPECT_EQ(told, 1);
  run(5);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(hits(), 1);
}

TEST_F(HeroTest, ANewAttackSpeedCountsOnceHeIsTold) {
  meetWith("9000000");
  const float slow = period();
  hero->actionAttack(*monster);
  user().setArtifactLevel(normal, artifact::attackSpeed, 10, false);
  ASSERT_LT(period(), slow * 0.8f);
  // Strikes at 0, 1, 2 and 3 slow periods make 4, although the artifact is already better.
  run(slow * 3.5f);
  EXPECT_EQ(hits(), 4);
  hero->setChangeParts();
  // The strike under way still comes at the old time, half a slow period from now, and is the
  // fifth. Ten at the new pace make 15.
  run(slow / 2 + period() * 10.5f);
  EXPECT_EQ(hits(), 15);
}

TEST_F(HeroTest, WalksInAtTheStartOfAFloorAndLeavesAtItsEnd) {
  int arrivals = 0;
  int climbs = 0;
  hero->setMoveCallBackListener([&] { ++arrivals; });
  hero->setUpstairsCallBackListener([&] { ++climbs; });
  const auto way = static_cast<float>(8 * user().getUserSpeed(normal, false));
  for (const int count : {1, 2}) {
    meet(3, count);
    EXPECT_EQ(hero->position().x < 0, count == 1);
    hero->actionMove();
    monster->actionMove();
    // For the first monster of a floor he starts outside the left edge and needs twice the time;
    // for the second he is already on the stage.
    run(way * (count == 1 ? 2 : 1) - 0.05f);
    EXPECT_EQ(arrivals, count - 1);
    run(0.1f);
    EXPECT_EQ(arrivals, count);
    EXPECT_NEAR(hero->position().x, 479.4, 0.01);
    EXPECT_EQ(monster->position(), Vec2(385, hero->position().y));
  }
  hero->actionMoveUpstairs();
  run(way + 0.05f);
  EXPECT_EQ(climbs, 1);
  EXPECT_EQ(hero->position().x, 750 + 232);
}

TEST_F(HeroTest, TheShadowStrikesAlongOnceItsRelicIsOwned) {
  user().setEquip(normal, 5, false);
  EXPECT_EQ(plainStrike(), damage());
  EXPECT_FALSE(draws("battle/attack"));

  user().setRelicLevel(normal, 2, 10, false);
  const auto percent = static_cast<long long>(GameData::getInstance()->GetRelicEffect(2, 10));
  // The shadow strikes in the same step, so one strike takes both amounts. The shadow's share is a
  // whole number, with the fraction dropped.
  EXPECT_EQ(plainStrike(), damage() + damage() * percent / 100);
  EXPECT_TRUE(draws("battle/attack"));
  // The shadow is seen in the attack motion, so walking must take it away.
  hero->actionMove();
  EXPECT_FALSE(draws("battle/attack"));
}

TEST_F(HeroTest, APrincessBuffLastsItsTimeAndWakesHerEquipment) {
  give::wornPetEquipment(400, 2, 0);
  give::wornPetEquipment(403, 3, 1);
  EXPECT_EQ(plainStrike(), damage());
  hero->onPrincessBuff(2, 1);
  EXPECT_EQ(plainStrike(), damage() * 2);
  // The first buff wakes the equipment with factor 2 alone, this one wakes both: 2 * 3 = 6. It
  // lasts 3 seconds, the first one only 1.
  hero->onPrincessBuff(4, 3);
  EXPECT_EQ(plainStrike(), damage() * 6);

  // The end of the first buff is not that of the second.
  run(2);
  EXPECT_EQ(user().getPetBuffPriencess(normal), 4);
  EXPECT_TRUE(draws("character_pet/normal/effect/effect_princess_all"));
  run(1);
  EXPECT_EQ(user().getPetBuffPriencess(normal), 0);
  EXPECT_FALSE(draws("character_pet/normal/effect/effect_princess_all"));
}

TEST_F(HeroTest, HongsEquipmentStrengthensTheStrikesBetweenHisLastHitAndTheGavel) {
  give::wornPetEquipment(601, 3);
  // At 9 his last hit is still to come and at 11 the gavel has fallen, so factor 3 counts at 10
  // alone.
  for (const auto& [turns, factor] : {std::pair{9, 1}, {10, 3}, {11, 1}}) {
    meetWith("9000000");
    user().setHongHitCount(normal, turns);
    hero->actionAttack(*monster);
    step();
    const long long dealt = 9000000 - hp();
    EXPECT_TRUE(dealt == damage() * factor || dealt == damage(true) * factor) << turns << ": " << dealt;
  }
}

TEST_F(HeroTest, PetBuffsEndWithTheirStage) {
  // A hundred seconds are far more than the test takes, so leaving the stage is what ends the
  // buff.
  hero->onPrincessBuff(1, 100);
  enter(devil);
  EXPECT_EQ(user().getPetBuffPriencess(normal), 0);
  hero->onGatekeeperBuff(3, 100);
  EXPECT_EQ(user().getPetBuffGatekeeper(devil), 3);
  enter(normal);
  EXPECT_EQ(user().getPetBuffGatekeeper(devil), 0);
}

TEST_F(HeroTest, TheDeathBlowNeedsTimeToGetReady) {
  GameData& data = *GameData::getInstance();
  user().setArtifactLevel(normal, artifact::deathBlowChance, 21, false);
  user().setArtifactLevel(normal, artifact::deathBlowDamage, 1, false);
  EXPECT_DOUBLE_EQ(hero->getDeathBlowCoolDown(), 2.7);
  const auto bonus = std::llround(data.GetArtifactEffect(artifact::deathBlowDamage, 1, 0));
  const auto raised = [&](long long plain) { return plain + plain * bonus / 100; };
  const auto blowsIn = [&](int strikes) {
    // The attack is started to give him his target and then stopped. The strikes that follow are
    // made by hand, with no time passing between them, and the monster has hit points enough for a
    // thousand.
    meetWith("9000000");
    hero->actionAttack(*monster);
    hero->heroStopAllAction();
    int blows = 0;
    for (int i = 0; i < strikes; ++i) {
      const long long before = hp();
      hero->actionAttackContinue();
      const long long taken = before - hp();
      // An ordinary strike, critical or not. Anything else must be one of the two raised by the
      // bonus.
      if (taken == damage() || taken == damage(true)) continue;
      EXPECT_TRUE(taken == raised(damage()) || taken == raised(damage(true))) << taken;
      ++blows;
    }
    return blows;
  };
  hero->actionDeathBlowActive();
  // The cooldown of 2.7 seconds has just begun and no time passes, so not even a thousand strikes
  // bring a blow.
  EXPECT_EQ(blowsIn(1000), 0);
  run(2.8f);
  // Now the cooldown is over, and the chance is all but certain to come up in a thousand strikes.
  // The blow starts the cooldown again, so there is exactly one.
  EXPECT_EQ(blowsIn(1000), 1);

  user().setArtifactLevel(normal, artifact::deathBlowChance, 36, false);
  EXPECT_EQ(hero->getDeathBlowCoolDown(), 0);
  // On the devil's stage the death blow stays off, even with no cooldown left.
  enter(devil);
  hero->actionDeathBlowActive();
  EXPECT_FALSE(hero->isDeathBlowActive());
}

TEST_F(HeroTest, ALongFightBringsUpABuffOnceForEachMonster) {
  setRemoteValue("buff_recommend_count", 2);
  setRemoteValue("buff_recommend_floor", 1000);
  int offers = 0;
  hero->setAttackCountCallBackListener([&] { ++offers; });
  const auto fight = [this](float strikes) {
    meetWith("9000000");
    hero->actionAttack(*monster);
    // The first strike comes at once, so half a period less than the number of strikes gives
    // exactly that number: 3 strikes take 2.5 periods.
    run(period() * (strikes - 0.5f));
  };
  fight(3);
  EXPECT_EQ(offers, 0);
  // The fourth strike brings the offer. Nine strikes at the next monster still bring just one
  // more.
  fight(4);
  EXPECT_EQ(offers, 1);
  fight(9);
  EXPECT_EQ(offers, 2);
  // Above the floor set in buff_recommend_floor there are no more offers.
  user().setHighFloor(normal, 1001);
  fight(9);
  EXPECT_EQ(offers, 2);
}

TEST_F(HeroTest, WearsTheBuffLookBeforeASkinAndASkinBeforeHisParts) {
  CostumeSkinManager& skins = *CostumeSkinManager::getInstance();
  const auto redress = [this] {
    // The first call takes up the new look, the second starts the motion whose pictures end in
    // walk.
    hero->setChangeParts();
    hero->actionRun();
  };
  user().setEquipVisual(normal, 7, false);
  skins.setCostumeSkinEquip(999);
  redress();
  EXPECT_EQ(skins.getCostumeSkinEquip(), 0) << "there is no such skin";
  EXPECT_TRUE(draws("character_hero/normal/weapon/weapon_07_walk"));

  give::knownSkin(31, "");
  skins.setCostumeSkinEquip(31);
  redress();
  EXPECT_TRUE(draws("character_hero/skin/skin_31_walk"));
  EXPECT_TRUE(draws("character_hero/skin/skin_31_walk_effect"));
  EXPECT_FALSE(draws("character_hero/normal/weapon/weapon_07_walk"));

  user().setBuffTime(buff::stack, 1, false);
  user().setBuffVisible(buff::stack, true);
  redress();
  EXPECT_TRUE(draws("character_hero/skin/hero_buff_walk"));

  enter(prison);
  // His parts come out although skin and buff are still set. The weapon is number 1, because 7 was
  // chosen for the normal place.
  hero->setSkinUse(false);
  redress();
  EXPECT_TRUE(draws("character_hero/normal/weapon/weapon_01_walk"));
}

TEST_F(HeroTest, RidesTheWolfWhileTheDevilSpeedBuffLasts) {
  enter(devil);
  meet(5, 2);
  user().setBuffTime(buff::devilSpeed, 60, false);
  hero->actionMove();
  // While he rides, the body has its own run pictures and the weapon is put away; for an attack
  // the wolf stands and the weapon is back.
  EXPECT_TRUE(draws("character_pet/devil/rider/wolf_run"));
  EXPECT_TRUE(draws("character_hero/devil/body/body_01_run"));
  EXPECT_FALSE(draws("character_hero/devil/weapon/weapon_01_walk"));
  picture("riding");
  hero->actionAttack(*monster);
  EXPECT_TRUE(draws("character_pet/devil/rider/wolf_wait"));
  EXPECT_TRUE(draws("character_hero/devil/weapon/weapon_01_attack"));
}

TEST_F(HeroTest, AMotionTakesFourBeatsWhateverItsFrames) {
  // Eight frames share the time of four: 8 * 0.1 = 4 * 0.2 = 0.8 seconds. With two frames, each
  // keeps its 0.2.
  for (const auto& [frames, seconds] : {std::pair{2, 0.2f}, {4, 0.2f}, {8, 0.1f}}) {
    // The files of the earlier rounds remain, so the numbers of frames must rise from round to
    // round.
    for (int frame = 1; frame <= frames; ++frame)
      Files::write("motion_" + std::to_string(frame) + ".png", Files::read("Assets/icon/menu_coin.png"));
    EXPECT_FLOAT_EQ(getMotionDefault("motion_%d.png", 0.2f)->secondsPerFrame(), seconds) << frames;
  }
  EXPECT_FALSE(getMotionDefault("none_%d.png", 0.2f));
}

TEST_F(HeroTest, EveryFourthSayingIsATipAndAGivenOneStays) {
  const auto showsTip = [this] { return drawsPicture(scene(), "Assets/ui/textbox_tip.png"); };
  user().setCurrentPlace(normal);
  meet(3, 2);
  hero->setTalkShow(true);
  // With a saying every 5 seconds the fourth comes at 20, between the two checks.
  run(19);
  EXPECT_FALSE(showsTip());
  run(2);
  EXPECT_TRUE(showsTip());
  picture("tip");

  hero->setTalk("My cape!");
  // Long enough for two changes, which a given saying must outlast until setTalkAuto.
  run(12);
  EXPECT_TRUE(shows("My cape!"));
  hero->setTalkAuto();
  run(5.1f);
  EXPECT_FALSE(shows("My cape!"));
}

TEST_F(HeroTest, FeverAndSpiritComeAndGo) {
  meet(3, 2);
  hero->actionRun();
  Pet* chick = Pet::create(pet::chick);
  // The chick is told the same depth at which it is added; it goes behind while the effects are on
  // and must find its way back to 11.
  chick->setZorderNum(11);
  hero->getLayerCharacter()->add(chick, 11);
  give::wornSpirit(21);
  hero->showItemFeverFx();
  // The buff is reported again while it is already on, which must not disturb what is shown.
  for (int second = 0; second < 2; ++second) {
    hero->setSpiritBuff(true);
    run(1);
  }
  EXPECT_EQ(chick->z(), -2);
  EXPECT_TRUE(drawsPicture(scene(), "Assets/ui/spirit/buf_spirit_0021.png"));
  picture("on");

  hero->hideItemFeverFx();
  hero->setSpiritBuff(false);
  EXPECT_EQ(chick->z(), 11);
  EXPECT_FALSE(drawsPicture(scene(), "Assets/ui/spirit/buf_spirit_0021.png"));
}

TEST_F(HeroTest, ASkinsEffectNeedsOneStrikeToComeOntoAScreen) {
  give::knownSkin(2, "");
  give::knownSkin(99, "");
  // The manager may have been built before these skins were known, so it is made anew.
  AttackEffectManager::destroyInstance();
  AttackEffectManager& effects = *AttackEffectManager::getInstance();
  EXPECT_FALSE(effects.hasSkinEffect(99));
  const EffectSprite* effect = effects.getAttackEffectForIdx(2);
  ASSERT_TRUE(effect);

  // The second time on the same screen.
  for (int round = 0; round < 2; ++round) {
    effects.reactivationEffect();
    // The first strike after a reactivation shows nothing. The second starts the effect at its own
    // position, and the third, while it still plays, neither restarts nor moves it.
    effects.playSkinEffect(2, {1, 1});
    EXPECT_FALSE(effect->isPlaying());
    effects.playSkinEffect(2, {2, 2});
    effects.playSkinEffect(2, {3, 3});
    EXPECT_TRUE(effect->isShown() && effect->isRunning());
    EXPECT_EQ(effect->position(), Vec2(2, 2));
    effects.stopAllEffect();
    // After the stop a strike brings nothing back until the next reactivation.
    effects.playSkinEffect(2, {4, 4});
    EXPECT_FALSE(effect->parent());
  }
  AttackEffectManager::destroyInstance();
}

TEST_F(HeroTest, AnotherHeroShowsWhatHeIsGivenAndSwingsOnce) {
  // The fixture's hero wears parts that draws would find as well. He and the monster must not be
  // used after this.
  stage->removeAll();
  auto* other = Model::AnotherHero::create();
  stage->add(other);
  // Weapon and head numbers beyond the last one are shown as the last one.
  other->setImage(9999, 9999, 2, 3, 4, 5);
  other->actionMove();
  const std::string lastWeapon =
      "character_hero/normal/weapon/weapon_" + std::to_string(GameData::getInstance()->GetEquipMaxCount());
  const std::string lastHead = "head/head_" + std::to_string(CostumeManager::lastNumber);
  for (const std::string& part :
       std::vector<std::string>{lastHead, "body/body_02", "cape/cape_03", "hand/hand_04", "foot/foot_05"})
    EXPECT_TRUE(draws("character_hero/normal/" + part + "_walk")) << part;

  other->actionAttack(true);
  run(0.3f);
  // Ending the attack in the middle of a swing does not cut it short; he goes back to walking when
  // it is done.
  other->actionAttack(false);
  EXPECT_TRUE(draws(lastWeapon + "_attack"));
  run(0.3f);
  EXPECT_TRUE(draws(lastWeapon + "_walk"));

  other->setSkin(3);
  other->actionMove();
  EXPECT_TRUE(draws("character_hero/skin/skin_03_walk"));
  EXPECT_FALSE(draws(lastWeapon + "_walk"));
}

}  // namespace
