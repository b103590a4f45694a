/*
 * Builds the raid's window and keeps it in step with the manager. init lays out the areas and
 * signs up for the refresh topics, then onEnter asks the server for the raid's state. A good
 * answer leads to showInfo, which shows waiting rewards and has everything drawn anew; a bad one
 * gives a notice and closes the window. During an attack the three buttons do nothing, but hide()
 * itself does not look at that, so a failed answer or a tab can still close the window.
 */
#include "game/raid/PopupRaidDefault.h"

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/raid/NewRaidManager.h"
#include "game/raid/PopupRaidReward.h"
#include "game/raid/RaidNotices.h"
#include "game/raid/battle/UILayerRaidMain.h"
#include "game/raid/shop/PopupRaidShopDefault.h"
#include "game/raid/stats/UILayerRaidStatus.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/UIAdsCooldown.h"
#include "game/shell/start/NewDay.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/list/PopupListWeaponSpirit.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float stripHeight = 60, barHeight = 105, shopWidth = 305;

// Asked at the tap, so the buttons need not be redrawn when an attack begins or ends.
bool isLocked() {
  return NewRaidManager::getInstance()->isAttack();
}

// An icon and a caption beside it, together in the middle of the button.
void addCaption(Node* button, const std::string& icon, const std::string& key) {
  constexpr float gap = 8, margin = 14;
  Sprite* picture = Sprite::create(icon);
  CText* caption = ui::label(ui::text(key), {.size = 30});
  // What is left for the caption. A button 305 wide with an icon of 60 leaves 305 - 60 - 8 - 28 =
  // 209, and a caption of 250 is scaled by 209 / 250 to fit.
  const float room = button->width() - picture->width() - gap - 2 * margin;
  if (caption->width() > room) caption->setScale(room / caption->width());
  // Spare room is halved to centre the pair: in the same button a caption of 109 puts the icon at
  // 14 + (209 - 109) / 2 = 64 and itself at 132. The min keeps the left edge from falling below
  // the margin when the caption was shrunk.
  const float left = margin + (room - std::min(room, caption->width())) / 2, middle = button->height() / 2;
  ui::put(button, picture, {left, middle}, {0, 0.5f});
  ui::put(button, caption, {left + picture->width() + gap, middle}, {0, 0.5f});
}

}  // namespace

bool PopupRaidDefault::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initUi();
  // Exactly the topics that refresh() tells apart; a new one needs a place in both. Signing up
  // follows initUi, because refresh() needs the areas made there.
  for (const E_REFRESH topic : {E_REFRESH::RAID_STAT, E_REFRESH::RAID_ALL, E_REFRESH::RAID_ATTACK})
    RefreshManager::getInstance()->addUI(topic, this);
  NewDay::tell(this, [this] { showInfo(); });
  // The counter hangs below the dragon's hit points, beside the cooperation gauge.
  const Vec2 counterAt(width() / 2 + 60, height() - 112);
  // An empty node that marks the place. drawUiAdsCooldown finds it by name, so it must exist
  // before the next line.
  ui::put(this, Node::create(), counterAt)->setName(UIAdsCooldown::placeName);
  // A wait may already be running when the window opens.
  if (const int wait = AdsErrorManager::getInstance()->getAdsCooldown(); wait > 0) drawUiAdsCooldown(wait);
  return true;
}

// Stacks the areas from the bottom up. With a height of 1280 the buttons take 0 to 105, the stats
// 105 to 580, the balances 580 to 640 and the battle the upper half.
void PopupRaidDefault::initUi() {
  _root = ui::put(this, ColorLayer::create(Rgba(0, 0, 0, 255), contentSize()), {});
  const float middle = height() / 2;
  _battleArea = ui::put(_root, ui::group({width(), middle}), {0, middle});
  Node* strip = ui::put(_root, ColorLayer::create(Rgba(0, 0, 0, 255), {width(), stripHeight}),
                        {0, middle - stripHeight});
  auto* balances = UICurrency::create(
      {E_ITEMS::COSTUME_COIN, E_ITEMS::MATERIAL, E_ITEMS::HONOR_POINT, E_ITEMS::DRAGON_BALL});
  ui::put(strip, balances, ui::middle(strip), {0.5f, 0.5f})->setZ(4);
  _tabArea = ui::put(_root, ui::group({width(), middle - stripHeight - barHeight}), {0, barHeight});
  _buttonBar = ui::put(_root, ColorLayer::create(Rgba(19, 26, 33, 255), {width(), barHeight}), {});
  // Must come before uiStatus, which looks up the battle tab to tell it of level-ups.
  uiMain();
  uiButton();
  uiStatus();
}

void PopupRaidDefault::uiMain() {
  auto* tab = _battleArea->find<UILayerRaidMain>("MAIN");
  if (!tab) {
    tab = ui::put(_battleArea, UILayerRaidMain::create(_battleArea->contentSize()), {});
    tab->setName("MAIN");
    tab->setCallbackHide(whileAlive(this, [this] { callbackHide(); }));
  }
  tab->refreshUI();
}

