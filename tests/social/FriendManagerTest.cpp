/*
 * Checks how the friend manager handles replies that come late, fail or repeat, and how an
 * invitation turns into a friendship. Tests on the fixture below leave requests open and feed each
 * reply by hand, in the order the requests were made. Those on FriendsTest let the server answer,
 * and the last one plays the inviter's and the guest's games in turn.
 */
#include "engine/base/Clock.h"
#include "game/core/net/TovHttpNew.h"
#include "game/shell/platform/DesktopActivity.h"
#include "game/shell/platform/StartOptions.h"
#include "game/shell/platform/TovNative.h"
#include "game/ui/popups/PopupDefault.h"
#include "tests/social/FriendsTest.h"
#include "tests/support/ApplicationTest.h"

namespace {

using testing::ElementsAre;

// The test gives the answers.
class FriendManagerTest : public FriendsTest {
 protected:
  void SetUp() override {
    FriendsTest::SetUp();
    // Without a standing answer a request stays open until reply() answers it, so several can be
    // under way at once.
    http.always = nullptr;
  }
  void reply(const std::string& body) {
    http.answer(body);
    step();
  }
  static std::vector<int> numbers(const Vector<InfoFriend*>& players) {
    std::vector<int> all;
    for (const InfoFriend* player : players) all.push_back(player->getUseridx());
    return all;
  }

  const std::string four =
      R"({"friends_list":[{"useridx":1,"platform":"aos"},{"useridx":2},{"useridx":3},{"useridx":4}]})";
};

TEST_F(FriendManagerTest, FavouritesComeFirstUntilTheyAreDeleted) {
  const auto load = [&] {
    manager().requestFriendInfo(nullptr);
    reply(four);
    return numbers(manager().getFriendList());
  };
  load();
  EXPECT_TRUE(manager().IsFriend(1, "aos"));
  EXPECT_FALSE(manager().IsFriend(1, "ios"));
  // Places count from 0, so players 2 and 4 become favourites. The next load puts them before 1
  // and 3.
  for (const int place : {1, 3}) manager().getFriendList()[place]->setDibson(true);
  EXPECT_THAT(load(), ElementsAre(2, 4, 1, 3));

  manager().requestFriendDelete(nullptr, 2, "");
  reply(R"({"result":1})");
  EXPECT_EQ(manager().getFriendListAmount(), 3);
  manager().requestFriendInfo(nullptr);
  reply("no JSON");
  // The deletion lowered the amount to 3 but left the record in the list, and an unreadable reply
  // changes nothing there.
  EXPECT_EQ(manager().getFriendList().size(), 4u);
  // The server's list still names player 2, but the deletion took his favourite mark, so 4 alone
  // comes first.
  EXPECT_THAT(load(), ElementsAre(4, 1, 2, 3));
}

TEST_F(FriendManagerTest, AReplyActsOnWhatItsOwnRequestNamed) {
  manager().requestWaitInfo(nullptr);
  reply(four);
  // All three go out before the first reply. Result 4 leaves player 2 waiting, while 1, accepted,
  // and 3, declined, leave the list; just player 1 adds to the friends.
  for (const int other : {1, 2, 3}) manager().requestFriendApply(nullptr, other, "aos", other != 3);
  for (const char* body : {R"({"result":1})", R"({"result":4})", R"({"result":7})"}) reply(body);
  EXPECT_THAT(numbers(manager().getFriendWaitList()), ElementsAre(2, 4));
  EXPECT_EQ(manager().getFriendListAmount(), 1);

  for (const E_PET pet : {3, 5}) manager().requestChangeMyPet(nullptr, pet);
  for (const char* body : {R"({"result":1})", R"({"result":2})"}) reply(body);
  EXPECT_EQ(manager().getMyPet(), 3);
}

TEST_F(FriendManagerTest, ARecordKeepsSixPartsAndCountsAWeekAtMost) {
  InfoFriend* player = InfoFriend::create(Json::parse(R"({"weapons":"9","costume":"1,2,3,4,5,6,7"})"));
  // The weapon takes the first place and leaves five for the costume, so 6 and 7 are dropped.
  EXPECT_THAT(player->getCostume(), ElementsAre(9, 1, 2, 3, 4, 5));
  EXPECT_EQ(player->getLoginDay(), -1);
  // Whole days count: 49 hours give 2, and 240 hours would give 10 but stop at 7.
  for (const auto& [hours, days] : {std::pair(23, 0), {49, 2}, {240, 7}}) {
    player->setLoginTime(Clock::seconds() - hours * 3600);
    EXPECT_EQ(player->getLoginDay(), days);
  }
}

TEST_F(FriendsTest, AnInvitationOnTheStageAsksTheInviterAtOnceAndOnce) {
  const int ada = join("Ada");
  beVeteran();
  enterStage();
  for (int opened = 0; opened < 2; ++opened) manager().setInviteFriendId("Ada", "android");
  run(0.2f);
  ASSERT_EQ(http.sentTo("/v1/user/friend/request").size(), 1u);
  const Json sent = http.sentTo("/v1/user/friend/request")[0].fields();
  EXPECT_EQ(sent["_type"].toInt(), 1);
  EXPECT_EQ(sent["_friend_platform"].toText(), "aos");
  EXPECT_EQ(get(ada, "waitList")["friends_list"][0]["useridx"].toInt(), me());
}

TEST_F(FriendsTest, AnInvitationThatNobodyAnsweredIsMadeAgainOnTheNextStage) {
  join("Ada");
  beVeteran();
  enterStage();
  // The server is set aside for one request, so that the invitation meets an error and has to stay
  // pending until the next stage.
  const auto server = std::exchange(http.always, nullptr);
  manager().setInviteFriendId("Ada", "aos");
  reply("", 500);
  http.always = server;
  enterStage();
  EXPECT_EQ(http.sentTo("/v1/user/friend/request").size(), 1u);
  EXPECT_FALSE(manager().isInvitePending());
}

using InvitationTest = ApplicationTest;

TEST_F(InvitationTest, WhoStartsTheGameWithALinkBecomesTheInvitersFriend) {
  TovHttpNew::_strRootUrl = "http://127.0.0.1:40123";
  playFromFirstStart("inviter");
  TovNative::CreateDeepLink("user_id", AccountManager::getInstance()->getUserID());
  // The link and the number below are read while the inviter's game runs; after the launch
  // AccountManager speaks for the guest.
  const std::string link = TovHttpNew::_strRootUrl + "/join/" + AccountManager::getInstance()->getUserID();
  EXPECT_TRUE(UtilsScene::findChild<PopupDefault>());
  picture("link");
  const int inviter = AccountManager::getInstance()->getUserIdx();
  DesktopActivity::openInvitation(StartOptions::read({"--invitation", link}).invitation);
  launch("guest");
  passStoryAndAgreement();
  waitForText("t_ui_friend_msg_29");
  enterFight();
  const int guest = AccountManager::getInstance()->getUserIdx();

  playAgain("inviter");
  FriendManager::getInstance()->requestFriendApply(nullptr, guest, "aos", true);
  step();
  playAgain("guest");
  EXPECT_TRUE(FriendManager::getInstance()->IsFriend(inviter, "aos"));
  EXPECT_EQ(FriendManager::getInstance()->getFriendBonusSpeed(), 0.5f);
}

}  // namespace
