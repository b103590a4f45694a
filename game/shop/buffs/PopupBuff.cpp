/*
 * Runs the buff shop: it makes a card for each good and carries out what the cards' buttons ask
 * for. The table of videos ties a good to its offer, its reward and its name for the analytics,
 * and also decides which goods can have a card at all. Gems go through a question and a second
 * check before they are paid; a video goes through an offer, unless the player is free of ads, and
 * pays when it has been played. A refresher keeps the cards' times moving while the popup is open.
 */
#include "game/shop/buffs/PopupBuff.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/player/Buffs.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsWatch.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shop/Goods.h"
#include "game/shop/buffs/BuffCard.h"
#include "game/shop/pass/PassInfo.h"
#include "game/shop/pass/PassLooks.h"
#include "game/shop/pass/PassManager.h"
#include "game/shop/pass/PopupPurchaseDungeonPass.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// What a video brings for each good that the buff shop can sell.
struct Video {
  E_SHOP good;
  // Which offer PopupAdsWatch makes before the video.
  E_ADS_WATCH offer;
  // What ItemsManager hands out afterwards.
  E_ITEMS reward;
  // The name by which the analytics know it.
  const char* slot = "";
};
// goodsOf walks this table from top to bottom, so its order is also the order of the cards. A new
// timed buff needs a row here, or init leaves its card out.
constexpr Video videos[] = {
    {E_SHOP::ATTACK_BUFF, E_ADS_WATCH::ATTACK_BUFF, E_ITEMS::ATTACK_BUFF, "buff_atk"},
    {E_SHOP::GOLD_BUFF, E_ADS_WATCH::GOLD_BUFF, E_ITEMS::GOLD_BUFF, "buff_gold"},
    {E_SHOP::SPEED_BUFF, E_ADS_WATCH::SPEED_BUFF, E_ITEMS::SPEED_BUFF, "buff_move"},
    {E_SHOP::DEVIL_ATTACK_BUFF, E_ADS_WATCH::DEVIL_ATTACK_BUFF, E_ITEMS::DEVIL_ATTACK_BUFF},
    {E_SHOP::DEVIL_GOLD_BUFF, E_ADS_WATCH::DEVIL_GOLD_BUFF, E_ITEMS::DEVIL_GOLD_BUFF},
    {E_SHOP::DEVIL_SPEED_BUFF, E_ADS_WATCH::DEVIL_SPEED_BUFF, E_ITEMS::DEVIL_SPEED_BUFF},
    {E_SHOP::DEVIL_ATTACK_SPEED_BUFF, E_ADS_WATCH::DEVIL_ATTACK_SPEED_BUFF, E_ITEMS::DEVIL_ATTACK_SPEED_BUFF},
};

// Null for a good that is no timed buff.
const Video* videoOf(E_SHOP good) {
  for (const Video& video : videos) {
    if (video.good == good) return &video;
  }
  return nullptr;
}

// One parameter serves twice: as the time the video brings and as the wait until the next one.
// With 900, both are 900 seconds.
int secondsOfVideo() {
  return ParameterManager::getInstance()->getParameterInteger("ads_buff_count");
}

// A player who hasn't the gems is told where to get some.
bool checkGems(E_SHOP good) {
  if (UserInfoMoney::getInstance()->getGem() >= goods::priceOf(good)) return true;
  showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
  return false;
}

}  // namespace

std::vector<Value> PopupBuff::goodsOf(E_PLACE place) {
  std::vector<Value> goods;
  for (const Video& video : videos) {
    // Relies on the order of E_SHOP: the devil world's buffs are numbered from DEVIL_SPEED_BUFF
    // upwards and the normal ones below it.
    const bool isOfDevil = video.good >= E_SHOP::DEVIL_SPEED_BUFF;
    // True when both sides agree, so the devil world gets only its own buffs and every other place
    // gets the normal ones.
    if (isOfDevil == (place == E_PLACE::DEVIL)) goods.emplace_back(static_cast<int>(video.good));
  }
  return goods;
}

