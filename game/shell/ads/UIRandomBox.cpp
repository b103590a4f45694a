/*
 * Repeats a pause, a draw and a flight. setTime starts the timer, scheduleTime draws the prize
 * once the pause is over, and uiBox sends the letter across the screen. endFlight clears it and
 * begins the next pause, after a tap as after a miss. A tapped box pays by itself or opens a
 * PopupAdsWatch, after which TovRewardAdsManager pays for the video. _adBox and _reward are
 * overwritten by the next draw, so a payment works on its own copy.
 */
#include "game/shell/ads/UIRandomBox.h"

#include <span>

#include "engine/actions/Actions.h"
#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/ui/Ui.h"

namespace {

using enum E_ITEMS;

constexpr const char* adSlot = "mailbox";
constexpr const char* pauseTimer = "scheduleTime";

// What a box holds for the rolls up to this one. Gold counts in kills, keys in thousandths of a revival.
struct Prize {
  int lastRoll;
  E_ITEMS item;
  int count;
};
// The rows must rise and end at 100, because rewardOf takes the first whose lastRoll isn't below
// the roll. The chance is the step from the row before: 50 in 100 for gold, 10 for keys. A count
// of 100 for keys is a tenth of a revival.
constexpr Prize freePrizes[] = {
    {50, GOLD, 25},       {60, KEY, 100},   {70, ATTACK_BUFF, 60}, {80, GOLD_BUFF, 60},
    {90, SPEED_BUFF, 60}, {95, PIECES, 50}, {100, STONES, 200},
};
// Here gold has the rolls 16 to 35, a chance of 20 in 100, and pays 600 kills. The 1500 for keys
// are one and a half revivals.
constexpr Prize adPrizes[] = {
    {5, CUBE, 50},        {15, GEM, 300},
    {35, GOLD, 600},      {45, POINT, 75},
    {60, KEY, 1500},      {65, ATTACK_10_BUFF, 300},
    {75, ALL_BUFFS, 300}, {85, PIECES, 400},
    {95, STONES, 1200},   {100, SPECIAL_MINERALS, 15},
};

// The picture with which a video is offered for a range of items.
struct Offer {
  int firstItem;
  int lastItem;
  E_ADS_WATCH kind;
};
// Compared with the index of the first item in the reward. Ranges may not overlap, as onClickBox
// doesn't stop at a match and would open a second popup. An item outside all of them gets no
// offer.
constexpr Offer offers[] = {
    {1, 1, E_ADS_WATCH::GOLD},
    {2, 2, E_ADS_WATCH::KEY},
    {3, 3, E_ADS_WATCH::GEM},
    {7, 7, E_ADS_WATCH::POINT},
    {8, 8, E_ADS_WATCH::CUBE},
    {17, 17, E_ADS_WATCH::ATTACK_BUFF},
    {18, 18, E_ADS_WATCH::GOLD_BUFF},
    {19, 19, E_ADS_WATCH::SPEED_BUFF},
    {25, 25, E_ADS_WATCH::ATTACK_9_BUFF},
    {26, 26, E_ADS_WATCH::ATTACK_10_BUFF},
    {32, 34, E_ADS_WATCH::STONES},
    {35, 37, E_ADS_WATCH::PIECES},
    {38, 42, E_ADS_WATCH::SPECIAL_MINERALS},
    {47, 47, E_ADS_WATCH::ALL_BUFFS},
};

// The result is text, since gold and keys can outgrow an int.
std::string countOf(const Prize& prize, E_PLACE place) {
  UserInfo* user = UserInfo::getInstance();
  const std::string count = std::to_string(prize.count);
  if (prize.item == GOLD)
    return TovUtils::bigMulNum(user->getEarnGoldFinal(place, E_EARNGOLD::KILL, false), count);
  if (prize.item != KEY) return count;
  const std::string revival = GameData::getInstance()->GetPrestigeKey(place, user->getFloor(place));
  // Multiplied first and cut after, so that the fraction isn't lost too early. A revival worth 25
  // keys at a count of 100 gives 2500, which leaves 2. Where nothing is left, one key is paid.
  const std::string keys = TovUtils::dropDigits(TovUtils::bigMulNum(revival, count), 3);
  return keys == "0" ? "1" : keys;
}

void logOfNewbie(const char* event) {
  const UserInfo* user = UserInfo::getInstance();
  if (user->getRevival(E_PLACE::NORMAL) == 1 && user->getHighFloor(E_PLACE::NORMAL) <= 100)
    TovAnalyticsManager::LogEvent(event, false);
}

}  // namespace

UIRandomBox::UIRandomBox() = default;
UIRandomBox::~UIRandomBox() = default;

bool UIRandomBox::init(Size size, E_PLACE place) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  setAnchor(0.5f, 0.5f);
  _place = place;
  setTime();
  // Holds what belongs to a flight, so that removeAll can clear it without touching the layer.
  _container = ui::put(this, ui::group(UtilsRect::getVisibleSize()), {0, 0}, {0, 0});
  return true;
}

