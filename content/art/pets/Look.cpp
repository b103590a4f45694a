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

// In the order of t_pet_skin_1 and on.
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

// Room for any figure in any pose, around the middle of the lower edge.
constexpr int stageSize = 96;

// The outermost pixels that are not clear.
struct Bounds {
  int left = stageSize, top = stageSize, right = 0, bottom = 0;
};

Bounds boundsOf(const Pixmap& stage) {
  Bounds bounds;
  for (int y = 0; y < stage.height(); ++y) {
    for (int x = 0; x < stage.width(); ++x) {
      if (!stage.at(x, y).isClear())
        bounds = {std::min(bounds.left, x), std::min(bounds.top, y), std::max(bounds.right, x), y};
    }
  }
  return bounds;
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
  const Pixmap stage = onStage(_puppet.motions.at(motion).at(frame));
  const Bounds bounds = boundsOf(stage);
  // A leap falls short where a hat or a tail would leave the picture.
  const int left = std::min(std::max(width / 2 - stageSize / 2, -bounds.left), width - 1 - bounds.right);
  Pixmap picture(width, height);
  picture.stamp(stage, left, std::max(height - stageSize, -bounds.top));
  return picture;
}

Pixmap Look::portrait() const {
  const Pixmap stage = onStage(Pose());
  const Bounds bounds = boundsOf(stage);
  Pixmap picture(bounds.right - bounds.left + 1, bounds.bottom - bounds.top + 1);
  picture.stamp(stage, -bounds.left, -bounds.top);
  return picture;
}

Pixmap Look::onStage(const Pose& pose) const {
  Pixmap picture(stageSize, stageSize);
  const auto put = [&](const Pixmap& part, const Limb& limb) {
    const int right = _puppet.right + pose.right + limb.right + (limb.isPlanted ? 0 : pose.lean);
    const int up = _puppet.up + pose.up + limb.up - (limb.isPlanted ? 0 : pose.sink);
    // The lowest row is the outline's.
    picture.stamp(part, stageSize / 2 + right, stageSize - 1 - up - part.height());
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
