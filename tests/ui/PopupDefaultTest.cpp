/*
 * Checks where the buttons of the standard popup stand, what a press or the back key does, and how
 * prices and notices are shown. Most tests build on the fixture's popup and a list into which the
 * callbacks write; the notice and the yes or no question create popups of their own from the
 * game's texts.
 */
#include "game/ui/popups/PopupDefault.h"

#include "game/core/items/InfoItems.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"
#include "tests/support/GameTest.h"

namespace {

class PopupDefaultTest : public GameTest {
 protected:
  // The buttons take their size from this picture: 220 by 88, which the distances below rely on.
  PopupDefaultTest() { addPicture("Assets/ui_common/popup_btn_no.png", 220, 88); }

  static Vec2 middle(const Node* button) {
    return button->toWorld({button->width() / 2, button->height() / 2});
  }
  PopupDefault::Callback log(const std::string& what) {
    return [this, what](PopupDefault* sender) {
      EXPECT_EQ(sender, popup);
      calls.push_back(what);
    };
  }

  // The reference keeps the popup alive after it has closed, so its parent can still be asked for.
  RefPtr<PopupDefault> popup = PopupDefault::create("Title", "Message");
  std::vector<std::string> calls;
};

TEST_F(PopupDefaultTest, ButtonsStandInPairsBelowTheMessage) {
  popup->show();
  const Node* first = popup->addButton("1");
  // Title 75, message 250, buttons 119; the box stands in the middle of the screen.
  EXPECT_EQ(middle(first), Vec2(375, 667 - 444 / 2 + 119 / 2.0f + 5));
  const Node* second = popup->addButton("2");
  const Node* third = popup->addButton("3");
  // 240 is the button's width of 220 and a gap of 20. The third stands alone in its row, centred
  // at half of that, and 88 + 20 = 108 lower.
  EXPECT_EQ(middle(second) - middle(first), Vec2(240, 0));
  EXPECT_EQ(middle(third) - middle(first), Vec2(120, -108));
}

TEST_F(PopupDefaultTest, AButtonCallsAndCloses) {
  // The last argument keeps the popup open after the press; without it the popup closes, as "go"
  // does.
  Node* stay = popup->addButton("stay", true, log("stay"), false);
  Node* go = popup->addButton("go", true, log("go"));
  popup->show();
  run(0.2f);
  press(stay);
  EXPECT_TRUE(popup->parent());
  run(0.2f);
  press(go);
  EXPECT_FALSE(popup->parent());
  EXPECT_EQ(calls, (std::vector<std::string>{"stay", "go"}));
}

TEST_F(PopupDefaultTest, TheBackKeyStandsForTheLastButtonThatAsksForIt) {
  popup->addButton("first", true, log("first"));
  popup->addButton("second", true, log("second"), false);
  popup->addButton("third", false, log("third"));
  popup->show();
  // The third button doesn't ask for the back key, so the second answers. The popup closes
  // although a press on that button would have left it open.
  popup->backkey();
  EXPECT_EQ(calls, std::vector<std::string>{"second"});
  EXPECT_FALSE(popup->parent());
}

TEST_F(PopupDefaultTest, ALargePriceFitsItsButton) {
  const RefPtr<InfoItems> price = InfoItems::create(1);
  for (const bool isString : {false, true}) {
    // Twenty digits, more than a 64-bit integer holds. Shortened, 98.76 is cut to 98.7 and not
    // rounded up.
    price->setCount("98765432109876543210");
    price->setString(isString);
    const Node* button = popup->addButton(price);
    // The child added last reaches furthest to the right and must end within the button.
    EXPECT_LE(button->children().back()->boundingBox().right(), button->width()) << isString;
  }
  popup->show();
  EXPECT_TRUE(shows("98.7F"));
}

TEST_F(PopupDefaultTest, ANoticeIsShownAtOnce) {
  useGamePackage();
  // Takes the key of a text, not the text itself, and shows it without any time passing.
  PopupDefault::showNotice("t_ui_error_12");
  for (const char* text : {"Notice", "This opens once you have had weapon 76.", "OK"})
    EXPECT_TRUE(shows(text)) << text;
}

TEST_F(PopupDefaultTest, TheBackKeyAnswersNo) {
  useGamePackage();
  std::string answers;
  const auto ask = [&] {
    PopupDefault::ask(
        "Sword", "Buy it?", [&] { answers += 'y'; }, [&] { answers += 'n'; });
    run(0.5f);
  };
  ask();
  find<PopupDefault>(DelegatePopup::popupTag)->backkey();
  ask();
  pressText("Yes");
  ask();
  pressText("No");
  // One letter for each question in turn: back key, Yes, No.
  EXPECT_EQ(answers, "nyn");
}

}  // namespace
