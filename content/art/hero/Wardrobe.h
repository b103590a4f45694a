#pragma once

#include "hero/Colours.h"

namespace hero {

// A set of clothes, as words for the shapes of heads.txt and clothes.txt. Several lie one over another.
struct Outfit {
  const char* head = "";
  const char* body = "";
  const char* shoulder = "";
  const char* cape = "";
  const char* hand = "";
  const char* foot = "";
  Colours colours;
};

// The pieces of weapons.txt from the pommel to the tip, and their colours.
struct Weapon {
  const char* pieces = "";
  Ink metal;
  Ink trim;
  Ink gem;
  bool sparkles = false;

  Palette palette() const;
};

// A whole figure, with the number of its weapon.
struct Skin {
  Outfit outfit;
  int weapon = 1;
};

// All count from 1, as the game's tables do, and throw std::out_of_range for an unknown number.
const Outfit& costume(int number);
const Outfit& devilGear(int number);
const Skin& skin(int number);
Weapon weapon(int number);
const Weapon& devilWeapon(int number);

// The whole figures without a number: "twin", "buffed" and "asleep".
const Skin& specialLook(const std::string& name);

}  // namespace hero
