/*
 * Sells levels of the item worn in one slot, with item and level kept in UserInfo. setSpend copies
 * both into the row and makes the offer, drawUpgrade shows that copy with texts looked up by slot,
 * and onLevelUp writes a paid level back. Purchases here and changes made in the equipment popup
 * both end in follow, which sets the row's state and tells the listener.
 */
#include "game/devil/cells/CellDevilEquip.h"

#include "engine/nodes/NineSlice.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/growth/UpgradeBtn.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCellDevil {

bool CellDevilEquip::init(E_PLACE place, E_EQUIP_TYPE slot) {
  if (!CellForSteps::init()) return false;
  setName("EQUIP_" + std::to_string(slot));
  _place = place;
  _slot = slot;

  addIconBadge("Assets/ui/review/icon_magnifier.png");
  _iconButton->setTag(slot);
  _iconButton->setCallback([this](Ref*) {
    if (_callbackDetail) _callbackDetail(this);
  });
  showLevelWithGap();
  const float line = _background->height() * 0.22f;
  const ui::Look look{
      .size = 26, .box = {_background->width() - 446, 40}, .horizontal = Align::start, .wraps = false};
  ui::put(_background, ui::label(devilEquipment::description(slot), look), {_nameLabel->position().x, line},
          {0, 0.5f});
  _effectLabel->setTextColor(ui::yellow);
  _effectLabel->setAnchor(1, 0.5f);
  _effectLabel->setPosition(_upgradeButton->boundingBox().x - 20, line);

  _upgrade->setUpgradeLabelPositionCenter();
  _upgradeButton->setTag(1);
  _upgradeButton->setCallback([this](Ref* sender) { onLevelUp(sender); });
  setChangeStateListener([this] { drawChangeState(); });
  startRefresh(0.2f);
  return true;
}

double CellDevilEquip::listPrice(int level) const {
  return GameData::getInstance()->GetEquipUpgradeMoneyDevil(_item, level);
}

void CellDevilEquip::setSpend() {
  // listPrice depends on _item, so item and level are read before the offer is made.
  _item = UserInfo::getInstance()->getEquipDevil(_slot);
  _level = UserInfo::getInstance()->getEquipLevelDevil(_slot);
  makeOffer();
}

void CellDevilEquip::drawUpgrade() {
  setIcon(devilEquipment::icon(_slot));
  _nameLabel->setString(devilEquipment::title(_slot));
  _levelLabel->setString(levelText(_level));
  _effectLabel->setString(devilEquipment::effectText(_slot));
  _priceLabel->setString(TovUtils::convertNumberToShort(std::as_const(_offerPrice)));
  _upgradeButton->setVisible(_level < maxLevel);
}

void CellDevilEquip::onLevelUp(Ref*) {
  if (_level >= maxLevel) return;
  playUpgradeSound();
  const int paidLevel = payForLevels();
  // An unchanged level means that nothing was bought: the currency popup opens, and neither
  // UserInfo nor the listener hears of it.
  if (paidLevel == _level) return showPopup<PopupCurrencyDetail>(E_ITEMS::DEVIL_GOLD);
  UserInfo::getInstance()->setEquipLevelDevil(_slot, paidLevel, true);
  follow();
}

// Callers write the new values to UserInfo first, since the row takes its item and level from
// there.
void CellDevilEquip::follow() {
  setState(ModelCell::E_CHANGE_STATE::BOUGHT);
  if (_callbackChange) _callbackChange();
}

}  // namespace ModelCellDevil
