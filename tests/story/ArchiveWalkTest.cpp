/*
 * Walks through the story archive from the stage's menu, reading comics and replaying talks.
 * openArchive() settles which stories are open before the stage is entered; after that the tests
 * press captions and check what opens, what stays locked and where the list is scrolled to.
 */
#include "game/story/DialogManager.h"
#include "game/story/PopupDialog.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownloadList.h"
#include "game/story/PopupStoryListDefault.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/MenuPopup.h"
#include "game/ui/lists/CListView.h"
#include "tests/support/StageTest.h"

namespace {

class ArchiveWalkTest : public StageTest {
 protected:
  // As a player who has read nothing but the stories of the first floors.
  void openArchive() {
    beVeteran();
    // Writes the state of each story from 3 to 79, so only 5 and 44 of them are open, whatever
    // beVeteran() has unlocked.
    for (int idx = 3; idx <= 79; ++idx) StoryManager::getInstance()->setStoryOpen(idx, idx == 5 || idx == 44);
    enterStage();
    openFromMenu(MenuPopup::STORY);
    ASSERT_TRUE(popup<PopupStoryListDefault>());
  }
  void tapText(const std::string& text) {
    pressText(text);
    run(0.5f);
  }
};

TEST_F(ArchiveWalkTest, ComicsAreDownloadedAndRead) {
  openArchive();
  picture("fresh");
  tapText("Rescued");
  picture("offer");
  tapText("Yes");
  ASSERT_TRUE(popup<PopupStory>());
  tap("STORY_NEXT");

  // A locked one can be fetched, but not read.
  tapText("Indoor Woods");
  tapText("Yes");
  tapText("Indoor Woods");
  EXPECT_FALSE(popup<PopupStory>() || popup<PopupStoryDownloadList>());

  drag({375, 300}, {375, 800});
  run(3);
  const auto* list = find<CListView>("CListView");
  const Vec2 offset = list->getContainerOffset();
  // Makes sure that the drag has moved the list away from its start; otherwise keeping the
  // position would prove nothing.
  EXPECT_NE(offset, list->minContainerOffset());
  tapText("ALL");
  tapText("Yes");
  runUntil([&] { return !popup<PopupStoryDownloadList>(); });
  EXPECT_FALSE(popup<PopupStory>());
  // Downloading must not throw the reader back to the start, whereas the change of tab below does
  // begin there.
  EXPECT_NEAR(list->getContainerOffset().y, offset.y, 0.5f);

  tapText("Devil domain");
  EXPECT_TRUE(shows("Clear devil\nfloor 1000"));
  EXPECT_EQ(list->getContainerOffset(), list->minContainerOffset());
  picture("devil");
  tapText("Events");
  picture("events");
  tapText("Midwinter");
  EXPECT_TRUE(popup<PopupStory>());
}

TEST_F(ArchiveWalkTest, DialogsAreReplayedWithoutCountingAsSeen) {
  openArchive();
  tapText("Devil domain");
  tapText("Talks");
  tapText("The Top Floor");
  EXPECT_FALSE(popup<PopupDialog>());
  picture("locked");
  tapText("Side");
  EXPECT_TRUE(shows("Gran in Orbit"));
  tapText("Events");
  picture("events");
  tapText("First Place");
  EXPECT_TRUE(popup<PopupDialog>());
  tapText("SKIP");
  // The replay was really opened and skipped, yet the dialog still counts as unseen.
  EXPECT_EQ(DialogManager::getInstance()->isViewDialog("EVENT_RACE_1ST_ENDING"), 0);

  tapText("Comics");
  EXPECT_TRUE(shows("Down Is Up"));
  tap("CLOSE");
  EXPECT_FALSE(popup<PopupStoryListDefault>());
}

}  // namespace
