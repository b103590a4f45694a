/*
 * Builds the small pictures of a piece from its number: the icon, the icon in a slot, the head of
 * its pet and the bar of copies. Each call returns a new sprite that reflects the player's data at
 * that moment, so a caller replaces it when the data changes.
 */
#include "game/pets/equipment/PieceViews.h"

#include "engine/nodes/ProgressBar.h"
#include "engine/nodes/Sprite.h"
#include "game/pets/PetManager.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/ui/Ui.h"

Sprite* pieceView::icon(int piece) {
  return ui::pixelArt(SafeFormat::fill("Assets/ui/pet/icon_equip/icon_pet_equip_%d.png", piece), 2);
}

Sprite* pieceView::slot(int piece) {
  Sprite* frame = Sprite::create(slotPicture);
  ui::put(frame, icon(piece), ui::middle(frame));
  return frame;
}

Sprite* pieceView::wearer(int piece, E_PLACE place, float scale) {
  // The hundreds of a piece's number name its pet: 203 belongs to pet 2. Evolution is looked up
  // for pets up to lastNormal; the others get picture 1.
  const E_PET owner = piece / 100;
  const bool hasEvolved =
      owner <= pet::lastNormal && UserInfo::getInstance()->getPetEvolutionLevel(place, owner) >= 1;
  return ui::pixelArt(SafeFormat::fill("Assets/ui/pet/peticon_0%d_s1_%d.png", owner, hasEvolved ? 2 : 1),
                      scale);
}

Sprite* pieceView::copiesBar(int piece) {
  const PetManager* pets = PetManager::getInstance();
  const int level = UserInfo::getInstance()->getPetEquipLevel(piece);
  const int copies = UserInfo::getInstance()->getPetEquipAmount(piece);
  // A negative cost becomes 0, and a cost of 0 gives an empty bar instead of a division by zero.
  // With 3 of 10 copies the share is 0.3, shown as 30 percent; 10 of 10 switches to the other bar
  // picture.
  const int needed = std::max(pets->getPetEquipLevelUpData(level), 0);
  const bool isAtMaximum = level >= pets->getPetEquipMaxLevel();
  const float share = isAtMaximum  ? 1
                      : needed > 0 ? static_cast<float>(copies) / static_cast<float>(needed)
                                   : 0;

  Sprite* track = Sprite::create("Assets/ui/pet/pet_equipment_progressbar_1.png");
  ProgressBar* bar = ProgressBar::create(share >= 1 ? "Assets/ui/pet/pet_equipment_progressbar_3.png"
                                                    : "Assets/ui/pet/pet_equipment_progressbar_2.png");
  ui::put(track, bar, ui::middle(track))->setPercent(share * 100);
  bar->setName("COPIES");
  const std::string counts =
      isAtMaximum ? ui::text("t_pet_equip_max") : SafeFormat::fill("%d/%d", copies, needed);
  ui::put(track, ui::label(counts, {.font = fonts::number}), {10, track->height() / 2}, {0, 0.5f});
  return track;
}
