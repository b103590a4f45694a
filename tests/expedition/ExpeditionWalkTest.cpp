/*
 * Plays whole expeditions through the screen: taps nodes by name, moves the clock and compares
 * what is shown with what the managers hold. In the fixture, open() brings up the expedition
 * popup, search() finds a mission, setOff() chooses a pet and starts, and waitForTheEnd() jumps to
 * the arrival. That order matters, since each taps or reads what the step before has brought.
 * Replies come from http.always unless a test takes it away to hold or write one itself.
 */
#include "engine/nodes/ProgressBar.h"
#include "engine/widgets/MenuItem.h"
#include "game/expedition/PopupExpedition.h"
#include "game/expedition/PopupKrakenTicket.h"
#include "game/expedition/book/PopupTamrinDexDefault.h"
#include "game/expedition/cat/PopupExpeditionCat.h"
#include "game/expedition/cat/PopupExpeditionCatName.h"
#include "game/expedition/draw/PopupExpeditionDraw.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/shell/ads/AdsErrorManager.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/stage/E_AREA_MOVE.h"
#include "game/stage/tabs/RowList.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/story/StoryManager.h"
#include "game/ui/UIReddot.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "tests/expedition/ExpeditionTest.h"

namespace {

class ExpeditionWalkTest : public ExpeditionTest {
 protected:
  void SetUp() override {
    ExpeditionTest::SetUp();
    beVeteran();
    UserInfo::getInstance()->setEquipHigh(E_PLACE::NORMAL, 80);
    for (const E_PET pet : {pet::chick, pet::hamster, pet::dragon, pet::mole}) givePet(pet);
    enterStage();
  }
  // The list is opened only when hidden, so a test can call this again after the popup has closed.
  // The ASSERT at the end leaves only this helper, not the test that called it.
  void open() {
    if (!find("DUNGEON_LIST")->isShown()) tap("DUNGEON_INPUT");
    run(0.5f);
    find<RowList>("DUNGEON_LIST")->scrollToRow(4);
    run(1);

    tap("DUNGEON_5");
    run(0.5f);
    ASSERT_TRUE(popup<PopupExpedition>());
  }
  void confirm() { tap(findText(ui::text("t_ui_confirm"))); }
  void search() {
    tap("COMPASS");
    run(2);
  }
  void setOff(E_PET pet) {
    tap("OWN_PET");
    tap("PICK_PET_" + std::to_string(pet));
    tap("START");
  }
  void waitForTheEnd() {
    setTime(mission().getTimeEnd());
    run(1.2f);
  }
  void watchVideo() {
    tap("AD");
    runUntil([this] { return !popup<PopupAdsInterstitial>(); });
    run(0.2f);
  }
  bool heard(const std::string& sound) const { return audio.sounding("Sound/" + sound + ".mp3") > 0; }
  // Presses, and answers the request that follows in the server's place.
  template <class Target>
  void tapAndGet(const Target& target, const std::string& body) {
    // With http.always empty the request stays open until the test answers it. The number of
    // requests before the tap is the index of the new one: with 7 already sent, the reply goes to
    // request 7. The old server comes back afterwards.
    const auto server = std::exchange(http.always, nullptr);
    const size_t request = http.requests.size();
    tap(target);
    runUntil([&] { return http.requests.size() > request; }, 2);
    http.answer(request, body);
    http.always = server;
    run(0.3f);
  }
};

TEST_F(ExpeditionWalkTest, FromTheCompassToTheReward) {
  const Vector<InfoFriend*> friends = makeFriends();
  InfoFriend* favourite = friends[1];
  // The second friend is marked, not the first, so finding that row at the top later proves that
  // the list was sorted.
  favourite->setDibson(true);
  open();
  look("compass");
  search();
  look("found");
  EXPECT_TRUE(shows("- 0h"));
  tap("START");
  EXPECT_TRUE(popup<PopupDefault>());
  confirm();

  tap("OWN_PET");
  pressBack();
  EXPECT_FALSE(find("PICKER"));
  tap("OWN_PET");
  look("pets");
  tap("PICK_PET_4");
  EXPECT_FALSE(find("PICKER"));
  EXPECT_EQ(mission().getPet(), 0) << "He hasn't that pet";
  tap("FRIEND_PET");
  tap(find("FRIEND_PET")->toWorld({-40, 20}));
  EXPECT_FALSE(find("PICKER"));
  EXPECT_EQ(mission().getFriendIdx(), 0) << "Rows that are scrolled out of the box take no taps";
  tap("FRIEND_PET");
  look("friends");
  const Node* row = find("PICK_FRIEND_" + std::to_string(favourite->getUseridx()));
  for (const Node* other : row->parent()->children()) EXPECT_LE(other->position().y, row->position().y);
  // A drag that begins on a row scrolls and must not count as a pick, so the picker has to be
  // still open before the real tap.
  drag(row->toWorld({100, -200}), row->toWorld({100, -300}));
  run(0.5f);
  ASSERT_TRUE(find("PICKER"));
  tap(row->name());
  setOff(favourite->getUserPet() == pet::mole ? pet::chick : pet::mole);
  EXPECT_TRUE(shows("- 30m"));

  EXPECT_TRUE(heard("expedition_start"));

  const int64_t end = mission().getTimeEnd();
  look("video");
  watchVideo();
  EXPECT_EQ(mission().getTimeEnd(), end - hour / 2);
  look("flying");
  EXPECT_EQ(text("MAP_CLOCK"), text("TIME"));
  const Vec2 onTheWay = find("AIRSHIP")->position();
  EXPECT_NE(onTheWay, Vec2(375, 510));
  waitForTheEnd();
  look("arrived");
  EXPECT_NE(find("AIRSHIP")->position(), onTheWay);
  tap("COLLECT");
  look("collected");
  EXPECT_TRUE(heard("expedition_home"));
  EXPECT_GT(manager().getCatFood(), 0);
  EXPECT_FALSE(popup<PopupAdsInterstitial>());
}

TEST_F(ExpeditionWalkTest, AFriendWhoHasLeftIsNotOfferedAnyMore) {
  const Vector<InfoFriend*> friends = makeFriends();
  open();
  search();
  FriendManager::getInstance()->requestFriendDelete(nullptr, friends[0]->getUseridx(),
                                                    friends[0]->getPlatform());
  run(0.05f);
  tap("FRIEND_PET");
  EXPECT_FALSE(find("PICK_FRIEND_" + std::to_string(friends[0]->getUseridx())));
  EXPECT_TRUE(find("PICK_FRIEND_" + std::to_string(friends[1]->getUseridx())));
}

TEST_F(ExpeditionWalkTest, TheLastMissionOfTheDayOffersOneMore) {
  setTime(Calendar(UtilsDate::getTime()).nextDay());
  open();
  for (const E_PET pet : {pet::chick, pet::hamster, pet::dragon}) {
    search();
    setOff(pet);
    tap("NO_AD");
    EXPECT_FALSE(find("FRIEND_PET")->isVisible());
    waitForTheEnd();
    look("island" + std::to_string(mission().getType()));
    tap("COLLECT");
  }
  // Here NO_AD turns down the extra mission offered after the third. The next search then brings a
  // message, and confirming it closes the whole popup.
  tap("NO_AD");
  search();
  EXPECT_TRUE(says("t_ui_expedition_notice_7"));
  confirm();
  EXPECT_FALSE(popup<PopupExpedition>());

  // A video whose reward was lost on the way is claimed at the next opening.
  AdsErrorManager::getInstance()->addAdsInterstitialErrorType(E_ADS_INTERSTITIAL_TYPE::EXPEDITION_PLUS,
                                                              UtilsDate::getTime());
  open();
  EXPECT_TRUE(says("t_ui_error_50"));
  EXPECT_EQ(manager().getMissionLifeNow(), 1);
}

TEST_F(ExpeditionWalkTest, SearchingAgainCostsGemsAlsoWhenTheScreenClosesMeanwhile) {
  open();
  search();
  // With true the number is added, so this sets the balance to 99, one gem short of the price of
  // 100.
  money().setGem(99 - money().getGem(), true);
  tap("COMPASS");
  look("question");
  tap("SEARCH_AGAIN");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  // 99 + 101 makes 200, enough for two searches: 100 remain after the first and 0 after the
  // second.
  money().setGem(101, true);
  tap("COMPASS");
  tap("SEARCH_AGAIN");
  picture("reels");
  run(1.5f);
  EXPECT_EQ(money().getGem(), 100);
  tap("COMPASS");
  // The second request is left open while the popup hides, and its reply comes afterwards. The
  // gems must still be taken and the loading lock lifted, though the popup that asked is hidden.
  http.always = nullptr;
  tap("SEARCH_AGAIN");
  run(0.6f);
  popup<PopupExpedition>()->hide();
  http.answer(http.requests.size() - 1, R"({"_result":1})");
  run(0.1f);
  EXPECT_EQ(money().getGem(), 0);
  EXPECT_FALSE(PopupLoadingLock::isShow());
}

TEST_F(ExpeditionWalkTest, ACrackerCallsTheKraken) {
  open();
  search();
  // A failed request must not look like an empty friend list. The first tap gets a 503 and may not
  // claim that he has no friends; the second reaches the server and shows the empty list.
  const auto server = std::exchange(http.always, nullptr);
  tap("FRIEND_PET");
  reply("", 503);
  EXPECT_FALSE(says("t_ui_expedition_no_friends")) << "He may have some";
  tapText("t_ui_confirm");
  http.always = server;
  tap("FRIEND_PET");
  look("no_friends");
  tap(Vec2(200, 900));
  setOff(pet::mole);
  tap("NO_AD");
  tap("KRAKEN_TICKET");
  look("tickets");
  tap("USE");
  EXPECT_TRUE(http.sentTo("/expedition/mission/ticket/" + std::to_string(player())).empty());
  tap("PRODUCT_1000001");
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupKrakenTicket>()) << "It has to be earned first";
  tap("PRODUCT_1000000");
  look("buy");
  tap("CONFIRM_PURCHASE");
  run(0.3f);
  confirm();
  EXPECT_EQ(manager().getKrakenTicketCount(), 1);

