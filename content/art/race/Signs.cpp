// The numbers, words, medals and small effects of the race.
#include "race/Signs.h"

#include "base/Painter.h"
#include "base/Shape.h"
#include "icons/Icon.h"
#include "monsters/Bestiary.h"
#include "places/kit/Building.h"
#include "race/Stable.h"

namespace racecourse {

namespace {

constexpr std::string_view alphabet = "ACDEFGHINORSTY!mx0123456789_";
constexpr int letterHeight = 7;

// The columns of the shape that spell the text, with an empty one between two letters.
std::vector<int> columnsOf(const Shape& letters, const std::string& text) {
  std::vector<int> columns;
  for (const char wanted : text) {
    if (!columns.empty()) columns.push_back(-1);
    size_t letter = 0;
    for (int x = 0; x < letters.width(); ++x) {
      if (letters.at(x, 0) == '0')
        ++letter;
      else if (alphabet.at(letter) == wanted)
        columns.push_back(x);
    }
  }
  return columns;
}

Ink colourNamed(const std::string& name) {
  return monsters::Bestiary::loaded().colours.at(name);
}

Pixmap sheet(const Order& order, int block) {
  return {order.width / block, order.height / block};
}

Pixmap withInMiddle(Pixmap on, const Pixmap& picture) {
  centre(on, picture, on.width() / 2, on.height() / 2);
  return on;
}

// A board with cut corners and a lit upper edge, inside room for its outline.
void board(Pixmap& picture, int height, Ink ink) {
  const int width = picture.width();
  picture.box(2, 1, width - 4, height - 2, ink.shaded(-1.5f));
  picture.box(2, 1, width - 4, 1, ink.shaded(1.5f));
  picture.box(1, 2, width - 2, height - 4, ink);
}

// "race_words TEXT COLOUR DOT BLOCK"
Pixmap paintWords(const Order& order) {
  const Pixmap words =
      lettering(order.words.at(0), std::stoi(order.words.at(2)), colourNamed(order.words[1]));
  return withInMiddle(sheet(order, std::stoi(order.words.at(3))), words);
}

// "race_plate DOT": the number of the list's lane, on its colour.
Pixmap paintPlate(const Order& order) {
  Pixmap plate = sheet(order, 2);
  board(plate, plate.height(), colourOf(order.number(0)));
  plate.outline();
  return withInMiddle(plate, lettering(std::to_string(order.number(0)), std::stoi(order.words.at(0)), chalk));
}

// The same in chalk on the track.
Pixmap paintChalkNumber(const Order& order) {
  Pixmap number = withInMiddle(sheet(order, 2), lettering(std::to_string(order.number(0)), 3, chalk));
  for (int y = 0; y < number.height(); ++y) {
    for (int x = 0; x < number.width(); ++x)
      number.set(x, y, number.at(x, y).g > 170 ? Ink(0xF8F4E8, 170) : Ink());
  }
  return number;
}

// A board on a post, with the list's metres.
Pixmap paintDistance(const Order& order) {
  constexpr int boardHeight = 15;
  Pixmap sign = sheet(order, 2);
  sign.box(sign.width() / 2 - 1, 1, 2, sign.height(), places::timber);
  board(sign, boardHeight, order.number(0) == 100 ? 0xD83838 : 0x2C6848);
  sign.outline();
  centre(sign, lettering(order.values[0] + "m", 1, chalk), sign.width() / 2, boardHeight / 2);
  return sign;
}

// The list's place in the running order.
Pixmap paintRank(const Order& order) {
  constexpr const char* endings[] = {"ST", "ND", "RD", "TH", "TH", "TH"};
  const int rank = order.number(0);
  const Ink ink = rank <= 3 ? metals[rank - 1] : Ink(0x9890B8);
  Pixmap mark = sheet(order, 3);
  centre(mark, lettering(order.values[0], 3, ink), 10, mark.height() / 2);
  centre(mark, lettering(endings[rank - 1], 1, ink), 26, mark.height() - 7);
  return mark;
}

// "race_medal RANK BLOCK": a rosette.
Pixmap paintMedal(const Order& order) {
  constexpr Ink ribbons[] = {0xD83838, 0x3C68D8, 0x48A848};
  const int rank = std::stoi(order.words.at(0));
  Pixmap medal = sheet(order, std::stoi(order.words.at(1)));
  const int x = medal.width() / 2, radius = x - 3, y = radius + 2;
  const Ink metal = metals[rank - 1];
  for (const int side : {-1, 1}) {
    for (int across = 1; across <= radius / 2; ++across)
      medal.line(x + side * across, y, x + side * (across + 3), medal.height() - 2 - across % 2,
                 ribbons[rank - 1]);
  }
  medal.ellipse(x, y, radius, radius, metal.shaded(-1.5f));
  medal.ellipse(x + 0.5f, y - 0.5f, radius - 1, radius - 1, metal.shaded(1.5f));
  medal.ellipse(x, y, radius - 2, radius - 2, metal);
  medal.outline();
  centre(medal, lettering(order.words[0], radius > 11 ? 2 : 1, chalk), x, y);
  return medal;
}

// "race_call TEXT COLOUR": a speech bubble whose tip points at the caster.
Pixmap paintCall(const Order& order) {
  constexpr int tip = 8;
  Pixmap bubble = sheet(order, 2);
  const int height = bubble.height() - tip, tipX = bubble.width() * 78 / 100;
  board(bubble, height + 1, chalk);
  for (int down = 0; down < tip; ++down)
    bubble.box(tipX - tip + down * 2, height - 1 + down, tip - down, 1, chalk);
  bubble.outline();
  centre(bubble, lettering(order.words.at(0), 2, colourNamed(order.words.at(1))), bubble.width() / 2,
         height / 2);
  return bubble;
}

void chequer(Pixmap& picture, int square) {
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x)
      picture.set(x, y, (x / square + y / square) % 2 ? chalk : 0x241C38);
  }
}

