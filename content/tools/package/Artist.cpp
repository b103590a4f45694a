#include "Artist.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

namespace {

constexpr const char* symbolFont = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr const char* letterFont = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";
constexpr float pi = float(M_PI);

Colour fromHex(unsigned hex) {
  return {(hex >> 16 & 255) / 255.0f, (hex >> 8 & 255) / 255.0f, (hex & 255) / 255.0f, 1};
}

const std::map<std::string, Colour> colours = {
    {"black", fromHex(0x05070F)}, {"night", fromHex(0x0F1730)}, {"navy", fromHex(0x1B2A52)},
    {"blue", fromHex(0x2F5DA8)},  {"azure", fromHex(0x6FB4E6)}, {"teal", fromHex(0x2B8A8C)},
    {"green", fromHex(0x357F57)}, {"gold", fromHex(0xE5B34C)},  {"orange", fromHex(0xC0713A)},
    {"red", fromHex(0xA83C44)},   {"pink", fromHex(0xDD7FAE)},  {"purple", fromHex(0x5F4899)},
    {"brown", fromHex(0x7B5438)}, {"grey", fromHex(0x65708C)},  {"silver", fromHex(0xB4BDD2)},
    {"cream", fromHex(0xF7EBCB)}, {"white", fromHex(0xFFFFFF)},
};

// A box with round corners. A stretched one repeats its middle, so all detail stays near its edges.
struct Look {
  const char* fill;
  const char* edge;  // nullptr: as the fill
  int radius;        // of the corners, a third of the box at most
  int width;         // of the edge
  int head;          // height of the title strip
  int lip;           // height of the darker strip at the bottom that makes a button stand out
  float top;         // light at the top and at the bottom
  float bottom;
  float opacity;
};

const std::map<std::string, Look> looks = {
    {"frame", {"navy", "gold", 22, 4, 74, 0, 1.0f, 1.0f, 1}},
    {"window", {"navy", "gold", 18, 3, 54, 0, 1.0f, 1.0f, 1}},
    {"panel", {"night", "blue", 12, 2, 0, 0, 1.0f, 1.0f, 0.94f}},
    {"slot", {"night", "grey", 10, 3, 0, 0, 0.9f, 1.4f, 1}},
    {"row", {"night", "navy", 10, 2, 0, 4, 1.25f, 1.0f, 1}},
    {"button", {"blue", "gold", 14, 2, 0, 5, 1.25f, 0.85f, 1}},
    {"tab", {"blue", "gold", 16, 2, 0, 0, 1.3f, 0.9f, 1}},
    {"border", {"gold", nullptr, 10, 3, 0, 0, 1.0f, 1.0f, 0}},
    {"tag", {"navy", "navy", 6, 0, 0, 0, 1.15f, 0.9f, 0.92f}},
    {"disc", {"blue", "gold", 9999, 2, 0, 0, 1.3f, 0.8f, 1}},
};

float roundedBox(float x, float y, float width, float height, float radius) {
  const float dx = std::abs(x - width / 2) - width / 2 + radius,
              dy = std::abs(y - height / 2) - height / 2 + radius;
  return std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - radius;
}

Colour boxPixel(const Look& look, const Colour& colour, float x, float y, float width, float height) {
  const float smaller = std::min(width, height);
  const float radius = std::min(float(look.radius), look.radius > 999 ? smaller / 2 : smaller / 3);
  const float depth = -roundedBox(x, y, width, height, radius);
  const float edge = std::min(float(look.width), smaller / 8);
  Colour fill = colour.lit(look.top + (look.bottom - look.top) * y / height);
  if (y < look.head) fill = colour.lit(1.5f - 0.4f * y / look.head);
  if (look.head && std::abs(y - look.head) < 1) fill = colours.at(look.edge);
  if (look.lip && y > height - edge - look.lip) fill = colour.lit(0.55f);
  fill = fill * look.opacity;
  if (edge > 0) {
    const Colour line = (look.edge ? colours.at(look.edge) : colour).lit(1.15f - 0.45f * y / height);
    fill = mix(line, mix(colour.lit(0.5f) * look.opacity, fill, std::clamp(depth - edge - 1, 0.0f, 1.0f)),
               std::clamp(depth - edge, 0.0f, 1.0f));
  }
  return fill * std::clamp(depth + 0.5f, 0.0f, 1.0f);
}

// Shapes that are no box; x and y run from -1 to 1.
Colour lightPixel(const std::string& shape, const Colour& colour, float x, float y) {
  const float distance = std::hypot(x, y);
  if (shape == "glow") return colour * std::pow(std::max(0.0f, 1 - distance), 1.5f);
  if (shape == "ring") return colour * std::clamp(1 - std::abs(distance - 0.8f) * 8, 0.0f, 1.0f);
  if (shape == "rays") {
    const float ray = std::clamp(std::cos(std::atan2(y, x) * 12) * 3 + 0.5f, 0.0f, 1.0f);
    return colour * (ray * std::clamp(1.2f - distance * 1.2f, 0.0f, 1.0f));
  }
  if (shape == "banner") return colour * std::clamp((1 - x) * 1.2f, 0.0f, 1.0f);
  // A ribbon fades out to both sides.
  return colour * std::clamp((1 - std::abs(x)) * 2.5f, 0.0f, 1.0f) * (std::abs(y) > 0.9f ? 1 : 0.8f);
}

// A night sky: light at the horizon, the same few stars each time.
Colour skyPixel(const Colour& colour, int x, int y, int height) {
  const float depth = float(y) / height;
  const unsigned seed = (unsigned(x / 3 + 7) * 73856093u ^ unsigned(y / 3 + 5) * 19349663u) * 2654435761u;
  const bool star = seed >> 20 < 6 && depth < 0.7f;
  return star ? colours.at("cream") * 0.5f + colour * 0.5f : colour.lit(0.45f + 1.5f * depth * depth);
}

Canvas drawShape(const std::string& shape, const std::optional<Colour>& wanted, int width, int height) {
  Canvas canvas(width, height);
  const auto look = looks.find(shape);
  const Colour colour = wanted ? *wanted
                               : colours.at(look != looks.end() ? look->second.fill
                                            : shape == "sky"    ? "navy"
                                                                : "gold");
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      canvas.at(x, y) =
          look != looks.end() ? boxPixel(look->second, colour, x + 0.5f, y + 0.5f, width, height)
          : shape == "sky"    ? skyPixel(colour, x, y, height)
          : shape == "fill"
              ? colour
              : lightPixel(shape, colour, (x + 0.5f) * 2 / width - 1, (y + 0.5f) * 2 / height - 1);
    }
  }
  return canvas;
}

