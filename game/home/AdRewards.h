#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/player/Kinds.h"
#include "game/shell/ads/E_ADS_WATCH.h"

class InfoItems;
enum class E_ITEMS;

// What the ad strip and the rooms of the home do alike when they pay for a video.
namespace home {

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
