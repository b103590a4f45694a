#pragma once

#include <string>

class Json;

// The player's whole progress as one JSON text, which the game server keeps for another device. Its members
// are keys of the store: the counters of UserInfoStack, all that UserInfoSaved.cpp lists, and what
// CloudDocument.cpp lists besides.
class CloudDocument {
 public:
  // What the store holds now.
  static std::string write();
  // Whether there is anything to restore; an empty document would take the player's progress away.
  static bool isSave(const Json& document);
  // Puts everything into the store. What the document lacks is as in a new game.
  static void restore(const Json& document);
  // Removes everything from this device.
  static void erase();
};
