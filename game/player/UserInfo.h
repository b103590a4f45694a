#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"
#include "game/player/Slots.h"

class Node;
template <class T>
class OneInstance;
class SavedKeys;
enum class SavedArea;
namespace ModelInfo {
class InfoArtifact;
}

// The player's progress in the three places, and every formula of what the hero is worth.
//
// Setters that end in `save` write to the store only when it is true; callers change several things with
// false and save once. A place or number that has no value of its own reads 0 and stores nothing.
class UserInfo {
 public:
  static UserInfo* getInstance();
  // The next getInstance starts with a new player; the saved state must then be loaded again.
  static void destroyInstance();
  virtual ~UserInfo();
  virtual bool init();
  void loadLocalData();
  // Writes an area of the state to the store, or reads it back (UserInfoSaved.cpp).
  void exchange(SavedArea area, SavedKeys& keys);
  // Reads what belongs to no area, since its setter writes it alone.
  void loadSingleValues();

  // --- Resets (UserInfo.cpp) --------------------------------------------------------------------------
  // The state of a new game.
  void resetEveryThing();
  // The revival of the normal world, which starts again on the floor; -1 belongs to resetEveryThing.
  void resetNormal(int startFloor);
  void resetDevil();

  // --- Place, scene and floors (UserInfoFloors.cpp) ---------------------------------------------------
  E_PLACE getCurrentPlace() const { return _place; }
  void setCurrentPlace(E_PLACE place);
  // Null while no battle scene runs.
  Node* getBattleUI() const;
  // A scene that ends gives null, which ends its redraws too.
  void setBattleUI(Node* node);
  std::function<void()> callbackDrawFloor;
  std::function<void()> callbackDrawEquip;
  // What a notch takes from the screen's height.
  float topInset = 0;

  int getFloor(E_PLACE place) const;
  void setFloor(E_PLACE place, int floor, bool save);
  // Kills on the floor, 1 to 5.
  int getFloorCount(E_PLACE place) const;
  void setFloorCount(E_PLACE place, int count, bool redraw, bool save);
  // The floor to which the hero is climbing, and whose gifts wait for him there; 1 while he isn't.
  int getClimb(E_PLACE place) const;
  void setClimb(E_PLACE place, int floor);
  int getHighFloor(E_PLACE place) const;
  void setHighFloor(E_PLACE place, int floor);
  int getTotalFloor() const;
  void setTotalFloor(int floors);
  bool isFloorCheck(int floor, bool atLeast) const;
  bool isMeterCheck(int count) const;

  int getRevival(E_PLACE place) const;
  void setRevival(E_PLACE place, int count);
  int getRevivalAds(E_PLACE place) const;
  void setRevivalAds(E_PLACE place, int count);
  long getBuffRevival() const;
  void setBuffRevival(long endTime);

  // --- Counters of a battle (UserInfoFloors.cpp) ------------------------------------------------------
  bool getOneKill(E_PLACE place) const;
  void setOneKill(E_PLACE place, bool on);
  int getHitCount(E_PLACE place) const;
  void setHitCount(E_PLACE place, int count);
  int getHongHitCount(E_PLACE place) const;
  void setHongHitCount(E_PLACE place, int count);
  int getHitCountDevilHedgehog() const;
  void setHitCountDevilHedgehog(int count);
  int getHitCountDevilFlash() const;
  void setHitCountDevilFlash(int count);
  int getPrisonEnterCount() const { return _prisonEnterCount; }
  void setPrisonEnterCount(int count) { _prisonEnterCount = count; }
  int getRaidAttackCount() const { return _raidAttackCount; }
  void setRaidAttackCount(int count) { _raidAttackCount = count; }
  bool getGiftHave() const { return _giftHave; }
  void setGiftHave(bool have) { _giftHave = have; }
  bool getAttendHave() const { return _attendHave; }
  void setAttendHave(bool have) { _attendHave = have; }

