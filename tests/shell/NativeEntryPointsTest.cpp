/*
 * Calls the native functions as Java would, on threads that have ended before the test goes on,
 * and checks that their effects show only once step() runs the engine on the test's own thread.
 * Texts pass through a small fake table of Java functions that counts what is taken and given
 * back. Numbers go straight in as arguments.
 */
#include "game/shell/platform/NativeEntryPoints.h"

#include <thread>

#include "game/shell/account/AccountManager.h"
#include "game/shell/ads/TovGoogleRewardAds.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/social/friends/FriendManager.h"
#include "tests/support/GameTest.h"

namespace {

// A text of the Java side, which notices when the game forgets to give it back.
struct Text {
  std::string value;
  int taken = 0;
};

// The count goes down only for the very pointer that was handed out, so giving back a copy's
// address leaves taken at 1 and fails the check in call().
const JavaFunctions functions = {{},
                                 [](JavaEnvironment*, JavaObject* text, uint8_t*) {
                                   auto* it = reinterpret_cast<Text*>(text);
                                   ++it->taken;
                                   return it->value.c_str();
                                 },
                                 [](JavaEnvironment*, JavaObject* text, const char* characters) {
                                   auto* it = reinterpret_cast<Text*>(text);
                                   if (characters == it->value.c_str()) --it->taken;
                                 }};

class NativeEntryPointsTest : public GameTest {
 protected:
  // As Java calls: on a thread of its own, and with a text that is gone right after.
  template <class Function>
  void call(Function function, const std::string& value) {
    std::thread([&] {
      JavaEnvironment environment = {&functions};
      Text text{value};
      function(&environment, nullptr, reinterpret_cast<JavaObject*>(&text));
      EXPECT_EQ(text.taken, 0);
      // Overwritten before the thread ends, so that a kept pointer can't still show the right
      // characters by luck.
      text.value.assign(text.value.size(), '?');
    }).join();
  }
  template <class Function, class... Numbers>
  void callWith(Function function, Numbers... numbers) {
    // These functions get no text, so they must manage with a null environment.
    std::thread([&] { function(nullptr, nullptr, numbers...); }).join();
  }
};

TEST_F(NativeEntryPointsTest, TextsArriveOnTheEngineThread) {
  call(Java_com_tov_iab_TovActivity_NativeGoogleGamePlayerId, "");
  call(Java_com_tov_iab_TovActivity_NativeGoogleGamePlayerId, "player-1");
  call(Java_com_tov_iab_TovActivity_NativeAdsId, "ads-1");
  call(Java_com_tov_iab_TovActivity_NativeReceiveDeepLinkParam, "user_id=kim&os=android");
  // All four calls have returned, yet nothing may have changed before the step.
  EXPECT_EQ(AccountManager::getInstance()->getUserID(), "");
  step();
  EXPECT_EQ(AccountManager::getInstance()->getUserID(), "player-1");
  EXPECT_TRUE(http.last().url.starts_with("http://localhost/advertisingid/ads-1?"));
  EXPECT_EQ(FriendManager::getInstance()->getInviteFriendId(), "kim");
}

TEST_F(NativeEntryPointsTest, ResultsReachTheirCallbacks) {
  std::vector<std::string> heard;
  // Nobody has asked yet.
  callWith(Java_com_tov_iab_TovActivity_NativeInAppReviewCB, 1);
  callWith(Java_com_tov_iab_TovActivity_NativeGoogleAdsInitCB);
  callWith(Java_com_tov_iab_TovActivity_NativeGoogleAdsRewardCB, 0);
  // Runs the three early results while no callback is set. They must vanish: neither "review 1"
  // nor "ad 0" is in the list at the end.
  step();

  TovGooglePlay::InAppReview([&](TovGooglePlay::RESULT result) {
    heard.push_back("review " + std::to_string(static_cast<int>(result)));
  });
  TovGoogleRewardAds::InitAds([&] { heard.push_back("ready"); });
  TovGoogleRewardAds::ShowGoogleRewardedVideo(
      scene(), [&](ADS_RESULT result) { heard.push_back("ad " + std::to_string(static_cast<int>(result))); });
  // A review counts again and again, an ad once.
  for (int i = 0; i < 2; ++i) {
    callWith(Java_com_tov_iab_TovActivity_NativeInAppReviewCB, -1);
    callWith(Java_com_tov_iab_TovActivity_NativeGoogleAdsRewardCB, 2);
  }
  callWith(Java_com_tov_iab_TovActivity_NativeGoogleAdsInitCB);
  EXPECT_TRUE(heard.empty());
  step();
  // Sent were review, ad, review, ad, ready. The order is kept, and the second ad is missing
  // because the first one used up its callback.
  EXPECT_EQ(heard, (std::vector<std::string>{"review -1", "ad 2", "review -1", "ready"}));
}

}  // namespace
