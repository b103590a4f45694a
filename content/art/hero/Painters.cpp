#include "base/Painter.h"
#include "hero/Figure.h"

namespace hero {
namespace {

using DrawPart = Pixmap (*)(const Outfit&, const Pose&);
const std::map<std::string, DrawPart> parts = {{"body", drawBody},  {"head", drawHead},
                                               {"hand", drawHands}, {"foot", drawFeet},
                                               {"cape", drawCape},  {"limbs", drawDevilBody}};

// The lists of a line are the number, the motion and the frame.
Pose poseOf(const Order& order) {
  return Pose::of(order.values.at(1), order.number(2));
}

// "paint hero head": a part of a costume, a weapon or a skin.
Pixmap paintPart(const Order& order) {
  const std::string& part = order.words.at(0);
  const int number = order.number(0);
  if (part == "skin") return drawWhole(skin(number), poseOf(order));
  if (part == "weapon") return drawWeapon(weapon(number), poseOf(order));
  return parts.at(part)(costume(number), poseOf(order));
}

// "paint hero_devil head": a piece of the devil equipment.
Pixmap paintDevilPart(const Order& order) {
  const std::string& part = order.words.at(0);
  const int number = order.number(0);
  // His feet are on the middle of the lower edge there.
  constexpr Point corner{15, 2};
  Pixmap picture(order.width, order.height);
  picture.stamp(part == "weapon" ? drawWeapon(devilWeapon(number), poseOf(order))
                                 : parts.at(part)(devilGear(number), poseOf(order)),
                corner.x, corner.y);
  return picture;
}

// "paint hero_look twin attack 4": a whole figure, its motion and the number of its frames.
Pixmap paintLook(const Order& order) {
  const int frame = (order.number(0) - 1) * Pose::frames / std::stoi(order.words.at(2)) + 1;
  return drawWhole(specialLook(order.words.at(0)), Pose::of(order.words.at(1), frame));
}

const Painter partPainter("hero", paintPart);
const Painter devilPainter("hero_devil", paintDevilPart);
const Painter lookPainter("hero_look", paintLook);

}  // namespace
}  // namespace hero
