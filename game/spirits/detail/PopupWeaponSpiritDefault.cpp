/*
 * Shows one spirit in a popup: portrait, bonuses and wear button on top, the page of the chosen
 * tab in the middle and the tabs below. The arrows, the tabs, a successful equip and the pages'
 * redraw callback all end in uiReload, which draws from _spirit and _tab. The top and the tab bar
 * are rebuilt from nothing each time, while the pages are kept and handed the present spirit. The
 * three areas and the spirit must be set before the first reload.
 */
#include "game/spirits/detail/PopupWeaponSpiritDefault.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/SpiritViews.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/detail/PopupSpiritBuffInfo.h"
#include "game/spirits/detail/UILayerSpiritLevelup.h"
#include "game/spirits/detail/UILayerSpiritRankUp.h"
#include "game/spirits/detail/UILayerSpiritSmelting.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

using namespace spiritViews;

namespace {

void addPortrait(Node* backdrop, const InfoWeaponSpirit& spirit) {
  using namespace action;
  pulse(ui::put(backdrop, Sprite::create("Assets/ui/spirit/spirit_bg1_2.png"), ui::middle(backdrop)), 1);
  // The way up and the way down are equal, so the picture ends each round where it began and
  // doesn't drift.
  ui::put(backdrop, picture(spirit, 2), {backdrop->width() / 2, backdrop->height() - 25}, {0.5f, 1})
      ->run(forever(sequence(moveBy(1, {0, 15}), moveBy(1, {0, -15}))));
}

void addName(Node* backdrop, const InfoWeaponSpirit& spirit) {
  Node* plate = ui::put(backdrop, NineSlice::create("Assets/ui_common/base_box_1_3.png", {}, {400, 88}),
                        {backdrop->width() / 2, 0}, {0.5f, 0});
  // A spirit that the player doesn't own shows a message in place of its grade, level and name.
  const std::string name = spirit.isHas()
                               ? TovUtils::format("%s\nLv.%d %s", gradeName(spirit.getGrade()).c_str(),
                                                  spirit.getCurrentLv(), spirit.getText().c_str())
                               : ui::text("t_ui_revive_msg_2");
  ui::put(plate, ui::label(name, {.size = 28, .box = {plate->width() - 5, 80}}), ui::middle(plate));
  ui::put(plate, smeltingPlate(spirit.getCurrentSmelting(), {100, 55}),
          {plate->width() + 30, plate->height()}, {1, 0});
}

// A seal for each contract that the grade needs.
void addContractMarks(Node* backdrop, const InfoWeaponSpirit& spirit) {
  constexpr float gap = 5;
  // For a spirit not yet owned, no contract counts as made, whatever the player's contract level
  // is.
  const int made = spirit.isHas() ? WeaponSpiritManager::getInstance()->getContractLv() : 0;
  float left = 2 * gap;
  // Grade 4 needs contracts 1, 2 and 3, and grade 1 none. With a contract level of 2, the first
  // two seals of an owned spirit are shown as made.
  for (int contract = 1; contract < spirit.getGrade(); ++contract) {
    Node* mark = ui::put(backdrop, contractMark(contract, contract <= made, 0.6f),
                         {left, backdrop->height() - 2 * gap}, {0, 1});
    left = mark->boundingBox().right() + gap;
  }
}

void addBuffButton(Node* backdrop, const InfoWeaponSpirit& spirit) {
  const Size size(126, 46);
  // The animated face needs both: the spirit is worn and its buff is ready. With the plain face
  // the button works just the same and opens the explanation.
  const bool isLive = spirit.isWear() && spirit.isBuffReady();
  Node* face = NineSlice::create("Assets/ui_common/btn_2_2_on.png", {}, size);
  if (isLive) {
    face = Sprite::create("Assets/ui/spirit/btn_spirit_buf_on_01.png");
    face->run(action::forever(ui::play("Assets/ui/spirit/btn_spirit_buf_on_%02d.png", 12)));
  }
  // Keeps the index and not the reference, as the callback runs long after this function has
  // returned.
  Button* button =
      Button::create(face, nullptr, [idx = spirit.getIdx()](Ref*) { showPopup<PopupSpiritBuffInfo>(idx); });
  ui::put(button, ui::label(ui::text("t_ui_spirit_buff_bt"), {.box = {size.width - 10, size.height}}),
          ui::middle(button));
  addButton(backdrop, "SPIRIT_BUFF", button, {backdrop->width() - 78, 38}, {0.5f, 0.5f});
}

void addEffects(Node* area, const InfoWeaponSpirit& spirit, float y) {
  for (const E_SPIRIT_EFFECT effect : effects) {
    putLeft(area, effectName(effect), {20, y}, {.size = 26});
    putRight(area, exactNumber(spirit.getEffect(effect)) + "%", {area->width() - 20, y},
             {.size = 26, .box = {400, 40}});
    y -= 50;
  }
}

}  // namespace

