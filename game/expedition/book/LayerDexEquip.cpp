/*
 * Shows the weapons as a page of the book: the selected one on top, the grid of all of them, and
 * the bonus of the collection at the bottom. What is collected comes down to one number,
 * lastPermanent(), which is read from UserInfo at each drawing, so a change shows only after a
 * redraw. The button on the sheet leads through a popup to callbackPermanent(), which redraws what
 * depends on that number.
 */
#include "game/expedition/book/LayerDexEquip.h"

#include "engine/nodes/Sprite.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/expedition/book/DexViews.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/weapons/PopupWeaponPermanent.h"
#include "game/growth/weapons/WeaponLooks.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/Hero.h"
#include "game/ui/LevelFlash.h"
#include "game/ui/Ui.h"

namespace {

constexpr Vec2 statusPlace{255, 240};

// Both the sheet and the grid take the box from here, so a weapon looks the same in either.
const char* boxOf(const ModelInfo::InfoEquipWeapon& weapon) {
  return weapon.isLegend() ? weapons::legendBox : "Assets/ui_common/box_quest.png";
}

void addPrice(Node* sheet, const char* picture, const std::string& amount, Rgb color, float y) {
  const Node* icon = ui::put(sheet, Sprite::create(picture), {195, y});
  // Placed by the icon's actual right edge, so the gap stays 4 whatever the width of the picture.
  ui::put(sheet, ui::label(amount, {.size = 25, .color = color, .font = fonts::number}),
          {icon->boundingBox().right() + 4, y}, {0, 0.5f});
}

}  // namespace

bool LayerDexEquip::init(Size size, E_PLACE place) {
  if (!initPage(size)) return false;
  _place = place;
  // The page opens on the weapon collected last. This has to be set before drawInfo(), which draws
  // the selected one.
  _selected = lastPermanent();
  _top = addTop(728);
  _bottom = addBottomAndList();
  drawInfo();
  setEntries(1, GameData::getInstance()->GetEquipMaxCount());
  uiBottom();
  return true;
}

int LayerDexEquip::lastPermanent() const {
  return UserInfo::getInstance()->getEquipPermanent(_place);
}

// Only the next one can, and only once the hero has brought it to its last level.
bool LayerDexEquip::canBecomePermanent(int weapon) const {
  // With 11 permanent, only 12 can be next. A hero who holds 13 qualifies at any level, one who
  // holds 12 needs the last level, and one who still holds 11 doesn't qualify.
  const weapons::Rank inHand = weapons::currentRank(_place);
  return weapon == lastPermanent() + 1 &&
         (inHand.weapon > weapon || (inHand.weapon == weapon && inHand.level >= weapons::maxLevel));
}

// --- The selected weapon ------------------------------------------------------------------------

void LayerDexEquip::drawInfo() {
  // This removes the old _detail too, so a new one must be made before drawInfoDetail() uses it.
  _top->removeAll();
  dex::addBackdrop(_top, "Assets/ui/tamrindex/book_bg1_1.png");
  Model::Hero* hero = Model::Hero::create(E_PLACE::NORMAL);
  // A premium skin would show its own weapon.
  hero->setSkinUse(false);
  hero->setMotion(0, _selected);
  hero->setTalkShow(false);
  hero->actionRun();
  ui::put(_top, hero, {175 + _top->width() / 4, 10});
  _detail = ui::put(_top, Sprite::create("Assets/ui/tamrindex/book_bg2_1.png"),
                    {_top->width() - 10, _top->height() / 2}, {1, 0.5f});
  drawInfoDetail();
}

