#pragma once

#include <functional>

#include "game/player/Kinds.h"
#include "game/shell/UtilsScene.h"
#include "game/stage/HelloWorld.h"
#include "server/base/Wallet.h"
#include "tests/support/GameTest.h"

class Call;

// Where every walk begins: the game as it is after its start, with a new player. Give him what the test
// needs, then enter the stage:
//
//   TEST_F(StageTest, ThePetsOpenFromTheirTab) {
//     beVeteran();
//     enterStage();
//     tap("PET");
//     …
//   }
class StageTest : public GameTest {
 protected:
  void SetUp() override { readyToPlay(); }

  // A player on that floor of his first life who is past the tutorial: no finger, no lock, and no story that
  // opens by itself.
  void beVeteran(int floor = 130);
  // He was here before today already. A newcomer doesn't see all events.
  void beRegular();
  // The hero fells every monster of the first few hundred floors with one blow.
  void beStrong();
  // Nothing happens with a pet that the player has already.
  void givePet(E_PET pet);
  // The timed event runs from now on.
  void startEvent(int event);

  // Moves the clock; the game learns of the new day only when it next asks.
  void passDays(int days);

  // The player's number.
  static int player();
  // Reads or changes what the server knows of him, past the game.
  void onServer(const std::function<void(Call&)>& step);
  int64_t balance(Wallet::Item item);
  // From now on the test answers in the server's place, with `reply` to the last request.
  void playServer() { http.always = nullptr; }
  void reply(const std::string& body, int status = 200);

  // Ends when the stage is fully shown and takes touches.
  HelloWorld& enterStage();
  // The one that runs; after a revival the new one.
  HelloWorld& stage() const;

  // Goes from the stage into the main menu, and presses one of its MenuPopup::E_MENU entries.
  void openFromMenu(int entry);

  // A press, and the pause that the game's buttons want before the next one.
  template <class Target>
  void tap(const Target& target) {
    press(target);
    run(0.15f);
  }
  // The same for the button with the text of that key.
  void tapText(const std::string& key);
  // Whether the text of that key is on the screen.
  bool says(const std::string& key) const;
  // Takes a picture once what moves has come to rest.
  void look(const std::string& name, float seconds = 0.6f);
  // Lets the game run until something is true; fails the test when that takes longer than the seconds.
  void runUntil(const std::function<bool()>& isReached, float seconds = 30);
  // The topmost popup of that class, or null.
  template <class Popup>
  Popup* popup() const {
    Popup* topmost = nullptr;
    for (Node* child : scene()->children()) {
      if (auto* found = dynamic_cast<Popup*>(child)) topmost = found;
    }
    return topmost;
  }
};
