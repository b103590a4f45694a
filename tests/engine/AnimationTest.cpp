/*
 * Plays frame animations on sprites and buttons and tells from the width which picture is up. The
 * fixture adds pictures of widths 1, 2 and 4; 3.png is in the list of files but is not added, so a
 * round has three frames. The expected widths follow from the steps and the seconds per frame.
 */
#include "engine/actions/Animation.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "tests/support/EngineTest.h"

namespace {

class AnimationTest : public EngineTest {
 protected:
  // Pictures are told apart by their widths.
  AnimationTest() {
    for (const int width : {1, 2, 4}) addPicture(picture(width), width, 1);
    scene()->add(sprite);
  }
  static std::string picture(int width) { return std::to_string(width) + ".png"; }

  const std::vector<std::string> files = {picture(1), picture(2), picture(3), picture(4)};
  RefPtr<Sprite> sprite = Sprite::create();
};

TEST_F(AnimationTest, PlaysItsRoundsWithoutMissingFrames) {
  sprite->run(action::animate(Animation::create(files, 0.1f, 2)));
  // Two rounds of three frames take 0.6 seconds. The seventh look comes later and finds the last
  // frame still up.
  for (const float width : {1, 2, 4, 1, 2, 4, 4}) {
    step(0.05f);
    EXPECT_EQ(sprite->width(), width);
    step(0.05f);
  }
  EXPECT_EQ(sprite->actionCount(), 0);
}

TEST_F(AnimationTest, ServesSeveralSpritesAtOnce) {
  auto* second = Sprite::create();
  scene()->add(second);
  RefPtr<Animation> animation = Animation::create(files, 0.1f, Animation::forever);
  sprite->run(action::animate(animation));
  step(0.15f);
  second->run(action::animate(animation));
  step(0.05f);
  EXPECT_EQ(sprite->width(), 4);
  EXPECT_EQ(second->width(), 1);

  // Slower from now on, without a jump.
  animation->setSecondsPerFrame(10);
  // The third frame had just begun, so it now stays for 10 seconds from here.
  step(9);
  EXPECT_EQ(sprite->width(), 4);
  step(1);
  EXPECT_EQ(sprite->width(), 1);
  // A thousand rounds of 30 seconds lead back to the same frame.
  step(30000);
  EXPECT_EQ(sprite->width(), 1);
}

TEST_F(AnimationTest, RunsOnAButton) {
  for (const bool sliced : {false, true}) {
    auto* button = Button::create(picture(1));
    if (sliced) button->setSliced();
    scene()->add(button);
    button->run(action::animate(Animation::create(files, 0.1f)));
    step(0.1f);
    EXPECT_EQ(button->pictureNode()->width(), 2);
    // The button keeps its own size, whatever picture it shows.
    EXPECT_EQ(button->width(), 1);
    step(0.2f);
    EXPECT_EQ(button->pictureNode()->width(), 4);
  }
}

TEST_F(AnimationTest, LeavesTheRestOfTheFrameToTheNextStep) {
  sprite->run(action::sequence(action::animate(Animation::create(files, 0.1f)), action::moveBy(1, {100, 0})));
  // Three frames take 0.3 seconds, which leaves 0.5 for half of the move.
  step(0.8f);
  EXPECT_NEAR(sprite->position().x, 50, 0.001);

  // Without a frame or a round it ends at once.
  sprite->run(action::sequence(action::animate(Animation::create({}, 0.1f, Animation::forever)),
                               action::animate(Animation::create({picture(1)}, 0.1f, 0)), action::hide()));
  step();
  EXPECT_FALSE(sprite->isVisible());
  // An animation of zero rounds must not even show its first picture, which is 1 wide.
  EXPECT_EQ(sprite->width(), 4);
}

}  // namespace
