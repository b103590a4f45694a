/*
 * Forces a press on one button through an overlay and checks that other input is ignored until
 * then and that the button returns to its old parent afterwards. Callbacks write their names into
 * one shared list, so its order and length tell which of them ran. The fixture opens the overlay
 * with a callback of its own, which takes the place of the button's click for the forced press.
 */
#include "game/ui/hud/PopupButtonForceTutorial.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Layout.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "tests/support/GameTest.h"

namespace {

class PopupButtonForceTutorialTest : public GameTest {
 protected:
  PopupButtonForceTutorialTest() {
    screen->setPosition(100, 200);
    scene()->add(screen);
  }
  MenuItem::Callback log(const std::string& what) {
    return [this, what](Ref*) { calls.push_back(what); };
  }
  Button* addButton(const std::string& name) {
    Button* button = Button::create();
    button->setContentSize({100, 50});
    button->setName(name);
    button->onClick(log(name));
    screen->add(button);
    return button;
  }
  // Takes a button as well as a menu item, since the popup accepts both.
  void force(auto* button) {
    auto* popup = PopupButtonForceTutorial::create();
    popup->setButton(button);
    popup->setCallbackListener(log("forced"));
    popup->show();
    run(0.2f);
  }

  RefPtr<Layout> screen = Layout::create({400, 100});
  std::vector<std::string> calls;
};

TEST_F(PopupButtonForceTutorialTest, OnlyTheButtonCanBePressedAndGoesBackThen) {
  // In a row the place depends on the order of the children, so the first button has to return in
  // front of the second.
  screen->setKind(Layout::Kind::row);
  Button* button = addButton("first");
  Button* other = addButton("second");
  run(0.1f);
  // Read after the row has had time to arrange its children; the overlay must not move the button
  // from here.
  const Vec2 place = button->toWorld({});
  force(button);
  EXPECT_EQ(button->toWorld({}), place);
  press(other);
  pressBack();
  EXPECT_EQ(calls, std::vector<std::string>());

  press(button);
  EXPECT_FALSE(UtilsScene::findChild<DelegatePopup>());
  run(0.2f);
  EXPECT_EQ(button->parent(), screen);
  EXPECT_EQ(button->toWorld({}), place);
  press(button);
  press(other);
  // A single "first" proves that the forced press didn't run the button's own callback as well.
  EXPECT_EQ(calls, (std::vector<std::string>{"forced", "first", "second"}));
}

TEST_F(PopupButtonForceTutorialTest, TheSameForAMenuItem) {
  Node* image = Node::create();
  image->setContentSize({100, 50});
  auto* item = TovNode::TovMenuItemSprite::create(image, nullptr, log("own"));
  auto* menu = TovNode::TovMenu::create();
  menu->add(item);
  screen->add(menu);
  force(item);
  press(item);
  // The item is back in its menu right after the press, before time goes on.
  EXPECT_EQ(item->parent(), menu);
  run(0.2f);
  press(item);
  EXPECT_EQ(calls, (std::vector<std::string>{"forced", "own"}));
}

TEST_F(PopupButtonForceTutorialTest, AButtonWhosePlaceIsGoneGoesWithTheOverlay) {
  // Held here, because both the screen and the overlay let go of the button before it is looked at
  // again.
  const RefPtr<Button> button = addButton("first");
  force(button.get());
  screen->removeAll();
  press(button);
  EXPECT_EQ(calls, std::vector<std::string>{"forced"});
  EXPECT_FALSE(button->parent());
}

}  // namespace
