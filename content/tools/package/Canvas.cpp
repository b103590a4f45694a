/*
 * Keeps pictures as floating-point pixels whose colours are already multiplied by their opacity,
 * and reads, combines, recolours and writes them. Because of that form, one formula lays a pixel
 * over another everywhere: the upper colour plus the lower one times what the upper leaves open.
 * Whatever brightens or turns colours must therefore hold each channel at or below the opacity.
 * Loading multiplies the opacity in and saving divides it out again. There are two ways to lay one
 * picture on another: a smooth one that can turn and fade, and a blocky one that copies the
 * nearest pixel.
 */
#include "Canvas.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

// A channel stops at the opacity, since a premultiplied colour can't be brighter than that. At
// opacity 0.5, a red of 0.4 lit by 2 becomes 0.5.
Colour Colour::lit(float factor) const {
  return {std::min(r * factor, a), std::min(g * factor, a), std::min(b * factor, a), a};
}

Colour mix(const Colour& from, const Colour& to, float share) {
  return from * (1 - share) + to * share;
}

// The given surface is freed here, so the caller must not use it again.
Canvas Canvas::from(SDL_Surface* given) {
  SDL_Surface* surface = SDL_ConvertSurfaceFormat(given, SDL_PIXELFORMAT_RGBA32, 0);
  SDL_FreeSurface(given);
  Canvas canvas(surface->w, surface->h);
  for (int y = 0; y < surface->h; ++y) {
    // Rows are found by the pitch, which may be larger than four bytes times the width.
    const auto* p = static_cast<const Uint8*>(surface->pixels) + size_t(y) * surface->pitch;
    for (int x = 0; x < surface->w; ++x, p += 4)
      canvas.at(x, y) = Colour{p[0] / 255.0f, p[1] / 255.0f, p[2] / 255.0f, 1} * (p[3] / 255.0f);
  }
  SDL_FreeSurface(surface);
  return canvas;
}

Canvas Canvas::load(const std::string& path) {
  SDL_Surface* file = IMG_Load(path.c_str());
  if (!file) throw std::runtime_error(IMG_GetError());
  return from(file);
}

// Pixel centres lie at halves: x = 2.5 gives column 2 alone, x = 3 an even mix of columns 2 and 3.
// Outside the picture all is clear, so its edges fade out softly.
Colour Canvas::sample(float x, float y) const {
  const int left = int(std::floor(x - 0.5f)), top = int(std::floor(y - 0.5f));
  const float right = x - 0.5f - left, bottom = y - 0.5f - top;
  const auto pixel = [this](int column, int row) {
    return column < 0 || row < 0 || column >= _width || row >= _height ? Colour() : at(column, row);
  };
  return mix(mix(pixel(left, top), pixel(left + 1, top), right),
             mix(pixel(left, top + 1), pixel(left + 1, top + 1), right), bottom);
}

// Walks over the target's pixels and looks each one up in the picture, so an enlarged or turned
// picture leaves no holes.
void Canvas::place(const Canvas& picture, const Placement& to) {
  if (to.width <= 0 || to.height <= 0) return;
  const float cosine = std::cos(to.turn * 2 * float(M_PI)), sine = std::sin(to.turn * 2 * float(M_PI));
  // These are picture pixels per target pixel; a negative one reads the columns backwards, which
  // mirrors.
  const float scaleX = picture.width() / to.width * (to.mirrored ? -1 : 1);
  const float scaleY = picture.height() / to.height;
  // A shrunk picture is looked up several times a pixel, so that no detail flickers.
  const int steps = std::clamp(int(std::ceil(std::max(std::abs(scaleX), scaleY))), 1, 6);
  // Half the diagonal covers the picture at every angle. Without a turn, half the width and height
  // are enough.
  const float reach = to.turn == 0 ? 0 : std::hypot(to.width, to.height) / 2;
  const float reachX = std::max(reach, to.width / 2) + 1, reachY = std::max(reach, to.height / 2) + 1;
  for (int y = std::max(0, int(to.y - reachY)); y < std::min(_height, int(to.y + reachY) + 1); ++y) {
    for (int x = std::max(0, int(to.x - reachX)); x < std::min(_width, int(to.x + reachX) + 1); ++x) {
      Colour sum;
      for (int i = 0; i < steps * steps; ++i) {
        // The offset of each sub-pixel's centre from the centre of the placement. It is turned
        // back, then scaled, to find the spot in the picture.
        const float dx = x + (i % steps + 0.5f) / steps - to.x, dy = y + (i / steps + 0.5f) / steps - to.y;
        sum = sum + picture.sample((dx * cosine + dy * sine) * scaleX + picture.width() / 2.0f,
                                   (dy * cosine - dx * sine) * scaleY + picture.height() / 2.0f);
      }
      const Colour top = sum * (to.opacity / (steps * steps));
      at(x, y) = top + at(x, y) * (1 - top.a);
    }
  }
}

void Canvas::stamp(const Canvas& picture, int left, int top, float scale, bool mirrored) {
  const int right = std::min(_width, left + int(picture.width() * scale));
  const int bottom = std::min(_height, top + int(picture.height() * scale));
  for (int y = std::max(0, top); y < bottom; ++y) {
    // Half a pixel is added to look up the centre: at scale 2, rows 0 and 1 give 0.25 and 0.75,
    // both row 0; at scale 0.5, row 1 gives row 3.
    const int row = int((y - top + 0.5f) / scale);
    for (int x = std::max(0, left); x < right; ++x) {
      const int column = int((x - left + 0.5f) / scale);
      const Colour& over = picture.at(mirrored ? picture.width() - 1 - column : column, row);
      at(x, y) = over + at(x, y) * (1 - over.a);
    }
  }
}

