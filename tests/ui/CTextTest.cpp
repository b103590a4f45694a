/*
 * Checks a text widget that turns mark-up of the form {#colour:letters} into plain letters with
 * coloured runs. Each test makes a text in a known own colour, then compares the letters shown and
 * the colour each is drawn in. The mark-up is read only for a font file that exists, so the
 * fixture registers one first.
 */
#include "game/ui/CText.h"

#include "engine/nodes/Label.h"
#include "tests/support/EngineTest.h"

namespace {

const std::string font = "Fonts/text.ttf";
constexpr Rgb own{1, 2, 3};

class CTextTest : public EngineTest {
 protected:
  CTextTest() { addFile(font, "any file will do"); }

  CText* make(const std::string& text) {
    CText* made = CText::createWithTTF(text, font, 20);
    made->setTextColor(own);
    return made;
  }
  // The colour that each letter is drawn in.
  static Rgb colorOf(const CText* text, int index) {
    // Only letters inside a run carry a colour; the rest, like the C in the first case below, are
    // drawn in the label's text colour.
    const Letter* letter = text->label()->letter(index);
    return letter && letter->hasColor() ? letter->color() : text->label()->textColor().rgb();
  }
};

TEST_F(CTextTest, MarkUpColoursRuns) {
  struct Case {
    const char* text;
    const char* shown;
    std::vector<Rgb> colors;
  };
  const Rgb red = Rgb::red, green = Rgb::green;
  // Colours are compared per letter, not per byte, as the Korean case shows. A run without its
  // colon or closing brace stays as written. Names must match in case, so Yellow gives black, and
  // in zz10FF the unreadable pair counts as 0, giving 0, 16, 255. Only as many letters are
  // compared as colours are listed.
  const Case cases[] = {
      {"{#red:A}{#00FF00:B}C", "ABC", {red, green, own}},
      {"x {#yellow:1,2} y", "x 1,2 y", {own, own, {255, 203, 0}, {255, 203, 0}, {255, 203, 0}, own, own}},
      {"한{#00ff00:글}字", "한글字", {own, green, own}},
      {"{#red:A", "{#red:A", {own, own}},
      {"{#red A}", "{#red A}", {own, own}},
      {"{#red:A} {#red", "A {#red", {red, own, own}},
      {"{#Yellow:A}{#zz10FF:B}", "AB", {Rgb::black, {0, 16, 255}}},
      {"a: } b", "a: } b", {own, own}},
      {"", "", {}},
  };
  for (const Case& test : cases) {
    const CText* text = make(test.text);
    EXPECT_EQ(text->getString(), test.shown);
    for (size_t i = 0; i < test.colors.size(); ++i)
      EXPECT_EQ(colorOf(text, static_cast<int>(i)), test.colors[i]) << test.text << " letter " << i;
  }
}

TEST_F(CTextTest, ColoursStayUntilTheLettersChange) {
  CText* text = make("{#red:5}");
  text->setString("{#blue:5}");
  // Both texts show the same 5, so the new mark-up has no effect and red stays. Going through
  // another string first lets the blue in.
  EXPECT_EQ(colorOf(text, 0), Rgb::red);
  text->setString("6");
  EXPECT_EQ(colorOf(text, 0), own);
  text->setString("{#blue:5}");
  EXPECT_EQ(colorOf(text, 0), Rgb::blue);
}

// A dark text would swallow its bright runs otherwise.
TEST_F(CTextTest, TheOwnColourDoesNotTintRuns) {
  CText* text = make("{#red:A}b");
  text->setTextColor(Rgb::white);
  text->setColor({10, 20, 30});
  EXPECT_EQ(colorOf(text, 0), Rgb::red);
  EXPECT_EQ(colorOf(text, 1), Rgb(10, 20, 30));
}

TEST_F(CTextTest, TheFontNameChoosesTheKind) {
  CText* missing = CText::createWithTTF("{#red:A}", "Fonts/none.ttf", 20);
  EXPECT_EQ(missing->getString(), "{#red:A}");
  // With a missing font file the braces stay visible and bold has no effect.
  missing->enableBold();
  EXPECT_FALSE(missing->label()->isBold());

  const CText* bitmap = CText::createWithBMFont("{#red:A}", "Fonts/font.fnt", 56);
  EXPECT_EQ(bitmap->getString(), "{#red:A}");
  // A bitmap font gets its size by scaling: asking for 56 doubles this one.
  EXPECT_FLOAT_EQ(bitmap->scale(), 2);

  CText* text = make("A");
  text->enableBold();
  EXPECT_TRUE(text->label()->isBold());
  // A name that is no font file switches the label to a system font and keeps the size of 20.
  text->setFontName("Helvetica");
  EXPECT_EQ(text->label()->kind(), Label::Kind::system);
  EXPECT_FLOAT_EQ(text->label()->fontSize(), 20);
}

TEST_F(CTextTest, TheSizeFollowsAtOnce) {
  CText* text = make("A long text");
  // Nothing runs between the changes and the checks, so the size must be right as soon as each
  // setter returns.
  const Size size = text->contentSize();
  text->setString("A much longer text");
  EXPECT_GT(text->width(), size.width);
  text->setFontSize(40);
  EXPECT_GT(text->height(), size.height);
  text->setTextAreaSize({100, 30});
  EXPECT_EQ(text->contentSize(), Size(100, 30));
  // A fixed area cuts the height to 30; with growHeight the text may exceed it again.
  text->setTextOverflow(Overflow::growHeight);
  EXPECT_GT(text->height(), 30);
  EXPECT_EQ(text->contentSize(), text->label()->contentSize());
}

}  // namespace
