#pragma once

#include "engine/nodes/ColorLayer.h"
#include "game/player/Kinds.h"

// Presents a pet that the player has just got.
class PopupToastPet : public ColorLayer {
 public:
  static constexpr int toastTag = 1004;
  static constexpr int zOrder = 1006;

  // One that comes while another is shown follows after it.
  static void show(E_PET pet);

  static PopupToastPet* create(E_PET pet) { return make<PopupToastPet>(pet); }
  virtual bool init(E_PET pet);

 private:
  static void uiPet(Node* container, E_PET pet);
};
