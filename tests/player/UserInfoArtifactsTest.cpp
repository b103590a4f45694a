/*
 * Checks the levels that UserInfo keeps for artifacts, honors and attendance, and the rules that
 * bend them on the way in or out. Rules about chains, generations and maximum levels need the
 * artifact table, so those tests load small rows into GameData first. The helpers level and
 * setLevel work in the normal world. Some tests also compare the saved text, which shows how the
 * values are stored.
 */
#include "engine/store/Store.h"
#include "game/core/DelegateRefresh.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/Saved.h"
#include "tests/support/GameTest.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

class UserInfoArtifactsTest : public GameTest {
 protected:
  void setArtifacts(const std::string& rows) {
    setTable(E_TABLE::ARTIFACT, rows);
    GameData::getInstance()->loadArtifactData();
  }
  int level(E_ARTIFACT artifact) const { return user.getArtifactLevel(normal, artifact); }
  void setLevel(E_ARTIFACT artifact, int level) { user.setArtifactLevel(normal, artifact, level, false); }

  UserInfo& user = *UserInfo::getInstance();
};

TEST_F(UserInfoArtifactsTest, LevelsOfTheirOwnKind) {
  // Artifacts 32 and 34 answer 1 even after being set to 0, but 33 between them doesn't. Artifact
  // 107 is the opposite case and stays at 0 whatever is set here.
  for (const E_ARTIFACT artifact : {32, 33, 34}) setLevel(artifact, 0);
  EXPECT_EQ(level(32), 1);
  EXPECT_EQ(level(33), 0);
  EXPECT_EQ(level(34), 1);
  setLevel(107, 5);
  EXPECT_EQ(level(107), 0);

  // The level of artifact 45 isn't set directly: it is the highest floor in the devil world, and
  // counts once the normal world has reached floor 10000. That raises the number of artifacts from
  // two, 32 and 34, to three.
  user.setHighFloor(E_PLACE::DEVIL, 77);
  user.setHighFloor(normal, 9999);
  EXPECT_EQ(level(45), 0);
  EXPECT_EQ(user.getArtifactExistCount(normal), 2);
  user.setHighFloor(normal, 10000);
  EXPECT_EQ(level(45), 77);
  EXPECT_EQ(user.getArtifactExistCount(normal), 3);
}

TEST_F(UserInfoArtifactsTest, TheNewestOfAChain) {
  setArtifacts(R"([{"idx":3,"type":2},{"idx":14,"type":2},{"idx":19,"type":2},{"idx":9,"type":7}])");
  // No artifact of the chain has a level yet, so the first one stands for it. Later the newest
  // with a level is chosen, and an index without a row gives null.
  EXPECT_EQ(user.getHighArtifactInfo(normal, 3)->idx, 3);
  setLevel(14, 1);
  setLevel(19, 1);
  EXPECT_EQ(user.getHighArtifactInfo(normal, 3)->idx, 19);
  EXPECT_EQ(user.getHighArtifactInfo(normal, 9)->idx, 9);
  EXPECT_EQ(user.getHighArtifactInfo(normal, 200), nullptr);

  for (const E_ARTIFACT artifact : {88, 89, 102, 103}) setLevel(artifact, 4);
  EXPECT_EQ(user.getArtifactCurrentGrade(2), 2);
  EXPECT_EQ(user.getArtifactCurrentGrade(5), 1);
  EXPECT_EQ(user.getArtifactCurrentGrade(6), 2);
  EXPECT_EQ(user.getArtifactCurrentGrade(7), 0);
}

TEST_F(UserInfoArtifactsTest, ExtraLevelsGoToTheCurrentGeneration) {
  setArtifacts(R"([{"idx":1,"type":1,"generation":1,"level_max":10},
                   {"idx":13,"type":1,"generation":2,"level_max":20},
                   {"idx":14,"type":1,"generation":15,"level_max":30},
                   {"idx":15,"type":3,"generation":0,"level_max":30},
                   {"idx":16,"generation":0,"level_max":0}])");
  setLevel(1, 10);
  setLevel(13, 5);
  // Artifact 1 is at its maximum of 10, so the chain has moved on to generation 2.
  EXPECT_EQ(user.getArtifactCurrentGeneration(normal, 1), 2);
  user.addHighArtifact(normal, 1, 3);
  EXPECT_EQ(level(13), 8);
  // 8 + 2147483647 doesn't fit an int. The sum must not wrap to a negative level but end at the
  // maximum of 20.
  user.addHighArtifact(normal, 1, 2147483647);
  EXPECT_EQ(level(13), 20);
  EXPECT_EQ(Saved::text("k_fg").substr(0, 5), "10,0,");
  // These are 1 and 13. Artifact 16, with level 0 and a maximum of 0, doesn't count as finished.
  EXPECT_EQ(user.getArtifactMaxLevelCount(normal), 2);

  // The next generation is the next one that has a row, so the chain goes from 2 to 15.
  EXPECT_EQ(user.getArtifactCurrentGeneration(normal, 1), 15);
  user.addHighArtifact(normal, 1, 100);
  EXPECT_EQ(level(14), 30);
  user.addHighArtifact(normal, 1, 1);
  EXPECT_EQ(level(14), 30);

  // No artifact of these kinds has the highest generation, which the first one claims.
  user.addHighArtifact(normal, 3, 1);
  user.addHighArtifact(normal, 4, 1);
  EXPECT_EQ(level(15), 0);
}

TEST_F(UserInfoArtifactsTest, Reinforcement) {
  user.setArtifactReinforce(normal, 20, 3, true);
  // A reinforcement of 0 is still an entry: artifact 4 counts as reinforced, while 21, which has
  // none, doesn't. The saved text is sorted by artifact and holds the latest value of 20.
  user.setArtifactReinforce(normal, 4, 0, true);
  user.setArtifactReinforce(normal, 20, 5, true);
  EXPECT_EQ(user.getArtifactReinforce(normal, 20), 5);
  EXPECT_EQ(user.getArtifactReinforce(normal, 21), 0);
  EXPECT_TRUE(user.isArtifactReinforce(normal, 4));
  EXPECT_FALSE(user.isArtifactReinforce(normal, 21));
  EXPECT_EQ(Saved::text("k_fr"), "4_0,20_5");
}

TEST_F(UserInfoArtifactsTest, HonorsEndAtTheirTop) {
  user.setHonorLevel(1001, 500, false);
  user.setHonorLevel(1003, 7, true);
  EXPECT_EQ(user.getHonorLevel(1001), GameData::getInstance()->GetHonorMaxLevel(1001));
  EXPECT_EQ(user.getHonorLevel(1002), 0);
  // The saved values stand in the order 1001, 1002, 1003: 500 was cut to 100, and the one not set
  // is 0.
  EXPECT_EQ(Saved::text("k_hn"), "100,0,7");
}

TEST_F(UserInfoArtifactsTest, AttendanceDays) {
  user.setAttendDay(7, false);
  EXPECT_EQ(user.getAttendDay(), 7);
  user.setAttendDay(25, false);
  EXPECT_EQ(user.getAttendDay(), 20);
  user.setAttendDay(3, false);
  // Owning this jewel counts as the full 20 days, although 3 were set.
  CostumeManager::getInstance()->setExist(CostumeManager::JEWEL, 11, 1);
  EXPECT_EQ(user.getAttendDay(), 20);
}

}  // namespace
