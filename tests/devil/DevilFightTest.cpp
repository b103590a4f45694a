/*
 * Plays the devil domain as a fight: climbing floors, buffs, videos, shortcuts and revival. The
 * tests write the hero's progress directly into the user data, enter the domain, let time run and
 * then read the scene and the user data. Progress has to be set before entering when the scene is
 * to start from it. New lands, reached at floors such as 1001 and 2001, hand out gifts that must
 * come once, and a revival sets the climb back to floor 1.
 */
#include "engine/store/Store.h"
#include "game/core/RefreshManager.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/formulas/GameData.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/map/ScrollingMap.h"
#include "game/stage/pets/Pet.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/stage/revive/ReviveRules.h"
#include "game/story/StoryManager.h"
#include "tests/devil/DevilTest.h"

namespace {

class DevilFightTest : public DevilTest {
 protected:
  // Fells the last monster below the floor, and waits until the hero is upstairs.
  void climbTo(int floor) {
    beMighty();
    user().setFloor(devil, floor - 1, true);
    user().setFloorCount(devil, 5, false, true);
    // The record is set back as well, because the wait below ends when it equals the floor. On a
    // second climb to the same floor it would otherwise end at once, before any fight.
    user().setHighFloor(devil, floor - 1);
    enterDomain();
    runUntil([floor] { return user().getHighFloor(devil) == floor; });
  }
  // Gives the first picture of the first scrolling map among the scene's direct children, or an
  // empty string when there is none.
  static std::string map() {
    for (Node* child : domain().children()) {
      if (auto* found = dynamic_cast<ScrollingMap*>(child)) return found->pictures().at(0);
    }
    return "";
  }
};

TEST_F(DevilFightTest, MapAndMusicFollowTheFloor) {
  const struct {
    int floor;
    const char* map;
    const char* music;
  } cases[] = {{100, "01_2", "boss"},
               {101, "01_1", "bgm"},
               {1000, "01_2", "boss"},
               {1001, "02_1", "bgm"},
               {10001, "10_2", "bgm"}};
  // Floors 100 and 1000 have the boss's picture and music, the floors after them the usual ones.
  // The land changes after the thousandth floor: 1000 still shows land 01, 1001 shows 02. Floor
  // 10001 stays with land 10, as there is no eleventh.
  for (const auto& c : cases) {
    climbTo(c.floor);
    EXPECT_EQ(map(), std::string("Assets/battle_bg/devil/map_") + c.map + ".png");
    EXPECT_EQ(audio.sounding(std::string("Sound/devil/") + c.music + "_d_1.mp3"), 1) << c.floor;
  }
}

TEST_F(DevilFightTest, ANewLandBringsPointsAStoryAndItsPetOnce) {
  StoryManager::getInstance()->setStoryOpen(38, false);
  const int points = money().getPoint();
  climbTo(2001);
  run(0.1f);
  EXPECT_EQ(money().getPoint(), points + 2);
  EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(38));
  ASSERT_EQ(domain().getUnitPets().size(), 1);
  EXPECT_EQ(domain().getUnitPets().at(0)->getType(), pet::hedgehog);

  // Level 7 marks the pet, so that a second gift would show as a changed level or as another pet
  // in the scene.
  user().setPetLevel(devil, pet::hedgehog, 7, true);
  climbTo(2001);
  EXPECT_EQ(user().getPetLevel(devil, pet::hedgehog), 7);
  EXPECT_EQ(domain().getUnitPets().size(), 1);
}

TEST_F(DevilFightTest, WhoLeftOnTheStairsToANewLandFindsItsPetOnHisReturn) {
  // This is the state of someone who left between two floors: he stands on 1001, but his record is
  // still 1000. Entering must make up for the gifts of the new land.
  user().setHighFloor(devil, 1000);
  user().setFloor(devil, 1001, true);
  user().setClimb(devil, 1001);
  const int points = money().getPoint();
  // The second round shows that they are not given again: the points stay at two more than before,
  // not four.
  for (int i = 0; i < 2; ++i) {
    enterDomain();
    ASSERT_EQ(domain().getUnitPets().size(), 1);
    EXPECT_EQ(domain().getUnitPets().at(0)->getType(), pet::penguin);
    EXPECT_EQ(money().getPoint(), points + 2);
  }
}

