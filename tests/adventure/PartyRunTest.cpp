/*
 * Plays the adventure guild through its windows by tapping named nodes, and checks how parties are
 * sent to stages, skipped forward, claimed and borrowed from friends. A tap on a slot depends on
 * the state of its party: at home it leads to the map, on the way to the popup that shortens the
 * run, and once the run is over it claims. The tests therefore prepare levels and friends, enter
 * the guild, send, and move the clock before they claim. Results are read from shown texts, open
 * popups, the manager and the requests kept in http.
 */
#include "engine/widgets/Button.h"
#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"
#include "game/adventure/map/PopupAdventureFriend.h"
#include "game/adventure/map/PopupAdventureStage.h"
#include "game/adventure/map/PopupAdventureWorldMap.h"
#include "game/adventure/parties/PopupAdventureParty.h"
#include "game/adventure/parties/PopupAdventureTimeReduction.h"
#include "game/adventure/parties/PopupPartyMiniSpec.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/core/UtilsDate.h"
#include "game/player/Stones.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/social/friends/PopupFriend.h"
#include "game/ui/popups/PopupLoading.h"
#include "server/social/People.h"
#include "tests/adventure/HallTest.h"
#include "tests/support/give/Coins.h"

namespace {

// AFailedClaimOrSkipSaysWhyAndClosesTheWindow tells its cases apart by comparing these pointers,
// so a case must name the constant itself and not repeat its text.
constexpr const char *sendPath = "/adventure/UpdateAdventureArea",
                     *claimPath = "/adventure/FinishAdventureArea",
                     *skipPath = "/adventure/SkipAdventureArea";

class PartyRunTest : public HallTest {
 protected:
  // Two parties and the first two areas are open, and the guild may borrow from friends.
  void enterBusyGuild() {
    give::furnitureLevel(mapTable, 5);
    give::furnitureLevel(beds, 4);
    enterGuildOfLevel(9);
  }
  // Every seventh sample player, from the beginner to the veteran.
  void befriend(int count) {
    server().with(AccountManager::getInstance()->getUserIdx(), [count](Call& call) {
      auto& friends = call.document("friends")["friends"].list();
      std::vector<int> samples = people::all(call);
      std::erase_if(samples, std::not_fn(people::isSample));
      // With five friends this asks for the samples 0, 7, 14, 21 and 28, and at() throws if there
      // are fewer than 29.
      for (int i = 0; i < count; ++i) friends.emplace_back() = samples.at(7 * i);
    });
  }
  // From the map on.
  void chooseStage(int area, int stage) {
    tap("AREA_" + std::to_string(area));
    tap("STAGE_" + std::to_string(stage));
  }
  // Needs a party at home: with a run on its way or finished the same slot would not open the map.
  void send(int party, int area, int stage) {
    tap("SLOT_" + std::to_string(party));
    chooseStage(area, stage);
  }
  // Until so many seconds after the run on that stage has come to its end.
  void waitFor(int area, int stage, int secondsAfter = 1) {
    // The end is read at the time of the call, so what a skip has taken off is not waited for.
    // With 0 the clock stands on the end itself, where a run does not yet count as finished.
    setTime(manager().getInfoStage(area, stage)->getEndTime() + secondsAfter);
    run(1);
  }
  // Whether a text below the node of that name says this.
  bool says(const std::string& name, const std::string& text) const { return holds(find(name), text); }
  bool isOfSlot(int party, const std::string& captionKey) const {
    return says("SLOT_" + std::to_string(party), ui::text(captionKey));
  }
  static int coins() { return std::stoi(UserInfoMoney::getInstance()->getCostumeCoin()); }
  static int cores(int kind) { return AdventureRelicManager::getInstance()->getInfoCore(kind)->getCount(); }

