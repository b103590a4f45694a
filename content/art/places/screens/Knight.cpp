/*
 * Stamps the hero's parts over his body in one shared pose, the weapon last so that it lies on
 * top.
 */
#include "places/screens/Knight.h"

#include "hero/Figure.h"

namespace places {

Pixmap walkingKnight(int frame) {
  // Poses are numbered from 1.
  const hero::Pose pose = hero::Pose::of("walk", frame % hero::Pose::frames + 1);
  Pixmap knight = hero::drawBody(hero::costume(1), pose);
  for (const auto draw : {hero::drawHead, hero::drawHands, hero::drawFeet, hero::drawCape})
    knight.stamp(draw(hero::costume(1), pose), 0, 0);
  knight.stamp(hero::drawWeapon(hero::weapon(1), pose), 0, 0);
  return knight;
}

}  // namespace places