bool PopupBuff::init(const std::vector<Value>& goods) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  hideOnAnyTouch();

  constexpr float gap = 5;
  const Size size(std::min(width(), 700.0f), 153);
  for (const Value& number : goods) {
    const auto good = static_cast<E_SHOP>(number.toInt());
    // A good without a video is dropped here. onClickAds and onClickAdsOk rely on this, as they
    // use the result of videoOf without a test for null.
    if (!videoOf(good)) continue;
    _cards.push_back(BuffCard::create(
        good, size, [this, good](Ref*) { onClickBuy(good); }, [this, good](Ref*) { onClickAds(good); }));
  }
  // Centres the stack; the last card has no gap below it, hence the minus. Three cards take 3 *
  // 158 - 5 = 469, so in a height of 1280 the first one's top is at 874.5.
  float top = (height() + (size.height + gap) * _cards.size() - gap) / 2;
  for (BuffCard* card : _cards) {
    ui::put(this, card, {width() / 2, top}, {0.5f, 1});
    top -= size.height + gap;
  }
  uiDungeonPass();
  addRefresher(this, 1, [this] { reDrawAdsButton(); });
  return true;
}

// --- The dungeon pass ---------------------------------------------------------------------------

void PopupBuff::uiDungeonPass() {
  PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  // Without a pass there is no banner, and the cards stand where they would anyway.
  if (!pass) return;
  Node* banner = NineSlice::create("Assets/ui_common/base_text_1_2.png", {}, {728, 174});
  ui::put(this, banner, {width() / 2, height() - 90}, {0.5f, 1});
  const auto below = [banner](float depth) { return Vec2(banner->width() / 2, banner->height() - depth); };
  ui::put(banner, Sprite::create("Assets/ui/purchase/dungeonpass_title_1.png"), below(36));
  ui::put(ui::addMenu(banner), passLooks::saleButton(pass, [this](Ref*) { onClickDungeonPass(); }),
          below(100));
  const ui::Look look{.size = 20, .box = {banner->width() - 120, 30}};
  ui::put(banner, ui::label(ui::text("t_ui_dungeonpass_v2_7"), look), below(152));
}

void PopupBuff::onClickDungeonPass() {
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
  // Looked up again at the press, as the pass may have changed since the banner was drawn.
  const PassInfo* pass = PassManager::getInstance()->getPassInfo(E_PASS_TYPE::DUNGEON);
  if (!pass || !pass->isForSale()) return;
  showPopup<PopupPurchaseDungeonPass>();
  hide();
}

// --- For gems -----------------------------------------------------------------------------------

void PopupBuff::onClickBuy(E_SHOP good) {
  // The popup makes way for the one about gems.
  if (!checkGems(good)) return hide();
  // The answer needs only the good, not this popup, so it may come after the popup has closed.
  PopupDefault::ask(goods::nameOf(good), ui::askPrice("t_ui_msg_buy", E_ITEMS::GEM, goods::priceOf(good)),
                    [good] { onClickBuyOk(good); });
}

void PopupBuff::onClickBuyOk(E_SHOP good) {
  SoundManager::SoundEffectStart("Sound/buy_gold.mp3");
  goods::clearMissionFor(good);
  // The gems may have been spent while the question was open, and payForBuff expects its caller to
  // have checked them.
  if (!checkGems(good)) return;
  goods::payForBuff(good);
  UserInfo::getInstance()->setBuffTime(goods::timedBuffOf(good), goods::buffSecondsWithCostume(), true);
}

// --- For a video --------------------------------------------------------------------------------

void PopupBuff::onClickAds(E_SHOP good) {
  // A player free of ads skips both the cooldown and the offer.
  if (UserInfo::getInstance()->getAdsFree()) return onClickAdsOk(good);
  if (AdsErrorManager::getInstance()->getAdsCooldown() > 0) return;
  auto* offer = PopupAdsWatch::create(videoOf(good)->offer, secondsOfVideo());
  // The callback uses this popup, so it is bound to the popup's life.
  offer->setCallbackResult(whileAlive(this, [this, good] { onClickAdsOk(good); }));
  offer->show();
}

void PopupBuff::onClickAdsOk(E_SHOP good) {
  const Video& video = *videoOf(good);
  // Only the redraw needs the popup. It is guarded on its own, so that the wait and the reward
  // below are still set when the popup is gone.
  const std::function<void()> redraw = whileAlive(this, [this] { reDrawAdsButton(); });
  // The scene waits for the video, so that it pays also when the popup has closed.
  TovRewardAdsManager::playRewardedAd(UtilsScene::getRunningScene(), video.slot, [video, redraw] {
    // The wait is set before the redraw, which reads it to disable the button that was just used.
    UserInfo::getInstance()->setAdsTime(buff::adSlotOf(goods::timedBuffOf(video.good)), secondsOfVideo(),
                                        true);
    ItemsManager::getInstance()->setReward(video.reward, 0, secondsOfVideo(), true);
    redraw();
  });
}

void PopupBuff::reDrawAdsButton() {
  for (BuffCard* card : _cards) card->drawTimes();
}