void UIRandomBox::setTime() {
  const int floor = UserInfo::getInstance()->getFloor(E_PLACE::NORMAL);
  // The first pause is 120 seconds. After a tap a new length is drawn: 180 to 240 on the floor
  // where the last pause began, else 120 to 180. After a miss the old length is used again.
  if (_wait == 0) {
    _wait = 120;
  } else if (_clicked) {
    // Who is stuck on a floor waits longer than who climbs.
    _wait = floor == _lastFloor ? Random::between(180, 240) : Random::between(120, 180);
  }
  _elapsed = 0;
  _lastFloor = floor;
  startTimer(
      pauseTimer, [this](float seconds) { scheduleTime(seconds); }, 1);
}

void UIRandomBox::scheduleTime(float seconds) {
  _elapsed += seconds;
  // The pause has to be exceeded: with ticks of exactly 1, a wait of 120 ends at the 121st.
  if (_elapsed <= _wait) return;
  constexpr int adPercent = 39, secondsWithoutAds = 20 * 60;
  // Both must hold: a roll of 1 to 39 and at least 1200 seconds of play. Before that each box is a
  // free one.
  _adBox = Random::between(1, 100) <= adPercent &&
           DataManager::getHistoryDataInt(E_HISTORY_DATA::PLAY_TIME) >= secondsWithoutAds;
  setReward(_adBox);
  uiBox();
  // Rests during the flight, so that no second box is drawn. endFlight starts it again through
  // setTime.
  stopTimer(pauseTimer);
}

Vector<InfoItems*> UIRandomBox::rewardOf(E_PLACE place, bool adBox, int roll) {
  const std::span<const Prize> prizes = adBox ? std::span<const Prize>(adPrizes) : freePrizes;
  // Among the free prizes a roll of 60 still finds KEY and 61 finds ATTACK_BUFF. A roll above 100
  // finds no row and gives an empty reward.
  const auto prize = std::find_if(prizes.begin(), prizes.end(),
                                  [roll](const Prize& prize) { return roll <= prize.lastRoll; });
  const ItemsManager* catalogue = ItemsManager::getInstance();
  InfoItems* drawn = prize == prizes.end() ? nullptr : catalogue->getItems(prize->item);
  if (!drawn) return {};
  const bool isBundle = !drawn->getReward().empty();
  const Vector<InfoItems*> items =
      isBundle ? catalogue->getConvertArray(drawn->getReward()) : Vector<InfoItems*>{drawn};
  // A bundle isn't split: with a count of 300, each of its contents gets 300.
  for (InfoItems* item : items) item->setCount(countOf(*prize, place));
  return items;
}

void UIRandomBox::setReward(bool adBox) {
  _reward = rewardOf(_place, adBox, Random::between(1, 100));
}

void UIRandomBox::uiBox() {
  _container->removeAll();
  SoundManager::SoundEffectStart("Sound/create_box.mp3");
  Sprite* letter = Sprite::create("Assets/ui/ads/btn_ad_mail1_1.png");
  letter->run(action::forever(
      ui::play(_adBox ? "Assets/ui/ads/btn_ad_mail2_%d.png" : "Assets/ui/ads/btn_ad_mail1_%d.png", 6)));
  auto* box = TovNode::TovMenuItemSprite::create(letter, nullptr, [this](Ref*) { onClickBox(); });
  box->setName("RANDOM_BOX");

  const Size screen = UtilsRect::getVisibleSize();
  ui::put(ui::addMenu(_container), box, toNode({0, screen.height / 2}));
  // Three hops in 15 seconds, from the middle of the left edge to the right edge. A box that
  // arrives untapped is lost.
  box->run(action::sequence(action::jumpTo(15, toNode({screen.width, 0.6f * screen.height}), 200, 3),
                            action::call([this] { endFlight(false); })));
}

void UIRandomBox::endFlight(bool clicked) {
  // Taking the box away ends its action too, so a tap isn't followed by the call that reports a
  // miss.
  _container->removeAll();
  _clicked = clicked;
  setTime();
}

void UIRandomBox::onClickBox() {
  logOfNewbie("z_newbie_box_click");
  // The next pause begins here, whether or not the player goes on to take the reward.
  endFlight(true);
  if (_reward.empty()) return;
  // The next box may be drawn while the offer of this one is still open.
  const auto pay = [this, reward = _reward] { onReward(reward); };
  const bool adsFree = UserInfo::getInstance()->getAdsFree();
  if (!_adBox || adsFree) {
    run(action::call([adsFree, pay] {
      TovRewardAdsManager::setHistoryData(adSlot, adsFree);
      pay();
    }));
    return;
  }

  const int item = _reward[0]->getIdx();
  for (const Offer& offer : offers) {
    if (item < offer.firstItem || item > offer.lastItem) continue;
    const bool isBuff = offer.kind <= E_ADS_WATCH::LAST_BUFF;
    auto* popup =
        PopupAdsWatch::create(offer.kind, isBuff ? _reward[0]->getCount() : _reward[0]->getCountText());
    popup->setCallbackResult(
        whileAlive(this, [this, pay] { TovRewardAdsManager::playRewardedAd(this, adSlot, pay); }));
    popup->show();
  }
}

// A refused or failed video doesn't come here, so this event counts paid boxes, and the one in
// onClickBox counts taps.
void UIRandomBox::onReward(const Vector<InfoItems*>& reward) {
  ItemsManager::getInstance()->setReward(reward, true);
  logOfNewbie("z_newbie_box_pop");
}
