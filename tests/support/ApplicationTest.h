#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "tests/support/GameTest.h"

// Runs the whole application as a player would, on the real package and the stand-in server. Each device has
// a folder of saves on disk; all share the one server.
//
//   playFromFirstStart();
//   tap("QUEST");
//   stayAway(60 * 60);
//   playAgain();
class ApplicationTest : public GameTest {
 protected:
  ApplicationTest();
  ~ApplicationTest() override;

  // Starts the program on a device; its splash begins. One that still runs quits first.
  void launch(const std::string& device = "home");
  // Quits as closing the window does. Only what is on disk, and the server, stay.
  void quit();
  // Quits, and lets the seconds pass.
  void stayAway(int64_t seconds);

  // Quits, and from the next launch on plays as a guest in a friend's game, whose server doesn't know him
  // yet. Once more, and he is at home again.
  void changeGames();

  // A new player reads the first story and agrees; the start goes on by itself from there.
  void passStoryAndAgreement();
  // Waits for the fight, takes the offline reward if there is one, and closes the notice.
  void enterFight();
  // Launch, and the two above.
  void playFromFirstStart(const std::string& device = "home");
  void playAgain(const std::string& device = "home");
  static bool isInFight();

  // Runs frames until it is true. The test fails when that takes longer than the seconds.
  bool waitUntil(const std::function<bool()>& isTrue, const std::string& what, float seconds = 15);
  // Until the text of the key is shown.
  bool waitForText(const std::string& key);
  // A press, and a moment for what follows from it.
  void tap(const std::string& name);
  void tapText(const std::string& key);

  // Bodies that take the place of the server's answers, by the beginning of their paths.
  std::map<std::string, std::string> forcedAnswers;
  // A request that is forced to this answer gets none at all.
  static constexpr const char* unreachable = "";

 private:
  std::string _devices;
  // Of the game in which he doesn't play now.
  std::unique_ptr<Server> _otherServer;
  std::string _otherAddress = "http://friend";
  bool _isRunning = false;
};
