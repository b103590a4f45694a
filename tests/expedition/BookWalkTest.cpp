/*
 * Walks through the pages of the book, for weapons, monsters and loots, by pressing the buttons a
 * player would. Most tests set up the player's wealth first, open a tab, and then compare the
 * texts, the dots and the balances. The loots live on the server and must be asked for again after
 * a change, while the weapons, souls and money are set directly in the game. Two tests take the
 * server away to write the replies themselves.
 */
#include "engine/scroll/TableView.h"
#include "game/core/UtilsDate.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/expedition/loots/PopupTamrinLootTimeReduction.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/UIReddot.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/expedition/BookTest.h"

namespace {

using Book = PopupTamrinDexDefault;

class BookWalkTest : public BookTest {
 protected:
  void SetUp() override {
    BookTest::SetUp();
    beVeteran();
    enterStage();
  }
  // The half second lets the page build its nodes before a test looks for them.
  void open(Book::E_TYPE tab) {
    showPopup<Book>(tab);
    run(0.5f);
  }
  // Presses a button of that name within another node.
  void tapIn(const std::string& parent, const std::string& name) {
    // Several rows have buttons of the same name, so the search stays below the given parent and
    // keeps the first hit.
    Node* button = nullptr;
    for (Node* child : find(parent)->children()) button = button ? button : child->find(name);
    ASSERT_TRUE(button) << name;
    tap(button);
  }
  bool hasDot(Book::E_TYPE tab) { return hasDot("BOOK_TAB_" + std::to_string(tab)); }
  bool hasDot(const std::string& button) {
    // The dots follow a change with a delay, so the game runs a little over two seconds before the
    // look. A test with a clock near its end must count this time in.
    run(2.1f);
    for (Node* child : find(button)->children()) {
      if (dynamic_cast<UIReddot*>(child)) return child->isVisible();
    }
    // A button that has no dot at all counts as one whose dot is hidden.
    return false;
  }
  void scrollToEnd() {
    auto* grid = find<TableView>("ENTRIES");
    grid->setOffset(grid->highestOffset());
  }
  void startSynthesis() {
    givePieces(LOOT_COMMON, 10);
    // The four numbers are the pieces of each grade; ten in all make a synthesis.
    manager().requestLootsSynthesize(nullptr, 1, {10, 0, 0, 0});
    run(0.1f);
  }

