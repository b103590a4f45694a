/*
 * Sends loot and synthesis requests straight to the manager and checks the code of the reply, the
 * counts it leaves and the time it takes. A synthesis goes through three steps: pieces are given
 * and sent in, the clock passes, and the result is collected. askAgain() then renews what the
 * manager knows before the copies are counted. The choosing of pieces is tried on LootRecipe
 * alone, without a request.
 */
#include <map>

#include "game/core/UtilsDate.h"
#include "game/expedition/loots/InfoLootLevel.h"
#include "game/expedition/loots/LootRecipe.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "tests/expedition/BookTest.h"

namespace {

constexpr int success = 1, unknown = 2, tooFew = 3, notAllowed = 4;
constexpr int hour = 3600;

class LootsTest : public BookTest {
 protected:
  // These give the code of the reply.
  int levelUp(int idx, int level) {
    manager().requestLootsLevelUp(keepCode(), idx, level);
    return answer();
  }
  int synthesize(const loots::ByGrade<int>& pieces, int slot = 1) {
    manager().requestLootsSynthesize(keepCode(), slot, pieces);
    return answer();
  }
  int shorten(int units, int cost) {
    manager().requestLootsSynthesizeTimeReduction(keepCode(), 1, units, cost);
    return answer();
  }
  int collect() {
    manager().requestLootsSynthesizeReward(keepCode(), 1);
    return answer();
  }
  void pass(int seconds) { setTime(UtilsDate::getTime() + seconds); }
  // Six hours outlast the recipes used here; ten common pieces take three. The information is
  // asked for once, after the last collection, so read the counts when this has returned.
  void makeLoots(const loots::ByGrade<int>& pieces, int times) {
    for (int made = 0; made < times; ++made) {
      ASSERT_EQ(synthesize(pieces), success);
      pass(6 * hour);
      ASSERT_EQ(collect(), success);
    }
    askAgain();
  }

  // Whether the information succeeds with this reply.
  bool isInformedBy(const std::string& body) {
    // The callback writes to a local variable, so the reply has to be delivered before the return.
    // The server stays switched off afterwards, also for later requests in the same test.
    http.always = nullptr;
    bool succeeded = false;
    manager().requestLootsInfo([&](bool ok) { succeeded = ok; });
    http.answer(http.requests.size() - 1, body);
    step();
    return succeeded;
  }

