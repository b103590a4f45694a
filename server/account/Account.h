#pragma once

#include "server/base/Call.h"

// What other features need of a player's account.
namespace account {

// The name by which others know the player; missing before he has chosen one.
inline Document& nickOf(Call& call, int player) {
  return call.documentOf(player, "account")["nick"];
}

// The last save that the player has sent; missing without one.
inline Document& saveOf(Call& call, int player) {
  return call.documentOf(player, "save");
}

// True from a transfer until the new device has loaded the save or has started without it. A game that is
// closed in between learns at its next login that the player still has to choose.
inline Document& saveWaits(Call& call, int player) {
  return call.documentOf(player, "account")["save_waits"];
}

// Whether the player who asks has moved his account away from the device that names this id as its own.
inline bool hasMovedFrom(Call& call, const std::string& userId) {
  const std::string owner = call.players.userIdOf(call.player);
  return !userId.empty() && !owner.empty() && owner != userId;
}

}  // namespace account
