/*
 * Keeps one weapon's row in step with the player: its level, next price, attack and the buttons
 * that may be pressed. On building, the level is taken from the player, setSpend turns it into
 * price and attack, and drawUpgrade shows what setSpend stored, so the three must run in this
 * order. A purchase repeats the last two, while update polls the gold through drawButtons and
 * recomputes the rest less often. The buttons for buying, crafting and making permanent stand in
 * the same spot, and the level and the player's progress decide which one is seen.
 */
#include "game/growth/weapons/CellEquip.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/UpgradeBtn.h"
#include "game/growth/weapons/PopupWeaponCraft.h"
#include "game/growth/weapons/PopupWeaponPermanent.h"
#include "game/growth/weapons/WeaponLooks.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/Honors.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/PictureButton.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {

// drawNextPermanent finds the neighbouring row by this name, so init must set it in the same form.
std::string rowName(E_EQUIP weapon) {
  return "WEAPON_" + std::to_string(weapon);
}

}  // namespace

// --- Building -----------------------------------------------------------------------------------

bool CellEquip::init(E_PLACE place, E_EQUIP weapon) {
  if (!Cell::init()) return false;
  setName(rowName(weapon));
  _place = place;
  _weapon = weapon;

  _shade = ui::put(_background, NineSlice::create("Tov/10x10.png", {}, _background->contentSize()), {0, 0},
                   {0, 0});
  _shade->setColor(Rgb::black);
  _shade->setOpacity(150);
  // Covers the row's contents, but stays below the permanent button, whose menu has 3.
  _shade->setZ(2);

  // A weapon that the table lacks still gets a row, only without picture, name and craft button.
  if (const auto* info = GameData::getInstance()->GetEquipWeaponInfo(weapon)) addWeapon(*info);
  _iconButton->setCallback([this](Ref* sender) { onClickWeaponChange(sender); });
  _upgradeEffect = addEffect(_iconButton, "Assets/ui_common/ef_weapon_1.png",
                             {_iconButton->width(), _iconButton->height() / 2});
  showLevelWithGap();
  addAttack();
  _upgradeButton->setCallback([this](Ref* sender) { onUpgrade(sender); });

  setInitLevel();
  setSpend(true);
  drawUpgrade();
  drawDisable();
  return true;
}

void CellEquip::addWeapon(const ModelInfo::InfoEquipWeapon& info) {
  if (info.isLegend()) {
    // The frame comes before addPicture, which centres and scales the weapon by the button's size
    // at that moment.
    ui::setButtonPicture(_iconButton, weapons::legendBox);
    addCraftButton();
  }
  weapons::addPicture(_iconButton, _weapon);
  _nameLabel->setString(weapons::numberedName(info));
  _nameLabel->setTextColor(weapons::nameColor(info));
}

void CellEquip::addAttack() {
  const float y = _background->height() * 0.22f;
  const ui::Look look{.size = 32, .font = fonts::number};
  CText* caption = ui::put(_background, ui::label("ATK", look), {_nameLabel->position().x + 2, y}, {0, 0.5f});
  _effectLabel->setScale(caption->scale());
  _effectLabel->setTextColor(ui::yellow);
  _effectLabel->setAnchor(1, 0.5f);
  // The number ends 40 left of the upgrade button: in a row 700 wide with a button of 180, its
  // right edge is at 480.
  _effectLabel->setPosition(_background->width() - _upgradeButton->width() - 40, y);
}

void CellEquip::addCraftButton() {
  _craftButton = ui::swellingButton(
      UpgradeBtn::brightPicture, [this](Ref* sender) { onClickWeaponCraft(sender); },
      UpgradeBtn::greyPicture);
  _craftButton->setName("CRAFT");
  // Takes the very place of the upgrade button; drawButtons shows at most one of the two.
  ui::put(_menu, _craftButton, _upgradeButton->position(), _upgradeButton->anchor());
  ui::put(_craftButton, Sprite::create("Assets/ui/mine/lock.png"), ui::middle(_craftButton));
}

