#pragma once

#include "game/core/E_REFRESH_REDDOT.h"
#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class Node;

// Knows what the red dots stand for that several screens show. Each dot looks again by itself, so whoever
// spends or earns something needn't think of them.
class RefreshReddotManager : public TovSingleton<RefreshReddotManager> {
 public:
  // From now on the badge is visible while the topic says so.
  void addUI(E_REFRESH_REDDOT topic, Node* badge);

  // The topics of the pets and weapons ask for the place where the player is.
  bool isReddotVisible(E_REFRESH_REDDOT topic);

  // The next weapon is a legend, and there are enough minerals for it.
  bool checkEquipCraft(E_PLACE place);
  // An evolution has not paid its reward yet.
  bool checkPetEvolution(E_PLACE place, E_PET pet);
  bool checkPetEvolutionAll();
  // There are enough minerals for the pet's next reinforcement.
  bool checkPetReinforce(E_PLACE place, E_PET pet);
  bool checkPetReinforceAll();
  bool checkDungeonPassReward();
  // Whether there is a box of pet equipment to open.
  bool checkPetEquipBox();
};
