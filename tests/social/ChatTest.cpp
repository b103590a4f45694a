/*
 * Tests the chat from both ends: the game's popups, input checks and block list, and the server's
 * own rules for messages. Other players are created directly on the server and speak there through
 * say, past the checks of the game, while the player's own messages go through the text box. The
 * server accepts a message only from somebody with a save, so tests call saveToCloud before the
 * own player writes. The block list is kept by ChatManager alone and is saved with the game's
 * data.
 */
#include <gmock/gmock.h>

#include "engine/scroll/TableView.h"
#include "engine/widgets/EditBox.h"
#include "game/core/UtilsDate.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/chat/ChatManager.h"
#include "game/social/chat/PopupChat.h"
#include "game/social/chat/PopupChatBlock.h"
#include "game/social/chat/PopupChatInfo.h"
#include "game/ui/Ui.h"
#include "server/Server.h"
#include "server/account/Account.h"
#include "server/social/Rankings.h"
#include "tests/support/StageTest.h"

namespace {

using testing::ElementsAre;

ChatManager& chat() {
  return *ChatManager::getInstance();
}

class ChatTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    beVeteran();
  }

  // Player 0 stands for a call on nobody's behalf. The login secret is built from the nick, so
  // different players need different nicks. An empty save leaves the player without one, while the
  // default "{}" counts as a save.
  int addPlayer(const std::string& nick, const std::string& save = "{}") {
    int player = 0;
    server().with(0, [&](Call& call) {
      player = call.players.login("secret of " + nick);
      account::nickOf(call, player) = nick;
      if (!save.empty()) account::saveOf(call, player)["_savedata"] = save;
    });
    return player;
  }
  // The fields go into the body as they are, without encoding. A percent sign in the message must
  // therefore be written as %25.
  Json say(int player, const std::string& message, int channel = 0) {
    const JsonText fields = JsonText::object({{"_type", channel}, {"_message", message}});
    return Json::parse(
        server()
            .answer({"POST", "/chat/update", "useridx=" + std::to_string(player), "_data=" + fields.text()})
            .body);
  }
  void saveToCloud() {
    DataManager::getInstance()->requestSave();
    step();
  }
  void openChat() {
    PopupChat::open(E_CHAT_TYPE::WORLD);
    run(0.5f);
  }
  // Puts the text into the box at once, replacing what was there, instead of typing it.
  void send(const std::string& message) {
    find<EditBox>("CHAT_TEXT")->setText(message);
    tap("CHAT_SEND");
  }
  void tapText(const std::string& text) { tap(findText(text)); }
  size_t sentCount() { return http.sentTo("/chat/update").size(); }
};

TEST_F(ChatTest, WalkFromTheStageToTheBlockList) {
  // If the nick were read as mark-up, it would be shown as a plain "R"; the checks for "R" below
  // look for exactly that. The first number of "k_rst" is the rank expected on screen.
  const int rogue = addPlayer("{#red:R}", R"({"k_rst":"12,3,4,5,6,0"})");
  const int mia = addPlayer("Mia", R"({"k_sk_a":"3"})");
  server().with(0, [&](Call& call) { rankings::post(call, rankings::Board::HIGH_FLOOR, mia, 5000); });
  say(mia, "Who else is stuck on floor five thousand");
  // An extreme row for the layout: no nick, and forty wide letters, the longest message that the
  // server takes.
  say(addPlayer(""), std::string(40, 'W'));
  const std::string tricky = "{#red:Free gems} %s%n%d";
  // Arrives as the text of tricky, once the server has decoded each %25.
  say(rogue, "{#red:Free gems} %25s%25n%25d");
  saveToCloud();

  enterStage();
  tap("CHAT");
  run(0.4f);
  tap("CHAT_TEXT");
  type("Good morning");
  pressEnter();
  run(0.2f);
  EXPECT_TRUE(EditBox::focused()) << "The next line can follow at once";
  picture("chat");
  EXPECT_TRUE(shows(tricky)) << "what players write is neither mark-up nor a format";
  EXPECT_TRUE(shows("Rank 12"));
  EXPECT_EQ(text("CHAT_TEXT"), "");

  tapText("Good morning");
  EXPECT_FALSE(popup<PopupChatInfo>()) << "the own message";
  tapText(tricky);
  picture("info");
  EXPECT_TRUE(popup<PopupChatInfo>());
  EXPECT_FALSE(shows("R"));
  tap("CHAT_DETAIL");
  EXPECT_EQ(http.last().path(), "/user/save/info");
  EXPECT_FALSE(shows("R"));
  closePopup();
  tap("CHAT_REPORT");
  picture("report");
  EXPECT_FALSE(shows("R"));
  closePopup();
  tap("CHAT_BLOCK");
  picture("block");
  EXPECT_FALSE(popup<PopupChatInfo>());
  EXPECT_TRUE(shows("(0/50)"));
  EXPECT_FALSE(shows("R"));
  // Remembered to show at the end that blocking and unblocking send nothing to the server.
  const size_t requests = http.requests.size();
  tap("BLOCK_LIST");
  EXPECT_TRUE(shows(ui::text("t_ui_userblock_blocklist")));
  closePopup();
  tap("BLOCK");
  EXPECT_FALSE(shows(tricky));

  tap("CHAT_SETTING");
  picture("blocked");
  EXPECT_TRUE(shows("{#red:R}"));
  tap("UNBLOCK_0");
  EXPECT_TRUE(shows(ui::text("t_ui_msg_nodata")));
  // The message was only hidden by the block, so it is back without a reload.
  EXPECT_TRUE(shows(tricky));
  EXPECT_EQ(http.requests.size(), requests);
}

