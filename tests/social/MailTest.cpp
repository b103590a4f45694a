/*
 * Checks the mailbox from the arrival of gifts on the server to their receipt, the counted gems
 * and the automatic save. Most tests put known gifts into the mailbox, open the popup and then
 * change the server, the clock or the answers behind its back. Because the popup works from the
 * lists it has loaded, such changes show how it treats gifts that have gone or replies that are
 * lost. The gems gained are measured against the amount noted before the receipt, and the amounts
 * 1, 10 and 100 tell which gifts were granted.
 */
#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/scroll/ScrollBox.h"
#include "engine/store/Store.h"
#include "game/core/UtilsDate.h"
#include "game/missions/special/SpecialMissionManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/save/DataManager.h"
#include "game/save/PopupToastAutoSave.h"
#include "game/shell/UtilsScene.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/MailReceivePopup.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "server/Server.h"
#include "server/account/Mail.h"
#include "server/base/Call.h"
#include "tests/support/StageTest.h"

namespace {

constexpr int day = 86400;

class MailTest : public StageTest {
 protected:
  void send(const std::string& title, const std::string& items) {
    // Written straight into the server's mailbox, so an open popup learns nothing of it. The items
    // may be one object or a list, and a count may be a number or a text.
    onServer([&](Call& call) { mail::send(call, call.player, title, items); });
  }
  // A mailbox with nothing but three gifts of 1, 10 and 100 gems, the last of which is in the new list.
  void openWithThreeGifts() {
    // A new player already has a welcome gift, which would spoil the sums.
    onServer([](Call& call) { call.document("mail").clear(); });
    send("One", R"({"idx":3,"count":1})");
    send("Two", R"([{"idx":3,"count":"10"}])");
    send("Three", R"([{"idx":3,"count":100},{"idx":4,"count":7}])");
    _gemsBefore = UserInfoMoney::getInstance()->getGem();
    showPopup<MailPopup>();
    run(0.5f);
  }
  // Requests whose address holds the piece get this answer in place of the server's.
  void answerWith(const std::string& piece, int status, const std::string& body) {
    // The former answer is copied into the lambda before the assignment; looked up later, it would
    // be the lambda itself and call itself without end.
    http.always = [=, usual = http.always](const HttpDevice::Request& request) {
      if (request.url.find(piece) == std::string::npos) return usual(request);
      HttpDevice::Reply reply;
      reply.status = status;
      reply.body = body;
      return reply;
    };
  }
  int gemsGained() const { return UserInfoMoney::getInstance()->getGem() - _gemsBefore; }

  int _gemsBefore = 0;
};

TEST_F(MailTest, ANewPlayerFetchesHisWelcomeGiftFromTheStage) {
  // The count is a text and far beyond the range of a 32-bit number.
  send("Sorry for the long wait", R"({"idx":1,"count":"123456789000"})");
  send("A bit of everything", R"([{"idx":3,"count":50},{"idx":5,"count":9},{"idx":22,"count":3},
                                  {"idx":47,"count":600},{"idx":50,"count":2},{"idx":7,"count":30}])");
  beVeteran();
  SpecialMissionManager* missions = SpecialMissionManager::getInstance();
  // With the missions before it cleared, opening the mailbox is the one under way, and its
  // completion can be seen to go from 0 to 1.
  missions->setSpecialMissionClear(SpecialMissionManager::MAILBOX_OPENED - 1);
  enterStage();
  EXPECT_EQ(missions->getSpecialMissionComplete(), 0);
  _gemsBefore = UserInfoMoney::getInstance()->getGem();
  tap("MENU");
  run(0.5f);
  tap("t_ui_menu_present");
  run(0.5f);
  picture("list");
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  // A gift lasts 30 days, so just after its arrival 29 whole days are left.
  EXPECT_EQ(text("WIDGET_TIME"), ui::text("t_ui_menu_present_timeleft", 29));
  EXPECT_FALSE(find("BANNER")) << "It would lead nowhere";
  EXPECT_EQ(missions->getSpecialMissionComplete(), 1);

  tap("RECEIVE_ALL");
  run(0.5f);
  picture("receipt");
  // The welcome gift's 200 gems and the 50 sent above are added up in a single receipt.
  EXPECT_EQ(gemsGained(), 250);
  EXPECT_TRUE(shows("250"));
  EXPECT_EQ(UserInfoMoney::getInstance()->getCostumeCoin(), "30");
  EXPECT_EQ(DataManager::getHistoryDataInt(E_HISTORY_DATA::GIFT_COUNT), 3);
  tap("CONFIRM");
  EXPECT_TRUE(shows(ui::text("t_ui_msg_nodata_gift")));
  EXPECT_FALSE(UserInfo::getInstance()->getGiftHave());
  onServer([](Call& call) { EXPECT_FALSE(mail::waits(call, call.player)); });
}

