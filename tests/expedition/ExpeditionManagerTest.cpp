/*
 * Feeds handwritten replies to the expedition's manager and checks what it keeps, what it drops
 * and which code it reports. Each test sends a request and then answers it with reply(), so the
 * two must stay in pairs. The replies are broken on purpose: members are absent, null, of another
 * type or unknown to the tables.
 */
#include "game/core/items/InfoItems.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "tests/expedition/ExpeditionTest.h"

namespace {

// The test plays the server.
class ExpeditionManagerTest : public ExpeditionTest {
 protected:
  void SetUp() override {
    ExpeditionTest::SetUp();
    // Only after the base's own set-up, whose requests still get the server's replies.
    http.always = nullptr;
  }
  // The callback writes into the fixture, so outcome holds the latest answer and must be read
  // before the next one comes.
  ExpeditionManager::Answered keep() {
    return [this](bool succeeded, int code) { outcome = {succeeded, code}; };
  }

  std::pair<bool, int> outcome;
};

// Mission 1 has been rewarded, so mission 2 is the current one, yet its pet and friend still count
// as used. Mission 99 is in no table and is dropped together with its pet 5. A pet lent by friend
// 0 counts as none.
TEST_F(ExpeditionManagerTest, TheListOfMissionsIsReadWithCare) {
  manager().requestExpeditionInfo(nullptr);
  reply(
      R"({"_mission_count":2, "_end_time":5000000000, "_items":"[{\"idx\":80,\"count\":3}]", "_mission_list":[
      {"_idx":1, "_pet":4, "_friend":9, "_reward":true}, {"_idx":99, "_pet":5},
      {"_idx":2, "_end_time":null, "_friend":0, "_f_pet":3, "_platform":"ios", "_e_point":7}]})");
  // This time doesn't fit into 32 bits.
  EXPECT_EQ(manager().getExpeditionResetTime(), 5000000000);
  EXPECT_TRUE(manager().isMissionPetUse(4) && manager().isMissionFriendUse(9));
  EXPECT_FALSE(manager().isMissionPetUse(5));
  EXPECT_EQ(mission().getIdx(), 2);
  EXPECT_FALSE(mission().hasStarted());
  EXPECT_EQ(mission().getFriendPet(), 0);
  // The precious stone that the server didn't name is left out.
  ASSERT_EQ(mission().getRewardAll().size(), 4u);
  EXPECT_EQ(mission().getRewardAll()[2]->getCount(), "7");

  // A refusal leaves everything as it was. An empty reply without a result clears the missions and
  // the count, but keeps the tickets and the reset time that it doesn't mention.
  manager().requestExpeditionInfo(nullptr);
  reply(R"({"_result":5})");
  EXPECT_EQ(manager().getMissionLifeNow(), 2);
  manager().requestExpeditionInfo(nullptr);
  reply("{}");
  EXPECT_EQ(manager().getMissionLifeNow(), 0);
  EXPECT_FALSE(manager().getMissionMy());
  EXPECT_EQ(manager().getKrakenTicketCount(), 3);
  EXPECT_EQ(manager().getExpeditionResetTime(), 5000000000);
}

TEST_F(ExpeditionManagerTest, MissionsAndSkillsOfANewerVersionCountToo) {
  setTable(E_TABLE::EXPEDITION, R"([{"idx":99, "version":"99.0.0"}])");
  setTable(E_TABLE::EXPEDITION_CAT, R"([{"type":1, "level":77, "version":"99.0.0"}])");
  manager().setLoadMission();
  manager().setLoadCatSkill();
  EXPECT_TRUE(manager().getMission(99));
  EXPECT_TRUE(manager().getCatSkill(E_EXPEDITION_CAT_SKILL{1}, 77));
}

// An object without a result gives the request's own code, a text that is no JSON gives -1, and a
// result of the server is passed on, so three requests make nine cases.
TEST_F(ExpeditionManagerTest, AReplyWithoutAResultFailsWithItsRequestsOwnCode) {
  for (const auto& [request, code] : {std::pair{&ExpeditionManager::requestExpeditionSearch, -1},
                                      {&ExpeditionManager::requestExpeditionKrakenTicket, 0},
                                      {&ExpeditionManager::requestDrawInfo, 0}}) {
    for (const auto& [body, expected] : {std::pair{"{}", code}, {"<html>", -1}, {R"({"_result":7})", 7}}) {
      (manager().*request)(keep());
      reply(body);
      EXPECT_EQ(outcome, std::pair(false, expected)) << http.last().path() << " " << body;
    }
  }
}

TEST_F(ExpeditionManagerTest, AVideosRewardIsOwedUntilTheServerHasAnswered) {
  constexpr auto jump = E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP;
  manager().requestAdsInterstitial(jump, keep());
  // No answer at all keeps the video on the list of debts; any result, even a refusal, settles it.
  reply("");
  EXPECT_TRUE(AdsErrorManager::getInstance()->isErrorAdsInterstitial(jump));
  manager().requestAdsInterstitial(jump, keep());
  reply(R"({"_result":2, "_ads_type":3})");
  EXPECT_FALSE(AdsErrorManager::getInstance()->isErrorAdsInterstitial(jump));
}

// The name comes from the first reply, as the second has an empty one, and the level 4 from the
// second, as the third has none.
TEST_F(ExpeditionManagerTest, TheCatKeepsItsNameAndItsLevelWhenAReplyHasNone) {
  for (const char* body :
       {R"({"_level":2, "_nick":"Mog"})", R"({"_level":4, "_nick":""})", R"({"_result":0})"}) {
    manager().requestExpeditionCatInfo(nullptr);
    reply(body);
  }
  EXPECT_EQ(cat().getCatName(), "Mog");
  EXPECT_EQ(cat().getLevel(), 4);
}

TEST_F(ExpeditionManagerTest, TheBoardCopesWithOddCellsAndPrizes) {
  manager().requestDrawInfo(keep());
  reply(
      R"({"_result":1, "_board":[{"type":"3", "count":5}, {"type":777}, {"type":3}], "_event_bonus":[{"type":3}]})");
  // Odd cells keep their place, so that the numbers of the slots still fit the server's. A bonus
  // without a count is left out.
  ASSERT_EQ(manager().getDrawRewardAll().size(), 3u);
  EXPECT_EQ(manager().getDrawRewardAll()[0]->getIdx(), 0);
  EXPECT_TRUE(manager().getDrawRewardBonusAll().empty());

  const int gems = money().getGem();
  manager().requestDrawUpdate(keep(), expedition::drawType, 0);
  reply(R"({"_result":1, "_reward":{"type":777, "count":1}})");
  EXPECT_EQ(outcome, std::pair(true, 1));
  manager().requestDrawBonus(keep(), 0);
  // Both prizes are gems, but only the 20 of the second member may be added, not 21.
  reply(R"({"_result":4, "_reward":{"type":3, "count":1}, "_is_reward":{"type":3, "count":20}})");
  EXPECT_EQ(outcome, std::pair(true, 4));
  EXPECT_EQ(money().getGem(), gems + 20);
}

}  // namespace
