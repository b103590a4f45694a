/*
 * Checks the server's rules for friendships, gifts of points, suggestions and profiles by sending
 * it requests directly, without the game's popups. Players made with join() act through the short
 * helpers of FriendsTest, whose results are compared with the constants of friendRules. State
 * builds up within a test, so the order of its steps matters: requests must be open before a list
 * fills, and daily limits are used up before nextDay() moves the clock. Samples accept a request
 * at once, which makes them quick to befriend in numbers.
 */
#include "engine/base/Clock.h"
#include "game/core/TovUtils.h"
#include "game/social/friends/FriendRules.h"
#include "tests/social/FriendsTest.h"

namespace {

using namespace friendRules;
using testing::ElementsAre;
using testing::HasSubstr;

class FriendServerTest : public FriendsTest {
 protected:
  void nextDay() { setTime(Clock::seconds() + 24 * 60 * 60); }
  void upload(int player, const std::string& id, const std::string& save) {
    post(player, "/save", JsonText::object({{"_userid", id}, {"_savedata", save}}));
  }
  static std::vector<std::string> nicksIn(const Json& list) {
    std::vector<std::string> nicks;
    for (const Json player : list) nicks.push_back(player["nick"].toText());
    return nicks;
  }
};

TEST_F(FriendServerTest, AFriendshipNeedsBothSides) {
  const int ada = join("Ada"), ben = join("Ben");
  EXPECT_EQ(ask(ada, ada), oneself);
  EXPECT_EQ(ask(ada, 999), nobody);
  EXPECT_EQ(answer(ada, ben, true), nobody) << "He hasn't asked";
  EXPECT_EQ(ask(ada, ben), done);
  EXPECT_EQ(ask(ada, ben), asking::askedAlready);
  // An open request isn't yet a friendship, so no points can pass.
  EXPECT_EQ(send(ada, ben), notPossible);
  EXPECT_EQ(answer(ben, ada, false), answering::declined);
  EXPECT_EQ(get(ben, "waitList")["friends_list"].size(), 0u);

  // A declined request leaves nothing behind, so Ada may ask again. Ben's own request then meets
  // hers and makes them friends without an answer, and hers goes from his waiting list.
  EXPECT_EQ(ask(ada, ben), done);
  EXPECT_EQ(ask(ben, ada), done);
  EXPECT_THAT(nicksIn(get(ada, "list")["friends_list"]), ElementsAre("Ben"));
  EXPECT_EQ(get(ben, "waitList")["friends_list"].size(), 0u);
  EXPECT_EQ(ask(ada, ben), friendsAlready);
}

TEST_F(FriendServerTest, FriendsFollowAMovedAccountAndLoseOneThatHasEnded) {
  const int ada = join("Ada"), ben = join("Ben"), cleo = join("Cleo"), dan = join("Dan");
  // Dan is left out of the answers below, so he stays a mere request while the other three become
  // friends with a gift on its way.
  for (const int other : {ada, ben, cleo, dan}) ask(other, me());
  for (const int other : {ada, ben, cleo}) {
    answer(me(), other, true);
    send(other, me());
  }
  // Ada's account takes the place of Ben's.
  upload(ada, "Ada", "{}");
  // The reply carries a _uuid, with which Ben's device then claims the account. The order is
  // fixed, since the second request needs that value.
  const Json issued = post(ada, "/account/transfer", JsonText::object({{"_userid", "Ada"}}));
  post(ben, "/account/transfer/complete",
       JsonText::object({{"_userid", "Ben"}, {"_uuid", issued["_uuid"].toText()}}));
  for (const char* id : {"Cleo", "Dan"})
    post(0, "/v0/user/deleteUserAccount", JsonText::object({{"_userid", id}}));
  // Their devices begin anew.
  for (const char* id : {"Ada", "Cleo", "Dan"}) join(id);

  const Json listed = get(me(), "list")["friends_list"];
  ASSERT_EQ(listed.size(), 1u);
  EXPECT_EQ(listed[0]["useridx"].toInt(), ada);
  EXPECT_EQ(get(me(), "waitList")["friends_list"].size(), 0u);
  EXPECT_EQ(answer(me(), dan, true), nobody);
  EXPECT_EQ(send(me(), ben), notPossible);
  // Cleo's gift ended with her account, while Ada's outlives the move and can still be received.
  EXPECT_EQ(receive(me(), cleo), notPossible);
  EXPECT_EQ(receive(me(), ada), done);
}

TEST_F(FriendServerTest, AFullListTakesNobodyAndOnlyFiveADayLeaveIt) {
  const int ada = join("Ada"), ben = join("Ben"), cleo = join("Cleo"), dan = join("Dan");
  // Both requests must be made before Ada's list is full, as she could neither ask nor be asked
  // afterwards. They serve to test the answers from either side.
  ask(ben, ada);
  ask(ada, cleo);
  const std::vector<int> all = samples();
  for (int i = 0; i < mostFriends; ++i) ASSERT_EQ(ask(ada, all.at(i)), done);
  EXPECT_EQ(ask(ada, dan), asking::ownListFull);
  EXPECT_EQ(ask(dan, ada), asking::otherListFull);
  EXPECT_EQ(answer(ada, ben, true), answering::ownListFull);
  EXPECT_EQ(answer(cleo, ada, true), answering::otherListFull);

  for (int i = 0; i < 5; ++i) EXPECT_EQ(remove(ada, all[i]), done);
  EXPECT_EQ(remove(ada, all[5]), noDeletionLeft);
  // Ben's request outlived the refusal above, so it can be accepted now that five places are free.
  EXPECT_EQ(answer(ada, ben, true), done);
  nextDay();
  EXPECT_EQ(remove(ada, all[5]), done);
}

TEST_F(FriendServerTest, PointsAreLimitedByTheDay) {
  const int ada = join("Ada"), ben = join("Ben");
  const std::vector<int> all = samples();
  for (int i = 0; i < 25; ++i) ask(ada, all.at(i));
  ask(ben, ada);
  answer(ada, ben, true);

  // A sample has nothing to give until it has been sent a gift; it then returns one at once.
  EXPECT_EQ(receive(ada, all[0]), notPossible);
  EXPECT_EQ(send(ada, all[0]), done);
  EXPECT_EQ(receive(ada, all[0]), done);
  remove(ada, all[0]);
  ask(ada, all[0]);
  EXPECT_EQ(send(ada, all[0]), notPossible) << "A new friendship brings no second gift";

  const Json exchanged = post(ada, "/user/friend/point/all");
  // One of the day's 20 gifts was sent above, so 19 are left. Ben is among those served but
  // returns nothing, so 18 samples give 180 points, and with the 10 received before the total is
  // 190.
  EXPECT_EQ(exchanged["send_count"].toInt(), 19);
  EXPECT_EQ(exchanged["total_point"].toInt(), 190);
  EXPECT_EQ(receive(ben, ada), done) << "Real friends are served first";
  EXPECT_EQ(send(ada, all[24]), noSendLeft);
  EXPECT_EQ(post(ada, "/user/friend/point/all")["result"].toInt(), noSendLeft);

  nextDay();
  // Twenty receipts of 10 points raise the total from 190 to 390 and use up the day's limit. Ben's
  // gift then waits for the next day and makes it 400.
  for (int i = 0; i < 20; ++i) ASSERT_EQ(send(ada, all[i]) + receive(ada, all[i]), 2 * done);
  send(ben, ada);
  EXPECT_EQ(receive(ada, ben), noReceiptLeft);
  nextDay();
  EXPECT_EQ(receive(ada, ben), done);
  EXPECT_EQ(get(ada, "list")["total_point"].toInt(), 400);
}

TEST_F(FriendServerTest, WhoHidesIsNotSuggestedButFound) {
  const int wrenna = join("Wren Na");
  // The real player comes before the samples in the suggestions.
  EXPECT_EQ(nicksIn(get(me(), "recommendlist")).at(0), "Wren Na");
  post(wrenna, "/user/friend/recommend/update", JsonText::object({{"_flag", 0}}));
  EXPECT_THAT(nicksIn(get(me(), "recommendlist")), testing::Not(testing::Contains("Wren Na")));
  const auto search = [&](const char* text) {
    return nicksIn(post(me(), "/user/friend/searchName", JsonText::object({{"_nick", text}})));
  };
  // Search ignores case and spaces, and it finds her although she is hidden from the suggestions.
  // An empty text finds nobody.
  EXPECT_THAT(search("wren"), ElementsAre("Wren", "Wren Na"));
  EXPECT_THAT(search("WrenNa"), ElementsAre("Wren Na"));
  EXPECT_THAT(search(""), ElementsAre());
}

TEST_F(FriendServerTest, OthersSeeOfASaveOnlyLooksAndFigures) {
  const int ada = join("Ada");
  const auto profile = [&] { return post(me(), "/user/save/info", JsonText::object({{"_useridx", ada}})); };
  // Before the first upload there is no profile to show, and the result is 0. The default of -1
  // keeps a missing result from passing for it.
  EXPECT_EQ(profile()["_result"].toInt(-1), 0);
  upload(ada, "Ada", R"({"d_high_stage":"77","k_gh":"9","NAS_KEY":"secret"})");
  EXPECT_EQ(profile()["_data"]["d_high_stage"].toText(), "77");
  EXPECT_FALSE(profile()["_data"]["NAS_KEY"]);
  // The ranking's 78 is shown in place of the 77 in the save.
  post(ada, "/dungeonRanking/update", JsonText::object({{"_ranktype", 1}, {"_score", 78}}));
  EXPECT_EQ(profile()["_data"]["d_high_stage"].toText(), "78") << "as the ranking says";
  EXPECT_EQ(get(me(), "recommendlist")[0]["weapons"].toText(), "9");
}

TEST_F(FriendServerTest, SomebodyWithoutANicknameGoesByHisNumberAndNeverByHisId) {
  // Made without join(), which would give the player a nickname.
  const int ada = post(0, "/v3/user/info", JsonText::object({{"_userid", "secret"}}))["_useridx"].toInt();
  upload(ada, "secret", R"({"k_gce":"secret"})");
  const std::string own = std::to_string(me());
  const auto look = [&](const std::string& path) {
    // The raw text of the reply is searched, so the id would be noticed in whatever field it
    // stood.
    EXPECT_THAT(server().answer({"GET", path + own, "useridx=" + own}).body,
                AllOf(HasSubstr("Stranger " + std::to_string(ada)), Not(HasSubstr("secret"))))
        << path;
  };
  look("/user/friend/recommendlist/");
  // The request and its acceptance move the player from the suggestions to the waiting list and on
  // to the friends, so that each list in turn has him in it.
  ask(ada, me());
  look("/user/friend/waitList/");
  answer(me(), ada, true);
  look("/user/friend/list/");
  look("/adventure/info/");
  EXPECT_FALSE(post(me(), "/user/save/info", JsonText::object({{"_useridx", ada}}))["_data"]["k_gce"]);
}

TEST_F(FriendServerTest, APlayerLendsHisMostEvolvedPetUntilHeNamesAnother) {
  const int ada = join("Ada");
  const auto lent = [&] {
    const Json seen = get(me(), "recommendlist")[0];
    // The owner's list and the view of others have to agree on the pet.
    EXPECT_EQ(get(ada, "list")["pet"].toInt(), seen["pet"].toInt());
    return std::pair(seen["pet"].toInt(), seen["f_isAwakening"].toInt());
  };
  EXPECT_EQ(lent(), std::pair(0, 0));
  upload(ada, "Ada", R"({"k_rs":"9,9,0","k_rq":"0,0,0"})");
  // Pets count from 1. The first two are equal at 9 and 0, and the later one is lent.
  EXPECT_EQ(lent(), std::pair(2, 0));
  upload(ada, "Ada", R"({"k_rs":"9,9,9","k_rq":"4,0,1"})");
  // With 9 for all three the second row decides: 4 beats 0 and 1, so pet 1 is lent with 4. Naming
  // pet 3 overrides this and brings that pet's own 1.
  EXPECT_EQ(lent(), std::pair(1, 4));
  post(ada, "/user/friend/pet", JsonText::object({{"_pet", 3}}));
  EXPECT_EQ(lent(), std::pair(3, 1));
}

TEST_F(FriendServerTest, LookingUpAnInviterMakesNoPlayerAndIsNoVisit) {
  const int ada = join("Ada");
  ask(ada, me());
  const auto lastLogin = [&] {
    return get(me(), "waitList")["friends_list"][0]["latest_login_date"].toInt64();
  };
  const int64_t before = lastLogin();
  // A day passes first, as a visit counted by mistake would otherwise leave the same time as
  // before.
  nextDay();
  EXPECT_EQ(post(me(), "/v3/user/info", JsonText::object({{"_userid", "Ada"}}))["_useridx"].toInt(), ada);
  EXPECT_EQ(lastLogin(), before);
  EXPECT_FALSE(post(me(), "/v3/user/info", JsonText::object({{"_userid", "Nobody"}}))["_useridx"]);
}

TEST_F(FriendServerTest, EverySampleHasANameOfHisOwnAndThingsThatExist) {
  std::set<std::string> nicks;
  for (const int idx : samples()) {
    server().with(me(), [&](Call& call) {
      const people::Person person = people::find(call, idx);
      SCOPED_TRACE(person.nick);
      // insert() gives false in second when an earlier sample already has the nickname.
      EXPECT_TRUE(nicks.insert(person.nick).second);
      EXPECT_LE(person.nick.size(), AccountManager::longestNick);
      EXPECT_TRUE(call.tables.row(E_TABLE::WEAPON, TovUtils::toInt(person.weapon)));
      EXPECT_TRUE(person.skin == 0 || call.tables.row(E_TABLE::SKIN_LIST, person.skin));
      for (const Json badge : people::sampleOf(call, idx)["badges"])
        EXPECT_TRUE(call.tables.row(E_TABLE::BADGE, badge.toInt()));
    });
  }
  // The samples' names are taken, so a player who wants one of them doesn't get the result 1.
  EXPECT_NE(post(me(), "/v3/change/name", JsonText::object({{"_name", *nicks.begin()}}))["_result"].toInt(),
            1);
}

}  // namespace
