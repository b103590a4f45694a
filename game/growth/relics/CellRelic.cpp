/*
 * Supplies one relic's data to the shared row for things bought with gems: its name, level,
 * highest level, price, opening floor and texts. Levels are read from UserInfo and written back to
 * it, while the fixed values come from GameData by the relic's number. The row's drawing and
 * buying lie in CellForGems, which works through these methods.
 */
#include "game/growth/relics/CellRelic.h"

#include "game/core/TovUtils.h"
#include "game/growth/UpgradeBtn.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"

namespace ModelCell {

bool CellRelic::init(E_PLACE place, E_RELIC relic) {
  if (!CellForGems::init()) return false;
  setName("RELIC_" + std::to_string(relic));
  _place = place;
  _relic = relic;
  _upgrade->setUpgradeLabelPositionCenter();
  setIcon(SafeFormat::fill("Assets/icon_artifact/relic_%d.png", relic));
  _nameLabel->setTextColor(Rgb{222, 106, 255});
  _descriptionLabel->setString(GameData::getInstance()->GetRelicExplain(relic));
  startFollowing(1);
  return true;
}

std::string CellRelic::title() const {
  return GameData::getInstance()->GetRelicName(_relic);
}

int CellRelic::storedLevel() const {
  // A negative stored level counts as 0.
  return std::max(0, UserInfo::getInstance()->getRelicLevel(_place, _relic));
}

void CellRelic::storeLevel(int level) {
  UserInfo::getInstance()->setRelicLevel(_place, _relic, level, true);
}

int CellRelic::maxLevel() const {
  return GameData::getInstance()->GetRelicMaxLevel(_relic);
}

int CellRelic::price() const {
  // The price depends on the level held now, so it changes with each purchase.
  return GameData::getInstance()->GetRelicUpgradeGem(_relic, _level);
}

bool CellRelic::isOpen() const {
  // The highest floor of the normal place decides, whichever place the row belongs to.
  return UserInfo::getInstance()->getHighFloor(E_PLACE::NORMAL) >=
         GameData::getInstance()->GetRelicOpenFloor(_relic);
}

void CellRelic::drawTexts() {
  _levelLabel->setString(levelText(_level, maxLevel()));
  _effectLabel->setString(effectText());
}

std::string CellRelic::effectText() const {
  // The first relic's effect is a few thousandths of a second, so its level says more.
  if (_relic == 1) return ui::text("t_relic_option_1", _level);
  const std::string effect =
      TovUtils::doubleToString(GameData::getInstance()->GetRelicEffect(_relic, _level));
  // Three relics raise the damage, and share their text.
  const E_RELIC textOf = _relic == 3 || _relic == 5 ? 2 : _relic;
  return ui::text("t_relic_option_" + std::to_string(textOf), TovUtils::addCommaToString(effect, 3, ','));
}

void CellRelic::onDetailView(Ref*) {
  // The message names the floor before the opening one: a relic that opens at floor 101 shows 100.
  PopupDefault::tell(title(),
                     ui::text("t_ui_relic_msg_2", GameData::getInstance()->GetRelicOpenFloor(_relic) - 1));
}

}  // namespace ModelCell
