/*
 * Turns the player's clicks into requests and the answers into new state for the popup. Spending
 * runs from a click through askToPay, which checks the balance and asks for consent, to
 * requestPurchase, which stores the new balances. Taking hearts runs through requestReward to
 * responseReward. Both paths end in requestInfo, whose callbackInfo notes the time and redraws
 * everything. The video for hearts stands apart and redraws only the buttons.
 */
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/prison/PrisonManager.h"
#include "game/prison/PrisonRules.h"
#include "game/prison/ResetNotice.h"
#include "game/prison/side/PopupJelly.h"
#include "game/shell/ads/E_ADS_WATCH.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

void playButtonSound() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
}

}  // namespace

// PrisonManager has a getter for each skill. Whatever is neither TIME nor DOUBLE gets the expand
// level, so a further skill needs its own branch here.
int PopupJelly::levelOf(E_JELLY skill) {
  const PrisonManager* prison = PrisonManager::getInstance();
  if (skill == jellyRules::TIME) return prison->getJellyLvTime();
  return skill == jellyRules::DOUBLE ? prison->getJellyLvDouble() : prison->getJellyLvExpand();
}

void PopupJelly::requestInfo() {
  PrisonManager::getInstance()->requestJellyInfo(PopupLoading::whenAnswered(this, &PopupJelly::callbackInfo));
}

void PopupJelly::callbackInfo(bool succeeded) {
  // Without an answer the popup closes instead of staying open with old figures.
  if (!succeeded) return hide();
  // Has to come before drawButtons, because startCountdown measures the jelly's progress from this
  // moment.
  _infoTime = UtilsDate::getTime();
  drawInfo();
  drawContent();
  drawButtons();
}

// --- Buying -------------------------------------------------------------------------------------

bool PopupJelly::canPay(E_ITEMS currency, int price) {
  // Every currency other than MATERIAL is measured against the costume coins. A balance equal to
  // the price is enough.
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  return TovUtils::toInt(currency == E_ITEMS::MATERIAL ? money->getMaterial() : money->getCostumeCoin()) >=
         price;
}

void PopupJelly::askToPay(const std::string& thing, E_ITEMS currency, int price,
                          std::function<void()> confirmed) {
  // Here confirmed is dropped: after getting more, the player has to click again.
  if (!canPay(currency, price)) return showPopup<PopupCurrencyDetail>(currency);
  // The actions handed in capture this popup, so they are wrapped in whileAlive before the
  // question box gets them.
  PopupDefault::ask(thing, ui::askPrice("t_ui_msg_buy", currency, price),
                    whileAlive(this, std::move(confirmed)));
}

void PopupJelly::onClickJellyBuy() {
  playButtonSound();
  askToPay(ui::text("t_ui_prison_jelly_name"), E_ITEMS::COSTUME_COIN,
           PrisonManager::getInstance()->getJellyPrice(),
           [this] { requestPurchase(TovHttpNew::ofPlayer("/jelly/buy")); });
}

void PopupJelly::onClickItemBuy(E_JELLY skill) {
  playButtonSound();
  const GameData* data = GameData::getInstance();
  // The price is worked out at the click from the level of that moment, while the request names
  // only the skill.
  askToPay(data->GetJellyName(skill), jellyRules::currency(skill),
           data->GetJellyUpgrade(skill, levelOf(skill)), [this, skill] {
             TovHttpNew request = TovHttpNew::ofPlayer("/jelly/skill");
             request.setData("_skillType", skill);
             requestPurchase(request);
           });
}

void PopupJelly::requestPurchase(TovHttpNew request) {
  // Prepared before sending, as the handler below captures it. A failed purchase leaves the screen
  // as it is.
  auto reload = PopupLoading::whenAnswered(this, [this](bool isAnswered) {
    if (isAnswered) requestInfo();
  });
  // The handler captures reload but not the popup itself, because the balances belong to the
  // player. It is mutable so that its copy of reload can be called as a non-const object.
  request.send([reload](const ServerReply& reply) mutable {
    UserInfoMoney* money = UserInfoMoney::getInstance();
    // Each balance is written only if its field tests true; otherwise the old one stays.
    if (const Json coins = reply["_coin"]) money->setCostumeCoin(std::to_string(coins.toInt64()));
    if (const Json material = reply["_material"]) money->setMaterial(std::to_string(material.toInt64()));
    // The jelly will be full at another time now.
    if (reply) GameData::getInstance()->requestPushInfo("jelly");
    // Comes after the balances, since the redraw that follows chooses the upgrade buttons'
    // pictures by canPay.
    reload(static_cast<bool>(reply));
  });
}

// --- Hearts -------------------------------------------------------------------------------------

void PopupJelly::onClickReward() {
  playButtonSound();
  PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_ui_prison_jelly_msg5"),
                    whileAlive(this, [this] { requestReward(); }));
}

void PopupJelly::requestReward() {
  TovHttpNew::aboutPlayer("/jelly/explore/%d")
      .send(PopupLoading::whenAnswered(this, &PopupJelly::responseReward));
}

void PopupJelly::responseReward(const ServerReply& reply) {
  const int hearts = reply["_new"].toCount();
  // Unless the reply reports at least one new heart and carries the heart field, nothing is
  // announced or reloaded.
  if (hearts < 1 || !reply["_heart"]) return;
  requestInfo();
  if (_callbackHeart) _callbackHeart();
  PopupDefault::showNoticeText(ui::text("t_ui_item_prison_heart") + "\n" +
                               ui::text("t_ui_msg_get_5", hearts));
  // Taking hearts makes room in the store, so here too the moment at which it is full moves.
  GameData::getInstance()->requestPushInfo("jelly");
}

void PopupJelly::onClickAds() {
  playButtonSound();
  // Leaves without a message when no video is on offer or the ad manager demands a wait.
  if (!PrisonManager::getInstance()->isAds() || TovRewardAdsManager::mustWait()) return;
  // Tested before the video starts, so that the player doesn't watch one for a popup that is about
  // to close.
  if (noticePrisonReset()) return hide();
  TovRewardAdsManager::offerRewardedAd(
      this, "prisonfree", E_ADS_WATCH::PRISON_HEART, std::to_string(prisonRules::heartsPerVideo), [this] {
        PrisonManager::getInstance()->requestAds(
            PopupLoading::whenAnswered(this, &PopupJelly::callbackAdsTicket));
      });
}

void PopupJelly::callbackAdsTicket(bool succeeded) {
  // Only the video's state has changed. The reward button is rebuilt too, but its clock goes on
  // correctly, because it is worked out from the unchanged _infoTime.
  if (succeeded) drawButtons();
}
