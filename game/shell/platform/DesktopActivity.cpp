/*
 * Fills a table of answers, found by name and signature, for the class that TovActivity calls.
 * Some answers are given at once; others go back through the entry points of NativeEntryPoints,
 * which copy the text and post the rest to the engine. What has to wait, a video or a
 * notification, posts itself anew until the clock has come far enough. The ids are kept in the
 * Store, while the inviter's id and the notifications live only in memory.
 */
#include "game/shell/platform/DesktopActivity.h"

#include <sys/utsname.h>

#include <map>
#include <memory>
#include <random>

#include "engine/app/Engine.h"
#include "engine/base/Clock.h"
#include "engine/platform/Device.h"
#include "engine/platform/Java.h"
#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/core/net/PercentEncoding.h"
#include "game/core/net/TovHttpNew.h"
#include "game/missions/achievements/PopupNormalAchievement.h"
#include "game/shell/ads/ADS_RESULT.h"
#include "game/shell/platform/NativeEntryPoints.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/social/ranking/PopupRanking.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

using Arguments = Java::Arguments;

constexpr const char* gameVersion = "1.0.0";
constexpr int videoMilliseconds = 1500;

// Empty when there is no invitation to tell of. Set by openInvitation and emptied by signIn.
std::string inviter;

// --- Texts for the entry points: here a text object of Java is simply a string.
const JavaFunctions functions = {{},
                                 [](JavaEnvironment*, JavaObject* text, uint8_t*) {
                                   // No copy is made, so the pointer is good only while the
                                   // caller's string lives. That is enough, since the entry points
                                   // copy the text before they return, and it is why the release
                                   // function below has nothing to do.
                                   return reinterpret_cast<const std::string*>(text)->c_str();
                                 },
                                 [](JavaEnvironment*, JavaObject*, const char*) {}};
// The table's other places stay null, so an entry point that is called with this environment may
// use only the two text functions.
JavaEnvironment environment = {&functions};

// Only the pointer changes its type. The string must outlive the call that gets it, and the result
// is understood by the functions above alone.
JavaObject* javaText(std::string& text) {
  return reinterpret_cast<JavaObject*>(&text);
}

// --- What a phone knows by itself.
// Random, and the same ever after.
std::string ownId(const std::string& key) {
  // An empty text counts as not yet made. The first call for a key draws two numbers, writes each
  // as eight hex digits, such as 0000002a and 9f3c0011, and stores the sixteen digits; later calls
  // find them there.
  std::string id = Store::text(key);
  if (!id.empty()) return id;
  std::random_device random;
  id = TovUtils::format("%08x%08x", random(), random());
  Store::setText(key, id);
  return id;
}

// Serves methods of different result types: the empty Value is read as whatever type the caller
// asked for.
Value nothing(const Arguments&) {
  return {};
}

Value yes(const Arguments&) {
  return true;
}

Value no(const Arguments&) {
  return false;
}

Value version(const Arguments&) {
  return gameVersion;
}

Value deviceId(const Arguments&) {
  return ownId("desktop_device");
}

// Joins the names of the system and the processor, for example "Linux x86_64".
Value deviceModel(const Arguments&) {
  utsname system{};
  uname(&system);
  return TovUtils::format("%s %s", system.sysname, system.machine);
}

Value systemVersion(const Arguments&) {
  utsname system{};
  uname(&system);
  return system.release;
}

// --- Answers that come later.
Value signIn(const Arguments&) {
  std::string id = ownId("desktop_player");
  // The entry point copies the id before it returns, so a local string is enough here and below.
  Java_com_tov_iab_TovActivity_NativeGoogleGamePlayerId(&environment, nullptr, javaText(id));
  if (!inviter.empty()) {
    // The exchange empties the inviter while it builds the text, so signing in again doesn't tell
    // of the same invitation twice. For the friend "ab12" the text is "user_id=ab12&os=android".
    // It is posted after the player's id.
    std::string link = "user_id=" + std::exchange(inviter, "") + "&os=android";
    Java_com_tov_iab_TovActivity_NativeReceiveDeepLinkParam(&environment, nullptr, javaText(link));
  }
  return {};
}

Value adsId(const Arguments&) {
  std::string id = ownId("desktop_ads");
  Java_com_tov_iab_TovActivity_NativeAdsId(&environment, nullptr, javaText(id));
  return {};
}

