/*
 * Copies one rung of the server's ladder into plain fields, and looks up the reward's item anew on
 * each request.
 */
#include "game/shop/pass/PassStep.h"

#include "game/core/Json.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"

bool PassStep::init(const Json& step) {
  _idx = step["idx"].toCount();
  _point = step["point"].toCount();
  // The braces fill Reward in the order of its fields. Three of them are ints, so a swap would
  // still compile.
  _free = {step["reward_free_idx"].toInt(), step["reward_free_type_params"].toInt(),
           step["reward_free_count"].toCount(), step["is_free_reward"].toBool()};
  _paid = {step["reward_pur_idx"].toInt(), step["reward_pur_type_params"].toInt(),
           step["reward_pur_count"].toCount(), step["is_pur_reward"].toBool()};
  return true;
}

InfoItems* PassStep::getReward(E_PASS_REWARD_TYPE column) const {
  const Reward& reward = in(column);
  return ItemsManager::getInstance()->getItems(reward.idx, reward.count, reward.typeParams);
}
