/*
 * Walks through the friends popup as a player would, with taps and typed text, and compares what
 * is shown with the requests sent and the server's state. Other players act straight on the
 * server, before the popup opens or between taps. Row buttons carry their place in the list, as in
 * ADD_0, so after a row has gone the same name means the next player. A notice has to be confirmed
 * before the walk goes on.
 */
#include "engine/base/Clock.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/MenuItem.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/missions/badges/BadgeManager.h"
#include "game/missions/daily/InfoServerMission.h"
#include "game/missions/daily/ServerMissionManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/PopupUserReport.h"
#include "game/social/friends/FriendRules.h"
#include "game/social/friends/PopupFriend.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "tests/social/FriendsTest.h"

namespace {

class FriendWalkTest : public FriendsTest {
 protected:
  void openFriends() {
    BadgeManager::getInstance()->setLoad();
    CostumeSkinManager::getInstance()->setLoadSkinList();
    beVeteran();
    enterStage();
    tap("MENU");
    run(0.5f);
    tap("t_ui_menu_friend");
    run(0.5f);
    // A failed ASSERT leaves just this helper; the calling test would go on.
    ASSERT_TRUE(popup<PopupFriend>());
  }
  void confirmNotice(const char* key) {
    EXPECT_TRUE(shows(ui::text(key))) << key;
    tap(findText(ui::text("t_ui_confirm")));
  }
  void search(const std::string& name) {
    tap("EDIT");
    type(name);
    pressEnter();
    run(0.15f);
  }
  bool isEnabled(const std::string& name) { return find<MenuItem>(name)->isEnabled(); }
  static int giftsCounted() {
    constexpr int dailyMission = 12;
    return ServerMissionManager::getInstance()->getServerMissionInfo(dailyMission)->getCurrentCount();
  }
};

TEST_F(FriendWalkTest, TwoPlayersBecomeFriendsExchangePointsAndPart) {
  const int ada = join("Ada"), ben = join("Ben");
  post(ada, "/save",
       JsonText::object({{"_userid", "Ada"}, {"_savedata", R"({"d_high_stage":"4321","k_gh":"20"})"}}));
  openFriends();
  picture("empty");
  // No mail program opens.
  java.answers["createDeepLink"] = {};
  tap("INVITE_BY_LINK");
  const Java::Arguments link = java.last("createDeepLink");
  ASSERT_EQ(link.size(), 2u);
  EXPECT_EQ(link[0].toText() + "=" + link[1].toText(),
            "user_id=" + AccountManager::getInstance()->getUserID());
  tap("POINTS_ALL");
  EXPECT_TRUE(http.sentTo("/user/friend/point/all").empty());
  // Ben asks first and has row 0. Once he is rejected Ada moves up to that row, so ACCEPT_0 is
  // hers.
  ask(ben, me());
  ask(ada, me());
  tap("FRIEND_TAB_2");
  picture("requests");
  tap("REJECT_0");
  confirmNotice("t_ui_friend_msg_33");
  tap("ACCEPT_0");
  confirmNotice("t_ui_friend_msg_9");
  EXPECT_TRUE(shows(ui::text("t_ui_friend_msg_26")));

  // Ada gives her points before the tab is opened, so that RECEIVE_0 has something to fetch.
  EXPECT_EQ(send(ada, me()), friendRules::done);
  tap("FRIEND_TAB_1");
  EXPECT_EQ(text("AMOUNT"), "1 / 30");
  EXPECT_EQ(text("SPEED"), "+0.5%");
  tap("RECEIVE_0");
  EXPECT_EQ(UserInfoMoney::getInstance()->getFriendship(), "10");
  tap("SEND_0");
  EXPECT_FALSE(isEnabled("SEND_0") || isEnabled("RECEIVE_0"));
  // Points were both received and sent, but the mission counts one: the gift sent.
  EXPECT_EQ(giftsCounted(), 1);
  // Ada can take the gift, which shows that the server has it too.
  EXPECT_EQ(receive(ada, me()), friendRules::done);
  runUntil([&] { return shows(ui::text("t_ui_friend_msg_17")); }, 3);

  tap("PROFILE_0");
  EXPECT_TRUE(shows("4321"));
  EXPECT_FALSE(isEnabled("ADD_FRIEND"));
  pressBack();
  run(3);

  tap("DELETE_0");
  // Going back cancels the question, and no deletion is sent until Yes is tapped.
  pressBack();
  EXPECT_TRUE(http.sentTo("/user/friend/delete").empty());
  tap("DELETE_0");
  picture("delete");
  // None of the day's five deletions has been used yet.
  tap(findText("Yes (0/5)"));
  EXPECT_EQ(text("AMOUNT"), "0 / 30");
  EXPECT_EQ(get(ada, "list")["friends_list"].size(), 0u);
}

TEST_F(FriendWalkTest, ALonePlayerFindsFriendsAmongTheSamples) {
  openFriends();
  tap("FRIEND_TAB_2");
  tap("RECOMMENDED");
  picture("suggestions");
  // Each sample that is added leaves the suggestions, so row 0 holds another one every time. Seven
  // friends result.
  for (int added = 0; added < 7; ++added) {
    tap("ADD_0");
    if (added == 0) picture("sent");
    confirmNotice("t_ui_friend_msg_29");
  }
  tap("RECOMMEND_ME");
  EXPECT_TRUE(shows(ui::text("t_ui_friend_msg_34")));
  tap("RECOMMEND_INFO");
  confirmNotice("t_ui_friend_msg_36");

  search("t i");
  // Spaces are taken out before the name is sent.
  EXPECT_EQ(http.sentTo("/user/friend/searchName").at(0).fields()["_nick"].toText(), "ti");
  picture("found");
  tap("FRIEND_TAB_1");
  tap("SEND_1");
  tap("FAVOURITE_3");
  picture("friends");
  // The favourite from row 3 has moved to the front of the manager's list.
  EXPECT_TRUE(manager().getFriendList()[0]->getDibson());
  tap("POINTS_ALL");
  // Seven friends give 10 points each, SEND_1 included. Seven of the day's 20 gifts are spent,
  // which leaves 13.
  EXPECT_EQ(UserInfoMoney::getInstance()->getFriendship(), "70");
  EXPECT_EQ(text("SENDS_LEFT"), ui::text("t_ui_friend_msg_22", 13, 20));
  EXPECT_GE(giftsCounted(), 3);
}

TEST_F(FriendWalkTest, AProfileLeadsToARequestAndToAReport) {
  openFriends();
  tap("FRIEND_TAB_2");
  search("Thistle");
  tap("PROFILE_0");
  run(0.5f);
  picture("profile");
  tap("ADD_FRIEND");
  confirmNotice("t_ui_friend_msg_29");
  // The sample became a friend at the first request, so the second brings another notice.
  tap("ADD_FRIEND");
  confirmNotice("t_ui_friend_msg_5");
  tap("REPORT_PLAYER");
  EXPECT_TRUE(popup<PopupUserReport>());
}

TEST_F(FriendWalkTest, WhoIsAskedFromHisProfileLeavesTheList) {
  const int ada = join("Ada");
  // Without a save the server would have no profile of Ada to show.
  post(ada, "/save", JsonText::object({{"_userid", "Ada"}, {"_savedata", R"({"d_high_stage":"77"})"}}));
  ask(ada, me());
  openFriends();
  const auto askFirst = [&] {
    tap("PROFILE_0");
    run(0.5f);
    tap("ADD_FRIEND");
    confirmNotice("t_ui_friend_msg_29");
    pressBack();
    run(0.5f);
  };
  tap("FRIEND_TAB_2");
  askFirst();
  EXPECT_TRUE(shows(ui::text("t_ui_friend_msg_26"))) << "Two who have asked each other are friends";
  EXPECT_EQ(manager().getFriendListAmount(), 1);
  tap("RECOMMENDED");
  // The reference keeps the record alive after the list has dropped it, as its nickname is still
  // needed below.
  const RefPtr<InfoFriend> asked = manager().getFriendRecommendList().front();
  askFirst();
  EXPECT_FALSE(shows(asked->getNickname()));
}

TEST_F(FriendWalkTest, EachListIsLoadedOnceInHalfAMinute) {
  const auto loads = [&](const std::string& list) {
    return http.sentTo("/user/friend/" + list + "/" + std::to_string(me())).size();
  };
  openFriends();
  for (const char* button : {"FRIEND_TAB_1", "FRIEND_TAB_2", "RECOMMENDED", "REFRESH", "WAITING",
                             "FRIEND_TAB_1", "FRIEND_TAB_2", "REFRESH"})
    tap(button);
  // Opening the popup and eight taps load the friends twice and the other two lists once each.
  EXPECT_THAT((std::vector{loads("list"), loads("waitList"), loads("recommendlist")}),
              testing::ElementsAre(2, 1, 1));
  // Blank text and a word broken up by spaces are both refused in the game: the box is emptied and
  // nothing is sent.
  for (const char* unfit : {"  ", "an id iot"}) {
    search(unfit);
    EXPECT_EQ(find<EditBox>("EDIT")->text(), "");
  }
  EXPECT_TRUE(http.sentTo("/user/friend/searchName").empty());
  setTime(Clock::seconds() + 30);
  // Running for more than a second gives a display that changes by the second time to follow the
  // new clock.
  run(1.1f);
  EXPECT_EQ(text("NEXT_REFRESH"), ui::text("t_ui_friend_info_3"));
  tap("REFRESH");
  EXPECT_EQ(loads("waitList"), 2u);
}

TEST_F(FriendWalkTest, WithAFullListThePlayerCanOnlyDecline) {
  // Ada has to ask while there is still room. The samples then fill the list, and requests beyond
  // its limit are refused without harm to the test.
  ask(join("Ada"), me());
  for (const int sample : samples()) ask(me(), sample);
  openFriends();
  picture("full");
  tap("FRIEND_TAB_2");
  tap("ACCEPT_0");
  confirmNotice("t_ui_friend_msg_3");
  // The game itself sees that the list is full and doesn't trouble the server. Declining needs no
  // room and still works.
  EXPECT_TRUE(http.sentTo("/v1/user/friend/apply").empty());
  tap("REJECT_0");
  confirmNotice("t_ui_friend_msg_33");
}

TEST_F(FriendWalkTest, AFailedRequestIsToldAndAFailedListClosesThePopup) {
  ask(me(), samples().front());
  openFriends();
  // Set after the popup has loaded its list, so that the failures begin with the deletion.
  http.always = [](const HttpDevice::Request&) { return HttpDevice::Reply(); };
  tap("DELETE_0");
  tap(findText("Yes (0/5)"));
  confirmNotice("t_ui_error_30");
  tap("SEND_0");
  // A gift that didn't arrive must not count for the daily mission.
  EXPECT_EQ(giftsCounted(), 0);
  confirmNotice("t_ui_error_2");
  EXPECT_FALSE(popup<PopupFriend>() || PopupLoading::isShow());
}

}  // namespace
