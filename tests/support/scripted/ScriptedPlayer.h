#pragma once

#include <functional>
#include <initializer_list>
#include <set>
#include <string>

#include "game/player/Kinds.h"
#include "game/shell/UtilsScene.h"
#include "tests/support/ApplicationTest.h"

class DelegatePopup;
class InfoAdventureLocalUpgradeBase;
enum class E_DUNGEON;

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

  // --- Growing (ScriptedPlayerGrowth.cpp)
  // The plain revival, which is free, or the grand one when he has gems to spare.
  void revive();
  // Shares the keys out among the artifacts that have a calculator.
  void spendKeys();
  // Completes the artifacts for which he has points enough. Once the last ones are complete he ascends, and
  // from then on raises the damage of the infinite artifacts (ScriptedPlayerInfinite.cpp).
  void spendPoints();
  // The artifact that makes the generation cheaper which he is at, once he can spare the coins.
  void buyDiscount();
  // Puts his gold into one of the town's houses, as he does before a revival, and spare gems into the tower.
  void investInTown();
  // Uses up the charges of the time jump, as long as they bring him higher.
  void jumpInTime();
  // Buys levels of pets and of the artifact tab's relics while he has gems to spare.
  void spendGems();
  // Takes the gifts for their evolutions, and reinforces them while he has minerals to spare
  // (ScriptedPlayerPets.cpp).
  void visitPets();
  // Opens all boxes, takes the levels that copies pay for, and puts on the best pieces.
  void visitPetEquipment();
  // Closes the game, and on his return takes the reward and the pets that he has earned.
  void takeABreak(int hours);

  // --- What he does once a day (ScriptedPlayerRounds.cpp); each begins and ends on the bare stage
  void takeDailyGift();
  // Uses his tickets, and takes what they have won.
  void playBingo();
  // All that waits in the mailbox.
  void fetchMail();
  // Every card of the shop that isn't sold out.
  void takeFreeProducts();
  // Every video that is ready at home. He builds and raises the rooms there (ScriptedPlayerHome.cpp).
  void watchVideosAtHome();
  // The video that pays for a quest which is too dear.
  void watchVideoForQuest();
  // As many chests and bags of gold as he has gems for.
  void buyGold();
  // Makes friends until he has so many, and exchanges points with them.
  void greetFriends(int wanted);
  // Those of the day and of the week that are done.
  void claimMissions();
  // The free column, and the royal one, whose pass he takes while it is for sale.
  void claimPassRewards();
  // The topmost costume for sale on that tab of the dressing room, or else a level of its legend; false when
  // he hasn't got it.
  bool buyCostume(const std::string& tab);

  // --- What he does on each visit; these too begin and end on the bare stage
  // Fetches hearts and gifts, and spends all hearts: so many on fights, and Baphomet settles the rest. Once
  // hell is open, most of the fights are there (ScriptedPlayerPrison.cpp).
  void visitPrison(int fights);
  // Summons, ranks up, makes contracts, and levels and wears his best spirit (ScriptedPlayerSpirits.cpp).
  void visitSpirits();
  // Follows the tutorial the first time. Then he takes what has come home, spends it on the guild and on
  // relics, and sends all parties out again (ScriptedPlayerGuild.cpp).
  void visitGuild();
  // Uses up the day's attacks, and takes the levels, stats and missions that they earn
  // (ScriptedPlayerRaid.cpp).
  void visitRaid();
  // After that: the season's ticket if he can spare the coins, and the attacks that videos bring.
  void buyMoreOfRaid();
  // The stones on today's offer.
  void visitRaidMarket();
  // Welcomes his pets and sends the next, calls the kraken and looks after the cat
  // (ScriptedPlayerExpedition.cpp).
  void visitExpedition();
  // Spends his friendship points, and opens the boxes that this earns.
  void drawFromBoard();
  // Keeps a synthesis going, trades soul pieces, and takes every level of a loot or a soul
  // (ScriptedPlayerBook.cpp).
  void visitBook();

  // Plays there for so long, on lives of its own (ScriptedPlayerDevil.cpp).
  void visitDevilDomain(int minutes);

  // --- The timed events (ScriptedPlayerEvents.cpp). He uses up what he has for each, and takes what it has
  // earned; without its icon on the stage he does nothing.
  void playBoardGame();
  void goFishing();
  void betOnHorses(int mostRaces);
  void drawLuckyBox();
  void joinCooperation();
  void visitMarket();
  void lookAtHolidays();
  // The first skin that his candies, pearls or race tickets pay for.
  void buyEventSkins();

  // The costume coins beyond those that he saves; may be less than 0.
  int spareCoins() const;

  // Seconds in front of the screen.
  int secondsPlayed() const { return static_cast<int>(_played); }
  int hoursAway() const { return _hoursAway; }
  // The names of the rows in which he has bought because the finger pointed there.
  const std::set<std::string>& rowsPointedAt() const { return _rowsPointedAt; }

 private:
  // Long frames make the test quick; the fight loses little by them.
  static constexpr float frame = 0.25f;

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
  // The stage's menu of deals unfolds by itself; the devil domain has none.
  bool hasUnfoldedDeals() const;
  // --- The steps of a turn; each tells whether he has done something
  bool lookAfterMission();
  bool followFinger();
  bool workOnMission();
  bool grow();

  bool isMissionDone() const;
  void takeShortcut();
  // These five begin on the screen to which the shortcut has led, and end on the bare stage.
  void liveForMission();
  void runForMission();
  void fightDragons();
  void buyErrandsCostume();
  void buyErrandsGood();
  // What the errand's row shows. The stage takes up to two seconds to notice that the goal is met.
  int errandsLevel() const;
  bool hasErrandsLevel() const;

  // --- The stage's tabs; who buys tells whether he has got something
  void showTab(const std::string& name);
  void findErrandsRow();
  // Bright means that he can pay the price on it.
  static bool isBright(const Node* button);
  // One level in the row of that name, if its button is bright.
  bool buy(const std::string& row);
  bool buyWeapons();
  // Also makes the next legend, when he has its minerals.
  bool buyBestWeapon();
  // Makes the next one permanent.
  bool keepWeapon();
  bool buyQuests();
  // Among the artifacts of that tab which he can pay; with more caution he keeps more for the other tabs.
  void shareKeysOut(const char* tab, const char* list, int caution);
  // By its calculator, which tells him how many levels he could afford; he chooses how many to buy, unless
  // they complete it.
  bool raiseArtifact(const std::string& row, const std::function<int(int affordable)>& choose);
  // The same for points, of which he buys all these levels or none.
  bool raiseArtifactForPoints(const std::string& row, int levels);
  // One of those on the tab; false when he can't complete any.
  bool completeArtifactForPoints();
  void ascend();
  void raiseInfiniteArtifacts();
  // On the calculator; with so many digits of the number.
  void aimAt(int levels, int digits);
  void takeNewPets();
  // On the pet's popup.
  void takeEvolutionGifts(E_PET pet);
  // These two begin and end in the scene of their equipment.
  void openPetBoxes();
  void improvePetEquipment(int slot);

  // --- The rounds
  void openFromMenu(const std::string& entry);
  void openFromSideMenu(const std::string& caption);
  // Every card on the top popup that isn't sold out.
  void takeProducts();
  // The topmost one for sale, or the one of which the goal speaks.
  bool buyCostumeOnTab(const std::string& goal);
  bool raiseLegend(E_COSTUME part);
  // Presses the buttons whose names begin so, until none is left.
  void claimAll(const std::string& beginning);

  // --- The prison; each begins and ends in its lobby
  // When the lobby reminds him of them, before the day's first run.
  void useTicket();
  void visitJelly();
  void visitBaphomet();
  void claimPrisonAchievements();
  void orderRuns(int runs, const std::string& button);
  void fight(int runs);
  void visitExchange();
  void sendHelltrium();

  // --- The guild; each begins and ends in its hall
  void followGuildTutorial();
  void welcomeParties();
  void sendParties();
  // On the world map, which closes with it.
  void chooseStage();
  void furnishOffice();
  void trainCrew();
  // On the popup of a piece of furniture or a member.
  void buyLevel(const InfoAdventureLocalUpgradeBase& subject);
  // ScriptedPlayerRelics.cpp
  void visitRelics();
  void craftRelics();
  void levelRelics();
  void collectRelics();

  // --- The expedition; each begins on its map
  void sendPets();
  void callKraken();
  void lookAfterCat();
  void teachCat();

  // --- The book; each begins and ends on its page
  void synthesizeLoot();
  void levelLoots();
  void tradeSoulPieces();
  void levelSouls();

  // --- The spirits; each begins and ends on their list
  void summonSpirits();
  void smeltSpirits();
  void strengthenSpirits();

  // --- The devil domain
  // From the way in to the way out.
  void liveInDevilDomain(int minutes);
  void buyInDevilDomain();
  void reviveInDevilDomain();
  void spendDevilKeys();
  // These three tell whether he has bought something.
  bool buySlate();
  bool reinforceDevilEquipment(int slot);
  bool renewDevilEquipment(int slot);

  // --- The events
  // False when the stage has no such icon.
  bool openEvent(const std::string& icon);
  // Waits out the pause between two videos first.
  void watchVideo(const std::string& button);
  // From the event's screen to its board, and back.
  void throwDice(const std::function<bool()>& canPay);
  void placeBets();
  void runRace();

  // --- Hands (ScriptedPlayerHands.cpp)
  static std::string numbered(const char* name, int number) { return name + std::to_string(number); }
  // Null on the bare stage.
  static DelegatePopup* topPopup();
  // Whether he has arrived in that scene.
  static bool isIn(UtilsScene::eType scene);
  // The shown and enabled buttons of the top popup whose names begin so.
  static std::vector<Node*> buttonsCalled(const std::string& beginning);
  // Rolls down a list of such buttons to the first with that caption, or with a goal to the one whose row it
  // names; null when the list ends before.
  Node* scrollToButton(const std::string& beginning, const std::string& caption,
                       const std::string& goal = "");
  // Rolls the top popup's list until the node of that name is in sight; null when the list has none.
  Node* scrollToRow(const std::string& name);
  void scrollTo(Node* row);
  void pass(float seconds);
  void touch(Node* button);
  void touch(const std::string& name);
  // A touch, and the wait for the server's answer and for the toast with what he has got.
  void touchAndWait(Node* button);
  void touchAndWait(const std::string& name);
  void waitForScreen();
  void touchInTurn(std::initializer_list<const char*> names);
  // Presses the button with the text of that key, if a question or a notice has one.
  void answer(const std::string& key);
  // Closes the popups that lie over the screen.
  void backTo(const DelegatePopup* screen);
  void backToStage() { backTo(nullptr); }
  void enterDungeon(E_DUNGEON dungeon);

  Errand _errand;
  // Turns since the last one that has brought the mission on.
  int _idleTurns = 0;
  double _played = 0;
  int _hoursAway = 0;
  size_t _soundsHeard = 0;
  std::set<std::string> _rowsPointedAt;
};
