#include "game/growth/weapons/WeaponLooks.h"

#include "engine/nodes/Sprite.h"
#include "game/growth/Cell.h"
#include "game/growth/InfoEquipWeapon.h"
#include "game/ui/Ui.h"

Sprite* weapons::addPicture(Node* box, E_EQUIP weapon, float x) {
  constexpr E_EQUIP centred[] = {106, 108, 118, 120, 122, 125, 126, 127, 128, 133};
  if (std::ranges::count(centred, weapon) > 0) x = box->width() / 2;
  const std::string path =
      SafeFormat::fill("Assets/character_hero/normal/weapon/weapon_%02d_walk_1.png", weapon);
  return ui::put(box, ui::pixelArt(path, 4), {x, box->height() / 2});
}

std::string weapons::numberedName(const ModelInfo::InfoEquipWeapon& info) {
  return std::to_string(info.getIdx()) + ". " + info.getName();
}

Rgb weapons::nameColor(const ModelInfo::InfoEquipWeapon& info) {
  return info.isLegend() ? legendColor : ModelCell::Cell::yellow;
}

Node* weapons::addArea(Node* frame, float bottom, float top) {
  constexpr float margin = 25;
  Node* area = ui::put(frame, Node::create(), {margin, bottom});
  area->setContentSize({frame->width() - 2 * margin, top - bottom});
  return area;
}
