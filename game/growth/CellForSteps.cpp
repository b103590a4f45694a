#include "game/growth/CellForSteps.h"

#include <algorithm>

#include "game/core/E_REFRESH.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfoMoney.h"

namespace ModelCell {

void CellForSteps::setLevelAdd(int step) {
  if (std::exchange(_step, step) != step) drawChangeState();
}

void CellForSteps::drawChangeState() {
  setSpend();
  drawUpgrade();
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

void CellForSteps::takeGold(const std::string& price) const {
  UserInfoMoney* money = UserInfoMoney::getInstance();
  if (_place == E_PLACE::DEVIL) return money->setDevilGold("-" + price, true, false);
  money->setGold("-" + price, true, false);
}

int CellForSteps::payForLevels() {
  int level = _level;
  if (hasGold(_stepPrice)) {
    takeGold(_stepPrice);
    level = targetLevel();
  }
  for (; level < targetLevel(); ++level) {
    const std::string price = withSale(TovUtils::doubleToString(listPrice(level)));
    if (!hasGold(price)) break;
    takeGold(price);
  }
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  return level;
}

}  // namespace ModelCell
