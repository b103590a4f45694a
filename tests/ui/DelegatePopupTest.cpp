/*
 * Checks how popups behave over a scene: they hold back touches, stop a held button, follow each
 * other in a chain, answer the back key, end typing and go away once hidden. Each test makes bare
 * popups through the fixture, shows them and sends touches or keys as a player would.
 */
#include "game/ui/popups/DelegatePopup.h"

#include "engine/input/Input.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "game/ui/TovMenuItemSprite.h"
#include "game/ui/Ui.h"
#include "tests/support/GameTest.h"

namespace {

class DelegatePopupTest : public GameTest {
 protected:
  // The counted reference keeps a popup alive while it is outside the scene, so tests can look at
  // it after hiding it.
  static RefPtr<DelegatePopup> popup(DelegatePopupType type = DelegatePopupType::FRAMELESS) {
    return make<DelegatePopup>(type);
  }
};

TEST_F(DelegatePopupTest, KeepsTouchesFromWhatLiesBelow) {
  int clicks = 0;
  Button* button = Button::create();
  // Fills the whole scene, so a touch that gets past the popup is sure to count as a click.
  button->setContentSize({750, 1334});
  button->setAnchor(0, 0);
  button->onClick([&](Ref*) { ++clicks; });
  scene()->add(button);

  const RefPtr<DelegatePopup> shown = popup();
  shown->show();
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 0);
  // Time for the backdrop to fade in to its final opacity.
  run(0.5f);
  EXPECT_EQ(shown->opacity(), 165);
  shown->hide();
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 1);

  // The finger goes down on the button but comes up under the popup, which must not count as a
  // click.
  Input::press({100, 100});
  popup()->show();
  Input::release({100, 100});
  EXPECT_EQ(clicks, 1) << "A finger that was down before the popup came";
}

TEST_F(DelegatePopupTest, AButtonThatIsHeldStopsRepeatingOnceAPopupCoversIt) {
  int clicks = 0;
  auto* button = ui::put(ui::addMenu(scene()), ui::button("", [&](Ref*) { ++clicks; }), {100, 100});
  button->setTouchRect({100, 100});
  button->setLongClick(true);
  Input::press({100, 100}, 1);
  // Held for 0.75 seconds, the button has clicked twice; two more seconds under the popup must add
  // nothing.
  run(0.75f);
  EXPECT_EQ(clicks, 2);

  const RefPtr<DelegatePopup> shown = popup();
  shown->show();
  run(2);
  Input::release({100, 100}, 1);
  EXPECT_EQ(clicks, 2);
  shown->hide();
  // The finger was lifted while the popup was on top. The button must have let go of it all the
  // same, or this new press would be ignored.
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 3) << "The menu still waits for the first finger";
}

TEST_F(DelegatePopupTest, ChainedPopupsFollowOneAfterTheOther) {
  const RefPtr<DelegatePopup> first = popup(), second = popup(), third = popup();
  first->setNextPopup(second);
  // A second follower doesn't replace the first but goes to the end of the chain, and one that is
  // already in it isn't added again. The order stays first, second, third.
  first->setNextPopup(third);
  first->setNextPopup(second);
  first->show();
  const std::vector<DelegatePopup*> order{first, second, third};
  for (DelegatePopup* expected : order) {
    // Exactly one popup may be in the scene at a time; hiding it brings the next.
    for (DelegatePopup* popup : order) EXPECT_EQ(popup->parent() != nullptr, popup == expected);
    EXPECT_EQ(find(DelegatePopup::popupTag), expected);
    expected->hide();
  }
  EXPECT_FALSE(find(DelegatePopup::popupTag));
}

TEST_F(DelegatePopupTest, TheBackKeyClosesOnlyWhatLetsIt) {
  const RefPtr<DelegatePopup> shown = popup();
  shown->show();
  shown->setHideBackKey(false);
  pressBack();
  EXPECT_TRUE(shown->parent());
  shown->setHideBackKey(true);
  pressBack();
  EXPECT_FALSE(shown->parent());
}

TEST_F(DelegatePopupTest, TheBackKeyDoesWhatTheCloseButtonDoes) {
  struct Shop : DelegatePopup {
    bool init() override {
      if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
      // Replaces what the close button does. The back key must run this callback instead of hiding
      // the popup, so the question is counted and the popup stays.
      addCloseButton()->setCallback([this](Ref*) { ++questions; });
      return true;
    }
    int questions = 0;
  };
  useGamePackage();
  auto* shop = make<Shop>();
  shop->show();
  pressBack();
  EXPECT_EQ(shop->questions, 1);
  EXPECT_TRUE(shop->parent());
}

TEST_F(DelegatePopupTest, ItEndsTypingBelow) {
  EditBox* field = EditBox::create({200, 50});
  scene()->add(field);
  // Gives the field the focus, which showing the popup must take away.
  field->click();
  popup()->show();
  EXPECT_FALSE(EditBox::focused()) << "Enter would send what nobody sees";
}

TEST_F(DelegatePopupTest, IsGoneOnceItIsHidden) {
  expectNoLeaks();
  // A raw pointer, so the test itself holds no reference to the popup after it is hidden.
  DelegatePopup* shown = popup(DelegatePopupType::FRAMED);
  shown->setNextPopup(popup());
  shown->show();
  run(0.1f);
  shown->hide();
}

}  // namespace