  // --- Quests (UserInfoQuests.cpp) --------------------------------------------------------------------
  int getQuestLevel(E_PLACE place, E_QUEST quest) const;
  void setQuestLevel(E_PLACE place, E_QUEST quest, int level, bool save);
  bool getQuest(E_PLACE place, E_QUEST quest) const { return getQuestLevel(place, quest) > 0; }
  // The last one that the player has begun; 0 without any.
  E_QUEST getHighestQuest(E_PLACE place) const;
  // Seconds that are left of the quest's cycle.
  double getQuestTime(E_PLACE place, E_QUEST quest) const;
  void setQuestTime(E_PLACE place, E_QUEST quest, double seconds, bool save);
  // Percent of the quests' spend times.
  double getQuestTimeRate(E_PLACE place) const;

  // --- Weapons and devil equipment (UserInfoEquip.cpp) ------------------------------------------------
  E_EQUIP getEquip(E_PLACE) const { return _equip; }
  void setEquip(E_PLACE place, E_EQUIP weapon, bool save);
  int getEquipLevel(E_PLACE) const { return _equipLevel; }
  void setEquipLevel(E_PLACE place, int level, bool save);
  E_EQUIP getEquipVisual(E_PLACE) const { return _equipVisual; }
  void setEquipVisual(E_PLACE place, E_EQUIP weapon, bool save);
  E_EQUIP getEquipHigh(E_PLACE) const { return _equipHigh; }
  void setEquipHigh(E_PLACE, E_EQUIP weapon) { _equipHigh = weapon; }
  E_EQUIP getEquipReborn(E_PLACE) const { return _equipReborn; }
  void setEquipReborn(E_PLACE place, E_EQUIP weapon, bool save);
  E_EQUIP getEquipPermanent(E_PLACE) const { return _equipPermanent; }
  void setEquipPermanent(E_PLACE place, E_EQUIP weapon, bool save);
  // Legend weapons among those that the player has reached.
  int getEquipLegendExistCount(E_PLACE place) const;

