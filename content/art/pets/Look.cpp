#include "pets/Look.h"

#include <array>
#include <cctype>

namespace pets {

namespace {

struct Skin {
  const char* hat = nullptr;
  // Gives the colour of coat and clothes; a spirit has the palette of its element instead.
  Ink (*dye)(Ink) = nullptr;
  const char* element = nullptr;
};

// In the order of t_pet_skin_1 and on. The last four are not on sale yet.
constexpr std::array<Skin, 10> skins = {{
    {"pet_hat_party", [](Ink ink) { return ink.turned(-0.25f).shaded(0.4f); }},
    {"pet_hat_winter", [](Ink ink) { return ink.mixed(0xE4F6FF, 0.62f); }},
    {"pet_hat_wisp", nullptr, "pet_spirit"},
    {"pet_hat_flame", nullptr, "pet_ember"},
    {"pet_hat_sprout", nullptr, "pet_forest"},
    {"pet_hat_coral", nullptr, "pet_ocean"},
    {"pet_hat_pumpkin", [](Ink ink) { return ink.mixed(0x7A48C0, 0.7f); }},
    {"pet_hat_pirate", [](Ink ink) { return ink.mixed(0xB08058, 0.6f); }},
    {"pet_hat_wizard", [](Ink ink) { return ink.turned(0.4f); }},
    {"pet_hat_blossom", [](Ink ink) { return ink.mixed(0xFFC0DC, 0.7f); }},
}};

// The colour of the element that is as light as the ink.
Ink ofElement(Ink ink, const Palette& element) {
  const float lightness = (0.3f * ink.r + 0.5f * ink.g + 0.2f * ink.b) / 255;
  const float place = std::clamp(lightness * lightness * 3.6f, 0.0f, 2.99f);
  const char darker = static_cast<char>('0' + static_cast<int>(place));
  return element.at(darker).mixed(element.at(darker + 1), place - std::floor(place));
}

// Shape::lit() would leave little of so small a figure in its own colour. So only the rim is lit, capitals
// place the shade by hand, and the shade is rosy, which keeps yellow and skin from turning muddy.
Pixmap coloured(const Shape& shape, const Palette& palette) {
  Pixmap picture(shape.width(), shape.height());
  for (int y = 0; y < shape.height(); ++y) {
    for (int x = 0; x < shape.width(); ++x) {
      const char letter = shape.at(x, y);
      if (!letter) continue;
      Ink ink = palette.at(static_cast<char>(std::tolower(letter)));
      if (std::isupper(letter)) {
        ink.r = ink.r * 86 / 100;
        ink.g = ink.g * 72 / 100;
        ink.b = ink.b * 84 / 100;
      } else if (std::islower(letter) && !shape.at(x + 1, y - 1) && shape.at(x - 1, y + 1)) {
        ink = ink.shaded(1);
      }
      picture.set(x, y, ink);
    }
  }
  return picture;
}

void overlay(Palette& palette, const std::string& name) {
  for (const auto& [letter, ink] : Shape::palette(name)) palette[letter] = ink;
}

Pixmap trimmed(const Pixmap& picture) {
  int left = picture.width(), top = picture.height(), right = 0, bottom = 0;
  for (int y = 0; y < picture.height(); ++y) {
    for (int x = 0; x < picture.width(); ++x) {
      if (picture.at(x, y).isClear()) continue;
      left = std::min(left, x);
      top = std::min(top, y);
      right = std::max(right, x);
      bottom = y;
    }
  }
  Pixmap part(right - left + 1, bottom - top + 1);
  part.stamp(picture, -left, -top);
  return part;
}

}  // namespace

Look::Look(const std::string& pet, const std::string& look)
    : _puppet(Puppet::named(pet)),
      // A "sitting_wolf" is put together from the shapes of the "wolf".
      _prefix("pet_" + pet.substr(pet.find('_') + 1)),
      _isEvolved(look == "evolved"),
      _palette(Shape::palette("pet")) {
  overlay(_palette, _prefix);
  if (_isEvolved) {
    overlay(_palette, _prefix + "_evolved");
  } else if (look != "plain") {
    wearSkin(std::stoi(look));
  }
}

void Look::wearSkin(int number) {
  const Skin& skin = skins.at(number - 1);
  _hat = &Shape::named(skin.hat);
  for (auto& [letter, ink] : _palette) {
    if (skin.element && std::isalpha(letter)) ink = ofElement(ink, Shape::palette(skin.element));
    if (skin.dye && std::string_view("adh").find(letter) != std::string_view::npos) ink = skin.dye(ink);
  }
}

Pixmap Look::draw(const std::string& motion, int frame, int width, int height) const {
  return draw(_puppet.motions.at(motion).at(frame), width, height);
}

Pixmap Look::portrait() const {
  constexpr int room = 64;
  return trimmed(draw(Pose(), room, room));
}

Pixmap Look::draw(const Pose& pose, int width, int height) const {
  Pixmap picture(width, height);
  const auto put = [&](const Pixmap& part, const Limb& limb) {
    const int right = _puppet.right + pose.right + limb.right + (limb.isPlanted ? 0 : pose.lean);
    const int up = _puppet.up + pose.up + limb.up - (limb.isPlanted ? 0 : pose.sink);
    // The lowest row is the outline's.
    picture.stamp(part, width / 2 + right, height - 1 - up - part.height());
  };
  for (const Limb& limb : _puppet.limbs) {
    const Shape* shape = shapeOf(limb, pose);
    if (shape && !(_hat && limb.name == "crown")) put(coloured(*shape, _palette), limb);
  }
  if (_hat)
    put(coloured(*_hat, Shape::palette("pet")), {"hat", _puppet.hatRight - _hat->width() / 2, _puppet.hatUp});
  picture.outline();
  return picture;
}

const Shape* Look::shapeOf(const Limb& limb, const Pose& pose) const {
  std::string name = _prefix + "_" + limb.name;
  if (_isEvolved && Shape::exists(name + "_evolved")) name += "_evolved";
  for (const std::string& word : pose.words) {
    if (Shape::exists(name + "_" + word)) return &Shape::named(name + "_" + word);
  }
  return Shape::exists(name) ? &Shape::named(name) : nullptr;
}

}  // namespace pets
