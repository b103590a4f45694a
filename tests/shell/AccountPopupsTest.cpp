/*
 * Plays the account popups as a player would, by taps and typing, against a server that runs in
 * the test. The fixture starts a fresh game, and the helpers walk through the menus and leave the
 * popup open that the next step needs. Another device is played by starting the game under another
 * id, or by sending requests to the server directly. What the server holds and what the device
 * shows are checked apart, since they may differ; forcedAnswers takes the place of the server's
 * answer where a failure is wanted.
 */
#include "engine/widgets/EditBox.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/MovedAccount.h"
#include "game/shell/account/PopupAccountTransfer.h"
#include "game/shell/account/PopupUserNickname.h"
#include "game/shell/account/PopupUserReport.h"
#include "game/shell/account/Receipts.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/account/Account.h"
#include "server/account/Mail.h"
#include "server/account/Receipts.h"
#include "tests/support/ApplicationTest.h"
#include "tests/support/Eyes.h"

namespace {

class AccountPopupsTest : public ApplicationTest {
 protected:
  AccountPopupsTest() { playFromFirstStart(); }

  template <class Popup, class... Arguments>
  void open(const Arguments&... arguments) {
    showPopup<Popup>(arguments...);
    run(0.5f);
  }
  void openFromMenu(const std::string& entry) {
    // The menu stays open behind its popups, so it is opened only when it is not there yet.
    if (!UtilsScene::findChild<MenuPopup>()) {
      tap("MENU");
      tap("t_ui_menu_setting");
    }
    tapText(entry);
  }
  void fillIn(const std::string& text) {
    // The field may hold an earlier try. It is emptied directly, but the new text is typed, so
    // that it passes through the same limits as a player's.
    find<EditBox>("FIELD")->setText("");
    press("FIELD");
    type(text);
  }
  // The message box is closed afterwards.
  void expectNotice(const std::string& key) {
    EXPECT_TRUE(shows(ui::text(key))) << key;
    tapText("t_ui_confirm");
  }
  void giveCoins(int coins) {
    // The device checks its own number before it asks, and the server checks the balance, so both
    // have to be set for a purchase to go through.
    server().with(userIdx(), [=](Call& call) { call.wallet().setBalance(E_ITEMS::COSTUME_COIN, coins); });
    UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(coins));
  }
  int addPlayer(const std::string& nick) {
    int player = 0;
    server().with(0, [&](Call& call) {
      // The login creates the player, and the nick is then set on the server directly, without the
      // checks and the price that a player meets.
      player = call.players.login("id of " + nick);
      account::nickOf(call, player) = nick;
    });
    return player;
  }
  void takeName(const std::string& name) {
    fillIn(name);
    // For a free name Enter already sends it.
    pressEnter();
    run(0.15f);
  }
  // Where the name has a price, Enter only ends typing.
  void buyName(const std::string& name) {
    takeName(name);
    tap("CHANGE");
  }

  // Returns the code with the popup still open, so a test that goes on in the menu has to close it
  // first.
  std::string sendAccount() {
    openFromMenu("t_ui_menu_transfer");
    picture("start");
    tapText("t_ui_menu_bt_transfer");
    picture("choice");
    tapText("t_ui_transfer_bt_send");
    picture("send");
    return text("CODE");
  }
  void openReceive() {
    openFromMenu("t_ui_menu_transfer");
    tapText("t_ui_menu_bt_transfer");
    tapText("t_ui_transfer_bt_receive");
  }
  // Needs the popup of openReceive(). It answers the question that follows with yes, and leaves
  // the notice about the result to the caller.
  void receive(const std::string& code) {
    fillIn(code);
    picture("receive");
    tapText("t_ui_confirm");
    tapText("t_ui_yes");
  }

  static AccountManager* manager() { return AccountManager::getInstance(); }
  static int userIdx() { return manager()->getUserIdx(); }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
  static std::string coins() { return UserInfoMoney::getInstance()->getCostumeCoin(); }
};

// --- The nickname -------------------------------------------------------------------------------

