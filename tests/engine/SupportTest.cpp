/*
 * Tests the fixture's own helpers, which press, type and read as a player would. Buttons add their
 * names to one string when clicked, so its content tells which of them a press reached. Where a
 * helper has to fail the test, gtest's own macro catches that failure and compares its message.
 */
#include <gtest/gtest-spi.h>

#include "engine/nodes/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"
#include "tests/support/EngineTest.h"

class SupportTest : public EngineTest {
 protected:
  Button* addButton(const std::string& name, Vec2 position, int z = 0) {
    Button* button = Button::create();
    button->setContentSize({100, 40});
    button->setPosition(position);
    button->onClick([this](Ref* sender) { pressed += static_cast<Button*>(sender)->name(); });
    scene()->add(button, z, name);
    return button;
  }
  std::string pressed;
};

TEST_F(SupportTest, PressesMeetWhatLiesOnTop) {
  addButton("below", {100, 100});
  press("below");
  EXPECT_EQ(pressed, "below");
  addButton("above", {110, 100}, 1);
  // The upper button is shifted by 10 and is 100 wide, so it covers the middle of the lower one
  // and takes the press meant for it.
  press("below");
  EXPECT_EQ(pressed, "belowabove");
}

TEST_F(SupportTest, ANodeThatCantBeSeenFailsTheTest) {
  addButton("hidden", {100, 100})->setVisible(false);
  EXPECT_NONFATAL_FAILURE(press("hidden"), "hidden is hidden");
  EXPECT_NONFATAL_FAILURE(press("none"), "Nothing on the screen is called none");
  EXPECT_EQ(pressed, "");
}

TEST_F(SupportTest, TypesAndReadsTexts) {
  EditBox* box = EditBox::create({300, 60});
  box->setPosition(300, 300);
  scene()->add(box, 0, "field");
  press("field");
  type("ünicode");
  EXPECT_EQ(text("field"), "ünicode");
  EXPECT_TRUE(shows("ünicode"));
  box->setVisible(false);
  // A text counts as shown only while its node is visible.
  EXPECT_FALSE(shows("ünicode"));
}

TEST_F(SupportTest, PicturesHaveTheirSizeWithoutAScreen) {
  // The size is announced first, as the sprite takes its own from the picture.
  addPicture("Assets/ui/plate.png", 301, 77);
  EXPECT_EQ(Sprite::create("Assets/ui/plate.png")->contentSize(), Size(301, 77));
}
