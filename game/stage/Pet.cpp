#include "game/stage/Pet.h"

#include <iterator>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "game/core/SafeFormat.h"
#include "game/player/UserInfo.h"
#include "game/stage/PixelAnimation.h"

namespace {

struct Look {
  const char* name;
  // Some have no frames of their own for walking.
  const char* walk = "walk";
};
constexpr Look looks[] = {{"chick"},    {"hamster"},      {"dragon", "idle"}, {"princess"},
                          {"puriring"}, {"hong", "idle"}, {"mole"},           {"handsome", "idle"},
                          {"penguin"},  {"hedgehog"},     {"gatekeeper"},     {"flash"}};
constexpr E_PET firstDevilPet = 9;

// The number of the frame stays open.
std::string walkFrames(E_PET pet) {
  const auto& [name, walk] = looks[pet - 1];
  if (pet >= firstDevilPet) {
    return SafeFormat::fill("Assets/character_pet/devil/%s/pet_%02d_%s_%d.png", name, pet - firstDevilPet + 1,
                            walk);
  }
  const bool isEvolved = UserInfo::getInstance()->getPetEvolutionLevel(E_PLACE::NORMAL, pet) > 0;
  return SafeFormat::fill("Assets/character_pet/normal/%s%s/pet_%s_%s_%d.png", name,
                          isEvolved ? "_evolution" : "", name, walk);
}

}  // namespace

bool Pet::init(E_PET pet) {
  if (pet < 1 || pet > static_cast<int>(std::size(looks)) || !Sprite::init()) return false;
  Animation* walk = pixelAnimation(walkFrames(pet));
  setTexture(walk->frames().front());
  run(action::forever(action::animate(walk)));
  return true;
}
