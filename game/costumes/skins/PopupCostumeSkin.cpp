/*
 * Builds the dressing room on entry and afterwards redraws it from the state in
 * CostumeSkinManager. The popup keeps no skin of its own: the one on the altar follows from the
 * worn and the tried skin in the manager, so a change made elsewhere arrives as a refresh topic
 * and leads to a full redraw. The ui methods create the nodes and fill the member pointers, which
 * the draw methods use unchecked, so building must come before drawing. The open tab is the one
 * piece of view state held here.
 */
#include "game/costumes/skins/PopupCostumeSkin.h"

#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/RefreshManager.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/SkinViews.h"
#include "game/costumes/skins/UILayerCostumeSkinList.h"
#include "game/costumes/skins/UILayerCostumeSkinShop.h"
#include "game/player/UserInfo.h"
#include "game/stage/actors/AnotherHero.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupToast.h"

namespace {

// The picture band at the top and the bonus bar at the bottom have fixed heights; the list takes
// what is left between them.
constexpr float infoHeight = 432, statsHeight = 68;
// The tabs reach into the picture above them; only the line that they stand on is below it.
constexpr float tabBarHeight = 84, tabLineHeight = 20;
// The hero is replaced at each redraw, so the tap handler finds him by this tag instead of keeping
// a pointer.
constexpr int heroTag = 1000;
constexpr const char* clickSound = "Sound/upgrade2.mp3";

// Whether the hero on the altar wears something else than the one in the fight.
bool isTryingOn() {
  const CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  const int tried = skins->getCostumeSkinEquipDummy();
  // Trying the skin that is worn already doesn't count: with 5 worn, a tried 5 gives false and a
  // tried 7 gives true.
  return tried != CostumeSkinManager::noSkin && tried != skins->getCostumeSkinEquip();
}

// May be noSkin, when nothing is tried and nothing is worn; then the hero stands in his costumes.
int shownSkin() {
  const CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  return isTryingOn() ? skins->getCostumeSkinEquipDummy() : skins->getCostumeSkinEquip();
}

// The manager keeps a fraction, so 0.25 becomes 25 here.
double ownedPercent() {
  return CostumeSkinManager::getInstance()->getEffectOwned() * 100;
}

void addBar(Node* parent, float height) {
  ui::put(
      parent,
      NineSlice::create("Assets/ui/costume/costume_menu_bar.png", {4, 10, 1, 1}, {parent->width(), height}),
      {0, 0}, {0, 0});
}

// Emptying the plate first keeps the captions of earlier redraws from piling up. The label is
// returned so that the caller can style it further.
CText* writeOn(Node* plate, const std::string& text) {
  plate->removeAll();
  return ui::put(plate, ui::label(text, {.box = {plate->width() - 20, plate->height() - 4}}),
                 ui::middle(plate));
}

}  // namespace

bool PopupCostumeSkin::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMELESS)) return false;
  // The tried skin lives in the manager and would still be set from an earlier visit, so it is
  // cleared before the first drawing.
  CostumeSkinManager::getInstance()->setCostumeSkinEquipDummy(CostumeSkinManager::noSkin);
  // COSTUME_DUMMY comes from a tap on a card of the collection, COSTUME among others from the
  // purchase popup.
  for (const E_REFRESH topic : {E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY, E_REFRESH::COSTUME_DUMMY})
    RefreshManager::getInstance()->addUI(topic, this);
  return true;
}

// uiContainer goes first, as the other ui methods put their nodes into its bands. drawAll goes
// last, as it refreshes the open tab and so needs the list that the layer builds on entering.
void PopupCostumeSkin::onEnter() {
  DelegatePopup::onEnter();
  uiContainer();
  uiInfo();
  uiTab();
  uiTabContents();
  uiStats();
  drawAll();
  // The first drawing uses what the manager knows already; the answer draws everything again or
  // closes the popup.
  CostumeSkinManager::getInstance()->requestSkinIsBuy(
      PopupLoading::whenAnswered(this, &PopupCostumeSkin::callbackInfo));
}

