/*
 * Checks how an item entry works out the name and icon it shows, and what a clone takes over. The
 * fixture fills the text, artifact, costume and pet tables and loads them through their managers,
 * so that lookups under 7 have something to find. The tests build entries with one helper, vary
 * type, detail, parameter and index, and compare the text and path that come out.
 */
#include "game/core/items/InfoItems.h"

#include "game/core/TextManager.h"

#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/pets/PetManager.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Missions.h"
#include "tests/support/give/Skins.h"
#include "tests/support/give/Spirits.h"

namespace {

// Icons and names that stand in catalogues, each under the number 7.
class InfoItemsTest : public GameTest {
 protected:
  InfoItemsTest() {
    setTable(E_TABLE::LANGUAGE_TEXT, R"([{"key":"item","text_en":"Item"}, {"key":"core_7","text_en":"Core 7"},
                                         {"key":"skin","text_en":"Red"}, {"key":"cape","text_en":"Cape"}])");
    setTable(E_TABLE::ARTIFACT, R"([{"idx":7, "name_key":"skin", "icon_path":"artifact.png"}])");
    TextManager::getInstance()->textInit();
    GameData::getInstance()->loadArtifactData();

    setTable(E_TABLE::COSTUME, R"([{"type":"cape", "idx":7, "name_key":"cape"}])");
    CostumeManager::getInstance()->setLoad();
    give::knownSkin(7, "skin");
    setTable(E_TABLE::PET_COSTUME, R"([{"pet":3, "idx":7, "name_key":"skin"}])");
    setTable(E_TABLE::CUSTOMIZE_PET_SKIN, R"([{"pet":3, "idx":7, "idx_origin":2}])");
    PetManager::getInstance()->setLoadPetSkin();
    give::knownBadges({{7, "badge.png"}});
    give::knownSpirit(7);
  }

  // The text key and the path pattern set here are the fallbacks. Where a result is "Item" or the
  // raw "icon_%d.png", no catalogue has replaced them.
  static InfoItems* item(const std::string& type, const std::string& detail = "", int params = 7,
                         int idx = 1) {
    InfoItems* item = InfoItems::create(idx);
    item->setTextKey("item");
    item->setPath("icon_%d.png");
    item->setType(type);
    item->setTypeDetail(detail);
    item->setTypeParams(params);
    return item;
  }
};

// The index matters for pet skins: 14002 finds the row of pet 3, so the name joins "Red" and
// "Item" and the icon takes the idx_origin 2. 14003 has no such row and falls back to its own
// parameter, icon_7.png.
TEST_F(InfoItemsTest, NameAndIconComeFromTheThingThatIsMeant) {
  const struct {
    std::string type, detail;
    int params, idx;
    std::string text, path;
  } cases[] = {
      {"ITEM", "", 7, 1, "Item", "icon_%d.png"},
      {"ARTIFACT", "", 7, 1, "Red", "Assets/icon_artifact/artifact.png"},
      {"ARTIFACT", "", 8, 1, "Item", "icon_%d.png"},
      {"COSTUME", "CAPE", 7, 1, "Cape", "icon_7.png"},
      {"COSTUME", "SKIN", 7, 1, "Red", "icon_7.png"},
      {"COSTUME", "HEAD", 7, 1, "Item", "icon_7.png"},
      {"PET_SKIN", "", 7, 14002, "Red Item", "icon_2.png"},
      {"PET_SKIN", "", 7, 14003, "Item", "icon_7.png"},
      {"BADGE", "", 7, 1, "Item", "badge.png"},
      {"WEAPON_SPIRIT", "", 7, 1, "Item", "Assets/ui/spirit/icon_spirit_0007.png"},
      {"LOOT", "", 7, 1, "Item", "icon_7.png"},
      {"ARTIFACT_INFINITE", "", 4, 1, "Item", "icon_107.png"},
      {"ARTIFACT_INFINITE", "", 5, 1, "Item", "icon_%d.png"},
  };
  for (const auto& expected : cases) {
    const InfoItems* shown = item(expected.type, expected.detail, expected.params, expected.idx);
    EXPECT_EQ(shown->getText(), expected.text) << expected.type << expected.detail << expected.idx;
    EXPECT_EQ(shown->getPath(), expected.path) << expected.type << expected.detail << expected.idx;
  }
  // A plain ITEM leaves its pattern alone, but this type name puts the parameter into both the key
  // and the path: core_%d becomes core_7, which the text table knows as "Core 7".
  InfoItems* core = item("ITEM");
  core->setTypeName("ADVT_CORE");
  core->setTextKey("core_%d");
  EXPECT_EQ(core->getText(), "Core 7");
  EXPECT_EQ(core->getPath(), "icon_7.png");

  // Once a picture exists under the skin's own number 7, it goes before the one of idx_origin 2.
  addPicture("icon_7.png", 1, 1);
  EXPECT_EQ(item("PET_SKIN", "", 7, 14002)->getPath(), "icon_7.png");
}

TEST_F(InfoItemsTest, ACloneIsTheSameThingWithoutACount) {
  InfoItems* original = item("COSTUME", "CAPE");
  // The count is text and has 21 digits, more than a 64-bit integer holds. The copy drops it but
  // keeps the reward, the string flag and the version.
  original->setCount("123456789012345678901");
  original->setReward("[]");
  original->setString(true);
  original->setVersion("999.0.0");
  const InfoItems* copy = original->clone();
  EXPECT_EQ(copy->getCount(), "");
  EXPECT_EQ(copy->getText(), "Cape");
  EXPECT_EQ(copy->getReward(), "[]");
  EXPECT_TRUE(copy->isString());
  EXPECT_FALSE(copy->isVersion());
}

}  // namespace