Pixmap paintGoalLine(const Order& order) {
  Pixmap line = sheet(order, 2);
  chequer(line, 4);
  return line;
}

Pixmap paintFinish(const Order& order) {
  Pixmap banner = sheet(order, 2);
  chequer(banner, 4);
  banner.box(0, 8, banner.width(), banner.height() - 16, 0xC83040);
  return withInMiddle(banner, lettering("FINISH!", 3, metals[0]));
}

// The lists are the kind (tired, fresh, sprinting) and the frame. The hooves are at the lower right.
Pixmap paintDust(const Order& order) {
  const int kind = order.number(0), frame = order.number(1), puffs = 2 + kind;
  const Ink ink = kind == 2 ? 0xFFB040 : 0xF0DCB8;
  Pixmap dust = sheet(order, 1);
  for (int puff = puffs - 1; puff >= 0; --puff) {
    const float age = (puff + frame / 4.0f) / puffs, radius = (3 + kind * 2.5f) * std::sin(0.5f + age * 2.5f);
    const float x = dust.width() - 7 - age * (18 + kind * 18), y = dust.height() - 3 - radius - age * 6;
    dust.ellipse(x, y, radius * 1.2f, radius, ink.shaded(-1));
    dust.ellipse(x + 1, y - 1, radius, radius - 1, kind == 2 && age < 0.5f ? Ink(0xFFF090) : ink);
  }
  for (int streak = 0; kind == 2 && streak < 4; ++streak)
    dust.box((streak * 23 + (3 - frame) * 9) % 44, 2 + streak * 6, 18, 1, chalk);
  return dust;
}

// A ring on the ground that widens with the list's number.
Pixmap paintTarget(const Order& order) {
  Pixmap ring = sheet(order, 2);
  const float x = ring.width() / 2, y = ring.height() / 2, half = 27 + order.number(0) * 1.5f;
  ring.ellipse(x, y, half, half / 5 + 1, Ink(0xFFE860));
  ring.ellipse(x, y, half - 3, half / 5 - 1, Ink(0xFFE860, 70));
  return ring;
}