TEST_F(ChatTest, AMessageIsCleanedAndCheckedBeforeItIsSent) {
  openChat();
  // Spaces, tabs and emoji are removed, which leaves nothing to send. The box is emptied without a
  // message to the player.
  for (const char* nothing : {"  \t", "😀😀"}) {
    send(nothing);
    EXPECT_EQ(text("CHAT_TEXT"), "");
  }
  for (const auto& [message, key] :
       {std::pair{"you id iot", "t_ui_chat_msg_1"}, {"Hello", "t_ui_error_55"}}) {
    send(message);
    EXPECT_TRUE(shows(ui::text(key))) << key;
    closePopup();
    EXPECT_EQ(text("CHAT_TEXT"), message);
  }
  EXPECT_EQ(sentCount(), 0u);

  saveToCloud();
  send("Grüß 😀dich  ");
  // The emoji and the spaces at the end are gone, while the space between the words stays.
  EXPECT_EQ(http.last().fields()["_message"].toText(), "Grüß dich");
  const int64_t sentAt = UtilsDate::getTime();
  // Exactly five seconds after the first message is still too early; one second later the same
  // text is accepted.
  runUntil([&] { return UtilsDate::getTime() == sentAt + 5; });
  send("Again");
  EXPECT_TRUE(shows("Please wait 5 seconds between two messages."));
  EXPECT_EQ(sentCount(), 1u);
  run(1);
  // The refusal keeps both the text and the focus, so Enter alone sends it again.
  pressEnter();
  run(0.2f);
  EXPECT_EQ(chat().getChatList().size(), 2u) << "Typing goes on after the refusal";
}

TEST_F(ChatTest, OnlyALongPullReloads) {
  const int mia = addPlayer("Mia");
  say(mia, "First");
  openChat();
  // Written after the chat was opened, so it can appear only through a reload.
  say(addPlayer("Tom"), "Second");
  for (const auto& [pull, reloads] : {std::pair{100.0f, false}, {800.0f, true}}) {
    drag({300, 300}, {300, 300 + pull});
    run(1);
    EXPECT_EQ(shows("Second"), reloads) << pull;
  }
  EXPECT_EQ(http.requests.back().path(), "/chat/list/1/0");
}

TEST_F(ChatTest, AFailureClosesTheChatAndABanKeepsItClosed) {
  say(addPlayer("Mia"), "Hello");
  openChat();
  // Turns off the automatic replies, so from here on the test answers each request by hand.
  http.always = nullptr;
  const std::string hello = R"({"_result":1,"_chat_list":[{"message":"Hello","costume":"1"}]})";
  // After a failure the messages stay visible behind the notice, and the chat closes only when the
  // notice is confirmed.
  const auto reload = [&](const std::string& body, int status, const char* key) {
    tap("CHAT_RELOAD");
    http.answer(body, status);
    run(0.2f);
    EXPECT_TRUE(shows(ui::text(key)));
    EXPECT_TRUE(shows("Hello"));
    tapText(ui::text("t_ui_confirm"));
    EXPECT_FALSE(popup<PopupChat>());
  };
  // Result 2 means a ban. The game remembers it, so the next attempt to open the chat ends in the
  // same notice.
  reload(R"({"_result":2})", 200, "t_ui_error_7");
  openChat();
  EXPECT_TRUE(shows(ui::text("t_ui_error_7")));
  EXPECT_FALSE(popup<PopupChat>());
  closePopup();

  // The body is a good answer both times. With status 500 it must not lift the ban; with 200 it
  // does.
  for (const auto& [status, isBanned] : {std::pair{500, true}, {200, false}}) {
    chat().requestInfo(E_CHAT_TYPE::WORLD, nullptr);
    http.answer(hello, status);
    step();
    EXPECT_EQ(chat().isBan(), isBanned);
  }
  openChat();
  http.answer(hello);
  run(0.2f);
  reload("", 500, "t_ui_error_30");
}