// Both are defined here, where InfoWeaponSpirit is a complete type. The header only declares it,
// which may not be enough for the RefPtr that holds the spirit.
PopupWeaponSpiritDefault::PopupWeaponSpiritDefault() = default;
PopupWeaponSpiritDefault::~PopupWeaponSpiritDefault() = default;

bool PopupWeaponSpiritDefault::init(InfoWeaponSpirit* spirit) {
  // A null spirit makes init fail here, so the code after it can use _spirit without asking.
  if (!spirit || !initFrame({712, 1268}, "t_ui_weapon_spirit_1")) return false;
  setSpirit(spirit);
  _top = addArea(550);
  _pageArea = addArea(470);
  _tabBar = addLastArea();
  // Put in before any page, so that it lies behind them.
  ui::put(
      _pageArea,
      NineSlice::create("Assets/ui_common/box_item.png", {}, {_pageArea->width() - 10, _pageArea->height()}),
      ui::middle(_pageArea));
  uiReload();
  return true;
}

// Draws nothing itself; a caller has to follow it with uiReload.
void PopupWeaponSpiritDefault::setSpirit(InfoWeaponSpirit* spirit) {
  _spirit = spirit;
  WeaponSpiritManager::getInstance()->markSeen(*spirit);
}

void PopupWeaponSpiritDefault::uiReload() {
  // A spirit not owned has only the rank-up page. This matters when an arrow leads from an owned
  // spirit on the smelting tab to one that isn't owned: the tab falls back here.
  if (!_spirit->isHas()) _tab = RANK_UP;
  uiTop();
  uiLoadLayer();
  uiBottom();
}

// --- The spirit ---------------------------------------------------------------------------------

void PopupWeaponSpiritDefault::uiTop() {
  // Emptied first, or each reload would lay a second set of nodes over the old one.
  _top->removeAll();
  Node* backdrop = ui::put(_top, Sprite::create("Assets/ui/spirit/spirit_bg1_1.png"),
                           {_top->width() / 2, _top->height()}, {0.5f, 1});
  addPortrait(backdrop, *_spirit);
  uiArrows(backdrop);
  addEffects(_top, *_spirit, _top->height() - backdrop->height() - 35);
  uiWearButton();
  addName(backdrop, *_spirit);
  addContractMarks(backdrop, *_spirit);
  // The buff button is kept for owned spirits of the highest grade.
  if (_spirit->isHas() && _spirit->getGrade() >= InfoWeaponSpirit::highestGrade)
    addBuffButton(backdrop, *_spirit);
}

void PopupWeaponSpiritDefault::uiArrows(Node* backdrop) {
  const auto add = [&](const char* name, const char* picture, int step) {
    // The neighbour is the spirit with the next lower or higher index. Where there is none, as
    // before the first and after the last, that arrow is left out.
    auto* other = WeaponSpiritManager::getInstance()->getInfoWeaponSpirit(_spirit->getIdx() + step);
    if (!other) return;
    Button* arrow = ui::button(picture, [this, other](Ref*) {
      setSpirit(other);
      uiReload();
    });
    arrow->setScale(1.3f);
    arrow->setTouchRect(arrow->contentSize() * 2);
    const Vec2 middle = ui::middle(backdrop);
    // The step's sign picks the side, 78 from the edge: on a backdrop 600 wide, -1 gives 300 - 222
    // = 78 and 1 gives 522.
    addButton(backdrop, name, arrow, {middle.x + static_cast<float>(step) * (middle.x - 78), middle.y},
              {0.5f, 0.5f});
  };
  add("PREV", "Assets/ui_common/arrow_L06.png", -1);
  add("NEXT", "Assets/ui_common/arrow_R06.png", 1);
}

