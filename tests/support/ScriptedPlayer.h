#pragma once

#include <functional>
#include <set>
#include <string>

#include "tests/support/ApplicationTest.h"

class DelegatePopup;

// Plays the whole application as a person would. He reads his missions off the screen, and does nothing but
// press buttons, scroll and wait:
//
//   playFromFirstStart();
//   playUntil([] { return highFloor() > 100; }, "the first boss", 60);
//
// In each turn he does the first of these that he can: read a story, claim a mission, follow the tutorial's
// finger, work on the mission, grow stronger, wait. The test fails on a popup that he hasn't asked for, on a
// finger that is out of sight after a shortcut, and on a bright button that buys nothing. With PICTURES, each
// offer that has opened by itself is saved.
class ScriptedPlayer : public ApplicationTest {
 protected:
  // The test fails when it takes more minutes of the game's time. After a failure he does nothing more.
  void playUntil(const std::function<bool()>& isReached, const std::string& what, int minutes);
  void playFor(int minutes);
  // The plain revival, which is free.
  void revive();
  // Shares the keys out evenly among the first artifacts.
  void spendKeys();
  // Closes the game, and on his return takes the reward and the pets that he has earned.
  void takeABreak(int hours);

  // --- What he does once a day (ScriptedPlayerRounds.cpp); each begins and ends on the bare stage
  void takeDailyGift();
  // All that waits in the mailbox.
  void fetchMail();
  // Every card of the shop that isn't sold out.
  void takeFreeProducts();
  // Makes as many friends as the mission asks gifts for, and exchanges points with them.
  void greetFriends();
  // Those of the day and of the week that are done.
  void claimMissions();
  // The free column, and the royal one, whose pass he takes while it is for sale.
  void claimPassRewards();
  // The topmost costume for sale on that tab of the dressing room; false when he hasn't got it.
  bool buyCostume(const std::string& tab);

  // Seconds in front of the screen.
  int secondsPlayed() const { return static_cast<int>(_played); }
  int hoursAway() const { return _hoursAway; }
  // The names of the rows in which he has bought because the finger pointed there.
  const std::set<std::string>& rowsPointedAt() const { return _rowsPointedAt; }

 private:
  // What he has understood of the open mission.
  struct Errand {
    std::string goal;
    // The names of the tab to which the shortcut has led, and of the row there that the goal speaks of.
    std::string tab;
    std::string row;
    // The level that the goal names; 0 when it names none.
    int level = 0;
  };

  void takeTurn();
  // Reads the stories that open by themselves, and turns down offers, rating the game and saving to the
  // cloud.
  void answerInterruptions();
  // --- The steps of a turn; each tells whether he has done something
  bool lookAfterMission();
  bool followFinger();
  bool workOnMission();
  bool grow();

  bool isMissionDone() const;
  void takeShortcut();
  // These two begin on the screen to which the shortcut has led, and end on the bare stage.
  void playPrison();
  void buyErrandsCostume();
  // The stage takes up to two seconds to notice that the goal is met.
  bool hasErrandsLevel() const;
  bool buyWeapons();
  bool buyQuests();
  void takeNewPets();

  void takeProduct(Node* card);
  // The topmost one for sale, or the one of which the goal speaks.
  bool buyCostumeOnTab(const std::string& goal);
  // Presses the buttons whose names begin so, until none is left.
  void claimAll(const std::string& beginning);

  // --- Hands and eyes
  // Null on the bare stage.
  static DelegatePopup* topPopup();
  // The shown and enabled buttons of the top popup whose names begin so.
  static std::vector<Node*> buttonsCalled(const std::string& beginning);
  // Rolls down a list of such buttons to the first with that caption, or with a goal to the one whose row it
  // names; null when the list ends before.
  Node* scrollToButton(const std::string& beginning, const std::string& caption,
                       const std::string& goal = "");
  // A touch, and the wait for the server's answer and for the toast with what he has got.
  void touchAndWait(Node* button);
  void touchAndWait(const std::string& name);
  // Closes popups with the back key until the stage is bare.
  void backToStage();
  void pass(float seconds);
  void touch(Node* button);
  void touch(const std::string& name);
  void showTab(const std::string& name);
  void scrollTo(Node* row);
  // Buys one level in the row of that name, if its button is bright.
  bool buy(const std::string& row);

  Errand _errand;
  // Turns since the last one that has brought the mission on.
  int _idleTurns = 0;
  double _played = 0;
  int _hoursAway = 0;
  std::set<std::string> _rowsPointedAt;
};
