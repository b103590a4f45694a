/*
 * Builds the parts of a quest row that both worlds use, and stores a new level. initQuest reads
 * the saved level, covers the icon if it is 0, and hooks up the button, the listener and the
 * refresh. The derived class supplies onUpgrade, and calls reachLevel after payment and
 * uncoverIcon once the quest has a level.
 */
#include "game/growth/quests/CellQuestBase.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/Ui.h"

namespace ModelCell {

bool CellQuestBase::initQuest(E_PLACE place, E_QUEST quest, const std::string& icon, const char* coin) {
  if (!CellForSteps::init()) return false;
  setName("QUEST_" + std::to_string(quest));
  _place = place;
  _quest = quest;
  _level = UserInfo::getInstance()->getQuestLevel(place, quest);

  setIcon(icon);
  _iconButton->setEnabled(false);
  if (_level == 0) {
    _lock = ui::put(_iconButton, Sprite::create("Assets/ui_common/box_quest_disable.png"), {0, 0}, {0, 0});
    _lock->setZ(1);
  }
  _nameLabel->setString(GameData::getInstance()->GetQuestName(place, quest));
  showLevelWithGap();
  // Quest rows have no effect label. The pointer is cleared as the label goes, so nothing can
  // reach the removed node through it.
  std::exchange(_effectLabel, nullptr)->removeFromParent();
  addGauge(coin);
  _levelUpEffect =
      addEffect(_background, "Assets/ui_common/ef_level_1.png", _levelLabel->position() + Vec2(40, -10));

  _upgradeButton->setTag(1);
  _upgradeButton->setCallback([this](Ref* sender) { onUpgrade(sender); });
  // Set before the refresh starts, so that a change of state already finds its listener.
  setChangeStateListener([this] { drawChangeState(); });
  startRefresh(0.2f);
  return true;
}

void CellQuestBase::addGauge(const char* coin) {
  _gauge = ui::put(_background, Sprite::create("Assets/battle/gauge_bg.png"),
                   {_nameLabel->position().x, _background->height() * 0.1f}, {0, 0});
  const float middle = _gauge->height() / 2;
  Sprite* icon = ui::put(_gauge, Sprite::create(coin), {-10, middle}, {0, 0.5f});
  // The text gets the gauge's width less the coin's, so a wide sum has to fit beside the icon.
  const ui::Look look{.size = 28, .box = {_gauge->width() - icon->width(), 42}, .horizontal = Align::start};
  _goldLabel = ui::put(_gauge, ui::label("", look), {50, middle}, {0, 0.5f});
  // A bar may fill the gauge behind them.
  icon->setZ(1);
  _goldLabel->setZ(1);
}

double CellQuestBase::listPrice(int level) const {
  return GameData::getInstance()->GetQuestUpgradeMoney(_place, _quest, level);
}

void CellQuestBase::uncoverIcon() {
  // The pointer is nulled along with the removal, which makes further calls do nothing.
  if (_lock) std::exchange(_lock, nullptr)->removeFromParent();
}

void CellQuestBase::reachLevel(int level) {
  flash(_levelUpEffect, "Assets/ui_common/ef_level_%d.png", {1, 2, 3, 4}, 0.03f);
  // Extra levels from luck can overshoot, so the level is capped. It is stored before the state
  // changes, so whoever reacts to BOUGHT reads the new one.
  _level = std::min(level, maxLevel);
  UserInfo::getInstance()->setQuestLevel(_place, _quest, _level, true);
  setState(E_CHANGE_STATE::BOUGHT);
}

}  // namespace ModelCell
