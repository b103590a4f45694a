#include <gmock/gmock.h>

#include "engine/app/Jobs.h"
#include "engine/base/Clock.h"
#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Particles.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/MenuItem.h"
#include "engine/widgets/TextView.h"
#include "game/player/UserInfo.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/ui/MenuCatcher.h"
#include "game/ui/hud/PopupScreenLock.h"
#include "game/ui/popups/WaitingCover.h"
#include "tests/support/Eyes.h"
#include "tests/support/RichPlayer.h"

namespace {

using eyes::topScreen;

// What each node below a screen looks like, by its way from there.
using Looks = std::map<std::string, std::string>;

std::string pictureOf(const Node* node) {
  if (const auto* sprite = dynamic_cast<const Sprite*>(node)) return sprite->picture();
  if (const auto* box = dynamic_cast<const NineSlice*>(node)) return box->picture();
  if (const auto* button = dynamic_cast<const Button*>(node)) return button->picture();
  if (const auto* text = dynamic_cast<const TextView*>(node)) return text->getString();
  return "";
}

// What an action moves says nothing about a press.
void look(const Node* node, const std::string& way, Looks& looks) {
  if (!node->isVisible() || dynamic_cast<const Particles*>(node)) return;
  const Vec2 place = node->toWorld({});
  looks[way] = node->actionCount() > 0 ? ""
                                       : pictureOf(node) + " " + std::to_string(std::lround(place.x)) + " " +
                                             std::to_string(std::lround(place.y));
  int number = 0;
  for (const Node* child : node->children()) look(child, way + "." + std::to_string(++number), looks);
}

Looks looksOf(const Node* screen) {
  Looks looks;
  look(screen, "", looks);
  return looks;
}

std::set<std::string> differences(const Looks& one, const Looks& other) {
  std::set<std::string> ways;
  for (const auto& [way, look] : one) {
    if (const auto found = other.find(way); found == other.end() || found->second != look) ways.insert(way);
  }
  for (const auto& [way, look] : other) {
    if (!one.contains(way)) ways.insert(way);
  }
  return ways;
}

bool isReady(const Node* node) {
  if (const auto* item = dynamic_cast<const MenuItem*>(node)) return item->callback() != nullptr;
  const auto* widget = dynamic_cast<const Widget*>(node);
  return widget && widget->isEnabled() && widget->clickCallback();
}

// What the player sees on it when it has no name. The buttons of a list differ only by their numbers.
std::string kindOf(const Node* button) {
  std::string kind = button->name();
  if (kind.empty()) {
    for (const std::string& text : eyes::textsOn(button)) kind += text + " ";
    for (const Node* child : button->children()) kind += pictureOf(child) + " ";
  }
  std::erase_if(kind, [](char letter) { return letter >= '0' && letter <= '9'; });
  return kind;
}

// To this player every screen is open, and he can't pay for anything.
class EmptyPurseTest : public RichPlayer {
 protected:
  void SetUp() override {
    reachTheGuild();
    beRich();
    // Newcomers don't see all events.
    stayAway(2 * 24 * 60 * 60);
    playAgain();
    spendAll();
  }

  // Goes there from the stage, and on the way back presses all buttons of each screen.
  void visit(const Way& way) {
    if (way.event != 0 && comingRound(way.event).start > Clock::seconds()) {
      stayAway(comingRound(way.event).start - Clock::seconds());
      launch();
      settle();
    }
    follow(way);
    for (int windows = 0; windows < mostWindows && eyes::isCover(topScreen()); ++windows) {
      pressAll(way);
      leave();
    }
    pressAll(way);
    returnToStage();
  }

  // The kinds of buttons of which none has answered.
  std::set<std::string> silent() const {
    std::set<std::string> kinds;
    std::ranges::set_difference(_silent, _answering, std::inserter(kinds, kinds.end()));
    return kinds;
  }

 private:
  static constexpr int mostWindows = 12;

  static std::string screenName() { return eyes::classOf(topScreen()); }

  void pressAll(const Way& way) {
    const std::string screen = screenName();
    if (!_visited.insert(screen).second) return;
    while (const Node* button = nextButton()) {
      const std::string kind = screen + ": " + kindOf(button);
      ++_presses[kind];
      (doesSomething(button) ? _answering : _silent).insert(kind);
      settle();
      leaveUntil(screen);
      if (screenName() != screen) follow(way);
      leaveUntil(screen);
      if (screenName() != screen) return;
    }
  }

  void leaveUntil(const std::string& screen) {
    for (int windows = 0; windows < mostWindows && screenName() != screen && eyes::isCover(topScreen());
         ++windows)
      leave();
  }

