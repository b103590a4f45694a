#pragma once

#include "engine/widgets/MenuItem.h"

class InfoProductGrowth;

// A goal in the list of a growth pass: its number, its name, its rewards and the button that takes them.
Node* growthRow(const InfoProductGrowth& goal, bool isPassBought, MenuItem::Callback take);
