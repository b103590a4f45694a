/*
 * Checks labels by their measures and by their pixels. LabelTest compares sizes, line counts and
 * letters, mostly with those of other labels, so that few numbers depend on the font.
 * LabelLooksTest draws a label into a small picture and looks for pixels near a colour; find() can
 * be called again on the same label after a change, and the two results are compared.
 */
#include "engine/nodes/Label.h"

#include "tests/support/DrawingTest.h"

namespace {

class LabelTest : public EngineTest {
 protected:
  static Label* label(const std::string& text, float size = 20) { return Label::create(text, "", size); }
  static float lineHeight(float size = 20) { return label("A", size)->height(); }
};

class LabelLooksTest : public DrawingTest {
 protected:
  // How many pixels come near to the colour, and the rectangle around them.
  struct Spot {
    int pixels = 0;
    // The edges start inside out, so the first pixel found sets all four. If none is found they
    // stay as they are, and pixels is 0.
    int left = 1000, right = -1, top = 1000, bottom = -1;
  };
  // Puts the label's lower left corner at (20, 20) of a picture 200 by 80. Rows count from the
  // top, so a box of 100 by 50 covers columns 20 to 119 and rows 10 to 59. The label's anchor and
  // position stay changed afterwards.
  Spot find(Label* label, Rgb color) const {
    label->setAnchor(0, 0);
    label->setPosition(20, 20);
    Node* holder = Node::create();
    holder->add(label);
    const Pixels picture = drawn(holder, {200, 80});
    Spot spot;
    for (int y = 0; y < picture.height; ++y) {
      for (int x = 0; x < picture.width; ++x) {
        const uint8_t* pixel = picture.row(y) + 4 * x;
        const int distance =
            std::abs(pixel[0] - color.r) + std::abs(pixel[1] - color.g) + std::abs(pixel[2] - color.b);
        // Leaves out soft edges: a pixel must be at least half opaque, and its three differences
        // may add up to 60. For red, (255, 30, 30) still counts and (255, 30, 31) does not.
        if (pixel[3] < 128 || distance > 60) continue;
        ++spot.pixels;
        spot.left = std::min(spot.left, x);
        spot.right = std::max(spot.right, x);
        spot.top = std::min(spot.top, y);
        spot.bottom = std::max(spot.bottom, y);
      }
    }
    label->removeFromParent();
    return spot;
  }
};

}  // namespace

TEST_F(LabelTest, TheSizeIsRightAtOnce) {
  Label* text = label("");
  EXPECT_EQ(text->width(), 0);
  // Even an empty text has the height of one line.
  EXPECT_GT(text->height(), 0);
  text->setText("12");
  const Size two = text->contentSize();
  EXPECT_GT(two.width, 0);
  text->setText("1212");
  EXPECT_FLOAT_EQ(text->width(), 2 * two.width);
  text->setFontSize(40);
  // Twice the letters at twice the size make four times the width of "12".
  EXPECT_FLOAT_EQ(text->width(), 4 * two.width);
  EXPECT_FLOAT_EQ(text->height(), 2 * two.height);
  text->setText("12\n1212\n");
  EXPECT_FLOAT_EQ(text->width(), 4 * two.width);
  // The line end at the close opens a third, empty line: three lines of double height make six.
  EXPECT_FLOAT_EQ(text->height(), 6 * two.height);
  EXPECT_EQ(text->lineCount(), 3);
  text->setLineSpacing(-10);
  // Spacing counts between lines: three lines have two gaps, so -10 takes away 20.
  EXPECT_FLOAT_EQ(text->height(), 6 * two.height - 20);
  text->setBox({300, 0});
  // A box width replaces the text's own; a box height of 0 leaves the height free.
  EXPECT_EQ(text->width(), 300);
}

TEST_F(LabelTest, AMissingFontFallsBackToThePlatforms) {
  const Size size = Label::createWithSystemFont("Level 12", "Helvetica", 20)->contentSize();
  EXPECT_GT(size.width, 20);
  EXPECT_EQ(Label::create("Level 12", "Fonts/missing.ttf", 20)->contentSize(), size);
  // This call takes no size, and its fallback comes out as large as the others at 20.
  EXPECT_EQ(Label::createWithBitmapFont("Level 12", "Fonts/missing.fnt")->contentSize(), size);
}

