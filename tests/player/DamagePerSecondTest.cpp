/*
 * Checks damagePerSecond and shadowPercent while the player from FormulaTest gains bonuses one at
 * a time. Within a test, whatever a line adds stays for the lines after it, so each expected
 * number holds only at its place in the order.
 */
#include "game/player/formulas/DamagePerSecond.h"

#include "game/player/formulas/ExtraStrikes.h"
#include "tests/player/FormulaTest.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Relics.h"

namespace {

// Every expected number was worked out apart from the game's code.
class DamagePerSecondTest : public FormulaTest {};

TEST_F(DamagePerSecondTest, TheHeroAndHisRelic) {
  EXPECT_EQ(damagePerSecond(normal), "100");
  // His few critical hits add less than one.
  EXPECT_EQ(damagePerSecond(devil), "18");
  user.setRelicLevel(normal, 2, 3, false);
  EXPECT_EQ(damagePerSecond(normal), "220");
  // The helmet waits for the relic's last level.
  own(HEAD, 27);
  EXPECT_EQ(damagePerSecond(normal), "220");
  user.setRelicLevel(normal, 2, 20, false);
  // Level 20 gives the shadow 800 percent and lets the helmet multiply it by 7, so 100 + 5600.
  EXPECT_EQ(damagePerSecond(normal), "5700");
  own(HAND, 33);
  EXPECT_EQ(damagePerSecond(normal), "33700");
  ownSet(23);
  EXPECT_EQ(damagePerSecond(normal), "1203238");
}

TEST_F(DamagePerSecondTest, TheShadowTakesItsGlovesAndItsSetIntoThePrison) {
  user.setRelicLevel(normal, 2, 20, false);
  EXPECT_EQ(shadowPercent(prison), 800);
  own(HEAD, 27);
  // The helmet adds nothing in the prison, unlike on normal floors.
  EXPECT_EQ(shadowPercent(prison), 800);
  own(HAND, 33);
  EXPECT_EQ(shadowPercent(prison), 4800);
  ownSet(23);
  EXPECT_EQ(shadowPercent(prison), 48000);
}

TEST_F(DamagePerSecondTest, TheChickAndItsStrikes) {
  constexpr E_PET chick = 1;
  user.setPetLevel(normal, chick, 10, false);
  EXPECT_EQ(damagePerSecond(normal), "304");
  user.setPetEvolutionLevel(normal, chick, 1, false);
  EXPECT_EQ(damagePerSecond(normal), "468");
  user.setPetEvolutionLevel(normal, chick, 6, false);
  EXPECT_EQ(damagePerSecond(normal), "5547");
  user.setArtifactLevel(normal, 7, 10, false);
  EXPECT_EQ(damagePerSecond(normal), "27738");
  own(BODY, 26);
  EXPECT_EQ(damagePerSecond(normal), "80166");
  ownSet(2);
  EXPECT_EQ(damagePerSecond(normal), "1000350");
  give::relicEffect(22, 50.4);
  // Here 1950 stays as it is and 998400 grows by half to 1497600, so 50.4 works as 50.
  EXPECT_EQ(damagePerSecond(normal), "1499550");
  // The storm feather.
  give::wornPetEquipment(103, 2);
  // Again only that larger share doubles: 2995200 + 1950.
  EXPECT_EQ(damagePerSecond(normal), "2997150");
}

}  // namespace
