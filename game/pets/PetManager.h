#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/pets/PetBoxes.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"

class InfoPetEquip;
class InfoPetEquipAmount;
class InfoPetEquipDraw;
class InfoPetEquipDrawGrade;
class InfoPetSkin;
class Json;
class ServerReply;

// What each pet and each piece of pet equipment is called, costs and does; the pets' levels stand in
// UserInfo. A number that names no pet gives 0 or "".
class PetManager : public TovSingleton<PetManager> {
 public:
  static constexpr int maxEvolution = 10;
  static constexpr int maxReinforcement = 5;
  // Of the devil pets.
  static constexpr int maxGrade = 5;

  PetManager();
  ~PetManager() override;
  bool init() override;
  // Reads skins, equipment and prices anew, after a change of the tables. The player keeps what he has.
  void setLoadAll();

  // --- Texts and prices (PetManager.cpp) ----------------------------------------------------------------
  // An evolved pet has another name; `evolved` asks for that one in any case.
  std::string getPetName(E_PLACE place, E_PET pet, bool evolved) const;
  std::string getPetExplain(E_PLACE place, E_PET pet) const;
  // The text that says what a pet's levels raise.
  std::string getPetUpgradeExplain(E_PLACE place, E_PET pet) const;
  // What the step of evolution, 1 to 10, brings.
  std::string getPetEvolutionExplain(E_PLACE place, E_PET pet, int step) const;
  // What the level of reinforcement adds to the one before.
  std::string getPetReinforceExplain(E_PLACE place, E_PET pet, int level) const;
  // What all levels of reinforcement up to this one bring together.
  std::string getPetReinforceTotal(E_PLACE place, E_PET pet, int level) const;
  // The icon; an evolved pet has another one.
  std::string getPetImagePath(E_PLACE place, E_PET pet) const;

  // The floor on which the pet joins; 0 when no floor brings it.
  int getPetAcquireFloor(E_PLACE place, E_PET pet) const;
  // The floor that opens step index + 1 of its evolution.
  int getPetEvolutionFloor(E_PLACE place, E_PET pet, int index) const;
  // Devil pets go by their grade, 1 to 5.
  int getPetMaxLevel(E_PLACE place, E_PET pet, int grade) const;
  // The gems that the level after the given one costs.
  int getPetUpgradePrice(E_PLACE place, E_PET pet, int level, int grade) const;
  // The costume coins that a devil pet's next grade costs.
  int getPetGradeUpgradePrice(E_PLACE, E_PET, int /*grade*/) const { return 200; }
  // What the reinforcement after the given one costs: how much of each mineral, by its number.
  std::vector<int> getPetReinforceUpgradePrice(E_PLACE place, E_PET pet, int level) const;

  // --- Effects (PetManagerEffects.cpp) ------------------------------------------------------------------
  double getPetEffect(E_PLACE place, E_PET pet, int level) const;
  // What evolving adds to the pet's ability; 0 when it adds nothing yet.
  double getPetEvolutionEffect1(E_PLACE place, E_PET pet, int evolution) const;
  // The chick's chance of a second strike in percent, and the slime's factor after a boss floor.
  double getPetEvolutionEffect2(E_PLACE place, E_PET pet, int evolution) const;
  double getPetReinforceEffect(E_PLACE place, E_PET pet, int level) const;
  // Seconds between two actions in a fight; 0 for a pet that doesn't act by the clock.
  double getPetCoolTime(E_PLACE place, E_PET pet) const;
  // The keys that the slime finds at a floor's monster, 1 to 5, as a big number.
  std::string getPetEffectPuriringKey(E_PLACE place, int level, int floor, int killIndex) const;

  // --- Equipment (PetManagerEquipment.cpp) --------------------------------------------------------------
  void setLoadPetEquip();
  void setLoadPetEquipAmount();
  // The pieces that the table lists, by their numbers.
  const std::map<int, RefPtr<InfoPetEquip>>& GetPetEquipData() const { return _catalogue; }
  // The record with the player's level and copies. Each number that the save has a place for has one, listed
  // or not, since the save is read before the tables. Null for other numbers.
  InfoPetEquip* getPetEquip(int piece) const;
  // Takes all levels and copies from the player.
  void resetPetEquip();
  // Where the pieces of a pet are saved; "" for a pet that has none.
  std::string getPetEquipLevelKey(E_PET pet) const;
  std::string getPetEquipAmountKey(E_PET pet) const;

  // The copies that raise a piece from the level to the next one.
  int getPetEquipLevelUpData(int level) const;
  int getPetEquipMaxLevel() const;
  // The default unless the piece is worn, its pet owned and its chance comes true. `force` asks for a piece
  // that isn't worn, `skipChecks` leaves out the other two conditions.
  double getPetEquipEffect(int piece, int defaultValue, bool force = false, int extraLevel = 0,
                           bool skipChecks = false) const;
  // The description with the numbers of the piece's level, or of a higher one.
  std::string getPetEquipExplain(const InfoPetEquip* piece, int extraLevel) const;

  // The levels of all pieces.
  int getPetEquipCollectLevelTotal() const;
  // The two factors of damage that each ten of them raise; 0 below that.
  double getPetEquipCollectEffect() const;
  double getPetEquipCollectEffectTamrin() const;
  // The level that every piece has reached, 40 at most.
  int getPetEquipCollectLevelAverage() const;
  // How many pieces have no room for more copies.
  int getPetEquipMaxUseCount() const;

