#pragma once

#include <functional>

#include "engine/base/Geometry.h"
#include "game/shop/pass/PassStep.h"

class Node;
class PassInfo;

// A step in the ladder of the dungeon pass: its free reward, its level and its paid reward, side by side.
Node* passRow(const PassInfo& pass, const PassStep& step, Size size,
              const std::function<void(E_PASS_REWARD_TYPE column)>& take);
