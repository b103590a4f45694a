#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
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

  // --- The saved state, which UserInfoSaved.cpp lists -------------------------------------------------
  void saveArea(SavedArea area);
  void loadAreas();
  // The keys of all areas. The cloud save has them too.
  std::vector<std::string> savedKeys();

  // --- A new life (UserInfo.cpp) ----------------------------------------------------------------------
  // The revival of the normal world, which starts again on the floor; -1 belongs to a new game.
  void resetNormal(int startFloor);
  void resetDevil();

  // --- The stage that shows the player (UserInfoFloors.cpp) -------------------------------------------
  // Null while none runs. One that ends gives null, which ends its redraws too.
  Node* getBattleUI() const;
  void setBattleUI(Node* node);
  // How the stage hears of a new floor, and of another weapon or equipment.
  std::function<void()> callbackDrawFloor;
  std::function<void()> callbackDrawEquip;
  // Whether the mail and the attendance book have something to fetch, which their red dots tell.
  bool getGiftHave() const { return _giftHave; }
  void setGiftHave(bool have) { _giftHave = have; }
  bool getAttendHave() const { return _attendHave; }
  void setAttendHave(bool have) { _attendHave = have; }

  // --- Floors and revivals (UserInfoFloors.cpp) -------------------------------------------------------
  E_PLACE getCurrentPlace() const { return _place; }
  void setCurrentPlace(E_PLACE place);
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
  // All floors that the player has climbed in all his lives.
  int getTotalFloor() const;
  void setTotalFloor(int floors);
  // Some bonuses count only up to a floor of the normal world, others only from one on. True while they do,
  // and always with the jewel costume that lifts these bounds.
  bool isFloorCheck(int floor, bool atLeast) const;
  // The same for bonuses that count up to a number of kills in the prison, whose bounds a cape lifts.
  bool isMeterCheck(int count) const;

  int getRevival(E_PLACE place) const;
  void setRevival(E_PLACE place, int count);
  // Revivals with a video since the last one that was free for them.
  int getRevivalAds(E_PLACE place) const;
  void setRevivalAds(E_PLACE place, int count);
  // When the buff ends that makes revivals worth more, in seconds since the epoch.
  long getBuffRevival() const;
  void setBuffRevival(long endTime);

  // --- The fight against the monster that stands there (UserInfoFloors.cpp) ---------------------------
  // The hero's strikes.
  int getHitCount(E_PLACE place) const;
  void setHitCount(E_PLACE place, int count);
  // Whether the last monster that was hit had no more than one of them.
  bool getOneKill(E_PLACE place) const;
  void setOneKill(E_PLACE place, bool on);
  // How often the pet Hong has hit it. He hits a monster only a few times; in the normal world one more turn
  // counts, with which he has the hero swing the gavel.
  int getHongHitCount(E_PLACE place) const;
  void setHongHitCount(E_PLACE place, int count);
  // In the devil world the hedgehog leaps a few times, and Flash strikes only before the hero does.
  int getHitCountDevilHedgehog() const;
  void setHitCountDevilHedgehog(int leaps);
  int getHitCountDevilFlash() const;
  void setHitCountDevilFlash(int strikesOfHero);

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

  // --- Weapons of the normal world (UserInfoEquip.cpp) ------------------------------------------------
  E_EQUIP getEquip(E_PLACE) const { return _equip; }
  void setEquip(E_PLACE place, E_EQUIP weapon, bool save);
  int getEquipLevel(E_PLACE) const { return _equipLevel; }
  void setEquipLevel(E_PLACE place, int level, bool save);
  // The one that the hero is seen with.
  E_EQUIP getEquipVisual(E_PLACE) const { return _equipVisual; }
  void setEquipVisual(E_PLACE place, E_EQUIP weapon, bool save);
  // The best one that the player ever had.
  E_EQUIP getEquipHigh(E_PLACE) const { return _equipHigh; }
  void setEquipHigh(E_PLACE, E_EQUIP weapon) { _equipHigh = weapon; }
  // The one with which this life began.
  E_EQUIP getEquipReborn(E_PLACE) const { return _equipReborn; }
  void setEquipReborn(E_PLACE place, E_EQUIP weapon, bool save);
  // The one that each life begins with at least.
  E_EQUIP getEquipPermanent(E_PLACE) const { return _equipPermanent; }
  void setEquipPermanent(E_PLACE place, E_EQUIP weapon, bool save);
  // Legend weapons among those that the player has reached.
  int getEquipLegendExistCount(E_PLACE place) const;

  // --- Equipment of the devil world (UserInfoEquip.cpp) -----------------------------------------------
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
  // The last evolution whose reward was taken.
  int getPetEvolutionReward(E_PET pet) const;
  void setPetEvolutionReward(E_PET pet, int evolution, bool save);
  int getPetReinforceLevel(E_PLACE place, E_PET pet) const;
  void setPetReinforceLevel(E_PLACE place, E_PET pet, int level, bool save);
  int getPetGradeDevil(E_PET pet) const;
  void setPetGradeDevil(E_PET pet, int grade, bool save);
  int getPetSkin(E_PLACE place, E_PET pet) const;
  void setPetSkin(E_PET pet, int skin, bool save);
  // Whether the player owns the skin; everybody has skin 0.
  bool isPetSkinBuy(E_PET pet, int skin) const;
  void setPetSkinBuy(E_PET pet, int skin, bool save);
  // Which of their buffs the princess and the gatekeeper give just now; 0 none.
  E_PRINCESS_BUFF getPetBuffPriencess(E_PLACE place) const;
  void setPetBuffPriencess(E_PLACE place, E_PRINCESS_BUFF buff);
  E_GATEKEEPER_BUFF getPetBuffGatekeeper(E_PLACE place) const;
  void setPetBuffGatekeeper(E_PLACE place, E_GATEKEEPER_BUFF buff);
  // Whether the prison's own pet has joined the player.
  bool getPetBafometzHave() const;
  void setPetBafometzHave(bool have);
  // The points for which it joins, and later those for each ticket that it gives.
  int getTicketMax() const;

  // --- Pet equipment: ids are pet * 100 + number, a preset has four slots (UserInfoPets.cpp) ----------
  int getPetEquipPreset() const { return _petEquipPreset; }
  void setPetEquipPreset(int preset, bool save);
  int getPetEquipSlot(int slot) const { return getPetEquipSlot(_petEquipPreset, slot); }
  int getPetEquipSlot(int preset, int slot) const;
  void setPetEquipSlot(int id, int slot, bool save);
  int getPetEquipLevel(int id) const;
  void setPetEquipLevel(int id, int level, bool save);
  int getPetEquipAmount(int id) const;
  void setPetEquipAmount(int id, int amount, bool save);

  // --- Artifacts (UserInfoArtifacts.cpp) --------------------------------------------------------------
  int getArtifactLevel(E_PLACE place, E_ARTIFACT artifact) const;
  void setArtifactLevel(E_PLACE place, E_ARTIFACT artifact, int level, bool save);
  int getArtifactReinforce(E_PLACE place, int artifact) const;
  // Whether it can be reinforced at all.
  bool isArtifactReinforce(E_PLACE place, int artifact) const;
  void setArtifactReinforce(E_PLACE place, int artifact, int level, bool save);
  // Points that revivals have brought today.
  int getArtifactPointGain(E_PLACE place) const;
  void setArtifactPointGain(E_PLACE place, int points);
  // An artifact that is full has a successor, the next generation of its kind. This is the one to level now.
  int getArtifactCurrentGeneration(E_PLACE place, E_ARTIFACT_TYPE kind) const;
  void addHighArtifact(E_PLACE place, E_ARTIFACT_TYPE kind, int levels);
  // How many of the generations the player has.
  int getArtifactCurrentGrade(E_ARTIFACT_TYPE kind) const;
  // The last of them that he has, from the first one on. Null when the table has no such row.
  ModelInfo::InfoArtifact* getHighArtifactInfo(E_PLACE place, E_ARTIFACT base) const;
  int getArtifactExistCount(E_PLACE place) const;
  int getArtifactMaxLevelCount(E_PLACE place) const;
  bool isArtifactHaveDevil(int position) const;
  void setArtifactDevil(int position, bool owned, bool save);

  // --- Relics, honors, the raid's jewel and the attendance book (UserInfoArtifacts.cpp) ---------------
  int getRelicLevel(E_PLACE place, E_RELIC relic) const;
  bool getRelic(E_PLACE place, E_RELIC relic) const { return getRelicLevel(place, relic) > 0; }
  void setRelicLevel(E_PLACE place, E_RELIC relic, int level, bool save);
  int getHonorLevel(E_HONOR honor) const;
  void setHonorLevel(E_HONOR honor, int level, bool save);
  // The raid's jewel.
  int getTamringiokLevel() const { return _raidJewelLevel; }
  void setTamringiokLevel(int level, bool save);
  // The VIP level that his days of attendance have brought.
  int getAttendVip() const { return _attendVip; }
  void setAttendVip(int level, bool save);
  // As the formulas count it: 20 at most, and always with the jewel that fills all that builds up.
  int getAttendDay() const;
  void setAttendDay(int day, bool save);

  // --- Monster souls (UserInfoSideModes.cpp) ----------------------------------------------------------
  int getMonsterSoul(int monster) const;
  void setMonsterSoul(int monster, int souls, bool save);
  // What is too many becomes soul pieces.
  void addMonsterSoul(int monster, int count, bool save);
  // 0 to 3.
  int getMonsterSoulLevel(int monster) const;
  void addMonsterSoulLevel(int monster);
  void setMonsterSoulLevel(int monster, int level, bool save);
  // Monsters whose souls have just this level.
  int getMonsterSoulLevel1Count() const;
  int getMonsterSoulLevel2Count() const;
  int getMonsterSoulLevel3Count() const;

  // --- What revivals bring besides keys (UserInfoSideModes.cpp) ---------------------------------------
  // Today's revivals that still bring cubes, and those that still begin with a fever.
  int getCubeDay() const;
  void setCubeDay(int revivals);
  int getFeverDay() const;
  void setFeverDay(int revivals);
  // Revivals bring cubes once one of the first artifacts is high enough.
  bool areCubesOpen() const;
  // A revival brings cubes only near the record: so many percent below it at most, from that floor on.
  int getCubeLeewayPercent() const;
  int getCubeFloor() const;
  // The cubes of a revival on this floor.
  int getCubeTotalGain() const;

  // --- Fevers, buffs and videos (UserInfoSideModes.cpp) -----------------------------------------------
  // Seconds that are left of the revival's fever, and of one that was bought.
  float getFeverTime() const { return _feverTime; }
  void setFeverTime(float seconds) { _feverTime = seconds; }
  float getItemFeverTime() const { return _itemFeverTime; }
  void setItemFeverTime(float seconds, bool save);
  // A fever that waits doesn't make the hero faster.
  bool isFeverWaiting() const { return _isFeverWaiting; }
  void setFeverWaiting(bool isWaiting) { _isFeverWaiting = isWaiting; }
  // Fevers bought today.
  int getItemFeverCount() const { return _itemFeverCount; }
  void setItemFeverCount(int count, bool save);
  int getBuffTime(E_BUFF_TYPE buff) const;
  // Adds; seconds, or for buff 4 a stack of at most 5.
  void setBuffTime(E_BUFF_TYPE buff, int add, bool save);
  // Whether the hero shows buff 4, which the player can switch off; the others always show.
  bool getBuffVisible(E_BUFF_TYPE buff) const;
  void setBuffVisible(E_BUFF_TYPE buff, bool visible);
  // Whether rewards come without their videos.
  bool getAdsFree() const;
  // Seconds until the next video of that kind. The setter adds.
  int getAdsTime(E_SHOP_ADS slot) const;
  void setAdsTime(E_SHOP_ADS slot, int add, bool save);
  // A second has passed for all of them.
  void setTimeAdsAllMinus();

  // --- Enchant stones (UserInfoSideModes.cpp) ---------------------------------------------------------
  int getEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone) const;
  void setEnchantStoneCount(E_STONE_TYPE kind, E_ENCHANT_STONE stone, int count, bool save);
  // For stones that he hasn't bought: they bring the places that they need.
  void giveEnchantStones(E_ENCHANT_STONE stone, int count);
  // All stones as the formulas count them.
  int getEnchantStoneAllCount() const;
  // How many the player has room for.
  int getEnchantStoneStorage() const { return _stoneStorage; }
  void setEnchantStoneStorage(int size, bool save);

  // --- My home, whose rooms grow with videos (UserInfoSideModes.cpp) ----------------------------------
  int getMyhomeLevel(int room) const;
  void setMyhomeLevel(int room, int level, bool save);
  int getMyhomeLevelMax() const { return 10; }
  // Videos watched since the room has its level.
  int getMyhomeWatchcount(int room) const;
  void setMyhomeWatchcount(int room, int count, bool save);
  // Seconds until its next video. The setter adds.
  int getMyhomeAdsTime(int room) const;
  void setMyhomeAdsTime(int room, int add, bool save);
  // A second has passed for all rooms.
  void setTimeMyhomeAdsAllMinus();

  // --- The mine (UserInfoSideModes.cpp) ---------------------------------------------------------------
  // Seconds until the mineral comes out.
  double getMineTime(E_MINERAL mineral) const;
  void setMineTime(E_MINERAL mineral, double seconds, bool save);
  // Bought today.
  int getMineBuyMineral(E_MINERAL mineral) const;
  void setMineBuyMineral(E_MINERAL mineral, int count, bool save);
  int getMineMineralCount(E_MINERAL mineral) const;
  void setMineMineralCount(E_MINERAL mineral, int count, bool save);
  // How fast the mine is with a pickaxe of that level, in percent; 0 means the player's own.
  int getMinePickaxEffect(E_PLACE place, int level) const;

  // --- Income, as decimal text (UserInfoIncome.cpp) ---------------------------------------------------
  // Percent by which all quests pay.
  std::string getQuestGoldRate(E_PLACE place) const;
  // What a quest pays for each cycle, and what that is in a second.
  std::string getQuestEarnGold(E_PLACE place, E_QUEST quest, int level) const;
  std::string getQuestSecondEarnGoldNomal(E_PLACE place, E_QUEST quest, int level) const;
  // Cached until a quest's gold changes; `force` after a change of another bonus.
  std::string getSecondEarnGoldNormal(bool force);
  // `noRoll` leaves out what only luck brings.
  std::string getEarnGoldFinal(E_PLACE place, E_EARNGOLD kind, bool noRoll);
  // Percent of a second's gold that a monster is worth; with `kill` also what counts only for a kill.
  std::string getMonsterBonusRate(E_PLACE place, bool kill);
  // The percentage of every price that is left to pay.
  int getBuySaleRate(E_PLACE place);

  // --- Damage and speed (UserInfoDamage*.cpp, UserInfoSpeed.cpp) --------------------------------------
  // `offline` leaves out what depends on the moment of play.
  std::string getAttackDamage(E_PLACE place, E_CHARACTER character, bool critical, bool offline);
  std::string getAttackDamageNormal(E_CHARACTER character, bool offline);
  std::string getAttackDamagePrison(E_CHARACTER character);
  std::string getAttackDamageDevil();
  // What the item in the slot gives with its evolution and reinforcement.
  double getEquipTotalEffectPercentDevil(E_EQUIP_TYPE slot);
  // The chance of a critical hit, and a roll of it.
  int getCriticalRatePercent(E_PLACE place, bool hero, bool offline);
  bool getCriticalRate(E_PLACE place, bool hero, bool offline);
  // The seconds from one attack to the next.
  double getAttackSpeed(E_PLACE place);
  // The seconds of a step; less is faster.
  double getUserSpeed(E_PLACE place, bool offline);

 private:
  friend class OneInstance<UserInfo>;

  UserInfo() = default;
  // The state of a new game.
  void resetEveryThing();
  // A hook may replace itself while it runs.
  static void call(std::function<void()> hook) {
    if (hook) hook();
  }

  void exchange(SavedArea area, SavedKeys& keys);
  void exchangeAll(SavedKeys& keys);
  void exchangeQuestTimes(SavedKeys& keys, const char* key, E_PLACE place, E_QUEST lastQuest);
  std::string getSecondEarnGoldDevil();
  std::string getAttackCriDamage(E_PLACE place, const std::string& damage);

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
  std::vector<std::pair<E_PET, int>> _petSkinsBought;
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
  bool _isFeverWaiting = false;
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
