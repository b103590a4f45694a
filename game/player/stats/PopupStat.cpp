/*
 * Builds the popup that shows the hero of one place with his pets, buffs and stats, and keeps it
 * current while it is open. The steps of init depend on their order: pages are made first, the
 * container takes them in, the hero is placed by the container, pets hang on the hero, and the
 * tabs switch the finished pages. The normal world has three pages with tabs, a costume button and
 * a princess effect, the devil world a single page without them. A timer redraws stats and buffs,
 * while costume and nickname changes redraw their own part through callbacks.
 */
#include "game/player/stats/PopupStat.h"

#include <span>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/ImageView.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/player/UserInfo.h"
#include "game/player/stats/StatCostume.h"
#include "game/player/stats/StatFirstPage.h"
#include "game/player/stats/StatTreasure.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupUserNickname.h"
#include "game/stage/actors/Hero.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/stage/actors/effects/BuffAura.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/CText.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/PlayerViews.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/hud/TutorialManager.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float secondsBetweenDraws = 3;
// Distance from the top of the frame, shared by the title and the rename button to keep them on
// one line.
constexpr float titleDepth = 37.5f;
constexpr Size tabSize{210, 51};

struct Buff {
  const char* icon;
  E_BUFF_TYPE type;
};
// The order in these lists is that of the icons from left to right, and scheduleStatDraw finds the
// icon of a buff by the same index.
constexpr Buff normalBuffs[] = {{"Assets/ui_common/icon_rage.png", 0},
                                {"Assets/ui_common/icon_double.png", 1},
                                {"Assets/ui_common/icon_speed.png", 2}};
constexpr Buff devilBuffs[] = {{"Assets/ui_common/icon_buff_atk.png", 7},
                               {"Assets/ui_common/icon_buff_quest.png", 8},
                               {"Assets/ui_common/icon_buff_spd.png", 9},
                               {"Assets/ui_common/icon_buff_atkspd.png", 10}};

std::span<const Buff> buffsOf(E_PLACE place) {
  if (place == E_PLACE::NORMAL) return normalBuffs;
  if (place == E_PLACE::DEVIL) return devilBuffs;
  // In other places there are no buffs, so neither icons nor their redraws.
  return {};
}

// Where a pet stands beside the hero, and whether behind him.
struct PetPlace {
  E_PLACE world;
  E_PET pet;
  Vec2 anchor;
  Vec2 position;
  int z;
};
// The first anchor is a pet's lower left corner, the second the middle of its lower edge; the
// positions below are measured to that point.
constexpr Vec2 byCorner{0, 0};
constexpr Vec2 byMiddle{0.5f, 0};
// Positions are relative to the hero's figure, which the pets become children of, so its scale of
// 0.75 shrinks the distances too: -100 becomes -75.
constexpr PetPlace petPlaces[] = {
    {E_PLACE::NORMAL, 1, byCorner, {-70, -5}, 1},    {E_PLACE::NORMAL, 2, byMiddle, {-60, 0}, 1},
    {E_PLACE::NORMAL, 3, byCorner, {-105, 10}, 0},   {E_PLACE::NORMAL, 4, byCorner, {-245, 0}, 2},
    {E_PLACE::NORMAL, 5, byMiddle, {-105.5f, 8}, 2}, {E_PLACE::NORMAL, 6, byCorner, {100, 10}, 0},
    {E_PLACE::NORMAL, 7, byMiddle, {160, 0}, 5},     {E_PLACE::NORMAL, 8, byMiddle, {220, 0}, 0},
    {E_PLACE::DEVIL, 9, byCorner, {-120, 36}, 1},    {E_PLACE::DEVIL, 10, byMiddle, {-145, 36}, 1},
    {E_PLACE::DEVIL, 11, byCorner, {-335, 24}, 1},   {E_PLACE::DEVIL, 12, byCorner, {-440, 45}, 1}};

// Both pictures have the same size, so a tab does not change its shape when switched, and initHero
// can rely on tabSize for the ground.
NineSlice* tabPicture(bool isSelected) {
  return NineSlice::create(
      isSelected ? "Assets/ui_common/btn_tap_2_on.png" : "Assets/ui_common/btn_tap_2_off.png", {}, tabSize);
}

}  // namespace

