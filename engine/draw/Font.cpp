/*
 * Hands out shared fonts from one cache, keyed by path and style. A font file that cannot be
 * opened is replaced by the first installed font that opens, or by `NoFontFile`, which has
 * measures but no pictures.
 */
#include "engine/draw/Font.h"

#include <map>

#include "engine/device/FontFile.h"
#include "engine/device/ScreenDevice.h"
#include "engine/draw/BitmapFont.h"
#include "engine/draw/FileFont.h"
#include "engine/files/Files.h"

namespace {

// Measures letters where the machine has no font at all.
class NoFontFile : public FontFile {
 public:
  float ascent() const override { return 1.0f; }
  float descent() const override { return 0.25f; }
  bool has(char32_t) override { return true; }
  // In parts of the font size: at size 20, letters below 0x1100 take 10 points and all others 20.
  Measure measure(char32_t character) override {
    return {character < 0x1100 ? 0.5f : 1.0f, character != ' ' && character != 0x3000};
  }
  Picture draw(char32_t, int, bool, int) override { return {}; }
};

FontFile& platformFont() {
  static NoFontFile none;
  for (const std::string& path : FontFile::installed()) {
    if (FontFile* file = FontFile::open(path)) return *file;
  }
  return none;
}

using Key = std::pair<std::string, Font::Style>;

std::map<Key, RefPtr<Font>>& cache() {
  static std::map<Key, RefPtr<Font>> fonts;
  static int screen = 0;
  // The letters' pictures ended with the screen that they were drawn for.
  if (screen != ScreenDevice::count()) fonts.clear();
  screen = ScreenDevice::count();
  return fonts;
}

}  // namespace

Font* Font::fromFile(const std::string& path, Style style) {
  // The key is the path as asked for, so a replacement is cached under it too.
  RefPtr<Font>& font = cache()[{path, style}];
  if (!font) {
    FontFile* file = FontFile::open(Files::fullPath(path));
    font = RefPtr<Font>::adopt(new FileFont(file ? *file : platformFont(), style));
  }
  return font;
}

Font* Font::fromSystem(const std::string& /*name*/, Style style) {
  // The machine's one font stands for all names.
  return fromFile("", style);
}

Font* Font::fromBitmap(const std::string& path) {
  const Key key(path, {});
  const auto found = cache().find(key);
  // Looked up with `find`, so a failed read leaves no null entry, which `dropUnused` would
  // dereference.
  if (found != cache().end()) return found->second;
  const auto font = RefPtr<BitmapFont>::adopt(new BitmapFont);
  // The folder keeps its slash: "fonts/big.fnt" gives "fonts/", and a path without a slash gives
  // "", as `npos` + 1 is 0.
  if (!font->read(Files::read(path), path.substr(0, path.rfind('/') + 1))) return nullptr;
  return cache()[key] = font;
}

void Font::dropUnused() {
  // A count of 1 is the cache's own reference.
  std::erase_if(cache(), [](const auto& entry) { return entry.second->referenceCount() == 1; });
}
