/*
 * Builds a row of buttons that pay a reward for a rewarded ad and then rest. The offers table
 * drives it: init makes a button for each row of the given place, and the click and the payout
 * work on that same row. A click asks for the ad, and the callback passed along leads to reward,
 * which runs the row's pay function, starts the rest time in UserInfo and redraws. From that
 * stored time drawShopAds works out the mask, the caption and whether a button can be pressed.
 */
#include "game/home/shop/UILayoutShopAds.h"

#include "engine/base/Random.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/costumes/CostumeManager.h"
#include "game/home/AdRewards.h"
#include "game/home/HomeLooks.h"
#include "game/home/mine/MineralManager.h"
#include "game/home/shop/ShopItemManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shop/Goods.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

using Items = Vector<InfoItems*>;

struct UILayoutShopAds::Offer {
  // Keys the rest time in UserInfo and the caption's name, and picks the picture, whose number is
  // one higher: slot 0 shows btn_ad_item1.png.
  E_SHOP_ADS slot = 0;
  E_PLACE place = E_PLACE::NORMAL;
  E_ADS_WATCH picture{};
  // The number under the picture of the offer; 0 shows none.
  int (*count)() = nullptr;
  // Grants the reward and puts into shown what home::finishAd is to receive; payBuff puts nothing
  // there.
  void (*pay)(Items& shown) = nullptr;
  const char* analyticsName = "";
  int restSeconds = 3600;
};

namespace {

constexpr Size slotSize{178, 97};
constexpr int plainGems = 200;

bool wears(E_COSTUME part, E_COSTUME_IDX number) {
  return CostumeManager::getInstance()->isEquip(part, number);
}

int gemsWithCostume() {
  return wears(CostumeManager::FOOT, 36) ? 210 : plainGems;
}

// Two costumes add levels to the artifacts of attack and of quest gold.
void raiseArtifacts() {
  // The two checks are independent, so with both costumes on, one ad raises both artifacts by 5
  // levels. The devil offers don't come through here.
  constexpr int levels = 5;
  UserInfo* user = UserInfo::getInstance();
  if (wears(CostumeManager::CAPE, 25))
    user->addHighArtifact(E_PLACE::NORMAL, artifact::chain::attack, levels);
  if (wears(CostumeManager::HAND, 25))
    user->addHighArtifact(E_PLACE::NORMAL, artifact::chain::questGold, levels);
}

// The amount is worked out again at the payout, so it follows the costume worn then, not the one
// worn at the click that showed the number.
void payGems(Items& shown) {
  home::grant(shown, E_ITEMS::GEM, std::to_string(gemsWithCostume()));
  raiseArtifacts();
}

void payGold(Items& shown) {
  home::grant(shown, E_ITEMS::GOLD, home::adGold(4));
  raiseArtifacts();
}

void payBuff(Items&) {
  // Draws from the enum's numbers, so the goods from ATTACK_BUFF to GOLD_BUFF must stay next to
  // each other and must all be timed buffs.
  const auto good = static_cast<E_SHOP>(
      Random::between(static_cast<int>(E_SHOP::ATTACK_BUFF), static_cast<int>(E_SHOP::GOLD_BUFF)));
  UserInfo::getInstance()->setBuffTime(goods::timedBuffOf(good), goods::buffSeconds, true);
  ShopItemManager::showBuffToast(good);
}

void payMinerals(Items& shown) {
  constexpr E_MINERAL lastOre = 3;
  // Minerals 1 to 3 bring 1200 each, the others below firstSpecial 250 each.
  for (E_MINERAL mineral = 1; mineral < MineralManager::firstSpecial; ++mineral)
    home::grantMineral(shown, mineral, mineral <= lastOre ? 1200 : 250);
  home::countMineralAd();
}

void payDevilGems(Items& shown) {
  home::grant(shown, E_ITEMS::GEM, std::to_string(plainGems));
}

void payDevilGold(Items& shown) {
  home::grant(shown, E_ITEMS::DEVIL_GOLD, ShopItemManager::devilQuestGold(120));
}

void payDevilBuff(Items& shown) {
  constexpr E_ITEMS buffs[] = {E_ITEMS::DEVIL_SPEED_BUFF, E_ITEMS::DEVIL_ATTACK_SPEED_BUFF,
                               E_ITEMS::DEVIL_ATTACK_BUFF, E_ITEMS::DEVIL_GOLD_BUFF};
  home::grant(shown, buffs[Random::between(0, std::size(buffs) - 1)], std::to_string(goods::buffSeconds));
}

// Turns a constant into a function, so that a fixed number fits the same count pointer as
// gemsWithCostume.
template <int number>
int always() {
  return number;
}

// The buttons' callbacks and _slots keep references to these rows, which therefore have to outlive
// every strip. A row's slot must be unique, or two buttons would share one rest time.
constexpr UILayoutShopAds::Offer offers[] = {
    {0, E_PLACE::NORMAL, E_ADS_WATCH::GEM, gemsWithCostume, payGems, "item_gem"},
    {1, E_PLACE::NORMAL, E_ADS_WATCH::GOLD, always<0>, payGold, "item_gold"},
    {2, E_PLACE::NORMAL, E_ADS_WATCH::ANY_BUFF, always<goods::buffSeconds>, payBuff, "item_buff"},
    {3, E_PLACE::NORMAL, E_ADS_WATCH::MINERALS, always<0>, payMinerals, "item_mine", 3 * 3600},
    {5, E_PLACE::DEVIL, E_ADS_WATCH::GEM, always<plainGems>, payDevilGems},
    {6, E_PLACE::DEVIL, E_ADS_WATCH::DEVIL_GOLD, always<0>, payDevilGold},
    {7, E_PLACE::DEVIL, E_ADS_WATCH::ANY_DEVIL_BUFF, always<goods::buffSeconds>, payDevilBuff},
};

}  // namespace

