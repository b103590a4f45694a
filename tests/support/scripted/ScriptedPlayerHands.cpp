/*
 * Turns the player's wishes into input: it finds buttons on the topmost popup, rolls lists,
 * touches, and closes windows. Most steps go through touchAndWait(), which scrolls the button into
 * view, touches it, then waits until spinners and toasts are gone and interruptions are answered.
 * These helpers let time go by through pass(), frame by frame. After a failure many of them return
 * at once, so one missed button doesn't lead to a row of stray presses.
 */
#include "engine/app/Jobs.h"
#include "engine/scroll/ScrollView.h"
#include "engine/scroll/TableViewCell.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupToastItems.h"
#include "game/ui/popups/DelegatePopup.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupLoadingLock.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

DelegatePopup* ScriptedPlayer::topPopup() {
  DelegatePopup* top = nullptr;
  for (Node* child : Scenes::running()->children()) {
    auto* popup = dynamic_cast<DelegatePopup*>(child);
    // At equal height the later child wins: with z of 10, 20 and 20 it is the third.
    if (popup && (!top || popup->z() >= top->z())) top = popup;
  }
  return top;
}

bool ScriptedPlayer::isIn(UtilsScene::eType scene) {
  const Scene* running = Scenes::running();
  // During a fade he is in no scene yet, so waiting for a scene also waits for the fade to end.
  return running && !Scenes::isFading() && running->tag() == scene;
}

std::vector<Node*> ScriptedPlayer::buttonsCalled(const std::string& beginning) {
  return topPopup() ? buttonsBelow(topPopup(), beginning) : std::vector<Node*>();
}

Node* ScriptedPlayer::scrollToButton(const std::string& beginning, const std::string& caption,
                                     const std::string& goal) {
  // The buttons are collected again after each roll, as the list may have changed its rows. An
  // offset that stays the same means the end of the list, and null is returned.
  while (!buttonsCalled(beginning).empty()) {
    for (Node* button : buttonsCalled(beginning)) {
      if (goal.empty() ? says(button, caption) : speaksOf(goal, button->ancestor<TableViewCell>()))
        return button;
    }
    const ScrollView* list = buttonsCalled(beginning).front()->ancestor<ScrollView>();
    const float before = list->offset().y;
    Input::roll(middleOf(list), list->height() / 2);
    if (list->offset().y == before) break;
  }
  return nullptr;
}

Node* ScriptedPlayer::scrollToRow(const std::string& name) {
  constexpr int mostRolls = 40;
  const Node* list = topPopup() ? listOn(topPopup()) : nullptr;
  if (!list || HasFailure()) return nullptr;
  // Looks first, then rolls. In a list 600 high without the row, the first roll is -24000, back to
  // the top, and later ones go 300 down; once the row exists, its own depth is rolled. Null after
  // 40 turns, which touchAndWait() reports as a missing button.
  for (int rolls = 0; rolls < mostRolls; ++rolls) {
    Node* row = findBelow(list, name);
    if (row && isInView(row)) return row;
    // Most lists have only the rows that are in sight, so he begins at the top.
    Input::roll(middleOf(list), row ? depthOf(row) : list->height() * (rolls == 0 ? -mostRolls : 0.5f));
    pass(frame);
  }
  return nullptr;
}

void ScriptedPlayer::scrollTo(Node* row) {
  if (isInView(row)) return;
  answerInterruptions();
  Input::roll(middleOf(listAround(row)), depthOf(row));
  EXPECT_TRUE(isInView(row)) << "The wheel doesn't bring him to " << row->name();
  pass(frame);
}

void ScriptedPlayer::pass(float seconds) {
  // Only whole frames are played, so the time is rounded up to the next frame.
  for (float passed = 0; passed < seconds; passed += frame) {
    Jobs::wait();
    step(frame);
    _played += frame;
  }
  // The fake's sounds never end by themselves, and each frame asks for all that are left.
  for (; _soundsHeard < audio.plays.size(); ++_soundsHeard) {
    // _soundsHeard stays behind the last sound handled, so each is ended once; loops play on.
    FakeAudio::Play& sound = audio.plays[_soundsHeard];
    sound.alive = sound.alive && sound.loop;
  }
}

void ScriptedPlayer::touch(Node* button) {
  // A letter that flies by would take the touch.
  while (find("RANDOM_BOX") && find("RANDOM_BOX")->covers(middleOf(button))) pass(frame);
  answerInterruptions();
  press(button);
  pass(frame);
}

void ScriptedPlayer::touch(const std::string& name) {
  if (HasFailure()) return;
  Node* button = find(name);
  ASSERT_TRUE(button && button->isShown()) << "He sees no " << name;
  touch(button);
}

void ScriptedPlayer::touchAndWait(Node* button) {
  if (HasFailure()) return;
  // Null is allowed here, so results of find(), findBelow() and scrollToRow() can be passed on
  // unchecked.
  ASSERT_TRUE(button && button->isShown())
      << "He misses a button in " << testing::PrintToString(textsOn(scene()));
  if (listAround(button)) scrollTo(button);
  touch(button);
  waitForScreen();
}

void ScriptedPlayer::waitForScreen() {
  constexpr int mostFrames = 60;
  const auto isCovered = [this] {
    return PopupLoading::isShow() || PopupLoadingLock::isShow() || scene()->find(PopupToastItems::toastTag);
  };
  // Counted across all rounds: spinners and toasts share 60 frames, however many interruptions
  // come between them.
  int frames = 0;
  // What he answers may bring a spinner of its own.
  do {
    for (; isCovered(); pass(frame)) ASSERT_LT(frames++, mostFrames) << "A spinner or a toast doesn't go";
    answerInterruptions();
  } while (isCovered());
}

void ScriptedPlayer::touchAndWait(const std::string& name) {
  // Adds the name to failure messages, which the overload for nodes can't know.
  SCOPED_TRACE(name);
  touchAndWait(find(name));
}

void ScriptedPlayer::touchInTurn(std::initializer_list<const char*> names) {
  for (const char* name : names) touchAndWait(name);
}

void ScriptedPlayer::answer(const std::string& key) {
  answerInterruptions();
  // A question that isn't asked is no failure, so callers may answer on suspicion.
  if (Node* button = findText(ui::text(key))) touchAndWait(button);
}

void ScriptedPlayer::backTo(const DelegatePopup* screen) {
  constexpr int mostPopups = 5;
  answerInterruptions();
  for (int closed = 0; topPopup() != screen && !HasFailure(); ++closed) {
    ASSERT_TRUE(topPopup()) << "His screen has closed";
    ASSERT_LT(closed, mostPopups) << "He can't close " << testing::PrintToString(textsOn(topPopup()));
    // The guild's windows don't listen to the key.
    const RefPtr<DelegatePopup> popup = topPopup();
    pressBack();
    pass(frame);
    // The reference held above keeps the address from being used again, so an equal pointer means
    // that the key has closed nothing.
    if (Node* close = topPopup() == popup.get() ? findBelow(popup, "CLOSE") : nullptr) touchAndWait(close);
    answerInterruptions();
  }
}

void ScriptedPlayer::enterDungeon(E_DUNGEON dungeon) {
  const std::string row = numbered("DUNGEON_", static_cast<int>(dungeon));
  answerInterruptions();
  if (!find(row) || !find(row)->isShown()) touch("DUNGEON_INPUT");
  touchAndWait(row);
}
