#pragma once

// What most files of the game include, compiled once. A change to one of these builds the whole game again,
// so only headers that have settled belong here. Each file still includes what it uses.
#include <array>
#include <optional>
#include <set>

#include "engine/actions/Actions.h"
#include "engine/base/Vector.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Label.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "engine/precompiled.h"
#include "engine/store/Store.h"
#include "engine/widgets/Layout.h"
#include "game/core/TovSingleton.h"
#include "game/ui/CText.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
