/*
 * Steps time by hand through four actions that a label runs and compares the label's text, place,
 * letters or colour with values worked out beforehand. The fixture puts the label into the scene
 * first, because its actions advance with the scene's steps. Each test looks both at the way there
 * and at what is left once the action has ended or been stopped.
 */
#include "engine/actions/Actions.h"
#include "engine/widgets/TextView.h"
#include "game/ui/actions/NumberFromTo.h"
#include "game/ui/actions/Shake.h"
#include "game/ui/actions/TextTyping.h"
#include "game/ui/actions/TintBlink.h"
#include "tests/support/EngineTest.h"

namespace {

class OwnActionsTest : public EngineTest {
 protected:
  OwnActionsTest() { scene()->add(label); }

  // One digit a letter: 1 when it is shown.
  std::string lettersShown() {
    std::string shown;
    for (int i = 0; i < label->letterCount(); ++i) {
      const Letter* letter = label->letter(i);
      // The space has no letter object, so it stays a space here and the result lines up with the
      // label's text.
      shown += !letter ? ' ' : letter->opacity() ? '1' : '0';
    }
    return shown;
  }

  RefPtr<Label> label = Label::createWithSystemFont("0123 56789", "Helvetica", 20);
};

TEST_F(OwnActionsTest, NumberFromToCounts) {
  using Type = NumberFromTo::E_TYPE;
  struct Case {
    int from, to;
    Type type;
    const char* start;
    const char* half;
    const char* end;
  };
  constexpr int highest = std::numeric_limits<int>::max();
  // Halfway from 125 to 0 is 62.5, which is cut to 62, or 01:02; -1.5 is cut towards zero to -1.
  // The highest int can't be held exactly by a float, so it shows whether the end value survives
  // the arithmetic. A type outside the enum leaves the text as it was.
  const Case cases[] = {
      {125, 0, Type::MINUTES_SECONDS, "02:05", "01:02", "00:00"},
      {125, 0, Type::NUMBER, "125", "62", "0"},
      {-3, 0, Type::NUMBER, "-3", "-1", "0"},
      {highest, highest, Type::NUMBER, "2147483647", "2147483647", "2147483647"},
      {125, 0, static_cast<Type>(2), "text", "text", "text"},
  };
  auto* widget = TextView::create("text");
  scene()->add(widget);
  for (const Case& test : cases) {
    label->setText("text");
    widget->setString("text");
    label->run(NumberFromTo::create(1, test.from, test.to, test.type));
    // The opposite count, reversed and then copied, has to show the same texts as the plain one on
    // the label.
    widget->run(NumberFromTo::create(1, test.to, test.from, test.type)->reverse()->clone());
    for (const auto& [seconds, expected] :
         {std::pair(0.0f, test.start), {0.5f, test.half}, {0.5f, test.end}}) {
      step(seconds);
      EXPECT_EQ(label->text(), expected);
      EXPECT_EQ(widget->label()->text(), expected);
    }
  }
}

TEST_F(OwnActionsTest, ShakeStaysNearAndReturns) {
  label->setPosition(100, 200);
  label->run(Shake::create(1, 40, 5)->clone());
  // Nine steps make 0.9 of the one second, so the shake is still under way; the tenth ends it.
  for (int frame = 0; frame < 9; ++frame) {
    step(0.1f);
    EXPECT_NE(label->position(), Vec2(100, 200));
    EXPECT_NEAR(label->position().x, 100, 40);
    EXPECT_NEAR(label->position().y, 200, 5);
  }
  step(0.1f);
  EXPECT_EQ(label->position(), Vec2(100, 200));
}

TEST_F(OwnActionsTest, TextTypingRevealsLetterByLetter) {
  // Held here because the same action runs twice, and the second run must hide the letters again.
  RefPtr<TextTyping> typing = TextTyping::create(1);
  for (int run = 0; run < 2; ++run) {
    label->run(typing);
    for (const char* shown : {"0000 00000", "1000 00000", "1110 00000", "1111 11100", "1111 11111"}) {
      EXPECT_EQ(lettersShown(), shown);
      // The times add up to 0.11, 0.31, 0.81 and 1.31 s. Of ten characters that reveals 1, 3, 8
      // and then all; the space counts as one of them.
      step(lettersShown() == "0000 00000" ? 0.11f : lettersShown() == "1000 00000" ? 0.2f : 0.5f);
    }
    EXPECT_EQ(label->actionCount(), 0);
  }
}

TEST_F(OwnActionsTest, TextTypingTakenOffShowsAllLetters) {
  label->run(action::sequence(TextTyping::create(1), action::wait(1)));
  step(0.5f);
  EXPECT_EQ(lettersShown(), "1111 00000");
  // The typing sits inside a sequence, so the stop has to reach it there.
  label->stopActions();
  EXPECT_EQ(lettersShown(), "1111 11111");

  // Kept beyond the life of its label, it touches nothing.
  RefPtr<TextTyping> kept = TextTyping::create(1);
  label->run(kept);
  step(0.5f);
  label->removeFromParent();
  // The scene has let go of the label already, so this drops the fixture's hold while the action
  // is still held.
  label = nullptr;
  step();
}

TEST_F(OwnActionsTest, TintBlinkGivesTheColourBack) {
  label->setColor(Rgb::green);
  label->run(TintBlink::create(10, Rgb::red));
  // Progress 0.1 to 0.9 sums up to more than 2.5 at 0.7 and, from there, never again.
  for (int frame = 1; frame < 10; ++frame) {
    step(1);
    EXPECT_EQ(label->color(), frame < 7 ? Rgb::green : Rgb::red) << frame;
  }
  step(1);
  EXPECT_EQ(label->color(), Rgb::green);
}

}  // namespace
