/*
 * Checks three things that pass between the phone and the game: the version it reports, the
 * advertising id it hands over and the text of an invitation link. Answers and callbacks are
 * played by the test, and the effects are read from the store, the requests and FriendManager.
 */
#include "game/shell/platform/TovNative.h"

#include "engine/store/Store.h"
#include "game/social/friends/FriendManager.h"
#include "tests/support/GameTest.h"

namespace {

class TovNativeTest : public GameTest {};

TEST_F(TovNativeTest, VersionsAreComparedNumberByNumber) {
  EXPECT_EQ(TovNative::GetGameVersion(), "0");
  struct Case {
    const char* game;
    const char* version;
    bool mayBeUsed;
  };
  const Case cases[] = {{"1.2.10", "1.2.3", true}, {"1.2.2", "1.2.3", false},   {"1.9", "1.10", false},
                        {"1.2.3", "1.2.3", true},  {"1.2.3", "", true},         {"2.0", "1.9.9", true},
                        {"1.2.3", "1.2", true},    {"1.2.3", "1.2.3.1", false}, {"0", "1", false}};
  for (const auto& [game, version, mayBeUsed] : cases) {
    java.answers["GetGameVersion"] = game;
    EXPECT_EQ(TovNative::IsLessThanCurrVersion(version), mayBeUsed) << version << " in " << game;
  }
}

TEST_F(TovNativeTest, TheServerIsToldOfANewAdsIdOnce) {
  TovNative::CBReceiveAdsId("");
  EXPECT_EQ(http.open(), 0u);
  TovNative::CBReceiveAdsId("a/b?c");
  // Slash and question mark are escaped, or they would split the path and start the query early.
  EXPECT_TRUE(http.last().url.starts_with("http://localhost/advertisingid/a%2Fb%3Fc?")) << http.last().url;
  // The id is stored only when the request has ended, well or badly.
  EXPECT_EQ(Store::text("ADS_ID"), "");
  // Even a failure isn't repeated.
  http.fail();
  step();
  EXPECT_EQ(Store::text("ADS_ID"), "a/b?c");
  TovNative::CBReceiveAdsId("a/b?c");
  EXPECT_EQ(http.open(), 0u);
}

TEST_F(TovNativeTest, AnInvitationNamesTheFriend) {
  struct Case {
    const char* text;
    const char* id;
    const char* platform;
  };
  // The first user_id wins, and pieces without a key or a value are skipped. The last case also
  // shows that the friend of the case before is forgotten.
  const Case cases[] = {{"user_id=A&os=android&user_id=B", "A", "aos"},
                        {"&&os=ios&user_id=C&broken&=x&other=1", "C", "ios"},
                        {"nonsense", "", ""}};
  for (const auto& [text, id, platform] : cases) {
    TovNative::CBReceiveDeepLink(text);
    EXPECT_EQ(FriendManager::getInstance()->getInviteFriendId(), id) << text;
    EXPECT_EQ(FriendManager::getInstance()->getInvitePlatform(), platform) << text;
  }
}

}  // namespace
