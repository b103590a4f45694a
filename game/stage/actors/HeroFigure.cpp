/*
 * Builds the hero as a stack of sprites on a layer and then switches the pictures they show. The
 * constructor builds either the normal set or the devil's, and the pointers of the other set stay
 * null, so wearParts, wearSkin and wearBuffLook need a normal figure and wearDevilGear a devil
 * one. Whatever addPart makes is entered in _moving, through which walk, attack and stop reach it;
 * shadows and aura stay outside that list. The wear methods choose the pictures, and the motions
 * then play them.
 */
#include "game/stage/actors/HeroFigure.h"

#include "engine/actions/Actions.h"
#include "game/core/SafeFormat.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/stage/actors/FigurePart.h"
#include "game/stage/actors/PixelAnimation.h"
#include "game/ui/Ui.h"

namespace {

// The slots of the devil equipment.
enum DevilSlot { WEAPON, HEAD, BODY, CAPE };
// The pattern is filled in steps: first the number of the worn piece, then the motion, while the
// frame stays open for the part.
struct DevilWear {
  const char* pattern;
  int z;
};
// The rows must keep the order of DevilSlot, because buildDevil fills _parts row by row and
// wearDevilGear looks up both by slot. The drawing order is z instead: the head lies lowest and
// the weapon on top.
constexpr DevilWear devilWear[] = {{"Assets/character_hero/devil/weapon/weapon_%02d_%s_%d.png", 4},
                                   {"Assets/character_hero/devil/head/head_%02d_%s_%d.png", 1},
                                   {"Assets/character_hero/devil/body/body_%02d_%s_%d.png", 3},
                                   {"Assets/character_hero/devil/cape/cape_%02d_%s_%d.png", 2}};

}  // namespace

HeroFigure::HeroFigure(Node& layer, bool isDevil, float scale) : _layer(layer), _scale(scale) {
  if (isDevil) {
    buildDevil();
  } else {
    buildNormal();
  }
}

void HeroFigure::buildNormal() {
  addShadow("Assets/character_hero/normal/shadow2.png", _layer.width() / 4, 0);
  _weaponShadow = addShadow("Assets/character_hero/normal/shadow.png", _layer.width() / 2, 1);
  buildAura();
  // Shadows take z 0 and 1 and the aura 3. With the skin at 14, there is room for ten parts, z 4
  // to 13.
  constexpr int firstPartZ = 4;
  for (int i = 0; i < static_cast<int>(FigurePart::wear.size()); ++i)
    _parts.push_back(addPart(firstPartZ + i));
  // The skin and its effect are not put into _parts, so wearWholeFigure can undress the parts
  // without touching them.
  _skin = addPart(14);
  _skinEffect = addPart(15);
  _skinEffect->setAnchor(0.5f, 0);
  _skinEffect->setPosition(_layer.width() / 2, -60);
}

void HeroFigure::buildDevil() {
  _weaponShadow = addShadow("Assets/character_hero/devil/hero_shadow.png", _layer.width() / 2, 1);
  _weaponShadow->setScale(_scale);
  // A wolf that isn't null also marks the devil's figure; seat, walk and attack test for it.
  _wolf = addPart(2);
  for (const DevilWear& wear : devilWear) {
    FigurePart* part = _parts.emplace_back(addPart(wear.z));
    part->setAnchor(0, 0);
    part->setPosition(0, 0);
  }
}

Sprite* HeroFigure::addShadow(const char* picture, float x, int z) {
  Sprite* shadow = ui::put(&_layer, ui::pixelArt(picture, 1), {x, 0}, {0.5f, 0});
  shadow->setZ(z);
  return shadow;
}

void HeroFigure::buildAura() {
  constexpr const char* first = "Assets/character_hero/normal/effect/effect_aura_1.png";
  _aura = ui::put(&_layer, Sprite::create(first), {_layer.width() / 2 - 60, 0}, {0.5f, 0});
  _aura->setZ(3);
  _aura->setVisible(false);
  // The core is a child of the aura, so the colour that wearParts sets must cascade to reach it.
  // Hiding the aura hides both.
  _aura->setCascadesColor(true);
  Sprite* core = ui::put(_aura, Sprite::create(first), {_aura->width() / 2, 10}, {0.5f, 0});
  core->setScale(0.8f);
  core->setOpacity(200);
  Animation* flicker = pixelAnimation("Assets/character_hero/normal/effect/effect_aura_%d.png");
  // Each sprite gets its own endless action. stop doesn't end it, since the aura is not in
  // _moving.
  for (Sprite* sprite : {_aura, core}) sprite->run(action::forever(action::animate(flicker)));
}