TEST_F(AccountPopupsTest, TheFirstNameIsFreeAndLaterOnesCostCoins) {
  tap("RANKING");
  fillIn("Sir Kim");
  picture("first");
  tap("CHANGE");
  EXPECT_FALSE(find("FIELD"));
  playAgain();
  // The space is dropped from the name, and the name is there again after a restart.
  EXPECT_EQ(manager()->getUserNick(), "SirKim");

  // One coin less than the price of 120. The popup about the missing coins comes up and no second
  // request is sent.
  giveCoins(119);
  open<PopupUserNickname>();
  picture("later");
  buyName("Lee");
  EXPECT_TRUE(UtilsScene::findChild<PopupCurrencyDetail>());
  EXPECT_EQ(http.sentTo("/v3/change/name").size(), 1u);
  closePopup();

  giveCoins(120);
  open<PopupUserNickname>();
  std::string told;
  // The callback has to run after the new name is in place, since it reads the name from the
  // manager.
  UtilsScene::findChild<PopupUserNickname>()->setCallbackResult([&] { told = manager()->getUserNick(); });
  buyName("Lee");
  EXPECT_EQ(told, "Lee");
  EXPECT_EQ(coins(), "0");

  // Only the device believes in these.
  UserInfoMoney::getInstance()->setCostumeCoin("500");
  open<PopupUserNickname>();
  buyName("Max");
  expectNotice("t_ui_error_31");
  EXPECT_EQ(manager()->getUserNick(), "Lee");
}

TEST_F(AccountPopupsTest, ANameThatCanNotBeHadLeavesThePopupOpen) {
  addPlayer("Taken");
  open<PopupUserNickname>();
  // The first entry names std::pair, and the type of the whole list follows from it.
  for (const auto& [name, notice] : {std::pair("Taken", "t_ui_error_39"),
                                     {"   ", "t_ui_error_39"},
                                     {"{#red:x}", "t_ui_error_39"},
                                     {"idiot", "t_ui_nick_msg_3"}}) {
    takeName(name);
    expectNotice(notice);
  }
  forcedAnswers["/v3/change/name"] = unreachable;
  takeName("Kim");
  expectNotice("t_ui_error_2");
  // A name that failed does not use up the free one.
  EXPECT_TRUE(manager()->isUserNickFirst());
}

// --- Reports ------------------------------------------------------------------------------------

TEST_F(AccountPopupsTest, AReportNeedsAReasonAndAMessage) {
  const int target = addPlayer("Rogue");
  open<PopupUserReport>(E_REPORT_TYPE::NONE, target, "Rogue", "aos", "");
  picture("empty");
  // Longer than the 40 characters that a typed message may have, so the report carries only its
  // beginning.
  fillIn("Has been on floor one million since the day before yesterday");
  tap("REPORT");
  expectNotice("t_ui_report_type_text");
  tap("REASON");
  picture("reasons");
  tapText("t_ui_report_type_4");
  picture("filled");
  tap("REPORT");
  EXPECT_FALSE(find("REPORT"));
  const Json sent = http.sentTo("/user/report").at(0).fields();
  // The place of a reason in the list is not the number that is sent: the entry with the 4 goes
  // out as 9.
  EXPECT_EQ(sent["_type"].toInt(), 9);
  EXPECT_EQ(sent["_t_useridx"].toInt(), target);
  EXPECT_EQ(sent["_message"].toText().size(), 40u);
  EXPECT_EQ(manager()->getReportCount(), 1);
}

TEST_F(AccountPopupsTest, APlayerHasFiveReportsADay) {
  const std::string line(60, 'x');
  // A null refusal stands for a report that is accepted, which closes the popup by itself. After a
  // refusal the popup is still there and has to be closed.
  const auto report = [&](int target, const char* refusal) {
    open<PopupUserReport>(E_REPORT_TYPE::CHAT, target, "Rogue", "aos", line);
    tap("REPORT");
    if (!refusal) return;
    expectNotice(refusal);
    tap("CLOSE");
  };
  const int first = addPlayer("First");
  report(first, nullptr);
  // A chat line is sent whole, with all its 60 characters, unlike a typed message.
  EXPECT_EQ(http.sentTo("/user/report").at(0).fields()["_message"].toText(), line);
  // The three refusals, for the same player again, for oneself and for a player who does not
  // exist, use up no report. That leaves four for the loop, and the sixth player is one too many.
  report(first, "t_ui_report_error_2");
  report(userIdx(), "t_ui_report_error_3");
  report(999, "t_ui_report_error_3");
  for (const char* nick : {"A", "B", "C", "D"}) report(addPlayer(nick), nullptr);
  report(addPlayer("E"), "t_ui_report_error_1");

  playAgain();
  // The count has to come from outside the running game, or a restart would give five new reports.
  EXPECT_EQ(manager()->getReportCount(), 5);
  stayAway(24 * 60 * 60);
  playAgain();
  EXPECT_EQ(manager()->getReportCount(), 0);
  // After a day the same player may be reported again as well.
  report(first, nullptr);
  EXPECT_EQ(manager()->getReportCount(), 1);
}

