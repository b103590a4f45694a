/*
 * Opens font files with SDL_ttf and turns characters into measures and pictures. A path is opened
 * once by FontFile::open and kept with two handles: one stays at a large size and answers
 * questions about proportions, the other is set up anew for each picture. Measures are fractions
 * of the font size, while a picture's offset is in pixels. Fonts of one fixed size are drawn at
 * that size and then scaled by shrink.
 */
#include <SDL2/SDL_ttf.h>

#include <map>
#include <memory>

#include "engine/device/FontFile.h"

namespace {

struct Closer {
  void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using OpenFont = std::unique_ptr<TTF_Font, Closer>;
using Surface = std::unique_ptr<SDL_Surface, Closer>;

// The smallest rectangle around everything visible.
SDL_Rect inkOf(const SDL_Surface& surface) {
  // The bounds start inside out, so a surface with nothing visible ends with a width of -w, which
  // draw takes as no picture. Ink in columns 3 to 7 gives 7 - 3 + 1 = 5.
  int left = surface.w, right = -1, top = surface.h, bottom = -1;
  for (int y = 0; y < surface.h; ++y) {
    const auto* row = static_cast<const uint8_t*>(surface.pixels) + y * surface.pitch;
    for (int x = 0; x < surface.w; ++x) {
      if (row[4 * x + 3] == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      top = std::min(top, y);
      bottom = y;
    }
  }
  return {left, top, right - left + 1, bottom - top + 1};
}

// Each new pixel is the mean of those that it covers.
Pixels shrink(const Pixels& from, float scale) {
  Pixels to{std::max(1, static_cast<int>(std::lround(static_cast<float>(from.width) * scale))),
            std::max(1, static_cast<int>(std::lround(static_cast<float>(from.height) * scale))),
            {}};
  to.bytes.resize(size_t{4} * to.width * to.height);
  for (int y = 0; y < to.height; ++y) {
    // Whole-number bounds let the blocks meet without gaps: 10 rows shrunk to 4 are taken as 0-1,
    // 2-4, 5-6 and 7-9. The max keeps one row in a block when the picture grows instead.
    const int top = y * from.height / to.height;
    const int bottom = std::max(top + 1, (y + 1) * from.height / to.height);
    for (int x = 0; x < to.width; ++x) {
      const int left = x * from.width / to.width;
      const int right = std::max(left + 1, (x + 1) * from.width / to.width);
      // Colours count as much as they are visible.
      int color[3] = {0, 0, 0};
      int alpha = 0;
      for (int row = top; row < bottom; ++row) {
        for (const uint8_t* pixel = from.row(row) + 4 * left; pixel < from.row(row) + 4 * right; pixel += 4) {
          for (int i = 0; i < 3; ++i) color[i] += pixel[i] * pixel[3];
          alpha += pixel[3];
        }
      }
      uint8_t* pixel = to.row(y) + 4 * x;
      // Red 200 at alpha 255 beside an invisible black pixel gives 51000 / 255 = 200 at alpha 127,
      // so edges don't darken. Where nothing is visible there is no weight to divide by.
      for (int i = 0; i < 3; ++i) pixel[i] = static_cast<uint8_t>(alpha ? color[i] / alpha : 0);
      pixel[3] = static_cast<uint8_t>(alpha / ((bottom - top) * (right - left)));
    }
  }
  return to;
}

class SdlFontFile : public FontFile {
 public:
  SdlFontFile(OpenFont measuring, OpenFont drawing)
      : _measuring(std::move(measuring)), _drawing(std::move(drawing)) {
    TTF_SetFontHinting(_measuring.get(), TTF_HINTING_NONE);
    TTF_SetFontHinting(_drawing.get(), TTF_HINTING_LIGHT);
    // Emoji have one fixed size of their own, whatever was asked for.
    const auto height = static_cast<float>(TTF_FontHeight(_measuring.get()));
    // A font that took the size 1000 is about that high, one of 128 did not. Its real height then
    // stands in for the font size in all fractions.
    _isFixed = height < measuringSize / 2;
    _pixels = _isFixed ? height : measuringSize;
  }

  float ascent() const override { return static_cast<float>(TTF_FontAscent(_measuring.get())) / _pixels; }
  // SDL_ttf gives the descent as a negative number; here it is positive.
  float descent() const override { return static_cast<float>(-TTF_FontDescent(_measuring.get())) / _pixels; }
  bool has(char32_t character) override { return TTF_GlyphIsProvided32(_measuring.get(), character); }

  Measure measure(char32_t character) override {
    int left = 0, right = 0, low = 0, high = 0, advance = 0;
    TTF_GlyphMetrics32(_measuring.get(), character, &left, &right, &low, &high, &advance);
    // A space has an advance but no extent, so its second value is false.
    return {static_cast<float>(advance) / _pixels, right > left && high > low};
  }

  Picture draw(char32_t character, int size, bool bold, int outline) override {
    TTF_Font* font = _drawing.get();
    // The handle keeps its settings between calls, so size, style and outline are set each time.
    if (!_isFixed) TTF_SetFontSize(font, size);
    TTF_SetFontStyle(font, bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
    // The metrics are taken without the outline, whose width is added by hand to baseLine and pen.
    TTF_SetFontOutline(font, 0);
    int left = 0, high = 0;
    TTF_GlyphMetrics32(font, character, &left, nullptr, nullptr, &high, nullptr);
    // The row of the base line in the surface; a letter higher than the ascent pushes it down.
    const int baseLine = std::max(TTF_FontAscent(font), high) + outline;
    TTF_SetFontOutline(font, outline);
    const Surface drawn(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}));
    const Surface surface(drawn ? SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr);
    if (!surface) return {};
    const SDL_Rect ink = inkOf(*surface);
    if (ink.w <= 0) return {};

    Picture picture{{ink.w, ink.h, {}}, {}, _isFixed};
    for (int y = ink.y; y < ink.y + ink.h; ++y) {
      const auto* row = static_cast<const uint8_t*>(surface->pixels) + y * surface->pitch + 4 * ink.x;
      picture.pixels.bytes.insert(picture.pixels.bytes.end(), row, row + 4 * ink.w);
    }
    // The pen stands where the surface begins, or further in for letters that reach out to the left.
    const int pen = std::max(0, -left) + outline;
    // The ink's lower left corner, seen from the pen on the base line, upwards positive. With
    // baseLine 20, ink.y 5 and ink.h 18 it is 20 - 5 - 18 = -3, three pixels below the line.
    picture.offset = Vec2(static_cast<float>(ink.x - pen), static_cast<float>(baseLine - ink.y - ink.h));
    if (_isFixed) {
      const float scale = static_cast<float>(size) / _pixels;
      picture.pixels = shrink(picture.pixels, scale);
      picture.offset = picture.offset * scale;
    }
    return picture;
  }

 private:
  static constexpr float measuringSize = 1000;
  OpenFont _measuring, _drawing;
  float _pixels;  // of the size that was measured
  bool _isFixed;
};

}  // namespace

FontFile* FontFile::open(const std::string& fullPath) {
  static std::map<std::string, std::unique_ptr<FontFile>> files;
  if (fullPath.empty()) return nullptr;
  // A path that failed keeps its null entry and isn't tried again.
  const auto [place, isNew] = files.try_emplace(fullPath);
  if (isNew && (TTF_WasInit() || TTF_Init() == 0)) {
    // This size has to equal measuringSize, by which the fractions are divided.
    OpenFont measuring(TTF_OpenFont(fullPath.c_str(), 1000));
    OpenFont drawing(TTF_OpenFont(fullPath.c_str(), 20));
    if (measuring && drawing)
      place->second = std::make_unique<SdlFontFile>(std::move(measuring), std::move(drawing));
  }
  return place->second.get();
}

const std::vector<std::string>& FontFile::installed() {
  static const std::vector<std::string> paths{"/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc",
                                              "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf",
                                              "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf"};
  return paths;
}