PopupStat::PopupStat() = default;
PopupStat::~PopupStat() = default;

bool PopupStat::init(E_PLACE place) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Set before the steps below, which choose pages, buffs, hero and pets by it.
  _place = place;
  initVar();
  initUi();
  initBuffIcon();
  initHero();
  initPet();
  // Needs the pages and the title, because it selects the first tab at once.
  if (place == E_PLACE::NORMAL) initButton();
  // Draws once by hand, as otherwise the icons would not show the state of the buffs until the
  // timer first fires.
  scheduleStatDraw(0);
  startTimer(
      "scheduleStatDraw", [this](float seconds) { scheduleStatDraw(seconds); }, secondsBetweenDraws);
  // Comes after initHero, since refresh draws the hero without checking that he exists.
  RefreshManager::getInstance()->addUI(E_REFRESH::COSTUME, this);
  return true;
}

void PopupStat::initVar() {
  if (_place != E_PLACE::NORMAL && _place != E_PLACE::DEVIL) return;
  _firstPage = StatFirstPage::create(_place);
  // The order of pushing is the order of the tabs, whose tags are indexes into this list.
  _pages.push(_firstPage);
  if (_place == E_PLACE::DEVIL) return;
  _pages.push(StatTreasure::create(_place));
  _pages.push(StatCostume::create());
}

void PopupStat::initUi() {
  _frame->setContentSize({750, UtilsRect::getVisibleSize().height});
  standAtBottom();

  _container = Layer::create();
  _container->setContentSize({_frame->width(), _frame->height() - 125});
  // The container is 125 lower than the frame and hangs 100 below its top, which leaves 25 free at
  // the bottom.
  ui::put(_frame, _container, {_frame->width() / 2, _frame->height() - 100}, {0.5f, 1});
  for (Node* page : _pages) ui::put(_container, page, {_container->width() / 2, 0});

  _title = ui::label(ui::text("t_ui_menu_stat"), {.size = 28, .color = ui::gold});
  _title->setName("TITLE");
  ui::put(_frame, _title, {_frame->width() / 2, _frame->height() - titleDepth});
  addCloseButton();
  // Without a nickname there is neither label nor rename button, and callbackNickName then returns
  // early.
  if (!AccountManager::getInstance()->getUserNick().empty()) initNickname();
}

void PopupStat::initNickname() {
  _nickname =
      ui::playerText("", {.size = 20, .color = ui::yellow, .horizontal = Align::start, .wraps = false});
  ui::put(_frame, _nickname, {15, _frame->height() * 0.97f}, {0, 0.5f});
  _rename = ui::button("Assets/ui/stat/btn_rename.png", [this](Ref* sender) { onClickNickChange(sender); });
  _rename->setName("RENAME");
  ui::put(ui::addMenu(_frame), _rename, {0, _frame->height() - titleDepth}, {0, 0.5f});
  // Fills the empty label and moves the button from its provisional x of 0 to the right of the
  // name, so both must exist by now.
  callbackNickName();
}

void PopupStat::initBuffIcon() {
  for (const Buff& buff : buffsOf(_place)) {
    Sprite* icon = Sprite::create(buff.icon);
    // The number of icons already made serves as the column: in the frame of 750, icons 45 wide
    // stand at 30, 80 and 130.
    const float x = (icon->width() + 5) * static_cast<float>(_buffIcons.size()) + _frame->width() * 0.04f;
    ui::put(_frame, icon, {x, _frame->height() - 100});
    _buffIcons.push(icon);
  }
}

float PopupStat::tabsY() const {
  return _container->height() * 0.85f;
}