// It bumps along on a rope that leads to the right.
Pixmap paintTyre(const Order& order) {
  Pixmap tyre = sheet(order, 1);
  const int y = tyre.height() - 7 - order.number(0) % 2;
  tyre.line(20, y, tyre.width(), 2, 0xE0C890);
  tyre.ellipse(12, y + 1, 10, 4, 0x302C44);
  tyre.ellipse(12, y - 1, 10, 3, 0x58546C);
  tyre.ellipse(12, y - 1, 5, 1, 0x1C1828);
  for (int x = 3 + order.number(0) % 3; x < 22; x += 3) tyre.set(x, y + 3, 0x58546C);
  tyre.outline();
  return tyre;
}

// The coin, turned by the list's number of sixths of a half turn.
Pixmap paintSpin(const Order& order) {
  const Pixmap coin = modelIcon({"race_coin"}, order.width / 2);
  const float squeeze = std::max(std::abs(std::cos(order.number(0) * places::fullTurn / 12)), 0.2f);
  Pixmap turned(coin.width(), coin.height());
  const int middle = coin.width() / 2;
  for (int y = 0; y < coin.height(); ++y) {
    for (int x = 0; x < coin.width(); ++x)
      turned.set(x, y, coin.at(middle + std::lround((x - middle) / squeeze), y));
  }
  return withInMiddle(sheet(order, 2), turned);
}

// The map of the course, of which only the middle stretches: a gate, the track and the goal.
Pixmap paintRail(const Order& order) {
  constexpr int end = 39;
  Pixmap rail = sheet(order, 2), flag(12, 9);
  const int width = rail.width(), track = rail.height() - 7;
  rail.box(0, track - 1, width, 8, 0x48904C);
  rail.box(end - 3, track + 1, width - 2 * end + 6, 4, 0xC89860);
  chequer(flag, 3);
  rail.stamp(flag, width - end + 11, 2);
  rail.box(end - 22, 2, 11, 8, 0x58C858);
  for (const int x : {end - 11, width - end + 10}) rail.box(x, 1, 1, track + 2, chalk);
  return rail;
}

// A speech bubble that stretches, with its tip at the left.
Pixmap paintBubble(const Order& order) {
  Pixmap bubble = sheet(order, 2), body(bubble.width() - 8, bubble.height());
  board(body, body.height(), chalk);
  bubble.stamp(body, 8, 0);
  for (int x = 1; x <= 9; ++x) bubble.box(x, 14 - x / 3, 1, x * 2 / 3 + 1, chalk);
  bubble.outline();
  return bubble;
}

const Painter words("race_words", paintWords);
const Painter plate("race_plate", paintPlate);
const Painter chalkNumber("race_chalk_number", paintChalkNumber);
const Painter distance("race_distance", paintDistance);
const Painter rank("race_rank", paintRank);
const Painter medal("race_medal", paintMedal);
const Painter call("race_call", paintCall);
const Painter goalLine("race_goal_line", paintGoalLine);
const Painter finish("race_finish", paintFinish);
const Painter dust("race_dust", paintDust);
const Painter target("race_target", paintTarget);
const Painter tyre("race_tyre", paintTyre);
const Painter spin("race_spin", paintSpin);
const Painter rail("race_rail", paintRail);
const Painter bubble("race_bubble", paintBubble);

}  // namespace

// Large letters are a pixel bolder than their dots, and lighter above.
Pixmap lettering(const std::string& text, int dot, Ink ink) {
  const Shape& letters = Shape::named("race_letters");
  const std::vector<int> columns = columnsOf(letters, text);
  const int bold = dot > 1, count = static_cast<int>(columns.size());
  Pixmap picture(count * dot + bold + 2, letterHeight * dot + 2);
  for (int column = 0; column < count; ++column) {
    for (int y = 0; y < letterHeight; ++y) {
      const float light = !bold ? 0 : y < 2 ? 1 : y < 5 ? 0 : -0.7f;
      if (letters.at(columns[column], y) == 'a')
        picture.box(1 + column * dot, 1 + y * dot, dot + bold, dot, ink.shaded(light));
    }
  }
  picture.outline();
  return picture;
}

void centre(Pixmap& on, const Pixmap& picture, int x, int y) {
  on.stamp(picture, x - picture.width() / 2, y - picture.height() / 2);
}

}  // namespace racecourse
