#pragma once

#include <functional>
#include <string>

class Node;
enum class E_ADS_WATCH : int;

// What usually belongs to a rewarded ad. A slot is the name of what it pays for, such as "mailbox".
class TovRewardAdsManager {
 public:
  // Whether the wait between two videos keeps the player from the next one.
  static bool isWaiting();
  // The same for a press on an ad's button: a player who has to wait is told so.
  static bool mustWait();
  // Offers a video with a picture and a count, and plays it when the player wants it. One without ads is paid
  // without being asked.
  static void offerRewardedAd(Node* screen, const std::string& slot, E_ADS_WATCH picture,
                              const std::string& count, const std::function<void()>& reward);
  // Shows a video and grants the reward when it was watched; who bought the ads away gets it at once. Does
  // nothing once the screen is gone. When it fails, the player is told so, and then the screen. An offer that
  // is always there asks mustWait before.
  static void playRewardedAd(Node* screen, const std::string& slot, std::function<void()> reward,
                             std::function<void()> failure = nullptr);
  // Plays an ad like playRewardedAd, but doesn't tell the player of a failure.
  static void playRewardedAdQuietly(Node* screen, const std::string& slot, std::function<void()> reward,
                                    std::function<void()> failure = nullptr);
  // Counts an ad that was watched, or left out by a player without ads.
  static void setHistoryData(const std::string& slot, bool adsFree);
};