// The topic doesn't matter: wearing, buying and trying on can each change several parts of the
// screen.
void PopupCostumeSkin::refresh(E_REFRESH, const ValueMap&) {
  drawAll();
}

void PopupCostumeSkin::callbackInfo(bool succeeded) {
  if (succeeded) return drawAll();
  closeWithNotice("t_ui_error_30");
}

// --- Building -----------------------------------------------------------------------------------

void PopupCostumeSkin::uiContainer() {
  // Entering again builds everything anew, so the nodes of an earlier entry must go first.
  removeAll();
  const auto addBand = [this](float bottom, float height) {
    return ui::put(this, Layout::create({width(), height}), {0, bottom});
  };
  // At a height of 1280 the picture starts at 848 and the tab bar at 828. The list fills 68 to
  // 828, and the bar ends at 912, so it covers the lowest 64 of the picture.
  const float infoBottom = height() - infoHeight;
  const float tabsBottom = infoBottom - tabLineHeight;
  _info = addBand(infoBottom, height() - infoBottom);
  _info->setClips(true);
  _contents = addBand(statsHeight, tabsBottom - statsHeight);
  _contents->setBackgroundColor({19, 26, 33});
  _tabBar = addBand(tabsBottom, tabBarHeight);
  _statsBar = addBand(0, statsHeight);
}

void PopupCostumeSkin::uiInfo() {
  const float centre = width() / 2;
  Sprite* room =
      ui::put(_info, ui::pixelArt("Assets/battle_bg/prison/dressroom_2_bg.png", 1), {centre, 0}, {0.5f, 0});
  // The larger ratio makes the picture cover the band in both directions: 400 x 200 in a band of
  // 720 x 432 gives 1.8 and 2.16, so it becomes 864 wide and the band clips the rest. Without a
  // picture there is no size to divide by.
  if (room->hasPicture()) room->setScale(std::max(width() / room->width(), _info->height() / room->height()));
  ui::put(_info, ui::pixelArt("Assets/battle_bg/prison/dressroom_2_altar.png", 3), {centre, 20}, {0.5f, 0});

  _heroStage = ui::put(_info, Layout::create({232, 232}), {centre, 70}, {0.5f, 0});
  _heroStage->setName("HERO_STAGE");
  _heroStage->setTouchEnabled(true);
  // The result of the search is used unchecked, so drawHero must leave a tagged hero on the stage
  // each time.
  _heroStage->onClick([this](Ref*) { _heroStage->find<Model::AnotherHero>(heroTag)->actionAttack(true); });

  // This is 432 - 43 = 389 above the lower edge of the band; the close button and the first
  // balance share the line, and the others are placed down from it.
  constexpr float topLine = infoHeight - 43;
  const auto addButton = [this](const char* name, const char* picture, float y) {
    Button* button = ui::put(_info, Button::create(picture), {width() - 10, y}, {1, 0.5f});
    button->setName(name);
    return button;
  };
  addButton("CLOSE", "Assets/ui/costume/costume_btn_exit.png", topLine)->onClick([this](Ref*) { hide(); });
  _equipButton = addButton("SKIN_EQUIP", "Assets/ui/costume/costume_btn_wear_off.png", topLine - 80);
  _equipButton->onClick(ui::singleClick([this](Ref*) { onClickSkinEquip(); }));

  skinViews::addBalance(_info, E_ITEMS::COSTUME_COIN, {10, topLine});
  skinViews::addBalance(_info, E_ITEMS::DRAGON_BALL, {10, topLine - 50});
  skinViews::addBalance(_info, E_ITEMS::RACE_SKIN_TICKET, {10, topLine - 100});
  _nameBox = ui::put(_info, Sprite::create("Assets/ui/costume/costume_name_box.png"),
                     {centre, infoHeight - 10}, {0.5f, 1});
  _buffBox = ui::put(_info, Sprite::create("Assets/ui/costume/costume_name_attkup_box.png"),
                     {centre, infoHeight - 60}, {0.5f, 1});
}

