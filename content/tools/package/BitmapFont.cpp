#include "BitmapFont.h"

#include <cctype>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "Painted.h"
#include "base/Shape.h"

namespace {

// The shapes that hold the letters, and which ones each has from left to right.
constexpr struct {
  const char* shape;
  std::string_view letters;
} strips[] = {{"font_digits", "0123456789"},    {"font_a_to_m", "ABCDEFGHIJKLM"},
              {"font_n_to_z", "NOPQRSTUVWXYZ"}, {"font_signs_1", "!\"#$%&'()*+"},
              {"font_signs_2", ",-./:;<=>?@"},  {"font_signs_3", "[\\]^_`{|}~x"}};

// A letter's measures, in cells of its shape. The margin holds the dark edge, and a clear cell that keeps
// neighbours from bleeding in.
constexpr int letterWidth = 8, letterHeight = 12, digitHeight = 11, margin = 2;
// The font's measures in points, on which the layouts rely.
constexpr int cellSize = 2, lineHeight = 28, baseLine = 25, advance = 16, pointAdvance = 10;

// White, for a label to tint, with a dark edge all around. A small letter without a shape is its capital.
Pixmap drawLetter(char letter) {
  constexpr Ink edge = 0x140C24, white = 0xFFFFFF;
  Pixmap picture(letterWidth + 2 * margin, letterHeight + 2 * margin);
  for (const auto& strip : strips) {
    const size_t index = strip.letters.find(letter);
    if (index == std::string_view::npos) continue;
    const Shape& shape = Shape::named(strip.shape);
    Pixmap face(picture.width(), picture.height());
    for (int y = 0; y < letterHeight; ++y) {
      for (int x = 0; x < letterWidth; ++x) {
        if (!shape.at(static_cast<int>(index) * letterWidth + x, y)) continue;
        picture.box(margin + x - 1, margin + y - 1, 3, 3, edge);
        face.set(margin + x, margin + y, white);
      }
    }
    picture.stamp(face, 0, 0);
    return picture;
  }
  return std::islower(letter) ? drawLetter(static_cast<char>(std::toupper(letter))) : picture;
}

}  // namespace

void writeBitmapFont(const std::filesystem::path& target) {
  constexpr int first = 32, last = 126, columns = 16, rows = (last - first) / columns + 1;
  constexpr int width = (letterWidth + 2 * margin) * cellSize,
                height = (letterHeight + 2 * margin) * cellSize;
  Pixmap page(columns * width, rows * height);
  std::ostringstream letters;
  for (int code = first; code <= last; ++code) {
    const int x = (code - first) % columns * width, y = (code - first) / columns * height;
    page.stamp(drawLetter(static_cast<char>(code)).enlarged(cellSize), x, y);
    letters << "char id=" << code << " x=" << x << " y=" << y << " width=" << width << " height=" << height
            << " xoffset=" << -margin * cellSize
            << " yoffset=" << baseLine - (digitHeight + margin) * cellSize
            << " xadvance=" << (code == '.' || code == ',' ? pointAdvance : advance) << " page=0 chnl=15\n";
  }

  const std::filesystem::path picture = std::filesystem::path(target).replace_extension(".png");
  std::ofstream out(target);
  out << "info face=\"" << target.stem().string() << "\" size=" << lineHeight
      << " bold=0 italic=0 charset=\"\" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=2,2\n"
      << "common lineHeight=" << lineHeight << " base=" << baseLine << " scaleW=" << page.width()
      << " scaleH=" << page.height() << " pages=1 packed=0\n"
      << "page id=0 file=\"" << picture.filename().string() << "\"\n"
      << "chars count=" << last - first + 1 << "\n"
      << letters.str();
  if (!out.flush() || !canvasOf(page).save(picture))
    throw std::runtime_error("can't write " + target.string());
}
