#pragma once

// After a transfer the old device still plays an account that belongs to the new one. Each request names the
// player's id, so the server knows that device and refuses it.
namespace movedAccount {

// The header that carries the id.
inline constexpr const char* idHeader = "User-Id";
// The status of the refusal.
inline constexpr int status = 401;

// Stops the game and tells the player why. It then starts again, with a new account.
void leave();

}  // namespace movedAccount
