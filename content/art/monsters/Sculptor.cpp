/*
 * Turns the words of a role into an outlined picture. The constructors settle size, palette and
 * gear through dress before any modelling starts. A sculpt call then runs fit, which builds _clay
 * anew for each try by way of put, model and shape, and finish colours the result. put and model
 * call each other, so figures can contain figures, and the Frame they hand down carries place,
 * scale, mirroring and turn.
 */
#include "monsters/Sculptor.h"

#include <cctype>
#include <numbers>
#include <stdexcept>

namespace monsters {

namespace {

// What the names of this folder's shapes begin with.
const std::string shapePrefix = "monster_";

template <class Entry>
const Entry& entryOf(const std::map<std::string, Entry>& entries, const std::string& name) {
  const auto found = entries.find(name);
  if (found == entries.end()) throw std::runtime_error("the bestiary has no " + name);
  return found->second;
}

const Figure& figureNamed(const std::string& name) {
  return entryOf(Bestiary::loaded().figures, name);
}

// What follows a stroke's form and its letter or name.
std::vector<float> numbersOf(const Words& stroke) {
  std::vector<float> numbers;
  for (size_t i = 2; i < stroke.size(); ++i) {
    // A grain's name in the third place begins with a letter and is passed over, while -3 or .5
    // goes to std::stof.
    if (!std::isalpha(stroke[i][0])) numbers.push_back(std::stof(stroke[i]));
  }
  return numbers;
}

const Shape* grainOf(const Words& stroke) {
  return std::isalpha(stroke.at(2)[0]) ? &Shape::named(shapePrefix + stroke[2]) : nullptr;
}

}  // namespace

Knot Sculptor::Frame::place(float right, float up, float radius) const {
  // Up is positive but rows grow downwards, hence the subtraction below. Mirroring acts before the
  // turn. Turned by 90 degrees at scale 1, the point 0 right and 1 up lands one pixel right of the
  // origin.
  const float along = std::cos(turn) * scale, across = std::sin(turn) * scale;
  return {x + right * side * along + up * across, y - up * along + right * side * across, radius * scale};
}

Sculptor::Sculptor(const std::string& role, int width, int height)
    : Sculptor(entryOf(Bestiary::loaded().roles, role), width, height) {}

Sculptor::Sculptor(const Words& words, int width, int height) : _clay(width, height) {
  _figure = words[0];
  // Later words win: the look of "anyone" gives way to the figure's own, and that to the words
  // given here.
  for (const std::string& word : figureNamed("anyone").look) dress(word);
  for (const std::string& word : figureNamed(_figure).look) dress(word);
  for (size_t i = 1; i < words.size(); ++i) dress(words[i]);
}

void Sculptor::dress(const std::string& word) {
  if (word.ends_with('%')) {
    _size = std::stof(word) / 100;
  } else if (word.find('=') == 1) {
    _palette[word[0]] = entryOf(Bestiary::loaded().colours, word.substr(2));
  } else {
    // Gear is filed under its slot, so a second piece for the same slot replaces the first.
    _gear[figureNamed(word).slot] = word;
  }
}

Pixmap Sculptor::sculpt(int x, int y) {
  fit({static_cast<float>(x), static_cast<float>(y), _size});
  // Round feet are flat where they meet the ground.
  _clay.box(0, y + 1, _clay.width(), _clay.height(), {});
  return finish();
}

Pixmap Sculptor::sculptAround(int x, int y, float scale) {
  fit({static_cast<float>(x), static_cast<float>(y), _size * scale});
  // The lowest row is the outline's.
  _clay.box(0, _clay.height() - 1, _clay.width(), 1, {});
  return finish();
}

void Sculptor::fit(Frame frame) {
  constexpr float shrinking = 0.97f;
  const float smallest = frame.scale / 2;
  // The origin stays while the scale falls by 3 percent a try. From scale 1 that makes at most 23
  // tries, and the last is kept even if the outline still lacks room.
  do {
    _clay = Clay(_clay.width(), _clay.height());
    put(_figure, frame);
    frame.scale *= shrinking;
  } while (!_clay.hasRoomForOutline() && frame.scale > smallest);
}

Pixmap Sculptor::finish() const {
  Pixmap picture = _clay.coloured(_palette);
  picture.outline();
  return picture;
}

void Sculptor::put(const std::string& name, Frame frame) {
  // A ready-made shape takes only its place and mirroring from the frame, neither scale nor turn.
  if (Shape::exists(shapePrefix + name)) {
    _clay.stick(Shape::named(shapePrefix + name), std::lround(frame.x), std::lround(frame.y), frame.side < 0);
    return;
  }
  // The name may be that of a slot, and then the gear worn there takes its place.
  for (const auto& strokes : figureNamed(_gear.contains(name) ? _gear[name] : name).parts) {
    if (strokes[0].at(0) == "both") {
      // The mirrored origin lies twice as far out as the axis. With the axis at 3, a point at 1
      // has its twin at 6 - 1 = 5.
      const Knot beyondAxis = frame.place(2 * std::stof(strokes[0].at(1)), 0);
      const std::vector<Words> half(strokes.begin() + 1, strokes.end());
      model(half, {beyondAxis.x, beyondAxis.y, frame.scale, -frame.side, frame.turn});
      model(half, frame);
    } else {
      model(strokes, frame);
    }
  }
}

void Sculptor::model(const std::vector<Words>& strokes, Frame frame) {
  for (size_t i = 0; i < strokes.size(); ++i) {
    const Words& stroke = strokes[i];
    const std::string& form = stroke.at(0);
    const std::vector<float> numbers = numbersOf(stroke);
    if (form == "put") {
      const Knot origin = frame.place(numbers.at(0), numbers.at(1));
      const float scale = numbers.size() > 2 ? numbers[2] : 1;
      const float turn = numbers.size() > 3 ? numbers[3] * std::numbers::pi_v<float> / 180 : 0;
      // A negative scale mirrors what is put, and inside a mirrored frame the turn runs the other
      // way, so that both halves stay mirror images.
      put(stroke[1], {origin.x, origin.y, frame.scale * std::abs(scale), scale < 0 ? -frame.side : frame.side,
                      frame.turn + turn * frame.side});
      continue;
    }
    Relief relief(_clay.width(), _clay.height());
    const bool dyes = form[0] == '~';
    shape(relief, form.substr(dyes ? 1 : 0), numbers, frame);
    // Strokes with a + join this relief and share the first one's letter and grain. Their own
    // second word is skipped by numbersOf but must be there.
    while (i + 1 < strokes.size() && strokes[i + 1].at(0)[0] == '+') {
      ++i;
      shape(relief, strokes[i][0].substr(1), numbersOf(strokes[i]), frame);
    }
    const char letter = stroke[1][0];
    if (letter == '.') {
      _clay.cut(relief);
    } else if (dyes) {
      _clay.dye(relief, letter, grainOf(stroke));
    } else {
      _clay.add(relief, letter, grainOf(stroke));
    }
  }
}

void Sculptor::shape(Relief& relief, const std::string& form, const std::vector<float>& numbers,
                     Frame frame) {
  const bool hasRadii = form == "limb" || form == "bone" || form == "dots";
  const size_t stride = hasRadii ? 3 : 2;
  if (numbers.empty() || numbers.size() % stride != 0)
    throw std::runtime_error("a " + form + " has " + std::to_string(numbers.size()) + " numbers");
  std::vector<Knot> knots;
  for (size_t i = 0; i < numbers.size(); i += stride)
    knots.push_back(frame.place(numbers[i], numbers[i + 1], hasRadii ? numbers[i + 2] : 0));

  if (form == "ball") {
    // The second pair of a ball holds its two radii, which follow the frame's scale but not its
    // turn.
    relief.addBall(knots[0], numbers.at(2) * frame.scale, numbers.at(3) * frame.scale);
  } else if (form == "dots") {
    for (const Knot& dot : knots) relief.addBall(dot, dot.radius, dot.radius);
  } else if (form == "limb") {
    relief.addLimb(curveThrough(knots, false));
  } else if (form == "bone" || form == "line") {
    relief.addLimb(knots);
  } else if (form == "blob") {
    relief.addSlab(curveThrough(knots, true), false);
  } else if (form == "slab" || form == "gem") {
    relief.addSlab(knots, form == "gem");
  } else if (form == "box") {
    // Two opposite corners are given. All four are placed one by one, in order around the edge, so
    // the box turns with its frame.
    relief.addSlab(
        {knots[0], frame.place(numbers.at(2), numbers[1]), knots[1], frame.place(numbers[0], numbers[3])},
        false);
  } else {
    throw std::runtime_error("there is no form " + form);
  }
}

}  // namespace monsters
