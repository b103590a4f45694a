/*
 * Darkens the screen and shows a pet for about two seconds before a turning halo, with its level
 * and name on a plate. show() puts the creation into a queue. init() makes a container that fades
 * as a whole, and uiPet() fills it.
 */
#include "game/ui/hud/PopupToastPet.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/pets/PetManager.h"
#include "game/player/UserInfo.h"
#include "game/stage/pets/Pet.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ToastQueue.h"

namespace {

ToastQueue<PopupToastPet> queue(1, 0.5f);

// How large the pet is and where its middle stands, from the middle of the container's top edge.
struct Stand {
  float scale;
  Vec2 place;
};

// Pets 1 to 8 have an entry of their own, found at pet - 1. Pet 6 gets stands[5]: scale 2.1, 5 to
// the right and 322 below the top edge. Any other value gets the common stand.
Stand standOf(E_PET pet) {
  static constexpr Stand stands[] = {
      {2.1f, {0, -337}}, {2.1f, {0, -307}}, {2.1f, {0, -332}}, {1.5f, {0, -267}},
      {2.1f, {0, -227}}, {2.1f, {5, -322}}, {2.1f, {0, -307}}, {2.1f, {0, -327}},
  };
  constexpr Stand devilPet{3, {0, -300}};
  return pet >= 1 && pet <= 8 ? stands[pet - 1] : devilPet;
}

}  // namespace

void PopupToastPet::show(E_PET pet) {
  queue.show([pet] { return create(pet); });
}

bool PopupToastPet::init(E_PET pet) {
  // Starts fully transparent. The fade to 165 of 255 leaves the game visible behind the pet.
  if (!ColorLayer::init(Rgba(0, 0, 0, 0))) return false;
  run(action::fadeTo(0.4f, 165));

  Node* container = Node::create();
  container->setContentSize({width(), 600});
  // Without this the halo, the pet and the plate would ignore the container's opacity and appear
  // at once.
  container->setCascadesOpacity(true);
  container->setOpacity(0);
  ui::put(this, container, {width() / 2, height()}, {0.5f, 1});
  uiPet(container, pet);
  container->run(action::sequence(action::fadeIn(0.15f), action::wait(2), action::fadeOut(0.15f)));
  // Matches the container's 0.15 + 2 + 0.15 = 2.3 seconds. Whoever changes one of them has to
  // change the other.
  run(action::sequence(action::wait(2.3f), action::removeSelf()));
  return true;
}

void PopupToastPet::uiPet(Node* container, E_PET pet) {
  const float middle = container->width() / 2;
  Sprite* halo = ui::put(container, ui::pixelArt("Assets/ui_common/fx_halo1_1.png", 3),
                         {middle, container->height() / 2});
  halo->run(action::forever(action::rotateBy(10, 360)));

  const Stand stand = standOf(pet);
  // The stand is measured from the top edge, so the container's height is added: -337 becomes 600
  // - 337 = 263 from the bottom.
  Pet* actor = ui::put(container, Pet::create(pet), Vec2(middle, container->height()) + stand.place);
  actor->setScale(stand.scale);

  Sprite* plate =
      ui::put(container, Sprite::create("Assets/ui/purchase/base_title_1_1.png"), {middle, 50}, {0.5f, 0});
  plate->setCascadesOpacity(true);
  // Level and name are both asked for the place where the player is now.
  const E_PLACE place = UserInfo::getInstance()->getCurrentPlace();
  const int level = UserInfo::getInstance()->getPetLevel(place, pet);
  const std::string name = PetManager::getInstance()->getPetName(place, pet, false);
  ui::put(plate,
          ui::label(TovUtils::format("Lv%d. %s", level, name.c_str()),
                    {.size = 28, .box = {450, 0}, .wraps = false}),
          {plate->width() / 2, 55});
}
