/*
 * Gives rows and popups a common way to draw a weapon's picture, name and colour, and gives popups
 * their areas.
 */
#include "game/growth/weapons/WeaponLooks.h"

#include "engine/draw/Texture.h"
#include "engine/nodes/Sprite.h"
#include "game/growth/Cell.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/ui/Ui.h"

void weapons::addPicture(Node* box, E_EQUIP weapon) {
  constexpr float usualScale = 4;
  const std::string path = SafeFormat::fill("Assets/icon_weapon/weapon_%02d.png", weapon);
  Sprite* picture = ui::put(box, ui::pixelArt(path, usualScale), ui::middle(box));
  if (!picture->texture()) return;

  // The picture has room for the largest weapon.
  picture->setPart(picture->texture()->paintedPart());
  // At least 1, so that an empty picture can't divide by zero. In a box of 100, a weapon 40 long
  // gets 90 / 40 = 2.25, and one 10 long stays at 4.
  const float length = std::max({picture->width(), picture->height(), 1.0f});
  picture->setScale(std::min(usualScale, box->width() * 0.9f / length));
}

std::string weapons::numberedName(const ModelInfo::InfoEquipWeapon& info) {
  return std::to_string(info.getIdx()) + ". " + info.getName();
}

Rgb weapons::nameColor(const ModelInfo::InfoEquipWeapon& info) {
  return info.isLegend() ? legendColor : ui::yellow;
}

Node* weapons::addArea(Node* frame, float bottom, float top) {
  constexpr float margin = 25;
  // A frame 550 wide gives an area of 500.
  return ui::put(frame, ui::group({frame->width() - 2 * margin, top - bottom}), {margin, bottom});
}
