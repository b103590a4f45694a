#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class InfoPetEquip;
class InfoPetSkin;

// What each pet and each piece of pet equipment does; the player's levels stand in UserInfo.
// TODO(pets): texts, prices, skins, boxes and the equipment table, whose reloading has to keep the levels.
class PetManager : public TovSingleton<PetManager> {
 public:
  PetManager();
  ~PetManager() override;
  bool init() override;

  // An evolved pet has another name; `evolved` asks for that one in any case.
  std::string getPetName(E_PLACE place, E_PET pet, bool evolved) const;
  // Of its icon; an evolved pet has another one.
  std::string getPetImagePath(E_PLACE place, E_PET pet) const;
  // Null for a number that the catalogue lacks.
  InfoPetSkin* getPetSkin(E_PET pet, int skin) const;

  // Devil pets go by their grade, 1 to 5.
  int getPetMaxLevel(E_PLACE place, E_PET pet, int grade) const;
  double getPetEffect(E_PLACE place, E_PET pet, int level) const;
  // Factors; 0 when there is none.
  double getPetEvolutionEffect1(E_PLACE place, E_PET pet, int evolution) const;
  // The chick's chance of a second strike, in percent.
  double getPetEvolutionEffect2(E_PLACE place, E_PET pet, int evolution) const;
  // Seconds between two actions in a fight.
  double getPetCoolTime(E_PLACE place, E_PET pet) const;
  double getPetReinforceEffect(E_PLACE place, E_PET pet, int level) const;
  // Of the level after the given one: how much of each mineral, by its number.
  std::vector<int> getPetReinforceUpgradePrice(E_PLACE place, E_PET pet, int level) const;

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

  // By pet and number.
  std::map<std::pair<E_PET, int>, RefPtr<InfoPetSkin>> skins;
  // Unopened boxes of equipment: those of the shop, of an event, and the special ones.
  int getEquipBoxCount() const { return _boxCount; }
  void setEquipBoxCount(int count) { _boxCount = count; }
  int getEquipBoxEventCount() const { return _eventBoxCount; }
  void setEquipBoxEventCount(int count) { _eventBoxCount = count; }
  int getEquipBoxSpecialCount() const { return _specialBoxCount; }
  void setEquipBoxSpecialCount(int count) { _specialBoxCount = count; }

  std::map<int, RefPtr<InfoPetEquip>> equipment;
  // What each worn piece gives now.
  std::map<int, double> equipEffects;
  double collectEffect = 0;
  double collectEffectTamrin = 0;

 private:
  int _boxCount = 0;
  int _eventBoxCount = 0;
  int _specialBoxCount = 0;
};