// No store, so no dialog of its own: the game then opens its rating page.
Value review(const Arguments&) {
  Java_com_tov_iab_TovActivity_NativeInAppReviewCB(&environment, nullptr,
                                                   static_cast<int>(TovGooglePlay::RESULT::NOT_SHOWN));
  return {};
}

// Reports at once that the ads are ready, since there is nothing to load.
Value startAds(const Arguments&) {
  Java_com_tov_iab_TovActivity_NativeGoogleAdsInitCB(&environment, nullptr);
  return {};
}

void watchFrom(int64_t start) {
  // A clock that was set back ends the video, which would else last for as long.
  const int64_t watched = Clock::milliseconds() - start;
  // Posts itself with the same start, so the engine goes on working meanwhile. Begun at 10000, it
  // still waits at 11499 and reports the video as watched at 11500.
  if (watched >= 0 && watched < videoMilliseconds) return Engine::post([start] { watchFrom(start); });
  Java_com_tov_iab_TovActivity_NativeGoogleAdsRewardCB(&environment, nullptr,
                                                       static_cast<int>(ADS_RESULT::WATCHED));
}

// Returns at once; the reward comes later through NativeGoogleAdsRewardCB, as it does on a phone.
Value showVideo(const Arguments&) {
  watchFrom(Clock::milliseconds());
  return {};
}

// --- What the desktop does.
std::string encode(const std::string& text) {
  // Every part of a letter and the id in a link go through here, so that a character such as & in
  // a text can't be taken for the start of the next field. The @ is listed because mail addresses
  // contain it.
  return percentEncode(text, "-_.~@", "0123456789ABCDEF");
}

Value openPage(const Arguments& page) {
  Engine::openAddress(TovHttpNew::addressOf(page[0].toText()));
  return {};
}

// The game's own screens take the place of those of the games service.
Value showRanking(const Arguments&) {
  PopupRanking::open();
  return {};
}

Value showAchievements(const Arguments&) {
  showPopup<PopupNormalAchievement>();
  return {};
}

// Answers both forms of SendEmail: with one argument it is only the address, with three also
// subject and body. Any call with more than one argument must therefore bring three.
Value write(const Arguments& letter) {
  std::string address = "mailto:" + encode(letter[0].toText());
  if (letter.size() > 1) {
    address += "?subject=" + encode(letter[1].toText()) + "&body=" + encode(letter[2].toText());
  }
  Engine::openAddress(address);
  return {};
}

Value share(const Arguments& text) {
  // Sharing is a letter without address or subject, in which the player fills in who gets it: the
  // text "hi" becomes "mailto:?subject=&body=hi".
  return write({"", "", text[0]});
}

// The friend plays on this machine too, so the player tells him the link himself.
Value invite(const Arguments& pair) {
  // Takes only the second argument, the id. The link has the form that StartOptions takes apart
  // again after --invitation, so both must use the same invitationPath.
  const std::string link = TovHttpNew::addressOf(DesktopActivity::invitationPath) + encode(pair[1].toText());
  Device::copyText(link);
  // The notice shows the same link that now lies in the clipboard.
  PopupDefault::tell(ui::text("t_ui_friend_invite"), ui::text("t_ui_friend_link", link));
  return {};
}

Value copy(const Arguments& text) {
  Device::copyText(text[0].toText());
  return {};
}

// --- Notifications.
struct Notification {
  std::string title;
  std::string text;
  int64_t time;  // seconds since the epoch
};
// By the numbers that the game gives them. One that is set anew takes the place of the old one.
std::map<int, std::shared_ptr<const Notification>> notifications;

// Holds the notification only weakly while it waits. Once the map drops or replaces it, the lock
// fails and this chain of posts ends without showing anything.
void showWhenDue(const std::weak_ptr<const Notification>& waiting) {
  const auto notification = waiting.lock();
  if (!notification) return;
  if (Clock::seconds() < notification->time) return Engine::post([waiting] { showWhenDue(waiting); });
  Device::notify(notification->title, notification->text);
}