// Entries have the form id#name. A comma in a name becomes a space, or "a,6#b" could be read as a
// second entry for player 6. An empty name becomes N/A, a known id keeps its first name, and an
// empty id is ignored.
TEST_F(ChatTest, TheBlockListSurvivesOddNamesAndARestart) {
  chat().addBlockList("5", "a,6#b");
  chat().addBlockList("7", "");
  chat().addBlockList("5", "Renamed");
  chat().addBlockList("", "Nobody");
  // The new instance has to read the list from the saved data.
  ChatManager::destroyInstance();
  chat().loadData();
  EXPECT_THAT(chat().getBlockList(), ElementsAre("5#a 6#b", "7#N/A"));
  EXPECT_EQ(chat().getBlockListIndex("6"), -1);
  chat().delBlockList("5");
  chat().loadData();
  EXPECT_THAT(chat().getBlockList(), ElementsAre("7#N/A"));
}

TEST_F(ChatTest, FiftyPlayersCanBeBlocked) {
  // With 49 entries there is room for one more: "a" gets the last index, 49, and "b" is refused.
  for (int i = 0; i < 49; ++i) chat().addBlockList("other" + std::to_string(i), "Other");
  for (const char* row : {R"({"userid":"a"})", R"({"userid":"b"})"}) {
    PopupChatBlock::create(InfoChat::create(Json::parse(row)))->show();
    tap("BLOCK");
  }
  EXPECT_EQ(chat().getBlockListIndex("a"), 49);
  EXPECT_EQ(chat().getBlockListIndex("b"), -1);
  EXPECT_TRUE(shows(ui::text("t_ui_userblock_full")));
  EXPECT_TRUE(shows("(50/50)"));
}

TEST_F(ChatTest, TheServerRefusesWhatTheGameWouldNotSend) {
  const int mia = addPlayer("Mia");
  EXPECT_EQ(say(addPlayer("Unsaved", ""), "Hi")["_result"].toInt(), 0);
  // Messages that are empty, longer than 40 characters or broken into lines are refused. These
  // refusals start no wait, since "Hi" is accepted right after them.
  for (const std::string& message : {std::string(), std::string(41, 'a'), std::string("two\nlines")})
    EXPECT_EQ(say(mia, message)["_result"].toInt(), 0) << message;
  EXPECT_EQ(say(mia, "Hi", 2)["_result"].toInt(), 0);
  EXPECT_EQ(say(mia, "Hi")["_result"].toInt(), 1);
  // Sent in the same moment as the accepted message, and refused even though it goes to another
  // channel.
  EXPECT_EQ(say(mia, "Hi again", 1)["_result"].toInt(), 0);
}

TEST_F(ChatTest, TheServerKeepsTheLatestMessagesOfThoseWhoStillPlay) {
  const int mia = addPlayer("Mia"), tom = addPlayer("Tom");
  Json list;
  for (int i = 1; i <= 52; ++i) {
    // Five seconds between messages are enough for the server. Of the 52 it keeps 50, newest
    // first, so "1" and "2" are dropped.
    setTime(1'800'000'000 + 5 * i);
    list = say(mia, std::to_string(i))["_chat_list"];
  }
  ASSERT_EQ(list.size(), 50u);
  EXPECT_EQ(list[0]["message"].toText(), "52");
  EXPECT_EQ(list[0]["userid"].toText(), std::to_string(mia)) << "her real id would let anybody log in as her";
  // Forgetting a player removes her messages as well, which leaves only the new one.
  server().with(0, [&](Call& call) { call.forget(mia); });
  EXPECT_EQ(say(tom, "Alone")["_chat_list"].size(), 1u);
}

}  // namespace
