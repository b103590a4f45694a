/*
 * Tests how stories are unlocked, downloaded and read. showStory() opens the viewer if the pages
 * are on the device and otherwise offers a download, one story after the other, and reports
 * through a callback when the player can go on. Some tests use the real game data, others a table
 * with a single story; downloads are either served automatically or answered step by step through
 * http, to reach the states in between.
 */
#include "game/story/StoryManager.h"

#include "engine/files/Files.h"
#include "engine/nodes/Sprite.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "game/ui/popups/ShowPopup.h"
#include "tests/support/GameTest.h"

namespace {

using testing::ElementsAre;
using testing::EndsWith;
using testing::Not;

constexpr E_PLACE normal = E_PLACE::NORMAL;

class StoryTest : public GameTest {
 protected:
  static StoryManager& stories() { return *StoryManager::getInstance(); }
  static UserInfo& user() { return *UserInfo::getInstance(); }

  // The only story is number 2.
  void setStory(const std::string& fileName, int pages, const std::string& languages = "en") {
    setTable(E_TABLE::STORY,
             SafeFormat::fill(R"([{"idx":2,"file_name":"%s","file_count":%d,"file_language":"%s"}])",
                              fileName, pages, languages));
    // The manager keeps its own rows, so the new table has no effect until it is loaded.
    stories().setLoad();
  }
  // Works for files that are already there too. The callback writes to a local variable, so the
  // download has to end before this returns; the limit of 1000 frames turns a hanging one into a
  // failure.
  void fetch(int idx) {
    bool hasEnded = false;
    stories().download(idx, nullptr, nullptr, nullptr, [&] { hasEnded = true; });
    for (int frame = 0; frame < 1000 && !hasEnded; ++frame) step();
    ASSERT_TRUE(hasEnded);
  }
  void tap(const std::string& name) {
    press(name);
    run(0.15f);
  }
  std::string page() const { return find<Sprite>("STORY_PICTURE")->picture(); }
  // Turns pages until the viewer has closed, and counts them.
  int readAll() {
    // STORY_NEXT disappears with the viewer. The result is 0 if none is open, and the limit of 20
    // stops a viewer that never closes.
    int pages = 0;
    for (; find("STORY_NEXT") && pages < 20; ++pages) tap("STORY_NEXT");
    return pages;
  }
  bool isPromptOpen() const { return UtilsScene::findChild<PopupStoryDownload>(); }
};

// --- What is open

TEST_F(StoryTest, ProgressUnlocksStoriesForTheArchive) {
  readyToPlay();
  // Taken from the game's data, so the case of story 21 follows the artifact's real top level.
  const int topLevel = GameData::getInstance()->GetArtifactInfo(12)->levelMax;
  // The inner lambda copies the place, because it runs long after this parameter is gone.
  const auto floor = [](E_PLACE place) { return [=](int value) { user().setHighFloor(place, value); }; };
  const auto artifact = [](int idx) {
    return [=](int value) { user().setArtifactLevel(normal, idx, value, false); };
  };
  const struct {
    int story, needed;
    std::function<void(int)> set;
  } cases[] = {{2, 101, floor(normal)},
               {37, 1001, floor(E_PLACE::DEVIL)},
               {10, 25, artifact(1)},
               {9, 50, artifact(4)},
               {21, topLevel, artifact(12)},
               {59, 1, [](int value) { user().setQuestLevel(normal, 7, value, false); }}};
  // Tests both sides of each border. For story 2, a high floor of 100 is refused and 101 accepted,
  // so floor 100 must have been passed.
  for (const auto& c : cases) {
    c.set(c.needed - 1);
    EXPECT_FALSE(stories().isStoryOpenException(c.story)) << c.story;
    c.set(c.needed);
    EXPECT_TRUE(stories().isStoryOpenException(c.story)) << c.story;
    // Progress makes the story available but doesn't mark it as opened. That takes setStoryOpen(),
    // which also reveals the name below.
    EXPECT_FALSE(stories().isStoryOpen(c.story));
  }
  EXPECT_EQ(stories().getStory(33)->getTextName(), "???");
  stories().setStoryOpen(33, true);
  EXPECT_EQ(stories().getStory(33)->getTextName(), "Nothing to Wear");
}

TEST_F(StoryTest, TheCloudTextChangesOnlyTheStoriesThatItNames) {
  setTable(E_TABLE::STORY, R"([{"idx":1},{"idx":4,"version":"999.0.0"}])");
  // The place in the text is the story's number, and numbers without a row keep theirs. The empty
  // text changes nothing. The last sets the first value to 0, leaves a 1 where it says 7 and
  // doesn't reach the fourth.
  stories().setCloudStory("1,1,0,1");
  stories().setCloudStory("");
  stories().setCloudStory("0,7");
  EXPECT_EQ(stories().getCloudStory(), "0,1,0,1");
  // A broken table leaves the rows.
  setTable(E_TABLE::STORY, "[{");
  stories().setLoad();
  EXPECT_EQ(stories().getStoryAll().size(), 2u);
}

// --- The viewer

TEST_F(StoryTest, TheFirstStoryShipsAndShowsOnce) {
  useGamePackage();
  int finished = 0;
  stories().showStory(1, [&] { ++finished; });
  picture("first");
  // On the first page this does nothing, so the next tap leads to page 2.
  tap("STORY_BACK");
  tap("STORY_NEXT");
  EXPECT_THAT(page(), EndsWith("found_2.jpg"));
  picture("second");
  tap("STORY_BACK");
  EXPECT_EQ(finished, 0);
  // The reader is back on page 1 of 4. Three taps turn pages and the fourth closes the viewer,
  // which is when the callback runs.
  EXPECT_EQ(readAll(), 4);
  EXPECT_EQ(finished, 1);
  stories().showStory(1);
  EXPECT_EQ(readAll(), 0);
}

TEST_F(StoryTest, QuickClicksOnWhatHasOpenedItDoNotTurnItsFirstPage) {
  useGamePackage();
  const Vec2 mouse{300, 600};
  // This click comes before the story, like one on the button that opened it. The further ones
  // follow at 0.14 seconds, 0.7 in all, and none may turn the page.
  Input::press(mouse);
  Input::release(mouse);
  stories().showStory(1);
  for (int further = 0; further < 5; ++further) {
    run(0.14f);
    pressAgain(mouse);
  }
  EXPECT_THAT(page(), EndsWith("found_1.jpg"));
}

TEST_F(StoryTest, StoriesThatOpenTogetherAreReadInTheirOrder) {
  useGamePackage();
  stories().showStory(1);
  stories().showStory(2);
  stories().showStory(5);
  // Story 5 isn't on the device, but its offer has to wait until the two before it are closed.
  EXPECT_FALSE(isPromptOpen());
  EXPECT_THAT(page(), EndsWith("found_1.jpg"));
  UtilsScene::findChild<PopupStory>()->backkey();
  step();
  EXPECT_THAT(page(), Not(EndsWith("found_1.jpg")));
  UtilsScene::findChild<PopupStory>()->backkey();
  step();
  EXPECT_TRUE(isPromptOpen());
}

TEST_F(StoryTest, NobodyWaitsForAStoryThatIsLeftOrCannotBeShown) {
  useGamePackage();
  int finished = 0;
  stories().showStory(1, [&] { ++finished; });
  UtilsScene::findChild<PopupStory>()->backkey();
  stories().showStory(999, [&] { ++finished; });
  EXPECT_FALSE(isPromptOpen());
  stories().showStory(5, [&] { ++finished; });
  // The callback ran three times: for a story left early, for a number that doesn't exist, and for
  // one still to be downloaded, without waiting for an answer to its offer.
  EXPECT_EQ(finished, 3);
}

TEST_F(StoryTest, WordsFallBackToEnglishAndOnlyJapaneseOnesMirrorThePage) {
  TextManager::getInstance()->setLang("jp");
  // Each pair holds the languages of a story and the one that is used: the player's own, else
  // English, else Korean, even if the table doesn't list it.
  for (const auto& [languages, used] :
       std::map<std::string, std::string>{{"ko,en,jp", "jp"}, {"ko,en", "en"}, {"fr", "ko"}}) {
    setStory("a_", 1, languages);
    showPopup<PopupStory>(2);
    EXPECT_EQ(find<Sprite>("STORY_TEXT")->picture(), "Assets/story/text_" + used + "/a_1.png");
    EXPECT_EQ(find("STORY_PICTURE")->isFlippedX(), used == "jp");
    closePopup();
  }
}

TEST_F(StoryTest, SomeLastPagesHaveToBeEarned) {
  readyToPlay();
  const auto pagesOf = [&](int idx) {
    fetch(idx);
    showPopup<PopupStory>(idx);
    return readAll();
  };
  for (const auto& [idx, skin] : std::map<int, int>{{58, 1}, {68, 3}}) {
    // Seven of the eight pets aren't enough. The eighth, added below, brings the second page.
    for (E_PET pet = 1; pet < 8; ++pet) user().setPetSkinBuy(pet, skin, true);
    EXPECT_EQ(pagesOf(idx), 1);
    user().setPetSkinBuy(8, skin, true);
    EXPECT_EQ(pagesOf(idx), 2);
  }
  EXPECT_EQ(pagesOf(66), 1);
  // This single costume adds two pages, from 1 to 3.
  CostumeManager::getInstance()->setExist(CostumeManager::JEWEL, 18, 1);
  EXPECT_EQ(pagesOf(66), 3);
}

TEST_F(StoryTest, PetsWithASecondSkinComeIntoThePhotoOneByOne) {
  readyToPlay();
  fetch(67);
  stories().setStoryOpen(67, true);
  for (const E_PET pet : {2, 5}) user().setPetSkinBuy(pet, 2, true);
  stories().showStory(67);
  const auto& pets = find("STORY_TEXT")->children();
  ASSERT_EQ(pets.size(), 2u);
  // The pets follow each other at about a second: the first is nearly opaque while the second is
  // still invisible.
  run(0.95f);
  EXPECT_GT(pets[0]->opacity(), 200);
  EXPECT_EQ(pets[1]->opacity(), 0);
  run(1);
  EXPECT_EQ(pets[1]->opacity(), 255);
}

TEST_F(StoryTest, TheLateWordsBelongToTheirPageAlone) {
  readyToPlay();
  fetch(50);
  stories().showStory(50);
  for (int turn = 0; turn < 6; ++turn) tap("STORY_NEXT");
  // The node is kept from page to page, so this pointer still holds after STORY_BACK; only the
  // late words below it are removed.
  const Node* words = find("STORY_TEXT");
  run(2);
  EXPECT_LT(words->opacity(), 255);
  EXPECT_EQ(words->children()[0]->opacity(), 0);
  run(3);
  EXPECT_EQ(words->children()[0]->opacity(), 255);
  picture("late");
  tap("STORY_BACK");
  EXPECT_TRUE(words->children().empty());
}

// --- Downloads

TEST_F(StoryTest, TheServerHasEveryPageAndEveryStoryItsTexts) {
  readyToPlay();
  ASSERT_EQ(stories().getStoryAll().size(), 79u);
  // Those that a new player meets in his first hours, and the welcome back.
  const std::set<int> shipped = {1, 2, 3, 4, 7, 8, 9, 10, 34, 35, 44, 51, 52, 53, 59, 60, 61, 62, 63, 64, 79};
  for (const InfoStory* story : stories().getStoryAll()) {
    // Tests both directions: a listed story that isn't in the package fails, and so does an
    // unlisted one that is.
    EXPECT_EQ(stories().isStoryFile(story->getIdx()), shipped.contains(story->getIdx())) << story->getIdx();
    EXPECT_TRUE(Files::exists(story->getFileNameIcon()));
    EXPECT_NE(story->getTextName(), "");
    EXPECT_NE(story->getTextCondition(), "");
    // The table counts all the pages that the script has.
    std::string beyond = story->getFileNameImage()[0];
    // Exchanges the digit before the file ending for the number after the last page: with 4 pages,
    // "found_1.jpg" becomes "found_5.jpg", which must not exist.
    beyond.replace(beyond.size() - 5, 1, std::to_string(story->getFileCount() + 1));
    EXPECT_FALSE(Files::exists(beyond) || Files::exists("images/" + beyond)) << beyond;
  }
  // The number 0 stands for all stories together, so afterwards no file may be missing.
  fetch(0);
  EXPECT_EQ(stories().getStoryDonwnloadFileCount(0), 0);
  EXPECT_FALSE(PopupLoadingLock::isShow());
}

TEST_F(StoryTest, AnOfferThatIsLeftAloneClosesByItself) {
  useGamePackage();
  stories().showStory(5);
  EXPECT_TRUE(shows("No(6)"));
  EXPECT_TRUE(shows("(0/2)"));
  run(6.5f);
  EXPECT_TRUE(shows("No(0)"));
  picture("offer");
  run(1);
  EXPECT_FALSE(isPromptOpen());
  // Letting the offer run out closes the prompt, but the story still counts as opened.
  EXPECT_TRUE(stories().isStoryOpen(5));
}

TEST_F(StoryTest, AfterAFailureOnlyWhatIsMissingIsFetchedAgain) {
  useGamePackage();
  stories().showStory(5);
  pressText("Yes");
  EXPECT_EQ(http.last().url, "http://localhost/images/Assets/story/image/princess_1.jpg");
  http.progress(0, 30, 120);
  EXPECT_TRUE(shows("25%"));
  // A total of 0 means that the size is unknown; it must show as 0% and not be divided by.
  http.progress(0, 60, 0);
  EXPECT_TRUE(shows("0%"));
  // Neither its countdown nor its buttons disturb the download.
  run(8);
  pressText("No(6)");
  run(0.15f);
  pressText("Yes");
  EXPECT_EQ(http.requests.size(), 1u);

  http.fail();
  step();
  // The picture has failed and its text arrives, so one of two files is done.
  http.answer(Files::read("images/Assets/story/text_en/princess_1.png"));
  run(0.5f);
  EXPECT_EQ(text("DOWNLOAD_COUNT"), "(1/2)");
  pressText("OK");
  run(0.15f);
  picture("failed");

  useServer();
  pressText("Yes");
  run(0.15f);
  // Two requests from the first try and one for the picture that failed; the text isn't fetched
  // again.
  EXPECT_EQ(http.requests.size(), 3u);
  EXPECT_FALSE(isPromptOpen());
  EXPECT_FALSE(PopupLoadingLock::isShow());
  EXPECT_EQ(readAll(), 1);
}

TEST_F(StoryTest, ASecondOfferWaitsForTheDownloadOfTheFirst) {
  useGamePackage();
  stories().showStory(5);
  pressText("Yes");
  run(0.15f);
  stories().showStory(6);
  // While the first download runs, this press starts no second one. The offer stays open and is
  // accepted again after the first story has been read.
  pressText("Yes");
  ASSERT_EQ(http.requests.size(), 1u);

  useServer();
  // The request made before useServer() still has to be answered by hand; those after it are
  // served.
  http.answer(Files::read("images/Assets/story/image/princess_1.jpg"));
  run(0.15f);
  EXPECT_EQ(readAll(), 1);
  pressText("Yes");
  run(0.15f);
  EXPECT_GE(readAll(), 1);
  EXPECT_FALSE(isPromptOpen());
}

TEST_F(StoryTest, ADownloadThatIsNoPictureIsStillMissing) {
  useGamePackage();
  stories().download(5, nullptr, nullptr, nullptr, nullptr);
  for (int file = 0; file < 2; ++file) {
    // The request itself succeeds, but what arrives is a web page. Both files must go on counting
    // as missing, and the lock over the screen must still be lifted.
    http.answer("<html>Please log in to use this network</html>");
    step();
  }
  EXPECT_EQ(stories().getStoryDonwnloadFileCount(5), 2);
  EXPECT_FALSE(PopupLoadingLock::isShow());
}

TEST_F(StoryTest, AFileNameThatClimbsOutIsRefused) {
  setStory("../../../Download/", 1);
  std::vector<std::pair<int, int>> counts;
  bool hasEnded = false;
  stories().download(
      2, nullptr, nullptr, [&](int done, int failed) { counts.emplace_back(done, failed); },
      [&] { hasEnded = true; });
  // Picture and text are refused one after the other before a request is sent. Both count as
  // failed, and the end is still reported, so a caller never waits in vain.
  EXPECT_THAT(counts, ElementsAre(std::pair(0, 1), std::pair(0, 2)));
  EXPECT_TRUE(hasEnded);
  EXPECT_TRUE(http.requests.empty());
}

TEST_F(StoryTest, ADownloadEndsWithItsManager) {
  useGamePackage();
  stories().showStory(5);
  pressText("Yes");
  StoryManager::destroyInstance();
  step();
  // The manager must take its running request along, or the answer would call back into an object
  // that no longer exists.
  EXPECT_EQ(http.open(), 0u);
}

}  // namespace
