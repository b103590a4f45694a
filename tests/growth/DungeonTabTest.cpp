/*
 * Checks the rows that lead to the dungeons: which text refuses a player, what opens each place,
 * and which marks a row carries. Most tests set the player's progress, put up a row and touch its
 * entry, then look for a popup or for the layer that is running. Progress is set before the row is
 * built.
 */
#include "game/core/calendar/TimedEvents.h"
#include "game/core/tables/E_TABLE.h"
#include "game/core/tables/ParameterManager.h"
#include "game/devil/DevilDom.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/prison/PrisonManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/HelloWorld.h"
#include "game/story/StoryManager.h"
#include "tests/growth/RowTest.h"
#include "tests/support/give/Events.h"

using ModelCell::CellDungeon;

namespace {

class DungeonTab : public RowTest {
 protected:
  void enter(E_DUNGEON dungeon) {
    // The old row goes first, so that only one entry can be touched.
    if (_row) _row->removeFromParent();
    _row = ui::put(scene(), CellDungeon::create(normal, dungeon), {0, 700});
    tap(_row, "DUNGEON_" + std::to_string(_row->getDungeonTag()));
  }
  // Whether a touch on the entry is answered with that text.
  bool refuses(E_DUNGEON dungeon, const std::string& textKey) {
    enter(dungeon);
    const bool isRefused = shows(ui::text(textKey));
    // A popup left open would cover the next row.
    if (popup()) closePopup();
    return isRefused;
  }

 private:
  CellDungeon* _row = nullptr;
};

TEST_F(DungeonTab, AClosedPlaceSaysWhy) {
  // Each step below fulfils one condition and then expects the next refusal, so the order matters.
  EXPECT_TRUE(refuses(E_DUNGEON::RAID, "t_ui_new_raid_condition_1"));
  user().setRevival(normal, 2);
  EXPECT_FALSE(refuses(E_DUNGEON::RAID, "t_ui_new_raid_condition_1"));

  user().setHighFloor(normal, 9999);
  EXPECT_TRUE(refuses(E_DUNGEON::DEVIL, "t_ui_error_28"));

  user().setEquipHigh(normal, 75);
  EXPECT_TRUE(refuses(E_DUNGEON::ADVENTURE, "t_ui_error_12"));

  // Weapon 76 is the first that counts; 75 was refused just above.
  user().setEquipHigh(normal, 76);
  EXPECT_TRUE(refuses(E_DUNGEON::EXPEDITION, "t_ui_error_45"));
  setTable(E_TABLE::PARAMETER, R"([{"key": "expedition_close", "value_integer": 0}])");
  // Setting the table is not enough: the manager must load it again.
  ParameterManager::getInstance()->setLoad();
  EXPECT_TRUE(refuses(E_DUNGEON::EXPEDITION, "t_ui_error_54"));

  // Comes last, as the account is gone for the rest of the test.
  AccountManager::destroyInstance();
  EXPECT_TRUE(refuses(E_DUNGEON::PRISON, "t_ui_error_1"));
}

TEST_F(DungeonTab, TheExpeditionOpensOnceTheMoleHasJoined) {
  user().setEquipHigh(normal, 76);
  StoryManager::getInstance()->setStoryOpen(30, true);
  enter(E_DUNGEON::EXPEDITION);
  EXPECT_TRUE(find("COMPASS"));
}

TEST_F(DungeonTab, TheGuildOpensWithWeapon76) {
  user().setEquipHigh(normal, 76);
  enter(E_DUNGEON::ADVENTURE);
  EXPECT_TRUE(shows(ui::text("t_ui_advt_tutorial_manager_msg_1")));
}

TEST_F(DungeonTab, LeavingDuringAPrisonRunNeedsAnOk) {
  user().setHighFloor(normal, 10000);
  PrisonManager::getInstance()->setDungeonPlay(true);
  const Scene* before = scene();
  enter(E_DUNGEON::DEVIL);
  tapText("t_ui_cancel");
  // Cancelling must leave the same scene running, not a fresh one like it.
  EXPECT_EQ(scene(), before);

  enter(E_DUNGEON::DEVIL);
  tapText("t_ui_confirm");
  EXPECT_TRUE(dynamic_cast<DevilDom*>(UtilsScene::getRunningLayer()));
}

TEST_F(DungeonTab, TwoQuickTouchesLeadToTheStageOnce) {
  auto* row = add<CellDungeon>(E_PLACE::DEVIL, E_DUNGEON::NORMAL);
  auto* button = find<MenuItem>("DUNGEON_3");
  // The first click may replace the scene and release the row, so this reference keeps it alive
  // for the second.
  const RefPtr<Node> held(row);
  row->onClickMenu(button);
  const HelloWorld* first = HelloWorld::getInstance();
  // No frame passes between the clicks. A second stage would become the running layer instead of
  // the first.
  row->onClickMenu(button);
  run(0.3f);
  ASSERT_TRUE(first);
  EXPECT_EQ(UtilsScene::getRunningLayer(), first);
}

TEST_F(DungeonTab, ThePrisonHasADotForFullHeartsAndAMarkForItsEvent) {
  PrisonManager* prison = PrisonManager::getInstance();
  prison->setHeart(prison->getHeartMax() - 1);
  auto* row = add<CellDungeon>(normal, E_DUNGEON::PRISON);
  EXPECT_EQ(redDots(row), 0);
  prison->setHeart(prison->getHeartMax());
  // Gives the standing row time to refresh and notice the last heart.
  run(1.1f);
  EXPECT_EQ(redDots(row), 1);

  give::event(timedEvent::prison);
  // A new row shows both: one mark for the full hearts and one for the event.
  EXPECT_EQ(redDots(add<CellDungeon>(normal, E_DUNGEON::PRISON)), 2);
}

}  // namespace