TEST_F(LabelTest, LinesBreakWhereTheyMay) {
  const float letter = label("0")->width();
  const struct {
    const char* text;
    int lines;
  } cases[] = {
      {"00000 00000", 2},      // "00000 0000" would fit, but words stay whole
      {"000 000 000 000", 2},  // the space between the lines takes no room
      {"0000000 0000 0000000", 3},
      {"000000000000000000000", 3},  // a word longer than a line
      {"00\n\n00", 3},
      {"強化石を使って武器", 2},
      // Five letters fit; but commas stay with what they follow, and brackets with what they enclose.
      {"強化石を使う強化石を", 2},
      {"強化石を使、強化石を", 3},
      {"強化石を「使強化石を", 3},
  };
  for (const auto& [text, lines] : cases) {
    Label* wrapped = label(text);
    // Ten digits fit, with a tenth of one to spare for rounding. "000 000 000" would need eleven,
    // so the second line starts at the third word. In "強化石を使、強化石を" the comma would open the second
    // line; it takes 使 along, which leaves 強化石を, 使、強化石 and を.
    wrapped->setBox({letter * 10.1f, 0});
    EXPECT_EQ(wrapped->lineCount(), lines) << text;
    wrapped->setWraps(false);
    // Without wrapping just the line ends in the text count: "00\n\n00" has two and so three
    // lines.
    EXPECT_EQ(wrapped->lineCount(), std::count(text, text + std::strlen(text), '\n') + 1) << text;
  }
}

TEST_F(LabelTest, ShrinkingFitsTheBoxAndStartsFromTheSetSize) {
  Label* text = label("A long name for a small plate", 30);
  text->setWraps(false);
  text->setOverflow(Overflow::shrink);
  // The free height shows the size of the letters.
  text->setBox({200, 0});
  EXPECT_LT(text->height(), lineHeight(30));
  EXPECT_GT(text->height(), lineHeight(10));
  text->setText("Short");
  // A short text is back at size 30, so shrinking does not start from the size the longer text was
  // shrunk to.
  EXPECT_FLOAT_EQ(text->height(), lineHeight(30));

  // Wrapped first: two lines of half the height need less shrinking than one long line.
  text->setText("A long name for a small plate");
  const float oneLine = text->height();
  text->setWraps(true);
  text->setBox({200, lineHeight(30)});
  EXPECT_EQ(text->contentSize(), Size(200, lineHeight(30)));
  EXPECT_GT(text->lineCount(), 1);
  // The box now fixes the height, so the count of lines has to show the size of the letters: two
  // lines in a box 36 high can be 18 each at most. Too many lines would mean that they were shrunk
  // further than needed.
  EXPECT_GT(lineHeight(30) / static_cast<float>(text->lineCount()), oneLine / 2);
}

TEST_F(LabelTest, OnlyGrowingTextIsHigherThanItsBox) {
  for (const auto& [overflow, height] : {std::pair(Overflow::none, 30.0f),
                                         {Overflow::clamp, 30.0f},
                                         {Overflow::shrink, 30.0f},
                                         {Overflow::growHeight, 3 * lineHeight()}}) {
    Label* text = label("one\ntwo\nthree");
    text->setBox({100, 30});
    text->setOverflow(overflow);
    // Three lines are higher than 30, yet the box decides the size for all but growHeight.
    EXPECT_EQ(text->contentSize(), Size(100, height)) << static_cast<int>(overflow);
  }
}

TEST_F(LabelTest, LettersKeepTheirLooksUntilTheTextChanges) {
  Label* text = label("é 龍\n😀");
  // Counts characters, not bytes: é, the space, 龍, the line end and the emoji. The space and the
  // line end keep their places 1 and 3, but there is no letter to get there.
  EXPECT_EQ(text->letterCount(), 5);
  EXPECT_FALSE(text->letter(1));
  EXPECT_FALSE(text->letter(3));
  EXPECT_FALSE(text->letter(-1));
  EXPECT_FALSE(text->letter(5));
  ASSERT_TRUE(text->letter(2));
  ASSERT_TRUE(text->letter(4));
  text->letter(2)->setOpacity(0);
  // The same text again is no change, and neither is a new font size; the hidden letter stays
  // hidden.
  text->setText("é 龍\n😀");
  text->setFontSize(30);
  EXPECT_EQ(text->letter(2)->opacity(), 0);
  text->setText("é 龍");
  // The third letter is the same as before, but the text as a whole changed, so it starts afresh.
  EXPECT_EQ(text->letter(2)->opacity(), 255);
}