  tap("KRAKEN_TICKET");
  tap("USE");
  picture("swoop");
  EXPECT_TRUE(says("t_ui_expedition_skip_1"));
  run(1);
  look("kraken");

  run(3);
  tap("KRAKEN_HINT");
  look("hint");
  EXPECT_FALSE(says("t_ui_expedition_kraken_desc_1")) << "It would shine through";
  tap("START");
  EXPECT_FALSE(popup<PopupAdsInterstitial>());
  look("diving");
  EXPECT_TRUE(heard("kraken_call") && heard("kraken_dive"));
  waitForTheEnd();
  look("back");
  EXPECT_EQ(text("MAP_CLOCK"), "00:00:00");
  const int gems = money().getGem();
  tap("COLLECT");
  EXPECT_GT(money().getGem(), gems);
  EXPECT_TRUE(find("COMPASS"));
}

TEST_F(ExpeditionWalkTest, TheCatIsLuredNamedTaughtAndRelievedOfItsFinds) {
  // Luring takes two of the five cans and leaves three for feeding. The coins below pay for one
  // skill level and fall short of a new name later.
  pay(E_ITEMS::CAT_FOOD, 5);
  pay(E_ITEMS::COSTUME_COIN, 149 + 20);
  open();
  EXPECT_FALSE(find("CAT_BAR"));
  EXPECT_TRUE(find("CAT")->find(UIReddot::nodeName));
  tap("CAT");
  look("hidden");
  EXPECT_FALSE(find("SKILL_UP")) << "Its skills would shine through the hint";
  tap("CAT_FOOD");
  look("naming");
  tap("FIELD");
  type("M o g");
  tap("CHANGE");
  EXPECT_EQ(cat().getCatName(), "Mog");

  // Six cans are missing, and he has three.
  Node* amounts = find("CAT_FOOD_COUNT")->parent();
  EXPECT_EQ(text("FOOD_AMOUNT"), "3");
  // The amount goes round between 1 and the cans he has: one more than 3 gives 1, one less than 1
  // gives 3, and one less again gives 2. Those 2 of the missing 6 are then fed, which is the 2/6
  // below.
  for (const auto& [step, amount] : {std::pair{1, "1"}, {-1, "3"}, {-1, "2"}}) {
    tap(amounts->children()[step < 0 ? 0 : 1]);
    EXPECT_EQ(text("FOOD_AMOUNT"), amount);
  }
  pass(3 * hour);
  tap("CAT_FOOD");
  EXPECT_TRUE(shows("2/6") && heard("cat_eat"));
  // More than one skill has a SKILL_UP button, so the search starts at the title, climbs to the
  // enclosing NineSlice and looks in its last child. It depends on the order of the panel's
  // children.
  const auto skill = [this](const char* title) {
    return findText(ui::text(title))->ancestor<NineSlice>()->children().back()->find("SKILL_UP");
  };
  tap(skill("t_ui_expedition_cat_skill_title_1"));
  EXPECT_TRUE(shows("LV.1(MAX 20)"));
  run(3);
  look("cat");
  tap(skill("t_ui_expedition_cat_skill_title_2"));
  EXPECT_TRUE(says("t_ui_error_31"));
  confirm();
  tap("HELP");
  look("guide");
  confirm();
  tap("CAT_NAME");
  look("renaming");
  tap("FIELD");
  type("Tibbs");
  tap("CHANGE");
  EXPECT_FALSE(popup<PopupExpeditionCatName>());
  ASSERT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();

  pressBack();
  look("bag");
  EXPECT_NEAR(find<ProgressBar>("CAT_BAR")->percent(), 100 * 3 / 9.0, 0.1);
  EXPECT_FALSE(find("CAT")->find(UIReddot::nodeName));
  tap("CAT");
  tap("REWARD");
  look("finds");
  EXPECT_TRUE(shows("x0"));
  tap("DEX");
  ASSERT_TRUE(popup<PopupTamrinDexDefault>());
  look("book");
  EXPECT_TRUE(find("SYNTHETIC"));
  EXPECT_GE(LootsManager::getInstance()->getLootPieceToGrade(LOOT_COMMON), 10) << "what the cat has brought";
  closePopup();
  closePopup();
  tap("BOOK");
  EXPECT_TRUE(popup<PopupTamrinDexDefault>() && find("SYNTHETIC"));
}

