/*
 * Builds what lies over the fight and hands presses on to the stage. init sets the stage, the size
 * and the menu, then adds the fixed parts, and fills the icon rows from the table of StageButton,
 * which says where an icon belongs and when it is offered. The icons offered at the last look are
 * kept in _offered, and addNewIcons compares a fresh look with them and rebuilds the rows if one
 * was added. Icons hang in the menu, while their locks hang in the layer itself, above the menu.
 */
#include "game/stage/top/TopLayer.h"

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/items/E_ITEMS.h"
#include "game/shop/timing/UIHotDealMenu.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/StageButtons.h"
#include "game/stage/top/BuffRow.h"
#include "game/stage/top/CostumeOffers.h"
#include "game/stage/top/FloorBox.h"
#include "game/stage/top/MissionButton.h"
#include "game/stage/top/ReviveButton.h"
#include "game/stage/top/SpecialMissionBox.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/hud/UISettingMenu.h"
#include "game/ui/hud/UISubMenu.h"
#include "game/ui/hud/UIUserInfo.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;
constexpr Vec2 topLeft{0, 1}, topRight{1, 1}, bottomRight{1, 0};
// A lock has the same corner as its icon and needs the higher value to lie over it.
constexpr int buttonsZ = 1, locksZ = 2;

struct IconRow {
  StageButton::Place place;
  // Where its first icon has the top right corner, counted from that of the layer.
  Vec2 inset;
  // More icons would reach the floor's name or the buffs, and further down the face of a boss.
  size_t room;
};
// The order matters: icons that find no room in one row move on to the next in this table. Those
// that don't fit into the last one are not built.
constexpr IconRow iconRows[] = {
    {StageButton::TOP_ROW, {84, 8}, 2},     {StageButton::FIRST_ROW, {10, 88}, 6},
    {StageButton::SECOND_ROW, {5, 176}, 2}, {StageButton::THIRD_ROW, {5, 262}, 2},
    {StageButton::FOURTH_ROW, {5, 342}, 5},
};
constexpr float iconPitch = 74;
constexpr float roomBesideIcon = 4;

// One handler of the stage serves all buttons made with this and gets the pressed one as sender.
// The stage is held as a plain pointer, so it must outlive them.
MenuItem::Callback byName(HelloWorld* stage) {
  return [stage](Ref* sender) { stage->onButtonTouched(sender); };
}

bool isIcon(const StageButton& button) {
  return button.place != StageButton::ELSEWHERE && button.place != StageButton::TAB_BAR;
}

// A button without an isOffered function counts as offered. The result points into
// StageButton::all() and is later compared by address, so that table must stay in place.
std::vector<const StageButton*> offeredIcons() {
  std::vector<const StageButton*> offered;
  for (const StageButton& button : StageButton::all()) {
    if (isIcon(button) && (!button.isOffered || button.isOffered())) offered.push_back(&button);
  }
  return offered;
}

Sprite* iconOf(const StageButton& row) {
  // A picture with a '%' is a pattern for numbered frames; any other is the path of a single still
  // picture.
  if (std::string_view(row.picture).find('%') == std::string_view::npos) return Sprite::create(row.picture);
  std::vector<std::string> frames = numberedPictures(row.picture, 0, 7);
  // The first frame comes again at the end, so the icon rests on it for the row's pause before the
  // next round.
  frames.push_back(frames.front());
  Sprite* icon = Sprite::create(frames.front());
  icon->run(action::forever(
      action::sequence(action::animate(Animation::create(frames, 0.15f)), action::wait(row.pause))));
  return icon;
}

}  // namespace

bool TopLayer::init(HelloWorld* stage, Size size) {
  if (!Node::init()) return false;
  // The stage, the size and the menu must be set before the ui methods below, which read them to
  // place and connect their parts.
  _stage = stage;
  setContentSize(size);
  _menu = ui::addMenu(this);
  _menu->setZ(buttonsZ);
  uiPlayer();
  uiLowerButtons();
  // uiIconRows reads this list, so it has to be filled first.
  _offered = offeredIcons();
  uiIconRows();
  _settingMenu = ui::put(this, UISettingMenu::create(place), {width() - 10, height() - 8}, topRight);
  auto* currencies = UICurrency::create({E_ITEMS::GOLD, E_ITEMS::KEY, E_ITEMS::POINT, E_ITEMS::GEM});
  // A dark ground keeps the counts readable over a fever or a time jump.
  currencies->setOpacity(200);
  ui::put(this, currencies, {width() / 2, 0}, {0.5f, 0})->setZ(buttonsZ);

  _buffOffer = ui::button("Assets/ui/icon_attack_buff2_ad.png", [stage](Ref*) { stage->onBuffRecommend(); });
  _buffOffer->setAnchor(0, 0);
  _buffOffer->setVisible(false);
  _menu->add(_buffOffer, 0, "BUFF_RECOMMEND");
  _costumeOffers = CostumeOffers::create(size);
  add(_costumeOffers, buttonsZ);
  return true;
}

