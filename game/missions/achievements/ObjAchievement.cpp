/*
 * Builds a goal from a table row and moves a normal one through its steps. updateRewardCondition
 * marks a step as reached, and finishStep closes it once the caller has handled its reward. Prison
 * goals get no step size, so they stay outside this cycle.
 */
#include "game/missions/achievements/ObjAchievement.h"

#include "game/core/Json.h"
#include "game/core/TextManager.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

ObjAchievement* ObjAchievement::createNormal(const Json& row) {
  auto* goal = make<ObjAchievement>();
  goal->_idx = row["idx"].toInt();
  goal->_textKey = row["content"].toText();
  goal->_rewardItem = row["reward_idx"].toInt();
  goal->_rewardParams = row["type_params"].toInt();
  goal->_rewardCount = std::to_string(row["reward_count"].toInt());
  goal->_countMax = row["count_max"].toInt();
  goal->_group = static_cast<E_ACHIEVE_NORMAR_TYPE>(row["achieve_type"].toInt());
  goal->_shortcut = static_cast<E_SHORTCUTS>(row["shortcuts"].toInt());
  goal->_precedeIdx = row["precede_idx"].toInt();
  goal->_stepSize = row["count_clear"].toInt();
  return goal;
}

ObjAchievement* ObjAchievement::createPrison(const Json& row) {
  auto* goal = make<ObjAchievement>();
  goal->_idx = row["idx"].toInt();
  goal->_textKey = row["text_key"].toText();
  goal->_rewardItem = row["reward_type"].toInt();
  goal->_rewardParams = row["reward_type_params"].toInt();
  // A count that is not given as text is read as a 64-bit number and turned into text.
  goal->_rewardCount = row["reward_count"].toText(std::to_string(row["reward_count"].toInt64()));
  goal->_countMax = row["count"].toInt();
  goal->_type = row["type"].toInt();
  return goal;
}

std::string ObjAchievement::getText() const {
  return TextManager::getInstance()->text(_textKey);
}

InfoItems* ObjAchievement::getReward() const {
  return ItemsManager::getInstance()->getItems(_rewardItem, _rewardCount, _rewardParams);
}

void ObjAchievement::updateRewardCondition() {
  // A goal without steps can have grade 0 and so a target of 0, which any count would reach; the
  // first test keeps it from becoming claimable.
  if (getMaxGrade() > 0 && _count >= getGradeClearCount()) _isStepReached = true;
}

void ObjAchievement::finishStep() {
  // This is judged before the grade moves: of three steps, paying the second must not finish the
  // goal, although the grade then becomes 3.
  _isComplete = _grade >= getMaxGrade();
  setGrade(_grade + 1);
  _isStepReached = false;
  updateRewardCondition();
}