FigurePart* HeroFigure::addPart(int z) {
  return _moving.emplace_back(FigurePart::addTo(_layer, z, _scale));
}

// --- Looks -----------------------------------------------------------------------------------------------

void HeroFigure::wearParts(E_EQUIP weapon) {
  const CostumeManager* costumes = CostumeManager::getInstance();
  for (size_t i = 0; i < _parts.size(); ++i) {
    const FigurePart::Wear& wear = FigurePart::wear[i];
    // A row without a costume of its own is the weapon's, which the caller chooses.
    _parts[i]->putOn(wear.pattern, wear.costume ? costumes->getEquip(wear.costume) : weapon);
  }
  _skin->takeOff();
  _skinEffect->takeOff();
  _weaponShadow->setVisible(true);

  // The first set is what every hero starts with.
  const E_COSTUME_IDX set = costumes->getEquip(CostumeManager::SETITEM);
  _aura->setVisible(set > 1);
  if (set > 1) _aura->setColor(GameData::getInstance()->GetAuraColor(set));
}

void HeroFigure::wearSkin(int skin) {
  // Only the number is filled in here; wearWholeFigure adds the motion, and the frame stays open.
  wearWholeFigure(SafeFormat::fill(FigurePart::skinPattern, skin).c_str());
}

void HeroFigure::wearBuffLook() {
  wearWholeFigure("Assets/character_hero/skin/hero_buff_%s_%d.png");
}

void HeroFigure::wearWholeFigure(const char* pattern) {
  // Parts, weapon shadow and aura go first, or they would show around the skin. wearParts brings
  // them back.
  for (FigurePart* part : _parts) part->takeOff();
  _weaponShadow->setVisible(false);
  _aura->setVisible(false);
  _skin->putOn(SafeFormat::fill(pattern, "walk"), SafeFormat::fill(pattern, "attack"));
  _skinEffect->putOn(SafeFormat::fill(pattern, "walk_effect"), SafeFormat::fill(pattern, "attack_effect"));
}

void HeroFigure::wearDevilGear(bool rides) {
  _rides = rides;
  for (const DevilSlot slot : {WEAPON, HEAD, BODY, CAPE}) {
    const std::string pattern =
        SafeFormat::fill(devilWear[slot].pattern, UserInfo::getInstance()->getEquipDevil(slot));
    // On the wolf the body takes its "run" pictures for the walk, while head and cape keep "walk".
    std::string walk = SafeFormat::fill(pattern, rides && slot == BODY ? "run" : "walk");
    // A rider needs both hands.
    if (rides && slot == WEAPON) walk.clear();
    _parts[slot]->putOn(walk, SafeFormat::fill(pattern, "attack"));
  }
  if (rides) {
    // The wolf runs during the hero's walk and waits during his attack.
    _wolf->putOn(std::string("Assets/character_pet/devil/rider/wolf_run_%d.png"),
                 "Assets/character_pet/devil/rider/wolf_wait_%d.png");
  } else {
    _wolf->takeOff();
  }
  _weaponShadow->setVisible(!rides);
}

void HeroFigure::seat(bool onWolf) {
  if (!_wolf) return;
  // With a scale of 2 the rider sits at (-14, 34). Without a ride the parts return to (0, 0).
  const Vec2 rider = _rides && onWolf ? Vec2(-7 * _scale, 20 + 7 * _scale) : Vec2();
  // The weapon is left out and stays at its place.
  for (const DevilSlot slot : {HEAD, BODY, CAPE}) _parts[slot]->setPosition(rider);
  _wolf->setPosition(onWolf ? Vec2(_layer.width(), 20) : Vec2(_layer.width() - _scale, 12 * _scale));
}

// --- Motions ---------------------------------------------------------------------------------------------

void HeroFigure::walk(float beatSeconds) {
  for (FigurePart* part : _moving) part->walk(beatSeconds);
  // Only the devil's shadow follows the ride. On a normal figure it must stay as the look left it,
  // hidden under a skin.
  if (_wolf) _weaponShadow->setVisible(!_rides);
}

void HeroFigure::attack(float beatSeconds) {
  for (FigurePart* part : _moving) part->attack(beatSeconds);
  // The weapon has attack pictures even for a rider, so its shadow returns until the next walk.
  if (_wolf) _weaponShadow->setVisible(true);
}

void HeroFigure::stop() {
  for (FigurePart* part : _moving) part->stopActions();
}
