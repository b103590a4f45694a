/*
 * Fills the strip above the lists: the hero, the buttons at the right for closing, offers and
 * videos, and the three shortcuts at the left. uiTop builds it once, and drawHero dresses the hero
 * again whenever the costumes are refreshed. The shortcuts to the prison and the raid can close
 * the dressing room, while the skins and the offers open above it.
 */
#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/store/Store.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/costumes/skins/PopupCostumeSkin.h"
#include "game/prison/PopupPrison.h"
#include "game/raid/NewRaidManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/stage/Areas.h"
#include "game/stage/actors/Hero.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/ItemViews.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PictureButton.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr const char* hasSeenSkins = "k_red_c2";

// A banner package runs, and the player has not yet taken its bonus.
bool offersBanner() {
  // A single bonus step that reports isReceive is enough to rule the banner out, whatever
  // isOnOffer would say.
  for (const InfoProductBanner* step : CashManager::getInstance()->getBannerAll()) {
    if (step->isBonus() && step->isReceive()) return false;
  }
  return PopupPurchaseBanner::isOnOffer();
}

}  // namespace

void PopupCostumeDefault::uiTop() {
  const float right = _top->width(), top = _top->height();
  CText* title = ui::outlinedLabel(ui::text("t_ui_costume_title"), {.size = 28});
  ui::put(_top, title, {right / 2, top - 10}, {0.5f, 1});

  _hero = Model::Hero::create(E_PLACE::NONE);
  _hero->setName("HERO");
  _hero->setSkinUse(false);
  _hero->setTalkShow(false);
  ui::put(_top, _hero, {right / 2 + 175, 56});
  // The first dressing is done here, since a refresh comes only after a change.
  drawHero();

  Node* menu = ui::addMenu(_top);
  auto* close = ui::swellingButton("Assets/ui/costume/btn_exit_2.png", [this](Ref*) { hide(); });
  ui::put(menu, close, {right - 70, top - 60})->setName("CLOSE");

  Sprite* sparkling = Sprite::create("Assets/ui/costume/event_1.png");
  sparkling->run(action::forever(ui::play("Assets/ui/costume/event_%d.png", 4)));
  auto* banner =
      TovNode::TovMenuItemSprite::create(sparkling, nullptr, [this](Ref*) { onClickCashBanner(); });
  ui::put(menu, banner, {right - 70, top - 170})->setName("COSTUME_SHOP");

  // Starts with the picture that drawAdsSimple uses when no video pays. The right one is chosen
  // once callbackInfo has the count.
  _adButton = ui::button("Assets/ui_common/ad_time_remaining1_2.png", [this](Ref*) { onClickAds(); });
  _adButton->setName("COSTUME_ADS");
  Node* reward =
      ui::amount(E_ITEMS::COSTUME_COIN, CostumeManager::videoCoins, {.iconSide = 44, .textSize = 28});
  ui::put(_adButton, reward, {_adButton->width() * 0.7f, _adButton->height() / 2})->setZ(1);
  ui::put(menu, _adButton, {right - _adButton->width() / 2, top - 280});

  uiShortcuts(menu);
}

void PopupCostumeDefault::uiShortcuts(Node* menu) {
  // Makes one shortcut and returns it, so that the caller can add a mark to it.
  const auto add = [menu](const char* name, float y, const char* icon, const char* text,
                          MenuItem::Callback press) {
    auto* button = ui::button("Assets/ui/menu_bottom/menu_btn_bg_01.png", std::move(press));
    button->setName(name);
    const Size size = button->contentSize();
    ui::fit(ui::put(button, Sprite::create(icon), {32, size.height / 2}), 42);
    // The text starts at 56 and ends 10 before the right edge: a button 200 wide leaves it 134,
    // from 56 to 190.
    const ui::Look look{.size = 20, .box = {size.width - 66, size.height}, .wraps = false};
    ui::put(button, ui::label(ui::text(text), look), {56, size.height / 2}, {0, 0.5f});
    return ui::put(menu, button, {size.width / 2, y});
  };
  Node* skins = add("COSTUME_SKINS", 120, "Assets/ui/menu_bottom/menu_btn_skin.png", "t_ui_costume_skin",
                    [this](Ref* button) { onClickSkin(static_cast<Node*>(button)); });
  add("COSTUME_PRISON", 180, "Assets/ui/menu_bottom/menu_btn_prison_2.png", "t_ui_prison",
      [this](Ref*) { onClickPrison(); });
  add("COSTUME_RAID", 240, "Assets/ui/menu_bottom/menu_btn_raid_3.png", "t_ui_new_raid_title",
      [this](Ref*) { onClickRaid(); });
  // The dot shows until the skins have been opened once; onClickSkin stores that.
  if (!Store::boolean(hasSeenSkins))
    addReddot(skins, {skins->width() - 5, skins->height() - 5}, {1, 1}, true);
}

void PopupCostumeDefault::drawHero() {
  _hero->setChangeParts();
  _hero->actionRun();
}

void PopupCostumeDefault::onClickCashBanner() {
  // The special tab of the shop stands in when there is no banner to offer.
  offersBanner() ? showPopup<PopupPurchaseBanner>() : showPopup<PopupPurchase>(PopupPurchase::specialTab);
}

void PopupCostumeDefault::onClickSkin(Node* button) {
  // Removing the dot clears it from this popup, and the stored flag keeps it from coming back in
  // the next one. The dot may be gone already, hence the test.
  if (Node* dot = button->find(UIReddot::nodeName)) dot->removeFromParent();
  Store::setBoolean(hasSeenSkins, true);
  showPopup<PopupCostumeSkin>();
}

void PopupCostumeDefault::onClickPrison() {
  showPopup<PopupPrison>();
  hide();
}

void PopupCostumeDefault::onClickRaid() {
  areas::openRaid();
  // openRaid is called in either case, but the dressing room closes only if the player meets the
  // conditions of the raid; otherwise he stays here.
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) hide();
}