TEST_F(ExpeditionWalkTest, ACatThatCannotGrowAnyMoreSaysSo) {
  // The level is written into the server's data before open(), so the popup meets a cat that is
  // already grown. At 30 the maximum is shown and the feeding button is disabled.
  onServer([](Call& call) {
    constexpr int highest = 30;
    Document& cat = call.document("cat");
    cat["name"] = "Mog";
    cat["levels"][static_cast<int>(E_EXPEDITION_CAT_SKILL::LEVEL)] = highest;
  });
  open();
  tap("CAT");
  look("grown up");
  EXPECT_TRUE(shows(ui::text("t_ui_max")));
  EXPECT_FALSE(find<MenuItem>("CAT_FOOD")->isEnabled());
}

TEST_F(ExpeditionWalkTest, EachStoryComesOnTopOfItsScreen) {
  // The stories are marked as not open yet. Each is then expected at its own step: 71 with the
  // popup, 78 after a ticket is used, 76 with the cat and 77 when it is first fed.
  for (const int story : {71, 76, 77, 78}) StoryManager::getInstance()->setStoryOpen(story, false);
  const auto read = [this](int story) {
    run(1.5f);
    EXPECT_TRUE(StoryManager::getInstance()->isStoryOpen(story));
    ASSERT_TRUE(popup<PopupStoryDownload>()) << story;
    tap(findText("Yes"));
    runUntil([this] { return popup<PopupStory>(); }, 3);
    look("story" + std::to_string(story));
    tap("STORY_NEXT");
    run(0.5f);
    EXPECT_FALSE(popup<PopupStory>()) << story;
  };
  pay(E_ITEMS::CAT_FOOD, 2);
  pay(E_ITEMS::KRAKEN_TICKET, 1);
  open();
  read(71);
  tap("KRAKEN_TICKET");
  tap("USE");
  read(78);
  tap("CAT");
  read(76);
  tap("CAT_FOOD");
  read(77);
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupExpeditionCatName>());
}