void PopupWeaponSpiritDefault::uiWearButton() {
  const bool isWorn = _spirit->isWear();
  Button* button = ui::button(
      isWorn ? "Assets/ui/spirit/btn_spirit_mount_on.png" : "Assets/ui/spirit/btn_spirit_mount_off.png",
      [this](Ref*) { onClickEquip(); });
  button->setDisabledImage(NineSlice::create("Assets/ui_common/btn_1_off.png", {}, button->contentSize()));
  // Off only for a spirit not owned. On a worn one the button stays enabled, and onClickEquip
  // ignores the tap.
  button->setEnabled(_spirit->isHas());
  ui::put(button,
          ui::label(ui::text(isWorn ? "t_ui_costume_equip_now" : "t_ui_costume_equip"),
                    {.box = {button->width() - 10, 36}}),
          {button->width() / 2, button->height() - 23});
  addButton(_top, "WEAR", button, {_top->width() - 12, _top->height() - 10}, {1, 1});
}

void PopupWeaponSpiritDefault::onClickEquip() {
  auto* manager = WeaponSpiritManager::getInstance();
  // Wearing it again would change nothing, and a second request must not go out while one is
  // waiting for its answer.
  if (_spirit->isWear() || manager->isServerDispatch()) return;
  manager->requestSpiritWear(PopupLoading::whenAnswered(this, &PopupWeaponSpiritDefault::callbackEquip),
                             _spirit->getIdx());
}

// On success the manager has already applied the new list of spirits, so drawing again is enough
// to show the change. On failure the popup stays as it was.
void PopupWeaponSpiritDefault::callbackEquip(bool succeeded, int) {
  if (!succeeded) return void(PopupDefault::showNotice("t_ui_error_30"));
  uiReload();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::SPIRIT);
}

// --- The pages ----------------------------------------------------------------------------------

void PopupWeaponSpiritDefault::uiLoadLayer() {
  if (!_pages.contains(_tab)) {
    _pages[_tab] = ui::put(_pageArea, createPage(), ui::middle(_pageArea), {0.5f, 0.5f});
    // A page can change what the other parts show, such as the level beside the name, so it is
    // given a way to redraw the whole popup and not just itself.
    _pages[_tab]->setCallbackRedraw([this] { uiReload(); });
  }
  for (const auto& [tab, page] : _pages) page->setVisible(tab == _tab);
  // A kept page may have been made for another spirit, reached before an arrow was used, so it
  // gets the present one on every reload.
  _pages[_tab]->refreshUI(_spirit);
}

UILayerSpiritParent* PopupWeaponSpiritDefault::createPage() const {
  const Size size = _pageArea->contentSize();
  if (_tab == LEVEL_UP) return UILayerSpiritLevelup::create(size, _spirit);
  if (_tab == SMELTING) return UILayerSpiritSmelting::create(size, _spirit);
  return UILayerSpiritRankUp::create(size, _spirit);
}

void PopupWeaponSpiritDefault::uiBottom() {
  constexpr float barWidth = 682, gap = 10;
  constexpr const char* captionKeys[] = {"t_ui_spirit_rank_up_1", "t_ui_level_up_1", "t_ui_smelting_1"};
  _tabBar->removeAll();
  // The last tab's number serves as the count, which works because Tab starts at 1 and has no
  // gaps.
  const int count = spirits::isSmeltingOpen() ? SMELTING : LEVEL_UP;
  // Each button gives up one gap of its share: three tabs are about 217 wide each, two are 331.
  const Size size(barWidth / static_cast<float>(count) - gap, 80);
  auto* menu = ui::addMenu(_tabBar, ui::middle(_tabBar));
  for (int number = RANK_UP; number <= count; ++number) {
    const auto tab = static_cast<Tab>(number);
    Button* button = ui::wideButton(
        tab == _tab ? "Assets/ui_common/btn_tap_2_on.png" : "Assets/ui_common/btn_tap_2_off.png", size,
        [this, tab](Ref*) { onClickTab(tab); });
    const ui::Look look{.size = 30, .color = tab == _tab ? Rgb::white : ui::dimText, .box = size * 0.9f};
    // The keys must stand in the order of Tab, whose numbers start at 1 and not 0.
    ui::put(button, ui::label(ui::text(captionKeys[number - 1]), look), ui::middle(button))->enableBold();
    button->setName("SPIRIT_TAB_" + std::to_string(number));
    menu->add(button);
  }
  menu->alignInRow(gap);
}

void PopupWeaponSpiritDefault::onClickTab(Tab tab) {
  // The other pages are closed to a spirit not owned, and uiReload would set the tab back to the
  // first one anyway.
  if (!_spirit->isHas()) return;
  _tab = tab;
  uiReload();
}
