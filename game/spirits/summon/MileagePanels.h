#pragma once

#include <functional>

class Node;

// The two panels of the summon tab that show what all summons so far have earned.
namespace mileage {

// The summoning level, and the way to the next.
Node* levelPanel(float width);
// The next reward with its button.
Node* rewardPanel(float width, std::function<void()> claim);
bool isRewardReady();

}  // namespace mileage