Canvas Canvas::trimmed() const {
  // The bounds start inside out, so a wholly clear picture gives negative sizes, which become an
  // empty canvas of 0 by 0.
  int left = _width, right = 0, top = _height, bottom = 0;
  for (int y = 0; y < _height; ++y) {
    for (int x = 0; x < _width; ++x) {
      if (at(x, y).a == 0) continue;
      left = std::min(left, x), right = std::max(right, x + 1);
      top = std::min(top, y), bottom = std::max(bottom, y + 1);
    }
  }
  Canvas inner(std::max(0, right - left), std::max(0, bottom - top));
  inner.stamp(*this, -left, -top);
  return inner;
}

void Canvas::turnHue(float share) {
  // Rotation of the colour cube about its grey diagonal.
  const float cosine = std::cos(share * 2 * float(M_PI)), sine = std::sin(share * 2 * float(M_PI));
  // The three weights add up to 1, so greys stay as they are. A share of a third gives 0, 0 and 1:
  // red moves to green, green to blue and blue to red.
  const float own = cosine + (1 - cosine) / 3, next = (1 - cosine) / 3 - sine / std::sqrt(3.0f);
  const float last = (1 - cosine) / 3 + sine / std::sqrt(3.0f);
  for (Colour& p : _pixels) {
    // All three sums need the old values, which the lines below overwrite.
    const Colour old = p;
    p.r = std::clamp(old.r * own + old.g * next + old.b * last, 0.0f, p.a);
    p.g = std::clamp(old.r * last + old.g * own + old.b * next, 0.0f, p.a);
    p.b = std::clamp(old.r * next + old.g * last + old.b * own, 0.0f, p.a);
  }
}

void Canvas::tint(const Colour& colour) {
  const auto light = [](const Colour& p) { return 0.3f * p.r + 0.59f * p.g + 0.11f * p.b; };
  // The small start keeps the division below from failing on a clear picture.
  float sum = 0, solid = 0.01f;
  for (const Colour& p : _pixels) {
    sum += light(p);
    solid += p.a;
  }
  // What is as light as the whole gets just that colour, so that bright spots still shine.
  const float usual = std::max(0.01f, sum / solid);
  for (Colour& p : _pixels) {
    // The light already contains the opacity, so the new colour comes out premultiplied as well.
    const float factor = light(p) / usual;
    p = {std::min(colour.r * factor, p.a), std::min(colour.g * factor, p.a), std::min(colour.b * factor, p.a),
         p.a};
  }
}

void Canvas::makePixelArt(int block) {
  constexpr float shades = 9;
  // Rounded up, so that a partial block at the edge gets its own cell: 10 pixels in blocks of 4
  // make 3 columns.
  Canvas grid((_width + block - 1) / block, (_height + block - 1) / block);
  // The size stays fractional, here 2.5 cells around 1.25, so that cells and blocks keep the same
  // borders.
  grid.place(*this,
             {_width / 2.0f / block, _height / 2.0f / block, float(_width) / block, float(_height) / block});
  for (Colour& p : grid._pixels) {
    if (p.a < 0.45f) {
      p = {};
      continue;
    }
    // Only the light goes in steps: steps of each colour would change the hue.
    const float light = std::max({p.r, p.g, p.b, 0.001f}) / p.a;
    // Dividing by the opacity undoes the multiplication, as the pixel becomes solid. A light of
    // 0.7 is 6.3 steps, so it drops to 6/9.
    p = p * (std::round(light * shades) / shades / light / p.a);
    p.a = 1;
  }
  const auto solid = [&grid](int x, int y) {
    return x >= 0 && y >= 0 && x < grid._width && y < grid._height && grid.at(x, y).a > 0;
  };
  for (int y = 0; y < _height; ++y) {
    for (int x = 0; x < _width; ++x) {
      const int column = x / block, row = y / block;
      at(x, y) = grid.at(column, row);
      // The outline fills empty cells beside solid ones, so it adds to the shape and hides none of
      // it. A shape that touches the canvas edge has no outline there.
      if (!solid(column, row) && (solid(column - 1, row) || solid(column + 1, row) ||
                                  solid(column, row - 1) || solid(column, row + 1)))
        at(x, y) = {0.07f, 0.07f, 0.14f, 1};
    }
  }
}

bool Canvas::save(const std::string& path) const {
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, _width, _height, 32, SDL_PIXELFORMAT_RGBA32);
  if (!surface) return false;
  // Rounds to the nearest byte: 0.5 becomes 255, then 256 / 2 = 128, while 1 becomes 511 / 2 =
  // 255.
  const auto toByte = [](float share) { return Uint8((int(std::clamp(share, 0.0f, 1.0f) * 510) + 1) / 2); };
  for (int y = 0; y < _height; ++y) {
    auto* out = static_cast<Uint8*>(surface->pixels) + size_t(y) * surface->pitch;
    for (int x = 0; x < _width; ++x) {
      const Colour& p = at(x, y);
      // The file's colours aren't multiplied by the opacity; a clear pixel has none to divide by
      // and is written as black.
      for (const float part : {p.r, p.g, p.b}) *out++ = p.a > 0 ? toByte(part / p.a) : 0;
      *out++ = toByte(p.a);
    }
  }
  constexpr int quality = 95;
  const bool saved = (path.ends_with(".jpg") ? IMG_SaveJPG(surface, path.c_str(), quality)
                                             : IMG_SavePNG(surface, path.c_str())) == 0;
  SDL_FreeSurface(surface);
  return saved;
}
