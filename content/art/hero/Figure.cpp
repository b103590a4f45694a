/*
 * Draws the parts of the hero, each as a picture of the full sheet, from an outfit and a pose.
 * Joints are offsets from the pose's neck, while the feet are places on the sheet. Shapes that are
 * merged before they are finished share one outline; pictures that are finished first and then
 * stacked keep an outline between them. In both cases the later item covers the earlier one, so
 * the order in each list is the order from back to front.
 */
#include "hero/Figure.h"

#include <numbers>

namespace hero {
namespace {

// The joints and the shapes' pins, counted from the neck.
constexpr Point headPin{-12, -8}, bodyPin{-8, 0}, capePin{-14, 0};
constexpr Point nearShoulder{-4, 3}, farShoulder{4, 3}, nearHip{-2, 9}, farHip{2, 9};

// Nine copies of the line, shifted by up to one cell each way, make it three cells thick: a level
// line along row 10 fills rows 9 to 11.
Shape limb(Point from, Point to, char material) {
  Shape sheet = emptySheet();
  for (int down = -1; down <= 1; ++down) {
    for (int right = -1; right <= 1; ++right)
      sheet.line(from.x + right, from.y + down, to.x + right, to.y + down, material);
  }
  return sheet;
}

Shape merged(const std::vector<Shape>& shapes) {
  Shape sheet = emptySheet();
  for (const Shape& shape : shapes) sheet.stamp(shape, 0, 0);
  return sheet;
}

Pixmap stacked(const std::vector<Pixmap>& pictures) {
  Pixmap all(side, side);
  for (const Pixmap& picture : pictures) all.stamp(picture, 0, 0);
  return all;
}

Shape bareHead(const Pose& pose) {
  return pinned("face", pose.neck + headPin);
}

Shape nearArm(const Pose& pose) {
  return limb(pose.neck + nearShoulder, pose.neck + pose.freeHand, 'a');
}

// The hip is counted from the neck but the foot is not. In the first frame of the walk the near
// leg runs from {15, 39} + {-2, 9} = {13, 48} to {11, 54}, two above the sole.
Shape leg(const Pose& pose, Point hip, Point foot) {
  return limb(pose.neck + hip, foot + Point{0, -2}, 'l');
}

Shape boot(const char* words, Point foot) {
  return pinned(words, foot + Point{-3, 1});
}

Shape fistAt(Point hand) {
  return pinned("fist", hand + Point{-2, 0});
}

// A fist, with the cuff towards the shoulder.
Shape glove(const Outfit& outfit, const Pose& pose, Point shoulder, Point hand) {
  const Point arm = hand - shoulder;
  // The longer side of the arm picks one of four quarter turns, and a tie counts as vertical. Rows
  // grow downwards, so a hanging arm gives -90. In the walk's first frame the weapon arm is {6,
  // 3}, hence 0, and the free arm is {0, 4}, hence -90.
  const float degrees = std::abs(arm.x) > std::abs(arm.y) ? (arm.x > 0 ? 0 : 180) : (arm.y > 0 ? -90 : 90);
  const Shape cuff = pointed(pinned(outfit.hand, middle), middle + Point{0, -3}, degrees, pose.neck + hand);
  return merged({cuff, fistAt(pose.neck + hand)});
}

// Waves run from the neck to the cape's end, and grow on their way.
Shape fluttering(const Shape& cape, const Pose& pose) {
  constexpr float length = 10, waveLength = 11, waveHeight = 1.2f;
  const int root = pose.neck.x + nearShoulder.x;
  Shape sheet = emptySheet();
  for (int x = 0; x < side; ++x) {
    const float away = std::max(root - x, 0);
    // Twice the phase lets two whole waves pass in one motion, so the last frame leads back into
    // the first without a jump.
    const float wave = std::sin(2 * std::numbers::pi_v<float> * (away / waveLength - 2 * pose.phase));
    // Columns at or right of the shoulder have away = 0 and stay still. With a capeLift of 1 at
    // phase 0, the column 11 away has a wave of about 0 and rises by 1.1, rounded to 1.
    const int lift = std::lround(away / length * (pose.capeLift + waveHeight * wave));
    for (int y = 0; y < side; ++y) sheet.set(x, y, cape.at(x, y + lift));
  }
  return sheet;
}

}  // namespace

Pixmap drawBody(const Outfit& outfit, const Pose& pose) {
  const Palette palette = outfit.colours.palette();
  const Shape trunk = merged({leg(pose, farHip, pose.farFoot), leg(pose, nearHip, pose.nearFoot),
                              pinned(outfit.body, pose.neck + bodyPin)});
  // The far arm, the trunk with the legs, and the near arm are finished apart, so that an outline
  // separates each arm from the trunk.
  return stacked(
      {finished(limb(pose.neck + farShoulder, pose.neck + pose.weaponHand, 'A'), palette),
       finished(trunk, palette),
       finished(merged({nearArm(pose), pinned(outfit.shoulder, pose.neck + bodyPin + Point{0, 1})}),
                palette)});
}

Pixmap drawHead(const Outfit& outfit, const Pose& pose) {
  Shape head = merged({bareHead(pose), pinned(outfit.head, pose.neck + headPin)});
  // Hair and hats cast a shadow on the skin below them.
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      // Rows run downwards and '6' is no letter, so the shadow is one cell deep: a column of h, 5,
      // 5 becomes h, 6, 5.
      if (head.at(x, y) == '5' && std::isalpha(head.at(x, y - 1))) head.set(x, y, '6');
    }
  }
  return finished(head, outfit.colours.palette());
}