 private:
  LootsManager::Done keepCode() {
    return [this](bool, int code) { _code = code; };
  }
  int answer() {
    run(0.05f);
    // Clears the code as it is read, so a request without a reply gives 0 and not the code of the
    // one before.
    return std::exchange(_code, 0);
  }
  int _code = 0;
};

TEST_F(LootsTest, LevelsTakeCopiesAndRaiseTheDamageInBothFights) {
  constexpr int legend = 26;
  UserInfo::getInstance()->setEquip(E_PLACE::NORMAL, 20, false);
  const auto damages = [] {
    UserInfo* user = UserInfo::getInstance();
    return std::pair(std::stod(user->getAttackDamageNormal(0, false)),
                     std::stod(user->getAttackDamagePrison(0)));
  };
  const auto before = damages();
  giveCopies(legend, 1);
  EXPECT_EQ(damages(), before);
  EXPECT_FALSE(manager().isLootLevelupPossible());
  giveCopies(legend, 4);
  EXPECT_TRUE(manager().isLootLevelupPossible());

  EXPECT_EQ(levelUp(legend, 0), success);
  // The request names the level it starts from. The loot is at 1 by now, so a second press with 0
  // is refused.
  EXPECT_EQ(levelUp(legend, 0), notAllowed) << "the same press again";
  EXPECT_EQ(levelUp(legend, 1), success);
  EXPECT_NEAR(damages().first / before.first, 5, 0.01);
  EXPECT_NEAR(damages().second / before.second, 5, 0.01);

  EXPECT_EQ(levelUp(legend, 2), success);
  EXPECT_EQ(levelUp(legend, 3), notAllowed);
  EXPECT_EQ(loot(legend).getCount(), 2);
  EXPECT_FALSE(manager().isLootLevelupPossible());
  EXPECT_EQ(levelUp(1, 0), tooFew);
  EXPECT_EQ(levelUp(999, 0), unknown);
}

TEST_F(LootsTest, ASynthesisTakesTenPiecesAndItsTimeAndPaysOnce) {
  givePieces(LOOT_COMMON, 25);
  givePieces(LOOT_RARE, 5);
  EXPECT_EQ(collect(), unknown);
  // Refused in turn: nine pieces instead of ten, six rare ones where he owns five, a sum of ten
  // reached with a negative count, and a slot that is not there.
  EXPECT_EQ(synthesize({9, 0, 0, 0}), notAllowed);
  EXPECT_EQ(synthesize({4, 6, 0, 0}), tooFew);
  EXPECT_EQ(synthesize({11, 0, 0, -1}), tooFew);
  EXPECT_EQ(synthesize({10, 0, 0, 0}, 2), unknown);

  EXPECT_EQ(synthesize({5, 5, 0, 0}), success);
  EXPECT_EQ(manager().getLootPieceToGrade(LOOT_COMMON), 20);
  EXPECT_EQ(manager().getLootPieceToGrade(LOOT_RARE), 0);
  EXPECT_EQ(synthesis()->getTime(), 3.5f * hour);
  EXPECT_EQ(synthesize({10, 0, 0, 0}), notAllowed);
  pass(3 * hour);
  EXPECT_EQ(collect(), notAllowed);
  EXPECT_FALSE(manager().isSynthesizeEnd());

  pass(hour);
  askAgain();
  EXPECT_TRUE(manager().isSynthesizeEnd());
  EXPECT_EQ(collect(), success);
  EXPECT_EQ(collect(), unknown);
  askAgain();
  EXPECT_FALSE(synthesis());
  int copies = 0;
  for (const InfoLoot* one : manager().getListInfoLoots()) copies += one->getCount();
  EXPECT_EQ(copies, 1);
  EXPECT_EQ(UserInfoMoney::getInstance()->getMonsterSoulPiece(), 20);
}

TEST_F(LootsTest, EverySecondSynthesisBringsTheNextMonsterItsFirstLevel) {
  givePieces(LOOT_COMMON, 50);
  makeLoots({10, 0, 0, 0}, 5);
  // Each synthesis brings 25 souls and a monster takes 50: five make 125, which fill monsters 1
  // and 2 and leave 25 for monster 3.
  for (const auto& [monster, souls] : std::map<int, int>{{1, 50}, {2, 50}, {3, 25}, {4, 0}})
    EXPECT_EQ(UserInfo::getInstance()->getMonsterSoul(monster), souls) << monster;
}

TEST_F(LootsTest, CoinsBuyOnlyTheHoursThatAreLeft) {
  givePieces(LOOT_COMMON, 10);
  EXPECT_EQ(shorten(1, 10), unknown);
  synthesize({10, 0, 0, 0});
  EXPECT_EQ(shorten(1, 10), tooFew);
  pay(E_ITEMS::COSTUME_COIN, 100);
  EXPECT_EQ(shorten(2, 10), notAllowed);
  EXPECT_EQ(shorten(-1, -10), notAllowed);
  EXPECT_EQ(shorten(1, 10), success);
  EXPECT_NEAR(synthesis()->getTime(), 2 * hour, 2);
  // Two hours are left, so three are asked for and only two are paid: 100 - 10 - 20 leaves 70.
  EXPECT_EQ(shorten(3, 30), success);
  EXPECT_TRUE(synthesis()->isFinished());
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "70");
}

