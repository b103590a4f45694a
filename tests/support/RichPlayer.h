#pragma once

#include <map>
#include <string>

#include "game/core/Json.h"
#include "game/core/JsonText.h"
#include "tests/support/RandomPlayer.h"

// A player to whom every screen is open, and who can pay for what they offer:
//
//   reachTheGuild();
//   beRich();
//   playAgain();
class RichPlayer : public RandomPlayer {
 protected:
  // The ways from the stage to the screens, by short names.
  static const std::map<std::string, Way>& ways();

  void reachTheGuild();
  void beRich();
  // Nearly everything else: some screens open to nobody with less.
  void beComplete();
  // Leaves him all that he has, but nothing to pay with.
  void spendAll();
  // Others see a player who has a name and a cloud save. They have written in the chat, and
  // some want to be his friends.
  void joinTheOthers();

 private:
  // After a revival the hero would need days for this.
  void climbAgain();
  // The coins of events lapse with their rounds, and alone he would hardly ever earn their prizes.
  void helpOnServer(int me);
  Json post(int player, const std::string& path, const JsonText& fields);
};