void PopupRaidDefault::uiStatus() {
  auto* tab = _tabArea->find<UILayerRaidStatus>("STAT");
  if (!tab) {
    tab = ui::put(_tabArea, UILayerRaidStatus::create(_tabArea->contentSize()), {});
    tab->setName("STAT");
    tab->setCallbackHide(whileAlive(this, [this] { callbackHide(); }));
    auto* battle = _battleArea->find<UILayerRaidMain>("MAIN");
    // Tied to the life of the battle tab, not of this window, because that is the pointer the
    // callback uses.
    tab->setCallbackLevelup(whileAlive(battle, [battle] { battle->callbackLevelup(); }));
  }
  tab->refreshUI();
}

// Unlike the tabs, the bar is emptied and built again at each call. No pointer to its buttons may
// be kept, and the new exit is set as the close button each time.
void PopupRaidDefault::uiButton() {
  _buttonBar->removeAll();
  auto* menu = ui::addMenu(_buttonBar, ui::middle(_buttonBar));
  auto* exit = ui::button("Assets/ui/raid/btn_on_raid_1_1.png", [this](Ref*) { onClickClose(); });
  ui::put(menu, exit, {-shopWidth / 2, 0}, {1, 0.5f})->setName("RAID_EXIT");
  setCloseButton(exit);
  addCaption(exit, "Assets/ui/menu_bottom/menu_btn_normal.png", "t_ui_raid_bt_exit");

  // Takes its height from the exit, which is therefore made first. The neighbours meet its edges,
  // at half of shopWidth on either side of the middle.
  auto* shop = ui::wideButton("Assets/ui/raid/btn_on_raid_2_1.png", {shopWidth, exit->height()},
                              [this](Ref*) { onClickShop(); });
  ui::put(menu, shop, {})->setName("RAID_SHOP");
  addCaption(shop, "Assets/ui/raid/menu_btn_raid_shop.png", "t_ui_raid_bt_shop");

  auto* spirits = ui::button("Assets/ui/raid/btn_on_raid_1_2.png", [this](Ref*) { onClickSpirit(); });
  ui::put(menu, spirits, {shopWidth / 2, 0}, {0, 0.5f})->setName("RAID_SPIRITS");
  addCaption(spirits, "Assets/ui/raid/menu_btn_spirit.png", "t_ui_weapon_spirit_1");
  addCheckedReddot(spirits, {spirits->width() - 15, spirits->height() - 15}, {0.5f, 0.5f}, 2,
                   [] { return WeaponSpiritManager::getInstance()->isReddotCondition(); });
}

// The counter belongs to the AdsErrorManager and is only lent to this window until hide() gives it
// back. The mark is a child of the window, and its position also holds inside _root, which lies at
// the window's origin.
void PopupRaidDefault::drawUiAdsCooldown(int seconds) {
  auto* ads = AdsErrorManager::getInstance();
  ads->lendUiAdsCooldown(_root, seconds);
  ads->getUiAdsCooldown()->show(find(UIAdsCooldown::placeName)->position());
}

void PopupRaidDefault::onEnter() {
  DelegatePopup::onEnter();
  // The false says that this is not the start-up, so the reply adds nothing to the rewards kept
  // for later.
  NewRaidManager::getInstance()->requestInfo(
      PopupLoading::whenAnswered(this, &PopupRaidDefault::callbackInfo), false);
}

void PopupRaidDefault::callbackInfo(bool succeeded, int code) {
  if (succeeded) return showInfo();
  PopupDefault::showNotice(raid::errorKey(code));
  hide();
}

void PopupRaidDefault::showInfo() {
  auto* raid = NewRaidManager::getInstance();
  if (const auto rewards = raid->getListIntroReward(); !rewards.empty()) {
    showPopup<PopupRaidReward>(rewards);
    // Emptied once shown, since showInfo also runs on a new day and after every good answer, and
    // would show the same rewards again.
    raid->clearListIntroReward();
  }
  uiButton();
  // RAID_ALL comes back to refresh() below and redraws both tabs.
  for (const E_REFRESH topic : {E_REFRESH::RAID_ALL, E_REFRESH::CURRENCY})
    RefreshManager::getInstance()->refreshUI(topic);
}

void PopupRaidDefault::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::RAID_ALL || topic == E_REFRESH::RAID_ATTACK) uiMain();
  if (topic == E_REFRESH::RAID_ALL || topic == E_REFRESH::RAID_STAT) uiStatus();
}

void PopupRaidDefault::onClickShop() {
  if (!isLocked()) showPopup<PopupRaidShopDefault>(PopupRaidShopDefault::E_TYPE::SUMMON);
}

void PopupRaidDefault::onClickClose() {
  if (!isLocked()) hide();
}

void PopupRaidDefault::onClickSpirit() {
  if (!isLocked()) showPopup<PopupListWeaponSpirit>();
}

void PopupRaidDefault::hide() {
  // The counter has to leave _root before the window goes.
  AdsErrorManager::getInstance()->returnUiAdsCooldown();
  DelegatePopup::hide();
}