TEST_F(MailTest, TheDevilDomainHasTheSameMailbox) {
  beVeteran(10000);
  Store::setBoolean("AUTO_SAVE_GIFT", true);
  Files::makeFolder(Files::writableFolder() + "Tov/ads");
  // The entry with a picture and an address stands third, after two empty ones. The test above has
  // no such file and sees no banner.
  Files::write(Files::writableFolder() + "Tov/ads/ads.txt",
               R"({"ads": [{}, {}, {"_img_aos": "Tov/ads/banner.png", "_aos": "/another/game"}]})");
  UtilsScene::sceneReplace(UtilsScene::DEVIL);
  run(1);
  _gemsBefore = UserInfoMoney::getInstance()->getGem();
  tap("MENU");
  run(0.5f);
  tap(MenuPopup::MAIL);
  run(0.5f);
  picture("list");
  EXPECT_TRUE(find("BANNER"));
  tap("RECEIVE");
  EXPECT_EQ(gemsGained(), 200);
  tap("CONFIRM");
  run(0.5f);
  EXPECT_TRUE(popup<PopupToastAutoSave>());
  EXPECT_FALSE(UserInfo::getInstance()->getGiftHave());
}

TEST_F(MailTest, ARowsButtonFetchesOnlyItsGiftByThePathOfItsList) {
  openWithThreeGifts();
  // Each row has a button of the same name, so the search starts from the row that holds the
  // title.
  tap(findText("One")->parent()->children().back()->find("RECEIVE"));
  EXPECT_EQ(gemsGained(), 1);
  EXPECT_THAT(http.last().path(), testing::MatchesRegex("/v1/gift/receive/.+/1"));
  tap("CONFIRM");
  EXPECT_FALSE(shows("One"));
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  tap("RECEIVE_ALL");
  // The gift from the new list goes by the v2 path, the one above by v1. Three is fetched last, so
  // its request is the last one seen.
  EXPECT_THAT(http.last().path(), testing::MatchesRegex("/v2/gift/receive/.+/3"));
}

TEST_F(MailTest, AFingerOnAGiftsItemsMovesBothThemAndTheList) {
  // Eight gifts with six items each give both the list and the rows something to scroll.
  for (int gift = 0; gift < 8; ++gift) {
    send("Gift " + std::to_string(gift), R"([{"idx":3,"count":1},{"idx":4,"count":2},{"idx":5,"count":3},
                                             {"idx":7,"count":4},{"idx":8,"count":5},{"idx":50,"count":6}])");
  }
  showPopup<MailPopup>();
  run(0.5f);
  const Node* item = findText("Gift 1")->parent()->find<ScrollBox>("ITEMS")->inner();
  const Vec2 start = item->toWorld({300, 50});
  drag(start, start - Vec2(150, 0));
  // Of the 150 points dragged, 100 are enough, which leaves room for the part that passes before
  // the scroll begins.
  EXPECT_LT(item->toWorld({300, 50}).x, start.x - 100);

  const Node* title = findText("Gift 2");
  const Vec2 before = title->toWorld({}), onItems(200, before.y - 60);
  drag(onItems, onItems + Vec2(0, 150));
  EXPECT_GT(title->toWorld({}).y, before.y + 100);
}

TEST_F(MailTest, AGiftThatIsGoneIsCountedAndTheOthersStillCome) {
  openWithThreeGifts();
  // Two expires on the server after the popup has loaded it. The run skips it and goes on, so 1
  // and 100 gems arrive.
  onServer([](Call& call) { call.document("mail")["gifts"].list()[1]["end"] = 0; });
  tap("RECEIVE_ALL");
  EXPECT_EQ(gemsGained(), 101);
  EXPECT_TRUE(shows(ui::text("t_ui_mail_msg_5", 1)));
  EXPECT_FALSE(shows("Two"));
}

TEST_F(MailTest, NothingButRefusalsGivesNoReceipt) {
  openWithThreeGifts();
  onServer([](Call& call) { call.document("mail").clear(); });
  tap("RECEIVE_ALL");
  EXPECT_TRUE(shows(ui::text("t_ui_mail_msg_3")));
  EXPECT_FALSE(popup<MailReceivePopup>());
}