Pixmap drawHands(const Outfit& outfit, const Pose& pose) {
  return finished(merged({glove(outfit, pose, farShoulder, pose.weaponHand),
                          glove(outfit, pose, nearShoulder, pose.freeHand)}),
                  outfit.colours.palette());
}

Pixmap drawFeet(const Outfit& outfit, const Pose& pose) {
  const Palette palette = outfit.colours.palette();
  Palette shade = palette;
  // Only the copy is darkened, so the far boot recedes while the near one keeps the outfit's inks.
  for (auto& [letter, ink] : shade) ink = ink.shaded(-0.7f);
  return stacked({finished(boot(outfit.foot, pose.farFoot), shade),
                  finished(boot(outfit.foot, pose.nearFoot), palette)});
}

Pixmap drawCape(const Outfit& outfit, const Pose& pose) {
  const Palette palette = outfit.colours.palette();
  Pixmap cape = finished(fluttering(pinned(outfit.cape, pose.neck + capePin), pose), palette);
  // The cape is stacked after the body, so the body's outline is cut out of it to make it look
  // behind. The mail and greaves are used whatever the outfit wears, which keeps the gap
  // independent of the other parts.
  hideBehind(cape,
             merged({pinned("mail", pose.neck + bodyPin), nearArm(pose), fistAt(pose.neck + pose.freeHand),
                     leg(pose, nearHip, pose.nearFoot), leg(pose, farHip, pose.farFoot),
                     boot("greaves", pose.nearFoot), boot("greaves", pose.farFoot)}));
  // The collar comes after the first cut, or it would be cleared with the trunk. The head is cut
  // out last because it has to lie before the collar too.
  cape.stamp(pinned("collar", pose.neck + capePin + Point{0, 1}).lit(palette), 0, 0);
  hideBehind(cape, bareHead(pose));
  return cape;
}

Pixmap drawDevilBody(const Outfit& outfit, const Pose& pose) {
  Pixmap body = drawBody(outfit, pose);
  // The head and collar are cut out before the hands and feet are added, so these stay whole even
  // where they cross the head.
  hideBehind(body, merged({bareHead(pose), pinned("collar", pose.neck + capePin)}));
  return stacked({body, drawHands(outfit, pose), drawFeet(outfit, pose)});
}

Pixmap drawShirt(const Outfit& outfit) {
  const Palette palette = outfit.colours.palette();
  const Pixmap sleeve = finished(merged({limb(middle + Point{-6, 2}, middle + Point{-8, 6}, 'a'),
                                         pinned(outfit.shoulder, middle + bodyPin + Point{-2, 0})}),
                                 palette);
  Pixmap shirt = sleeve;
  // Mirroring takes column x to 57 - x, and the shift by 1 makes that 58 - x, a reflection about
  // the middle column 29: column 23 lands on 35.
  shirt.stamp(sleeve.mirrored(), 1, 0);
  shirt.stamp(finished(pinned(outfit.body, middle + bodyPin), palette), 0, 0);
  return shirt;
}

Pixmap drawWhole(const Skin& skin, const Pose& pose) {
  const Outfit& outfit = skin.outfit;
  return stacked({drawBody(outfit, pose), drawFeet(outfit, pose), drawCape(outfit, pose),
                  drawHead(outfit, pose), drawHands(outfit, pose), drawWeapon(weapon(skin.weapon), pose)});
}

}  // namespace hero