TEST_F(ExpeditionWalkTest, NoKrakenIsCalledInTheDaysLastHourFromAWindowOpenedBefore) {
  pay(E_ITEMS::KRAKEN_TICKET, 1);
  open();
  tap("KRAKEN_TICKET");
  ASSERT_TRUE(static_cast<MenuItem*>(find("USE"))->isEnabled());
  // One second into the last hour before the reset, with the window and its enabled button still
  // from before. The tap has to check the time again, keep the window open and take no ticket.
  setTime(manager().getExpeditionResetTime() - hour + 1);
  run(1);
  tap("USE");
  look("last_hour");
  EXPECT_EQ(popup<DelegatePopup>(), popup<PopupKrakenTicket>());
  EXPECT_EQ(manager().getKrakenTicketCount(), 1);
}

TEST_F(ExpeditionWalkTest, TheRowHasADotWhileAnExpeditionIsBack) {
  // Runs for two seconds first so that the row can renew its dot. A lambda can't call itself by
  // name, so the search gets itself as an argument. A dot that is there but hidden counts as none.
  const auto hasDot = [this] {
    run(2.1f);
    const auto inRow = [](const auto& self, const Node* node) -> bool {
      if (node->name() == UIReddot::nodeName) return node->isVisible();
      return std::ranges::any_of(node->children(), [&](const Node* child) { return self(self, child); });
    };
    return inRow(inRow, find("DUNGEON_5")->parent()->parent());
  };
  open();
  search();
  setOff(pet::mole);
  tap("NO_AD");
  EXPECT_FALSE(hasDot());
  waitForTheEnd();
  EXPECT_TRUE(hasDot());
  tap("COLLECT");
  EXPECT_FALSE(hasDot());
}

