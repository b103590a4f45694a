// The figures at the prison's gate: "paint keeper baphomet idle". The last list of the line counts the four
// frames of a motion.
#include "base/Painter.h"
#include "monsters/Sculptor.h"

namespace {

// Free pixels above the figure, into which it jumps, and below it, for its aura.
constexpr int headroom = 6, footroom = 2;

Pixmap figureOf(const std::string& role, int width, int height) {
  return monsters::Sculptor("keepers " + role, width, height).sculpt(width / 2, height - 2);
}

// All but the feet sinks by `crouch` pixels, and the whole rises by `lift`.
Pixmap posed(const Order& order, int crouch, int lift) {
  constexpr int feet = 6;
  const Pixmap figure =
      figureOf(order.words.at(0), order.width - 2 * footroom, order.height - headroom - footroom);
  Pixmap picture(order.width, order.height);
  for (int y = 0; y < figure.height(); ++y) {
    const int row = headroom + y - lift + (y < figure.height() - feet ? crouch : 0);
    for (int x = 0; x < figure.width(); ++x) picture.blend(footroom + x, row, figure.at(x, y));
  }
  return picture;
}

// A glow that reaches two pixels beyond the figure.
Pixmap auraOf(const Pixmap& figure, Ink glow) {
  Pixmap aura(figure.width(), figure.height());
  for (const int reach : {2, 1}) {
    Ink ink = glow;
    ink.a = glow.a / reach;
    for (int y = 0; y < figure.height(); ++y) {
      for (int x = 0; x < figure.width(); ++x) {
        if (!figure.at(x, y).isClear()) aura.ellipse(x, y, reach, reach, ink);
      }
    }
  }
  return aura;
}

Pixmap paintKeeper(const Order& order) {
  const std::string& motion = order.words.at(1);
  if (motion == "icon") return figureOf(order.words.at(0), order.width / 2, order.height / 2);
  if (motion == "shadow") {
    Pixmap shadow(order.width, order.height);
    shadow.ellipse(order.width / 2.0f, order.height - 4, 11, 2, Ink(0x100818, 110));
    return shadow;
  }
  const int frame = order.number(order.values.size() - 1) - 1;
  constexpr int breath[] = {0, 1, 2, 1}, jumpCrouch[] = {3, 0, 0, 4}, jumpLift[] = {0, 4, 6, 0};
  if (motion == "attack") return posed(order, jumpCrouch[frame], jumpLift[frame]);
  const bool flies = order.words.at(0) == "beelzebub";
  const Pixmap idle = flies ? posed(order, 0, breath[frame]) : posed(order, breath[frame] > 0, 0);
  return motion == "aura" ? auraOf(idle, Ink(flies ? 0x90F060 : 0xFFD050, 150 + 50 * breath[frame])) : idle;
}

const Painter keeper("keeper", paintKeeper);

}  // namespace
