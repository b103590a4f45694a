/*
 * Checks that a game left running over midnight, or over the end of an event, comes to show what
 * is true afterwards. The fixture makes a player who owns much, moves the clock, and saves and
 * restores the whole state of device and server, so that one evening can be played several times.
 * It walks through the screens by their buttons and reads them as sorted lines of text, which the
 * tests compare or search. The first test sets the running game against a fresh start from the
 * same state, the second looks at single windows at midnight, and the third claims rewards just
 * after their end.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <regex>

#include "engine/base/Clock.h"
#include "engine/files/Files.h"
#include "engine/widgets/MenuItem.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/stage/HelloWorld.h"
#include "game/stage/StageButtons.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/story/PopupDialog.h"
#include "game/story/PopupStory.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/hud/UICurrency.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupDefault.h"
#include "server/Server.h"
#include "server/base/Calendar.h"
#include "server/events/Events.h"
#include "server/raid/Raid.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/Eyes.h"
#include "tests/support/FullGame.h"
#include "tests/support/give/Adventure.h"
#include "tests/support/give/Progress.h"

namespace {

constexpr E_PLACE place = E_PLACE::NORMAL;

// The buttons, by name or by text, that lead from the stage to each screen on which a day or an event shows.
const std::vector<std::string> ways[] = {
    {"DAILY_MISSION"},
    {"DAILY_MISSION", "TAB_WEEKLY"},
    {"CASH"},
    {"CASH2"},
    {"CASH3"},
    {"COSTUME"},
    {"PET", "PET_EQUIP", "BOXES"},
    {"DUNGEON_INPUT", "DUNGEON_1"},
    {"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP"},
    {"DUNGEON_INPUT", "DUNGEON_1", "RAID_MISSIONS"},
    {"DUNGEON_INPUT", "DUNGEON_2"},
    {"DUNGEON_INPUT", "DUNGEON_5"},
    {"DUNGEON_INPUT", "DUNGEON_5", "DRAW"},
    {"DUNGEON_INPUT", "DUNGEON_5", "CAT"},
    {"DUNGEON_INPUT", "DUNGEON_5", "KRAKEN_TICKET"},
    {"DUNGEON_INPUT", "DUNGEON_6"},
    {"DUNGEON_INPUT", "DUNGEON_6", "GUILD_MISSIONS"},
    {"EQUIP", "SPIRIT"},
    {"EQUIP", "SPIRIT", "SPIRIT_SHOP"},
    {"HOT_DEAL"},
    {"MENU", "t_ui_menu_present"},
    {"MENU", "t_ui_menu_friend"},
    {"MENU", "t_ui_menu_tamrindex"},
    {"MENU", "t_ui_menu_attend"},
    {"t_ui_season_attendent"},
    {"EVENT_7TH"},
    {"EVENT_DRAW_LIMIT"},
    {"EVENT_RACE"},
    {"EVENT_DRAW_TRADING"},
    {"EVENT_BOARD"},
    {"EVENT_BOARD", "TO_BOARD"},
    {"EVENT_FISHING"},
    {"EVENT_FISHING", "TO_BOARD"},
    {"EVENT_BINGO"},
    {"EVENT_CHRISTMAS"},
    {"EVENT_NEWYEAR"},
};

// A part of a feature's document, tied to the server's present day. It returns a reference into
// the document, so what the caller assigns there changes the player's state.
Document& ofToday(Call& call, const char* feature, const char* member = "today") {
  return call.document(feature)[member].keptFor("day", call.today().day());
}

void takeAllProducts(Call& call) {
  for (const Json product : call.tables.rows(E_TABLE::PURCHASE)) {
    // Enters one purchase for each that the limit allows: a limit of 3 gives three entries with
    // the present time, and a limit of 0 gives none.
    for (int times = 0; times < product["sale_limit"].toInt(); ++times)
      call.document("shop")["taken"][product["idx"].toInt()].push(call.now);
  }
}

void finishAllMissions(Call& call) {
  Document& today = call.document("missions")["day"].keptFor("season", call.today().day());
  // Puts the count of a mission at exactly what the table asks for, so that it is complete but not
  // yet claimed here.
  for (const Json mission : call.tables.rows(E_TABLE::DAILY_WEEKLY_MISSION))
    today["counts"][mission["idx"].toInt()] = mission["mission_complete_count"].toInt();
}

struct Turn {
  const char* name;
  // Of the year 2023, whose December has a 32nd here.
  int month, dayOfMonth;
  // The way to the window in which the player has left the game.
  std::vector<std::string> leftOpen;
};

class NewDayJourney : public ApplicationTest {
 protected:
  using Lines = std::vector<std::string>;

  static int me() { return AccountManager::getInstance()->getUserIdx(); }

  // Gives the player enough progress for the screens to have something to show. The order matters:
  // the game's own state is saved first, and then the balances are set in the server's wallet. The
  // tests quit right after this, so the next start loads both.
  void ownMuch() {
    playFromFirstStart();
    fillState();
    // No window waits there for the end of a dragon.
    give::veteranOnFloor(1001);
    UserInfo::getInstance()->setHighFloor(place, 15000);
    UserInfo::getInstance()->setEquipHigh(place, 80);
    give::finishedGuildTutorial();
    // One level for each piece in the game's data, so none of them is missing from the equipment.
    for (const auto& [piece, _] : PetManager::getInstance()->GetPetEquipData())
      UserInfo::getInstance()->setPetEquipLevel(piece, 1, false);
    saveEverything();
    server().with(me(), [](Call& call) {
      for (const E_ITEMS item : {E_ITEMS::COSTUME_COIN, E_ITEMS::DRAGON_BALL, E_ITEMS::PET_EQUIP_BOX,
                                 E_ITEMS::ADVENTURE_TICKET, E_ITEMS::MATERIAL})
        call.wallet().setBalance(item, 500);
    });
  }

  // Long frames, since nothing here depends on the fight.
  void pass(float seconds, float frame = 0.25f) {
    // Goes on in whole frames until the time is reached, so 0.3 seconds take two frames of 0.25.
    // Zero or less takes none, which matters to callers that pass the time left until midnight.
    for (float passed = 0; passed < seconds; passed += frame) step(frame);
  }
  // The start, and all that opens by itself after it.
  void beginToPlay() {
    playAgain();
    pass(3);
    closeAll();
    // The gifts that he has earned open there.
    go({"HOT_DEAL"});
    closeAll();
  }

  // --- All that is saved, on the device and on the server
  void keep() {
    // The copy lies beside the folder of saves, not in it, or it would be copied into itself. An
    // older copy is removed first, so that its files can't mix with the new ones. The time isn't
    // kept; whoever restores must set the clock.
    const std::string saves = Files::writableFolder(), kept = saves + "../kept/";
    std::filesystem::remove_all(kept);
    std::filesystem::copy(saves, kept, std::filesystem::copy_options::recursive);
    _kept.clear();
    forEachDocument([this](Call& call, int owner, const std::string& feature) {
      // Kept as text, so later changes to the document don't reach the copy.
      _kept[{owner, feature}] = call.players.readText(owner, feature);
    });
  }
  void restore() {
    // The path is resolved while the folder of saves still exists, because its ".." can't be
    // followed once that folder has been removed.
    const std::string saves = Files::writableFolder(),
                      kept = std::filesystem::weakly_canonical(saves + "../kept/");
    // The running game knows the player's index, so it is read before quit() and handed to
    // forEachDocument(). The game ends before its files are replaced, so that it can't write old
    // state over them. The copy itself isn't touched, and the same evening can be restored again
    // and again.
    const int player = me();
    quit();
    std::filesystem::remove_all(saves);
    std::filesystem::copy(kept, saves, std::filesystem::copy_options::recursive);
    forEachDocument(
        [this](Call& call, int owner, const std::string& feature) {
          // A document that has come up since keep() has no entry in the map, and an empty text is
          // parsed for it.
          call.players.write(owner, feature, Document::parse(_kept[{owner, feature}]).json());
        },
        player);
  }
  template <class Step>
  void forEachDocument(Step step, int player = me()) {
    server().with(player, [&](Call& call) {
      // The index under which the documents lie that belong to no single player. It is added to
      // the list of players, so that their common state is kept and restored as well.
      constexpr int shared = -1;
      std::vector<int> owners = call.players.all();
      owners.push_back(shared);
      for (const int owner : owners) {
        for (const std::string& feature : call.players.featuresOf(owner)) step(call, owner, feature);
      }
    });
  }

  // --- What he sees
  // A clock that runs says the same all day, until it stops at zero. One has a label for each digit, and the
  // numbers of the bingo are drawn anew.
  static std::string withoutClock(const std::string& text) {
    // "Ends in 03:12:45" becomes "Ends in clock", and a lone "7" becomes "clock". "5/5" and "X20"
    // stay, since a short number counts only if it is the whole text. "00:00" stays too, so a
    // clock that has run out differs from one that runs. Only the first match in a text is
    // replaced.
    static const std::regex clock("^[0-9][0-9]?$|[0-9]+ ?: ?[0-9][0-9]( ?: ?[0-9][0-9])?|[0-9]+ min "),
        zeros("[0 :]{2,}");
    std::smatch found;
    if (!std::regex_search(text, found, clock) || std::regex_match(found.str(), zeros)) return text;
    return found.prefix().str() + "clock" + found.suffix().str();
  }
  static void read(const Node* node, const std::string& button, Lines& lines) {
    // Leaves out the whole branch below such a node, not just the node itself.
    if (!node->isVisible() || dynamic_cast<const UICurrency*>(node)) return;
    // A node without a name takes that of its nearest named ancestor, so a red dot can be told by
    // the button that it sits on.
    const std::string name = node->name().empty() ? button : node->name();
    if (dynamic_cast<const UIReddot*>(node)) lines.push_back("dot on " + button);
    if (!node->name().empty() && node->name() != "CText") lines.push_back("[" + name + "]");
    if (const auto* label = dynamic_cast<const TextView*>(node))
      lines.push_back(withoutClock(label->getString()));
    for (const Node* child : node->children()) read(child, name, lines);
  }
  Lines readScreen() {
    Lines lines;
    for (const Node* child : scene()->children()) {
      // Popups are read in full. Of the stage below them only the dots, the buttons and the strip
      // of deals count, because the fight changes the rest from moment to moment.
      if (dynamic_cast<const DelegatePopup*>(child)) read(child, "", lines);
    }
    Lines stage;
    read(UtilsScene::getRunningLayer(), "", stage);
    const auto isLasting = [](const std::string& line) {
      return line.starts_with("dot on") ||
             (line.starts_with("[") && StageButton::named(line.substr(1, line.size() - 2)));
    };
    std::ranges::copy_if(stage, std::back_inserter(lines), isLasting);
    if (const Node* deals = find("HOT_DEAL_STRIP")) read(deals, "", lines);
    // The comparison of two screens by set_difference needs sorted lines. It also makes the order
    // of the nodes irrelevant, while a line that occurs twice still counts twice.
    std::ranges::sort(lines);
    return lines;
  }
  void closeAll() {
    // What opens by itself comes one after the other.
    do {
      // Goes through a copy, since removing a popup changes the scene's own list of children. The
      // references keep the popups alive until the loop is done.
      for (const RefPtr<Node>& child :
           std::vector<RefPtr<Node>>(scene()->children().begin(), scene()->children().end())) {
        if (dynamic_cast<DelegatePopup*>(child.get())) child->removeFromParent();
      }
      // Some ways lead to a scene of their own, and the next way has to begin on the stage.
      if (!HelloWorld::running()) UtilsScene::sceneReplace(UtilsScene::STAGE);
      pass(0.5f);
    } while (UtilsScene::findChild<DelegatePopup>() || UtilsScene::findChild<PopupToastItems>());
    // A touch would go through the menu of deals.
    if (find(MenuCatcher::nodeName)) pressBack();
    pass(0.25f);
    // It would take the first touch.
    UtilsScene::getRunningLayer()->remove(SaveWarning::nodeName);
  }
  void go(const std::vector<std::string>& way) {
    for (const std::string& name : way) {
      Node* button = find(name);
      // Such a name may be the key of a text instead of a node's name. Then the label with that
      // text is looked for, and its parent is what gets pressed.
      if (!button && name.starts_with("t_ui")) {
        if (const Node* label = findText(ui::text(name))) button = label->parent();
      }
      // A row that is scrolled out of its list's view can't be touched, so it is activated
      // directly. A button that is shown gets a real press. A stage button that isn't offered at
      // the moment is pressed through the stage. If none of these fits, nothing happens, and it is
      // up to the caller to notice.
      if (auto* row = dynamic_cast<MenuItem*>(button); row && eyes::listAround(row) && !eyes::isInView(row)) {
        row->activate();
      } else if (button && button->isShown()) {
        press(button);
      } else if (const StageButton* entry = StageButton::named(name); entry && !entry->isOffered) {
        HelloWorld::running()->pressButton(name);
      }
      pass(0.75f);
    }
    pass(1);
  }

  // The fight may hold back what opens by itself.
  void closeGreetings() {
    // Five rounds with two seconds of play between them give late greetings time to come up and be
    // closed.
    for (int times = 0; times < 5; ++times) {
      closeAll();
      pass(2);
    }
    closeAll();
  }

  // Returns the lines of each screen under the names of its buttons, such as "PET PET_EQUIP BOXES
  // ". The keys come from the table alone, so two walks have the same keys and can be compared one
  // by one.
  std::map<std::string, Lines> lookAround() {
    std::map<std::string, Lines> seen;
    closeGreetings();
    seen["stage"] = readScreen();
    for (const auto& way : ways) {
      std::string title;
      for (const std::string& name : way) title += name + " ";
      go(way);
      seen[title] = readScreen();
      const bool isOpen = UtilsScene::findChild<DelegatePopup>() || find(MenuCatcher::nodeName);
      // A way may lead nowhere if its first button isn't there, as with an event that isn't
      // running. If the button is there, something must have opened.
      EXPECT_TRUE(isOpen || !find(way.front())) << title;
      closeAll();
    }
    return seen;
  }

 private:
  std::map<std::pair<int, std::string>, std::string> _kept;
};

class NewDayTurnTest : public NewDayJourney, public testing::WithParamInterface<Turn> {};

TEST_P(NewDayTurnTest, AGameThatRunsOnShowsWhatAFreshStartShows) {
  ownMuch();
  quit();
  const Calendar today(Clock::seconds());
  const int64_t midnight = Calendar::startOf(today.dayOf(GetParam().month, GetParam().dayOfMonth));
  // Ten minutes before midnight, which leaves time for the start, the attack on the raid and the
  // way to the window.
  setTime(midnight - 600);
  beginToPlay();
  // The season's end will pay for this.
  go({"DUNGEON_INPUT", "DUNGEON_1", "RAID_ATTACK"});
  pass(3);
  closeAll();
  go(GetParam().leftOpen);
  // He has read it; otherwise it would wait for him.
  for (Node* story : {static_cast<Node*>(UtilsScene::findChild<PopupStory>()),
                      static_cast<Node*>(UtilsScene::findChild<PopupDialog>())}) {
    if (story) story->removeFromParent();
  }
  // The reference keeps the window alive after the game has closed it, so that its parent can
  // still be asked for below.
  const RefPtr<DelegatePopup> yesterdays = UtilsScene::findChild<DelegatePopup>();
  ASSERT_TRUE(yesterdays);
  pass(static_cast<float>(midnight - Clock::seconds()) - 5, 1);
  // Five seconds before midnight, so the fresh start begins with what the running game had before
  // the new day changed anything.
  keep();
  pass(60, 1);
  // A window without a parent is no longer in the scene, so this demands that the game has closed
  // it or put another in its place.
  EXPECT_FALSE(yesterdays->parent()) << "It was forgotten";
  // The game has locked itself meanwhile.
  PopupScreenLock::hide();
  // Noted before the walk, which itself takes minutes of the game's time. The second walk has to
  // begin at the same moment, or events and limits could differ for that reason alone.
  const int64_t now = Clock::seconds();
  const auto running = lookAround();

  restore();
  setTime(now);
  beginToPlay();
  // The start has moved the clock on, so it is set back once more.
  setTime(now);
  for (const auto& [screen, lines] : lookAround()) {
    Lines old, missing;
    // Compared both ways: what the running game still shows from yesterday, and what it has failed
    // to take up.
    std::ranges::set_difference(running.at(screen), lines, std::back_inserter(old));
    std::ranges::set_difference(lines, running.at(screen), std::back_inserter(missing));
    EXPECT_EQ(old, Lines()) << "Only the running game shows this: " << screen;
    EXPECT_EQ(missing, Lines()) << "Only a fresh start shows this: " << screen;
  }
}

// The name of a turn becomes part of the test's name, so it may hold only letters and digits. The
// last field is the way to the window that is open at midnight.
INSTANTIATE_TEST_SUITE_P(
    , NewDayTurnTest,
    testing::Values(Turn{"BingoLuckyBoxBoardFestivalAndRaceBegin", 11, 23, {"DAILY_MISSION"}},
                    Turn{"TheMarketBegins", 11, 30, {"DUNGEON_INPUT", "DUNGEON_6"}},
                    Turn{"FestivalAndRaceClose", 12, 5, {"EVENT_RACE", "RACE_GO"}},
                    Turn{"FishingPetBoxesAndANewRaceBegin", 12, 7, {"DUNGEON_INPUT", "DUNGEON_2"}},
                    Turn{"ChristmasBegins", 12, 17, {"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP"}},
                    Turn{"AWeekAMonthAndAYearBegin", 12, 32, {"t_ui_season_attendent"}}),
    [](const auto& turn) { return turn.param.name; });

// Whoever is busy in a window at midnight gets there at once what the new day allows.
TEST_F(NewDayJourney, AnOpenWindowShowsTheNewDay) {
  // A line of news must be missing before midnight and be there afterwards. It has to match a
  // whole line of readScreen(), so "3/3" isn't found within a longer text, and a node is given by
  // its name in brackets. Where nothing has to be used up, the function is empty.
  const struct {
    std::vector<std::string> way;
    // Takes all that the old day allows.
    void (*useUp)(Call& call);
    const char* news;
  } cases[] = {
      {{"EVENT_DRAW_TRADING"},
       [](Call& call) { ofToday(call, "market")["earned"] = 100; },
       "Earned today: 0/100"},
      {{"DUNGEON_INPUT", "DUNGEON_1"}, [](Call& call) { ofToday(call, "raid")["attacks"] = 0; }, "5/5"},
      {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP"},
       [](Call& call) { ofToday(call, "spirits", "videos")["count"] = 3; },
       "3/3"},
      // He is asked whether he wants to pay for what midnight brings.
      {{"DUNGEON_INPUT", "DUNGEON_1", "RAID_SHOP", "RAID_SHOP_TAB_3", "RAID_MARKET_REFRESH"},
       [](Call& call) { ofToday(call, "raid", "market")["refreshes"] = 2; },
       "New offers (0/3)"},
      {{"DUNGEON_INPUT", "DUNGEON_5", "KRAKEN_TICKET"},
       [](Call& call) { ofToday(call, "expedition")["tickets"] = 2; },
       "Use\n2 of 2 left"},
      {{"DUNGEON_INPUT", "DUNGEON_6"},
       [](Call& call) { call.wallet().setBalance(E_ITEMS::ADVENTURE_TICKET, 0); },
       "[GLOW]"},
      {{"PET", "PET_EQUIP", "BOXES"},
       [](Call& call) {
         // Uses up the 20 boxes of each of the ten kinds, so that "(0/20)" can't be there before
         // midnight.
         for (int kind = 0; kind < 10; ++kind) call.document("pet equipment")["bought"][kind] = 20;
       },
       "(0/20)"},
      {{"CASH"}, takeAllProducts, "0/1"},
      {{"DAILY_MISSION"}, finishAllMissions, "0 / 5"},
      {{"MENU", "t_ui_menu_friend"},
       [](Call& call) { ofToday(call, "friends")["sent"][1] = true; },
       "Gifts left today: 20 / 20"},
      {{"EVENT_FISHING"}, [](Call&) {}, "X20"},
      {{"EVENT_BOARD"}, [](Call&) {}, "2 / 7"},
  };
  constexpr int64_t day = 24 * 60 * 60;
  const int64_t midnight = Calendar::startOf(Calendar(Clock::seconds()).dayOf(12, 8));
  int64_t evening = midnight - 60;
  // Newcomers see no events yet.
  setTime(evening - 2 * day);
  ownMuch();
  quit();
  setTime(evening);
  beginToPlay();
  closeGreetings();
  // Kept once, before any case has used up anything. Each case starts from this evening, so the
  // cases don't affect each other.
  keep();
  for (const auto& [way, useUp, news] : cases) {
    restore();
    // At the very moment of the last one, his first press would be half of a double click.
    setTime(--evening);
    beginToPlay();
    // Done on the server after the start and before the window opens, so that the window is opened
    // on the used-up state.
    server().with(me(), useUp);
    go(way);
    EXPECT_THAT(readScreen(), testing::Not(testing::Contains(news))) << way.back();
    pass(static_cast<float>(midnight - Clock::seconds()), 1);
    // The new day has begun, and the game gets a few seconds to ask for the new state and show it.
    pass(8);
    EXPECT_THAT(readScreen(), testing::Contains(news)) << way.back();
    // The window has to change quietly, without a notice over it.
    EXPECT_FALSE(UtilsScene::findChild<PopupDefault>()) << way.back();
  }
}

// One thing that ends at a midnight, with the way to its window, a reward to claim there and what
// must be gone afterwards.
struct End {
  const char* name;
  // It ends with the midnight before this day of December.
  int dayOfMonth;
  std::vector<std::string> way;
  // Earns what he claims.
  void (*prepare)(Call& call);
  // A button as go() takes it, by name or by text.
  std::string claim;
  // The key of the text that turns the claim down.
  const char* reason;
  // What the window shows only until then.
  const char* old;
};

class AfterTheEndTest : public NewDayJourney, public testing::WithParamInterface<End> {};

// In the first seconds the game hasn't asked for the new state yet.
TEST_P(AfterTheEndTest, AClaimIsToldTheReasonAndTheWindowShowsWhatIsNow) {
  constexpr int64_t day = 24 * 60 * 60;
  const auto& [name, dayOfMonth, way, prepare, claim, reason, old] = GetParam();
  // The first moment after the end: with 7 as the day, the last evening is that of December 6.
  const int64_t end = Calendar::startOf(Calendar(Clock::seconds()).dayOf(12, dayOfMonth));
  // Newcomers see no events yet.
  setTime(end - 2 * day);
  ownMuch();
  quit();
  setTime(end - 120);
  beginToPlay();
  closeGreetings();
  server().with(me(), prepare);
  // Comes after prepare(), so the second round finds the reward earned without preparing it again.
  keep();
  // The first round claims right after the end, before the game has asked for the new state. The
  // second leaves the window alone, which shows that it also changes without a touch.
  for (const bool claims : {true, false}) {
    // Before his first run the festival only tells him what he needs.
    DataManager::setHistoryData(E_HISTORY_DATA::PRISON_COUNT, 1);
    go(way);
    EXPECT_THAT(readScreen(), testing::Contains(old));
    pass(static_cast<float>(end - Clock::seconds()), 1);
    if (claims) {
      go({claim});
      EXPECT_TRUE(findText(ui::text(reason)));
      picture("reason");
    }
    // He reads for longer than the game needs for the new state. A window that can't go on says so by itself,
    // but only once, and closes with that notice.
    pass(8);
    // Closes the one notice that is allowed. If another is there a second later, the check below
    // fails.
    if (auto* notice = UtilsScene::findChild<PopupDefault>()) notice->backkey();
    pass(1);
    EXPECT_FALSE(UtilsScene::findChild<PopupDefault>());
    EXPECT_THAT(readScreen(), testing::Not(testing::Contains(old))) << claims;
    picture(claims ? "after_claim" : "after");
    // No third round follows, so the evening isn't restored again.
    if (!claims) break;
    restore();
    setTime(end - 60);
    beginToPlay();
  }
}

// For an end at which nothing has to be earned first.
constexpr auto nothing = [](Call&) {};

INSTANTIATE_TEST_SUITE_P(
    , AfterTheEndTest,
    testing::Values(End{"DungeonPass",
                        1,
                        {"CASH3"},
                        [](Call& call) {
                          // The points are tied to the month of the server's present day. This
                          // runs on the last evening of November, so they belong to the pass that
                          // is about to end.
                          call.document("dungeon_pass").keptFor("season", call.today().month())["points"] =
                              160;
                        },
                        "FREE",
                        "t_ui_dungeonpass_over",
                        "10 / 150"},
                    End{"Festival",
                        7,
                        {"EVENT_7TH"},
                        [](Call& call) {
                          // The document is tied to the first day of the festival's round, so the
                          // round is looked up first. The total must lie under that same day to
                          // count for the festival that he sees.
                          const events::Round round = events::runningOrClosing(call, timedEvent::cooperation,
                                                                               timedEvent::cooperationOver);
                          call.document("cooperation").keptFor("round", round.firstDay())["total"] = 5;
                        },
                        "CLAIM_PERSONAL",
                        "t_ui_error_6",
                        "[CLAIM_PERSONAL]"},
                    End{"PetBoxes",
                        10,
                        {"PET", "PET_EQUIP", "BOXES"},
                        [](Call& call) { call.document("pet equipment")["event boxes"] = 1; },
                        "BOX_USE_1",
                        "t_ui_draw_msg_1",
                        "[EVENT_TIP]"},
                    End{"RaidMissions",
                        11,
                        {"DUNGEON_INPUT", "DUNGEON_1", "RAID_MISSIONS"},
                        [](Call& call) {
                          raid::stateOf(call)["counts"][static_cast<int>(raid::attacks)] = 77;
                        },
                        "RAID_MISSION_1",
                        "t_ui_new_raid_error_1",
                        "77/1"},
                    End{"Bingo",
                        21,
                        {"EVENT_BINGO"},
                        [](Call& call) {
                          // Marks the numbers from 1 to 99 as drawn, so that the line to be
                          // claimed is complete whichever of them are on the card.
                          for (int number = 1; number <= 99; ++number)
                            call.document("bingo")["card"]["drawn"][number] = true;
                        },
                        "BINGO_LINE_27",
                        "t_ui_event_bingo_over",
                        "[BINGO_STRIKE_27]"},
                    End{"Fishing", 21, {"EVENT_FISHING"}, nothing, "CAST_1", "t_ui_error_6", "[CAST_1]"}),
    [](const auto& end) { return end.param.name; });

}  // namespace