void PopupCostumeSkin::uiTab() {
  constexpr Size tabSize{310, 64};
  addBar(_tabBar, tabLineHeight);
  // The row stands 3 below the top of the line, so the tabs overlap it: it starts at 17 and is 67
  // high, which ends exactly at the 84 of the bar.
  Node* row = ui::put(_tabBar, ui::group({width(), tabSize.height + 3}), {0, tabLineHeight - 3});
  row->setName("UI_BUTTONS");
  for (const E_TYPE tab : {COLLECTION, SHOP}) {
    Button* button = Button::create("Assets/ui/costume/costume_menu_btn_disable.png");
    button->setSliced();
    button->setContentSize(tabSize);
    button->setName(tab == SHOP ? "SKIN_SHOP" : "SKIN_COLLECTION");
    button->onClick([this, tab](Ref*) { onClickTab(tab); });
    const std::string caption = ui::text(tab == SHOP ? "t_ui_shop_gem" : "t_ui_menu_tamrindex");
    // drawTab finds the caption by this name to recolour it.
    ui::put(button, ui::label(caption), ui::middle(button))->setName("UI_TEXT");
    // The centres lie (310 + 10) / 2 = 160 to the left and right of the middle, which leaves a gap
    // of 10 between the tabs.
    const float side = tab == SHOP ? 1 : -1;
    _tabButtons[tab] = ui::put(row, button, {width() / 2 + side * (tabSize.width + 10) / 2, 0}, {0.5f, 0});
  }
}

void PopupCostumeSkin::uiTabContents() {
  _tabLayers = {UILayerCostumeSkinList::create(), UILayerCostumeSkinShop::create()};
  for (UILayerCostumeSkinParent* layer : _tabLayers) {
    // The size must be set before the layer is added, because the layer builds its list in that
    // size as it enters.
    layer->setContentSize(_contents->contentSize());
    _contents->add(layer);
  }
}

