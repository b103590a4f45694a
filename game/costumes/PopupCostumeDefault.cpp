/*
 * Builds the dressing room from a strip for the hero and a list area below it, and switches the
 * lists. init lays everything out and draws the first tab; onEnter then asks for the day and the
 * costume data, and callbackInfo draws the list again or closes the popup. A tab press runs
 * through onClickButton, which stores _tab, to drawContent, which finds or makes the layer of that
 * name. The arrow changes the height of _content, and drawContent hands the new height to the tab
 * on show.
 */
#include "game/costumes/PopupCostumeDefault.h"

#include "engine/input/Touch.h"
#include "engine/input/TouchListener.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/PartNames.h"
#include "game/costumes/tabs/UILayerCostumeDefault.h"
#include "game/costumes/tabs/UILayerCostumeJewel.h"
#include "game/costumes/tabs/UILayerCostumeSet.h"
#include "game/costumes/tabs/UILayerCostumeStone.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/start/NewDay.h"
#include "game/story/StoryManager.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// The hero's strip and the row of tabs keep these heights on every screen, and the list takes the
// rest. A popup 1280 high has its list area from 105 to 880, which is 775 high.
constexpr float topHeight = 400, currencyHeight = 60, bottomHeight = 105;
constexpr Rgba ground(19, 26, 33, 255);
constexpr const char* stoneTab = "STONE";
constexpr const char* tabOff = "Assets/ui/menu_bottom/costume_menu_btn_bg_off_new.png";
constexpr const char* tabOn = "Assets/ui/menu_bottom/costume_menu_btn_bg_on_new.png";

struct PartTab {
  const char* name;
  const char* icon;
};
// The names do three jobs: partOf turns them into a part for the caption, createTab picks the
// layer by them, and drawButton finds the buttons by them.
constexpr PartTab partTabs[] = {
    {"HEAD", "Assets/ui/costume/icon_head.png"},   {"BODY", "Assets/ui/costume/icon_body.png"},
    {"CAPE", "Assets/ui/costume/icon_cape.png"},   {"HAND", "Assets/ui/costume/icon_hand.png"},
    {"FOOT", "Assets/ui/costume/icon_foot.png"},   {"JEWEL", "Assets/ui/costume/icon_jewel.png"},
    {"SETITEM", "Assets/ui/costume/icon_set.png"},
};

UILayerCostumeParent* createTab(const std::string& name, Size size) {
  if (name == stoneTab) return UILayerCostumeStone::create(size);
  if (name == "SETITEM") return UILayerCostumeSet::create(name, size);
  if (name == "JEWEL") return UILayerCostumeJewel::create(name, size);
  // The five parts from HEAD to FOOT share this plain list.
  return UILayerCostumeDefault::create(name, size);
}

// An unseen layer that takes every touch on it.
Node* createCover(Size size) {
  Node* cover = ui::group(size);
  auto* listener = TouchListener::create();
  listener->began = [cover](Touch* touch) { return cover->covers(touch->location()); };
  cover->addTouchListener(listener);
  return cover;
}

}  // namespace

bool PopupCostumeDefault::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  initUi();
  // Comes after initUi, because a refresh calls drawHero, which needs _hero.
  RefreshManager::getInstance()->addUI(E_REFRESH::COSTUME, this);
  TovAnalyticsManager::LogEvent("z_costume_enter", false);
  // A wait of 0 must not be passed on, since drawUiAdsCooldown takes 0 as the order to start a
  // whole new wait.
  if (const int seconds = AdsErrorManager::getInstance()->getAdsCooldown(); seconds > 0)
    drawUiAdsCooldown(seconds);
  return true;
}

void PopupCostumeDefault::initUi() {
  const float topEdge = height() - topHeight;
  Sprite* room = ui::pixelArt("Assets/battle_bg/prison/dressroom_bg.png", 1);
  // The larger of the two scales fills the strip both ways, and what is too much sticks out. With
  // a strip of 720 by 400, a picture of 360 by 100 gets max(2, 4) = 4. A picture without width is
  // left alone, as it would mean a division by zero.
  if (room->width() > 0)
    room->setScale(std::max(width() / room->width(), (height() - topEdge) / room->height()));
  ui::put(this, room, {width() / 2, topEdge}, {0.5f, 0});

  // _top and _content come first because the calls below put their nodes into them. drawContent
  // goes last, as it moves both bars.
  _top = ui::put(this, ui::group({width(), topHeight}), {0, topEdge});
  _content = ui::put(this, ColorLayer::create(ground, {width(), topEdge - bottomHeight}), {0, bottomHeight});
  uiTop();
  uiButton();
  uiContentBar();
  uiContentCurrency();
  drawContent();
}

void PopupCostumeDefault::onEnter() {
  DelegatePopup::onEnter();
  NewDay::ask(this, [this] {
    CostumeManager::getInstance()->requestInfo(
        PopupLoading::whenAnswered(this, &PopupCostumeDefault::callbackInfo));
  });
}

void PopupCostumeDefault::show() {
  DelegatePopup::show();
  // A story that came before the popup would lie hidden under it.
  constexpr int storyOfFirstVisit = 7;
  StoryManager* stories = StoryManager::getInstance();
  // The collectors' story is not asked for in the same visit that shows this one.
  if (!stories->isStoryOpen(storyOfFirstVisit)) return stories->showStory(storyOfFirstVisit);
  CostumeManager::getInstance()->showCollectorsStory();
}

void PopupCostumeDefault::callbackInfo(bool succeeded) {
  if (!succeeded) return closeWithNotice("t_ui_error_30");
  drawAdsSimple();
  drawContent();
}

