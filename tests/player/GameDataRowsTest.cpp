/*
 * Feeds rows of artifacts, weapons and devil artifacts to the shared GameData and checks what its
 * getters give back. Artifacts and weapons go into a table with setTable and become visible
 * through their load call, while devil artifacts are read from a file when a getter asks for them.
 * The first three tests use small made-up rows to show how repeated, unreadable and too new ones
 * are treated. The last one loads the game's own package and checks that its rows fit together.
 */
#include "game/core/items/E_ITEMS.h"
#include "game/devil/DevilArtifactInfo.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"

namespace {

class GameDataRowsTest : public GameTest {
 protected:
  GameData* data = GameData::getInstance();
};

TEST_F(GameDataRowsTest, ArtifactsComeFromTheirTable) {
  // Index 1 comes twice, and the later row wins as a whole: the maximum becomes 9, and the
  // condition 7 of the earlier row is gone, not merged in. Text in place of a number, as in row
  // 13, reads as 0.
  setTable(E_TABLE::ARTIFACT, R"([
      {"idx":1,"type":1,"generation":1,"level_max":5,"price_type_idx":2,"icon_path":"a.png","condition":7},
      {"idx":3,"type":2,"generation":1,"version":"999"},
      {"idx":12,"type":5,"generation":1,"price_type_idx":21},
      {"idx":13,"type":1,"generation":2,"level_max":"many"},
      {"idx":1,"type":1,"generation":1,"level_max":9,"price_type_idx":3,"icon_path":"b.png","is_reinforce":1}])");
  data->loadArtifactData();
  const ModelInfo::InfoArtifact* first = data->GetArtifactInfo(1);
  ASSERT_NE(first, nullptr);
  EXPECT_EQ(first->levelMax, 9);
  EXPECT_EQ(first->priceType, E_ITEMS::GEM);
  EXPECT_EQ(first->iconPath, "Assets/icon_artifact/b.png");
  EXPECT_TRUE(first->isReinforce);
  EXPECT_EQ(first->condition, 0);
  EXPECT_EQ(data->GetArtifactInfo(12)->priceType, E_ITEMS::NONE);
  // With two arguments the lookup goes by type and generation, so type 1 and generation 2 lead to
  // row 13.
  EXPECT_EQ(data->GetArtifactInfo(1, 2)->idx, 13);
  EXPECT_EQ(data->GetArtifactMaxLevel(13), 0);
  EXPECT_TRUE(data->IsArtifactTypeNormal(13));
  EXPECT_TRUE(data->IsArtifactTypeCross(12));

  // Made for a later version of the game: as if there were no row.
  EXPECT_EQ(data->GetArtifactInfo(3), nullptr);
  EXPECT_EQ(data->GetArtifactInfo(2, 1), nullptr);
  EXPECT_EQ(data->GetArtifactType(3), 0);
  EXPECT_EQ(data->GetArtifactGeneration(3), 0);
  EXPECT_EQ(data->GetArtifactMaxLevel(3), 0);

  // Broken JSON must not wipe what was loaded before, so index 1 still answers 9.
  setTable(E_TABLE::ARTIFACT, "[{");
  data->loadArtifactData();
  EXPECT_EQ(data->GetArtifactMaxLevel(1), 9);
}

TEST_F(GameDataRowsTest, WeaponsComeFromTheirTable) {
  setTable(E_TABLE::WEAPON, R"([{"idx":1,"buy_mine":"none"},
                                {"idx":2,"buy_mine":"[0,5,0,2]","is_legend":1},
                                {"idx":3,"version":"999"}])");
  // A second load must not add the rows again, or the count would be 4. Row 3 is left out for its
  // version.
  for (int i = 0; i < 2; ++i) data->loadEquipWeaponData();
  EXPECT_EQ(data->GetEquipMaxCount(), 2);
  EXPECT_EQ(data->GetEquipWeaponInfo(3), nullptr);
  EXPECT_FALSE(data->GetEquipWeaponInfo(1)->isLegend());
  const ModelInfo::InfoEquipWeapon* legend = data->GetEquipWeaponInfo(2);
  EXPECT_TRUE(legend->isLegend());
  // The list begins with mineral 1, so [0,5,0,2] gives 5 of mineral 2 and 2 of mineral 4. Minerals
  // 0 and 5 lie outside it and count as 0.
  for (const auto& [mineral, count] : std::map<int, int>{{0, 0}, {1, 0}, {2, 5}, {3, 0}, {4, 2}, {5, 0}})
    EXPECT_EQ(legend->getBuyMineCount(mineral), count) << mineral;
}

