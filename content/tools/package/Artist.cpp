/*
 * Turns the words of an ordered picture into pixels. draw() takes off a closing pixel word, read()
 * groups the rest into Things, each a subject with the words that modify it, and add() paints them
 * in that order, later ones on top. Placed pictures and icons go their own ways from there; shapes
 * are drawn at their final size, while symbols and captions come from letter() and are scaled.
 * Loaded pictures and rendered letters share the cache _drawn, and _mutex guards it and the fonts
 * while pictures are made.
 */
#include "Artist.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "Painted.h"
#include "Shapes.h"
#include "icons/Icon.h"

namespace {

constexpr const char* symbolFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr const char* letterFont = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
constexpr float pi = float(M_PI);

// Whether the font can write the whole text.
bool hasLetters(TTF_Font* font, const std::string& text) {
  for (size_t i = 0; i < text.size();) {
    const unsigned char first = text[i++];
    // Rebuilds the code point from UTF-8: the first byte keeps its low 5, 4 or 3 bits and each
    // following byte adds six. E2 9C 93 gives 2, then 0x9C, then 0x2713.
    Uint32 code = first < 0x80 ? first : first & (first < 0xE0 ? 31 : first < 0xF0 ? 15 : 7);
    while (i < text.size() && (text[i] & 0xC0) == 0x80) code = code << 6 | (text[i++] & 63);
    // The zero width joiner and the variation selectors merely combine or restyle their
    // neighbours, so a font needn't have a glyph for them.
    const bool joiner = code == 0x200D || (code >= 0xFE00 && code <= 0xFE0F);
    if (!joiner && !TTF_GlyphIsProvided32(font, code)) return false;
  }
  return true;
}

bool isMotion(const std::string& word) {
  static const std::vector<std::string> motions = {"bob", "sway", "turn", "blink", "burst", "slash", "step"};
  return std::find(motions.begin(), motions.end(), word) != motions.end();
}

void move(const std::string& motion, float moment, Placement& to) {
  const float wave = std::sin(moment * 2 * pi);
  if (motion == "bob") {
    // The feet stay on the ground.
    const float squeeze = 0.05f * (1 - std::cos(moment * 2 * pi));
    // The order matters, as y needs the old height. At moment 0.5 the squeeze is 0.1: a height of
    // 100 shrinks to 90 while the middle sinks by 5, which keeps the lower edge in place.
    to.y += to.height * squeeze / 2;
    to.height *= 1 - squeeze;
    to.width *= 1 + squeeze / 2;
  }
  if (motion == "sway") to.turn += 0.03f * wave;
  if (motion == "turn") to.turn += moment;
  // Two feet step in turn when one of them is mirrored.
  if (motion == "step") to.x += to.mirrored ? -3 * wave : 3 * wave;
  if (motion == "slash") {
    to.turn += 0.28f * moment - 0.1f;
    to.x += 6 * moment;
  }
  if (motion == "blink") to.opacity *= 0.65f + 0.35f * std::cos(moment * 2 * pi);
  if (motion == "burst") {
    to.width *= 0.4f + 0.6f * moment;
    to.height *= 0.4f + 0.6f * moment;
    to.opacity *= 1 - 0.7f * moment;
  }
}

}  // namespace

// A shape, symbol, text or placed picture with the words that follow it.
struct Artist::Thing {
  std::string what;
  std::optional<Colour> colour;
  float size = 0;             // share of the picture's height; 0 for the usual one
  int width = 0, height = 0;  // of a shape, in pixels; 0 for that share of the picture
  float x = 0, y = 0;
  float turn = 0;
  float scale = 1;    // of a placed picture
  float opacity = 1;  // of a shape, symbol or text
  bool mirrored = false;
  bool standing = false;  // on the lower edge instead of in the middle
  std::string motion;
  int block = 2;                   // the width of an icon's pixels
  std::vector<std::string> looks;  // of an icon, such as "j=red"
};

