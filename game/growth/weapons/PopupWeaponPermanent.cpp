/*
 * Sells permanence for a weapon at a price in gold and gems. The same test of both currencies
 * picks the button's picture when the popup opens and decides again on the press. A successful
 * press pays, records the weapon and only then tells the row that opened the popup, which redraws
 * from the recorded state.
 */
#include "game/growth/weapons/PopupWeaponPermanent.h"

#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/Cell.h"
#include "game/growth/GrowthRules.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/growth/weapons/WeaponLooks.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovAnalyticsManager.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The first currency that the player has too little of, or NONE.
E_ITEMS lackingCurrency(const std::string& goldPrice) {
  // Gold goes first, so a player short of both hears of gold. Exactly gemPrice gems are enough:
  // 200 pass, 199 give GEM.
  if (!growth::hasGold(goldPrice)) return E_ITEMS::GOLD;
  return UserInfoMoney::getInstance()->getGem() < PopupWeaponPermanent::gemPrice ? E_ITEMS::GEM
                                                                                 : E_ITEMS::NONE;
}

}  // namespace

// Defined here, where InfoEquipWeapon is complete, for the sake of the RefPtr member.
PopupWeaponPermanent::PopupWeaponPermanent() = default;
PopupWeaponPermanent::~PopupWeaponPermanent() = default;

bool PopupWeaponPermanent::init(E_EQUIP weapon) {
  _weapon = GameData::getInstance()->GetEquipWeaponInfo(weapon);
  if (!_weapon || !DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  initUi();
  return true;
}

// The price in gold is that of the weapon after the next one.
std::string PopupWeaponPermanent::goldPrice(E_EQUIP weapon) {
  // For weapon 10 this is the price of weapon 12 at level 0, that is, of buying it.
  return weapons::price(weapon + 2, 0);
}

void PopupWeaponPermanent::initUi() {
  _frame->setContentSize({550, 600});
  addTitle(ui::text("t_ui_weapon_permanent_1"), 28);
  addCloseButton();
  // In the frame of 600 the button's area takes 25 to 141 and the contents 141 to 500.
  uiContents(weapons::addArea(_frame, 25 + 116, _frame->height() - 100));
  uiButton(weapons::addArea(_frame, 25, 25 + 116));
}

void PopupWeaponPermanent::uiContents(Node* area) {
  const Vec2 middle(area->width() / 2, area->height() / 2);
  Sprite* box = ui::put(area, Sprite::create(weapons::legendBox), {middle.x, area->height() - 10}, {0.5f, 1});
  weapons::addPicture(box, _weapon->getIdx());
  CText* name =
      ui::label(weapons::numberedName(*_weapon), {.size = 28, .color = weapons::nameColor(*_weapon)});
  ui::put(area, name, {middle.x, box->boundingBox().origin().y - 15}, {0.5f, 1});

  ui::put(area, Sprite::create(weapons::dividingLine), {middle.x, middle.y - 40});
  ui::put(area, Sprite::create("Assets/ui/mail/icon_tip.png"), {50, middle.y - 100}, {0, 0});
  const ui::Look tip{.box = {area->width() - 100, 72}, .horizontal = Align::start, .vertical = Align::start};
  // The area is 500 by 359, so its middle is at 179.5. The tip hangs from 79.5 and, being 72 high,
  // ends 7.5 above the area's bottom.
  ui::put(area, ui::label(ui::text("t_ui_weapon_permanent_2"), tip), {middle.x, middle.y - 100}, {0.5f, 1});
}

void PopupWeaponPermanent::uiButton(Node* area) {
  const std::string gold = goldPrice(_weapon->getIdx());
  // The picture only hints at a shortage. The button can be pressed all the same, and the press
  // then shows which currency is missing.
  const char* picture = lackingCurrency(gold) == E_ITEMS::NONE ? "Assets/ui_common/btn_weaponkeep.png"
                                                               : "Assets/ui_common/btn_weaponkeep_off.png";
  auto* button = ui::button(picture, [this](Ref* sender) { onClickPermanent(sender); });
  button->setName("PAY");
  ui::addMenu(area, ui::middle(area))->add(button);

  // Both prices share one layout and differ in height, a fraction of the button: gold at 0.7, gems
  // below it at 0.3.
  const auto addPrice = [button](const char* icon, const std::string& amount, Rgb color, float height) {
    const float y = button->height() * height;
    ui::put(button, Sprite::create(icon), {35, y});
    const ui::Look look{.size = 25,
                        .color = color,
                        .box = {button->width() - 66, 36},
                        .horizontal = Align::start,
                        .wraps = false};
    ui::put(button, ui::outlinedLabel(amount, look), {60, y}, {0, 0.5f});
  };
  addPrice("Assets/icon/menu_coin.png", TovUtils::convertNumberToShort(gold), ui::yellow, 0.7f);
  addPrice("Assets/icon/icon_jewel.png", std::to_string(gemPrice), {241, 71, 71}, 0.3f);
}

void PopupWeaponPermanent::onClickPermanent(Ref*) {
  const std::string gold = goldPrice(_weapon->getIdx());
  // Asked anew, since the picture was chosen when the popup opened and the money may have changed.
  // Nothing has been paid yet when this leaves.
  if (const E_ITEMS lacking = lackingCurrency(gold); lacking != E_ITEMS::NONE) {
    showPopup<PopupCurrencyDetail>(lacking);
    return hide();
  }

  const E_EQUIP weapon = _weapon->getIdx();
  UserInfoMoney::getInstance()->setGold("-" + gold, true, true);
  UserInfoMoney::getInstance()->setGem(-gemPrice, true);
  SoundManager::SoundEffectStart("Sound/button2.mp3");
  UserInfo::getInstance()->setEquipPermanent(_place, weapon, true);
  // Must follow setEquipPermanent: the row compares its number with the player's last permanent
  // weapon to move the offer on.
  if (_callbackResult) _callbackResult();
  // Thresholds, not exact matches: weapon 120 asks for both awards, and every later one does so
  // again.
  if (weapon >= 50) TovGooglePlay::award("achievement_permanent_weapon_50");
  if (weapon >= 100) TovGooglePlay::award("achievement_permanent_weapon_100");
  hide();
  TovAnalyticsManager::LogEvent("m_weapon_per", false);
}