  static UserInfo& user() { return *UserInfo::getInstance(); }
  static UserInfoMoney& money() { return *UserInfoMoney::getInstance(); }
  // Sums over all monsters, so a test needn't know which of them received the souls.
  static int allSouls() {
    int souls = 0;
    for (int monster = 1; monster <= 210; ++monster) souls += user().getMonsterSoul(monster);
    return souls;
  }
};

// The offer appears only for the weapon that is next in line and has reached level 5. Weapon 3
// lacks the level at first, and weapon 4 is not yet its turn.
TEST_F(BookWalkTest, TheNextWeaponBecomesPermanentOnceItHasItsLastLevel) {
  user().setEquipPermanent(E_PLACE::NORMAL, 2, false);
  user().setEquip(E_PLACE::NORMAL, 3, false);
  user().setEquipLevel(E_PLACE::NORMAL, 4, false);
  money().setGold("1000000000000", false, false);
  money().setGem(500, false);
  tap("EQUIP");
  tap("DICTIONARY");
  look("collected");
  EXPECT_TRUE(find("STAMP"));
  tap("ENTRY_3");
  EXPECT_FALSE(find("STAMP") || find("PERMANENT"));
  user().setEquipLevel(E_PLACE::NORMAL, 5, false);
  tap("ENTRY_4");
  EXPECT_FALSE(find("PERMANENT"));
  // Choosing the entry again makes the page read the new level.
  tap("ENTRY_3");
  look("next");
  tap("PERMANENT");
  look("permanent");
  tap("PAY");
  EXPECT_TRUE(find("STAMP"));
  EXPECT_EQ(text("TOTAL"), "Damage in all: +6%");

  tap("HELP");
  look("help");
  EXPECT_TRUE(says("t_ui_tamrindex_explain_title"));
  pressBack();
  scrollToEnd();
  tap("ENTRY_132");
  look("last");
  tap("CLOSE");
  EXPECT_FALSE(popup<Book>());
}

TEST_F(BookWalkTest, SoulLevelsPayGemsAndRevealTheMonster) {
  // Monster 4, for example, gets level 2 and 200 souls. None of these mixtures may light the dot,
  // so that monster 2 alone does it below.
  for (int monster = 3; monster <= 60; ++monster) {
    user().setMonsterSoulLevel(monster, monster % 3 + 1, false);
    user().setMonsterSoul(monster, std::array{70, 200, 300}[monster % 3], false);
  }
  open(Book::WEAPONS);
  EXPECT_FALSE(hasDot(Book::MONSTERS));
  user().setMonsterSoul(2, 300, false);
  EXPECT_TRUE(hasDot(Book::MONSTERS));
  tap("BOOK_TAB_2");
  tap("LEVEL_UP");
  // Pressing without enough souls must leave the level as it was.
  EXPECT_EQ(user().getMonsterSoulLevel(1), 0);

  tap("ENTRY_2");
  look("ready");
  // The gems are read anew at each press, as every one of the three levels pays 100. The first
  // level takes 50 of the 300 souls, which leaves the 250 shown below.
  const auto levelUp = [this] {
    const int gems = money().getGem();
    press("LEVEL_UP");
    EXPECT_EQ(money().getGem(), gems + 100);
    run(0.15f);
  };
  levelUp();
  EXPECT_TRUE(shows("2. ???"));
  EXPECT_EQ(text("SOULS"), "250/100");
  levelUp();
  EXPECT_TRUE(shows("2. Cellar Bat") && says("t_ui_tamrindex_msg_3"));
  levelUp();
  EXPECT_TRUE(says("t_ui_tamrindex_monster_contents_2"));
  EXPECT_EQ(text("SOULS"), "0/0");
  EXPECT_FALSE(hasDot(Book::MONSTERS));
  run(4);
  look("complete");

  scrollToEnd();
  tap("FLOORS");
  look("floors");
  pressText("5001~6000");
  look("forge");
  EXPECT_TRUE(shows("46. Lava Slime") && find("ENTRY_75"));
  tap("BOOK_TAB_1");
  // Going to another tab and back must keep the place in the list.
  tap("BOOK_TAB_2");
  EXPECT_TRUE(shows("46. Lava Slime"));
}

TEST_F(BookWalkTest, SoulPiecesAreTradedForSouls) {
  money().setMonsterSoulPiece(139);
  open(Book::MONSTERS);
  tap("SOUL_TRADE");
  tapIn("ROW_0", "DOWN");
  EXPECT_FALSE(shows("x 10"));
  for (int i = 0; i < 3; ++i) tapIn("ROW_0", "UP");
  look("trade");
  const int before = allSouls();
  tapIn("ROW_0", "TRADE");
  EXPECT_TRUE(shows("x 10"));
  tapIn("ROW_1", "TRADE");
  look("traded");
  tapIn("ROW_0", "TRADE");
  // A soul costs ten pieces, so the 139 give 13 souls and leave 9 that buy nothing.
  EXPECT_EQ(money().getMonsterSoulPiece(), 9);
  EXPECT_EQ(allSouls(), before + 13);
}

TEST_F(BookWalkTest, FromPiecesToALootAndItsLevel) {
  givePieces(LOOT_COMMON, 7);
  givePieces(LOOT_RARE, 24);
  pay(E_ITEMS::COSTUME_COIN, 50);
  // The server has been paid already, but askAgain() fetches only the loots, so the game's own
  // count is set by hand.
  money().setCostumeCoin("50");
  tap("MENU");
  tap("t_ui_menu_tamrindex");
  run(0.5f);
  tap("BOOK_TAB_3");
  look("empty");
  // One step down from 0 goes round to all 7, and with one rare piece that makes 8 of the 10
  // needed.
  tapIn("PIECES_0", "DOWN");
  tapIn("PIECES_1", "UP");
  look("choosing");
  tap("SYNTHETIC");
  EXPECT_TRUE(says("t_ui_loots_synthetic_error_1"));
  pressBack();
  tap("RESET");
  EXPECT_TRUE(shows("0/10"));
  tapIn("PIECES_0", "DOWN");
  // Now the second row goes round only to 3, because the first has left no more room, though 24
  // are there.
  tapIn("PIECES_1", "DOWN");
  EXPECT_TRUE(shows("10/10") && shows("63.60%"));
  tap("SYNTHETIC");
  look("running");

  tap("TIME_REDUCTION");
  tap("LESS");
  EXPECT_EQ(text("PRICE"), "40");
  // Each press takes 10 coins off the price, so the skip costs 30 of the 50.
  tap("LESS");
  look("shorten");
  tap("SKIP");
  EXPECT_EQ(money().getCostumeCoin(), "20");
  EXPECT_FALSE(popup<PopupTamrinLootTimeReduction>());

  // The last seconds pass before the player's eyes.
  setTime(UtilsDate::getTime() + static_cast<int>(synthesis()->getTime()) - 5);
  askAgain();
  // Looking for the dot uses up about two of the five seconds left, so the synthesis is still
  // running here.
  EXPECT_FALSE(hasDot(Book::LOOTS));
  runUntil([this] { return find("REWARD"); }, 5);
  tap("REWARD");
  look("collected");
  EXPECT_TRUE(find("SYNTHETIC"));
  EXPECT_EQ(money().getMonsterSoulPiece(), 20);

  giveCopies(27, 2);
  EXPECT_TRUE(hasDot(Book::LOOTS));
  scrollToEnd();
  tap("ENTRY_27");
  tapIn("PIECES_1", "UP");
  tap("LEVEL_UP");
  run(3);
  look("levelled");
  // The entry must still be in view, so the list may not jump back to its top after the level.
  EXPECT_TRUE(shows("LV1. Golden Fish") && shows("Damage +100%") && shows("1/10") && find("ENTRY_27"));
  EXPECT_EQ(text("TOTAL"), "Damage in all: +100%");
}

TEST_F(BookWalkTest, TheWaysToTheBookTellOfAFinishedSynthesis) {
  const std::string ways[] = {"DICTIONARY", "t_ui_menu_tamrindex"};
  startSynthesis();
  tap("EQUIP");
  tap("MENU");
  for (const std::string& way : ways) EXPECT_FALSE(hasDot(way)) << way;
  // Exactly at the end, not a second later, the synthesis counts as finished.
  setTime(UtilsDate::getTime() + static_cast<int>(synthesis()->getTime()));
  askAgain();
  for (const std::string& way : ways) EXPECT_TRUE(hasDot(way)) << way;
  look("ways");
}

TEST_F(BookWalkTest, ARefusalIsShownAndThePageAsksAgain) {
  startSynthesis();
  open(Book::LOOTS);
  tap("TIME_REDUCTION");
  http.always = nullptr;
  tap("SKIP");
  reply(R"({"_result":3})");
  EXPECT_TRUE(says("t_ui_error_31"));
  EXPECT_FALSE(popup<PopupTamrinLootTimeReduction>());
  // The refusal makes the page ask for the loots anew, and an unreadable reply to that must
  // neither leave the loading sign nor empty the page.
  EXPECT_TRUE(http.last().path().starts_with("/expedition/cat/loot/info/"));
  reply("no JSON");
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_TRUE(find("TIME_REDUCTION"));
}

TEST_F(BookWalkTest, TheOfferOfTimeClosesWhenItsSynthesisIsGone) {
  startSynthesis();
  open(Book::LOOTS);
  tap("TIME_REDUCTION");
  http.always = nullptr;
  manager().requestLootsInfo(nullptr);
  // A reply that names no synthesis takes away what the offer was for, so it must close without a
  // notice.
  reply("{}");
  EXPECT_FALSE(popup<PopupTamrinLootTimeReduction>());
  pressBack();
  EXPECT_FALSE(says("t_ui_error_30"));
}

}  // namespace