TEST_F(LootsTest, TheGradesComeAsOftenAsThePanelSays) {
  givePieces(LOOT_RARE, 1000);
  givePieces(LOOT_LEGEND, 1000);
  LootRecipe recipe;
  for (int i = 0; i < 10; ++i) recipe.setLootPieceCount(i < 5 ? LOOT_RARE : LOOT_LEGEND, 1);
  makeLoots(recipe.pieces(), 200);
  std::map<int, int> made;
  // getGrade() counts from 1 and the grades from 0. Of 200 results, half the count is the
  // percentage to compare.
  for (const InfoLoot* one : manager().getListInfoLoots()) made[one->getGrade() - 1] += one->getCount();
  float sum = 0;
  for (const auto grade : loots::grades) {
    EXPECT_NEAR(made[grade] / 2.0, recipe.chanceOf(grade), 8) << grade;
    sum += recipe.chanceOf(grade);
  }
  EXPECT_NEAR(sum, 100, 0.01);
}

TEST_F(LootsTest, NoCopyComesOfALootThatHasEnoughWhileAnotherLacksSome) {
  for (int legend = 26; legend <= 29; ++legend) giveCopies(legend, 3);
  givePieces(LOOT_LEGEND, 1000);
  // Loot 30 is the one legend still short of three copies, so what is made has to be that one. The
  // 50 tries bound the loop and take at most 500 of the 1000 pieces.
  for (int tries = 0; tries < 50 && loot(30).getCount() < 3; ++tries) makeLoots({0, 0, 0, 10}, 1);
  for (int legend = 26; legend <= 30; ++legend) EXPECT_EQ(loot(legend).getCount(), 3) << legend;
}

TEST_F(LootsTest, ChosenCountsGoRoundWithinWhatIsOwnedAndWhatFits) {
  givePieces(LOOT_COMMON, 3);
  givePieces(LOOT_RARE, 40);
  // The presses build on each other. With 3 common and 40 rare pieces owned and room for ten,
  // common -1 goes from 0 round to 3. Later rare -1 goes from 0 to 9, because one common is in,
  // and common +1 falls back to 0 as nothing more fits.
  const struct {
    E_LOOT_PIECE_GRADE grade;
    int delta;
    loots::ByGrade<int> chosen;
  } presses[] = {
      {LOOT_COMMON, -1, {3, 0, 0, 0}}, {LOOT_COMMON, 1, {0, 0, 0, 0}},  {LOOT_LEGEND, 1, {0, 0, 0, 0}},
      {LOOT_COMMON, 1, {1, 0, 0, 0}},  {LOOT_RARE, -1, {1, 9, 0, 0}},   {LOOT_COMMON, 1, {0, 9, 0, 0}},
      {LOOT_RARE, -1, {0, 8, 0, 0}},   {LOOT_COMMON, -1, {2, 8, 0, 0}},
  };
  LootRecipe recipe;
  for (const auto& press : presses) {
    recipe.setLootPieceCount(press.grade, press.delta);
    EXPECT_EQ(recipe.pieces(), press.chosen) << &press - presses;
  }
}

TEST_F(LootsTest, AnInformationChangesWhatItNamesAndAFailedOneNothing) {
  ASSERT_TRUE(isInformedBy(R"({"_catlootdata":[{"idx":1,"level":3,"count":2},{"idx":999,"level":1}],
      "_slotdata":[{"slotidx":1,"total_seconds":90}],"_items":"[{\"idx\":72,\"count\":\"7\"}]"})"));
  for (const char* failed : {R"({"_result":3,"_catlootdata":[{"idx":1}]})", "no JSON"}) {
    EXPECT_FALSE(isInformedBy(failed));
    EXPECT_EQ(synthesis()->getTime(), 90);
  }
  EXPECT_EQ(manager().getLootPieceToGrade(LOOT_SPECIAL), 7);
  EXPECT_EQ(manager().getLootPieceToGrade(4) + manager().getLootPieceToGrade(-1), 0);

  // An empty loot list leaves loot 1 at level 3, which gives the 0.15. A missing slot list does
  // end the synthesis, and a count of 0 is taken over.
  ASSERT_TRUE(isInformedBy(R"({"_catlootdata":[],"_items":"[{\"idx\":72,\"count\":\"0\"}]"})"));
  EXPECT_DOUBLE_EQ(manager().getLootDmgEffect(), 0.15);
  EXPECT_FALSE(synthesis());
  EXPECT_EQ(manager().getLootPieceToGrade(LOOT_SPECIAL), 0);
}

}  // namespace