void CellEquip::addPermanentButton() {
  Node* menu = ui::addMenu(_background);
  menu->setZ(3);
  _permanentButton = ui::swellingButton("Assets/ui_common/btn_weaponkeep.png",
                                        [this](Ref* sender) { onClickWeaponPermanent(sender); });
  _permanentButton->setName("PERMANENT");
  ui::put(menu, _permanentButton, _upgradeButton->position(), _upgradeButton->anchor());
  const Size size = _permanentButton->contentSize();
  const ui::Look look{.size = 25, .box = {size.width * 0.9f, size.height * 0.6f}};
  ui::put(_permanentButton, ui::label(ui::text("t_ui_weapon_permanent_1"), look),
          {size.width / 2, size.height / 2});
}

// --- Level, price and attack --------------------------------------------------------------------

void CellEquip::setInitLevel() {
  // With weapon 12 in hand at level 3, row 12 starts at 3, row 11 at the maximum and row 13 at 0.
  const weapons::Rank current = weapons::currentRank(_place);
  if (_weapon == current.weapon) {
    _level = current.level;
  } else {
    _level = _weapon < current.weapon ? weapons::maxLevel : 0;
  }
}

std::string CellEquip::getSpendWeaponPrice(int level) const {
  // The price of the step from this level to the next, so level 0 gives the cost of buying the
  // weapon itself.
  return weapons::price(_weapon, level);
}

void CellEquip::setSpend(bool withAttack) {
  const bool isComplete = _level >= weapons::maxLevel;
  _price = isComplete ? "MAX" : getSpendWeaponPrice(_level);

  // Every purchase redraws all rows, and an attack takes one multiplication for each weapon before it.
  const int honor = UserInfo::getInstance()->getHonorLevel(honor::weapon);
  // The price above is renewed on each call, but the attack only when the level or the honor
  // differs from those it was computed for. The initial level of -1 matches no row, so the first
  // call with withAttack computes it.
  if (!withAttack || (_attack.level == _level && _attack.honor == honor)) return;
  GameData* data = GameData::getInstance();
  _attack = {
      .level = _level, .honor = honor, .now = data->GetEquipAttack(E_PLACE::NORMAL, _weapon, _level, honor)};
  // The gain stays at its default "0" for a weapon not yet bought and for one at the maximum,
  // which has no next level.
  if (_level > 0 && !isComplete)
    _attack.gain =
        TovUtils::bigSubNum(data->GetEquipAttack(E_PLACE::NORMAL, _weapon, _level + 1, honor), _attack.now);
}

// Leaves gold out of the question: drawButtons and onUpgrade test that separately. The weapon in
// hand sells its next level, and the one that follows can be bought unless it must be crafted
// first. Other rows sell nothing.
bool CellEquip::isForSale() const {
  if (_level >= weapons::maxLevel) return false;
  return _weapon == UserInfo::getInstance()->getEquip(_place) ||
         (weapons::isNext(_place, _weapon) && !weapons::needsCraft(_place, _weapon));
}

// --- Drawing ------------------------------------------------------------------------------------

void CellEquip::drawUpgrade() {
  const UserInfo* user = UserInfo::getInstance();
  const int bonus =
      GameData::getInstance()->GetHonorEffect(honor::weapon, user->getHonorLevel(honor::weapon));
  _levelLabel->setString(levelText(_level) + "/" + std::to_string(weapons::maxLevel) +
                         bonusText(_level > 0 ? bonus : 0));
  _effectLabel->setString(TovUtils::convertNumberToShort(std::as_const(_attack.now)));
  // At the maximum there is no offer to draw, and _price holds the word "MAX" instead of an
  // amount.
  if (_level < weapons::maxLevel) showOffer(_price, _attack.gain);
  if (_level == 0) _topLabel->setString(ui::text("t_ui_buy"));
  setBackground(_weapon == user->getEquip(_place) ? "Assets/ui_common/list_bg_2.png"
                                                  : "Assets/ui_common/list_bg_1.png");
  drawButtons();
}

void CellEquip::drawButtons() {
  // Only weapons up to the one in hand can be chosen for show.
  _iconButton->setEnabled(_weapon <= UserInfo::getInstance()->getEquip(_place));
  const bool needsCraft = _craftButton && weapons::needsCraft(_place, _weapon);
  if (_craftButton) {
    _craftButton->setVisible(needsCraft);
    _craftButton->setEnabled(weapons::isNext(_place, _weapon));
  }
  _upgradeButton->setVisible(_level < weapons::maxLevel && !needsCraft);
  _upgradeButton->setEnabled(isForSale());
  // Affordability is asked only where a purchase is possible at all. There _price is a number,
  // since isForSale excludes the maximum.
  if (_upgradeButton->isEnabled()) setAffordable(growth::hasGold(_price));
}

