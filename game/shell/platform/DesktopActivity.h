#pragma once

#include <string>

// Stands in for the app's Java side, and answers as a phone whose player is signed in. Ads count as watched,
// the desktop opens addresses and letters and shows notifications, as long as the game runs, and the player
// himself hands invitations on. The game's own ranking and achievements take the place of those of the games
// service; analytics go nowhere.
class DesktopActivity {
 public:
  static void provide();
  // In a friend's link this stands between the address of his game server and his id.
  static constexpr const char* invitationPath = "/join/";
  // The game was started with such a link, and learns of it when the player next signs in.
  static void openInvitation(const std::string& friendsId);
};
