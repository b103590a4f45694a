#include "BitmapFont.h"

#include <SDL_image.h>
#include <SDL_ttf.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

void writeBitmapFont(const std::filesystem::path& trueType, int size, const std::filesystem::path& target) {
  constexpr int first = 32, last = 126, columns = 16, rows = (last - first) / columns + 1;
  TTF_Font* font = TTF_OpenFont(trueType.c_str(), size);
  if (!font) throw std::runtime_error(TTF_GetError());
  TTF_SetFontStyle(font, TTF_STYLE_BOLD);
  const int cell = size * 2, line = TTF_FontHeight(font);
  SDL_Surface* page =
      SDL_CreateRGBSurfaceWithFormat(0, columns * cell, rows * (line + 2), 32, SDL_PIXELFORMAT_RGBA32);
  // Capitals and digits stand in the middle of a line as high as the font's size.
  int capital = 0;
  TTF_GlyphMetrics32(font, 'H', nullptr, nullptr, nullptr, &capital, nullptr);
  const int raised = (size + capital) / 2 - TTF_FontAscent(font);
  std::ostringstream letters;
  for (int code = first; code <= last; ++code) {
    SDL_Rect place = {(code - first) % columns * cell, (code - first) / columns * (line + 2), 0, 0};
    int left = 0, right = 0, advance = 0;
    TTF_GlyphMetrics32(font, code, &left, &right, nullptr, nullptr, &advance);
    // As in a printed number, not in a grid.
    if (code == '.' || code == ',') advance = right + size / 14;
    if (SDL_Surface* letter = TTF_RenderGlyph32_Blended(font, code, {255, 255, 255, 255})) {
      SDL_SetSurfaceBlendMode(letter, SDL_BLENDMODE_NONE);
      SDL_BlitSurface(letter, nullptr, page, &place);
      SDL_FreeSurface(letter);
    }
    letters << "char id=" << code << " x=" << place.x << " y=" << place.y << " width=" << place.w
            << " height=" << place.h << " xoffset=" << std::min(left, 0) << " yoffset=" << raised
            << " xadvance=" << advance << " page=0 chnl=15\n";
  }

  const std::filesystem::path picture = std::filesystem::path(target).replace_extension(".png");
  std::ofstream out(target);
  out << "info face=\"" << target.stem().string() << "\" size=" << size
      << " bold=0 italic=0 charset=\"\" unicode=1 stretchH=100 smooth=1 aa=1 padding=0,0,0,0 spacing=2,2\n"
      << "common lineHeight=" << size << " base=" << (size + capital) / 2 << " scaleW=" << page->w
      << " scaleH=" << page->h << " pages=1 packed=0\n"
      << "page id=0 file=\"" << picture.filename().string() << "\"\n"
      << "chars count=" << last - first + 1 << "\n"
      << letters.str();
  const bool saved = out.flush() && IMG_SavePNG(page, picture.c_str()) == 0;
  SDL_FreeSurface(page);
  TTF_CloseFont(font);
  if (!saved) throw std::runtime_error("can't write " + target.string());
}
