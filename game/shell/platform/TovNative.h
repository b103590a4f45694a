#pragma once

#include <string>
#include <vector>

// What the phone itself does for the game.
class TovNative {
 public:
  // Opens a link in the system's browser. One that begins with "/" is a page of the game server.
  static void OpenUrl(const std::string& url);
  // Opens a draft in the mail program.
  static void SendEmail(const std::string& to, const std::string& subject, const std::string& body);
  static void SendEmail(const std::string& to);
  static void copyString(const std::string& text);
  static void shareString(const std::string& text);

  // "0" when the phone doesn't tell.
  static std::string GetGameVersion();
  // Whether what is made for the given version may be used: it is empty, this one or an older one.
  static bool IsLessThanCurrVersion(const std::string& version);
  static void ShowUpdateAlert(const std::string& title, const std::string& text, const std::string& yes,
                              const std::string& no);

  static std::string GetDeviceID();
  static std::string getDeviceModel();
  static std::string getDeviceSystemVersion();
  static bool IsDeviceiPhoneX() { return false; }
  static void CheckPermission(const std::vector<int>& codes, const std::string& text);
  static bool IsPermission(int code);

  // Shown after the delay, also while the game is closed. A notification replaces the one with the same id.
  static void SendLocalNotification(int id, int seconds, const std::string& title, const std::string& text);
  static void CancelLocalNotification(int id);
  static void SetLocalAlarm();

  // Asks for the id by which ads know this player.
  static void GetAdsID();
  // The answer; tells the game server about a new id.
  static void CBReceiveAdsId(const std::string& id);

  // Makes a link that invites others to the game and tells it one value.
  static void CreateDeepLink(const std::string& key, const std::string& value);
  static void ReceiveDeepLink();
  // The game was opened by such a link; the text is "user_id=…&os=…".
  static void CBReceiveDeepLink(const std::string& text);
};
