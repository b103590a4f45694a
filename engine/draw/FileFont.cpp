/*
 * Measures letters of a font file when they are first asked for, and later draws them into texture
 * pages at the window's scale. `glyph` fills in the advance only; `draw` makes the body and the
 * outline, and `store` puts each into the place that `makeRoom` found. `fitWindow` must run before
 * the first `draw`, because `_windowScale` starts at 0 and sizes are divided by it.
 */
#include "engine/draw/FileFont.h"

#include "engine/app/View.h"
#include "engine/base/Color.h"
#include "engine/device/ScreenDevice.h"

namespace {

// Control characters and the marks that only join or vary emoji.
bool isInvisible(char32_t character) {
  return character < ' ' || (character >= 0x200B && character < 0x2010) || character == 0x2060 ||
         (character >= 0xFE00 && character < 0xFE10) || character == 0xFEFF;
}

}  // namespace

// Measuring and drawing both ask here, so that they use the same file. When no font has the
// letter, the font's own file is taken after all.
FontFile& FileFont::fileWith(char32_t character) const {
  if (_file.has(character)) return _file;
  for (const std::string& path : FontFile::installed()) {
    FontFile* other = FontFile::open(path);
    if (other && other->has(character)) return *other;
  }
  return _file;
}

Font::Glyph& FileFont::glyph(char32_t character) {
  // References into an `unordered_map` survive its growth, so callers may keep the glyph while
  // others are added.
  const auto [place, isNew] = _glyphs.try_emplace(character);
  Glyph& glyph = place->second;
  if (!isNew) return glyph;
  glyph.character = character;
  if (isInvisible(character)) return glyph;
  const FontFile::Measure measure = fileWith(character).measure(character);
  // Bold letters are drawn wider than they were measured, and would touch.
  constexpr float boldGrowth = 0.04f;
  // Measures are for size 1: at size 20 an advance of 0.5 gives 10 points, or (0.5 + 0.04) * 20 =
  // 10.8 in bold.
  glyph.advance = (measure.advance + (_style.bold ? boldGrowth : 0)) * _style.size;
  glyph.hasPicture = measure.hasPicture;
  return glyph;
}

void FileFont::fitWindow() {
  const float scale = View::scale();
  if (scale == _windowScale) return;
  _windowScale = scale;
  _pages.clear();
  // Their pictures point to pages that are gone; the advances are in points and stay right at any
  // scale.
  for (auto& [character, glyph] : _glyphs) glyph.isDrawn = false;
}

void FileFont::draw(Glyph& glyph) {
  // Letters are made in pixels of the window, so that they are sharp.
  const auto pixels = [&](float points) {
    return std::max(1, static_cast<int>(std::lround(points * _windowScale)));
  };
  FontFile& file = fileWith(glyph.character);
  const int size = pixels(_style.size);
  const FontFile::Picture body = file.draw(glyph.character, size, _style.bold, 0);
  // Set even if no page can be made, so a failed letter is not tried again until the scale
  // changes.
  glyph.isDrawn = true;
  glyph.isColored = body.isColored;
  glyph.body = store(body);
  if (_style.outline <= 0 || body.isColored) return;
  const int outline = pixels(static_cast<float>(_style.outline));
  glyph.outline = store(file.draw(glyph.character, size, _style.bold, outline));
}

Font::Picture FileFont::store(const FontFile::Picture& picture) {
  const Pixels& pixels = picture.pixels;
  if (pixels.isEmpty()) return {};
  // Each letter has an empty edge around it: it is smooth when turned, and no neighbour shines in.
  constexpr int edge = 1;
  const int width = pixels.width + 2 * edge;
  const int height = pixels.height + 2 * edge;
  // May start a new page, so the page and the position are read only after this.
  if (!makeRoom(width, height)) return {};

  const Texture* page = _pages.back();
  ScreenDevice::current()->updateTexture(page->handle(), _x + edge, _y + edge, pixels.width, pixels.height,
                                         pixels.bytes.data());
  const Size size(static_cast<float>(width), static_cast<float>(height));
  const Rect part = page->fractions({{static_cast<float>(_x), static_cast<float>(_y)}, size});
  _x += width;
  _rowHeight = std::max(_rowHeight, height);
  const float points = 1 / _windowScale;
  // The place grows by the edge and starts earlier by it, so the letter itself does not move. At
  // scale 2, a picture of 10 by 14 pixels takes 12 by 16 on the page and 6 by 8 points.
  return {page, part, {(picture.offset - Vec2(edge, edge)) * points, size * points}};
}

bool FileFont::makeRoom(int width, int height) {
  const int side = _pages.empty() ? 0 : static_cast<int>(_pages.back()->size().width);
  // The row is full: at 250 on a side of 256, a width of 12 starts the next row, below the tallest
  // letter of this one.
  if (_x + width > side) {
    _x = 0;
    _y += std::exchange(_rowHeight, 0);
  }
  if (_x + width <= side && _y + height <= side) return true;

  ScreenDevice* screen = ScreenDevice::current();
  // The first page is small and later ones larger; a letter bigger than that gets a page as long
  // as its longer side.
  const int newSide = std::max({width, height, _pages.empty() ? 256 : 512});
  // White like the letters, so that their smooth edges stay white.
  const std::vector<Rgba> empty(static_cast<size_t>(newSide) * newSide, Rgba(Rgb::white, 0));
  const uintptr_t handle = screen ? screen->makeTexture(newSide, newSide, empty.data()) : 0;
  if (!handle) return false;
  const auto length = static_cast<float>(newSide);
  _pages.push(RefPtr<Texture>::adopt(new Texture({length, length}, handle)));
  _x = _y = _rowHeight = 0;
  return true;
}
