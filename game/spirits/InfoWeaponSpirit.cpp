/*
 * Works out what a spirit adds to damage, gold or keys, and gives its smelting price, name and
 * pictures. getOwnEffect() takes the base through level, smelting, wearing and contracts in turn,
 * and getEffect() adds the relics' share at the end. The level also adds a fixed amount, so it has
 * to come before the factors.
 */
#include "game/spirits/InfoWeaponSpirit.h"

#include <cmath>

#include "engine/base/Text.h"
#include "game/core/TextManager.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/spirits/SpiritPrices.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/WeaponSpiritManager.h"

namespace {

constexpr double contractDivisors[] = {2.5, 4, 4.5, 5.5, 9.5};
constexpr int contracts = std::size(contractDivisors);

// Later spirits gain more from each level, and far more from each smelting step.
double levelled(double base, int64_t idx, int64_t level) {
  // Spirit 13 grows by about 1.04 a level: a base of 100 at level 1 gives 13 + 100 * 1.04^2, about
  // 121.16.
  const double growth = static_cast<float>(idx) / 650.f + 1.02;
  return static_cast<double>(idx * level) + base * std::pow(growth, level + 1);
}

double smeltingFactor(int64_t idx, int64_t step) {
  // Both divisions by 4 drop the remainder, so spirits 1 to 3 gain nothing from the power. Spirit
  // 5 at step 2 gets 1.56 + 2 * 1.5 + 1 = 5.56.
  const double percent = std::round(std::pow(1.25, step * (idx / 4)) * 100);
  return percent / 100 + static_cast<double>(idx * step / 4) * 1.5 + static_cast<double>(step) * 0.5;
}

}  // namespace

int InfoWeaponSpirit::getSmeltingCost() const {
  return spirits::smeltingPrice(_firstSmeltingCost, _smelting);
}

std::string InfoWeaponSpirit::getText() const {
  return TextManager::getInstance()->text(text::format("t_spirit_title_%d", _idx));
}

std::string InfoWeaponSpirit::getIconPath() const {
  return text::format("Assets/ui/spirit/icon_spirit_%04d.png", _idx);
}

std::string InfoWeaponSpirit::resourcePathOf(int idx) {
  return text::format("Assets/ui/spirit/spirit_%04d.png", idx);
}

bool InfoWeaponSpirit::isBuffReady() const {
  return _grade >= highestGrade && _level >= spirits::buffLevel() && _smelting > 0;
}

// --- Bonuses ------------------------------------------------------------------------------------

double InfoWeaponSpirit::getEffect(E_SPIRIT_EFFECT type, int level, int smelting) const {
  return withRelics(type, getOwnEffect(type, level, smelting));
}

double InfoWeaponSpirit::getOwnEffect(E_SPIRIT_EFFECT type, int level, int smelting) const {
  // Effects count from 1, the bases from 0. A type of 0 wraps round to a huge number and fails the
  // range check below.
  const size_t kind = static_cast<size_t>(type) - 1;
  if (kind >= _bases.size()) return 0;
  double effect = _bases[kind];
  // Every spirit learns to strike, but not all of them bring gold or keys.
  if (type != E_SPIRIT_EFFECT::DAMAGE && effect <= 0) return effect;

  // Any other number asks for the bonus at that level or step without changing the spirit.
  if (level == current) level = _level;
  if (smelting == current) smelting = _smelting;
  if (level > 0) effect = levelled(effect, _idx, level);
  if (smelting > 0) effect *= smeltingFactor(_idx, smelting);
  if (_isWorn) effect *= spirits::wornFactor();
  return getCalculationContract(effect);
}

double InfoWeaponSpirit::withRelics(E_SPIRIT_EFFECT type, double effect) {
  if (type != E_SPIRIT_EFFECT::DAMAGE || effect == 0) return effect;
  const double relics = AdventureRelicManager::getInstance()->getRelicEffectBuffCalculator(
      E_ADVENTURE_PROPERTY_CALCULATE_TYPE::SPIRIT);
  // The relics count in percent: an effect of 200 with 15 becomes 230.
  return effect + effect * relics * 0.01;
}

double InfoWeaponSpirit::getCalculationContract(double value) const {
  const int made = WeaponSpiritManager::getInstance()->getContractLv();
  // A spirit of grade 3 needs contracts 1 and 2. With none made its value is divided by 2.5 and by
  // 4, with one made only by 4; grade 1 needs none.
  for (int contract = 1; contract < _grade && contract <= contracts; ++contract) {
    if (made < contract) value /= contractDivisor(contract);
  }
  return value;
}

double InfoWeaponSpirit::contractDivisor(int contract) {
  // The 0 stands for no such contract and must not be divided by; the loop above stays within the
  // range.
  return contract >= 1 && contract <= contracts ? contractDivisors[contract - 1] : 0;
}