// --- The transfer -------------------------------------------------------------------------------

TEST_F(AccountPopupsTest, ACodeMovesTheAccountToAnotherDevice) {
  open<PopupUserNickname>();
  takeName("Kim");
  giveCoins(55);
  // The gems are part of the save, while nick and coins are kept by the server, so the checks
  // below show that both have moved.
  UserInfoMoney::getInstance()->setGem(777, true);
  const int player = userIdx();
  std::string code = sendAccount();

  playFromFirstStart("new");
  EXPECT_NE(userIdx(), player);
  openReceive();
  // A code copied by hand may come in small letters and with spaces around it.
  for (char& letter : code) letter = static_cast<char>(std::tolower(letter));
  receive(code + "  ");
  expectNotice("t_ui_menu_msg_10");
  enterFight();
  EXPECT_EQ(userIdx(), player);
  EXPECT_EQ(manager()->getUserNick(), "Kim");
  EXPECT_EQ(coins(), "55");
  // At least, since starting to play may add some gems.
  EXPECT_GE(gems(), 777);

  // The old device no longer has a right to the account, so it gets a new one with no coins. The
  // code has been used and does not bring the old one back.
  playAgain("home");
  EXPECT_NE(userIdx(), player);
  EXPECT_EQ(coins(), "0");
  openReceive();
  receive(code);
  expectNotice("t_ui_transfer_error_1");
}

TEST_F(AccountPopupsTest, TheOldDeviceIsOutUntilTheAccountMovesBack) {
  // The other device speaks to the server directly, so the game here keeps running and knows
  // nothing of the move.
  const auto fromNewDevice = [this](const std::string& path, const JsonText& fields) {
    return Json::parse(server().answer({"POST", path, "", "_data=" + fields.text()}).body);
  };
  const JsonText newDevice = JsonText::object({{"_userid", "new"}});
  giveCoins(500);
  // From now on the device has settled numbers up to 50, far above those that a new account begins
  // with.
  Receipts::settle(50);
  const int player = userIdx();
  const std::string code = sendAccount();
  tap("CLOSE");
  // The new device has to be a known player before it can complete a transfer.
  fromNewDevice("/v3/user/info", newDevice);
  fromNewDevice("/account/transfer/complete", JsonText::object({{"_userid", "new"}, {"_uuid", code}}));

  // Many upgrades in a row wait for their answers under this.
  PopupLoadingSequentialUpgrade::show();
  // The first request after the move is refused. The notice has to show above the loading popup,
  // and the account must be left as it was, with its coins and without the name.
  manager()->requestNickChange("Thief", nullptr);
  run(0.5f);
  picture("moved");
  server().with(player, [](Call& call) {
    EXPECT_EQ(call.wallet().balance(E_ITEMS::COSTUME_COIN), 500);
    EXPECT_FALSE(account::nickOf(call, call.player));
  });
  expectNotice("t_ui_transfer_msg_15");
  enterFight();
  EXPECT_NE(userIdx(), player);
  EXPECT_EQ(coins(), "0");
  // A gift that this account loses comes by mail, although the device knows higher numbers of the old one.
  server().with(userIdx(), [](Call& call) {
    call.wallet().pay(E_ITEMS::GEM, 12345);
    // The payment gets its number but never reaches the game, as if the answer had been lost. It
    // must not be taken for settled because of the 50 above.
    receipts::number(call);
  });
  playAgain();
  server().with(userIdx(),
                [](Call& call) { EXPECT_GE(mail::countOf(call, static_cast<int>(E_ITEMS::GEM)), 12345); });

  // The same way back: the new device asks for a code, and the old one enters it in its popup.
  const std::string codeBack = fromNewDevice("/account/transfer", newDevice)["_uuid"].toText();
  openReceive();
  receive(codeBack);
  expectNotice("t_ui_menu_msg_10");
  enterFight();
  EXPECT_EQ(userIdx(), player);
  EXPECT_EQ(coins(), "500");
  Request stale = {"GET", "/time/utc/timestamp", "useridx=" + std::to_string(player)};
  // The account now belongs to the old device, so even a plain question in its name from the other
  // one is answered with the status for moved accounts.
  stale.userId = "new";
  EXPECT_EQ(server().answer(stale).status, movedAccount::status);
}

