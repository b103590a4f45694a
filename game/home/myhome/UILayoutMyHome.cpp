/*
 * Builds the home's tab and handles its touches. The ad strip, the boost and the list of rooms lie
 * one below the other. A touch on a room's screen leads to a rewarded ad whose callback pays
 * through Room, and a touch on the level button raises the room. Both paths end in
 * drawBoostAndList, because the widgets show values that they don't watch themselves.
 */
#include "game/home/myhome/UILayoutMyHome.h"

#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/home/AdRewards.h"
#include "game/home/myhome/UILayoutBoost.h"
#include "game/home/shop/UILayoutShopAds.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/ads/TovRewardAdsManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

void playClick() {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
}

}  // namespace

bool UILayoutMyHome::init() {
  constexpr float adsHeight = 135, boostHeight = 80, rowHeight = 170;
  // The tab's height is the sum of its parts: 135 + 80 + 5 * 170 = 1065. The list begins below the
  // two strips, at 215.
  if (!initTab(adsHeight + boostHeight + Room::count * rowHeight)) return false;
  Layout* ads = addStrip(home::panel({innerWidth, adsHeight}));
  ui::put(ads, UILayoutShopAds::create(UserInfo::getInstance()->getCurrentPlace()), ui::middle(ads));
  Layout* boost = addStrip(Layout::create({innerWidth, boostHeight}), adsHeight);
  _boost = ui::put(boost, UILayoutBoost::create({712, boostHeight}), ui::middle(boost));
  uiList(adsHeight + boostHeight, rowHeight);
  return true;
}

void UILayoutMyHome::drawBoostAndList() {
  _boost->refresh();
  drawList();
}

void UILayoutMyHome::onClickAdsAsk(Room room) {
  playClick();
  // A touch during the room's rest, or while the ads manager asks to wait, has no effect but the
  // click sound.
  if (room.restSeconds() > 0 || TovRewardAdsManager::mustWait()) return;
  if (room.isFull()) {
    // A full room takes no more videos. Below the top level its row offers the level button
    // instead, so only a room at the top explains itself with a notice.
    if (room.isAtTop()) PopupDefault::showNotice("t_ui_myhome_notice");
    return;
  }
  // The room is captured by value, which is enough as it is only a number. It must be paid before
  // the redraw, or the row and the boost would show the old counts.
  const auto reward = [this, room] {
    room.reward();
    drawBoostAndList();
  };
  if (room.isBuilt() || UserInfo::getInstance()->getAdsFree())
    return TovRewardAdsManager::offerRewardedAd(this, room.adSlot(), room.kind().offer,
                                                std::to_string(room.kind().amount), reward);
  // An empty room has no reward to show.
  PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_ui_myhome_buff_8"),
                    whileAlive(this, [this, room, reward] {
                      TovRewardAdsManager::playRewardedAd(this, room.adSlot(), reward);
                    }));
}

void UILayoutMyHome::onClickItem(Room room, const Node* button) {
  playClick();
  home::toastOver(button, 1, ui::text(room.kind().rewardKey));
}

void UILayoutMyHome::onClickUpgrade(Room room) {
  playClick();
  if (!room.isFull() || room.isAtTop()) return;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  // The first level is free and only asks for consent. Later ones cost Room::levelGems and are
  // bought at once, without a question.
  if (!room.isBuilt()) {
    PopupDefault::ask(ui::text("t_ui_myhome_name"), ui::text("t_ui_town_msg_7"),
                      whileAlive(this, [this, room] { upgrade(room); }));
  } else if (money->getGem() >= Room::levelGems) {
    upgrade(room);
    money->setGem(-Room::levelGems, true);
  } else {
    showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
  }
}

void UILayoutMyHome::upgrade(Room room) {
  room.upgrade();
  // The raised room has an empty count again, so the boost may have to change from its text back
  // to the bar.
  drawBoostAndList();
}
