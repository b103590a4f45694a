/*
 * Sells levels for keys or points, for calculators that supply the price of each level.
 * LevelPrices holds running totals from the present level, which drawPrices uses for the range and
 * searchMax replaces with those its job has worked out. A purchase goes from buy to payKeys or
 * payPoints and reaches storeLevel only when the payment succeeds. Keys are compared and charged
 * as digit strings, points as whole numbers.
 */
#include "game/growth/calculators/PopupCalLevels.h"

#include "engine/actions/Actions.h"
#include "engine/app/Jobs.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/growth/Cell.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

void PopupCalLevels::initUi(bool isDevil, const Subject& subject) {
  // Set first, because a subclass's keyPrice may depend on it.
  _isDevil = isDevil;
  _prices = LevelPrices(keyPrice(), readLevel());
  if (isDevil) {
    PopupCalculator::initUi(
        {E_ITEMS::DEVIL_GOLD, E_ITEMS::DEVIL_KEY, E_ITEMS::COSTUME_COIN, E_ITEMS::POINT, E_ITEMS::GEM},
        subject);
    _keys = addPayment(APPLY, "Assets/icon/icon_gold_2.png", {78, 231, 48}, 267);
  } else {
    PopupCalculator::initUi({E_ITEMS::GOLD, E_ITEMS::KEY, E_ITEMS::POINT, E_ITEMS::GEM}, subject);
    _keys = addPayment(APPLY, "Assets/icon/menu_key.png", {231, 164, 48}, 267);
  }
  _points = addPayment(APPLY_POINTS, "Assets/icon/icon_point1.png", ui::dimText, 473);
}

const std::string& PopupCalLevels::keys() const {
  const UserInfoMoney* money = UserInfoMoney::getInstance();
  return _isDevil ? money->getDevilKey() : money->getKey();
}

bool PopupCalLevels::hasPointsFor(int levels) const {
  // Without the first test a point price of 0 would count as affordable even with no points.
  return pointsPerLevel() > 0 && UserInfoMoney::getInstance()->getPoint() >= pointsFor(levels);
}

void PopupCalLevels::drawPrices() {
  // The totals hold only for the level they start from, so a changed level, as after a purchase,
  // needs new ones.
  if (_prices.from() != current()) _prices = LevelPrices(keyPrice(), current());
  const int levels = target() - current();
  const std::string price = TovUtils::doubleToString(_prices.upTo(target()));
  _keys.price->setString(TovUtils::convertNumberToShort(price));
  _keys.button->setEnabled(levels > 0 && TovUtils::compareStr(keys(), price));
  _points.price->setString(std::to_string(pointsFor(levels)));
  _points.button->setEnabled(levels > 0 && hasPointsFor(levels));
}

void PopupCalLevels::searchMax() {
  struct Found {
    int level;
    LevelPrices prices;
  };
  // The job works on its own copies of the price function, balance and maximum, and touches no
  // node. Its totals are moved back, so the redraw needn't sum the range again.
  Jobs::start(
      [prices = LevelPrices(keyPrice(), current()), balance = keys(), max = maxLevel()]() mutable {
        const int level = prices.highestFor(balance, max);
        return Found{level, std::move(prices)};
      },
      PopupLoading::whenAnswered(this, [this](Found& found) {
        _prices = std::move(found.prices);
        // When not even the next level is affordable, the player's target stays.
        aimAt(found.level > _prices.from() ? found.level : target());
      }));
}

// --- Buying -------------------------------------------------------------------------------------

bool PopupCalLevels::buy(Tag payment) {
  // The prices are asked anew: a rented costume may have ended while the popup was open.
  const LevelPrices::Price priceOf = keyPrice();
  const bool isLucky = getsFreeLevels();
  // Only the paid levels are summed, as subtracting the free ones from a long number would leave its low
  // digits.
  double keysDue = 0;
  int freeLevels = 0;
  // From level 10 to 15 with two lucky draws, three levels are paid for, in keys or points, yet
  // level 15 is stored. The draws come before the payment; if that fails, they are dropped and
  // nothing is stored.
  for (int level = current(); level < target(); ++level) {
    if (isLucky && artifact::drawFreeLevel()) {
      ++freeLevels;
    } else {
      keysDue += priceOf(level);
    }
  }

  const bool isPaid = payment == APPLY_POINTS ? payPoints(target() - current() - freeLevels)
                                              : payKeys(TovUtils::doubleToString(keysDue));
  if (!isPaid) return false;
  storeLevel(target());
  if (freeLevels > 0) showFreeLevels(freeLevels);
  return true;
}

bool PopupCalLevels::payKeys(const std::string& price) {
  if (!TovUtils::compareStr(keys(), price)) {
    showPopup<PopupCurrencyDetail>(_isDevil ? E_ITEMS::DEVIL_KEY : E_ITEMS::KEY);
    return false;
  }
  UserInfoMoney* money = UserInfoMoney::getInstance();
  _isDevil ? money->setDevilKey("-" + price, true) : money->setKey("-" + price, true);
  return true;
}

bool PopupCalLevels::payPoints(int levels) {
  if (!hasPointsFor(levels)) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::POINT);
    return false;
  }
  UserInfoMoney::getInstance()->setPoint(-static_cast<int>(pointsFor(levels)), true);
  return true;
}

void PopupCalLevels::showFreeLevels(int count) {
  CText* label = ui::label("+" + std::to_string(count), {.color = ui::yellow});
  label->setName("FREE_LEVELS");
  label->setOpacity(0);
  ui::put(_currentValue->parent(), label, _currentValue->position() + Vec2(-50, 10), {0, 0});
  // The label lives for 0.7 seconds. The second sequence runs beside this one and lifts it from
  // 0.2 to 0.5 seconds, between the two fades.
  label->run(action::sequence(action::fadeIn(0.2f), action::wait(0.3f), action::fadeOut(0.2f),
                              action::removeSelf()));
  label->run(action::sequence(action::wait(0.2f), action::moveBy(0.3f, {0, 10})));
}
