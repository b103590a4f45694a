#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/TovMenuItem.h"
#include "game/ui/popups/DelegatePopup.h"
#include "tests/support/Eyes.h"
#include "tests/support/RichPlayer.h"

namespace {

class ClicksTest : public RichPlayer {
 protected:
  using Windows = std::vector<const Node*>;

  // Goes all ways, and tries each kind of button that a window has once.
  void onAllScreens(const std::function<void(const Node* button)>& tryButton) {
    std::set<std::string> tried;
    const auto findNew = [&]() -> const Node* {
      const Node& window = *windows().back();
      for (const Node* button : eyes::buttonsWithinReach()) {
        std::string kind = typeid(window).name() + nameOf(button) + (isRepeating(button) ? " repeats" : "");
        std::erase_if(kind, [](char letter) { return std::isdigit(letter); });
        if (tried.insert(kind).second) return button;
      }
      return nullptr;
    };
    for (const auto& [name, way] : ways()) {
      if (way.event != 0) startAgain(std::max<int64_t>(comingRound(way.event).start - Clock::seconds(), 0));
      while (!HasFailure()) {
        findWayBack();
        go(way);
        pass(0.6f);
        const Node* button = findNew();
        if (!button) break;
        SCOPED_TRACE(name + ": " + nameOf(button));
        tryButton(button);
      }
    }
  }
  // What lies on the stage, the topmost last.
  Windows windows() const {
    Windows open{scene()};
    for (const Node* child : scene()->children()) {
      if (dynamic_cast<const DelegatePopup*>(child)) open.push_back(child);
    }
    return open;
  }
  static int partsShown(const Node* node) {
    if (!node->isVisible()) return 0;
    int parts = 1;
    for (const Node* child : node->children()) parts += partsShown(child);
    return parts;
  }
  static bool isRepeating(const Node* button) {
    const auto* item = dynamic_cast<const TovNode::TovMenuItem*>(button);
    return item && item->isLongClick();
  }
  static int gems() { return UserInfoMoney::getInstance()->getGem(); }
};

TEST_F(ClicksTest, SlowAndDoubleClicksDoNoMoreThanThePlayerMeant) {
  reachTheGuild();
  beRich();
  joinTheOthers();
  playAgain();
  sitDown(1);
  int repeating = 0;
  onAllScreens([&](const Node* button) {
    const Vec2 mouse = eyes::middleOf(button);
    if (isRepeating(button)) {
      ++repeating;
      Input::press(mouse);
      for (int frame = 0; frame < 8; ++frame) pass(0.125f);
      const std::vector<std::string> texts = eyes::textsOn(scene());
      Input::release(mouse);
      EXPECT_EQ(eyes::textsOn(scene()), texts) << "Letting go after a repeat clicks once more";
      return;
    }
    const Windows before = windows();
    const int purse = gems(), folded = partsShown(scene());
    Input::press(mouse);
    pass(0.25f);
    EXPECT_GE(gems(), purse) << "It is paid for before the click has ended";
    Input::release(mouse);
    pass(0.1f);
    const Windows after = windows();
    const size_t requests = http.requests.size();
    const int unfolded = partsShown(scene());
    const int left = gems();
    Input::pressAgain(mouse);
    Input::release(mouse);
    EXPECT_GE(gems(), left - std::max(purse - left, 0)) << "The second half costs more than the first";
    if (unfolded > folded)
      EXPECT_GE(partsShown(scene()), unfolded) << "The second half folds what the first has unfolded";
    EXPECT_EQ(windows(), after) << "The second half opens or closes a window";
    if (after != before) EXPECT_EQ(http.requests.size(), requests) << "It meets what the first has opened";
  });
  EXPECT_GE(repeating, 3);
}

}  // namespace
