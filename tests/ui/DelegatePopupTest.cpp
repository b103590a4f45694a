#include "game/ui/popups/DelegatePopup.h"

#include "engine/input/Input.h"
#include "engine/widgets/Button.h"
#include "game/ui/Ui.h"
#include "tests/support/GameTest.h"

namespace {

class DelegatePopupTest : public GameTest {
 protected:
  static RefPtr<DelegatePopup> popup(DelegatePopupType type = DelegatePopupType::FRAMELESS) {
    return make<DelegatePopup>(type);
  }
};

TEST_F(DelegatePopupTest, KeepsTouchesFromWhatLiesBelow) {
  int clicks = 0;
  Button* button = Button::create();
  button->setContentSize({750, 1334});
  button->setAnchor(0, 0);
  button->onClick([&](Ref*) { ++clicks; });
  scene()->add(button);

  const RefPtr<DelegatePopup> shown = popup();
  shown->show();
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 0);
  run(0.5f);
  EXPECT_EQ(shown->opacity(), 165);
  shown->hide();
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 1);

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
  run(0.75f);
  EXPECT_EQ(clicks, 2);

  const RefPtr<DelegatePopup> shown = popup();
  shown->show();
  run(2);
  Input::release({100, 100}, 1);
  EXPECT_EQ(clicks, 2);
  shown->hide();
  press(Vec2(100, 100));
  EXPECT_EQ(clicks, 3) << "The menu still waits for the first finger";
}

TEST_F(DelegatePopupTest, ChainedPopupsFollowOneAfterTheOther) {
  const RefPtr<DelegatePopup> first = popup(), second = popup(), third = popup();
  first->setNextPopup(second);
  first->setNextPopup(third);
  first->setNextPopup(second);
  first->show();
  const std::vector<DelegatePopup*> order{first, second, third};
  for (DelegatePopup* expected : order) {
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
  shown->backkey();
  EXPECT_TRUE(shown->parent());
  shown->setHideBackKey(true);
  shown->backkey();
  EXPECT_FALSE(shown->parent());
}

TEST_F(DelegatePopupTest, IsGoneOnceItIsHidden) {
  expectNoLeaks();
  DelegatePopup* shown = popup(DelegatePopupType::FRAMED);
  shown->setNextPopup(popup());
  shown->show();
  run(0.1f);
  shown->hide();
}

}  // namespace
