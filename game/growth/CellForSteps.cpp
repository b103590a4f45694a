#include "game/growth/CellForSteps.h"

#include <algorithm>

#include "game/core/E_REFRESH.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"

namespace ModelCell {

void CellForSteps::setLevelAdd(int step) {
  if (std::exchange(_step, step) != step) drawChangeState();
}

void CellForSteps::drawChangeState() {
  setSpend();
  drawUpgrade();
  drawPartOfStep();
}

int CellForSteps::targetLevel() const {
  return _level >= maxLevel ? _level : std::min(_level + _step, maxLevel);
}

std::string CellForSteps::listPriceOfStep() const {
  double sum = 0;
  for (int level = _level; level < targetLevel(); ++level) sum += listPrice(level);
  return TovUtils::doubleToString(sum);
}

bool CellForSteps::hasGold(const std::string& price) const {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  return TovUtils::compareStr(_place == E_PLACE::DEVIL ? money->getDevilGold() : money->getGold(), price);
}

CellForSteps::Purchase CellForSteps::purchase() const {
  const int target = targetLevel();
  if (hasGold(_stepPrice)) return {target, _stepPrice};
  Purchase part{.level = _level};
  while (part.level < target) {
    const std::string price = withSale(TovUtils::doubleToString(listPrice(part.level)));
    std::string sum = TovUtils::bigAddNum(part.price, price);
    if (!hasGold(sum)) break;
    part = {part.level + 1, std::move(sum)};
  }
  return part;
}

int CellForSteps::payForLevels() {
  const auto [level, price] = purchase();
  if (level > _level) {
    UserInfoMoney* money = UserInfoMoney::getInstance();
    _place == E_PLACE::DEVIL ? money->setDevilGold("-" + price, true, false)
                             : money->setGold("-" + price, true, false);
  }
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  return level;
}

void CellForSteps::drawPartOfStep() {
  const auto [level, price] = purchase();
  const bool isPart = level > _level && level < targetLevel();
  if (_partLabel) _partLabel->setVisible(isPart);
  if (!isPart) return;
  if (!_partLabel) {
    const ui::Look look{.size = 20, .box = {230, 30}, .horizontal = Align::end, .wraps = false};
    const Vec2 place(_upgradeButton->boundingBox().x - 15, _levelLabel->position().y);
    _partLabel = ui::put(_background, ui::label("", look), place, {1, 1});
    _partLabel->setName("PART_OF_STEP");
  }
  _partLabel->setString(ui::text("t_ui_part_of_step", level - _level, TovUtils::convertNumberToShort(price)));
}

}  // namespace ModelCell