void PopupStat::initHero() {
  const bool isDevil = _place == E_PLACE::DEVIL;
  _hero = Model::Hero::create(isDevil ? E_PLACE::DEVIL : E_PLACE::NORMAL);
  _hero->setTalkShow(false);
  drawHero();
  Layer* figure = _hero->getLayerCharacter();
  figure->setScale(0.75f);
  // He runs on the row of tabs, however tall the window is.
  const float ground = _container->boundingBox().y + tabsY() + tabSize.height / 2 + 3;
  // The ground is in frame coordinates: the container's lower edge, plus the middle of the tab
  // row, plus half a tab of 25.5 and a gap of 3.
  _hero->setPosition(_frame->width() * 0.55f + figure->width() / 2, ground);
  _frame->add(_hero, 10);
  if (isDevil) return;

  // Stays empty and hidden until drawPrincessEffect has a buff to play. As a child of the figure
  // it moves and scales with the hero.
  _princessEffect = Sprite::create();
  _princessEffect->setName("PRINCESS_BUFF");
  _princessEffect->setAnchor(0, 0);
  _princessEffect->setVisible(false);
  figure->add(_princessEffect, 10);
}

void PopupStat::initPet() {
  for (const PetPlace& place : petPlaces) {
    // Skips pets of the other world and those the player does not have.
    if (place.world != _place || !UserInfo::getInstance()->getPet(_place, place.pet)) continue;
    Pet* pet = Pet::create(place.pet);
    pet->setAnchor(place.anchor);
    pet->setPosition(place.position);
    // The figure's 0.75 applies as well, so together the two scales give 2.25.
    if (_place == E_PLACE::DEVIL) pet->setScale(3);
    _hero->getLayerCharacter()->add(pet, place.z);
  }
}

void PopupStat::initButton() {
  auto* menu = ui::addMenu(_container);
  for (int i = 0; i < static_cast<int>(_pages.size()); ++i) {
    auto* tab = TovNode::TovMenuItemSprite::create(tabPicture(false), nullptr,
                                                   [this](Ref* sender) { onClickSwitchLayer(sender); });
    // onClickSwitchLayer reads the page to show from this tag.
    tab->setTag(i);
    // The text keys count from 1, so the tab with tag 0 takes t_ui_menu_stat_button_1.
    CText* label = ui::label(ui::text(TovUtils::format("t_ui_menu_stat_button_%d", i + 1)),
                             {.size = 24, .box = {tab->width() * 0.9f, tab->height()}, .wraps = false});
    label->setName("LABEL");
    ui::put(tab, label, {tab->width() / 2, tab->height() / 2});
    // Subtracting 1 centres the middle one of three tabs: at a width of 210 they stand at -220, 0
    // and 220 from the middle.
    const float x = _container->width() / 2 + static_cast<float>(i - 1) * (tab->width() + 10);
    ui::put(menu, tab, {x, tabsY()});
    _tabs.push(tab);
  }
  // Has to wait for the end of the loop, because the handler goes through all pages and expects a
  // tab for each.
  onClickSwitchLayer(_tabs.front());
  initCostumeButton(menu);
}

void PopupStat::initCostumeButton(Node* menu) {
  auto* costume =
      ui::button("Assets/ui/main/icon_btn_costume.png", [this](Ref* sender) { onClickButton(sender); });
  costume->setName("COSTUME");
  costume->setScale(1.1f);
  ui::put(menu, costume, {_container->width() - 60, _container->height() - 50});
  constexpr int costumeMission = 38;
  // The button is made in either case; while the mission has not opened it, a lock lies on top.
  if (!TutorialManager::getInstance()->getOpenData(E_STEPWISE_OPEN_TYPE::SPECIAL_MISSION, costumeMission)) {
    // The lock takes the touches of the button.
    ImageView* lock = ImageView::create("Assets/ui/main/icon_btn_costume_lock.png");
    lock->setTouchEnabled(true);
    ui::put(costume, lock, {costume->width() / 2, costume->height() / 2}, {0.5f, 0.5f});
  }
  CText* caption = ui::outlinedLabel(ui::text("t_ui_costume"), {.size = 16, .box = {costume->width(), 0}});
  caption->setLineSpacing(-10);
  // Hangs by its upper edge, so a caption of several lines grows downwards.
  ui::put(costume, caption, {costume->width() / 2, 20}, {0.5f, 1});
}

// --- While it is open ------------------------------------------------------------------------------------

