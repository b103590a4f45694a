/*
 * Walks through the game's screens and clicks the kinds of button it finds there twice in quick
 * succession, or holds those that repeat. onAllScreens finds an untried button, hands it to the
 * test while it is within reach, and queues the way through it if something new has appeared. The
 * test compares windows, visible nodes, balances and requests before, between and after the
 * clicks. The kinds already tried are remembered across all ways and restarts, so a kind is
 * clicked only where it is met first.
 */
#include <gmock/gmock.h>

#include <deque>

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/TovMenuItem.h"
#include "game/ui/popups/DelegatePopup.h"
#include "server/Server.h"
#include "server/base/Call.h"
#include "tests/support/Eyes.h"
#include "tests/support/RichPlayer.h"

namespace {

class ClicksTest : public RichPlayer {
 protected:
  using Windows = std::vector<const Node*>;
  using Purse = std::map<std::string, int64_t>;

  // Goes all ways step by step, and on to whatever opens there. Tries each kind of button that a window has
  // once.
  void onAllScreens(const std::function<void(const Node* button)>& tryButton) {
    for (const auto& [name, way] : ways()) {
      // Starts again at the beginning of the event's coming round, or right away if that lies in
      // the past.
      if (way.event != 0) startAgain(std::max<int64_t>(comingRound(way.event).start - Clock::seconds(), 0));
      std::deque<Way> open;
      // Queues all beginnings of the way: A, B, C becomes A, then A B, then A B C, so the screens
      // in between are searched too.
      for (size_t steps = 1; steps <= way.buttons.size(); ++steps)
        open.push_back({{way.buttons.begin(), way.buttons.begin() + steps}});
      for (; !open.empty(); open.pop_front()) {
        // Goes the whole way afresh for each button, because the click before may have changed or
        // closed the screen.
        while (const Node* button = newButtonAfter(open.front())) {
          Way further = open.front();
          // The name is stored before the click, which may destroy the button.
          further.buttons.push_back(button->name());
          SCOPED_TRACE(testing::PrintToString(open.front().buttons) + ", then " + nameOf(button));
          tryButton(button);
          if (HasFailure()) return;
          const std::string& last = further.buttons.back();
          // A button without a name couldn't be found again on the way, and CLOSE only leads back.
          // The look ahead doesn't mark anything as tried.
          if (!last.empty() && last != "CLOSE" && newButton()) open.push_back(further);
        }
      }
    }
  }
  // What lies on the stage, the topmost last.
  Windows windows() const {
    // The scene comes first, so back() is valid and means the scene itself when no popup is open.
    Windows open{scene()};
    for (const Node* child : scene()->children()) {
      if (dynamic_cast<const DelegatePopup*>(child)) open.push_back(child);
    }
    return open;
  }
  // The rows of a list are of one kind, but each tab shows something else.
  std::string kindOf(const Node* button) const {
    std::string kind = eyes::classOf(windows().back()) + ": " + nameOf(button);
    if (isRepeating(button)) kind += " repeats";
    // Without digits, ROW_1 and ROW_12 are one kind, while BOOK_TAB_2 and BOOK_TAB_3 stay two.
    if (kind.find("TAB") == std::string::npos)
      std::erase_if(kind, [](char letter) { return std::isdigit(letter); });
    return kind;
  }
  static int partsShown(const Node* node) {
    // A hidden node hides all below it, so its children aren't counted even if they are visible
    // themselves.
    if (!node->isVisible()) return 0;
    int parts = 1;
    for (const Node* child : node->children()) parts += partsShown(child);
    return parts;
  }
  static bool isRepeating(const Node* button) {
    const auto* item = dynamic_cast<const TovNode::TovMenuItem*>(button);
    return item && item->isLongClick();
  }
  // Nearly all that something can cost: what the server holds, and what the device does. Gold and keys are
  // also spent and earned in the fight.
  Purse purse() {
    Purse purse;
    server().with(AccountManager::getInstance()->getUserIdx(), [&purse](Call& call) {
      Document& wallet = call.document("wallet");
      for (const std::string& item : wallet.names()) {
        for (const std::string& kind : wallet[item].names())
          purse["item " + item + ", kind " + kind] = wallet[item][kind].toInt64();
      }
    });
    const UserInfoMoney* money = UserInfoMoney::getInstance();
    purse["gems"] = money->getGem();
    purse["points"] = money->getPoint();
    purse["cubes"] = money->getCube();
    purse["soul pieces"] = money->getMonsterSoulPiece();
    for (E_MINERAL mineral = 1; mineral <= 11; ++mineral)
      purse["mineral " + std::to_string(mineral)] = UserInfo::getInstance()->getMineMineralCount(mineral);
    return purse;
  }
  // What there was more of before.
  static std::set<std::string> spent(const Purse& before, Purse now) {
    // The second purse is a copy because looking up a missing name inserts 0. An item that has
    // vanished thus counts as spent if there was any of it.
    std::set<std::string> names;
    for (const auto& [name, count] : before) {
      if (now[name] < count) names.insert(name);
    }
    return names;
  }
  // The server answers at once, so that no spinner is in the way of the next click.
  void passMoment() {
    for (int frame = 0; frame < 4; ++frame) pass(0.03f);
  }