TEST_F(DevilFightTest, BeyondTheLastFloorNoMonsterComes) {
  for (E_PET kind = pet::firstDevil; kind <= pet::lastDevil; ++kind) user().setPetLevel(devil, kind, 1, true);
  climbTo(10001);
  run(20);
  EXPECT_FALSE(domain().getUnitMonster());
  EXPECT_EQ(text("UI_TEXT_FLOOR"), "10,001m 1/5");

  enterDomain();
  run(10);
  EXPECT_FALSE(domain().getUnitMonster());
  // A revival puts him back on floor 1, where there are monsters to fight again.
  domain().callBackRevive(revive::PLAIN, false, false);
  run(1);
  EXPECT_TRUE(domain().getUnitMonster());
}

TEST_F(DevilFightTest, ABuffRunsOutAndTakesItsGoldAlong) {
  user().setQuestLevel(devil, 1, 1, true);
  enterDomain();
  user().setBuffTime(buff::devilGold, 3, true);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::BUFF_BUY_DEVIL);
  // The amount has to be read while the buff runs, since it includes the buff's share. After 3.5
  // seconds the 3 seconds are over, and the plain 50 is shown instead.
  const std::string buffed = user().getQuestEarnGold(devil, 1, 1);
  EXPECT_TRUE(shows(buffed));
  run(3.5f);
  EXPECT_EQ(user().getBuffTime(buff::devilGold), 0);
  EXPECT_FALSE(shows(buffed));
  EXPECT_TRUE(shows("50"));
}

TEST_F(DevilFightTest, VideosPayGemsGoldOrABuffAndThenWait) {
  user().setQuestLevel(devil, 1, 1, true);
  user().setQuestTime(devil, 1, -1, false);
  enterDomain();
  setGold("0");
  const int gems = money().getGem();
  // Each slot must start its own wait of 3600 seconds. Between them the three videos pay 200 gems,
  // 2120 gold and one buff.
  for (const E_SHOP_ADS slot : {5, 6, 7}) {
    domain().showReceiveAdsPopup(slot);
    EXPECT_EQ(user().getAdsTime(slot), 3600);
  }
  EXPECT_EQ(money().getGem(), gems + 200);
  EXPECT_EQ(money().getDevilGold(), "2120");
  int seconds = 0;
  // Adding up the kinds makes the check independent of which buff was given: 1800 seconds in
  // total.
  for (E_BUFF_TYPE kind = buff::devilAttack; kind <= buff::devilAttackSpeed; ++kind)
    seconds += user().getBuffTime(kind);
  EXPECT_EQ(seconds, 1800);
}

TEST_F(DevilFightTest, ShortcutsLeadToTabsPopupsAndTheMainStage) {
  enterDomain();
  const std::pair<E_AREA_MOVE, DevilDom::E_GAME_STATE> cases[] = {
      {E_AREA_MOVE::DEVIL_EQUIP, DevilDom::EQUIP},
      {E_AREA_MOVE::DAILY_MISSION, DevilDom::EQUIP},
      {E_AREA_MOVE::PRISON, DevilDom::DUNGEON_INPUT},
      {E_AREA_MOVE::DEVIL_ARTIFACT, DevilDom::ARTIFACT},
      {E_AREA_MOVE::DEVIL, DevilDom::QUEST}};
  // The order matters: the daily mission comes right after the equipment and must find that tab
  // still open.
  for (const auto& [area, state] : cases) {
    domain().move(area);
    EXPECT_EQ(domain().getGameState(), state);
  }
  domain().move(E_AREA_MOVE::DEVIL_REVIVE);
  EXPECT_TRUE(popup<PopupRevive>());
  domain().move(E_AREA_MOVE::TOWN);
  run(0.5f);
  EXPECT_EQ(scene()->tag(), UtilsScene::STAGE);
  EXPECT_FALSE(DevilDom::getInstance());
}

TEST_F(DevilFightTest, ShopAndCostumesNeedALogin) {
  enterDomain();
  // Without the account manager there is no login. The shop and the costumes then answer with an
  // error, while the tabs of the domain go on working.
  AccountManager::destroyInstance();
  for (const char* name : {"CASH", "COSTUME"}) {
    tap(name);
    EXPECT_TRUE(shows(ui::text("t_ui_error_1"))) << name;
    closePopup();
  }
  tap("EQUIP");
  EXPECT_EQ(domain().getGameState(), DevilDom::EQUIP);
}

