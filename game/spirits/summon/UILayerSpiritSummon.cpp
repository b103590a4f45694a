/*
 * Builds the summon tab in three areas and handles its presses: summons for tickets or dragon
 * balls, summons and dragon balls for a video, and the mileage reward. A press is checked first,
 * then a request goes through the manager, and the answer comes back to a callback, which reports
 * a failure or redraws the tab. Paid summons and those for a video share one request and one
 * callback, which opens the popup of results. The areas hold no state of their own, so refreshUI()
 * can rebuild them at any time.
 */
#include "game/spirits/summon/UILayerSpiritSummon.h"

#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/raid/NewRaidManager.h"
#include "game/shell/ads/E_ADS_WATCH.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/spirits/SpiritResults.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/list/PopupListWeaponSpirit.h"
#include "game/spirits/summon/MileagePanels.h"
#include "game/spirits/summon/PopupSpiritSummon.h"
#include "game/spirits/summon/PopupSpiritSummonDrawInfo.h"
#include "game/spirits/summon/SummonButtons.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupsAbove.h"
#include "game/ui/popups/ShowPopup.h"

using namespace spiritViews;

namespace {

// The bottom area takes what the top and the middle leave of the tab's height.
constexpr float topHeight = 90, middleHeight = 530, buttonsBottom = 20;

WeaponSpiritManager& manager() {
  return *WeaponSpiritManager::getInstance();
}

// Without the setting this is 0. The daily limit below falls back to 0 as well, which turns
// summons for videos off.
int spiritsPerAd() {
  return spirits::setting("spirit_draw_ads_count").value_or(0);
}

int adSummonsPerDay() {
  return spirits::setting("spirit_draw_ads_max_count").value_or(0);
}

int adSummonsLeft() {
  // The count may exceed the limit, for example when the limit is lowered: 5 used of 3 gives 0 and
  // not -2.
  return std::max(adSummonsPerDay() - manager().getAdsSummonCount(), 0);
}

int dragonBallsPerAd() {
  return spirits::setting("spirit_orb_ads_count").value_or(10);
}

// Without the setting the limit is 0, so no videos are offered.
bool hasDragonBallAds() {
  return NewRaidManager::getInstance()->getAdsDragonBallCount() <
         spirits::setting("spirit_orb_ads_max_count").value_or(0);
}

// Says so when today's videos are used up.
bool mayPlayAd(bool isAnyLeft) {
  // While a request is under way or the next video must wait, the press is dropped without a
  // notice. The notice about the used-up videos is for the remaining case.
  if (manager().isServerDispatch() || TovRewardAdsManager::mustWait()) return false;
  if (!isAnyLeft) PopupDefault::showNotice("t_ui_error_15");
  return isAnyLeft;
}

void showFailure(int code) {
  // The code for too early has its own text here, which the popup of results doesn't have.
  if (code == spirits::tooEarly) return void(PopupDefault::showNotice("t_ui_error_52"));
  PopupDefault::showNotice(code == spirits::tooFew ? "t_ui_error_31" : "t_ui_error_30");
}

}  // namespace

bool UILayerSpiritSummon::init(Size size) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  // The heights are counted from the top: in a tab 1000 high the middle starts at 380, and the
  // bottom area is 370 high and starts at 10.
  const float inner = size.width - 10, middleBottom = size.height - topHeight - middleHeight;
  _top = ui::put(this, ui::group({inner, topHeight}), {5, size.height - topHeight});
  _middle = ui::put(this, ui::group({inner, middleHeight}), {5, middleBottom});
  _bottom = ui::put(this, ui::group({inner, middleBottom - 10}), {5, 10});
  refreshUI();
  return true;
}

// All nodes in the areas are replaced, so a pointer to one of them must not be kept across this
// call.
void UILayerSpiritSummon::refreshUI() {
  for (Node* area : {_top, _middle, _bottom}) area->removeAll();
  uiTop();
  uiMiddle();
  uiBottom();
}

void UILayerSpiritSummon::uiTop() {
  Node* banner =
      ui::put(_top, NineSlice::create("Assets/ui_common/base_box_1_6.png", {}, {_top->width(), 70}),
              ui::middle(_top));
  ui::put(banner, Sprite::create("Assets/icon/icon_raid_ticket.png"), {40, banner->height() / 2});
  putLeft(banner, ui::text("t_ui_raidshop_purchase_double_ticket_mag4"), {75, banner->height() / 2},
          {.size = 26, .box = {banner->width() - 90, 60}});
}

