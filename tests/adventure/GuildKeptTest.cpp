/*
 * Plays the whole application with a guild that has something in each value, and checks that
 * nothing is lost by a restart, by a load from the cloud or when the device has no save left.
 * SetUp() builds the guild mostly through the game's own requests, and values() takes a picture of
 * it to compare before and after. The last test follows an ability from its slot to the damage
 * shown on the stat sheet. The calls of run() leave time for the server's answers.
 */
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/player/stats/PopupStat.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/save/CloudDocument.h"
#include "game/save/DataManager.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/give/Adventure.h"

namespace {

// A guild in the whole application, with something in each of its values.
class GuildKeptTest : public ApplicationTest {
 protected:
  void SetUp() override {
    playFromFirstStart();
    give::finishedGuildTutorial();
    for (E_MINERAL mineral = 1; mineral <= 11; ++mineral)
      UserInfo::getInstance()->setMineMineralCount(mineral, 9000, true);
    UserInfoMoney::getInstance()->setGem(9000, true);
    // The first run is claimed before the second is sent, since a party can be out only once at a
    // time. The second is left unclaimed, so that the party has an end time to keep.
    send(0);
    setTime(guild().getInfoParty(1)->getEndTime() + 1);
    guild().requestAdventureReward(nullptr, 1, false);
    run(0.2f);
    send(5);
    grow();
    // The draw and the seal go to the chosen preset, so the choice has to come first. A preset
    // other than the first also shows that the choice itself is kept.
    guild().getInfoParty(1)->setPresetIdx(2);
    guild().requestPartyAbilityDraw(nullptr, 1);
    guild().getInfoParty(1)->getAblityPreset()->setListSeal({false, true});
    guild().saveAdventurePartyAbilitySeal(1, 2);
  }

  void send(int stage) {
    guild().requestAdventureRunning(nullptr, guild().getInfoStage(1, stage), 1, guild().noFriend, "");
    run(0.2f);
  }
  static void grow() {
    guild().requestFurnitureUpgrade(nullptr, 1);
    guild().requestPartyMemberUpgrade(nullptr, 1, 2);
    guild().checkLocalCompleteUpgrade();
  }
  void saveInCloud() {
    DataManager::getInstance()->requestSave(nullptr);
    run(0.5f);
  }

  static std::map<std::string, int64_t> values() {
    const InfoAdventureParty& party = *guild().getInfoParty(1);
    return {{"level", guild().getLevel()},
            {"experience", guild().getExp()},
            {"tickets", guild().getTicket()},
            {"cores", AdventureRelicManager::getInstance()->getInfoCore(1)->getCount()},
            {"end of the run", party.getEndTime()},
            {"tutorial", guild().getTutorialStep()},
            {"gems for draws", guild().getTotalAvilityDrawUseGem()},
            {"furniture", guild().getInfoFurniture(1)->getCurrentLv()},
            {"crew", party.getMember(2)->getCurrentLv()},
            {"preset", party.getPresetIdx()},
            {"ability", party.getListAblity()[0]->getType()},
            {"grade", party.getListAblity()[0]->getGrade()},
            {"seal", party.getListSeal()[1]}};
  }
  static AdventureManager& guild() { return *AdventureManager::getInstance(); }
};

TEST_F(GuildKeptTest, AfterARestartAndALoadFromTheCloud) {
  const auto saved = values();
  // A value of 0 could be lost without notice, so whoever adds one to values() has to fill it in
  // SetUp() too.
  for (const auto& [name, value] : saved) EXPECT_NE(value, 0) << name;
  playAgain();
  EXPECT_EQ(values(), saved);

  saveInCloud();
  // The guild is changed after the save in the cloud. Otherwise the load could do nothing and the
  // comparison would still hold.
  grow();
  guild().getInfoParty(1)->setPresetIdx(3);
  guild().requestPartyAbilityDraw(nullptr, 1);
  ASSERT_NE(values(), saved);
  DataManager::getInstance()->requestLoad(nullptr);
  run(0.5f);
  ASSERT_TRUE(DataManager::getInstance()->loadCloudData());
  // Taking the cloud's data restarts the game, so the fight has to be left before it can be
  // entered again.
  waitUntil([] { return !isInFight(); }, "the restart");
  enterFight();
  EXPECT_EQ(values(), saved);
}

// The parties' keys are made from their table, which the start has to read before it takes the save.
TEST_F(GuildKeptTest, WhenTheDeviceHasLostItsSave) {
  const auto saved = values();
  saveInCloud();
  // The device loses both its document and the version key before the launch, which leaves the
  // cloud as the source of the guild.
  CloudDocument::erase();
  Store::remove(DataManager::versionKey);
  launch();
  passStoryAndAgreement();
  ASSERT_TRUE(waitForText("t_ui_checkdata_btn_2"));
  run(0.5f);
  tapText("t_ui_checkdata_btn_2");
  enterFight();
  EXPECT_EQ(values(), saved);
}

TEST_F(GuildKeptTest, AnAbilityRaisesTheDamageOnTheStatSheet) {
  UserInfo::getInstance()->setEquip(E_PLACE::NORMAL, 5, true);
  const auto damageWith = [](E_ADVENTURE_PROPERTY_TYPE type) {
    // All slots get the same type and grade, so the two calls differ in the type alone and their
    // quotient is the effect of the abilities.
    for (InfoAdventurePartyAbility* slot : guild().getListPartyAbility(1)) {
      slot->setIdx(type);
      slot->setGrade(5);
    }
    return damagePerSecond(E_PLACE::NORMAL);
  };
  const std::string plain = damageWith(guildProperty::timeOfParty);
  const std::string raised = damageWith(guildProperty::damage);
  // Four slots of 20% each.
  EXPECT_NEAR(std::stod(raised) / std::stod(plain), 2.07, 0.02);
  showPopup<PopupStat>(E_PLACE::NORMAL);
  run(1);
  EXPECT_TRUE(shows(TovUtils::convertNumberToShort(raised) + "/s"));
}

}  // namespace
