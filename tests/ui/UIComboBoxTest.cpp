/*
 * Opens and closes a combo box by taps and checks what it shows, what it holds as chosen and when
 * its callback runs. The box stands at (375, 667), and the taps are given as distances from there,
 * so the picture sizes registered in the fixture decide what a tap hits.
 */
#include "game/ui/lists/UIComboBox.h"

#include "engine/nodes/Label.h"
#include "engine/widgets/Button.h"
#include "game/ui/Fonts.h"
#include "tests/support/GameTest.h"

namespace {

class UIComboBoxTest : public GameTest {
 protected:
  UIComboBoxTest() {
    addPicture("box.png", 200, 60);
    addPicture("list.png", 200, 300);
    addPicture("closed.png", 40, 20);
    addPicture("open.png", 40, 20);
  }

  UIComboBox* make(UIComboBox::eType type) {
    box = UIComboBox::create({"red", "green", 3}, type, "box.png", "list.png");
    box->setIconArrow("closed.png", "open.png");
    box->setDataSelect("red");
    // Set after the first selection, so chosen holds nothing from the setup.
    box->setCallbackSelect([this](const std::string& text) { chosen.push_back(text); });
    box->setPosition(375, 667);
    scene()->add(box);
    return box;
  }
  // Of the middle of the box; the game takes no two presses at once.
  void tap(Vec2 distance) {
    press(Vec2(375, 667) + distance);
    run(0.2f);
  }
  // Only an open list shows this value.
  bool isOpen() const { return shows("green"); }

  UIComboBox* box = nullptr;
  std::vector<std::string> chosen;
};

TEST_F(UIComboBoxTest, TheListOpensAboveOrBelowTheBox) {
  for (const UIComboBox::eType type : {UIComboBox::ABOVE, UIComboBox::BELOW}) {
    make(type);
    tap({0, 0});
    EXPECT_TRUE(isOpen());
    // The third row, in a list whose first row stands highest.
    const float rowHeight = Label::create("TEST", fonts::normal, 18)->height() + 13;
    // The box is 60 high, so its edges lie 30 from the middle. A list above starts there and ends
    // 300 higher, at 330; one below has its upper edge at -30.
    const float listTop = type == UIComboBox::ABOVE ? 330 : -30;
    // Two and a half rows down is the middle of the third.
    tap({0, listTop - 2.5f * rowHeight});
    EXPECT_FALSE(isOpen());
    // The entry was given as the number 3 and comes back as text.
    EXPECT_EQ(box->getDataSelect(), "3");
    EXPECT_TRUE(shows("3"));
    EXPECT_EQ(chosen, std::vector<std::string>{"3"});
    chosen.clear();
    box->removeFromParent();
  }
}

TEST_F(UIComboBoxTest, ClosesWithTheBoxAndWithATouchElsewhere) {
  auto* below = Button::create();
  // Covers the height from 0 to 200; the tap 600 below the box lands at 67, inside it.
  below->setContentSize({750, 200});
  below->setPosition(375, 100);
  int clicks = 0;
  below->onClick([&clicks](Ref*) { ++clicks; });
  scene()->add(below);
  make(UIComboBox::ABOVE);

  tap({0, 0});
  tap({0, 0});
  EXPECT_FALSE(isOpen());
  tap({0, 0});
  tap({0, -600});
  EXPECT_FALSE(isOpen());
  // The touch that closes the list isn't swallowed: the button under it gets its click, and
  // nothing counts as chosen.
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(chosen.empty());
}

TEST_F(UIComboBoxTest, ADisabledBoxStaysClosed) {
  make(UIComboBox::BELOW);
  tap({0, 0});
  // Disabling has to close a list that is already open, not just refuse the next tap.
  box->setEnable(false);
  EXPECT_FALSE(isOpen());
  tap({0, 0});
  EXPECT_FALSE(isOpen());
  box->setEnable(true);
  tap({0, 0});
  EXPECT_TRUE(isOpen());
}

TEST_F(UIComboBoxTest, AnOpenListShowsWhatIsAdded) {
  make(UIComboBox::BELOW);
  tap({0, 0});
  box->addData("blue");
  // The new row shows without closing and opening again, and adding it doesn't count as a choice.
  EXPECT_TRUE(shows("blue"));
  EXPECT_TRUE(chosen.empty());
}

TEST_F(UIComboBoxTest, WithoutItsPictureItIsEmptyAndHarmless) {
  // No picture of this name was registered. The box must still be created, and every call below
  // has to get by without the parts it would normally have.
  box = UIComboBox::create({"red"}, UIComboBox::ABOVE, "missing.png", "list.png");
  ASSERT_TRUE(box);
  scene()->add(box);
  box->setIconArrow("closed.png", "open.png");
  box->setDataSelect("red");
  box->addData("green");
  box->onClickBox(nullptr);
  EXPECT_FALSE(shows("red"));
}

}  // namespace