void PopupCostumeDefault::hide() {
  // Gives back the counter that drawUiAdsCooldown borrowed, before the popup closes.
  AdsErrorManager::getInstance()->returnUiAdsCooldown();
  DelegatePopup::hide();
}

void PopupCostumeDefault::refresh(E_REFRESH topic, const ValueMap&) {
  // Redraws the hero alone; the lists are redrawn through drawContent.
  if (topic == E_REFRESH::COSTUME) drawHero();
}

// --- The tabs --------------------------------------------------------------------------------------------

void PopupCostumeDefault::uiButton() {
  Node* bar = ui::put(this, ColorLayer::create(ground, {width(), bottomHeight}), {0, 0});
  auto* menu = ui::addMenu(bar, ui::middle(bar));
  for (const PartTab& tab : partTabs) {
    // Holding a reference to the loop's entry is fine here, as partTabs lives as long as the
    // program.
    auto* button = ui::button(tabOff, [this, &tab](Ref*) { onClickButton(tab.name); });
    button->setName(tab.name);
    const Size size = button->contentSize();
    ui::put(button, Sprite::create(tab.icon), {size.width / 2, size.height / 2 + 14})->setZ(1);
    const std::string name = partName(CostumeManager::partOf(tab.name));
    CText* caption = ui::label(name, {.size = 22, .box = {size.width * 0.9f, 40}});
    ui::put(button, caption, {size.width / 2, 0}, {0.5f, 0})->setTag(ui::captionTag);
    caption->setZ(1);
    menu->add(button);
  }
  menu->alignInRow(0);
  // Must be set before drawButton, which looks for the buttons in it.
  _tabButtons = menu;
  drawButton();
}

void PopupCostumeDefault::drawButton() {
  for (const PartTab& tab : partTabs) {
    auto* button = _tabButtons->find<TovNode::TovMenuItemSprite>(tab.name);
    // With the stones open no name matches, so all the part buttons show as off.
    ui::setButtonPicture(button, _tab == tab.name ? tabOn : tabOff);
    ui::drawCaption(button, _tab == tab.name);
  }
}

void PopupCostumeDefault::onClickButton(const std::string& tab) {
  _tab = tab;
  drawButton();
  drawContent();
}

void PopupCostumeDefault::uiContentBar() {
  _contentBar = ui::addMenu(_content);

  auto* toggle = ui::button("Assets/ui/costume/menu_btn_list_bar.png", [this](Ref*) { onClickContentBar(); });
  toggle->setName("EXPAND_TOGGLE");
  _expandArrow = ui::put(toggle, Sprite::create("Assets/ui/costume/menu_btn_list_1.png"), ui::middle(toggle));
  ui::put(_contentBar, toggle, {width() / 2, 0}, {0.5f, 0});

  auto* stones =
      ui::button("Assets/ui/costume/menu_btn_list_bar2.png", [this](Ref*) { onClickButton(stoneTab); });
  stones->setName(stoneTab);
  const float middle = stones->height() / 2;
  ui::put(stones, Sprite::create("Assets/ui/costume/menu_btn_stone.png"), {14, middle}, {0, 0.5f});
  ui::put(stones, ui::label(ui::text("t_ui_stone_reinforce"), {.size = 20}), {64, middle}, {0, 0.5f});
  ui::put(_contentBar, stones, {0, 0}, {0, 0});
}

void PopupCostumeDefault::uiContentCurrency() {
  _currencyBar =
      ui::put(_content, ColorLayer::create(Rgba(0, 0, 0, 255), {width(), currencyHeight}), {}, {0, 1});
  auto* currencies = UICurrency::create({E_ITEMS::COSTUME_COIN, E_ITEMS::GEM, E_ITEMS::MATERIAL,
                                         E_ITEMS::HONOR_POINT, E_ITEMS::COSTUME_COUPON});
  ui::put(_currencyBar, currencies, ui::middle(_currencyBar), {0.5f, 0.5f});
}

void PopupCostumeDefault::drawContent() {
  // Both bars follow the upper edge of _content, which moves when the list is drawn up. The
  // currencies hang below that edge, so the tab gets 60 less: 715 of 775.
  _contentBar->setY(_content->height());
  _currencyBar->setY(_content->height());
  const Size size(_content->width(), _content->height() - currencyHeight);

  // A tab that was opened once stays, with its filter and its place in the list.
  const std::string name = _tab + "_LAYER";
  auto* tab = _content->find<UILayerCostumeParent>(name);
  if (!tab) {
    tab = ui::put(_content, createTab(_tab, size), {0, 0});
    tab->setName(name);
  }
  if (_visibleTab && _visibleTab != tab) _visibleTab->setVisible(false);
  _visibleTab = tab;
  tab->setVisible(true);
  // The list may have been drawn up or down while this tab was hidden, so its old height can't be
  // relied on.
  tab->setContentSize(size);
  tab->refreshList();
}

void PopupCostumeDefault::onClickContentBar() {
  // 280 of the strip's 400, so the top 120 with the title and the middle of the close button stays
  // in view.
  constexpr float gain = 0.7f * topHeight;
  constexpr const char* coverName = "EXPAND";
  // The cover doubles as the record of the state: if it is there, the list is drawn up, and this
  // press brings it down.
  Node* cover = _top->find(coverName);
  _content->setContentSize({_content->width(), _content->height() + (cover ? -gain : gain)});
  _expandArrow->setRotation(cover ? 0 : 180);
  if (cover) {
    cover->removeFromParent();
  } else {
    // The buttons that the list now hides must not take its touches.
    cover = createCover({_top->width(), gain});
    cover->setName(coverName);
    _top->add(cover, 1000);
  }
  // Passes the new height to the bars and to the visible tab.
  drawContent();
}
