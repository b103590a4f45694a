/*
 * Keeps the range from the present to the target level and redraws the popup whenever it changes.
 * Subclasses supply levels, effects, prices and payment; aimAt is the one place that sets the
 * range. A confirmed purchase runs through onClickConfirm, buy and finishPurchase.
 */
#include "game/growth/calculators/PopupCalculator.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "game/core/TovUtils.h"
#include "game/growth/artifacts/ArtifactRules.h"
#include "game/ui/CText.h"

void PopupCalculator::onEnter() {
  DelegatePopup::onEnter();
  // The first aim waits until here because it calls the subclass's overrides, which need the
  // fields set in its init.
  aimAt(_target);
}

void PopupCalculator::aimAt(int level) {
  _current = std::max(readLevel(), 0);
  // At level 10 of 100, an aim of 250 becomes 100 and an aim of 3 becomes 10. The present level
  // wins even over a lower maximum, so the range is never negative.
  _target = std::max(std::min(level, maxLevel()), _current);
  drawArtifactInfo();
  drawArtifactLevel();
}

// --- Drawing ------------------------------------------------------------------------------------

void PopupCalculator::drawSubject() {
  drawLevelLine(_current, maxLevel());
}

void PopupCalculator::drawLevelLine(int level, int max) {
  _levelLabel->setString(TovUtils::format("Lv. %d (MAX %d)", level, max));
}

void PopupCalculator::drawArtifactInfo() {
  drawSubject();
  if (const std::string counted = countedEffect(); !counted.empty()) return _effectLabel->setString(counted);
  const double value = effect();
  const std::string digits = artifact::effectDigits(value, effectDecimals());
  const bool isShort = value > 1000 && !_showsAllDigits;
  _effectLabel->setString(
      (isShort ? TovUtils::convertNumberToShort(digits) : TovUtils::addCommaToString(digits, 3, ',')) + "%");
}

void PopupCalculator::drawArtifactLevel() {
  _currentValue->setString(std::to_string(_current));
  _targetValue->setString(std::to_string(_target));
  _addedValue->setString("+" + std::to_string(_target - _current));
  if (_target > _current) _addedValue->setVisible(true);
  drawPrices();
}

// --- Buttons ------------------------------------------------------------------------------------

void PopupCalculator::onClickCurrency() {
  // A touch while all digits are showing ends here, so no second timer starts.
  if (std::exchange(_showsAllDigits, true)) return;
  drawArtifactInfo();
  run(action::sequence(action::wait(4), action::call([this] {
                         _showsAllDigits = false;
                         drawArtifactInfo();
                       })));
}

void PopupCalculator::onClickConfirm(Tag payment) {
  // A reward may have raised the level since the last redraw.
  aimAt(_target);
  if (_target > _current && buy(payment)) finishPurchase();
}

void PopupCalculator::finishPurchase() {
  // Any aim below the present level is raised to it, so 0 empties the range.
  aimAt(0);
  if (_callback) _callback();
}
