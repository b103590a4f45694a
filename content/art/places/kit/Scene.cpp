/*
 * Keeps a panorama that closes into a ring, as cells of ink, a shining flag and gathered light,
 * and turns it into pictures. Paint and lamps go through change, which wraps the columns, and stay
 * apart until litInk combines them with the gloom. Since recede bakes that result into the cells,
 * whatever should lie behind the haze has to be painted before it.
 */
#include "places/kit/Scene.h"

namespace places {

namespace {
constexpr Ink night = 0x120C24;
}

Scene::Scene(int bays, const Look& colours, int height) : look(colours), _surface(bays * bay, height) {}

void Scene::scatter(int count, int seed, const std::function<void(int, float)>& visit) const {
  // With 10 visits over 480 columns, visit 3 at a chance of 0.5 lands on 3.4 * 48, column 163.
  for (int i = 0; i < count; ++i)
    visit(static_cast<int>((i + chance(i, seed) * 0.8f) * width() / count), chance(i, seed, 1));
}

template <class Change>
void Scene::change(const Area& area, Change changeCell) {
  for (int y = std::max(area.top, 0); y < std::min(area.bottom, _surface.height()); ++y) {
    for (int x = area.left; x < area.right; ++x) {
      if (!area.has(x, y)) continue;
      // In a ring of 480, column -5 becomes 475; areas may start at most two widths left of column
      // 0. Textures still get the unwrapped x, so shapes stay whole across the seam.
      const int column = (x + 2 * width()) % width();
      Cell cell = _surface.at(column, y);
      changeCell(cell, Spot{x, y, width()});
      _surface.set(column, y, cell);
    }
  }
}

void Scene::cover(const Area& area, const Texture& texture, bool shines) {
  change(area, [&](Cell& cell, Spot spot) {
    const Ink ink = texture(spot);
    if (ink.isClear()) return;
    cell.ink = ink.a == 255 || cell.ink.isClear() ? ink : cell.ink.mixed(ink, ink.a / 255.0f);
    // A thin veil leaves what it lies on as it was.
    if (ink.a > 127) cell.shines = shines;
  });
}

void Scene::shade(const Area& area, float steps) {
  change(area, [steps](Cell& cell, Spot) {
    if (!cell.shines) cell.ink = cell.ink.shaded(steps);
  });
}

void Scene::raise(const Area& area, const Texture& texture) {
  // The shadow goes first; after the fill it would darken the shape itself.
  shade(area.moved(-2, 2), -1.2f);
  fill(area, texture);
  shade(area - area.moved(-1, 1), 0.8f);
  shade(area - area.moved(1, -1), -0.9f);
}

void Scene::lamp(int x, int y, int radius, Ink colour, float strength) {
  change(oval(x, y, radius, radius), [&](Cell& cell, Spot spot) {
    const float light = strength * (1 - std::hypot(spot.x - x, spot.y - y) / radius);
    if (light <= 0) return;
    cell.light += light;
    // Colours are weighted by light: 0.2 added to 0.6 counts for a quarter, and a first lamp sets
    // the colour alone.
    cell.lightColour = cell.lightColour.mixed(colour, light / cell.light);
  });
}

void Scene::dim(const Area& area, float share) {
  change(area, [share](Cell& cell, Spot) { cell.light *= share; });
}

Ink Scene::litInk(int x, int y) const {
  const Cell cell = _surface.at(x, y);
  if (cell.ink.isClear()) return {};
  constexpr float steps = 5;
  const float light = cell.light > 0 ? banded(std::min(cell.light, 0.8f) * steps, {x, y}) / steps : 0;
  const auto channel = [&](uint8_t own, uint8_t gloom, uint8_t lamp) {
    // Own 100, gloom 80, lamp 255 and light 0.8 end at 113, against 31 without a lamp.
    const float lit = cell.shines ? own : own * (gloom + lamp * light * 0.7f) / 255;
    return static_cast<uint8_t>(std::min(lit + lamp * light * 0.13f, 255.0f));
  };
  Ink ink = cell.ink;
  ink.r = channel(ink.r, look.gloom.r, cell.lightColour.r);
  ink.g = channel(ink.g, look.gloom.g, cell.lightColour.g);
  ink.b = channel(ink.b, look.gloom.b, cell.lightColour.b);
  return ink;
}

Texture Scene::recede(Ink haze, float share) {
  change(all(), [&](Cell& cell, Spot spot) {
    // The light is cleared because the ink now contains it.
    cell = {litInk(spot.x, spot.y).mixed(haze, share), true, 0, {}};
  });
  return [view = _surface](Spot spot) { return view.at((spot.x + spot.ring) % spot.ring, spot.y).ink; };
}

Pixmap Scene::lit() const {
  Pixmap picture(width(), _surface.height());
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < width(); ++x) picture.set(x, y, litInk(x, y));
  }
  return picture;
}

Pixmap Scene::litForFight() const {
  Pixmap picture = lit();
  for (int y = 0; y < picture.height(); ++y) {
    // Row 20 gives 22 / 11 = 2, so 0.28 of night; five bands cap it at 0.7.
    const float dusk = std::max({(42 - y) / 11.0f, (y - floorEdge) / 8.0f, 0.0f});
    for (int x = 0; x < width(); ++x)
      picture.blend(x, y, sheer(night, std::min(banded(dusk, {x, y}), 5) * 0.14f));
  }
  return picture;
}

Pixmap cutOut(const Pixmap& panorama, int left, int top, int width, int height) {
  Pixmap part(width, height);
  for (int y = 0; y < height; ++y) {
    // Columns wrap but rows do not, and left must not be negative.
    for (int x = 0; x < width; ++x) part.set(x, y, panorama.at((left + x) % panorama.width(), top + y));
  }
  return part;
}

}  // namespace places