 private:
  const Node* newButtonAfter(const Way& way) {
    findWayBack();
    go(way);
    pass(0.6f);
    const Node* button = newButton();
    // Marked before it is clicked, or a button without effect would be found again forever.
    if (button) _tried.insert(kindOf(button));
    return button;
  }
  const Node* newButton() const {
    for (const Node* button : eyes::buttonsWithinReach()) {
      if (!_tried.contains(kindOf(button))) return button;
    }
    return nullptr;
  }

  std::set<std::string> _tried;
};

TEST_F(ClicksTest, SlowAndDoubleClicksDoNoMoreThanThePlayerMeant) {
  reachTheGuild();
  beRich();
  joinTheOthers();
  playAgain();
  sitDown(1);
  int repeating = 0;
  std::set<std::string> payingTwice;
  onAllScreens([&](const Node* button) {
    const Vec2 mouse = eyes::middleOf(button);
    if (isRepeating(button)) {
      ++repeating;
      Input::press(mouse);
      // Holds for one second in all. The texts are read just before letting go and again just
      // after, with no time passing, so a difference can only come from the release.
      for (int frame = 0; frame < 8; ++frame) pass(0.125f);
      const std::vector<std::string> texts = eyes::textsOn(scene());
      Input::release(mouse);
      EXPECT_EQ(eyes::textsOn(scene()), texts) << "Letting go after a repeat clicks once more";
      return;
    }
    const std::string kind = kindOf(button);
    const Windows before = windows();
    const Purse full = purse();
    const int folded = partsShown(scene());
    Input::press(mouse);
    // A quarter of a second with the button down must not cost anything yet.
    pass(0.25f);
    EXPECT_THAT(spent(full, purse()), testing::IsEmpty()) << "It is paid for before the click has ended";
    Input::release(mouse);
    passMoment();
    const Windows after = windows();
    const Purse left = purse();
    // Counted once the first click has settled, so that later requests belong to the second.
    const size_t requests = http.requests.size();
    const int unfolded = partsShown(scene());
    Input::pressAgain(mouse);
    Input::release(mouse);
    if (unfolded > folded)
      EXPECT_GE(partsShown(scene()), unfolded) << "The second half folds what the first has unfolded";
    EXPECT_EQ(windows(), after) << "The second half opens or closes a window";
    if (after != before) EXPECT_EQ(http.requests.size(), requests) << "It meets what the first has opened";
    passMoment();
    // Pays twice only if both clicks have made something less: from full to left, and from left to
    // now.
    if (!spent(full, left).empty() && !spent(left, purse()).empty()) payingTwice.insert(kind);
  });
  // Makes sure that the branch for held buttons has really run.
  EXPECT_GE(repeating, 3);
  EXPECT_THAT(payingTwice,
              testing::ElementsAre("PopupExpeditionCat: SKILL_UP", "PopupTamrinDexDefault: LEVEL_UP",
                                   "PopupWeaponSpiritDefault: UPGRADE"))
      << "Quick clicks buy level after level, and nothing else";
}

}  // namespace
