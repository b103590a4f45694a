#pragma once

// What the spirits raise: the hero's blows, the gold of a kill, the keys of a revival.
enum class E_SPIRIT_EFFECT { DAMAGE = 1, GOLD, KEY };
