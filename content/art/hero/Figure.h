#pragma once

#include "hero/Pose.h"
#include "hero/Wardrobe.h"

// The hero's parts, each a picture of his whole size. The game stacks them in this order, so what belongs
// behind an earlier part leaves a gap for it.
namespace hero {

Pixmap drawBody(const Outfit& outfit, const Pose& pose);
Pixmap drawHead(const Outfit& outfit, const Pose& pose);
Pixmap drawHands(const Outfit& outfit, const Pose& pose);
Pixmap drawFeet(const Outfit& outfit, const Pose& pose);
Pixmap drawCape(const Outfit& outfit, const Pose& pose);
Pixmap drawWeapon(const Weapon& weapon, const Pose& pose);
// The same without a hand around its grip.
Pixmap drawLooseWeapon(const Weapon& weapon, const Pose& pose);

// The devil world's body has hands and feet, and lies over the head.
Pixmap drawDevilBody(const Outfit& outfit, const Pose& pose);
Pixmap drawWhole(const Skin& skin, const Pose& pose);

// The clothes of the trunk with both arms held out, as for an icon.
Pixmap drawShirt(const Outfit& outfit);
// A glint with four rays of that length.
void drawSparkle(Pixmap& picture, Point at, int rays, Ink ink);

}  // namespace hero