TEST_F(AccountPopupsTest, ASaveThatHasMovedButNotArrivedIsKept) {
  UserInfoMoney::getInstance()->setGem(777, true);
  const std::string code = sendAccount();
  playFromFirstStart("new");
  // The new device has a save of its own, which must not win over the one that moves in.
  DataManager::getInstance()->requestSave();
  openReceive();
  // The code is still accepted, so the account has moved, but its save can't be fetched.
  forcedAnswers["/v4/load"] = unreachable;
  receive(code);
  expectNotice("t_ui_error_2");
  // As a revival does by itself.
  DataManager::getInstance()->requestSave();
  step();

  forcedAnswers.clear();
  launch("new");
  ASSERT_TRUE(waitForText("t_ui_checkdata_btn_2"));
  // The next start offers the save on the server. Once it has been loaded, saving works again.
  tapText("t_ui_checkdata_btn_2");
  enterFight();
  EXPECT_GE(gems(), 777);
  bool isSaved = false;
  DataManager::getInstance()->requestSave([&](bool saved) { isSaved = saved; });
  step();
  EXPECT_TRUE(isSaved);
}

TEST_F(AccountPopupsTest, OnlyAFreshCodeOfAnotherDeviceIsTaken) {
  const std::string code = sendAccount();
  tap("BACK");
  tapText("t_ui_transfer_bt_receive");
  // The device that made the code can't take it itself.
  receive(code);
  expectNotice("t_ui_transfer_error_5");

  // After a day the code has run out.
  stayAway(24 * 60 * 60);
  playFromFirstStart("new");
  openReceive();
  receive("  ");
  expectNotice("t_ui_transfer_error_1");
  // The one request is from the try with the device's own code. An empty code is refused without
  // asking the server.
  EXPECT_EQ(http.sentTo("/account/transfer/complete").size(), 1u);
  receive("-");
  expectNotice("t_ui_transfer_error_1");
  receive(code);
  expectNotice("t_ui_transfer_error_4");

  for (const auto& [answer, notice] : {std::pair(unreachable, "t_ui_error_2"),
                                       {R"({"_result":3})", "t_ui_transfer_error_3"},
                                       {R"({"_result":5})", "t_ui_error_30"},
                                       {R"({"_result":1})", "t_ui_menu_msg_11"}}) {
    forcedAnswers["/account/transfer/complete"] = answer;
    receive(code);
    expectNotice(notice);
  }
}

TEST_F(AccountPopupsTest, AGuestCanSendHisProgressButNotLoseIt) {
  // The save is sent before the game quits, so the server has one by the time he plays as a guest.
  UserInfoMoney::getInstance()->setGem(777, true);
  DataManager::getInstance()->requestSave();
  step();
  quit();
  TovHttpNew::_isGuest = true;
  // The friend's server has a save of him, but this device knows of none there.
  playAgain();
  tap("MENU");
  tap("t_ui_menu_setting");
  picture("menu");
  EXPECT_FALSE(shows(ui::text("t_ui_menu_data_load")));
  EXPECT_FALSE(shows(ui::text("t_ui_withdrawal_title")));
  // A guest reaches the choice, but receiving only shows him a notice and no field for a code.
  openReceive();
  picture("no guest receives");
  EXPECT_FALSE(find("FIELD"));
  tapText("t_ui_confirm");
  tapText("t_ui_transfer_bt_send");
  const std::string code = text("CODE");
  quit();

  TovHttpNew::_isGuest = false;
  playFromFirstStart("new");
  openReceive();
  receive(code);
  expectNotice("t_ui_menu_msg_10");
  enterFight();
  EXPECT_GE(gems(), 777);
  // The device that sent the progress still has it, unlike one whose own account has moved.
  playAgain("home");
  EXPECT_GE(gems(), 777);
}

