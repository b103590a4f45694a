/*
 * Shows a framed offer with a close button and a video button that carries a countdown. The kind
 * given to init selects the title, the text and, through slotOf, the slot name for the ad. The
 * timer started in onEnter and a click on the video button both lead to onClickAds, which asks
 * TovRewardAdsManager to play; the callback given to it reports the kind and then closes the
 * popup.
 */
#include "game/shell/ads/PopupAdsInterstitial.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/shell/ads/E_ADS_INTERSTITIAL_TYPE.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/ui/Ui.h"

namespace {

constexpr int countdownStart = 6;
constexpr float margin = 25, buttonHeight = 89;

const char* slotOf(int kind) {
  switch (static_cast<E_ADS_INTERSTITIAL_TYPE>(kind)) {
    case E_ADS_INTERSTITIAL_TYPE::PRISON_PLUS:
      return "prison_plus";
    case E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS:
      return "exped_plus";
    case E_ADS_INTERSTITIAL_TYPE::EXPEDITION_JUMP:
      return "exped_jump";
    default:
      return "";
  }
}

}  // namespace

bool PopupAdsInterstitial::init(int kind) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _kind = kind;
  // Set before uiButtons, which writes it into the label.
  _countdown = countdownStart;
  _frame->setContentSize({500, 544});
  addTitle(ui::text(TovUtils::format("t_ui_ads_title_%d", kind)), 28);
  const float middle = _frame->width() / 2;
  ui::put(_frame, Sprite::create("Assets/ui/ads/bg_ad_1_1.png"), {middle, _frame->height() - 85}, {0.5f, 1});
  const ui::Look look{.size = 26, .box = {_frame->width() - 2 * margin, 120}};
  ui::put(_frame, ui::label(ui::text(TovUtils::format("t_ui_ads_desc_%d", kind)), look),
          {middle, 2 * margin + buttonHeight + 10}, {0.5f, 0});
  uiButtons();
  return true;
}

void PopupAdsInterstitial::uiButtons() {
  constexpr const char* picture = "Assets/ui_common/popup_btn_no.png";
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, margin + buttonHeight / 2});
  menu->add(ui::button(picture, ui::text("t_ui_close"), [this](Ref*) { hide(); }), 0, "NO_AD");
  Node* ad = ui::button(picture, [this](Ref*) { onClickAds(); });
  ui::put(ad, Sprite::create("Assets/icon/icon_ad_1_1.png"), ui::middle(ad), {1, 0.5f});
  _countdownLabel =
      ui::put(ad, ui::label(std::to_string(_countdown)), ui::middle(ad) + Vec2(10, 0), {0, 0.5f});
  menu->add(ad, 0, "AD");
  menu->alignInRow(10);
}

void PopupAdsInterstitial::onEnter() {
  DelegatePopup::onEnter();
  startTimer(
      "countdown", [this](float) { tick(); }, 1);
}

void PopupAdsInterstitial::tick() {
  // The label goes from 6 to 0, one step a second. The seventh tick makes the count -1 and plays
  // the ad, so 0 stays visible for a second.
  if (--_countdown < 0) return onClickAds();
  _countdownLabel->setString(std::to_string(_countdown));
}

void PopupAdsInterstitial::onClickAds() {
  _countdown = countdownStart;
  // Without this the timer would go on and could call onClickAds again while the ad plays.
  stopTimers();
  TovRewardAdsManager::playRewardedAd(this, slotOf(_kind), [this] {
    if (_callbackResult) _callbackResult(_kind);
    hide();
  });
}
