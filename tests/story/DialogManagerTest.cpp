/*
 * Runs dialogs from small tables made for the purpose, and at the end from the real game data.
 * DialogManager decides by name whether a dialog may open and remembers that it was seen;
 * PopupDialog then takes it through steps, lines and motions as touches arrive. The tables have to
 * be set before a dialog is shown, and the dialog texts loaded after them.
 */
#include "game/story/DialogManager.h"

#include "game/core/SafeFormat.h"
#include "game/core/TextManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "game/story/PopupDialog.h"
#include "game/story/UIDialogueText.h"
#include "tests/support/GameTest.h"

namespace {

class DialogTest : public GameTest {
 protected:
  static DialogManager& dialogs() { return *DialogManager::getInstance(); }

  // Three dialogs, of which the first has two steps that end with the given motion.
  void setDialogs(const std::string& endMotion = "SLIDE_LEFT_OUT") {
    addPicture("actor.png", 100, 100);
    setTable(E_TABLE::DIALOG_ACTOR, R"([{"id":1,"image_path":"actor.png"}])");
    setTable(E_TABLE::DIALOG_LIST, R"([
      {"idx":1,"scene_name":"ONCE","condition_type":"NORMAL_FLOOR","condition_params":100},
      {"idx":2,"scene_name":"AGAIN","is_repeat":1},
      {"idx":3,"scene_name":"TOWN","condition_type":"TOWN_SATELLITE_OPEN"}])");
    // speaker_text is JSON inside a JSON string, hence the escaped quotes. ONCE has the lines a
    // and b in its first step and c in its second. TOWN is in the list above but has no row here.
    setTable(E_TABLE::DIALOG_SCRIPT, SafeFormat::fill(R"([
      {"scene_name":"ONCE","scene_idx":1,"speaker_id":1,"speaker_position":"LEFT","speaker_motion_type_end":"%s",
       "speaker_text":"[{\"key\":\"a\"},{\"key\":\"b\"}]",
       "listener_id":1,"listener_position":"RIGHT","listener_motion_type_end":"SHAKE"},
      {"scene_name":"ONCE","scene_idx":2,"speaker_id":1,"speaker_position":"RIGHT","speaker_motion_type_end":"%s",
       "speaker_text":"[{\"key\":\"c\"}]"},
      {"scene_name":"AGAIN","scene_idx":1,"speaker_text":"[{\"key\":\"a\"}]"}])",
                                                      endMotion, endMotion));
    setTable(E_TABLE::LANGUAGE_DIALOG, R"([{"key":"a","text_en":"The first line"},
      {"key":"b","text_en":"The second line"},{"key":"c","text_en":"The last line"}])");
    // Reads the language table set just above; without it the keys a, b and c would have no text.
    TextManager::getInstance()->dialogTextInit();
  }
  void touch() { press(Vec2(375, 800)); }
  bool isPlaying() const { return UtilsScene::findChild<PopupDialog>(); }
};

TEST_F(DialogTest, ADialogPlaysOnceUnlessItRepeats) {
  setDialogs();
  // Skips what it has opened, so that the next call starts without a dialog on the screen.
  // Skipping counts as seen, which is why ONCE plays a single time.
  const auto plays = [&](const std::string& name) {
    dialogs().showDialog(name);
    const bool played = isPlaying();
    if (played) pressText("SKIP");
    return played;
  };
  EXPECT_EQ(dialogs().isViewDialog("ONCE"), 0);
  EXPECT_TRUE(plays("ONCE"));
  EXPECT_FALSE(plays("ONCE"));
  EXPECT_EQ(dialogs().isViewDialog("ONCE"), 1);
  EXPECT_TRUE(plays("AGAIN"));
  EXPECT_TRUE(plays("AGAIN"));
  EXPECT_FALSE(plays("UNKNOWN"));
  // The answer has three values: 0 for unseen, 1 for seen and 2 for a name that isn't in the list.
  EXPECT_EQ(dialogs().isViewDialog("UNKNOWN"), 2);
  // It has no steps.
  EXPECT_FALSE(plays("TOWN"));
}

TEST_F(DialogTest, ProgressOrTheCloudOpensADialog) {
  setDialogs();
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 100);
  // The condition names floor 100, but a high floor of 100 isn't enough; 101 is. Number 4 has no
  // row and must simply be refused.
  for (const int idx : {1, 2, 3, 4}) EXPECT_FALSE(dialogs().isDialogOpenException(idx));
  UserInfo::getInstance()->setHighFloor(E_PLACE::NORMAL, 101);
  TownManager::getInstance()->setSatelliteTutorial(1);
  // The place in the text is the dialog's number, so this opens the second one, which has no
  // condition of its own.
  dialogs().setCloud("0,1");
  for (const int idx : {1, 2, 3}) EXPECT_TRUE(dialogs().isDialogOpenException(idx));

  // The fourth value has no dialog and is dropped, giving 1,0,1. The shorter text then changes the
  // first alone: 0,0,1. The broken table must not wipe these rows.
  dialogs().setCloud("1,0,1,1");
  dialogs().setCloud("0");
  setTable(E_TABLE::DIALOG_LIST, "[{");
  dialogs().setLoadAll();
  EXPECT_EQ(dialogs().getCloud(), "0,0,1");
}

