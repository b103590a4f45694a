#include "engine/draw/FileFont.h"

#include "engine/app/View.h"
#include "engine/device/ScreenDevice.h"

namespace {

// Control characters and the marks that only join or vary emoji.
bool isInvisible(char32_t character) {
  return character < ' ' || (character >= 0x200B && character < 0x2010) || character == 0x2060 ||
         (character >= 0xFE00 && character < 0xFE10) || character == 0xFEFF;
}

}  // namespace

FontFile& FileFont::fileWith(char32_t character) const {
  if (_file.has(character)) return _file;
  for (const std::string& path : FontFile::installed()) {
    FontFile* other = FontFile::open(path);
    if (other && other->has(character)) return *other;
  }
  return _file;
}

Font::Glyph& FileFont::glyph(char32_t character) {
  const auto [place, isNew] = _glyphs.try_emplace(character);
  Glyph& glyph = place->second;
  if (!isNew) return glyph;
  glyph.character = character;
  if (isInvisible(character)) return glyph;
  const FontFile::Measure measure = fileWith(character).measure(character);
  glyph.advance = measure.advance * _style.size;
  glyph.hasPicture = measure.hasPicture;
  return glyph;
}

void FileFont::fitWindow() {
  const float scale = View::scale();
  if (scale == _windowScale) return;
  _windowScale = scale;
  _pages.clear();
  for (auto& [character, glyph] : _glyphs) glyph.isDrawn = false;
}

void FileFont::draw(Glyph& glyph) {
  // In pixels of the window, so that letters are sharp.
  const auto pixels = [&](float points) {
    return std::max(1, static_cast<int>(std::lround(points * _windowScale)));
  };
  FontFile& file = fileWith(glyph.character);
  const int size = pixels(_style.size);
  const FontFile::Picture body = file.draw(glyph.character, size, _style.bold, 0);
  glyph.isDrawn = true;
  glyph.isColored = body.isColored;
  glyph.body = store(body);
  if (_style.outline <= 0 || body.isColored) return;
  const int outline = pixels(static_cast<float>(_style.outline));
  glyph.outline = store(file.draw(glyph.character, size, _style.bold, outline));
}

Font::Picture FileFont::store(const FontFile::Picture& picture) {
  ScreenDevice* screen = ScreenDevice::current();
  const Pixels& pixels = picture.pixels;
  if (!screen || pixels.isEmpty()) return {};

  // A pixel stays free between letters, so that none shines into its neighbour when scaled.
  const int needed = std::max(pixels.width, pixels.height) + 1;
  const int side = _pages.empty() ? 0 : static_cast<int>(_pages.back()->size().width);
  if (_x + pixels.width + 1 > side) {
    _x = 0;
    _y += _rowHeight;
    _rowHeight = 0;
  }
  if (needed > side || _y + pixels.height + 1 > side) {
    const int newSide = std::max(needed, _pages.empty() ? 256 : 512);
    const std::vector<uint8_t> empty(size_t{4} * newSide * newSide);
    const uintptr_t handle = screen->makeTexture(newSide, newSide, empty.data());
    if (!handle) return {};
    const auto length = static_cast<float>(newSide);
    _pages.push(RefPtr<Texture>::adopt(new Texture({length, length}, handle)));
    _x = _y = _rowHeight = 0;
  }

  const Texture* page = _pages.back();
  screen->updateTexture(page->handle(), _x, _y, pixels.width, pixels.height, pixels.bytes.data());
  const float whole = page->size().width;
  const auto width = static_cast<float>(pixels.width);
  const auto height = static_cast<float>(pixels.height);
  const Rect part(static_cast<float>(_x) / whole, static_cast<float>(_y) / whole, width / whole,
                  height / whole);
  _x += pixels.width + 1;
  _rowHeight = std::max(_rowHeight, pixels.height + 1);
  return {page, part, {picture.offset * (1 / _windowScale), Size(width, height) * (1 / _windowScale)}};
}
