/*
 * Two long walks by touch through the artifact tabs of a running stage: one from the first level
 * to reinforcing, the other from the last chain artifact to the second grade of the infinite ones.
 * Every step spends currency or opens rows that later steps rely on, so the order within a walk
 * matters. The helpers bring a row into reach before they press its buttons, and let the
 * calculator's job end before they buy.
 */
#include "engine/app/Jobs.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/DelegateBattleInfo.h"
#include "game/stage/actors/Hero.h"
#include "tests/growth/PartOf.h"
#include "tests/support/StageTest.h"
#include "tests/support/give/Coins.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class ArtifactWalkTest : public StageTest {
 protected:
  void enterAsRichPlayer() {
    beVeteran(1500);
    UserInfoMoney* money = UserInfoMoney::getInstance();
    money->setKey(std::string(104, '7'), false);
    money->setGem(5000, false);
    money->setPoint(900, false);
    money->setCube(40, false);
    give::costumeCoins(server(), 2000);
    enterStage();
    tap("ARTIFACT");
  }
  static int level(E_ARTIFACT artifact) {
    return UserInfo::getInstance()->getArtifactLevel(normal, artifact);
  }

  // Drags the list until the row is in its middle, and presses one of the row's buttons.
  void tapIn(const std::string& rowName, const std::string& button) {
    Node* row = find(rowName);
    // A failed assertion leaves only this helper; the walk itself goes on.
    ASSERT_TRUE(row) << rowName;
    const Vec2 middle(300, 380);
    // The distance is measured anew before each drag, and a row within 60 of the middle is near
    // enough. Each drag covers a third of the way but at most 200: 450 away gives 150, and 900
    // gives 200 instead of 300.
    for (int drags = 0; drags < 6; ++drags) {
      const float away = middle.y - row->toWorld({0, row->height() / 2}).y;
      if (std::abs(away) < 60) break;
      drag(middle, middle + Vec2(0, std::clamp(away / 3, -200.0f, 200.0f)));
      run(1);
    }
    tap(partOf(row, button));
    run(0.4f);
  }
  void choose(const std::string& text) {
    pressText(text);
    run(0.5f);
  }
  void buyAllInCalculator(const std::string& pictureName) {
    tap("MAX");
    // MAX is worked out in a job, so APPLY must wait until the target has arrived.
    Jobs::wait();
    run(0.15f);
    picture(pictureName);
    tap("APPLY");
    tap("CLOSE");
    run(0.6f);
  }
};

TEST_F(ArtifactWalkTest, FromTheFirstLevelToReinforcing) {
  enterAsRichPlayer();
  tap("TAB_SPECIAL");
  picture("special");
  tapIn("ARTIFACT_7", "UPGRADE");
  EXPECT_EQ(level(7), 1);
  tapIn("ARTIFACT_50", "UPGRADE");
  picture("question");
  choose("Yes");
  EXPECT_EQ(level(50), 1);
  picture("specialEnd");

  tap("TAB_REINFORCE");
  run(0.4f);
  picture("locked");
  tap("TAB_CHAINS");
  picture("chains");
  tapIn("ARTIFACT_89", "UPGRADE");
  picture("discount");
  choose("Yes");
  EXPECT_EQ(level(89), 1);

  // The next row stays away until artifact 1 is complete.
  EXPECT_FALSE(find("ARTIFACT_13"));
  tapIn("ARTIFACT_1", "CALCULATOR");
  buyAllInCalculator("calculator");
  EXPECT_EQ(level(1), 99999);
  EXPECT_TRUE(find("ARTIFACT_13"));

  tap("TAB_REINFORCE");
  picture("reinforceLocked");
  // The first press only unlocks reinforcing, after a question. The second one spends a cube,
  // which leaves 39 of the 40, and the calculator then turns these into levels 2 to 40.
  tapIn("ARTIFACT_1", "REINFORCE");
  choose("Yes");
  tapIn("ARTIFACT_1", "REINFORCE");
  EXPECT_TRUE(shows("39"));
  picture("reinforce");
  tapIn("ARTIFACT_1", "CALCULATOR");
  buyAllInCalculator("reinforceCalculator");
  EXPECT_EQ(UserInfo::getInstance()->getArtifactReinforce(normal, 1), 40);
}

TEST_F(ArtifactWalkTest, FromTheLastArtifactToTheSecondGrade) {
  const GameData* data = GameData::getInstance();
  for (E_ARTIFACT artifact = 1; artifact <= 88; ++artifact) {
    // Special artifacts stay at 0, and artifact 87 stays one level short, so that the purchase
    // below completes the chains and brings up the offer.
    const int complete = data->IsArtifactTypeSpecial(artifact) ? 0 : data->GetArtifactMaxLevel(artifact);
    UserInfo::getInstance()->setArtifactLevel(normal, artifact, artifact == 87 ? complete - 1 : complete,
                                              false);
  }
  enterAsRichPlayer();
  tap("TAB_CHAINS");
  picture("last");
  EXPECT_FALSE(find("BUY_INFINITE"));
  tapIn("ARTIFACT_87", "UPGRADE_POINT");
  run(0.6f);
  picture("offer");

  tap("BUY_INFINITE");
  run(0.4f);
  picture("ascension");
  tap("BUY_INFINITE_ARTIFACT");
  run(0.5f);
  picture("ascended");
  EXPECT_TRUE(shows("Fiddle of Rebirth"));
  choose("Close");
  EXPECT_EQ(stage().getGameState(), HelloWorld::INFINITE_ARTIFACT);
  EXPECT_TRUE(DelegateBattleInfo::runningHero()->isDeathBlowActive());
  picture("infinite");

  for (int type = 5; type >= 1; --type) {
    // The next grade must not be on offer while one of the five types is still incomplete.
    EXPECT_FALSE(find("BUY_INFINITE"));
    tapIn("INFINITE_" + std::to_string(type), "CALCULATOR");
    buyAllInCalculator("infiniteCalculator");
  }
  picture("complete");
  tap("BUY_INFINITE");
  run(0.4f);
  tap("BUY_INFINITE_ARTIFACT");
  run(0.5f);
  tapIn("INFINITE_5", "UPGRADE_KEY");
  const auto* cross = InfiniteArtifactManager::getInstance()->getCurrentInfiniteArtiInfoFromType(
      INFINITE_ARTIFACT_TYPE::CROSS);
  EXPECT_EQ(cross->getGrade(), 2);
  // The level counts from the start again in the new grade.
  EXPECT_EQ(cross->getCurLv(), 1);
  // The two grades together took 1250 of the 2000 coins.
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "750");

  tap("TAB_SPECIAL");
  for (const char* ofAscension : {"ARTIFACT_103", "ARTIFACT_104", "ARTIFACT_105"})
    EXPECT_TRUE(find(ofAscension)) << ofAscension;
  picture("special");
  tap("TAB_REINFORCE");
  // Nothing in this walk costs cubes, so all 40 are left.
  EXPECT_TRUE(shows("40"));
}

}  // namespace
