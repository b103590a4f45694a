#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Stands in for the app's Java side, and answers as a phone whose player is signed in. Ads count as watched,
// and the desktop opens addresses and letters. Leaderboards, achievements and analytics go nowhere.
class DesktopActivity {
 public:
  static void provide();
  // The game was started with a friend's link; it gets the link's query when the player next signs in.
  static void openInvitation(const std::string& query);

  // Nobody shows them; they are kept to be looked at.
  struct Notification {
    int id = 0;
    std::string title;
    std::string text;
    int64_t time = 0;  // seconds since the epoch
  };
  static const std::vector<Notification>& notifications();
};
