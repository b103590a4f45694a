#include "engine/widgets/EditBox.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/chat/PopupChat.h"
#include "game/social/ranking/RankingManager.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "tests/support/ApplicationTest.h"

namespace {

// Each player has a device of his name.
class TwoPlayersChatTest : public ApplicationTest {
 protected:
  // Gives his number.
  int beginAs(const std::string& name, int floor) {
    playFromFirstStart(name);
    AccountManager::getInstance()->requestNickChange(name, nullptr);
    UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, floor);
    DataManager::getInstance()->saveAllData();
    DataManager::getInstance()->requestSave();
    run(0.5f);
    return AccountManager::getInstance()->getUserIdx();
  }
  void openChat(E_CHAT_TYPE channel) {
    PopupChat::open(channel);
    run(0.5f);
  }
  void say(E_CHAT_TYPE channel, const std::string& message) {
    run(6);
    openChat(channel);
    press("CHAT_TEXT");
    type(message);
    tap("CHAT_SEND");
    closePopup();
  }
  static int floorRank() {
    return RankingManager::getInstance()
        ->getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE::HIGH_FLOOR)
        ->getRank();
  }
};

TEST_F(TwoPlayersChatTest, TheyChatReportBlockAndPassEachOther) {
  const int ann = beginAs("Ann", 8);
  say(E_CHAT_TYPE::WORLD, "Hello world");
  say(E_CHAT_TYPE::RAID, "To the dragon");
  playAgain("Ann");
  EXPECT_EQ(floorRank(), 30) << "the start has reported her floor";

  const int bob = beginAs("Bob", 9);
  ASSERT_NE(ann, bob);
  tap("RANKING");
  EXPECT_TRUE(shows("Ann"));
  EXPECT_EQ(floorRank(), 30);
  closePopup();
  say(E_CHAT_TYPE::WORLD, "Hello Ann");

  openChat(E_CHAT_TYPE::RAID);
  EXPECT_FALSE(shows("Hello world"));
  pressText("To the dragon");
  run(0.3f);
  tap("CHAT_REPORT");
  tap("REPORT");
  server().with(bob, [&](Call& call) {
    EXPECT_EQ(call.document("reports")["sent"][ann]["message"].toText(), "To the dragon");
  });
  tap("CHAT_BLOCK");
  tap("BLOCK");

  playAgain("Bob");
  openChat(E_CHAT_TYPE::WORLD);
  EXPECT_TRUE(shows("Hello Ann"));
  EXPECT_FALSE(shows("Hello world"));

  playAgain("Ann");
  EXPECT_EQ(floorRank(), 31);
  openChat(E_CHAT_TYPE::WORLD);
  EXPECT_TRUE(shows("Hello Ann"));
  EXPECT_TRUE(shows("Hello world"));
  EXPECT_FALSE(shows("To the dragon"));
}

}  // namespace
