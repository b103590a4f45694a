#pragma once

#include "game/core/TovSingleton.h"

// The chat with other players.
// TODO(social): the channels, the messages and the saved list of blocked players.
class ChatManager : public TovSingleton<ChatManager> {
 public:
  void saveData() {}
  void loadData() {}
  // Whether the player may not take part.
  bool isBan() const { return false; }
};
