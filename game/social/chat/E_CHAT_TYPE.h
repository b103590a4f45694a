#pragma once

// The channels of the chat; the server knows the numbers.
enum class E_CHAT_TYPE : int { WORLD = 0, RAID = 1 };
