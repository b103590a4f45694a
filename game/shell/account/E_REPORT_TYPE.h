#pragma once

// Why a player reports another one, in the server's numbers.
enum class E_REPORT_TYPE : int { NONE = 0, CHEATING = 1, NICKNAME = 2, CHAT = 3, OTHER = 9 };
