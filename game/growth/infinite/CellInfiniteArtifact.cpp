/*
 * Runs the row that sells the levels of one infinite artifact. Purchases for keys or points go
 * through raise, and the calculator's callback joins them in onLevelChanged, which redraws and
 * then tells the listeners. update finds changes made elsewhere by polling drawUpgrade. That
 * method draws only if Shown differs from the last time, so a change that Shown doesn't hold, such
 * as a new grade, must reset _shown first.
 */
#include "game/growth/infinite/CellInfiniteArtifact.h"

#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/growth/calculators/PopupCalInfiniteArtifact.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"

namespace ModelCell {

// Defined here, where InfiniteArtifactInfo is a complete type: the header only declares it, and
// _info has to release it.
CellInfiniteArtifact::CellInfiniteArtifact() = default;
CellInfiniteArtifact::~CellInfiniteArtifact() = default;

CellInfiniteArtifact* CellInfiniteArtifact::create(E_PLACE place, INFINITE_ARTIFACT_TYPE type) {
  return make<CellInfiniteArtifact>(place, type);
}

bool CellInfiniteArtifact::init(E_PLACE place, INFINITE_ARTIFACT_TYPE type) {
  // Without a current artifact of this type init fails before anything is built, so the other
  // methods can use _info without a null test.
  _info = InfiniteArtifactManager::getInstance()->getCurrentInfiniteArtiInfoFromType(type);
  if (!_info || !Cell::init()) return false;
  _place = place;
  setName("INFINITE_" + TovUtils::toString(type));

  addShine(0.8f);
  setIcon(infinite::iconPath(type));
  _gradeLabel = infinite::addGradeStar(_iconButton);
  addCalculator([this] { onCalculator(); });
  _nameLabel->setString(ui::text(infinite::nameKey(type)));
  _levelLabel->setVisible(true);
  addDescription(ui::text("t_arti_d1_unlimit_desc_" + TovUtils::toString(type)));

  _upgradeButton->setName("UPGRADE_KEY");
  _coinIcon->setPicture("Assets/icon/menu_key.png");
  sellWith(_upgradeButton, [this] { onUpgrade(); });
  // Comes last, since it fills the labels made above, draws for the first time and starts the
  // refresh.
  upgradeInfiniteArtifact();
  return true;
}

INFINITE_ARTIFACT_TYPE CellInfiniteArtifact::getType() const {
  return _info->getType();
}

void CellInfiniteArtifact::upgradeInfiniteArtifact() {
  // If the manager has none, the old artifact is kept, so _info never becomes null.
  if (auto* current = InfiniteArtifactManager::getInstance()->getCurrentInfiniteArtiInfoFromType(getType()))
    _info = current;
  _gradeLabel->setString(std::to_string(_info->getGrade()));
  // The new grade may happen to have the same level and balances as the old one. Without the reset
  // drawUpgrade would then keep the old price and effect.
  _shown.reset();
  drawUpgrade();
  // update stops the refresh at the last level, so a new grade has to start it again.
  if (!_info->isMaxed()) startRefresh(refreshInterval);
}

// --- Drawing ------------------------------------------------------------------------------------

void CellInfiniteArtifact::update(float) {
  drawUpgrade();
  if (!_info->isMaxed()) return;
  // Stopped before the listener is called, because the listener may start it again through
  // upgradeInfiniteArtifact.
  stopRefresh();
  // Also a reward can bring the last levels of a grade.
  if (_checkUpgrade) _checkUpgrade();
}

void CellInfiniteArtifact::drawUpgrade() {
  // Holds whether the balances suffice, not their amounts, so a changed balance causes a redraw
  // only when it crosses a price.
  const Shown shown{.level = _info->getCurLv(),
                    .hasKeys = hasKeys(keyPrice()),
                    .hasPoints = UserInfoMoney::getInstance()->getPoint() >= _info->getDemandPoint()};
  // An empty _shown equals no value, so the first call after a reset always draws.
  if (shown == _shown) return;
  _shown = shown;

  _levelLabel->setString(levelText(shown.level, _info->getMaxLv()));
  _effectLabel->setString(TovUtils::addCommaToString(artifact::effectDigits(_info->getEfficiency()), 3, ',') +
                          "%");
  _upgradeButton->setVisible(!_info->isMaxed());
  if (!_info->isMaxed()) drawUpgradeDefault(shown);
  drawPointButton(_info->isMaxed() ? 0 : _info->getDemandPoint(), shown.hasPoints);
}

void CellInfiniteArtifact::drawUpgradeDefault(const Shown& shown) {
  setAffordable(shown.hasKeys);
  _priceLabel->setString(TovUtils::shortNumber(keyPrice()));
  _topLabel->setString("+" + gainText(_info->getEfficiency(1) - _info->getEfficiency()));
}

// --- Buying -------------------------------------------------------------------------------------

double CellInfiniteArtifact::keyPrice() const {
  // The price is that of the level after the current one.
  return InfiniteArtifactManager::getInfiniteArtiUpgradeKey(_info->getGrade(), _info->getCurLv() + 1,
                                                            getType());
}

void CellInfiniteArtifact::onUpgrade() {
  if (_info->isMaxed()) return;
  if (!hasKeys(keyPrice())) {
    // The balance may have fallen since the last draw, so the row is brought up to date before it
    // refuses.
    drawUpgrade();
    return refuse(_upgradeButton, E_ITEMS::KEY);
  }
  // Paid before raise, because keyPrice follows the current level and would afterwards give the
  // next level's price.
  UserInfoMoney::getInstance()->setKey("-" + TovUtils::doubleToString(keyPrice()), true);
  // The free level is drawn only for artifacts that can get one, and only when paying with keys.
  // It makes the purchase worth two levels.
  raise(_info->getsFreeLevels() && artifact::drawFreeLevel() ? 2 : 1);
}

void CellInfiniteArtifact::onUpgradePoint() {
  if (_info->isMaxed()) return;
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (money->getPoint() < _info->getDemandPoint()) {
    drawUpgrade();
    return refuse(_pointButton, E_ITEMS::POINT);
  }
  money->setPoint(-_info->getDemandPoint(), true);
  raise(1);
}

void CellInfiniteArtifact::raise(int levels) {
  InfiniteArtifactManager::getInstance()->setInfiniteArtifactLevel(_info, _info->getCurLv() + levels);
  if (!isRepeated()) playUpgradeSound();
  onLevelChanged();
}

void CellInfiniteArtifact::onCalculator() {
  PopupCalculator* popup = PopupCalInfiniteArtifact::create(_info);
  // The popup can outlive the row, so the callback runs only while the row exists.
  popup->setCallback(whileAlive(this, [this] { onLevelChanged(); }));
  popup->show();
}

void CellInfiniteArtifact::onLevelChanged() {
  drawUpgrade();
  if (_checkUpgrade) _checkUpgrade();
  if (_complete) _complete();
}

}  // namespace ModelCell
