#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/shell/ads/ADS_RESULT.h"
#include "server/base/Dice.h"
#include "server/events/Events.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/BadNetwork.h"

// Plays the running application without sense, on a bad network: he presses, holds, drags and types, lets
// seconds or days pass, and leaves the game in every way there is. The same seed gives the same game.
//
//   playFromFirstStart();
//   favour({{"DUNGEON_INPUT", "DUNGEON_2"}});
//   playAtRandom(seed, 500);
//
// Besides what fails every test, such as a missing picture, the test fails when a popup opens over itself,
// and when he finds no way back to the stage although the network is sound again. With STEPS in the
// environment he prints all that happens.
class RandomPlayer : public ApplicationTest {
 public:
  struct Way {
    // The names of the buttons that lead from the stage to a screen. He skips those that he doesn't see.
    std::vector<std::string> buttons;
    // The timed event that it is there for, if any. He comes back for its next round, and stays for its end.
    int event = 0;
  };

 protected:
  // From the bare stage he mostly goes one of these ways.
  void favour(const Way& way) { _ways.push_back(way); }
  // Happens whenever he is back on the stage after a spell of play.
  void betweenSpells(std::function<void()> step) { _betweenSpells = std::move(step); }
  void playAtRandom(uint32_t seed, int presses);
  // Goes on after that, on a sound network. The test fails when it never becomes true.
  void playOnUntil(const std::function<bool()>& isReached, const std::string& what);

  // --- For a test that has a plan of its own. It begins with sitDown.
  void sitDown(uint32_t seed);
  // Presses the buttons of the way, one after the other.
  void go(const Way& way);
  // Back to the stage, by whatever closes what is open.
  void findWayBack();
  static std::string nameOf(const Node* button);
  void pass(float seconds);
  // The round of the event that runs, or else the next.
  events::Round comingRound(int event);
  void startAgain(int64_t secondsLater);

  // The classes of the scenes and popups that he has seen.
  const std::set<std::string>& screensSeen() const { return _screens; }
  int restarts() const { return _restarts; }

 private:
  void doSomething();

  // --- What he does
  void pressButton();
  void holdButton();
  void pressTwoButtons();
  void pressAnywhere();
  void dragAnywhere();
  void rollWheel();
  void useBackKey();
  void typeSomething();
  void goFavouredWay();
  void comeBackFor(int event);
  void waitAWhile();
  void letComputerSleep();
  void quitAndReturn();
  void beKilled();

  // --- Hands and eyes
  // One that no popup covers, rather one that he has seldom pressed; any place where there is none.
  Vec2 chooseButton();
  Vec2 anyPlace();
  int64_t anyAbsence();
  void touch(Vec2 place);
  void lift(Vec2 place, int finger = 0);
  void lookAtScreen();
  void tell(const std::string& step) const;

  // The ad that he watches now.
  struct Video {
    float secondsLeft = 0;
    ADS_RESULT result = ADS_RESULT::WATCHED;
  };

  Dice _dice;
  std::optional<Video> _video;
  std::optional<BadNetwork> _network;
  std::vector<Way> _ways;
  std::function<void()> _betweenSpells = [] {};
  // That of the way which he took last.
  int _event = 0;
  std::map<std::string, int> _timesPressed;
  std::set<std::string> _screens;
  int _presses = 0;
  int _restarts = 0;
};
