/*
 * Shows the effect of a piece at its present level and at the next one, with the copies that the
 * step takes. initPiece has to succeed before uiContents, which reads the piece and places
 * everything in the frame. The button leads to onLevelUp, which sends the request if checkCopies
 * allows it.
 */
#include "game/pets/equipment/PopupPetEquipLevelup.h"

#include "engine/nodes/Sprite.h"
#include "game/pets/InfoPetEquip.h"
#include "game/pets/equipment/PieceViews.h"
#include "game/ui/Ui.h"

bool PopupPetEquipLevelup::init(CellPetEquip* cell) {
  if (!initPiece(cell, 651)) return false;
  uiContents();
  return true;
}

void PopupPetEquipLevelup::uiContents() {
  // Turns a distance from the upper edge into a position, as y grows upward: in a frame 600 high,
  // below(100) is at y 500.
  const auto below = [this](float depth) { return Vec2(_frame->width() / 2, _frame->height() - depth); };
  ui::put(_frame, ui::label(ui::text("t_pet_equip_levelup_heading"), {.size = 28}), below(100));
  ui::put(_frame, pieceView::slot(piece().getIdx()), below(130), {0.5f, 1});

  const auto addEffect = [&](const char* headingKey, int extraLevel, float depth) {
    ui::put(_frame, ui::label(ui::text(headingKey, piece().getLevel() + extraLevel)), below(depth),
            {0.5f, 1});
    const ui::Look look{.size = 20, .color = ui::gold, .box = {_frame->width() * 0.9f, 40}};
    ui::put(_frame, ui::label(PetManager::getInstance()->getPetEquipExplain(&piece(), extraLevel), look),
            below(depth + 32), {0.5f, 1});
  };
  addEffect("t_pet_equip_explain_current", 0, 265);
  // For a piece at level 4 the first block describes level 4 and this one level 5.
  addEffect("t_pet_equip_explain_next", 1, 350);
  ui::put(_frame, ui::label(ui::text("t_pet_equip_levelup_amount", copiesNeeded()), {.size = 22}),
          below(470));

  auto* button = ui::wideButton(
      "Assets/ui_common/btn_1_1_on.png", {218, 104}, ui::text("t_pet_equip_levelup"),
      [this](Ref*) { onLevelUp(); }, 30);
  ui::put(ui::addMenu(_frame), button, below(555))->setName("RAISE");
}

void PopupPetEquipLevelup::onLevelUp() {
  if (checkCopies()) requestLevelUp();
}
