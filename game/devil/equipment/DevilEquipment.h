#pragma once

#include <string>

#include "game/player/Kinds.h"

// The four things that the hero wears in the devil world. Gold raises an item's level until the next revival;
// keys reinforce it for good, and once that is complete it can evolve into the next item.
namespace devilEquipment {

inline constexpr E_EQUIP_TYPE weapon = 0;
inline constexpr E_EQUIP_TYPE head = 1;
inline constexpr E_EQUIP_TYPE body = 2;
inline constexpr E_EQUIP_TYPE cape = 3;

inline constexpr int maxReinforce = 20;
inline constexpr E_EQUIP_IDX lastItem = 17;

// The picture and the name of the item that is worn in a slot.
std::string icon(E_EQUIP_TYPE slot);
std::string title(E_EQUIP_TYPE slot);
// What the slot raises, and by how much it does now.
std::string description(E_EQUIP_TYPE slot);
std::string effectText(E_EQUIP_TYPE slot);

// The options of a slot grow in steps, which need a level and an item.
inline constexpr int optionSteps = 10;
struct OptionStep {
  int level = 0;
  E_EQUIP_IDX item = 0;
  // What the step adds.
  std::string text;
  std::string icon;
  // Its place among the steps of its own option, from 1.
  int rank = 0;
  bool isReached = false;
};
// The steps count from 1.
OptionStep optionStep(E_EQUIP_TYPE slot, int step);

// The devil keys for the next reinforcement and for the evolution, and the costume coins for the evolution.
std::string reinforceKeys(E_EQUIP_TYPE slot);
std::string evolutionKeys(E_EQUIP_TYPE slot);
int evolutionCoins(E_EQUIP_TYPE slot);
// Takes the keys, and puts the next item on, without levels. The coins are the server's matter.
void evolve(E_EQUIP_TYPE slot);

}  // namespace devilEquipment