bool UILayoutShopAds::init(E_PLACE place) {
  if (!Layout::init()) return false;
  for (const Offer& offer : offers) {
    if (offer.place == place) uiSlot(offer);
  }
  // Needs the finished _slots: four slots of 178 make a strip 712 wide.
  setContentSize({slotSize.width * static_cast<float>(_slots.size()), slotSize.height});
  setAnchor(0.5f, 0.5f);
  addRefresher(this, 1, [this] { drawShopAds(); });
  return true;
}

void UILayoutShopAds::uiSlot(const Offer& offer) {
  Button* button =
      home::button("AD_SLOT_" + std::to_string(offer.slot), "Assets/ui/myhome/btn_myhome_ad1_1.png",
                   [this, &offer] { onClickShopAds(offer); });
  // The count of slots so far is this button's index, so the slot may be added only after this
  // line. The first centre lies at 89, the second at 267.
  ui::put(this, button, {slotSize.width * (static_cast<float>(_slots.size()) + 0.5f), slotSize.height / 2});
  // Hung from the top left corner, so that cutting its height in drawShopAds moves only the lower
  // edge.
  Sprite* mask =
      ui::put(button, Sprite::create("Assets/ui/myhome/btn_myhome_ad1_2.png"), {0, button->height()}, {0, 1});
  ui::put(button, Sprite::create(SafeFormat::fill("Assets/ui/myhome/btn_ad_item%d.png", offer.slot + 1)),
          ui::middle(button) + Vec2(0, 10));
  ui::put(button, Sprite::create("Assets/ui/myhome/myhome_ad_icon1.png"), {button->width() * 0.35f, 7},
          {0.5f, 0})
      ->setScale(1.2f);
  CText* caption = ui::put(button, ui::label("", {.size = 20}), {button->width() * 0.44f, 3}, {0, 0});
  _slots.push_back({&offer, button, mask, caption});
}

void UILayoutShopAds::drawShopAds() {
  for (const auto& [offer, button, mask, caption] : _slots) {
    // The cap keeps the share at 1 or below, even if the stored time is longer than the offer's
    // rest. With 900 of 3600 seconds left, the mask covers a quarter of the button.
    const int left = std::min(UserInfo::getInstance()->getAdsTime(offer->slot), offer->restSeconds);
    const bool rests = left > 0;
    button->setEnabled(!rests);
    mask->setVisible(rests);
    caption->setString(rests ? TovUtils::convertNumberToTime(left, false)
                             : GameData::getInstance()->GetShopAdsName(offer->slot));
    const float share = static_cast<float>(left) / static_cast<float>(offer->restSeconds);
    if (rests) mask->setPart({0, 0, button->width(), button->height() * share});
  }
}

void UILayoutShopAds::onClickShopAds(const Offer& offer) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // Asks for the rest time again, because the button's state is only as fresh as the last redraw.
  if (UserInfo::getInstance()->getAdsTime(offer.slot) > 0 || TovRewardAdsManager::mustWait()) return;
  TovRewardAdsManager::offerRewardedAd(this, offer.analyticsName, offer.picture,
                                       std::to_string(offer.count()), [this, &offer] { reward(offer); });
}

void UILayoutShopAds::reward(const Offer& offer) {
  Items shown;
  offer.pay(shown);
  // Has to come before drawShopAds, which reads this time to lock the button at once.
  UserInfo::getInstance()->setAdsTime(offer.slot, offer.restSeconds, true);
  home::finishAd(shown);
  drawShopAds();
}