TEST_F(GameDataRowsTest, DevilArtifactsAreReadFromThePackageOnce) {
  // The row of type 0 has no index and is dropped, so that type stays empty below. The price of
  // 1e30 is far beyond a 64-bit integer.
  addFile("Data/info_d2_artifact.txt", R"([{"_type":2,"_idx":7,"_price":1e30,"_effect":2.5},{"_type":0},
                                           {"_type":2,"_idx":4}])");
  const auto& gold = data->GetDevilArtifactDataType(2);
  ASSERT_EQ(gold.size(), 2u);
  EXPECT_EQ(gold[0]->idx, 7);
  EXPECT_EQ(gold[0]->price, 1e30);
  EXPECT_EQ(gold[0]->effect, 2.5);
  EXPECT_EQ(gold[1]->idx, 4);
  addFile("Data/info_d2_artifact.txt", "[]");
  EXPECT_EQ(data->GetDevilArtifactDataType(2).size(), 2u);
  EXPECT_EQ(data->GetDevilArtifactDataType(0).size(), 0u);
  EXPECT_EQ(data->GetDevilArtifactDataType(9).size(), 0u);
}

TEST_F(GameDataRowsTest, TheGameShipsAllOfThem) {
  useGamePackage();
  data->loadArtifactData();
  data->loadEquipWeaponData();
  // Each chain has one artifact of every generation, and it begins when the one before it is complete.
  for (E_ARTIFACT_TYPE type = 1; type <= 5; ++type) {
    // Generation 1 has to name 0 as its predecessor. A gap in the generations ends the test at the
    // null check, before the pointer is used.
    E_ARTIFACT before = 0;
    for (int generation = 1; generation <= data->GetArtifactHighGeneration(type); ++generation) {
      const ModelInfo::InfoArtifact* artifact = data->GetArtifactInfo(type, generation);
      ASSERT_NE(artifact, nullptr) << type << " " << generation;
      EXPECT_EQ(artifact->prevArtifact, before);
      before = artifact->idx;
    }
  }
  for (E_ARTIFACT artifact = 1; artifact <= 106; ++artifact) {
    ASSERT_NE(data->GetArtifactInfo(artifact), nullptr) << artifact;
    EXPECT_NE(data->GetArtifactInfo(artifact)->name, "") << artifact;
    EXPECT_NE(data->GetArtifactInfo(artifact)->comment, "") << artifact;
  }
  for (E_EQUIP weapon = 1; weapon <= data->GetEquipMaxCount(); ++weapon) {
    const ModelInfo::InfoEquipWeapon* info = data->GetEquipWeaponInfo(weapon);
    ASSERT_NE(info, nullptr) << weapon;
    EXPECT_NE(info->getName(), "") << weapon;
    EXPECT_NE(info->getComment(), "") << weapon;
    int minerals = 0;
    for (E_MINERAL mineral = 1; mineral <= 11; ++mineral) minerals += info->getBuyMineCount(mineral);
    EXPECT_EQ(minerals > 0, info->isLegend()) << weapon;
  }
  std::set<int> positions;
  for (E_D_ARTIFACT_TYPE type = 0; type <= 4; ++type) {
    for (const ModelInfoDevil::DevilArtifactInfo* artifact : data->GetDevilArtifactDataType(type)) {
      // The insertion fails for an index that is already there, so this also finds one shared by
      // two types.
      EXPECT_TRUE(positions.insert(artifact->idx).second) << artifact->idx;
      EXPECT_NE(artifact->title, "") << artifact->idx;
    }
  }
  // With 252 different indexes and 251 as the highest, the numbers 0 to 251 have no gap, provided
  // that none is negative.
  EXPECT_EQ(positions.size(), 252u);
  EXPECT_EQ(*positions.rbegin(), 251);
}

}  // namespace
