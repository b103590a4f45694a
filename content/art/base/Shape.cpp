/*
 * Reads shapes and palettes from text files into two tables and turns a shape's letters into a lit
 * picture. load() has to run first: it alone fills the tables, without a lock, and it throws when
 * a name comes twice. lit() then takes a letter's colour from the palette and its shade from
 * lightAt(), which looks at the letters around it.
 */
#include "base/Shape.h"

#include <cctype>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace {

std::map<std::string, Shape> shapes;
std::map<std::string, Palette> palettes;

template <class Entry>
void addOnce(std::map<std::string, Entry>& entries, const std::string& name, Entry entry) {
  if (!entries.emplace(name, std::move(entry)).second) throw std::runtime_error(name + " is there twice");
}

template <class Entry>
const Entry& lookUp(const std::map<std::string, Entry>& entries, const std::string& name) {
  const auto found = entries.find(name);
  if (found == entries.end()) throw std::runtime_error("there is no shape or palette " + name);
  return found->second;
}

Palette readPalette(std::istream& words) {
  Palette palette;
  for (std::string word; words >> word;) {
    if (word.size() != 8 || word[1] != '=') throw std::runtime_error(word + " is no colour such as a=5FC85A");
    palette[word[0]] = static_cast<uint32_t>(std::stoul(word.substr(2), nullptr, 16));
  }
  return palette;
}

// The rows are the indented lines that follow; a short one is empty at its right end.
Shape readShape(std::istream& lines) {
  std::vector<std::string> rows;
  size_t width = 0;
  // peek() leaves the first line that isn't indented in the stream, where readFile() reads it as
  // the next entry.
  for (std::string line; lines.peek() == ' ' && std::getline(lines, line);) {
    // Reading a word drops the indentation, so empty cells at the left have to be written as dots.
    std::istringstream(line) >> rows.emplace_back();
    width = std::max(width, rows.back().size());
  }
  Shape shape(static_cast<int>(width), static_cast<int>(rows.size()));
  for (int y = 0; y < shape.height(); ++y) {
    for (int x = 0; x < std::ssize(rows[y]); ++x) {
      // A dot stays the zero that at() also gives outside the shape; stamp() and lit() skip it.
      if (rows[y][x] != '.') shape.set(x, y, rows[y][x]);
    }
  }
  return shape;
}

void readFile(const std::filesystem::path& file) {
  std::ifstream lines(file);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string kind, name;
    words >> kind >> name;
    if (kind == "palette") {
      addOnce(palettes, name, readPalette(words));
    } else if (kind == "shape") {
      addOnce(shapes, name, readShape(lines));
    } else if (!kind.empty() && kind[0] != '#') {
      throw std::runtime_error(file.string() + ": what is \"" + line + "\"?");
    }
  }
}

char materialOf(char letter) {
  return static_cast<char>(std::tolower(letter));
}

}  // namespace

void Shape::load(const std::filesystem::path& folder) {
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") readFile(entry.path());
  }
}

const Shape& Shape::named(const std::string& name) {
  return lookUp(shapes, name);
}

const Palette& Shape::palette(const std::string& name) {
  return lookUp(palettes, name);
}

bool Shape::exists(const std::string& name) {
  return shapes.contains(name);
}

void Shape::stamp(const Shape& other, int left, int top) {
  for (int y = 0; y < other.height(); ++y) {
    for (int x = 0; x < other.width(); ++x) {
      if (other.at(x, y)) set(left + x, top + y, other.at(x, y));
    }
  }
}

int Shape::lightAt(int x, int y) const {
  const char material = materialOf(at(x, y));
  // Eyes and glints lie on the surface and don't end it.
  const auto continues = [&](char letter) { return materialOf(letter) == material || std::isdigit(letter); };
  // Where the material ends nearby, its surface turns that way.
  constexpr int reach = 4;
  float towardsLight = 0, weights = 0;
  for (int down = -reach; down <= reach; ++down) {
    for (int right = -reach; right <= reach; ++right) {
      const float distance = std::hypot(right, down);
      if (distance == 0 || distance > reach) continue;
      weights += 1 / distance;
      // A neighbour of another material adds the cosine between its direction and the light,
      // weighted by nearness. Rows count downwards, so down is subtracted and a gap above
      // brightens.
      if (!continues(at(x + right, y + down)))
        towardsLight += (0.6f * right - 0.8f * down) / distance / distance;
    }
  }
  // More than 4 cells inside a material this is 0. On a long straight top edge it is about 0.24,
  // which gives 1; on a bottom edge about -0.24, which gives -1; in a square lower left corner
  // about -0.28, which gives -2.
  const float light = towardsLight / weights;
  return light > 0.13f ? 1 : light < -0.25f ? -2 : light < -0.06f ? -1 : 0;
}

Pixmap Shape::lit(const Palette& palette) const {
  Pixmap picture(width(), height());
  for (int y = 0; y < height(); ++y) {
    for (int x = 0; x < width(); ++x) {
      const char letter = at(x, y);
      if (!letter) continue;
      const auto colour = palette.find(materialOf(letter));
      if (colour == palette.end()) throw std::runtime_error(std::string("the palette has no ") + letter);
      // A capital on a top edge gets 1 - 1 = 0, its material's plain colour; in the darkest place
      // it gets -2 - 1 = -3.
      const int steps = std::isdigit(letter) ? 0 : lightAt(x, y) - (std::isupper(letter) ? 1 : 0);
      picture.set(x, y, colour->second.shaded(static_cast<float>(steps)));
    }
  }
  return picture;
}
