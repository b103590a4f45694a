/*
 * Presses a button beneath the touch effect and checks that the click arrives and that a sparkle
 * appears at the point of the touch.
 */
#include "game/ui/UITouchEffect.h"

#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

class UITouchEffectTest : public EngineTest {};

TEST_F(UITouchEffectTest, SparklesAndLetsTheTouchThrough) {
  for (const char* number : {"1", "2", "3", "4"})
    addPicture(std::string("Assets/ui_common/ef_touch_0") + number + ".png", 10, 10);
  int clicks = 0;
  auto* button = Button::create();
  button->setContentSize({100, 100});
  button->setPosition(300, 300);
  button->onClick([&](Ref*) { ++clicks; });
  scene()->add(button);
  auto* effect = UITouchEffect::create();
  // The order of 100 puts the effect above the button, so the touch has to pass through it.
  scene()->add(effect, 100);
  Node* sparkles = effect->children().front();

  press(button);
  EXPECT_EQ(clicks, 1);
  ASSERT_EQ(sparkles->children().size(), 1);
  EXPECT_EQ(sparkles->children().front()->position(), Vec2(300, 300));

  // Each finger has its own, gone after 0.4 s.
  run(0.2f);
  Input::press({10, 20}, 0);
  Input::press({30, 40}, 1);
  // The first sparkle is 0.2 s old here. After 0.3 s more it is 0.5 s old and gone, while the two
  // new ones last until the next wait.
  EXPECT_EQ(sparkles->children().size(), 3);
  run(0.3f);
  EXPECT_EQ(sparkles->children().size(), 2);
  run(0.3f);
  EXPECT_TRUE(sparkles->children().empty());
}

}  // namespace