Artist::Artist(std::filesystem::path package) : _package(std::move(package)) {
  if (TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
  _symbols = TTF_OpenFont(symbolFont, 109);
  _letters = TTF_OpenFont(letterFont, 96);
  _comicLetters = TTF_OpenFont(letterFont, 26);
  if (!_symbols || !_letters || !_comicLetters) throw std::runtime_error(TTF_GetError());
}

Artist::~Artist() {
  TTF_CloseFont(_symbols);
  TTF_CloseFont(_letters);
  TTF_CloseFont(_comicLetters);
  TTF_Quit();
}

Canvas Artist::write(const std::string& line) {
  const std::lock_guard lock(_mutex);
  SDL_Surface* drawn = TTF_RenderUTF8_Blended(_comicLetters, line.c_str(), {255, 255, 255, 255});
  if (!drawn) throw std::runtime_error("can't write " + line + ": " + TTF_GetError());
  return Canvas::from(drawn);
}

int Artist::widthOf(const std::string& line) {
  const std::lock_guard lock(_mutex);
  int width = 0;
  TTF_SizeUTF8(_comicLetters, line.c_str(), &width, nullptr);
  return width;
}

// The reference stays good after the lock is released, since standard maps don't move their
// entries and nothing here erases one.
const Canvas& Artist::placed(const std::string& path) {
  const std::lock_guard lock(_mutex);
  if (const auto known = _drawn.find(path); known != _drawn.end()) return known->second;
  return _drawn.emplace(path, Canvas::load(_package / path)).first->second;
}

void Artist::addPlaced(const Thing& thing, Canvas& canvas) {
  const Canvas& picture = placed(thing.what);
  // The room left over, halved to centre the picture; it turns negative for a picture larger than
  // the canvas, which then sticks out equally on both sides. Standing uses all of the height left
  // over.
  const float freeWidth = canvas.width() - picture.width() * thing.scale;
  const float freeHeight = canvas.height() - picture.height() * thing.scale;
  canvas.stamp(picture, int(freeWidth / 2 + thing.x),
               int((thing.standing ? freeHeight : freeHeight / 2) + thing.y), thing.scale, thing.mirrored);
}

void Artist::addIcon(const Thing& thing, const Picture& picture, Canvas& canvas) {
  std::vector<std::string> words = thing.looks;
  words.insert(words.begin(), thing.what.substr(1));
  // Turning or squeezing would blur it, so an icon that moves hops by whole pixels.
  const int hop = thing.motion.empty() ? 0 : std::min(picture.height / thing.block / 15, 3);
  // Gives up the rows of the hop so that the icon stays inside the picture. At 96 by 96 with
  // blocks of 2, hop is 3 and size 48 - 3 = 45, which covers 90 pixels.
  const int size = std::min(int(std::lround(picture.height * thing.size)), picture.width) / thing.block - hop;
  Canvas icon = canvasOf(modelIcon(words, size));
  if (thing.colour) icon.tint(*thing.colour);
  const int side = icon.width() * thing.block;
  // Half the hop is taken off so that the movement is centred: in the same example it runs from 3
  // pixels below the middle to 3 above, in whole blocks.
  const int lift = std::lround(hop * std::sin(picture.moment * pi)) * thing.block - hop * thing.block / 2;
  canvas.stamp(icon, (picture.width - side) / 2 + int(thing.x),
               (picture.height - side) / 2 + int(thing.y) - lift, thing.block, thing.mirrored);
}

const Canvas& Artist::letter(const std::string& text) {
  const std::lock_guard lock(_mutex);
  if (const auto known = _drawn.find(text); known != _drawn.end()) return known->second;

  // The symbol font has digits too, so captions never use it.
  const bool caption = text[0] == '"';
  // The quotes are dropped for drawing alone. The cache key keeps them, so a caption and a symbol
  // with the same characters don't share an entry.
  const std::string letters = caption ? text.substr(1, text.size() - 2) : text;
  TTF_Font* font = caption ? _letters : _symbols;
  if (!hasLetters(font, letters)) throw std::runtime_error("the font has no " + text);
  SDL_Surface* drawn = TTF_RenderUTF8_Blended(font, letters.c_str(), {255, 255, 255, 255});
  if (!drawn) throw std::runtime_error("can't write " + text + ": " + TTF_GetError());
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(drawn);

  // Cut off the empty margin, so that every symbol fills its place.
  const auto pixel = [surface](int x, int y) {
    return static_cast<const Uint8*>(surface->pixels) + size_t(y) * surface->pitch + x * 4;
  };
  // Starts inside out, so the first visible pixel sets all four edges; if there is none, left
  // stays at or above right and the text is refused.
  int left = surface->w, right = 0, top = surface->h, bottom = 0;
  for (int y = 0; y < surface->h; ++y) {
    for (int x = 0; x < surface->w; ++x) {
      if (pixel(x, y)[3] < 8) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  if (left >= right) throw std::runtime_error("nothing to see in " + text);
  // Captions keep their line's height, so that they all sit on one line.
  if (caption) top = 0, bottom = surface->h;
  Canvas canvas(right - left, bottom - top);
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) {
      const Uint8* p = pixel(x, y);
      canvas.at(x - left, y - top) = Colour{p[0] / 255.0f, p[1] / 255.0f, p[2] / 255.0f, 1} * (p[3] / 255.0f);
    }
  }
  SDL_FreeSurface(surface);
  return _drawn.emplace(text, std::move(canvas)).first->second;
}

void Artist::add(const Thing& thing, const Picture& picture, Canvas& canvas) {
  if (isPlacedPicture(thing.what)) return addPlaced(thing, canvas);
  if (isIcon(thing.what)) return addIcon(thing, picture, canvas);
  const bool shape = isShape(thing.what), caption = thing.what[0] == '"';
  Placement to;
  if (shape) {
    to.width = thing.width ? thing.width : std::round(picture.width * thing.size);
    to.height = thing.height ? thing.height : std::round(picture.height * thing.size);
  }
  std::string text = thing.what;
  if (const size_t place = text.find("%d"); place != std::string::npos)
    text.replace(place, 2, std::to_string(picture.number));
  // A copy even when it comes from the cache, so tint() and turnHue() below can't spoil the kept
  // letter.
  Canvas drawn = shape ? drawShape(text, thing.colour, int(to.width), int(to.height)) : letter(text);
  if (!shape) {
    // What is too wide for the picture shrinks.
    const float scale =
        std::min(picture.height * thing.size / drawn.height(), picture.width * 0.9f / drawn.width());
    // The scale fits the height, or 90% of the width if that is less: a 400 by 100 text of size
    // 0.72 in a 200 by 100 picture gets 0.45, not 0.72.
    to.width = drawn.width() * scale;
    to.height = drawn.height() * scale;
    if (thing.colour) drawn.tint(*thing.colour);
    if (!caption && picture.round > 0) drawn.turnHue(picture.round * 0.23f);
  }

  to.x = picture.width / 2.0f + thing.x;
  // x and y are the middle of the thing. For a height of 40 in 100 rows, standing puts it at 100 -
  // 1 - 20 = 79.
  to.y = (thing.standing ? picture.height - 1 - to.height / 2 : picture.height / 2.0f) + thing.y;
  to.turn = thing.turn;
  to.opacity = thing.opacity;
  to.mirrored = thing.mirrored;
  move(thing.motion, picture.moment, to);
  if (caption) {
    Canvas outline = drawn;
    outline.tint(Colour{0, 0, 0, 1});
    Placement around = to;
    // Eight black copies in a ring, a row lower than the letters, make an outline that is heavier
    // below. They go first and use the moved placement, so the outline follows the motion.
    for (int i = 0; i < 8; ++i) {
      around.x = to.x + std::cos(i * pi / 4) * 1.5f;
      around.y = to.y + std::sin(i * pi / 4) * 1.5f + 1;
      canvas.place(outline, around);
    }
  }
  canvas.place(drawn, to);
}

std::vector<Artist::Thing> Artist::read(const std::vector<std::string>& words) {
  std::vector<Thing> things;
  for (const std::string& word : words) {
    if (isShape(word) || isIcon(word) || isPlacedPicture(word) || word[0] == '"' || (word[0] & 0x80)) {
      things.emplace_back().what = word;
      continue;
    }
    if (things.empty()) throw std::runtime_error(word + " needs something to its left");
    Thing& thing = things.back();
    // Splits a word such as "up12" into its name and number. Without digits the name is the whole
    // word and the number 0.
    const size_t digits = std::min(word.find_first_of("0123456789"), word.size());
    const std::string name = word.substr(0, digits);
    const float number = std::atof(word.c_str() + digits);
    int width, height;
    if (const auto colour = findColour(word)) {
      thing.colour = colour;
    } else if (isMotion(word)) {
      thing.motion = word;
    } else if (word.find('=') == 1) {
      thing.looks.push_back(word);
    } else if (name == "block") {
      thing.block = int(number);
    } else if (word == "mirrored") {
      thing.mirrored = true;
    } else if (word == "standing") {
      thing.standing = true;
    } else if (sscanf(word.c_str(), "%dx%d", &width, &height) == 2) {
      thing.width = width;
      thing.height = height;
    } else if (word.back() == '%') {
      thing.size = number / 100;
    } else if (name == "up" || name == "down") {
      thing.y += name == "up" ? -number : number;
    } else if (name == "left" || name == "right") {
      thing.x += name == "left" ? -number : number;
    } else if (name == "times") {
      thing.scale = number;
    } else if (name == "opacity") {
      thing.opacity = number / 100;
    } else if (name == "turned") {
      thing.turn = number / 360;
    } else {
      throw std::runtime_error("unknown word " + word);
    }
  }
  for (Thing& thing : things) {
    // Waits until all words are read, as the usual size depends on how many things share the
    // picture: a lone symbol gets 0.9, one among others 0.72.
    if (thing.size > 0) continue;
    const bool caption = thing.what[0] == '"';
    const bool fills = isShape(thing.what) || (isIcon(thing.what) && things.size() == 1);
    thing.size = fills ? 1 : things.size() == 1 ? 0.9f : caption ? 0.5f : 0.72f;
  }
  return things;
}

Canvas Artist::draw(const Picture& picture) {
  std::vector<std::string> words = picture.words;
  int block = 0;
  if (!words.empty() && words.back().rfind("pixel", 0) == 0) {
    // "pixel4" means blocks of 4, and a bare "pixel" falls back to 1. The word is taken off
    // because read() would refuse it.
    block = std::max(1, std::atoi(words.back().c_str() + 5));
    words.pop_back();
  }
  Canvas canvas(picture.width, picture.height);
  for (const Thing& thing : read(words)) add(thing, picture, canvas);
  if (block > 0) canvas.makePixelArt(block);
  return canvas;
}