TEST_F(MailTest, ALostReplyStopsTheRunAndKeepsTheRest) {
  openWithThreeGifts();
  // The piece fits the address of gift 2, with its number just before the query. One has been
  // granted by then, and Three is not asked for after the failure.
  answerWith("/2?", 503, "");
  tap("RECEIVE_ALL");
  EXPECT_EQ(gemsGained(), 1);
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_FALSE(popup<MailReceivePopup>());
  EXPECT_FALSE(shows("One"));
  EXPECT_TRUE(shows("Two") && shows("Three"));
}

TEST_F(MailTest, OneListIsDrawnWhenTheOtherFails) {
  // Three comes with this list, although its receipt goes by the v2 path; the versions of the two
  // don't match.
  answerWith("/v1/gift/list", 503, "");
  openWithThreeGifts();
  EXPECT_TRUE(shows("Two"));
  EXPECT_FALSE(shows("Three"));
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(MailTest, AMailboxThatCantBeReadIsNotCalledEmpty) {
  // Set beforehand, so that the test can tell whether a failed load clears the mark. Both lists
  // fit the piece below.
  UserInfo::getInstance()->setGiftHave(true);
  answerWith("/gift/list", 503, "");
  openWithThreeGifts();
  EXPECT_TRUE(shows(ui::text("t_ui_error_2")));
  EXPECT_FALSE(shows(ui::text("t_ui_msg_nodata_gift")));
  EXPECT_TRUE(UserInfo::getInstance()->getGiftHave());
  EXPECT_FALSE(PopupLoading::isShow());
  tapText("t_ui_confirm");
  EXPECT_FALSE(popup<MailPopup>());
}

TEST_F(MailTest, AGiftOnItsWayIsGrantedAlsoWhenTheMailboxHasClosed) {
  openWithThreeGifts();
  // With no standing answer the request stays open while the popup closes. The server's answer is
  // then fetched by hand and delivered late; no second gift is asked for.
  const auto usual = std::exchange(http.always, nullptr);
  tap("RECEIVE_ALL");
  closePopup();
  http.answer(usual(http.last()).body);
  run(0.1f);
  EXPECT_EQ(gemsGained(), 1);
  EXPECT_FALSE(PopupLoading::isShow());
}

TEST_F(MailTest, GiftsThatExpireWhileTheyAreShownAreNotAskedFor) {
  openWithThreeGifts();
  setTime(UtilsDate::getTime() + 29 * day);
  // The remaining time is brought up to date while the popup runs, so more than a second must pass
  // after the clock is moved.
  run(1.1f);
  picture("last_day");
  EXPECT_EQ(text("WIDGET_TIME"), ui::text("t_ui_menu_present_lastday"));
  // The thirtieth day is over. The popup turns its buttons off by itself, and not even RECEIVE_ALL
  // sends a request.
  setTime(UtilsDate::getTime() + day);
  run(1.1f);
  EXPECT_FALSE(find<MenuItem>("RECEIVE")->isEnabled());
  const size_t sent = http.requests.size();
  tap("RECEIVE_ALL");
  EXPECT_EQ(http.requests.size(), sent);
}

TEST_F(MailTest, TheAutoSaveSaysSavedOnlyWhenItIsTrue) {
  beVeteran();
  enterStage();
  openWithThreeGifts();
  tap("RECEIVE");
  tap("AUTO_SAVE");
  EXPECT_TRUE(shows(ui::text("t_ui_auto_save_pop_gift")));
  closePopup();
  EXPECT_TRUE(Store::boolean("AUTO_SAVE_GIFT"));

  const auto usual = http.always;
  // Requests to save now fail, so confirming the receipt has to end in an error and not in the
  // toast. The usual answers were kept to be put back afterwards.
  answerWith("save", 503, "");
  tap("CONFIRM");
  run(0.5f);
  EXPECT_TRUE(shows(ui::text("t_ui_error_30")));
  EXPECT_FALSE(popup<PopupToastAutoSave>());
  closePopup();

  http.always = usual;
  tap("RECEIVE");
  tap("CONFIRM");
  run(0.5f);
  EXPECT_TRUE(popup<PopupToastAutoSave>());
  EXPECT_FALSE(popup<MailReceivePopup>());
  pressBack();
  EXPECT_FALSE(popup<MailPopup>()) << "The toast above it isn't in the way";
}

}  // namespace