TEST_F(DialogTest, TouchesCompleteLinesAndTheMotionsLeadOn) {
  setDialogs();
  dialogs().showDialog("ONCE");
  run(0.11f);
  EXPECT_FALSE(shows("NEXT"));
  // The first touch only completes the line being typed. NEXT appears a little later, and the
  // touch after it leads on.
  touch();
  EXPECT_TRUE(shows("The first line"));
  run(0.11f);
  EXPECT_TRUE(shows("NEXT"));
  press("DIALOGUE_TEXT");
  run(1);
  EXPECT_TRUE(shows("The second line"));

  // The listener shakes for longer than the speaker slides.
  touch();
  run(0.4f);
  // The speaker is already out on the left, but the step waits for the slower of the two motions.
  EXPECT_FALSE(shows("NEXT"));
  EXPECT_LT(find("SPEAKER")->boundingBox().right(), 1);
  run(1);
  EXPECT_TRUE(shows("The last line"));
  // The second step has no listener, so the old one must be gone, and its speaker stands on the
  // right, turned round.
  EXPECT_FALSE(find("LISTNER"));
  EXPECT_TRUE(find("SPEAKER")->isFlippedX());
  touch();
  run(0.4f);
  EXPECT_FALSE(isPlaying());
}

TEST_F(DialogTest, WithoutAnEndMotionATouchLeadsOn) {
  setDialogs("");
  dialogs().showDialog("ONCE");
  // Four hasty touches get no further than the second line; they must not carry the reader past it
  // unread.
  for (int touches = 0; touches < 4; ++touches) touch();
  run(1);
  EXPECT_TRUE(shows("The second line"));
  touch();
  run(1);
  EXPECT_TRUE(shows("The last line"));
  touch();
  touch();
  run(0.11f);
  EXPECT_TRUE(shows("NEXT"));
  // No run() follows: without an end motion the dialog closes with the touch itself.
  touch();
  EXPECT_FALSE(isPlaying());
}

TEST_F(DialogTest, LettersOfEveryLengthAreTypedWhole) {
  auto* box = UIDialogueText::create({400, 200}, {0, 0});
  scene()->add(box);
  // The letters take 1, 2, 3 and 4 bytes in UTF-8. If the typing cut one apart, the broken text
  // would turn up in the list as an extra entry.
  box->setListText({"aé한🐤", "b"});
  box->startDialogue();
  std::vector<std::string> seen = {""};
  for (int frame = 0; frame < 20; ++frame) {
    step();
    if (text("DIALOGUE_TEXT") != seen.back()) seen.push_back(text("DIALOGUE_TEXT"));
  }
  EXPECT_THAT(seen, testing::ElementsAre("", "a", "aé", "aé한", "aé한🐤"));
  // The second text is still to come, so the box isn't at its end although the first is complete.
  EXPECT_FALSE(box->isEnd());
  for (int touches = 0; touches < 3; ++touches) press(box);
  EXPECT_TRUE(box->isEnd());
}

TEST_F(DialogTest, EveryDialogOfTheGamePlaysToItsEnd) {
  useGamePackage();
  for (const char* name : {"STORY_MAIN_FLOOR_20000", "TAMRIN_TOWN_EXPANSION", "EVENT_RACE_OPENNING",
                           "EVENT_RACE_EP01", "EVENT_RACE_1ST_ENDING"}) {
    dialogs().showDialog(name);
    ASSERT_TRUE(isPlaying()) << name;
    // One touch a line is enough for a patient reader.
    for (const InfoDialogScene* step : dialogs().getInfoDialog(name)->getListScene()) {
      for (const std::string& line : step->getListText()) {
        // Allows up to six seconds for a line to be typed and NEXT to appear, and goes on as soon
        // as both are there.
        for (int tenth = 0; tenth < 60 && !(shows(line) && shows("NEXT")); ++tenth) run(0.1f);
        EXPECT_TRUE(shows(line)) << line;
        EXPECT_TRUE(find("SPEAKER"));
        if (step->getSceneIdx() == 4) picture(name);
        touch();
      }
    }
    run(0.5f);
    EXPECT_FALSE(isPlaying()) << name;
  }
}

}  // namespace