  void wait(float seconds) {
    constexpr float frame = 0.125f;
    for (float passed = 0; passed < seconds; passed += frame) {
      Jobs::wait();
      step(frame);
    }
  }

  // Until nothing is in the way any more that goes by itself.
  void settle() {
    const auto isWaiting = [this] {
      return Scenes::isFading() || find(SaveWarning::nodeName) ||
             (eyes::isCover(topScreen()) ? dynamic_cast<const WaitingCover*>(topScreen()) != nullptr
                                         : Scenes::running()->tag() <= UtilsScene::INTRO);
    };
    for (int waits = 0; isWaiting() && waits < 100; ++waits) wait(0.25f);
    wait(0.25f);
  }

  void leave() {
    // This one wants a long drag.
    PopupScreenLock::isShow() ? PopupScreenLock::hide() : pressBack();
    settle();
  }

  void returnToStage() {
    for (int windows = 0; eyes::isCover(topScreen()) || find(MenuCatcher::nodeName) || !isInFight();
         ++windows) {
      ASSERT_LT(windows, mostWindows) << "Escape doesn't lead out of " << screenName();
      leave();
    }
    if (Scenes::running()->tag() == UtilsScene::STAGE) return;
    UserInfo::getInstance()->setCurrentPlace(E_PLACE::NORMAL);
    UtilsScene::sceneReplace(UtilsScene::STAGE);
    settle();
  }

  void follow(const Way& way) {
    returnToStage();
    for (const std::string& name : way.buttons) {
      Node* button = find(name);
      if (!button || !button->isShown()) continue;
      if (const Node* list = eyes::listAround(button); list && !eyes::isInView(button)) {
        Input::roll(eyes::middleOf(list), eyes::depthOf(button));
        wait(0.25f);
        // The list may have built its rows anew.
        button = find(name);
      }
      if (button) press(eyes::middleOf(button));
      settle();
    }
  }

  // When the first of a kind doesn't answer, it may be the one that is chosen already, so another is tried.
  const Node* nextButton() {
    for (const Node* button : eyes::buttonsWithinReach()) {
      const std::string kind = screenName() + ": " + kindOf(button);
      const Vec2 place = eyes::middleOf(button);
      const std::string spot =
          kind + std::to_string(std::lround(place.x)) + " " + std::to_string(std::lround(place.y));
      if (isReady(button) && button->name() != "CLOSE" && !_answering.contains(kind) && _presses[kind] < 2 &&
          _spots.insert(spot).second)
        return button;
    }
    return nullptr;
  }

  // Whether a press asks the server, opens, closes or changes anything.
  bool doesSomething(const Node* button) {
    // On the stage the fight goes on; there only the button's own part of the screen counts.
    const Node* whole = eyes::isCover(topScreen()) ? scene() : topScreen();
    RefPtr<Node> part = button->parent();
    while (part->parent() != whole && part->parent() != scene()) part = part->parent();
    const Looks before = looksOf(part);
    const size_t requests = http.requests.size();
    const auto windows = [this] {
      return std::vector<const Node*>(scene()->children().begin(), scene()->children().end());
    };
    const std::vector<const Node*> windowsBefore = windows();
    const EditBox* field = EditBox::focused();
    press(eyes::middleOf(button));
    constexpr float moment = 0.5f;
    for (float passed = 0; passed < moment; passed += 0.125f) {
      wait(0.125f);
      if (http.requests.size() != requests || windows() != windowsBefore || EditBox::focused() != field)
        return true;
    }
    const Looks after = looksOf(part);
    std::set<std::string> changes = differences(before, after);
    if (changes.empty()) return false;
    // What changes again without a press, such as a clock, is no answer.
    wait(moment);
    for (const std::string& way : differences(after, looksOf(part))) changes.erase(way);
    return !changes.empty();
  }

  std::set<std::string> _visited, _spots, _answering, _silent;
  std::map<std::string, int> _presses;
};

TEST_F(EmptyPurseTest, NoButtonLooksReadyAndDoesNothing) {
  for (const auto& [name, way] : ways()) {
    SCOPED_TRACE(name);
    visit(way);
  }
  // These are chosen already, or there is nothing yet that they could reset.
  EXPECT_THAT(silent(), testing::IsSubsetOf({"DevilDom: QUEST", "HelloWorld: ARTIFACT", "HelloWorld: QUEST",
                                             "PopupFriend: WAITING", "PopupCalArtifact: RESET_TARGET"}));
}

}  // namespace
