#pragma once

// The world that a value or formula belongs to.
enum class E_PLACE { NONE = -1, NORMAL = 0, DEVIL = 1, PRISON = 3 };
