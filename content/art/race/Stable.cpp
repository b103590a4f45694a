/*
 * Puts the racers together from the hero and monster workshops. A lane picks its row of looks,
 * whose colour names dress the horse and give colourOf its ink. A runner is a hero's walking
 * figure with that lane's horse laid over it, both at the same frame. Orders can ask for a bare
 * horse or the caster.
 */
#include "race/Stable.h"

#include "base/Painter.h"
#include "hero/Figure.h"
#include "monsters/Sculptor.h"

namespace racecourse {

namespace {

constexpr int horseWidth = 54, horseHeight = 38;

// In the colours of the bestiary.
constexpr struct {
  const char *cloth, *coat, *mane;
} looks[lanes] = {{"red", "snow", "steel"},   {"blue", "copper", "cream"}, {"amber", "coal", "silver"},
                  {"green", "brown", "coal"}, {"violet", "cream", "gold"}, {"pink", "steel", "snow"}};

// "race_caster ARM MOUTH": down to his belt.
Pixmap paintCaster(const Order& order) {
  return monsters::Sculptor(monsters::Words{"caster", order.words.at(0), order.words.at(1)}, order.width,
                            order.height)
      .sculpt(order.width / 2 - 8, order.height - 5);
}

const Painter horses("race_horse",
                     [](const Order& order) { return horse(order.number(0), order.number(1)); });
const Painter caster("race_caster", paintCaster);

}  // namespace

Ink colourOf(int lane) {
  // Lanes count from 1 and the table from 0, so lane 6 reads looks[5]; nothing checks the range.
  return monsters::Bestiary::loaded().colours.at(looks[lane - 1].cloth);
}

Pixmap horse(int lane, int frame) {
  const auto& look = looks[lane - 1];
  const monsters::Words words = {"racehorse", "stride_" + std::to_string(frame),
                                 std::string("c=") + look.cloth, std::string("a=") + look.coat,
                                 std::string("k=") + look.mane};
  return monsters::Sculptor(words, horseWidth, horseHeight).sculpt(horseWidth / 2, horseHeight - 3);
}

Pixmap runner(int lane, int skin, int frame) {
  constexpr int height = 69;
  Pixmap picture(horseWidth, height);
  picture.stamp(hero::drawWhole(hero::skin(skin), hero::Pose::of("walk", frame)), 10, 0);
  // The horse comes second to cover the rider's legs, and 69 - 38 = 31 sets it on the bottom edge.
  picture.stamp(horse(lane, frame), 0, height - horseHeight);
  return picture;
}

}  // namespace racecourse
