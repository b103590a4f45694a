#pragma once

#include <functional>
#include <string>

#include "engine/base/Vector.h"
#include "game/player/Kinds.h"
#include "game/shell/ads/E_ADS_WATCH.h"

class InfoItems;
class Node;
enum class E_ITEMS;

// What the ad strip and the rooms of the home do alike when they pay for a video.
namespace home {

// Whether the wait between two videos keeps the player from the next one.
bool waitsForAds();
// Offers a video with a picture and a count, and pays when it was watched. A player without ads is paid
// without being asked. The slot is the video's name in the analytics.
void offerAd(Node* screen, const std::string& slot, E_ADS_WATCH picture, const std::string& count,
             const std::function<void()>& reward);

// So many times the normal world's gold for a video, with the costume that makes it more.
std::string adGold(int times);

// These two add to what the player has, and to the items that he will be shown.
void grant(Vector<InfoItems*>& shown, E_ITEMS item, const std::string& count);
void grantMineral(Vector<InfoItems*>& shown, E_MINERAL mineral, int count);
// For the player's statistics.
void countMineralAd();

// After every video: some shoes add time to the buffs, the items are shown, and the missions count it.
void finishAd(const Vector<InfoItems*>& shown);

}  // namespace home