// --- Revival ------------------------------------------------------------------------------------

TEST_F(DevilFightTest, ARevivalPaysKeysAndKeepsWhatKeysHaveBought) {
  const struct {
    int kind;
    bool withAd;
    int bodyLevel;
    double factor;
    int gems;
  } cases[] = {{revive::PLAIN, false, 0, 1, 0},
               {revive::GREAT, false, 0, 2, 500},
               {revive::GRAND, true, 0, 3.3, 1000},
               {revive::PLAIN, false, 40, 1.196, 0}};
  user().setEquipDevil(2, 3, true);
  // The variable life is the revival count to wait for; the first revival makes it 2. Every round
  // sets gems, floor, quest and level anew, because the revival before has used them up.
  for (int life = 2; const auto& c : cases) {
    // With true the amount is added, so the difference brings the gems to exactly 1000 whatever he
    // had.
    money().setGem(1000 - money().getGem(), true);
    user().setFloor(devil, 500, true);
    user().setQuestLevel(devil, 3, 9, true);
    user().setEquipLevelDevil(2, c.bodyLevel, true);
    enterDomain();
    setKeys("0");
    // The expected keys are worked out for floor 500 before the revival, and the factor is applied
    // to them. With item 3 at level 40, for example, a plain revival pays 1.196 times as much.
    const double plain = std::stod(GameData::getInstance()->GetPrestigeKey(devil, 500));
    domain().callBackRevive(c.kind, c.withAd, false);
    runUntil([life] { return user().getRevival(devil) == life; });
    EXPECT_NEAR(std::stod(money().getDevilKey()), plain * c.factor, 3);
    EXPECT_EQ(money().getGem(), 1000 - c.gems);
    EXPECT_EQ(money().getDevilGold(), "0");
    EXPECT_EQ(user().getFloor(devil), 1);
    EXPECT_EQ(user().getHighestQuest(devil), 1);
    EXPECT_EQ(user().getEquipLevelDevil(2), 0);
    EXPECT_EQ(user().getEquipDevil(2), 3);
    run(0.3f);
    // The scene that runs after the revival must be the one that both the singleton and the user's
    // battle UI point to.
    EXPECT_EQ(DevilDom::getInstance(), &domain());
    EXPECT_EQ(user().getBattleUI(), &domain());
    ++life;
  }
}

TEST_F(DevilFightTest, ThereIsNoRevivalWithoutTheGemsOrTheVideo) {
  user().setFloor(devil, 500, true);
  // One gem short of the 500 that the great revival costs. The game must refuse before it starts a
  // video, so none is requested with withAd either.
  money().setGem(499 - money().getGem(), true);
  enterDomain();
  for (const bool withAd : {false, true}) {
    domain().callBackRevive(revive::GREAT, withAd, false);
    EXPECT_TRUE(explainsShortage());
  }
  EXPECT_EQ(java.count("showRewardedAd"), 0);

  // The device's answer is empty here, and the test reports the failed video itself. He must then
  // stay on floor 500.
  java.answers["showRewardedAd"] = Value();
  domain().callBackRevive(revive::PLAIN, true, false);
  TovGoogleRewardAds::CBReceiveAdsReward(ADS_RESULT::FAILED);
  run(1);
  EXPECT_TRUE(shows(ui::text("t_ui_error_14")));
  EXPECT_EQ(user().getFloor(devil), 500);
}

TEST_F(DevilFightTest, OnlyItsOwnSwitchSavesARevivalInTheCloud) {
  // The normal world's switch comes first and stays on in the second round. The other way round,
  // the devil's switch would still be on when no toast may appear.
  for (const E_PLACE switchedOn : {E_PLACE::NORMAL, devil}) {
    Store::setBoolean(revive::autoSaveKey(switchedOn), true);
    user().setFloor(devil, 500, true);
    enterDomain();
    tap("PRESTIGE");
    tap("REVIVE_0");
    tap("YES");
    run(1);
    EXPECT_EQ(user().getFloor(devil), 1);
    EXPECT_EQ(popup<PopupToastAutoSave>() != nullptr, switchedOn == devil);
  }
}

}  // namespace
