/*
 * Drives the popup of costume reviews as a player would, by typing and tapping, against the test
 * server or against replies written by hand. The helpers open the popup, send a text and count the
 * listed reviews. Other players write through the server directly, so the popup learns of their
 * reviews only when it asks again. The last test switches the server off to choose the order in
 * which the replies arrive.
 */
#include "engine/widgets/EditBox.h"
#include "game/costumes/reviews/PopupReviewCostume.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/costumes/DressingRoomTest.h"

namespace {

class CostumeReviewsTest : public DressingRoomTest {
 protected:
  void openReviews(E_COSTUME part, E_COSTUME_IDX number) {
    showPopup<PopupReviewCostume>(part, number);
    run(0.3f);
  }
  void send(const std::string& text) {
    // The box may still hold the previous text, and typing would add to it.
    find<EditBox>("REVIEW_TEXT")->setText("");
    tap("REVIEW_TEXT");
    type(text);
    tap("REVIEW_SEND");
    run(0.1f);
  }
  int listed() { return popup<PopupReviewCostume>()->numberOfCellsInTableView(nullptr); }

  // A new player reviews the first cape; gives his number.
  int strangerWrites(const std::string& text) {
    int stranger = 0;
    server().with(player(), [&](Call& call) { stranger = call.players.login(text); });
    const JsonText review = JsonText::object(
        {{"_costype", int{CAPE}}, {"_cosnum", 1}, {"_content", text}, {"_rating", "4"}, {"_lang", "en"}});
    server().answer({"POST", "/costume_review/v2/costume/post", "useridx=" + std::to_string(stranger),
                     "_data=" + review.text()});
    return stranger;
  }
};

TEST_F(CostumeReviewsTest, AnOwnerWritesOneReviewAndLikesOthers) {
  openRoom();
  tapInRow(10, "REVIEWS");
  run(0.3f);
  EXPECT_EQ(listed(), 3);
  send("Green");
  expectNotice("t_ui_costume_review_msg_2");

  // The refusal above came from not owning the hat; from here on the player may write.
  costumes().own(HEAD, 10);
  send("   ");
  // A text of blanks is stopped on the device before a request is made.
  EXPECT_TRUE(http.sentTo("/costume_review/v2/costume/post").empty());
  tap("REVIEW_RATING");
  picture("stars");
  pressText("5");
  run(0.15f);
  send(" {#red:Lovely} hat  ");
  // Blanks at the end are cut off, but the one at the start and the colour mark go out as typed.
  EXPECT_EQ(http.last().fields()["_content"].toText(), " {#red:Lovely} hat");
  EXPECT_EQ(http.last().fields()["_rating"].toText(), "5");
  EXPECT_EQ(listed(), 4);

  tap("LIKE_0");
  EXPECT_TRUE(shows("35")) << "The best review stands first, though it is the oldest.";
  closePopup();
  tapInRow(10, "REVIEWS");
  run(0.3f);
  picture("written");
  // A player who has already written gets no second send button, even after the popup was closed
  // and opened anew.
  EXPECT_FALSE(find("REVIEW_SEND"));
  tap("LIKE_0");
  EXPECT_TRUE(shows("34")) << "The server remembered the like, so this press took it back.";

  tap("REVIEW_WITHDRAW");
  EXPECT_EQ(listed(), 3);
  EXPECT_TRUE(find("REVIEW_SEND"));
}

TEST_F(CostumeReviewsTest, TheFirstReviewIsTheBestUntilItIsWithdrawn) {
  const auto server =
      std::exchange(http.always, [](const HttpDevice::Request&) { return HttpDevice::Reply(); });
  openReviews(CAPE, 1);
  expectNotice("t_ui_error_30");
  EXPECT_FALSE(popup<PopupReviewCostume>()) << "It would look as if nobody had written";
  http.always = server;

  openReviews(CAPE, 1);
  EXPECT_TRUE(shows(ui::text("t_ui_msg_nodata")));
  picture("empty");
  send("Red");
  EXPECT_FALSE(shows(ui::text("t_ui_msg_nodata")));
  EXPECT_EQ(listed(), 1);

  strangerWrites("Warm");
  tap("REVIEW_WITHDRAW");
  // Still one, but a different one: the player's own review is gone and the stranger's has been
  // fetched.
  EXPECT_EQ(listed(), 1);
  EXPECT_TRUE(shows("Warm"));
}

TEST_F(CostumeReviewsTest, PullingTheListPastItsEndBringsTheNextPage) {
  const int first = strangerWrites("Review1");
  for (int i = 2; i <= 22; ++i) strangerWrites("Review" + std::to_string(i));
  server().with(first, [=](Call& call) { call.forget(first); });
  openReviews(CAPE, 1);
  // A page holds ten, newest first: Review22 down to Review13.
  EXPECT_EQ(listed(), 10);

  auto* list = find<TableView>("REVIEW_LIST");
  const auto pull = [&](float distance) {
    // Starts at the lower end of the list, where dragging further up pulls past the last row.
    list->setOffset(list->highestOffset());
    const Vec2 start = list->toWorld({300, 20});
    drag(start, start + Vec2(0, distance));
    run(1);
  };
  pull(100);
  // A pull of 100 is too short to ask for a page.
  EXPECT_EQ(listed(), 10);
  strangerWrites("New");
  pull(500);
  // With "New" in front, the second page runs from Review13 to Review4. Review13 is already
  // listed, so only nine are added.
  EXPECT_EQ(listed(), 19) << "The new review has moved one that is known to the next page.";
  EXPECT_TRUE(shows("Review13")) << "The list stays where it was.";
  pull(500);
  // The third page brings Review3 and Review2. "New" itself isn't listed, as it came in ahead of
  // the first page.
  EXPECT_EQ(listed(), 21) << "A deleted account takes its review along.";
}

TEST_F(CostumeReviewsTest, RepliesMergeInAnyOrderAndABlankedReviewIsToldOf) {
  http.always = nullptr;
  // Remembers where the requests of the popup begin, since they are answered by index and out of
  // order.
  const size_t page = http.requests.size();
  openReviews(CAPE, 1);
  // A rating far out of range must not upset the row that draws it.
  http.answer(page + 1, R"({"_coslist":[{"idx":1,"content":"Old","rating":2000000000}]})");
  http.answer(page, R"({"_coslist":[{"idx":2,"content":"New"},{"idx":1,"content":"Edited"}]})");
  http.answer(page + 2, R"({"_coslist":[{"idx":9,"content":""}]})");
  http.fail(page + 3);
  run(0.3f);
  EXPECT_FALSE(PopupLoading::isShow());
  EXPECT_EQ(listed(), 2);
  // Review 1 arrives twice: it keeps its first place but takes the text of the later reply.
  EXPECT_GT(findText("Edited")->toWorld({}).y, findText("New")->toWorld({}).y);

  picture("blanked");
  tap("REVIEW_WARNING");
  EXPECT_FALSE(shows(ui::text("t_ui_costume_review_msg_3")));
  tap("LIKE_1");
  http.answer(R"({"succss":false})");
  run(0.2f);
  // A refused like must not be counted, so no 1 may appear.
  EXPECT_FALSE(shows("1"));
}

}  // namespace