void CellEquip::drawDisable() {
  const E_EQUIP current = UserInfo::getInstance()->getEquip(_place);
  if (_weapon != current) setBackground("Assets/ui_common/list_bg_1.png");
  _shade->setVisible(_weapon > current && !weapons::isNext(_place, _weapon));
  drawPermanent();
}

void CellEquip::drawPermanent() {
  // Weapons become permanent strictly in turn: if the last permanent one is 6, only row 7 passes,
  // and only with all its levels bought. Row 8 must wait until 7 is done.
  const bool isOffered =
      _level >= weapons::maxLevel && _weapon - 1 == UserInfo::getInstance()->getEquipPermanent(_place);
  if (isOffered && !_permanentButton) addPermanentButton();
  if (_permanentButton) _permanentButton->setVisible(isOffered);
}

// One change can move the offer from row to row. Once weapon 7 is permanent, row 7 loses its
// button and row 8 gains one if it is complete. The last row finds no neighbour, and a row outside
// a list has no parent to ask.
void CellEquip::drawNextPermanent() {
  drawPermanent();
  if (auto* next = parent() ? parent()->find<CellEquip>(rowName(_weapon + 1)) : nullptr)
    next->drawPermanent();
}

void CellEquip::startSchedule() {
  // Draws at once, so that the buttons don't show old gold until the first refresh half a second
  // later. A complete row needs no refresh.
  drawButtons();
  if (_level < weapons::maxLevel) startRefresh(0.5f);
}

void CellEquip::stopSchedule() {
  stopRefresh();
}

void CellEquip::update(float seconds) {
  constexpr float secondsBetweenPrices = 5;
  drawButtons();
  if (_level >= weapons::maxLevel) return stopRefresh();

  // The weapons within reach follow honors, costumes and sales.
  if (_weapon - 2 > UserInfo::getInstance()->getEquip(_place)) return;
  _sinceComputed += seconds;
  // The time must exceed 5 seconds: with steps of exactly 0.5 the eleventh one, at 5.5,
  // recomputes.
  if (_sinceComputed <= secondsBetweenPrices) return;
  _sinceComputed = 0;
  setSpend(true);
  drawUpgrade();
}

// --- Touches ------------------------------------------------------------------------------------

void CellEquip::onUpgrade(Ref*) {
  // Tested again on the press, because the button's state may date from the last refresh.
  if (!isForSale()) return;
  if (!growth::hasGold(_price)) return showPopup<PopupCurrencyDetail>(E_ITEMS::GOLD);

  playUpgradeSound();
  // The stage redraws this row from inside the player's setters.
  const int level = _level + 1;
  UserInfoMoney::getInstance()->setGold("-" + _price, true, true);
  UserInfo::getInstance()->setEquipLevel(_place, level, true);
  // Level 1 means that the weapon has just been bought, so it also replaces the one before it in
  // hand.
  if (level == 1) weapons::takeUp(_place, _weapon, _weapon - 1);

  _level = level;
  setSpend(true);
  drawUpgrade();
  // The last level may open the permanent offer on this row, or on the next if that is complete.
  if (_level == weapons::maxLevel) drawNextPermanent();
  flash(_upgradeEffect, "Assets/ui_common/ef_weapon_%d.png", {1, 3, 5, 7}, 0.05f);
  weapons::clearTabMark();
}

void CellEquip::onClickWeaponChange(Ref*) {
  UserInfo::getInstance()->setEquipVisual(_place, _weapon, true);
}

void CellEquip::onClickWeaponCraft(Ref*) {
  showPopup<PopupWeaponCraft>(_weapon);
}

void CellEquip::onClickWeaponPermanent(Ref*) {
  PopupWeaponPermanent* popup = PopupWeaponPermanent::create(_weapon);
  if (!popup) return;
  // The callback holds a bare pointer to this row, so whileAlive ties it to the row's life.
  popup->setCallbackResult(whileAlive(this, [this] { callbackWeaponPermanent(); }));
  popup->show();
}

void CellEquip::callbackWeaponPermanent() {
  drawNextPermanent();
  drawDisable();
}

}  // namespace ModelCell
