/*
 * Draws a hero from six stacked parts or from one skin picture that replaces them all. Both sets
 * exist from init on, and _wearsSkin decides which is visible and which receives the walk and
 * attack animations. Changes of clothes or skin end in showLook, which brings the visibility in
 * line with that flag.
 */
#include "game/stage/actors/AnotherHero.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/FigurePart.h"
#include "game/ui/Ui.h"

namespace Model {

bool AnotherHero::init() {
  if (!initFigure(E_PLACE::NORMAL, {0.5f, 0.5f})) return false;
  int z = 0;
  for (FigurePart*& part : _parts) part = FigurePart::addTo(*_layer, z++, pixelScale());
  _skin = FigurePart::addTo(*_layer, z, pixelScale());
  _name = ui::put(_layer, ui::label(""), {_layer->width() / 4, _layer->height() - 50});
  _name->setZ(z);
  // Needs the parts and the skin to exist already, since it dresses the former and hides the
  // latter.
  setImage(1, 1, 1, 1, 1, 1);
  return true;
}

void AnotherHero::setMotion(int weapon, int head, int body, int cape, int hand, int foot) {
  const int lastWeapon = std::max(1, GameData::getInstance()->GetEquipMaxCount());
  // The arguments arrive in another order than FigurePart::wear has, so they are sorted here to
  // match _parts. A change to that table has to be made here as well.
  const int worn[] = {body, head, hand, foot, cape, weapon};
  for (size_t i = 0; i < _parts.size(); ++i) {
    const FigurePart::Wear& wear = FigurePart::wear[i];
    // Costume parts and weapons have separate upper limits: with 40 weapons, number 99 shows
    // weapon 40.
    _parts[i]->putOn(wear.pattern, std::min(worn[i], wear.costume ? CostumeManager::lastNumber : lastWeapon));
  }
  showLook();
}

void AnotherHero::setImage(int weapon, int head, int body, int cape, int hand, int foot) {
  _wearsSkin = false;
  setMotion(weapon, head, body, cape, hand, foot);
}

void AnotherHero::setSkin(int skin) {
  _wearsSkin = skin != 0;
  _skin->putOn(FigurePart::skinPattern, skin);
  showLook();
}

void AnotherHero::showLook() {
  _skin->setVisible(_wearsSkin);
  for (FigurePart* part : _parts) part->setVisible(!_wearsSkin);
}

void AnotherHero::setName(const std::string& name, bool raise) {
  // The shifts add up and are not undone by a later call without raise: from 50 below the top, one
  // raise leads to 20 below.
  if (raise) _name->setY(_name->position().y + 30);
  _name->setString(name);
}

void AnotherHero::setHeroFlipX(bool flipped) {
  for (FigurePart* part : _parts) part->setFlippedX(flipped);
  _name->setX(_layer->width() * (flipped ? 0.75f : 0.25f));
}

template <class Function>
void AnotherHero::forEachShown(Function function) {
  if (_wearsSkin) return function(_skin);
  for (FigurePart* part : _parts) function(part);
}

void AnotherHero::actionMove() {
  forEachShown([](FigurePart* part) { part->walk(FigurePart::walkBeat); });
}

void AnotherHero::actionAttack(bool backToWalk) {
  if (_isAttacking) return;
  _isAttacking = true;
  forEachShown([](FigurePart* part) { part->attackOnce(FigurePart::walkBeat); });
  run(action::sequence(action::wait(4 * FigurePart::walkBeat), action::call([this, backToWalk] {
                         _isAttacking = false;
                         // Looks up the shown figure only now, so a skin put on during the swing
                         // is what walks on.
                         if (backToWalk) actionMove();
                       })));
}

}  // namespace Model
