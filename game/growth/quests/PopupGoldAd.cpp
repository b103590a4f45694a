/*
 * Shows how much gold a video would bring, and plays it on a touch or when a countdown runs out.
 * uiContents makes the frame that uiButtons then fills, and the label of seconds carries the
 * countdown's action. onClickWatch ends the countdown and starts the video; its reward callback
 * leads to grantGold, which pays and closes, while the other callback just closes.
 */
#include "game/growth/quests/PopupGoldAd.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/tables/ParameterManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/AdSlots.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/ui/CText.h"
#include "game/ui/ItemViews.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"

namespace {

constexpr int countdownStart = 6;

}  // namespace

// Defined here, where CText is a complete type, because the header only declares the class that
// its RefPtr member holds.
PopupGoldAd::PopupGoldAd() = default;
PopupGoldAd::~PopupGoldAd() = default;

bool PopupGoldAd::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // The contents come first, because the buttons are placed in the frame that they create.
  uiContents();
  uiButtons();
  hideOnTouchOutside();
  return true;
}

void PopupGoldAd::onEnter() {
  DelegatePopup::onEnter();
  // The offer counts as an explanation of gold.
  TovAnalyticsManager::LogEvent("m_explain_goods", false);
}

void PopupGoldAd::uiContents() {
  // A little larger than the picture, which leaves its edge free.
  _frame = ui::put(this, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {512, 308}),
                   {width() / 2, height() / 2});
  const float middle = _frame->width() / 2;
  ui::put(_frame, ui::pixelArt("Assets/ui/ads/bg_ad_2_1.png", 4), {middle, _frame->height() / 2});
  ui::put(_frame, ui::label(ui::text("t_ui_error_14"), {.size = 20}), {middle, 135}, {0.5f, 1});
  ui::put(_frame, ui::itemBox(ItemsManager::getInstance()->getItems(E_ITEMS::GOLD, gold())), {middle, 190});
}

void PopupGoldAd::uiButtons() {
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 55});
  auto* close = ui::button("Assets/ui_common/btn_ok.png", ui::text("t_ui_close"), [this](Ref*) { hide(); });
  close->setName("CLOSE");
  menu->add(close);
  auto* watch = ui::button("Assets/ui_common/btn_ok.png", [this](Ref*) { onClickWatch(); });
  watch->setName("WATCH");
  menu->add(watch);
  menu->alignInRow(10);

  const Vec2 centre(watch->width() / 2, watch->height() / 2);
  ui::put(watch, Sprite::create("Assets/icon/icon_ad_1_1.png"), centre, {1, 0.5f});
  _secondsLabel = ui::put(watch, ui::label(""), centre + Vec2(10, 0), {0, 0.5f});
  // The label must exist by now, since setCountdown writes to it.
  setCountdown(countdownStart);
  // Takes one off each second. From 6 the count reaches 0 after six seconds, and the video starts
  // as if the button had been touched.
  _secondsLabel->run(action::forever(action::sequence(action::wait(1), action::call([this] {
                                                        setCountdown(_countdown - 1);
                                                        if (_countdown <= 0) onClickWatch();
                                                      }))));
}

void PopupGoldAd::setCountdown(int seconds) {
  _countdown = seconds;
  _secondsLabel->setString(std::to_string(seconds));
}

void PopupGoldAd::onClickWatch() {
  setCountdown(countdownStart);
  // Stops the countdown, or it would go on during the video and ask for another one.
  _secondsLabel->stopActions();
  TovRewardAdsManager::playRewardedAd(
      this, "gold_pop", [this] { grantGold(); }, [this] { hide(); });
}

std::string PopupGoldAd::gold() const {
  // Four times the player's ad earnings; with the hand costume, eleven times that again, so 44
  // times in all.
  std::string gold =
      TovUtils::bigMulNum(UserInfo::getInstance()->getEarnGoldFinal(_place, E_EARNGOLD::AD, false), "4");
  if (CostumeManager::getInstance()->isEquip(CostumeManager::HAND, 11))
    gold = TovUtils::bigMulNum(std::move(gold), "11");
  return gold;
}

void PopupGoldAd::grantGold() {
  // The amount is computed anew, so it follows the player's earnings at this moment and can differ
  // from the one in the box.
  ItemsManager::getInstance()->setReward(E_ITEMS::GOLD, 0, gold(), true);
  // Sets the ad time that CellQuest::onUpgrade looks at: while it is above 0, a failed purchase
  // doesn't bring up this popup.
  UserInfo::getInstance()->setAdsTime(
      adSlot::goldForQuest, ParameterManager::getInstance()->getParameterInteger("ads_buff_count"), true);
  hide();
}