  // --- Boxes and the server's word on equipment (PetManagerBoxes.cpp) -----------------------------------
  // Reads the prices of the boxes.
  void setLoad();
  static bool isEquipBoxEvent();
  // What the next box costs; 0 for the free one.
  int getCost(E_PET_EQUIP_BUY kind, bool event) const;

  // Unopened boxes: the normal ones, those of the event, and the special ones.
  int getEquipBoxCount(E_PET_BOX_TYPE type) const;
  int getEquipBoxCount() const { return _boxCount; }
  void setEquipBoxCount(int count);
  int getEquipBoxEventCount() const { return _eventBoxCount; }
  int getEquipBoxSpecialCount() const { return _specialBoxCount; }
  void setEquipBoxSpecialCount(int count);
  // Opened boxes fill the mileage. When it is full, the next box is boosted.
  int getEquipBoxMileage() const { return _mileage; }
  int getEquipBoxMileageMax() const;
  bool isEquipBoxMileageFull() const { return _mileage >= getEquipBoxMileageMax(); }

  // Today's purchases: for honor points, for material, for costume coins, of the free box and of special
  // ones.
  int getEquipBoxOpenHonor() const { return _bought.forHonor; }
  int getEquipBoxOpenTamrin() const { return _bought.forMaterial; }
  int getEquipBoxOpenDevil() const { return _bought.forCoins; }
  int getEquipBoxOpenFree() const { return _bought.free; }
  int getEquipBoxOpenCash() const { return _bought.special; }
  int getEquipBoxOpenDevilMax() const { return petBox::coinLimit(isEquipBoxEvent()); }
  // So many purchases earn the free box.
  int getPetEquipFreeBoxCount() const;

  using Done = std::function<void(bool succeeded)>;
  // The result is -1 without a sound reply.
  using BoxBought = std::function<void(bool succeeded, int result, E_PET_EQUIP_BUY kind)>;
  using Draws = Vector<InfoPetEquipDraw*>;
  using Grades = Vector<InfoPetEquipDrawGrade*>;
  using BoxesOpened =
      std::function<void(bool succeeded, int count, const Draws& draws, const Grades& grades)>;
  // Fetches the boxes, the mileage, the purchases and the balances of the three currencies.
  void requestEquipBoxInfo(Done done);
  void requestEquipBoxBuy(E_PET_EQUIP_BUY kind, BoxBought done);
  void requestEquipBoxUse(int count, E_PET_BOX_TYPE type, BoxesOpened done);
  // Fetches the levels and copies of all pieces.
  void requestPetEquipInfo(Done done);

  // The popups of a piece tell an empty reply from one that failed.
  enum class Outcome { FAILED, EMPTY, REFUSED, APPLIED };
  void requestPetEquipData(std::function<void(Outcome)> done);
  void requestPetEquipLevelUp(int piece, std::function<void(Outcome)> done);
  // The first copy of a piece also gives it its first level.
  void addPetEquipCopies(int piece, int count);

  // --- Skins (PetManagerSkins.cpp) ----------------------------------------------------------------------
  // Reads the skins, and then their colours.
  void setLoadPetSkin();
  void setLoadCustomPetSkin();
  Vector<InfoPetSkin*> getListPetSkin() const;
  // Null for a number that the catalogue lacks.
  InfoPetSkin* getPetSkin(E_PET pet, int skin) const;
  // Buys a skin for its price, and has the pet wear it. The result is -1 without a sound reply.
  void requestSkinBuy(E_PET pet, int skin, int itemType, const std::string& itemCount,
                      std::function<void(bool succeeded, int result)> done);

 private:
  struct BoxPrice {
    int normal = 0;
    int inEvent = 0;
  };
  struct Purchases {
    int forHonor = 0;
    int forMaterial = 0;
    int forCoins = 0;
    int free = 0;
    int special = 0;
  };

  void readBoxCounts(const Json& normal, const Json& ofEvent, const Json& special);
  void readPurchases(const ServerReply& reply);
  void responseEquipBoxInfo(const ServerReply& reply);
  void responseEquipBoxBuy(E_PET_EQUIP_BUY kind, const ServerReply& reply);
  void responseEquipBoxUse(int count, const ServerReply& reply);
  void responseSkinBuy(const ServerReply& reply);

  // Every record of equipment, and those of them that the table lists.
  std::map<int, RefPtr<InfoPetEquip>> _pieces;
  std::map<int, RefPtr<InfoPetEquip>> _catalogue;
  std::map<int, RefPtr<InfoPetEquipAmount>> _levelPrices;

  std::map<E_PET_EQUIP_BUY, BoxPrice> _boxPrices;
  int _boxCount = 0;
  int _eventBoxCount = 0;
  int _specialBoxCount = 0;
  int _mileage = 0;
  Purchases _bought;
  StoredCallback<bool> _boxInfoDone;
  StoredCallback<bool, int, E_PET_EQUIP_BUY> _boxBuyDone;
  StoredCallback<bool, int, const Draws&, const Grades&> _boxUseDone;
  StoredCallback<bool> _equipInfoDone;

  Vector<InfoPetSkin*> _skins;
  StoredCallback<bool, int> _skinBuyDone;
};