void TopLayer::uiPlayer() {
  ui::put(this, UIUserInfo::create(place), {6, height() - 6}, topLeft);
  _floorBox = ui::put(this, FloorBox::create(), {width() / 2, height()}, {0.5f, 1});
  _buffRow = ui::put(this, BuffRow::create(byName(_stage)), {6, height() - 80}, topLeft);
}

void TopLayer::uiLowerButtons() {
  // Below it rise the gains of gold.
  _reviveButton =
      ui::put(_menu, ReviveButton::create([this](Ref*) { _stage->onClickoRevive(); }), {25, 93}, {0, 0});
  ui::put(this, UISubMenu::create(place), {width() - 8, 54}, bottomRight);
  constexpr float missionsY = 142;
  _specialMissionBox =
      ui::put(_menu, SpecialMissionBox::create(byName(_stage)), {width() - 70, missionsY}, bottomRight);
  _missionButton =
      ui::put(_menu, MissionButton::create(byName(_stage)), {width() - 11, missionsY}, bottomRight);
  ui::put(this, UIHotDealMenu::create(place), {width() - 8, 230}, bottomRight);
}

// An icon that is no longer offered doesn't cause a rebuild by itself; it stays until a new one
// comes. If A and B were offered, then A alone, then both again, the second look returns false
// with B still standing, and the third finds B new and rebuilds.
bool TopLayer::addNewIcons() {
  const std::vector<const StageButton*> before = std::exchange(_offered, offeredIcons());
  const auto wasOffered = [&](const StageButton* icon) {
    return std::find(before.begin(), before.end(), icon) != before.end();
  };
  if (std::all_of(_offered.begin(), _offered.end(), wasOffered)) return false;
  // Goes through the whole table instead of _offered, because icons may still stand that have
  // dropped out of the list. Without this they would be left beside the new ones.
  for (const StageButton& button : StageButton::all()) {
    if (!isIcon(button)) continue;
    _menu->remove(button.name);
    if (button.lock.name) remove(button.lock.name);
  }
  uiIconRows();
  return true;
}

// Fills the rows in the order of the table. Suppose FIRST_ROW with room for 6 has 8 icons and
// SECOND_ROW with room for 2 has one of its own: two move down, one of them fits behind that one,
// and the other goes on to THIRD_ROW.
void TopLayer::uiIconRows() {
  std::vector<const StageButton*> leftOver;
  for (const IconRow& iconRow : iconRows) {
    std::vector<const StageButton*> rows;
    std::copy_if(_offered.begin(), _offered.end(), std::back_inserter(rows),
                 [&](const StageButton* icon) { return icon->place == iconRow.place; });
    // The row's own icons stand first, so those from above take just the room that is left.
    rows.insert(rows.end(), leftOver.begin(), leftOver.end());
    const auto end = rows.begin() + static_cast<long>(std::min(rows.size(), iconRow.room));
    // Replaces the old leftovers, which have been copied into rows by now.
    leftOver.assign(end, rows.end());
    addIconRow({rows.begin(), end}, iconRow.inset);
  }
}

void TopLayer::addIconRow(const std::vector<const StageButton*>& rows, Vec2 inset) {
  // Counts from the top right corner and runs to the left: in a layer 640 wide, an inset of 10
  // puts the right edges at 630, 556 and 482.
  Vec2 corner = Vec2(width(), height()) - inset;
  for (const StageButton* row : rows) {
    Node* icon = addIcon(*row, corner);
    if (row->decorate) row->decorate(icon);
    if (row->lock.name) addLock(*row, corner);
    corner.x -= iconPitch;
  }
}

Node* TopLayer::addIcon(const StageButton& row, Vec2 corner) {
  auto* icon = TovNode::TovMenuItemSprite::create(iconOf(row), nullptr, byName(_stage));
  // The name is the key by which button() finds the icon and addNewIcons removes it.
  icon->setName(row.name);
  icon->setScale(row.scale);
  if (row.caption) addIconName(icon, ui::text(row.caption), roomBesideIcon);
  return ui::put(_menu, icon, corner, topRight);
}

void TopLayer::addLock(const StageButton& row, Vec2 corner) {
  Button* lock = ui::put(this, Button::create(row.lock.picture), corner, topRight);
  lock->setName(row.lock.name);
  lock->setZ(locksZ);
  lock->onClick([this](Ref* sender) { _stage->onLockButtonTouched(sender); });
  addIconName(lock, ui::text(row.caption), roomBesideIcon);
}