TEST_F(LabelLooksTest, OutlineAndShadowLieBehindTheLetters) {
  Label* text = Label::create("H", "", 40);
  text->setTextColor(Rgb::red);
  const Spot body = find(text, Rgb::red);
  ASSERT_GT(body.pixels, 0);
  text->setOutline(Rgb::green, 2);
  text->setShadow(Rgb::blue, {5, -5});
  const Spot outlined = find(text, Rgb::red);
  // Outline and shadow are added around the letters without moving them.
  EXPECT_EQ(outlined.left, body.left);
  EXPECT_EQ(outlined.top, body.top);
  const Spot outline = find(text, Rgb::green);
  EXPECT_NEAR(outline.left, body.left - 2, 1);
  EXPECT_NEAR(outline.right, body.right + 2, 1);
  EXPECT_NEAR(outline.top, body.top - 2, 1);
  EXPECT_NEAR(outline.bottom, body.bottom + 2, 1);
  const Spot shadow = find(text, Rgb::blue);
  // The shadow is cast by the outlined letter, so it is measured from the outline. Its offset
  // counts upwards and the picture's rows downwards: -5 is five rows further down.
  EXPECT_EQ(shadow.right, outline.right + 5);
  EXPECT_EQ(shadow.bottom, outline.bottom + 5);

  text->letter(0)->setOpacity(0);
  for (const Rgb color : {Rgb::red, Rgb::green, Rgb::blue}) EXPECT_EQ(find(text, color).pixels, 0);
}

TEST_F(LabelLooksTest, TextStandsInItsBoxAsAligned) {
  Label* text = Label::create("HH", "", 20);
  text->setBox({100, 50});
  text->setWraps(false);
  const Spot start = find(text, Rgb::white);
  text->setAlign(Align::end, Align::end);
  const Spot end = find(text, Rgb::white);
  text->setAlign(Align::centre, Align::centre);
  const Spot centre = find(text, Rgb::white);
  EXPECT_LT(start.left, 24);
  EXPECT_GT(end.right, 115);
  // The sum of two edges is twice the middle, and the blank margins beside the letters cancel out:
  // with 22 at the start and 117 at the end, a centred text from 54 to 85 gives 139 as well.
  EXPECT_NEAR(centre.left + centre.right, start.left + end.right, 2);
  EXPECT_LT(start.bottom, end.top);
  EXPECT_NEAR(centre.top + centre.bottom, start.top + end.bottom, 2);

  // What is too long is cut at the box's edge.
  text->setText("HHHHHHHHHHHHHH");
  text->setAlign(Align::start);
  EXPECT_GT(find(text, Rgb::white).right, 125);
  text->setOverflow(Overflow::clamp);
  // The box ends with column 119; a gap between two letters may lie just there, hence the 3.
  EXPECT_NEAR(find(text, Rgb::white).right, 119, 3);
}

TEST_F(LabelLooksTest, BitmapFontsShrinkAndAreStruckThrough) {
  // Two letters, each a red block of 8 by 10 pixels.
  addPicture("Fonts/digits.png", 16, 10);
  // The ids are the character codes of 0, 1 and 2. Letters are 8 wide but advance by 10, so two
  // columns stay free after each.
  addFile("Fonts/digits.fnt",
          "info face=\"digits\" size=12\n"
          "common lineHeight=12 base=10 scaleW=16 scaleH=10 pages=1 packed=0\n"
          "page id=0 file=\"digits.png\"\n"
          "char id=48 x=0 y=0 width=8 height=10 xoffset=0 yoffset=0 xadvance=10 page=0 chnl=15\n"
          "char id=49 x=8 y=0 width=8 height=10 xoffset=0 yoffset=0 xadvance=10 page=0 chnl=15\n"
          "char id=50 x=8 y=0 width=2000000000 height=10 xoffset=0 yoffset=0 xadvance=10 page=0 chnl=15\n");
  Label* text = Label::createWithBitmapFont("0101", "Fonts/digits.fnt");
  // Four advances of 10, and the line height of 12 rather than the 10 of the blocks.
  EXPECT_EQ(text->contentSize(), Size(40, 12));
  text->setTextColor(Rgb::red);
  EXPECT_EQ(find(text, Rgb::red).pixels, 4 * 8 * 10);
  text->setText("0120");
  EXPECT_EQ(find(text, Rgb::red).pixels, 3 * 8 * 10) << "the 2 reaches past the picture";
  text->setText("0101");
  text->setStrikeThrough(true);
  // The line also fills the gaps between the blocks, so there are more than 320 pixels.
  EXPECT_GT(find(text, Rgb::red).pixels, 4 * 8 * 10);
  text->setStrikeThrough(false);
  text->setBox({20, 0});
  text->setWraps(false);
  text->setOverflow(Overflow::shrink);
  // 40 has to fit into 20, so the scale is a half and the height goes from 12 to 6.
  EXPECT_EQ(text->contentSize(), Size(20, 6));
  EXPECT_LE(find(text, Rgb::red).right, 40);
}