bool isShape(const std::string& word) {
  static const std::vector<std::string> others = {"fill", "sky", "glow", "ring", "rays", "ribbon", "banner"};
  return looks.count(word) || std::find(others.begin(), others.end(), word) != others.end();
}

// Whether the font can write the whole text.
bool hasLetters(TTF_Font* font, const std::string& text) {
  for (size_t i = 0; i < text.size();) {
    const unsigned char first = text[i++];
    Uint32 code = first < 0x80 ? first : first & (first < 0xE0 ? 31 : first < 0xF0 ? 15 : 7);
    while (i < text.size() && (text[i] & 0xC0) == 0x80) code = code << 6 | (text[i++] & 63);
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

// A shape, symbol or text with the words that follow it.
struct Artist::Thing {
  std::string what;
  std::optional<Colour> colour;
  float size = 0;             // share of the picture's height; 0 for the usual one
  int width = 0, height = 0;  // of a shape, in pixels; 0 for that share of the picture
  float x = 0, y = 0;
  float turn = 0;
  bool mirrored = false;
  bool standing = false;  // on the lower edge instead of in the middle
  std::string motion;
};

Artist::Artist() {
  if (TTF_Init() != 0) throw std::runtime_error(TTF_GetError());
  _symbols = TTF_OpenFont(symbolFont, 109);
  _letters = TTF_OpenFont(letterFont, 96);
  if (!_symbols || !_letters) throw std::runtime_error(TTF_GetError());
}

Artist::~Artist() {
  TTF_CloseFont(_symbols);
  TTF_CloseFont(_letters);
  TTF_Quit();
}

const Canvas& Artist::letter(const std::string& text) {
  const std::lock_guard lock(_mutex);
  if (const auto known = _drawn.find(text); known != _drawn.end()) return known->second;

  // The symbol font has digits too, so captions never use it.
  const bool caption = text[0] == '"';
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
  Placement to;
  to.x = picture.width / 2.0f + thing.x;
  to.y = picture.height / 2.0f + thing.y;
  to.turn = thing.turn;
  to.mirrored = thing.mirrored;
  if (isShape(thing.what)) {
    to.width = thing.width ? thing.width : std::round(picture.width * thing.size);
    to.height = thing.height ? thing.height : std::round(picture.height * thing.size);
    const Canvas drawn = drawShape(thing.what, thing.colour, int(to.width), int(to.height));
    move(thing.motion, picture.moment, to);
    canvas.place(drawn, to);
    return;
  }

  const bool caption = thing.what[0] == '"';
  std::string text = thing.what;
  if (const size_t place = text.find("%d"); caption && place != std::string::npos)
    text.replace(place, 2, std::to_string(picture.number));
  Canvas drawn = letter(text);
  // What is too wide for the picture shrinks.
  const float scale =
      std::min(picture.height * thing.size / drawn.height(), picture.width * 0.9f / drawn.width());
  to.width = drawn.width() * scale;
  to.height = drawn.height() * scale;
  if (thing.standing) to.y += (picture.height - to.height) / 2 - 1;
  if (thing.colour) drawn.tint(*thing.colour);
  if (!caption && picture.round > 0) drawn.turnHue(picture.round * 0.23f);
  move(thing.motion, picture.moment, to);
  if (caption) {
    Canvas outline = drawn;
    outline.tint(colours.at("black"));
    Placement around = to;
    for (int i = 0; i < 8; ++i) {
      around.x = to.x + std::cos(i * pi / 4) * 1.5f;
      around.y = to.y + std::sin(i * pi / 4) * 1.5f + 1;
      canvas.place(outline, around);
    }
  }
  canvas.place(drawn, to);
}

Canvas Artist::draw(const Picture& picture) {
  std::vector<Thing> things;
  int block = 0;
  for (const std::string& word : picture.words) {
    const size_t digits = std::min(word.find_first_of("0123456789"), word.size());
    const std::string name = word.substr(0, digits);
    const float number = std::atof(word.c_str() + digits);
    if (isShape(word) || word[0] == '"' || (word[0] & 0x80)) {
      things.emplace_back().what = word;
    } else if (name == "pixel") {
      block = std::max(1, int(number));
    } else if (things.empty()) {
      throw std::runtime_error(word + " needs something to its left");
    } else if (const auto colour = colours.find(word); colour != colours.end()) {
      things.back().colour = colour->second;
    } else if (isMotion(word)) {
      things.back().motion = word;
    } else if (word == "mirrored") {
      things.back().mirrored = true;
    } else if (word == "standing") {
      things.back().standing = true;
    } else if (sscanf(word.c_str(), "%dx%d", &things.back().width, &things.back().height) == 2) {
      continue;
    } else if (word.back() == '%') {
      things.back().size = number / 100;
    } else if (name == "up" || name == "down") {
      things.back().y += name == "up" ? -number : number;
    } else if (name == "left" || name == "right") {
      things.back().x += name == "left" ? -number : number;
    } else if (name == "turned") {
      things.back().turn = number / 360;
    } else {
      throw std::runtime_error("unknown word " + word);
    }
  }
  for (Thing& thing : things) {
    if (thing.size > 0) continue;
    const bool caption = thing.what[0] == '"';
    thing.size = isShape(thing.what) ? 1 : things.size() == 1 ? 0.9f : caption ? 0.5f : 0.72f;
  }

  Canvas canvas(picture.width, picture.height);
  for (const Thing& thing : things) add(thing, picture, canvas);
  if (block > 0) canvas.makePixelArt(block);
  return canvas;
}