Value notify(const Arguments& it) {
  // The fourth argument is a delay in seconds: 60, asked for at 1000, is due at 1060.
  const Notification notification = {it[1].toText(), it[2].toText(), Clock::seconds() + it[3].toInt()};
  // The assignment frees the old notification with this number, which stops its waiting. The map
  // holds the only lasting reference, so without it the new one would be gone before it is due.
  showWhenDue(notifications[it[0].toInt()] = std::make_shared<const Notification>(notification));
  return {};
}

// A number that isn't there does no harm. For one that still waits, erasing it is all that is
// needed to stop it.
Value forget(const Arguments& notification) {
  notifications.erase(notification[0].toInt());
  return {};
}

const struct {
  const char* name;
  const char* signature;
  Value (*answer)(const Arguments&);
} methods[] = {
    {"SetupGooglePlus", "()V", nothing},
    {"LoginGooglePlus", "()V", signIn},
    {"ReLoginGooglePlus", "()V", signIn},
    {"IsSignedIn", "()Z", yes},
    {"ShowLeaderBoardAll", "()V", showRanking},
    {"ShowLeaderBoard", "(S)V", showRanking},
    {"UpdateLeaderBoardScore", "(SI)V", nothing},
    {"ShowAchievements", "()V", showAchievements},
    {"UnlockAchievement", "(S)V", nothing},
    {"IncrementAchievement", "(SI)V", nothing},
    {"IncrementImmediateAchievement", "(SI)V", nothing},
    {"InAppReview", "()V", review},

    {"initAds", "()V", startAds},
    {"initRewardedAd", "(S)V", nothing},
    {"showRewardedAd", "()V", showVideo},
    {"initInterstitial", "(S)V", nothing},
    {"showInterstitial", "()V", nothing},
    {"initBannerView", "(S)V", nothing},
    {"showBannerView", "()V", nothing},
    {"hideBannerView", "()V", nothing},
    {"initTopBannerView", "(S)V", nothing},
    {"showTopBannerView", "()V", nothing},
    {"hideTopBannerView", "()V", nothing},

    {"InitFirebaseAnalytics", "()V", nothing},
    {"LogEvent", "(SSI)V", nothing},
    {"LogEvent", "(SSS)V", nothing},
    {"InitAppsFlyer", "(S)V", nothing},
    {"AppsFlyerTrackEvent", "(S)V", nothing},
    {"FacebookInit", "()V", nothing},
    {"FacebookLog", "(SSI)V", nothing},
    {"FacebookLog", "(SSS)V", nothing},

    // Nothing was changed from afar, so the values that ship with the game count.
    {"InitRemoteConfig", "()V", nothing},
    {"isRemoteConfigValue", "(S)Z", no},
    {"GetRemoteConfigValueString", "(S)S", nothing},
    {"GetRemoteValueInt", "(S)I", nothing},
    {"GetRemoteValueBool", "(S)Z", nothing},

    {"SendEmail", "(S)V", write},
    {"SendEmail", "(SSS)V", write},
    {"SetLocalAlarm", "()V", nothing},
    {"GetGameVersion", "()S", version},
    {"ShowUpdateAlert", "(SSSS)V", nothing},
    {"CheckPermission", "([IS)V", nothing},
    {"IsPermission", "(I)Z", yes},
    {"getAdsID", "()V", adsId},
    {"getDeviceID", "()S", deviceId},
    {"GetDeviceModel", "()S", deviceModel},
    {"GetOSVersion", "()S", systemVersion},
    {"SendLocalNotifiaction", "(ISSI)V", notify},
    {"deleteNotification", "(I)V", forget},
    {"createDeepLink", "(SS)V", invite},
    {"receiveDeepLink", "()V", nothing},
    {"addClippboard", "(S)V", copy},
    {"showSendIntent", "(S)V", share},
    {"PostFacebook", "(SSS)V", nothing},
    {"OpenFacebookPage", "(S)V", openPage},
};

}  // namespace

// Has to run before the game makes its first call to the Java side; DesktopProgram::open does it
// before the game is launched.
void DesktopActivity::provide() {
  for (const auto& [name, signature, answer] : methods)
    Java::provide("com.tov.iab.TovActivity", name, signature, answer);
}

// Must come before the sign-in that is to tell of it. An empty id means that there is no
// invitation.
void DesktopActivity::openInvitation(const std::string& friendsId) {
  inviter = friendsId;
}