TEST_F(ExpeditionWalkTest, TwoOpenColumnsOfTheBoardEarnTheirBox) {
  // 329 pays for the ten slots below but not for an eleventh, which is why SLOT_0 ends at the
  // currency popup.
  pay(E_ITEMS::FRIENDSHIP, 329);
  open();
  tap("DRAW");
  look("board");
  // With six slots to a row these are two neighbouring columns over five rows: 2, 8, 14, 20, 26
  // and 3, 9, 15, 21, 27. The box is checked before each tap, so it is still shut with nine of
  // them open.
  for (const int slot : {2, 3, 8, 9, 14, 15, 20, 21, 26, 27}) {
    EXPECT_FALSE(find<MenuItem>("BONUS_1")->isEnabled());
    tap("SLOT_" + std::to_string(slot));
  }
  EXPECT_TRUE(find("JUST_DRAWN") && heard("draw_slot"));
  run(8);
  look("earned");
  tap("BONUS_1");
  run(4);
  look("claimed");
  EXPECT_FALSE(find<MenuItem>("BONUS_1")->isEnabled());
  tap("SLOT_0");
  EXPECT_TRUE(popup<PopupCurrencyDetail>());
  closePopup();
  tap(Vec2(375, 60));
  EXPECT_FALSE(popup<PopupExpeditionDraw>());
}

TEST_F(ExpeditionWalkTest, ARefusalClosesTheBoardAndLeavesNoCover) {
  // The test writes the replies itself, so the server books no draw and 30 points do for all five
  // rounds.
  pay(E_ITEMS::FRIENDSHIP, 30);
  for (const auto& [code, key] : {std::pair{0, "t_ui_error_31"},
                                  {2, "t_ui_draw_msg_1"},
                                  {3, "t_ui_draw_msg_3"},
                                  {8, "t_ui_draw_msg_2"},
                                  {5, "t_ui_error_30"}}) {
    stage().move(E_AREA_MOVE::DRAW);
    run(0.3f);
    tapAndGet("SLOT_0", JsonText::object({{"_result", code}}).text());
    EXPECT_TRUE(says(key)) << code;
    confirm();
    EXPECT_FALSE(popup<PopupExpeditionDraw>() || PopupLoading::isShow());
  }
}

TEST_F(ExpeditionWalkTest, AFailureClosesTheScreen) {
  open();
  search();
  tap("OWN_PET");
  tap("PICK_PET_1");
  tapAndGet("START", R"({"_result":3})");
  EXPECT_TRUE(says("t_ui_expedition_notice_2"));
  confirm();
  EXPECT_FALSE(popup<PopupExpedition>());

  pay(E_ITEMS::KRAKEN_TICKET, 1);
  open();
  // An empty reply counts as a failure. For the cat it only keeps the cat's popup away, and the
  // walk goes on in the expedition popup; for a ticket it closes the ticket window and the
  // expedition popup as well.
  tapAndGet("CAT", "");
  confirm();
  EXPECT_FALSE(popup<PopupExpeditionCat>());
  tap("KRAKEN_TICKET");
  tapAndGet("USE", "");
  EXPECT_TRUE(says("t_ui_error_30"));
  EXPECT_FALSE(popup<PopupExpedition>() || popup<PopupKrakenTicket>());
}

}  // namespace
