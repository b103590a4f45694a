/*
 * Plays the ways that lead from the devil domain to its neighbours: the prison, the guild and its
 * shops, the friends, the book. The tests come into the domain through enterDomain(), directly or
 * by way of enter(), which also picks a dungeon from the list. The player's state lies in
 * singletons, so a floor, a weapon or a guild level is set before the domain is entered. After
 * that the tests tap as a player would, let time pass with run() and read the result from popups,
 * the scene and the managers.
 */
#include "engine/widgets/MenuItem.h"
#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/prison/LeavePrison.h"
#include "game/prison/PopupPrison.h"
#include "game/prison/PrisonManager.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/relics/PopupAdventureRelicDefault.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/social/friends/FriendManager.h"
#include "game/social/friends/PopupFriend.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/devil/DevilTest.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Expedition.h"

namespace {

// The prison, the guild, the friends and the book, entered from the devil domain.
class DevilNeighboursTest : public DevilTest {
 protected:
  void enter(const std::string& dungeon) {
    enterDomain();
    tap("DUNGEON_INPUT");
    tap(dungeon);
    run(0.5f);
  }
  void minimiseARun() {
    // Other popups may lie over the prison. They are closed one by one until both look-ups find
    // the same popup, or until none is left and both give null.
    enter("DUNGEON_2");
    while (popup<DelegatePopup>() != popup<PopupPrison>()) closePopup();
    for (const char* button : {"ENTER_PRISON", "START_RUNS", "MINIMIZE"}) tap(button);
    run(3);
    // A failed ASSERT leaves just this helper; the test that called it goes on.
    ASSERT_TRUE(isInPrison());
  }
  void enterGuild() {
    user().setEquipHigh(E_PLACE::NORMAL, 76);
    give::guildLevel(server(), 5);
    give::finishedGuildTutorial();
    enter("DUNGEON_6");
    ASSERT_TRUE(popup<PopupAdventureGuild>());
  }
  // Presses the way to an area in the explanation of a currency.
  void follow(E_ITEMS currency, E_AREA_MOVE area) {
    showPopup<PopupCurrencyDetail>(currency);
    run(0.3f);
    // The tag holds the number of the area. The cast keeps out nodes that are no menu items but
    // carry the same number.
    tap(below(popup<PopupCurrencyDetail>(), [area](Node* node) {
      return dynamic_cast<MenuItem*>(node) && node->tag() == static_cast<int>(area);
    }));
    run(0.3f);
  }
};

TEST_F(DevilNeighboursTest, BothFightsGoOnBesideEachOther) {
  beMighty();
  minimiseARun();
  const int floor = user().getFloor(devil);
  run(8);
  picture("minimised");
  runUntil([] { return PrisonManager::getInstance()->getDungeonCount() == 1; });
  // The floor was read when the run was already minimised, so a rise shows that the domain's own
  // fight went on beside it. The normal floor has to stay at the 10000 that SetUp() passes to
  // beVeteran().
  EXPECT_GT(user().getFloor(devil), floor);
  EXPECT_EQ(user().getFloor(E_PLACE::NORMAL), 10000);
}

TEST_F(DevilNeighboursTest, EveryWayOutAsksBeforeItEndsARunInThePrison) {
  const std::function<void()> ways[] = {[this] { tap("DUNGEON_3"); },
                                        [this] { follow(E_ITEMS::GEM, E_AREA_MOVE::NORMAL); }};
  for (const auto& leave : ways) {
    // Confirming ends the run and changes to the stage, so each way needs a new run. The question
    // is first answered with cancel, which must keep the run, and then with confirm.
    minimiseARun();
    leave();
    picture("question");
    ASSERT_TRUE(shows(ui::text("t_ui_prison_close_check")));
    tapText("t_ui_cancel");
    EXPECT_TRUE(isInPrison());
    leave();
    tapText("t_ui_confirm");
    run(0.5f);
    EXPECT_EQ(scene()->tag(), UtilsScene::STAGE);
    EXPECT_FALSE(isInPrison());
  }
}

TEST_F(DevilNeighboursTest, ARevivalAsksAndEndsTheRun) {
  user().setFloor(devil, 500, true);
  minimiseARun();
  tap("PRESTIGE");
  run(0.5f);
  ASSERT_FALSE(popup<PopupPrison>()) << "the small window covers the button";
  picture("revive");
  tap("REVIVE_0");
  tapText("t_ui_confirm");
  tap("YES");
  run(1);
  EXPECT_EQ(user().getRevival(devil), 2);
  EXPECT_FALSE(isInPrison());
}

TEST_F(DevilNeighboursTest, TheWaysToTheGuildAndItsShopLeadThere) {
  enterDomain();
  // Nothing that enterGuild() gives has been given yet, so this move has to end in a message.
  domain().move(E_AREA_MOVE::ADVENTURE);
  EXPECT_TRUE(shows(ui::text("t_ui_error_12")));

  enterGuild();
  picture("guild");
  tap("CLOSE");
  follow(E_ITEMS::MINERAL_1, E_AREA_MOVE::ADVENTURE);
  EXPECT_TRUE(popup<PopupAdventureGuild>());

  const auto openShopOf = [this](E_ITEMS item) {
    showPopup<PopupCurrencyDetail>(item);
    run(0.3f);
    // The search stays below the explanation, because the domain has a button called SHOP as well.
    tap(below(popup<PopupCurrencyDetail>(), [](Node* node) { return node->name() == "SHOP"; }));
    run(0.5f);
  };
  openShopOf(E_ITEMS::ADVENTURE_TICKET);
  picture("shop");
  EXPECT_TRUE(popup<PopupAdventureRelicDefault>());
  openShopOf(E_ITEMS::DRAGON_BALL);
  EXPECT_TRUE(popup<PopupRaidShopDefault>());
}

TEST_F(DevilNeighboursTest, AGuildThatIsLeftForTheMainStageGivesTheCounterOfTheAdsBack) {
  AdsErrorManager* ads = AdsErrorManager::getInstance();
  ads->setAdsCooldown(40, true);
  enterGuild();
  follow(E_ITEMS::GEM, E_AREA_MOVE::NORMAL);
  run(0.5f);
  EXPECT_EQ(scene()->tag(), UtilsScene::STAGE);
  EXPECT_FALSE(AdventureManager::getInstance()->isAdventurePopupShow());
  // A node has one parent at a time. After the way out the counter must hang in the running scene,
  // not in a guild popup that is gone.
  EXPECT_EQ(ads->getUiAdsCooldown()->parent(), scene());
}

TEST_F(DevilNeighboursTest, InvitationsAreLookedUpAndTheFriendsOpen) {
  FriendManager::getInstance()->setInviteFriendId("Ada", "android");
  // Counted from here, as earlier requests of this kind may be in the list. One id waits before
  // the domain is entered, the other arrives while it runs, and each must cause one more request.
  const size_t lookUps = http.sentTo("/v3/user/info").size();
  enterDomain();
  EXPECT_EQ(http.sentTo("/v3/user/info").size(), lookUps + 1);
  FriendManager::getInstance()->setInviteFriendId("Ben", "android");
  run(0.3f);
  EXPECT_EQ(http.sentTo("/v3/user/info").size(), lookUps + 2);

  BaseGameScene::hidePopupAll();
  tap("MENU");
  run(0.5f);
  openFromMenu(MenuPopup::FRIEND);
  run(0.5f);
  picture("friends");
  EXPECT_TRUE(popup<PopupFriend>());
}

TEST_F(DevilNeighboursTest, TheBookOpensFromTheMenuAndASynthesisRunsOn) {
  enterDomain();
  // Begun inside the domain, so its 3 seconds have to pass there; the 3.5 seconds that follow
  // outlast them.
  const InfoLootSyntheticSlot* synthesis = give::runningSynthesis(3);
  run(3.5f);
  EXPECT_TRUE(synthesis->isFinished());
  tap("MENU");
  run(0.5f);
  picture("menu");
  openFromMenu(MenuPopup::COLLECTION);
  run(0.5f);
  EXPECT_TRUE(popup<PopupTamrinDexDefault>());
}

}  // namespace
