/*
 * Keeps the rules of the home's rooms: what a video pays, how many a level takes, when a room is
 * locked, and the boost that the rooms share. A Room holds nothing but its number and reads its
 * state from UserInfo at each call, so copies kept in callbacks stay up to date. A video goes
 * through reward, which pays, counts it and moves the boost on; when the count is full, upgrade
 * raises the level and starts the count at 0 again. The boost's steps are stored apart, under one
 * key in Saved.
 */
#include "game/home/myhome/Room.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/home/AdRewards.h"
#include "game/home/mine/MineralManager.h"
#include "game/missions/achievements/AchievementManager.h"
#include "game/player/Buffs.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/save/Saved.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/PopupToastBuff.h"

namespace {

// The order is that of the floors, from 1. The amount's unit depends on the offer: seconds of
// buffs in the first row, 1800 being half an hour, and pieces in the others. Gold has 0 because
// pay works out its sum.
constexpr Room::Kind kinds[Room::count] = {
    {E_ADS_WATCH::ALL_BUFFS, 1800, "Assets/icon/icon_buff1_1.png", "t_ui_mission_reward_4"},
    {E_ADS_WATCH::GEM, 300, "Assets/icon/icon_jewel.png", "t_ui_currency_gem", pet::princess},
    {E_ADS_WATCH::GOLD, 0, "Assets/icon/menu_coin.png", "t_ui_currency_gold", pet::chick},
    {E_ADS_WATCH::ANY_SPECIAL_MINERAL, 10, "Assets/icon/icon_mineral_1_2.png", "t_ui_mineral_r",
     pet::hamster},
    {E_ADS_WATCH::CUBE, 20, "Assets/icon/menu_cube.png", "t_ui_currency_cube", pet::hong},
};
// The index is the room's level. An unbuilt room, at level 0, takes one video; levels 1 to 4 take
// three, 5 to 8 four, 9 and 10 five.
constexpr int watchesByLevel[] = {1, 3, 3, 3, 3, 4, 4, 4, 4, 5, 5};
constexpr int restAfterAd = 15 * 60;
constexpr const char* boostKey = "k_mhd";

void grantAllBuffs(int seconds) {
  for (const E_BUFF_TYPE kind : {buff::speed, buff::attack, buff::gold})
    UserInfo::getInstance()->setBuffTime(kind, seconds, true);
  PopupToastBuff::show(E_TOAST_BUFF::ALL);
}

// Items granted are collected in shown for home::finishAd. The buffs announce themselves with a
// toast instead and leave the list empty.
void pay(const Room::Kind& kind, Vector<InfoItems*>& shown) {
  switch (kind.offer) {
    case E_ADS_WATCH::ALL_BUFFS:
      return grantAllBuffs(kind.amount);
    case E_ADS_WATCH::GEM:
      return home::grant(shown, E_ITEMS::GEM, std::to_string(kind.amount));
    case E_ADS_WATCH::GOLD:
      return home::grant(shown, E_ITEMS::GOLD, home::adGold(2));
    case E_ADS_WATCH::CUBE:
      return home::grant(shown, E_ITEMS::CUBE, std::to_string(kind.amount));
    // Stands for the special mineral: one kind is drawn at random for the whole amount, and the
    // video is also counted as a mineral ad.
    default:
      home::grantMineral(shown, Random::between(MineralManager::firstSpecial, MineralManager::lastSpecial),
                         kind.amount);
      home::countMineralAd();
  }
}

void advanceBoost() {
  constexpr int boostSeconds = 180;
  // The count wraps round: with 4 steps the next video gives 5 % 5 = 0, which grants the boost and
  // starts over.
  const int steps = (Room::boostSteps() + 1) % Room::videosPerBoost;
  if (steps == 0) grantAllBuffs(boostSeconds);
  Saved::set(boostKey, steps);
}

}  // namespace

const Room::Kind& Room::kind() const {
  // A number outside 1 to 5 gets the nearest floor's row, so the index stays within the table.
  return kinds[std::clamp(_number, 1, count) - 1];
}

int Room::level() const {
  return UserInfo::getInstance()->getMyhomeLevel(_number);
}

bool Room::isAtTop() const {
  return level() >= UserInfo::getInstance()->getMyhomeLevelMax();
}

bool Room::isLocked() const {
  return _number > 1 && !Room(_number - 1).isBuilt();
}

int Room::watches() const {
  return UserInfo::getInstance()->getMyhomeWatchcount(_number);
}

int Room::getAdsWatchMax() const {
  // A level outside the table gives 0, which makes isFull true for the room.
  return level() >= 0 && level() < std::ssize(watchesByLevel) ? watchesByLevel[level()] : 0;
}

int Room::restSeconds() const {
  return UserInfo::getInstance()->getMyhomeAdsTime(_number);
}

int Room::boostSteps() {
  // Clamped so that a stored value outside 0 to 4 can't upset the modulo or the bar.
  return std::clamp(Saved::integer(boostKey), 0, videosPerBoost - 1);
}

void Room::reward() const {
  UserInfo* user = UserInfo::getInstance();
  if (!user->getAdsFree()) user->setMyhomeAdsTime(_number, restAfterAd, true);
  Vector<InfoItems*> shown;
  // An unbuilt room skips only the payment. Its video still counts, and takes it from 0 to the 1
  // that it needs to be built; it also moves the boost on.
  if (isBuilt()) pay(kind(), shown);
  user->setMyhomeWatchcount(_number, watches() + 1, true);
  home::finishAd(shown);
  advanceBoost();
}

void Room::upgrade() const {
  UserInfo* user = UserInfo::getInstance();
  user->setMyhomeLevel(_number, std::min(level() + 1, user->getMyhomeLevelMax()), true);
  // The count belongs to the level, so the next level begins with none watched.
  user->setMyhomeWatchcount(_number, 0, true);
  StoryManager::getInstance()->showStory(story::myHome);
  // level() is read anew here and gives the raised level, so this must stay after setMyhomeLevel.
  AchievementManager::getInstance()->setAchieveNormalMission(achievement::ofMyHomeFloor(_number), level(),
                                                             false);
}