void LayerDexEquip::drawInfoDetail() {
  // Only the sheet is emptied, so callbackPermanent() can redraw it while the hero beside it stays
  // as it is.
  _detail->removeAll();
  const auto* weapon = GameData::getInstance()->GetEquipWeaponInfo(_selected);
  // A number without a weapon leaves the sheet empty.
  if (!weapon) return;
  weapons::addPicture(ui::put(_detail, Sprite::create(boxOf(*weapon)), {40, 225}, {0, 0}), _selected);
  // Both prices come from the popup that onClickPermanent() opens, so they are defined in one
  // place. Gold is a string and gets shortened, while gems are written out in full.
  const std::string gold = PopupWeaponPermanent::goldPrice(_selected);
  addPrice(_detail, "Assets/icon/menu_coin.png", TovUtils::convertNumberToShort(gold), ui::yellow, 332);
  addPrice(_detail, "Assets/icon/icon_jewel.png", std::to_string(PopupWeaponPermanent::gemPrice),
           {241, 71, 71}, 292);
  drawStatus();

  const float middle = _detail->width() / 2;
  ui::put(_detail,
          ui::label(weapons::numberedName(*weapon),
                    {.size = 28, .color = dex::ink, .box = {284, 40}, .wraps = false}),
          {middle, 170});
  ui::put(_detail, ui::label(weapon->getComment(), {.size = 22, .color = dex::ink, .box = {284, 100}}),
          {middle, 100});
}

void LayerDexEquip::drawStatus() {
  // With 11 permanent, weapons up to 11 bear the stamp, 12 has the button if the hero qualifies,
  // and 13 has neither.
  if (_selected <= lastPermanent()) {
    ui::put(_detail, Sprite::create(dex::stamp), statusPlace)->setName("STAMP");
  } else if (canBecomePermanent(_selected)) {
    auto* button = ui::wideButton(
        "Assets/ui_common/btn_1_3_on.png", {174, 60}, ui::text("t_ui_weapon_permanent_1"),
        [this](Ref*) { onClickPermanent(); }, 20);
    ui::put(ui::addMenu(_detail), button, statusPlace)->setName("PERMANENT");
  }
}

void LayerDexEquip::onClickPermanent() {
  auto* popup = PopupWeaponPermanent::create(_selected);
  if (!popup) return;
  // The page may be gone by the time the popup gives its result, hence whileAlive.
  popup->setCallbackResult(whileAlive(this, [this] { callbackPermanent(); }));
  popup->show();
}

void LayerDexEquip::callbackPermanent() {
  // By now lastPermanent() has to give the new number, as all that follows reads it: the sheet
  // trades its button for the stamp, and the grid moves its marks on by one. The flash needs the
  // label that uiBottom() has just made, because the old one was removed with the rest.
  RefreshManager::getInstance()->refreshUI(E_REFRESH::EQUIP);
  drawInfoDetail();
  drawList();
  ui::addLevelFlash(uiBottom());
}

// --- The collection -----------------------------------------------------------------------------

Node* LayerDexEquip::createEntry(int weapon) {
  const auto* info = GameData::getInstance()->GetEquipWeaponInfo(weapon);
  if (!info) return nullptr;
  Node* entry = ui::group(dex::entrySize);
  weapons::addPicture(dex::addBox(entry, boxOf(*info)), weapon);
  dex::addMark(entry, weapon <= lastPermanent() ? "Assets/ui/tamrindex/book_collect_on.png"
                                                : "Assets/ui/tamrindex/book_collect_off.png");
  dex::addNumber(entry, weapon);
  // The next weapon to collect stays clear although it isn't collected: with 11 permanent, the
  // veil starts at 13. It is added last so that it covers the picture, the mark and the number.
  if (weapon > lastPermanent() + 1) entry->add(ColorLayer::create(Rgba(0, 0, 0, 150), dex::entrySize));
  return entry;
}

Node* LayerDexEquip::uiBottom() {
  _bottom->removeAll();
  Node* header = dex::addHeader(_bottom);
  const ui::Look look{.color = dex::bonusColor,
                      .box = {header->width() - 30, header->height() - 10},
                      .horizontal = Align::start};
  ui::put(header, ui::label(ui::text("t_ui_tamrindex_weapon_collect_effect"), look), ui::middle(header));

  // Weapons are collected in order from 1, so the last number is also the count. At 75, the steps
  // 30 and 60 are reached.
  const int count = lastPermanent();
  // The percents of the steps are only written on the arrows. The total comes from GameData, so a
  // change to the bonus concerns both places.
  return dex::addSteps(_bottom,
                       {{"30", 150, count >= 30},
                        {"60", 200, count >= 60},
                        {"90", 250, count >= 90},
                        {"MAX120", 300, count >= 120}},
                       GameData::getInstance()->GetDexEffect(true));
}
