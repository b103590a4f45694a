/*
 * Offers further attacks for a watched video or for coins. Either way leads to
 * requestBuyAttackCount and back to callbackBuy, which tells the outcome and builds the buttons
 * anew from the manager's counts and the raid's settings. The checks made here spare a hopeless
 * request; the server has the last word.
 */
#include "game/raid/battle/PopupRaidBuyAttackCount.h"

#include <algorithm>

#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfoMoney.h"
#include "game/raid/AttackPrice.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/RaidResults.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

constexpr Size frameSize{500, 444};
constexpr const char* buttonPicture = "Assets/ui_common/btn_ok.png";

// Also handed to raid::attackPrice as its way to look up settings.
int setting(const char* key) {
  return NewRaidManager::getInstance()->getSettingInt(key);
}

int videosLeft() {
  // With 5 allowed and 3 watched, 2 are left. The max keeps the number from going below 0 if more
  // were watched than the setting allows.
  return std::max(0, setting("max_ads_attack_count") - NewRaidManager::getInstance()->getAdsBuyCount());
}

const char* outcomeKey(int code) {
  if (code == raid::success) return "t_ui_costume_skin_msg_4";
  // A missing answer is caught first, because refusalKey would give it the general text. Code 3
  // gets the text for want of something.
  return code == raid::noAnswer ? "t_ui_error_2" : raid::refusalKey(code);
}

}  // namespace

bool PopupRaidBuyAttackCount::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(frameSize);
  addTitle(ui::text("t_ui_raid_pop_title_att"), 28);
  addCloseButton();
  ui::put(_frame, ui::label(ui::text("t_ui_raid_pop_msg_att"), {.size = 25, .box = {450, 164}}),
          {frameSize.width / 2, 344}, {0.5f, 1});
  _buttons = ui::put(_frame, ui::group({450, 130}), {25, 15});
  uiButtons();
  // He has free attacks again.
  NewDay::tell(this, [this] { hide(); });
  return true;
}

void PopupRaidBuyAttackCount::uiButtons() {
  // Called again after every purchase, so the old buttons must go first.
  _buttons->removeAll();
  auto* menu = ui::addMenu(_buttons, {0, _buttons->height() / 2});
  uiAdButton(menu);
  uiBuyButton(menu);
}

void PopupRaidBuyAttackCount::uiAdButton(Node* menu) {
  auto* button = ui::button(buttonPicture, [this](Ref*) { onClickAds(); });
  ui::put(menu, button, {15, 0}, {0, 0.5f})->setName("ATTACK_FOR_VIDEO");
  button->setEnabled(videosLeft() > 0);
  const float middle = button->width() / 2;
  const ui::AmountLook look{.textSize = 22, .maxWidth = button->width() - 20};
  ui::put(button, ui::amount("Assets/icon/icon_ad_1_1.png", ui::text("t_ui_randombox_msg_2"), look),
          {middle, 54});
  const std::string left = TovUtils::format("(%d/%d)", videosLeft(), setting("max_ads_attack_count"));
  ui::put(button, ui::label(left, {.size = 22}), {middle, 24});
}

void PopupRaidBuyAttackCount::uiBuyButton(Node* menu) {
  auto* button = ui::button(buttonPicture, [this](Ref*) { onClickBuy(); });
  ui::put(menu, button, {_buttons->width() - 15, 0}, {1, 0.5f})->setName("ATTACK_FOR_COINS");
  // The price depends on how many attacks were bought already, so it is worked out at each
  // drawing.
  const int price = raid::attackPrice(NewRaidManager::getInstance()->getBuyCount(), setting);
  ui::put(button, ui::amount("Assets/icon/icon_coin_2.png", std::to_string(price), {.iconSide = 44}),
          ui::middle(button));
}

void PopupRaidBuyAttackCount::onClickAds() {
  if (TovRewardAdsManager::mustWait()) return;
  // Counted again at the tap, since the button shows the number from its last drawing.
  if (videosLeft() < 1) {
    PopupDefault::showNotice("t_ui_error_15");
    return;
  }
  // The request is sent from the video's callback, so a tap alone buys nothing.
  TovRewardAdsManager::playRewardedAd(this, "new_raid_att", [this] {
    NewRaidManager::getInstance()->requestBuyAttackCount(
        PopupLoading::whenAnswered(this, &PopupRaidBuyAttackCount::callbackBuy), NewRaidManager::BY_VIDEO);
  });
}

// Whether the coins reach for a price that has risen is for the server to say.
void PopupRaidBuyAttackCount::onClickBuy() {
  auto* raid = NewRaidManager::getInstance();
  // The limit is checked before the coins, so a player who has reached it is told of that even
  // when he is short of coins.
  if (raid->getBuyCount() >= setting("max_devil_attack_count")) {
    PopupDefault::showNotice("t_ui_error_15");
  } else if (TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) <
             setting("devil_attack_price")) {
    PopupDefault::showNotice("t_ui_error_17");
  } else {
    raid->requestBuyAttackCount(PopupLoading::whenAnswered(this, &PopupRaidBuyAttackCount::callbackBuy),
                                NewRaidManager::BY_COINS);
  }
}

// The code says more than the flag, so the flag is ignored. The buttons and balances are redrawn
// after a failure too.
void PopupRaidBuyAttackCount::callbackBuy(bool, int code) {
  PopupDefault::showNotice(outcomeKey(code));
  uiButtons();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

void PopupRaidBuyAttackCount::hide() {
  // Runs on every way of closing that goes through hide(), the new day included, and may be unset.
  if (_onClosed) _onClosed();
  DelegatePopup::hide();
}