 private:
  // Searches the node and then all below it for a label with exactly this text. A null node, as
  // from a name that is not found, gives false.
  static bool holds(const Node* node, const std::string& text) {
    const auto* label = dynamic_cast<const CText*>(node);
    if (label && label->getString() == text) return true;
    return node &&
           std::ranges::any_of(node->children(), [&](const Node* child) { return holds(child, text); });
  }
};

TEST_F(PartyRunTest, WalkSendsSkipsAndClaims) {
  give::costumeCoins(server(), 100);
  manager().getInfoParty(1)->getMember(1)->setCurrentLv(10);
  enterBusyGuild();
  picture("slots");
  const int tickets = manager().getTicket();

  tap("PARTY_1");
  picture("summary");
  tap("PARTY_PLATE");
  EXPECT_TRUE(popup<PopupPartyMiniSpec>() && !popup<PopupAdventureParty>());
  tap("CLOSE");

  tap("SLOT_1");
  run(2);
  picture("map");
  tap("AREA_1");
  // The wagon saves 15% of two hours.
  EXPECT_TRUE(says("STAGE_3", "01:42:00"));
  EXPECT_FALSE(find("STAGE_0"));
  tap("STAGE_3");
  EXPECT_FALSE(popup<PopupAdventureStage>() || popup<PopupAdventureWorldMap>());
  EXPECT_EQ(manager().getTicket(), tickets - 1);
  EXPECT_TRUE(isOfSlot(1, "t_ui_advt_launch_ing_bt"));

  tap("SLOT_1");
  picture("skip");
  tap("SKIP");
  EXPECT_EQ(coins(), 95);
  // One press takes off 30 minutes for 5 coins: 102 minutes become 72. The 3 seconds allow for the
  // time that passes during the taps.
  EXPECT_NEAR(manager().getInfoParty(1)->getEndTime() - UtilsDate::getTime(), 72 * 60, 3);
  // This run is still on its way at the end, when the tab of area 2 has to show it.
  send(2, 2, 1);
  tap("SLOT_1");
  // From one step LESS goes round to the most that is useful: 72 minutes need three steps of 30,
  // so 15 coins go and 80 of 95 are left.
  tap("LESS");
  tap("SKIP");
  EXPECT_EQ(coins(), 80);
  EXPECT_TRUE(isOfSlot(1, "t_ui_advt_launch_reward_bt"));
  picture("away");

  tap("SLOT_1");
  EXPECT_GE(cores(1), 40);
  EXPECT_TRUE(isOfSlot(1, "t_ui_advt_launch_ready_bt"));
  run(4);
  tap("SLOT_1");
  picture("markers");
  tap("AREA_1");
  tap("STAGE_3");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_worldmap_error_title_3")));
  run(3);
  tap("AREA_TAB_3");
  tap("AREA_TAB_2");
  EXPECT_TRUE(says("STAGE_1", ui::text("t_ui_advt_launch_ing_bt")));
  picture("stages");
}

TEST_F(PartyRunTest, AStoneThatHeHasInFullSaysSoBeforeThePartyLeaves) {
  enterBusyGuild();
  UserInfo::getInstance()->setEnchantStoneCount(stone::bought, stone::gold, stone::limit(stone::gold), false);
  tap("SLOT_1");
  // The map does not mention the full stone; the list of the area's stages does, while the party
  // is still at home.
  EXPECT_FALSE(shows(ui::text("t_ui_max")));
  tap("AREA_1");
  EXPECT_TRUE(shows(ui::text("t_ui_max")));
  picture("full");
}

TEST_F(PartyRunTest, ASlotKnowsOfItsPartyThoughNoAnswerCame) {
  enterBusyGuild();
  lose(Loss::REPLY, sendPath);
  send(1, 1, 3);
  closePopup();
  EXPECT_TRUE(isOfSlot(1, "t_ui_advt_launch_ing_bt"));
}

TEST_F(PartyRunTest, WalkBorrowsAFriendsParty) {
  befriend(5);
  enterBusyGuild();
  EXPECT_TRUE(says("SLOT_FRIEND", "3/3"));
  tap("SLOT_FRIEND");
  tap("FRIEND_2");
  EXPECT_TRUE(shows("Lv.12 Quill"));
  EXPECT_TRUE(shows("- " + ui::text("t_ui_advt_property_type_reduction_3") + " 6.0%"));
  picture("map");
  tap("CLOSE");
  EXPECT_TRUE(popup<PopupAdventureFriend>());
  tap("FRIEND_2");
  chooseStage(1, 1);
  EXPECT_FALSE(popup<PopupAdventureFriend>() || popup<PopupAdventureWorldMap>());
  // The nodes count friends from 1 and the list from 0, so FRIEND_2 is entry 1, and its user index
  // must go out with the request.
  EXPECT_EQ(http.sentTo(sendPath).back().fields()["_f_useridx"].toInt(),
            manager().getListFriend()[1]->getUseridx());
  EXPECT_NEAR(manager().getInfoStage(1, 1)->getEndTime() - UtilsDate::getTime(), 30 * 60 * 0.94, 3);
  // Half of 25 cores.
  EXPECT_TRUE(shows("12"));
  picture("away");

  waitFor(1, 1);
  tap("SLOT_1");
  chooseStage(1, 1);
  EXPECT_TRUE(shows(ui::text("t_ui_advt_worldmap_error_title_4")));
  picture("party_is_back");
  run(3);
  for (int window = 0; window < 2; ++window) tap("CLOSE");
  tap("SLOT_FRIEND");
  EXPECT_GE(cores(1), 12);
  EXPECT_TRUE(says("SLOT_FRIEND", "2/3"));
  run(4);
  tap("SLOT_FRIEND");
  picture("list");
  // This friend has helped already, so his entry opens no map a second time, even with two helps
  // left.
  tap("FRIEND_2");
  EXPECT_FALSE(popup<PopupAdventureWorldMap>());
  tap("ADD_FRIEND");
  EXPECT_TRUE(popup<PopupFriend>() && popup<PopupAdventureFriend>());
}

TEST_F(PartyRunTest, AFriendsNameStandsAsHeHasWrittenIt) {
  befriend(1);
  enterBusyGuild();
  // The entry exists once the guild has been entered, and the name must be in place before the tap
  // builds the texts. It looks like markup but has to appear letter for letter.
  manager().getListFriend()[0]->setNickName("{#red:Mo}");
  tap("SLOT_FRIEND");
  EXPECT_TRUE(shows("Lv.02 {#red:Mo}"));
  tap("FRIEND_1");
  EXPECT_TRUE(shows("Lv.02 {#red:Mo}"));
}

TEST_F(PartyRunTest, FriendsHelpFromALevelOnAndThreeTimesADay) {
  // One friend more than the day allows, so that the last refusal comes from the count of helps
  // and not from a lack of friends.
  befriend(4);
  give::furnitureLevel(mapTable, 1);
  enterGuildOfLevel(4);
  tap("SLOT_FRIEND");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_arror_6", 5)));
  tap("CLOSE");

  enterGuildOfLevel(5);
  for (const int run : {1, 2, 3}) {
    tap("SLOT_FRIEND");
    tap("FRIEND_" + std::to_string(run));
    chooseStage(1, run);
    waitFor(1, run);
    tap("SLOT_FRIEND");
    while (find("UNDERSTOOD")) tap("UNDERSTOOD");
  }
  tap("SLOT_FRIEND");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_friend_complete_1")));
}

TEST_F(PartyRunTest, ARunEndsASecondAfterItsClockShowsZero) {
  enterBusyGuild();
  send(1, 1, 1);
  tap("SLOT_1");
  waitFor(1, 1, 0);
  EXPECT_FALSE(popup<PopupAdventureTimeReduction>());
  EXPECT_TRUE(says("SLOT_1", "00:00:00"));
  run(1);
  EXPECT_TRUE(isOfSlot(1, "t_ui_advt_launch_reward_bt"));
}

TEST_F(PartyRunTest, NoPartyLeavesWithoutATicketOrABed) {
  enterBusyGuild();
  tap("SLOT_3");
  tap("PARTY_3");
  EXPECT_FALSE(popup<PopupAdventureWorldMap>() || popup<PopupPartyMiniSpec>());

  manager().setTicket(0);
  guild::announceInspection(guild::code::inspectionSoon);
  EXPECT_FALSE(find("GLOW"));
  tap("SLOT_1");
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_worldmap_error_mag_1")));
}

TEST_F(PartyRunTest, ALockedPlaceLeadsToTheMapTable) {
  beRich();
  // Level 2 leaves stage 5 of area 1 locked until 3 and area 2 until 4. Each call of upgrade buys
  // a single level, so the two have to come in this order.
  give::furnitureLevel(mapTable, 2);
  enterGuildOfLevel(9);
  const auto upgrade = [this](int levelAsked) {
    EXPECT_TRUE(shows(ui::text("t_ui_advt_worldmap_error_title_2", levelAsked)));
    tap(findText(ui::text("t_ui_advt_bt_1")));
    tap("BUY_LEVEL");
    run(2);
    tap(Vec2(375, 667));
    tap("CLOSE");
    run(0.3f);
    // ASSERT_FALSE leaves just the lambda, not the test, which goes on after a failure here.
    ASSERT_FALSE(popup<PopupAdventureFurnitureUpgrade>());
  };
  tap("SLOT_1");
  chooseStage(1, 5);
  upgrade(3);
  EXPECT_TRUE(says("STAGE_5", ui::text("t_ui_advt_launch_ready_bt")));
  tap("CLOSE");
  tap("AREA_2");
  upgrade(4);
  tap("AREA_2");
  EXPECT_TRUE(popup<PopupAdventureStage>());
}

TEST_F(PartyRunTest, TheArrowsGoRoundWhatTimeAndCoinsAllow) {
  enterBusyGuild();
  send(1, 1, 3);
  run(2);
  // A step costs 5 coins, and this run has room for four. LESS goes round from one step to the
  // highest that coins and time allow, 20 with 100 coins but 10 with 14; MORE beyond the highest
  // returns to 5. With 4 coins no step can be paid, and the price stays 0.
  const struct {
    int coins;
    std::vector<const char*> presses;
    const char* price;
  } cases[] = {{100, {"LESS"}, "20"}, {100, {"LESS", "MORE"}, "5"}, {100, {"MORE", "MORE"}, "15"},
               {14, {"LESS"}, "10"},  {9, {"MORE"}, "5"},           {4, {}, "0"},
               {4, {"MORE"}, "0"}};
  for (const auto& c : cases) {
    give::costumeCoins(server(), c.coins);
    tap("SLOT_1");
    for (const char* arrow : c.presses) tap(arrow);
    EXPECT_EQ(text("PRICE"), c.price) << c.coins;
    tap("CLOSE");
  }
}

TEST_F(PartyRunTest, ASkipsAnswerReachesTheSlotsThoughItsPopupHasClosed) {
  enterBusyGuild();
  send(1, 1, 1);
  tap("SLOT_1");
  // Nothing answers by itself from here on, so the reply to the skip can be held back until its
  // popup is gone.
  http.always = nullptr;
  tap("SKIP");
  const size_t skip = http.requests.size() - 1;
  waitFor(1, 1);
  ASSERT_FALSE(popup<PopupAdventureTimeReduction>());
  http.answer(skip, R"({"_result":4})");
  run(0.2f);
  EXPECT_FALSE(popup<PopupAdventureGuild>() || PopupLoading::isShow());
  EXPECT_TRUE(confirms(ui::text("t_ui_error_31")));
}

TEST_F(PartyRunTest, ThePopupOfASkipClosesWithItsParty) {
  enterBusyGuild();
  send(2, 1, 1);
  tap("SLOT_2");
  give::parties(1);
  run(0.5f);
  EXPECT_FALSE(popup<PopupAdventureTimeReduction>());
  EXPECT_TRUE(confirms(ui::text("t_ui_error_30")));
}

TEST_F(PartyRunTest, AFailedClaimOrSkipSaysWhyAndClosesTheWindow) {
  enterBusyGuild();
  send(1, 1, 1);
  send(2, 1, 3);
  // Stage 1 ends first, so slot 1 is ready to claim while party 2 on stage 3 can still be skipped.
  // The failing answers change neither, so the same slots serve case after case.
  waitFor(1, 1);
  const struct {
    const char* path;
    int result;
    const char* notice;
  } cases[] = {{claimPath, 4, "t_ui_advt_error_5"}, {claimPath, 7, "t_ui_advt_error_2"},
               {claimPath, 3, "t_ui_error_30"},     {skipPath, 4, "t_ui_error_31"},
               {skipPath, 7, "t_ui_advt_error_2"},  {claimPath, 8, nullptr}};
  for (const auto& c : cases) {
    answer(c.path, JsonText::object({{"_result", c.result}}).text());
    tap(c.path == claimPath ? "SLOT_1" : "SLOT_2");
    if (c.path == skipPath) tap("SKIP");
    EXPECT_EQ(!popup<PopupAdventureGuild>(), c.notice != nullptr) << c.path << c.result;
    // Code 8 brings no notice and leaves the guild open; it stands last, as the loop then does not
    // enter the guild again.
    if (!c.notice) continue;
    EXPECT_TRUE(confirms(ui::text(c.notice))) << c.path << c.result;
    enterGuild();
  }
}

TEST_F(PartyRunTest, AFailedSendClosesTheMapAndAnInspectionTheWindowToo) {
  enterBusyGuild();
  answer(sendPath, R"({"_result":4})");
  send(1, 1, 1);
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_error_4")));
  EXPECT_TRUE(popup<PopupAdventureGuild>() && !popup<PopupAdventureWorldMap>());

  answer(sendPath, R"({"_result":7})");
  send(1, 1, 1);
  // Code 7 brings two notices, one after the other, and takes down all three windows.
  EXPECT_TRUE(confirms(ui::text("t_ui_new_raid_error_1")));
  EXPECT_TRUE(confirms(ui::text("t_ui_advt_error_2")));
  EXPECT_FALSE(popup<PopupAdventureGuild>() || popup<PopupAdventureWorldMap>() ||
               popup<PopupAdventureStage>());
}

TEST_F(PartyRunTest, TheTutorialLeavesNoWayButToSendAndClaim) {
  enterGuild();
  tap("UNDERSTOOD");
  tap("SLOT_1");
  tap("CLOSE");
  tap("PARTY_PLATE");
  tap("AREA_2");
  EXPECT_TRUE(shows(ui::text("t_ui_advt_error_7")));
  EXPECT_FALSE(popup<PopupDefault>() || popup<PopupAdventureParty>());
  tap("AREA_1");
  tap("CLOSE");
  picture("stages");
  tap("STAGE_0");
  EXPECT_EQ(manager().getTutorialStep(), 2);
  tap("SLOT_1");
  EXPECT_FALSE(popup<PopupAdventureTimeReduction>());

  waitFor(1, 0);
  // This answer is no JSON, yet the tutorial must reach step 3 and the loading sign must go.
  answer(claimPath, "<html>");
  tap("SLOT_1");
  run(0.5f);
  EXPECT_EQ(manager().getTutorialStep(), 3);
  EXPECT_FALSE(PopupLoading::isShow());
}

}  // namespace
