/*
 * Plays the artifact shop through the game's own requests and checks prices, refusals and what is
 * left in the purse. Each test sets the coins on the server, sends a purchase through ask and
 * reads the fields of the reply.
 */
#include "game/core/net/TovHttpNew.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/GameTest.h"
#include "tests/support/give/Coins.h"

namespace {

class ArtifactsTest : public GameTest {
 protected:
  ArtifactsTest() { readyToPlay(); }

  void setCoins(int coins) { give::costumeCoins(server(), coins); }
  Json ask(const std::string& path, const std::string& field, int value) {
    TovHttpNew request = TovHttpNew::ofPlayer(path);
    request.setData(field, value);
    Json answer;
    // The callback fills the local answer, so step() has to come before the return.
    request.send([&](const ServerReply& reply) { answer = reply.json(); });
    step();
    return answer;
  }
  Json buyDiscount(int generation) { return ask("/artifact/buy", "_gen", generation); }
  Json buyGrade(int grade) { return ask("/artifact/transcendence/buy", "_grade", grade); }
};

TEST_F(ArtifactsTest, EachDiscountCostsWhatTheGameShows) {
  GameData* data = GameData::getInstance();
  for (int generation = 1; generation <= 14; ++generation) {
    SCOPED_TRACE(generation);
    const E_ARTIFACT artifact = data->GetArtifactInfo(6, generation)->idx;
    const auto price = static_cast<int>(data->GetArtifactUpgradeKey(E_PLACE::NORMAL, artifact, 0));
    setCoins(price - 1);
    EXPECT_EQ(buyDiscount(generation)["_result"].toInt(), 0);
    setCoins(price + 1);
    // He starts one coin above the price, so the one left over proves the exact cost.
    EXPECT_EQ(buyDiscount(generation)["_total_count"].toInt(), 1);
  }
  setCoins(9999);
  for (const int generation : {-1, 0, 15}) EXPECT_EQ(buyDiscount(generation)["_result"].toInt(-1), 0);
}

TEST_F(ArtifactsTest, EachGradeIsSoldOnce) {
  setCoins(100000);
  // The fallback -1 keeps a reply without _result from passing for the refusal 0.
  for (const int grade : {-1, 0}) EXPECT_EQ(buyGrade(grade)["_result"].toInt(-1), 0);
  for (int grade = 1; grade <= 30; ++grade) EXPECT_EQ(buyGrade(grade)["_result"].toInt(), 1);
  EXPECT_EQ(buyGrade(31)["_result"].toInt(-1), 0);

  const Json again = buyGrade(1);
  EXPECT_EQ(again["_result"].toInt(), 4);
  // Thirty grades cost 39750 together, so 60250 remain: neither the refusals nor the repeated
  // purchase took a coin.
  EXPECT_EQ(again["_total_count"].toInt(), 100000 - 39750);
  EXPECT_EQ(again["_artifact_info_list"].size(), 30u);
}

}  // namespace
