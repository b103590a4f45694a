/*
 * Draws node trees into small pictures and reads single pixels, whose colour tells what was drawn
 * last at that place. `drawn` renders one node with its children, while `shown` goes through
 * Scenes::draw and so includes curtain, overlay and fade. The last test starts the engine anew
 * with a picture as its screen and reads the saved file.
 */
#include "engine/actions/Actions.h"
#include "engine/app/View.h"
#include "engine/draw/Canvas.h"
#include "engine/files/Files.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Scene.h"
#include "tests/support/DrawingTest.h"

namespace {

constexpr Size size(4, 4);

Node* square(Rgb color) {
  return ColorLayer::create(color, size);
}

class DrawingOrderTest : public DrawingTest {
 protected:
  // What the whole window shows.
  Rgba shown(int x = 0) const {
    // `drawn` takes a node, so this one passes the drawing on to Scenes.
    struct Window : Node {
      void drawTree(Canvas& canvas) override { Scenes::draw(canvas); }
    };
    return drawn(make<Window>(), size, x, 0);
  }
};

}  // namespace

TEST_F(DrawingOrderTest, ParentsCoverOnlyWhatStandsBehindThem) {
  Node* parent = square(Rgb::white);
  Node* child = square(Rgb::red);
  parent->add(child, -1);
  EXPECT_EQ(drawn(parent, size, 0, 0), Rgba(Rgb::white));
  child->setZ(0);
  EXPECT_EQ(drawn(parent, size, 0, 0), Rgba(Rgb::red));
  child->setVisible(false);
  EXPECT_EQ(drawn(parent, size, 0, 0), Rgba(Rgb::white));
}

TEST_F(DrawingOrderTest, NothingIsDrawnBelowACurtain) {
  Node* curtain = ColorLayer::create(Rgb::green, {2, 4});
  scene()->add(square(Rgb::red));
  scene()->add(curtain);
  scene()->setCurtain(curtain);
  EXPECT_EQ(shown(), Rgba(Rgb::green));
  // The curtain covers x 0 and 1. At 2 the red square would show if it were drawn, but the pixel
  // stays empty.
  EXPECT_EQ(shown(2).a, 0);
  curtain->removeFromParent();
  EXPECT_EQ(shown(), Rgba(Rgb::red));
}

TEST_F(DrawingOrderTest, ScenesFadeThroughBlackBelowTheOverlay) {
  Node* overlay = ColorLayer::create(Rgb::green, {2, 4});
  overlay->setPosition(2, 0);
  Scenes::setOverlay(overlay);
  scene()->add(square(Rgb::red));
  EXPECT_EQ(shown(), Rgba(Rgb::red));

  Scene* next = Scene::create();
  next->add(square(Rgb::white));
  Scenes::replace(next, 0.2f);
  step();
  EXPECT_EQ(shown(), Rgba(Rgb::red));
  // Half of the 0.2 seconds darkens the old scene, the other half brightens the next. After 0.05
  // red is at half, about 128 of 255, and after 0.1 all is black but the overlay.
  step(0.05f);
  EXPECT_NEAR(shown().r, 128, 2);
  EXPECT_EQ(shown().g, 0);
  step(0.05f);
  EXPECT_EQ(shown(), Rgba(Rgb::black));
  EXPECT_EQ(shown(2), Rgba(Rgb::green));
  step(0.05f);
  EXPECT_NEAR(shown().g, 128, 2);
  // A little more than the remaining 0.05, so that rounding cannot leave the fade unfinished.
  step(0.06f);
  EXPECT_EQ(shown(), Rgba(Rgb::white));
}

TEST_F(DrawingOrderTest, BesideTheDesignAreaTheWindowStaysBlack) {
  EngineSetup setup;
  setup.writableFolder = Files::writableFolder();
  setup.screen = devices::picture({30, 10});
  Engine::start(std::move(setup));
  View::setDesignSize({10, 10});
  Scenes::replace(Scene::create());
  step();
  scene()->add(ColorLayer::create(Rgb::white, {20, 10}));
  step();
  const std::string file = Files::writableFolder() + "window.png";
  ASSERT_TRUE(ScreenDevice::current()->savePicture(0, file));
  const Pixels picture = readPicture(file);
  // The design area takes x 10 to 19 in the middle. The layer is 20 wide and would reach 29, but
  // is cut off at the area's edge, so 25 is black.
  for (const auto& [x, brightness] : {std::pair(5, 0), {15, 255}, {25, 0}})
    EXPECT_EQ(picture.row(5)[4 * x], brightness) << x;
}