void PopupStat::scheduleStatDraw(float) {
  // There is no first page in a place for which initVar makes none.
  if (_firstPage) _firstPage->redrawLayer();
  const std::span<const Buff> buffs = buffsOf(_place);
  // initBuffIcon went through the same list, so the indexes match. An icon whose buff has run out
  // stays in place but is dimmed.
  for (size_t i = 0; i < buffs.size(); ++i)
    _buffIcons[i]->setOpacity(UserInfo::getInstance()->getBuffTime(buffs[i].type) > 0 ? 255 : 100);
  // The devil world has no princess sprite, so the drawing must be kept from running there.
  if (_place == E_PLACE::NORMAL) drawPrincessEffect();
}

void PopupStat::drawPrincessEffect() {
  const E_PRINCESS_BUFF buff = UserInfo::getInstance()->getPetBuffPriencess(_place);
  // An effect that runs goes on.
  if (buff == _princessBuff) return;
  // Remembered even if nothing is shown for it, so that the end of a buff is handled once and not
  // at every tick.
  _princessBuff = buff;
  const bool isShown = BuffAura::isBuff(buff);
  _princessEffect->setVisible(isShown);
  // The old animation runs forever and must be stopped before another one starts on the same
  // sprite.
  _princessEffect->stopActions();
  // Buffs count from 1 and the array from 0, so buff 1 plays entry 0. The test also keeps a buff
  // of 0 from reaching the index -1.
  if (isShown)
    _princessEffect->run(action::forever(action::animate(pixelAnimation(BuffAura::ofPrincess[buff - 1]))));
}

void PopupStat::refresh(E_REFRESH topic, const ValueMap&) {
  if (topic == E_REFRESH::COSTUME) drawHero();
}

void PopupStat::drawHero() {
  // Serves the first build as well as each costume change, so the motion and the run are set anew
  // every time.
  _hero->setMotion(0, 0);
  _hero->setMotionDevil(true);
  _hero->actionRun();
}

void PopupStat::callbackNickName() {
  constexpr float widest = 200;
  if (!_nickname) return;
  // The limits of an earlier long name are lifted first; otherwise the width measured below would
  // be that of the old box and not of the new text.
  _nickname->setTextOverflow(Overflow::none);
  _nickname->setTextAreaSize({});
  _nickname->setString(ui::text("t_ui_menu_stat_nick", AccountManager::getInstance()->getUserNick()));
  if (_nickname->width() > widest) {
    // A name up to 200 wide keeps its full size, a wider one is shrunk into a box of 200.
    _nickname->setTextAreaSize({widest, 0});
    _nickname->setTextOverflow(Overflow::shrink);
  }
  // Must come last, since the right edge depends on whether the name was shrunk.
  _rename->setX(_nickname->boundingBox().right() + 10);
}

// --- Touches ---------------------------------------------------------------------------------------------

void PopupStat::onClickSwitchLayer(Ref* sender) {
  // The sender has to be a tab, because its tag is used as the page index.
  const int page = static_cast<Node*>(sender)->tag();
  for (int i = 0; i < static_cast<int>(_pages.size()); ++i) {
    const bool isSelected = i == page;
    _pages[i]->setVisible(isSelected);
    _tabs[i]->setNormalImage(tabPicture(isSelected));
    _tabs[i]->find("LABEL")->setColor(isSelected ? Rgb::white : Rgb(104, 104, 104));
  }
  // The player sees pages counted from 1, so the second tab shows 2/3. The 3 is fixed text and has
  // to follow the number of pages pushed in initVar.
  _title->setString(TovUtils::format("%s (%d/3)", ui::text("t_ui_menu_stat").c_str(), page + 1));
}

void PopupStat::onClickButton(Ref*) {
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  if (checkLogin()) showPopup<PopupCostumeDefault>();
}

void PopupStat::onClickNickChange(Ref*) {
  PopupUserNickname* popup = PopupUserNickname::create();
  if (!popup) return;
  // The new name comes after this method has returned, so the callback is tied to the life of this
  // popup, whose labels it changes.
  popup->setCallbackResult(whileAlive(this, [this] { callbackNickName(); }));
  popup->show();
}
