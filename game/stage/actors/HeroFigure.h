#pragma once

#include <vector>

#include "game/player/Kinds.h"

class FigurePart;
class Node;
class Sprite;

// The pictures of the player's hero on his layer: his parts with their shadows and aura, or a skin for the
// whole figure, or his devil's gear and the wolf.
class HeroFigure {
 public:
  HeroFigure(Node& layer, bool isDevil, float scale);

  // These three belong to the normal world and the prison, and each ends the other two.
  void wearParts(E_EQUIP weapon);
  void wearSkin(int skin);
  void wearBuffLook();

  void wearDevilGear(bool rides);
  // Puts the hero on the wolf's back, or in front of it.
  void seat(bool onWolf);

  // A motion has four beats, and goes on until another one comes.
  void walk(float beatSeconds);
  void attack(float beatSeconds);
  void stop();

 private:
  void buildNormal();
  void buildDevil();
  Sprite* addShadow(const char* picture, float x, int z);
  void buildAura();
  // The pattern takes the motion and the frame.
  void wearWholeFigure(const char* pattern);
  FigurePart* addPart(int z);

  Node& _layer;
  const float _scale;
  // Everything that has motions.
  std::vector<FigurePart*> _moving;
  // The parts, in the order of FigurePart::wear or by slot of the devil equipment.
  std::vector<FigurePart*> _parts;
  // It lies under the weapon, and goes with it.
  Sprite* _weaponShadow = nullptr;

  Sprite* _aura = nullptr;
  FigurePart* _skin = nullptr;
  FigurePart* _skinEffect = nullptr;

  FigurePart* _wolf = nullptr;
  bool _rides = false;
};
