#pragma once

// Why a player is banned; the server knows more kinds.
enum class E_BAN_TYPE : int { NORMAL, UNTIL_A_DATE, FOR_EVER, NOT_CHECKED };
