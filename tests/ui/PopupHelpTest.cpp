/*
 * Turns the pages of the help popup by its arrows and page numbers and checks the row of number
 * buttons for different page counts. Titles and bodies come from key patterns filled with the page
 * number, counted from 1. The fixture therefore fills the language table first and has the texts
 * read from it afterwards.
 */
#include "game/ui/popups/PopupHelp.h"

#include "game/core/TextManager.h"
#include "game/ui/TovMenuItemSprite.h"
#include "tests/support/GameTest.h"

namespace {

class PopupHelpTest : public GameTest {
 protected:
  PopupHelpTest() {
    // The rows are out of order and the first two pages have no body, so a page must be found by
    // its key and not by its position.
    setTable(E_TABLE::LANGUAGE_TEXT,
             R"([{"key":"title_1","text_en":"First"}, {"key":"title_3","text_en":"Third"},
                                         {"key":"body_3","text_en":"The end"}, {"key":"title_2","text_en":"Second"}])");
    TextManager::getInstance()->textInit();
    for (const char* name : {"btn_x", "arrow_L02", "arrow_R02"})
      addPicture("Assets/ui_common/" + std::string(name) + ".png", 40, 40);
  }
  void turn(const std::string& button) {
    run(0.2f);
    press(button);
  }
};

TEST_F(PopupHelpTest, TurnsItsPages) {
  PopupHelp::create(3, "title_%d", "body_%d")->show();
  EXPECT_TRUE(shows("First"));
  // At either end the arrow that leads nowhere still exists but is hidden.
  EXPECT_FALSE(find("PREV")->isShown());
  turn("NEXT");
  EXPECT_TRUE(shows("Second"));
  turn("PREV");
  EXPECT_TRUE(shows("First"));
  turn("NEXT");
  turn("NEXT");
  EXPECT_TRUE(shows("Third"));
  EXPECT_FALSE(find("NEXT")->isShown());
  EXPECT_TRUE(shows("The end"));
  run(0.2f);
  // A number leads straight to its page, here from the third back to the first.
  pressText("1");
  EXPECT_TRUE(shows("First"));
  turn("CLOSE");
  EXPECT_FALSE(find(DelegatePopup::popupTag));
}

TEST_F(PopupHelpTest, PageButtonsStandInTheMiddleAndShrinkWhenThereAreMany) {
  // Up to ten buttons keep their width of 50, as 606 / 10 - 10 is still 50.6. Thirteen share the
  // 606 and come to about 36.6 each.
  const std::pair<int, float> widths[] = {{1, 50}, {9, 50}, {10, 50}, {13, 606 / 13.0f - 10}};
  for (const auto& [pages, width] : widths) {
    DelegatePopup* popup = PopupHelp::create(pages, "title_%d", "body_%d");
    popup->show();
    const Node* menu = find("NEXT")->parent();
    // The number buttons are tagged with their page, from 1 to the page count.
    const Node* first = menu->find(1);
    const Node* last = menu->find(pages);
    EXPECT_FLOAT_EQ(first->width(), width) << pages;
    // The left and right edges add up to twice the middle, so the row is centred at 363 however
    // many buttons there are.
    EXPECT_NEAR(first->boundingBox().x + last->boundingBox().right(), 726, 0.01f) << pages;
    popup->hide();
  }
}

TEST_F(PopupHelpTest, WithoutPagesOnlyTheFrameIsThere) {
  PopupHelp::create(0, "title_%d", "body_%d")->show();
  EXPECT_FALSE(find("NEXT"));
  turn("CLOSE");
  EXPECT_FALSE(find(DelegatePopup::popupTag));
}

}  // namespace
