/*
 * Shows the damage per second of the weapon tab and buys as many levels as the player's gold
 * reaches with one press. A press first looks whether the next weapon must be crafted; if not, a
 * job searches for the furthest purchase and its result is then bought. The damage and the spirit
 * mark are polled every two seconds, and the damage is also renewed right after a purchase
 * attempt.
 */
#include "game/growth/weapons/CellEquipInfo.h"

#include "engine/app/Jobs.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsRect.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/growth/weapons/PopupWeaponCraft.h"
#include "game/growth/weapons/Weapons.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/DamagePerSecond.h"
#include "game/player/formulas/GameData.h"
#include "game/raid/NewRaidManager.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/list/PopupListWeaponSpirit.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/PictureButton.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

using TovNode::TovMenuItemSprite;

namespace {

// Says why the hero's weapon gets no better now.
void showObstacle(E_PLACE place) {
  // Only a complete weapon with no successor in the table counts as the end. The last weapon at a
  // lower level still leads to the currency popup, as more gold would help there.
  const weapons::Rank rank = weapons::currentRank(place);
  if (rank.level >= weapons::maxLevel && !GameData::getInstance()->GetEquipWeaponInfo(rank.weapon + 1)) {
    PopupDefault::showNotice("t_ui_error_35");
  } else {
    showPopup<PopupCurrencyDetail>(place == E_PLACE::DEVIL ? E_ITEMS::DEVIL_GOLD : E_ITEMS::GOLD);
  }
}

}  // namespace

namespace ModelCell {

bool CellEquipInfo::init(E_PLACE place) {
  if (!RestingCell::init()) return false;
  _place = place;
  setContentSize({UtilsRect::getVisibleSize().width, 120});
  const float middle = width() / 2;

  addLevelMaxButton();
  ui::put(this, Sprite::create("Assets/ui_common/icon_rage1_1.png"), {middle - 86, 30});
  _damageLabel =
      ui::put(this, ui::label("", {.size = 28, .font = fonts::number}), {middle - 62, 30}, {0, 0.5f});

  auto* spirit = addShortcut("Assets/ui/spirit/icon_spirit_0001.png", "t_ui_weapon_spirit_1", 80,
                             &CellEquipInfo::onClickSpirit);
  spirit->setName("SPIRIT");
  _spiritDot = addReddot(spirit, {15, spirit->height() - 15}, {0.5f, 0.5f}, false);
  _dictionary = addShortcut("Assets/ui/tamrindex/icon_book.png", "t_ui_menu_tamrindex", width() - 80,
                            &CellEquipInfo::onClickDictionary);
  _dictionary->setName("DICTIONARY");
  addCheckedReddot(_dictionary, {15, _dictionary->height() - 15}, {0.5f, 0.5f}, 2,
                   PopupTamrinDexDefault::hasNews);

  // Needs _damageLabel, and fills it now, so that it isn't empty until the first refresh.
  calculationDPS();
  startRefresh(2);
  return true;
}

void CellEquipInfo::addLevelMaxButton() {
  Button* button = ui::put(this, Button::create("Assets/ui_common/tab_bar_2_1.png"),
                           {width() / 2, height() - 5}, {0.5f, 1});
  button->setName("LEVEL_MAX");
  button->setPressZoom(0.05f);
  button->onClick([this](Ref* sender) { onClickLevelMax(sender); });
  const Size size = button->contentSize();
  ui::put(button, ui::label(ui::text("t_ui_equip_msg_4"), {.size = 20, .box = size * 0.9f}),
          {size.width / 2, size.height / 2});
}

TovMenuItemSprite* CellEquipInfo::addShortcut(const std::string& picture, const std::string& textKey, float x,
                                              void (CellEquipInfo::*click)(Ref*)) {
  auto* button = ui::swellingButton(picture, [this, click](Ref* sender) { (this->*click)(sender); });
  // The touch area is wider than the icon and as tall as the header, so that a press on the name
  // below the picture can count too.
  button->setTouchRect({125, height()});
  CText* name = ui::label(ui::text(textKey), {.size = 26, .box = {125, 36}, .wraps = false});
  ui::put(button, name, {button->width() / 2, -10});
  // Each shortcut gets a menu of its own, and the returned button lets init name it and hang a
  // mark on it.
  return ui::put(ui::addMenu(this), button, {x, 72});
}

void CellEquipInfo::calculationDPS() {
  _damageLabel->setString(TovUtils::convertNumberToShort(damagePerSecond(_place)) + "/s");
}

void CellEquipInfo::update(float) {
  calculationDPS();
  _spiritDot->setVisible(WeaponSpiritManager::getInstance()->isReddotCondition());
}

void CellEquipInfo::onClickLevelMax(Ref*) {
  // A weapon that must be crafted can't be had for gold alone, so its popup opens instead of a
  // search. Without this test the player would be told of lacking gold by showObstacle.
  const E_EQUIP next = weapons::currentRank(_place).weapon + 1;
  if (weapons::isNext(_place, next) && weapons::needsCraft(_place, next))
    return showPopup<PopupWeaponCraft>(next);
  calculationLevelMax();
}

void CellEquipInfo::calculationLevelMax() {
  // Made before the job starts, and called at its end whether or not the purchase succeeded.
  auto answered = PopupLoading::whenAnswered(this, &CellEquipInfo::callbackLevelMax);
  // The purchase doesn't need the header, which may be gone by then.
  Jobs::start(
      [place = _place, gold = UserInfoMoney::getInstance()->getGold()] {
        return weapons::furthestPurchase(place, gold);
      },
      [place = _place, answered](const weapons::Purchase& purchase) mutable {
        // Both steps use the copied place instead of the cell. The answer comes last, so
        // callbackLevelMax sees the player after the purchase.
        if (!weapons::buy(place, purchase)) showObstacle(place);
        answered();
      });
}

void CellEquipInfo::callbackLevelMax() {
  calculationDPS();
  // The owner may have set no callback. Where there is one, it runs after a failed attempt too, so
  // it must not assume that levels have changed.
  if (_callbackLevel) _callbackLevel();
}

void CellEquipInfo::onClickSpirit(Ref*) {
  // The spirits come from the raid, and open with it.
  if (NewRaidManager::getInstance()->isRaidEnterCondition()) return showPopup<PopupListWeaponSpirit>();
  PopupDefault::tell(ui::text("t_ui_weapon_spirit_1"), ui::text("t_ui_spirit_condition_1"));
}

void CellEquipInfo::onClickDictionary(Ref*) {
  showPopup<PopupTamrinDexDefault>(PopupTamrinDexDefault::WEAPONS);
}

}  // namespace ModelCell