  E_EQUIP_IDX getEquipDevil(E_EQUIP_TYPE slot) const;
  void setEquipDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, bool save);
  int getEquipLevelDevil(E_EQUIP_TYPE slot) const;
  void setEquipLevelDevil(E_EQUIP_TYPE slot, int level, bool save);
  int getEquipReinforceLevelDevil(E_EQUIP_TYPE slot) const;
  void setEquipReinforceLevelDevil(E_EQUIP_TYPE slot, int level, bool save);

  // --- Pets (UserInfoPets.cpp) ------------------------------------------------------------------------
  int getPetLevel(E_PLACE place, E_PET pet) const;
  void setPetLevel(E_PLACE place, E_PET pet, int level, bool save);
  bool getPet(E_PLACE place, E_PET pet) const { return getPetLevel(place, pet) > 0; }
  int getPetEvolutionLevel(E_PLACE place, E_PET pet) const;
  void setPetEvolutionLevel(E_PLACE place, E_PET pet, int level, bool save);
  int getPetReinforceLevel(E_PLACE place, E_PET pet) const;
  void setPetReinforceLevel(E_PLACE place, E_PET pet, int level, bool save);
  int getPetEvolutionReward(E_PET pet) const;
  void setPetEvolutionReward(E_PET pet, int state, bool save);
  int getPetSkin(E_PLACE place, E_PET pet) const;
  void setPetSkin(E_PET pet, int skin, bool save);
  bool isPetSkinBuy(E_PET pet, int skin) const;
  void setPetSkinBuy(E_PET pet, int skin, bool save);
  int getPetGradeDevil(E_PET pet) const;
  void setPetGradeDevil(E_PET pet, int grade, bool save);
  bool getPetBafometzHave() const;
  void setPetBafometzHave(bool have);
  int getTicketMax() const;
  E_PRINCESS_BUFF getPetBuffPriencess(E_PLACE place) const;
  void setPetBuffPriencess(E_PLACE place, E_PRINCESS_BUFF buff);
  E_GATEKEEPER_BUFF getPetBuffGatekeeper(E_PLACE place) const;
  void setPetBuffGatekeeper(E_PLACE place, E_GATEKEEPER_BUFF buff);

  // Equipment ids are pet * 100 + number; a preset has four slots.
  int getPetEquipPreset() const { return _petEquipPreset; }
  void setPetEquipPreset(int preset, bool save);
  int getPetEquipSlot(int slot) const { return getPetEquipSlot(_petEquipPreset, slot); }
  int getPetEquipSlot(int preset, int slot) const;
  void setPetEquipSlot(int id, int slot, bool save);
  int getPetEquipLevel(int id) const;
  void setPetEquipLevel(int id, int level, bool save);
  int getPetEquipAmount(int id) const;
  void setPetEquipAmount(int id, int amount, bool save);

  // --- Artifacts, relics and honors (UserInfoArtifacts.cpp) -------------------------------------------
  int getArtifactLevel(E_PLACE place, E_ARTIFACT artifact) const;
  void setArtifactLevel(E_PLACE place, E_ARTIFACT artifact, int level, bool save);
  int getArtifactReinforce(E_PLACE place, int artifact) const;
  bool isArtifactReinforce(E_PLACE place, int artifact) const;
  void setArtifactReinforce(E_PLACE place, int artifact, int level, bool save);
  int getArtifactPointGain(E_PLACE place) const;
  void setArtifactPointGain(E_PLACE place, int points);
  int getArtifactCurrentGeneration(E_PLACE place, E_ARTIFACT_TYPE kind) const;
  void addHighArtifact(E_PLACE place, E_ARTIFACT_TYPE kind, int levels);
  int getArtifactCurrentGrade(E_ARTIFACT_TYPE kind) const;
  // Null when the table has no such row.
  ModelInfo::InfoArtifact* getHighArtifactInfo(E_PLACE place, E_ARTIFACT base) const;
  int getArtifactExistCount(E_PLACE place) const;
  int getArtifactMaxLevelCount(E_PLACE place) const;
  bool isArtifactHaveDevil(int position) const;
  void setArtifactDevil(int position, bool owned, bool save);

  int getRelicLevel(E_PLACE place, E_RELIC relic) const;
  bool getRelic(E_PLACE place, E_RELIC relic) const { return getRelicLevel(place, relic) > 0; }
  void setRelicLevel(E_PLACE place, E_RELIC relic, int level, bool save);

  int getHonorLevel(E_HONOR honor) const;
  void setHonorLevel(E_HONOR honor, int level, bool save);
  int getHonorHaveCount() const;
  int getTamringiokLevel() const { return _raidJewelLevel; }
  void setTamringiokLevel(int level, bool save);
  int getAttendVip() const { return _attendVip; }
  void setAttendVip(int value, bool save);
  // As the formulas count it: 20 at most, and always with the jewel that fills all that builds up.
  int getAttendDay() const;
  void setAttendDay(int day, bool save);

  // --- Side modes (UserInfoSideModes.cpp) -------------------------------------------------------------
  int getMonsterSoul(int monster) const;
  void setMonsterSoul(int monster, int souls, bool save);
  void addMonsterSoul(int monster, int count, bool save);
  int getMonsterSoulLevel(int monster) const;
  void addMonsterSoulLevel(int monster);
  void setMonsterSoulLevel(int monster, int level, bool save);
  int getMonsterSoulLevel1Count() const;
  int getMonsterSoulLevel2Count() const;
  int getMonsterSoulLevel3Count() const;

  int getCubeDay() const;
  void setCubeDay(int day);
  bool getCubePlusDay() const;
  int getCubeGain() const;
  int getCubePlusGain() const;
  // Revivals bring cubes once one of the first artifacts is high enough.
  bool areCubesOpen() const;
  // A revival brings cubes only near the record: so many percent below it at most, from that floor on.
  int getCubeLeewayPercent() const;
  int getCubeFloor() const;
  int getCubeTotalGain() const;
  int getFeverDay() const;
  void setFeverDay(int day);
  float getFeverTime() const { return _feverTime; }
  void setFeverTime(float seconds) { _feverTime = seconds; }
  float getItemFeverTime() const { return _itemFeverTime; }
  void setItemFeverTime(float seconds, bool save);
  int getItemFeverCount() const { return _itemFeverCount; }
  void setItemFeverCount(int count, bool save);

  int getEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone) const;
  void setEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone, int count, bool save);
  // All stones as the formulas count them.
  int getEnchantStoneAllCount() const;
  int getEnchantStoneStorage() const { return _stoneStorage; }
  void setEnchantStoneStorage(int size, bool save);

  int getBuffTime(E_BUFF_TYPE buff) const;
  // Adds; seconds, or for buff 4 a stack of at most 5.
  void setBuffTime(E_BUFF_TYPE buff, int add, bool save);
  bool getBuffVisible(E_BUFF_TYPE buff) const;
  void setBuffVisible(E_BUFF_TYPE buff, bool visible);
  bool getAdsFree() const;
  int getAdsTime(E_SHOP_ADS slot) const;
  void setAdsTime(E_SHOP_ADS slot, int add, bool save);
  void setTimeAdsAllMinus();

  int getMyhomeLevel(int building) const;
  void setMyhomeLevel(int building, int level, bool save);
  int getMyhomeLevelMax() const { return 10; }
  int getMyhomeWatchcount(int building) const;
  void setMyhomeWatchcount(int building, int count, bool save);
  int getMyhomeAdsTime(int building) const;
  void setMyhomeAdsTime(int building, int add, bool save);
  void setTimeMyhomeAdsAllMinus();

  double getMineTime(E_MINERAL mineral) const;
  void setMineTime(E_MINERAL mineral, double seconds, bool save);
  int getMineBuyMineral(E_MINERAL mineral) const;
  void setMineBuyMineral(E_MINERAL mineral, int count, bool save);
  int getMineMineralCount(E_MINERAL mineral) const;
  void setMineMineralCount(E_MINERAL mineral, int count, bool save);
  // A level of 0 means the pickaxe's own.
  int getMinePickaxEffect(E_PLACE place, int level) const;

  // --- Income (UserInfoIncome.cpp) --------------------------------------------------------------------
  // Gold is decimal text.
  std::string getQuestGoldRate(E_PLACE place) const;
  std::string getQuestEarnGold(E_PLACE place, E_QUEST quest, int level) const;
  std::string getQuestEarnGoldNomal(E_PLACE place, E_QUEST quest, int level) const;
  std::string getQuestEarnGoldDevil(E_PLACE place, E_QUEST quest, int level) const;
  std::string getQuestSecondEarnGoldNomal(E_PLACE place, E_QUEST quest, int level) const;
  // Cached until a quest's gold changes; `force` after a change of another bonus.
  std::string getSecondEarnGoldNormal(bool force);
  std::string getSecondEarnGoldDevil();
  std::string getEarnGoldFinal(E_PLACE place, E_EARNGOLD kind, bool noRoll);

  // --- Damage and speed (UserInfoDamage*.cpp, UserInfoSpeed.cpp) --------------------------------------
  // `offline` leaves out what depends on the moment of play.
  std::string getAttackDamage(E_PLACE place, E_CHARACTER character, bool critical, bool offline);
  std::string getAttackDamageNormal(E_CHARACTER character, bool offline);
  std::string getAttackDamagePrison(E_CHARACTER character);
  std::string getAttackDamageDevil();
  double getEquipTotalEffectPercentDevil(E_EQUIP_TYPE slot);
  int getCriticalRatePercent(E_PLACE place, bool hero, bool offline);
  bool getCriticalRate(E_PLACE place, bool hero, bool offline);
  std::string getAttackCriDamage(E_PLACE place, const std::string& damage);
  // The seconds from one attack to the next.
  double getAttackSpeed(E_PLACE place);
  double getUserSpeed(E_PLACE place, bool offline);
  std::string getMonsterBonusRate(E_PLACE place, bool kill);
  std::string getMonsterBonusRateNormal(E_PLACE place, bool kill);
  // The percentage of every price that is left to pay.
  int getBuySaleRate(E_PLACE place);

 private:
  friend class OneInstance<UserInfo>;

  UserInfo() = default;
  // A hook may replace itself while it runs.
  static void call(std::function<void()> hook) {
    if (hook) hook();
  }

  void exchangeQuestTimes(SavedKeys& keys, const char* key, E_PLACE place, E_QUEST lastQuest);

  RefPtr<Node> _battleUI;
  E_PLACE _place = E_PLACE::NONE;

  int _floorCount = 1;
  int _floorCountDevil = 1;

  Slots<int, 1, 25> _questLevel;
  Slots<double, 1, 25> _questTime;
  Slots<int, 1, 15> _questLevelDevil;
  Slots<double, 1, 15> _questTimeDevil;

  E_EQUIP _equip = 1;
  int _equipLevel = 1;
  E_EQUIP _equipVisual = 1;
  E_EQUIP _equipHigh = 1;
  E_EQUIP _equipReborn = 0;
  E_EQUIP _equipPermanent = 1;
  Slots<E_EQUIP_IDX, 0, 3> _equipDevil{1};
  Slots<int, 0, 3> _equipLevelDevil;
  Slots<int, 0, 3> _equipReinforceDevil;

  Slots<int, 1, 8> _petLevel;
  Slots<int, 9, 12> _petLevelDevil;
  Slots<int, 9, 12> _petGradeDevil{1};
  Slots<int, 1, 8> _petReinforce;
  Slots<int, 1, 8> _petEvolution;
  Slots<int, 1, 8> _petEvolutionReward;
  Slots<int, 1, 8> _petSkin;
  std::vector<std::string> _petSkinsBought;
  int _petEquipPreset = 0;
  Slots<Slots<int, 0, 4>, 0, 2> _petEquipSlots;
  E_PRINCESS_BUFF _princessBuff = 0;
  E_PRINCESS_BUFF _princessBuffPrison = 0;
  E_GATEKEEPER_BUFF _gatekeeperBuff = 0;
  E_GATEKEEPER_BUFF _gatekeeperBuffPrison = 0;

  Slots<int, 1, lastArtifact> _artifactLevel;
  std::map<int, int> _artifactReinforce;
  Slots<bool, 0, 251> _artifactDevil;
  Slots<int, 1001, 1003> _honorLevel;
  Slots<int, 1, 9> _relicLevel;
  int _raidJewelLevel = 0;
  int _attendVip = 0;
  int _attendDay = 0;

  Slots<int, 1, 210> _monsterSoul;
  Slots<int, 1, 210> _monsterSoulLevel;
  Slots<int, 1, 4> _stoneFirst;
  Slots<int, 1, 4> _stoneSecond;
  int _stoneStorage = 0;
  Slots<int, 0, 11> _buffTime;
  float _feverTime = 0;
  float _itemFeverTime = 0;
  int _itemFeverCount = 0;
  Slots<int, 0, 19> _adsTime;
  Slots<int, 1, 5> _myhomeLevel;
  Slots<int, 1, 5> _myhomeWatchcount;
  Slots<int, 1, 5> _myhomeAdsTime;
  Slots<int, 1, 7> _mineBought;
  Slots<double, 1, 7> _mineTime;
  Slots<int, 1, 11> _mineral;

  bool _oneKill = false;
  bool _oneKillPrison = false;
  int _hitCount = 0;
  int _hitCountDevil = 0;
  int _hitCountPrison = 0;
  int _hongHitCount = 0;
  int _hongHitCountPrison = 0;
  int _hitCountDevilHedgehog = 0;
  int _hitCountDevilFlash = 0;
  int _prisonEnterCount = 0;
  int _raidAttackCount = 0;
  bool _giftHave = false;
  bool _attendHave = false;

  // Gold a second, kept with the gold of each quest from which it was summed.
  struct IncomeCache {
    std::vector<std::string> quests;
    int timeRate = 0;
    std::string sum;
  };
  IncomeCache _income;
  IncomeCache _incomeDevil;
};
