#pragma once

#include <map>
#include <string>

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class InfoPetEquip;

// What each pet and each piece of pet equipment does; the player's levels stand in UserInfo.
// TODO(pets): texts, prices, skins, boxes and the equipment table, whose reloading has to keep the levels.
class PetManager : public TovSingleton<PetManager> {
 public:
  PetManager();
  ~PetManager() override;
  bool init() override;

  // Devil pets go by their grade, 1 to 5.
  int getPetMaxLevel(E_PLACE place, E_PET pet, int grade) const;
  double getPetEffect(E_PLACE place, E_PET pet, int level) const;
  // Factors; 0 when there is none.
  double getPetEvolutionEffect1(E_PLACE place, E_PET pet, int evolution) const;
  double getPetReinforceEffect(E_PLACE place, E_PET pet, int level) const;

  // Where the pieces of a pet are saved; "" for a pet that has none.
  std::string getPetEquipLevelKey(E_PET pet) const;
  std::string getPetEquipAmountKey(E_PET pet) const;

  // By id, pet * 100 + number.
  const std::map<int, RefPtr<InfoPetEquip>>& GetPetEquipData() const { return equipment; }
  // The default unless the piece is worn, its pet owned and its chance comes true. `forced` asks for a piece
  // that isn't worn, `noRoll` leaves out the conditions.
  double getPetEquipEffect(int piece, int defaultValue, bool forced, int extraLevels, bool noRoll) const;
  // What the levels of all pieces together multiply; 0 without levels.
  double getPetEquipCollectEffect() const { return collectEffect; }
  double getPetEquipCollectEffectTamrin() const { return collectEffectTamrin; }

  std::map<int, RefPtr<InfoPetEquip>> equipment;
  // What each worn piece gives now.
  std::map<int, double> equipEffects;
  double collectEffect = 0;
  double collectEffectTamrin = 0;
};