void UILayerSpiritSummon::uiMiddle() {
  const Vec2 middle = ui::middle(_middle);
  const auto addCovering = [&](const char* picture) {
    Sprite* sprite = ui::put(_middle, ui::pixelArt(picture, 1), middle);
    // Width and height are scaled separately, so the picture fills the area even if its
    // proportions differ.
    sprite->setScale(_middle->width() / sprite->width(), _middle->height() / sprite->height());
    return sprite;
  };
  // The order of adding matters: the particles lie between the still background and the pulsing
  // picture, and the buttons come last, above them.
  addCovering("Assets/ui/raid/raid_shop/raid_shop_bg_1_1.png");
  ui::put(_middle, Particles::create("Assets/Particle/particle_spirit_summon_bg_1.plist"),
          {middle.x, middle.y + 40});
  pulse(addCovering("Assets/ui/raid/raid_shop/raid_shop_bg_1_2.png"), 1);
  uiShortcuts();

  const Size size(209, 104);
  // The first button and the one for a video are centred this far from the left and right edges,
  // so the row is symmetric around the button for 11.
  const float fromEdge = _middle->width() / 5.3f;
  auto* menu = ui::addMenu(_middle);
  ui::put(menu, summoning::button(1, size, [this] { onClickSummon(1); }), {fromEdge, buttonsBottom},
          {0.5f, 0});
  ui::put(menu, summoning::button(11, size, [this] { onClickSummon(11); }), {middle.x, buttonsBottom},
          {0.5f, 0});
  uiAdSummon({_middle->width() - fromEdge, buttonsBottom}, size);
  uiAdDragonBalls({_middle->width() - 10, buttonsBottom + size.height + 20});
}

void UILayerSpiritSummon::uiShortcuts() {
  Button* list =
      ui::button("Assets/ui/raid/raid_shop/raid_spirit_shortcuts.png", [](Ref*) { onClickSpiritList(); });
  addButton(_middle, "SPIRIT_LIST", list, {10, middleHeight - 10}, {0, 1});
  // The mark is given the condition itself and not its present value, so it can change without a
  // rebuild of the tab.
  addCheckedReddot(list, {list->width() - 15, list->height() - 15}, {0.5f, 0.5f}, reddotSeconds,
                   [] { return manager().isReddotCondition(); });

  Button* rates = ui::wideButton("Assets/ui_common/base_text_2_4.png", {230, 48},
                                 [](Ref*) { showPopup<PopupSpiritSummonDrawInfo>(); });
  ui::put(rates, Sprite::create("Assets/ui/pet/btn_pet_info.png"), {30, rates->height() / 2});
  putLeft(rates, ui::text("t_ui_raidshop_spiritbox_drawrate_pop_title"), {58, rates->height() / 2}, {});
  addButton(_middle, "RATES", rates, {5, 140}, {0, 0});
}

void UILayerSpiritSummon::uiBottom() {
  const float middle = _bottom->width() / 2;
  Node* level =
      ui::put(_bottom, mileage::levelPanel(_bottom->width()), {middle, _bottom->height() - 20}, {0.5f, 1});
  // The reward panel hangs 10 below the level panel, wherever that one ends. The level panel is
  // 170 high and starts 20 below the top, so the reward panel starts 200 below it.
  ui::put(_bottom, mileage::rewardPanel(_bottom->width(), [this] { onClickMileageReward(); }),
          {middle, level->boundingBox().y - 10}, {0.5f, 1});
}

void UILayerSpiritSummon::onClickSpiritList() {
  // If returnToPopup finds the list already open, no second one is created.
  if (returnToPopup<PopupListWeaponSpirit>() || manager().isServerDispatch()) return;
  showPopup<PopupListWeaponSpirit>();
}

void UILayerSpiritSummon::callbackTransferShop() {
  // The callback is optional; without it the wish to go to the shop has no effect.
  if (_transferShop) _transferShop(ShopTab::PURCHASE);
}

// --- Summons and their mileage ------------------------------------------------------------------

void UILayerSpiritSummon::onClickSummon(int count) {
  // The funds are checked before the running request, so a player who can't pay is told so even
  // while an answer is awaited.
  if (!summoning::checkFunds(count, whileAlive(this, [this] { callbackTransferShop(); }))) return;
  if (!manager().isServerDispatch()) requestSummon(count, false);
}

// isForAd tells the manager that a video has paid for the summon. The answer is handled in the
// same way for both kinds.
void UILayerSpiritSummon::requestSummon(int count, bool isForAd) {
  manager().requestSpiritSummon(PopupLoading::whenAnswered(this, &UILayerSpiritSummon::callbackSummon), count,
                                isForAd);
}