void PopupCostumeSkin::uiStats() {
  addBar(_statsBar, statsHeight);
  ui::put(_statsBar, ui::label(ui::text("t_ui_costume_skin_owned"), {.size = 26}), {50, statsHeight / 2},
          {0, 0.5f});
  // Starts empty and is filled by drawStats. Anchored at its right edge, so a longer number grows
  // to the left.
  _statsValue = ui::put(_statsBar, ui::label("", {.size = 26}), {width() - 50, statsHeight / 2}, {1, 0.5f});
  _statsValue->setName("SKIN_BONUS");
  _statsValue->setTouchEnabled(true);
  _statsValue->onClick([this](Ref*) { onClickStats(); });
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupCostumeSkin::drawAll() {
  drawInfo();
  drawTab();
  drawTabContents();
  drawStats();
}

void PopupCostumeSkin::drawInfo() {
  // Null when the hero wears only his costumes.
  const InfoCostumeSkin* skin = CostumeSkinManager::getInstance()->getInfoSkin(shownSkin());
  drawEquipButton(skin);
  drawName(skin);
  drawHero();
}

void PopupCostumeSkin::drawEquipButton(const InfoCostumeSkin* skin) {
  // A skin that isn't owned can be tried on but not worn, so the button is hidden for it.
  _equipButton->setVisible(skin && CostumeSkinManager::getInstance()->isCostumeSkinBuy(skin->getIdx()));
  // When nothing else is tried on, the skin on the altar is the worn one, and the button offers to
  // take it off.
  const bool isWorn = !isTryingOn();
  _equipButton->setPicture(isWorn ? "Assets/ui/costume/costume_btn_wear_on.png"
                                  : "Assets/ui/costume/costume_btn_wear_off.png");
  _equipButton->removeAll();
  CText* caption = ui::label(ui::text(isWorn ? "t_ui_costume_equip_now" : "t_ui_costume_equip"),
                             {.size = 18, .color = isWorn ? Rgb::white : ui::gold});
  ui::put(_equipButton, caption, {_equipButton->width() / 2, 5}, {0.5f, 0});
}

void PopupCostumeSkin::drawName(const InfoCostumeSkin* skin) {
  const std::string name = skin ? skin->getName() : ui::text("t_ui_costume_skin_msg_1");
  writeOn(_nameBox, name)->label()->setShadow(Rgb::black, {2, -2});
  _buffBox->setVisible(skin && skin->raisesDamage());
  // The cast drops the fraction, so a strength of 0.125 is shown as 12.
  if (skin)
    writeOn(_buffBox, ui::text("t_costume_skin_option", static_cast<int>(skin->getBuffStrength() * 100)));
}

void PopupCostumeSkin::drawHero() {
  // This also removes the previous hero, so the tag stays unique on the stage.
  _heroStage->removeAll();
  Model::AnotherHero* hero = skinViews::addHero(_heroStage, {_heroStage->width() / 2, 20}, 1.25f);
  hero->setTag(heroTag);
  const CostumeManager* costumes = CostumeManager::getInstance();
  hero->setImage(UserInfo::getInstance()->getEquipVisual(E_PLACE::NORMAL),
                 costumes->getEquip(CostumeManager::HEAD), costumes->getEquip(CostumeManager::BODY),
                 costumes->getEquip(CostumeManager::CAPE), costumes->getEquip(CostumeManager::HAND),
                 costumes->getEquip(CostumeManager::FOOT));
  // The skin goes on after the costumes; without one they remain visible.
  if (shownSkin() != CostumeSkinManager::noSkin) hero->setSkin(shownSkin());
  hero->actionMove();
}

void PopupCostumeSkin::drawTab() {
  for (Button* button : _tabButtons) {
    const bool isChosen = button == _tabButtons[_tab];
    button->setPicture(isChosen ? "Assets/ui/costume/costume_menu_btn_select.png"
                                : "Assets/ui/costume/costume_menu_btn_disable.png");
    button->find<CText>("UI_TEXT")->setTextColor(isChosen ? Rgb(255, 245, 212) : Rgb(130, 128, 120));
  }
}

void PopupCostumeSkin::drawTabContents() {
  for (UILayerCostumeSkinParent* layer : _tabLayers) layer->setVisible(layer == _tabLayers[_tab]);
  // Only the open tab is reloaded. The hidden one may be out of date until onClickTab opens it and
  // comes through here.
  _tabLayers[_tab]->refreshList();
}

void PopupCostumeSkin::drawStats() {
  _statsValue->setString(TovUtils::shortNumber(ownedPercent()) + "%");
}

// --- Touches ------------------------------------------------------------------------------------

void PopupCostumeSkin::onClickTab(E_TYPE tab) {
  SoundManager::SoundEffectStart(clickSound);
  // A tap on the open tab makes its sound but doesn't reload the list.
  if (tab == _tab) return;
  _tab = tab;
  drawTab();
  drawTabContents();
}

void PopupCostumeSkin::onClickSkinEquip() {
  SoundManager::SoundEffectStart(clickSound);
  if (shownSkin() == CostumeSkinManager::noSkin) return;
  // The button is a switch: with 5 worn and 7 tried it puts on 7; with 5 worn and nothing else
  // tried it passes noSkin and takes 5 off.
  CostumeSkinManager::getInstance()->onSkinEquip(isTryingOn() ? shownSkin() : CostumeSkinManager::noSkin);
}

void PopupCostumeSkin::onClickStats() {
  const float top = _statsValue->toWorld({0, _statsValue->height()}).y;
  // The bar shows a shortened number, the toast the whole percent: 12.6 gives "13%".
  PopupToast::showImmediately(SafeFormat::fill("%.0f%%", ownedPercent()), width() / 2, top + 20);
}
