/*
 * Keeps a row's `_level` in step with what storedLevel gives, and sells further levels. The free
 * level is taken at once in onAskPopup, while a paid one goes through a question whose yes runs
 * onUpgrade. Both call followLevel first, so that they act on the present level and not on the one
 * last drawn. A subclass calls startFollowing, which fills the row for the first time; drawUpgrade
 * ends the timers once the level reaches maxLevel.
 */
#include "game/growth/CellForGems.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/SingleClick.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/ShowPopup.h"

namespace ModelCell {
namespace {
const std::string levelTimer = "level";
}

bool CellForGems::init() {
  if (!Cell::init()) return false;
  _nameLabel->setFontSize(26);
  _levelLabel->setVisible(true);
  addDescription();
  addIconBadge("Assets/ui/review/icon_magnifier.png");
  _iconButton->setCallback([this](Ref* sender) { onDetailView(sender); });
  _coinIcon->setPicture("Assets/icon/icon_jewel.png");
  // The rest of a double click on a free one would ask for gems.
  _upgradeButton->setCallback(ui::singleClick([this](Ref* sender) { onAskPopup(sender); }));
  return true;
}

void CellForGems::startFollowing(float interval) {
  startRefresh(interval);
  // The timer also runs out of view, since a pet's new level has to reach the fight.
  startTimer(
      levelTimer, [this](float) { followLevel(); }, interval);
  _level = storedLevel();
  drawUpgrade();
}

void CellForGems::followLevel() {
  const int level = storedLevel();
  // The exchange keeps the new level and hands back the old one, so an unchanged level costs no
  // redraw.
  if (std::exchange(_level, level) != level) drawUpgrade();
}

std::string CellForGems::shortened(std::string line) {
  size_t end = 99;
  if (line.size() <= end) return line;
  // In UTF-8 a byte of the form 10xxxxxx continues a character. If a three-byte one fills bytes 98
  // to 100, byte 99 continues it and byte 98 starts it, so the line is cut to 98 bytes.
  const auto continuesCharacter = [](char byte) { return (byte & 0xC0) == 0x80; };
  while (end > 0 && continuesCharacter(line[end])) --end;
  line.resize(end);
  return line;
}

bool CellForGems::hasGems() const {
  return UserInfoMoney::getInstance()->getGem() >= price();
}

void CellForGems::drawUpgrade() {
  const bool isComplete = _level >= maxLevel();
  _nameLabel->setString(title());
  fitDescription(!isComplete);
  drawTexts();
  drawButton();
  if (!isComplete) return;
  stopRefresh();
  stopTimer(levelTimer);
}

void CellForGems::drawButton() {
  const bool isOwned = _level > 0;
  _upgradeButton->setVisible(isOwned ? _level < maxLevel() : isOpen());
  if (!_upgradeButton->isVisible()) return;
  _priceLabel->setString(isOwned ? std::to_string(price()) : "FREE");
  setAffordable(!isOwned || hasGems());
}

void CellForGems::onAskPopup(Ref*) {
  followLevel();
  if (_level > 0) {
    if (!hasGems()) return showPopup<PopupCurrencyDetail>(E_ITEMS::GEM);
    return askForNextLevel(title(), price(), [this] { onUpgrade(nullptr); });
  }

  if (!isOpen()) return;
  playUpgradeSound();
  storeLevel(_level = 1);
  onTaken();
  drawUpgrade();
}

void CellForGems::onUpgrade(Ref*) {
  followLevel();
  // Level and gems may have changed while the question was open.
  if (_level >= maxLevel() || !hasGems()) return;
  playUpgradeSound();
  // Read before the level rises, because price() is for the level after the row's.
  const int gems = price();
  storeLevel(++_level);
  UserInfoMoney::getInstance()->setGem(-gems, true);
  drawUpgrade();
  if (_upgradeListener) _upgradeListener();
  onBought();
}

}  // namespace ModelCell