void UILayerSpiritSummon::callbackSummon(bool succeeded, int code, const Vector<InfoItems*>& rewards) {
  if (!succeeded) return showFailure(code);
  announce();
  auto* results = PopupSpiritSummon::create();
  // The rewards and callbacks must be set before show(), which builds the grid from them. The
  // callbacks are tied to this tab's life, because the popup may still call them when the tab is
  // gone.
  results->setReward(rewards);
  results->setCallback(whileAlive(this, [this] { refreshUI(); }));
  results->setCallbackTransferShop(whileAlive(this, [this] { callbackTransferShop(); }));
  results->show();
  // The tab behind the popup is redrawn at once, since the summon has changed tickets, dragon
  // balls or mileage.
  refreshUI();
}

void UILayerSpiritSummon::onClickMileageReward() {
  // The check is repeated at the press, because the button shows the state at the time it was
  // built.
  if (!mileage::isRewardReady() || manager().isServerDispatch()) return;
  manager().requestMileageReward(
      PopupLoading::whenAnswered(this, &UILayerSpiritSummon::callbackMileageReward));
}

void UILayerSpiritSummon::callbackMileageReward(bool succeeded, int code) {
  if (!succeeded) return showFailure(code);
  announce();
  refreshUI();
}

// --- What videos pay for ------------------------------------------------------------------------

void UILayerSpiritSummon::uiAdSummon(Vec2 place, Size size) {
  const std::string offer = ui::text("t_ui_raidshop_spiritbox_bt_draw_ad", spiritsPerAd());
  Node* left =
      ui::amount("Assets/icon/icon_ad_1_1.png", TovUtils::format("%d/%d", adSummonsLeft(), adSummonsPerDay()),
                 {.iconSide = 36, .textSize = 26});
  Button* button =
      priceButton("Assets/ui_common/btn_1_7_on.png", size, offer, left, [this] { onClickSummonAds(); });
  addButton(_middle, "SUMMON_AD", button, place, {0.5f, 0});
  // Without summons left no refresher is added, because it would enable the button again when the
  // wait is over.
  if (adSummonsLeft() == 0) return button->setEnabled(false);
  // The refresher outlives this function, so it holds its own copy of the offer to put back as the
  // caption after the wait.
  addRefresher(button, 1, [button, offer] {
    // The manager gives the moment when the wait ends, from which the present time is taken. A
    // wait of 2 minutes and 5 seconds is shown as 02:05, and the button stays disabled until
    // nothing is left.
    const ui::TimeLeft wait(manager().getAdsSummonCooldown() - UtilsDate::getTime());
    button->setEnabled(wait.total == 0);
    button->find<CText>(ui::captionTag)
        ->setString(wait.total == 0 ? offer : TovUtils::format("%02d:%02d", wait.minutes, wait.seconds));
  });
}

// The picture shows whether videos are left, but the button stays enabled, so that a press can
// still bring the notice from mayPlayAd.
void UILayerSpiritSummon::uiAdDragonBalls(Vec2 corner) {
  Button* button = ui::button(hasDragonBallAds() ? "Assets/ui_common/ad_time_remaining1_7.png"
                                                 : "Assets/ui_common/ad_time_remaining1_8.png",
                              [this](Ref*) { onClickAdsDragonBall(); });
  ui::put(button, ui::amount(E_ITEMS::DRAGON_BALL, dragonBallsPerAd(), {.textSize = 26, .maxWidth = 90}),
          {button->width() - 56, button->height() / 2});
  addButton(_middle, "DRAGON_BALL_AD", button, corner, {1, 0});
}

void UILayerSpiritSummon::onClickSummonAds() {
  if (!mayPlayAd(adSummonsLeft() > 0)) return;
  // The summon is requested in the function given to the player of videos and not at the press.
  // The number of spirits is read at that moment.
  TovRewardAdsManager::playRewardedAd(this, "new_raid_summon",
                                      [this] { requestSummon(spiritsPerAd(), true); });
}

void UILayerSpiritSummon::onClickAdsDragonBall() {
  if (!mayPlayAd(hasDragonBallAds())) return;
  // The player first gets an offer that names the amount, and the request is sent from the
  // function that is passed along.
  TovRewardAdsManager::offerRewardedAd(
      this, "new_raid_dragonorb", E_ADS_WATCH::DRAGON_BALL, std::to_string(dragonBallsPerAd()), [this] {
        NewRaidManager::getInstance()->requestBuyDragonBall(
            PopupLoading::whenAnswered(this, &UILayerSpiritSummon::callbackAdsDragonBallBuy), true);
      });
}

void UILayerSpiritSummon::callbackAdsDragonBallBuy(bool succeeded, int code) {
  // This answer has its own code for no videos left. It gets the same notice as the check before
  // the video, for the case that the server counts differently.
  constexpr int noneLeft = 3;
  if (!succeeded) return void(PopupDefault::showNotice(code == noneLeft ? "t_ui_error_15" : "t_ui_error_30"));
  // The dragon balls are also shown outside this tab, so the currency displays are told before the
  // tab redraws itself.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  refreshUI();
}