TEST_F(AccountPopupsTest, WithoutACodeThePlayerIsToldWhy) {
  openFromMenu("t_ui_menu_transfer");
  tapText("t_ui_transfer_bt_link");
  picture("guide");
  tapText("t_ui_close");
  tapText("t_ui_menu_bt_transfer");
  for (const auto& [answer, notice] : {std::pair(unreachable, "t_ui_error_2"),
                                       {R"({"_result":3})", "t_ui_transfer_error_3"},
                                       {R"({"_result":1})", "t_ui_transfer_error_2"},
                                       {R"({"_result":4,"_uuid":"X"})", "t_ui_transfer_error_2"}}) {
    forcedAnswers["/account/transfer"] = answer;
    tapText("t_ui_transfer_bt_send");
    expectNotice(notice);
  }
  // A code for a save that the server doesn't have would move an old progress.
  const size_t asked = http.sentTo("/account/transfer").size();
  // Replacing the whole map also takes away the forced answers from the loop, so only saving fails
  // now.
  forcedAnswers = {{"/save", unreachable}};
  tapText("t_ui_transfer_bt_send");
  expectNotice("t_ui_error_2");
  // The save goes first, and when it fails, no code is asked for and the popup closes.
  EXPECT_EQ(http.sentTo("/account/transfer").size(), asked);
  EXPECT_FALSE(UtilsScene::findChild<PopupAccountTransfer>());
}

TEST_F(AccountPopupsTest, ADoubleClickOnTheTransferSendsNothing) {
  openFromMenu("t_ui_menu_transfer");
  const Vec2 mouse = eyes::middleOf(find("t_ui_menu_bt_transfer"));
  Input::press(mouse);
  Input::release(mouse);
  // The second click comes so soon that it lands on whatever the first has just opened at the same
  // place, and must not choose anything there.
  run(0.15f);
  pressAgain(mouse);
  run(0.5f);
  EXPECT_TRUE(shows(ui::text("t_ui_transfer_msg_02"))) << "He is asked which device this is";
  EXPECT_TRUE(http.sentTo("/account/transfer").empty());
}

TEST_F(AccountPopupsTest, ATransferThatWasBegunCanBeCompleted) {
  // The question mark keeps this answer from being used for the path that completes the transfer.
  forcedAnswers = {{"/account/transfer?", R"({"_result":4,"_to_userid":"g0123456789","_uuid":"OPEN"})"},
                   {"/account/transfer/complete", R"({"_result":4})"}};
  openFromMenu("t_ui_menu_transfer");
  tapText("t_ui_menu_bt_transfer");
  tapText("t_ui_transfer_bt_send");
  picture("pending");
  tapText("t_ui_confirm");
  tapText("t_ui_yes");
  // The code comes from the answer about the open transfer, as the player has typed none.
  EXPECT_EQ(http.sentTo("/account/transfer/complete").at(0).fields()["_uuid"].toText(), "OPEN");
  expectNotice("t_ui_transfer_msg_13");
  // The account is no longer the one that was being played, so the game starts over from its first
  // scene.
  EXPECT_EQ(scene()->tag(), UtilsScene::SPLASH);
  enterFight();
}

// --- Deleting the account -----------------------------------------------------------------------

TEST_F(AccountPopupsTest, ADeletedAccountIsGoneEverywhere) {
  giveCoins(55);
  UserInfoMoney::getInstance()->setGem(777, true);
  const int player = userIdx();
  // A transfer is open as well, so that the deletion has to cope with one.
  sendAccount();
  tap("CLOSE");
  openFromMenu("t_ui_withdrawal_title");
  tapText("t_ui_withdrawal_bt_1");
  const auto confirmWith = [this](const std::string& word) {
    fillIn(word);
    picture("word");
    tapText("t_ui_withdrawal_bt_1");
  };
  // The word is right but for its capitals, and that is not enough.
  confirmWith("goodbye");
  EXPECT_TRUE(shows("Please type exactly GOODBYE"));
  tapText("t_ui_confirm");
  // When the server can't be reached, nothing may be deleted on the device either.
  forcedAnswers["/v0/user/deleteUserAccount"] = unreachable;
  confirmWith("GOODBYE");
  expectNotice("t_ui_error_2");
  EXPECT_GE(gems(), 777);

  forcedAnswers.clear();
  confirmWith("GOODBYE");
  picture("farewell");
  // The game stands still behind the farewell, and it ends once that has been confirmed.
  EXPECT_TRUE(Engine::isPaused());
  expectNotice("t_ui_withdrawal_complete_1");
  EXPECT_TRUE(Engine::isEnding());
  // Asked on the server itself, since the game would only show that the device has forgotten the
  // account.
  server().with(0, [&](Call& call) {
    EXPECT_TRUE(call.players.all().empty());
    EXPECT_FALSE(account::saveOf(call, player));
  });

  playFromFirstStart();
  // A new start with the same id finds neither the old save nor the old coins.
  EXPECT_LT(gems(), 777);
  EXPECT_EQ(coins(), "0");
}

}  // namespace
