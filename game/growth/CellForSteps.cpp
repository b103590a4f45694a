/*
 * Offers and sells several levels at once for gold. makeOffer fixes the offered level and its
 * price, and update redraws the row only when the offered level moves; otherwise it just makes the
 * button bright or grey. payForLevels doesn't rely on the drawn offer: it works out anew how far
 * the gold reaches, takes that sum and returns the level, while `_level` is left for the caller to
 * change.
 */
#include "game/growth/CellForSteps.h"

#include <algorithm>

#include "game/core/E_REFRESH.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/Ui.h"

namespace ModelCell {

bool CellForSteps::init() {
  if (!Cell::init()) return false;
  _countLabel = ui::put(_upgradeButton, ui::label("", {.size = 20, .font = fonts::number}),
                        {_upgradeButton->width() / 2, _upgradeButton->height() * 0.83f});
  return true;
}

void CellForSteps::setLevelAdd(int step) {
  if (std::exchange(_step, step) != step) drawChangeState();
}

void CellForSteps::drawChangeState() {
  // Comes first, because drawCount and the affordable check read the offer that it computes.
  setSpend();
  drawUpgrade();
  drawCount();
  setAffordable(hasGold(_offerPrice));
}

void CellForSteps::drawCount() {
  const bool isCounted = _step == maxLevel;
  _countLabel->setString(isCounted ? SafeFormat::fill("LV+%d", _offeredLevel - _level) : "");
  // The gain makes room for it.
  _topLabel->setY(_upgradeButton->height() * (isCounted ? 0.7f : 0.8f));
}

void CellForSteps::update(float) {
  if (levelToOffer() != _offeredLevel) return drawChangeState();
  setAffordable(hasGold(_offerPrice));
}

// --- The offer ----------------------------------------------------------------------------------

void CellForSteps::makeOffer() {
  _offeredLevel = levelToOffer();
  _offerPrice = priceUpTo(_offeredLevel);
}

int CellForSteps::levelToOffer() const {
  // With the step at maxLevel at least the next level is offered, so a player short of gold still
  // sees its price.
  return _step == maxLevel ? std::max(affordableLevel(), std::min(_level + 1, maxLevel)) : targetLevel();
}

int CellForSteps::targetLevel() const {
  // At level 995 a step of 10 gives min(1005, 999), which is 999.
  return std::max(_level, std::min(_level + _step, maxLevel));
}

// Halves the range between a level that the gold reaches and one that is too dear or past the
// target. From level 10 with a step of 10 the bounds are 10 and 21; if 15 can be paid, 18 is tried
// next. `paid` holds the list prices up to `affordable`, so a try adds just the levels from there
// to the middle.
int CellForSteps::affordableLevel() const {
  int affordable = _level, tooDear = targetLevel() + 1;
  double paid = 0;
  while (affordable + 1 < tooDear) {
    const int middle = (affordable + tooDear) / 2;
    const double sum = addListPrices(paid, affordable, middle);
    if (hasGold(priceOf(sum))) {
      affordable = middle;
      paid = sum;
    } else {
      tooDear = middle;
    }
  }
  return affordable;
}

double CellForSteps::addListPrices(double sum, int from, int to) const {
  for (int level = from; level < to; ++level) sum += listPrice(level);
  return sum;
}

std::string CellForSteps::priceOf(double listSum) const {
  return withSale(TovUtils::doubleToString(listSum));
}

std::string CellForSteps::priceUpTo(int level) const {
  return priceOf(addListPrices(0, _level, level));
}

bool CellForSteps::hasGold(const std::string& price) const {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  return TovUtils::compareStr(_place == E_PLACE::DEVIL ? money->getDevilGold() : money->getGold(), price);
}

int CellForSteps::payForLevels() {
  const int level = affordableLevel();
  if (level == _level) return level;
  const std::string paid = "-" + priceUpTo(level);
  UserInfoMoney* money = UserInfoMoney::getInstance();
  _place == E_PLACE::DEVIL ? money->setDevilGold(paid, true, false) : money->setGold(paid, true, false);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  return level;
}

}  // namespace ModelCell
