#pragma once

#include <array>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/player/E_PLACE.h"
#include "game/player/Kinds.h"
#include "game/player/Slots.h"
#include "game/player/formulas/FloorChain.h"
#include "game/shop/E_SHOP.h"

class ServerReply;
namespace ModelInfo {
class InfoArtifact;
class InfoEquipWeapon;
}  // namespace ModelInfo
namespace ModelInfoDevil {
class DevilArtifactInfo;
}

// The prices of a weapon at its levels 0 to 5.
struct stWeaponMoney {
  std::array<std::string, 6> prices;
};

// What the next item of devil equipment costs.
struct DevilEvolutionSpend {
  double devilKey = 0;
  int costumeCoin = 0;
};

// What everything of the game costs, gives and is called: the rows of the artifact and weapon tables, and
// the formulas over them. It keeps nothing of the player.
//
// Texts of digits are big numbers, see TovUtils. A percentage is 100 for "unchanged"; with `bonus` set it is
// what comes on top of 100. A number that names nothing gives 0 or "".
class GameData : public TovSingleton<GameData> {
 public:
  GameData();
  ~GameData() override;

  // --- Rows of the tables (GameDataRows.cpp) -----------------------------------------------------------
  // A table that is missing or broken leaves the rows as they are.
  void loadArtifactData();
  void loadEquipWeaponData();
  // Null without a row. The second form gives the first artifact of the kind and generation.
  ModelInfo::InfoArtifact* GetArtifactInfo(E_ARTIFACT artifact) const;
  ModelInfo::InfoArtifact* GetArtifactInfo(E_ARTIFACT_TYPE type, int generation) const;
  E_ARTIFACT_TYPE GetArtifactType(E_ARTIFACT artifact) const;
  int GetArtifactGeneration(E_ARTIFACT artifact) const;
  int GetArtifactMaxLevel(E_ARTIFACT artifact) const;
  bool IsArtifactTypeNormal(E_ARTIFACT artifact) const;
  bool IsArtifactTypeCross(E_ARTIFACT artifact) const;
  bool IsArtifactTypeSpecial(E_ARTIFACT artifact) const;
  int GetArtifactHighGeneration(E_ARTIFACT_TYPE) const { return 15; }
  ModelInfo::InfoEquipWeapon* GetEquipWeaponInfo(E_EQUIP weapon) const;
  int GetEquipMaxCount() const { return static_cast<int>(_weapons.size()); }
  // Read from the package at the first question for a type.
  static void LoadDevilArtifactData(E_D_ARTIFACT_TYPE type);
  const Vector<ModelInfoDevil::DevilArtifactInfo*>& GetDevilArtifactDataType(E_D_ARTIFACT_TYPE type);

  // --- Hit points of the monsters (GameDataMonsters.cpp) -----------------------------------------------
  // Floor 0 is the player's current one.
  std::string GetMonsterHp(E_PLACE place, int floor);
  std::string GetMonsterHpDevil();
  std::string GetMonsterHpPrison(int floor) const;

  // --- Quests (GameDataQuests.cpp) ---------------------------------------------------------------------
  std::string GetQuestName(E_PLACE place, E_QUEST quest) const;
  // Gold of one run.
  std::string GetQuestEarnMoney(E_PLACE place, E_QUEST quest, int level) const;
  // The price of a quest's next level.
  double GetQuestUpgradeMoney(E_PLACE place, E_QUEST quest, int level) const;
  // Seconds of one run.
  double GetQuestSpendTime(E_PLACE place, E_QUEST quest) const;

  // --- Weapons (GameDataWeapons.cpp) -------------------------------------------------------------------
  // The price of an upgrade at the weapon's level 0 to 5.
  std::string GetEquipUpgradeMoney(E_PLACE place, E_EQUIP weapon, int level);
  // The honor level is that of honor 1001.
  std::string GetEquipAttack(E_PLACE place, E_EQUIP weapon, int level, int honor);

  // --- Artifacts (GameDataArtifacts.cpp) ---------------------------------------------------------------
  // The keys for an artifact's next level.
  double GetArtifactUpgradeKey(E_PLACE place, E_ARTIFACT artifact, int level);
  double GetArtifactEffect(E_ARTIFACT artifact, int level, int reinforce);
  double GetArtifactReinforceEffect(E_ARTIFACT artifact, int reinforce) const;
  int GetArtifactReinforcePrice(E_ARTIFACT) const { return 1; }
  int GetArtifactReinforceExpandPrice(E_ARTIFACT artifact) const;
  // The effect in percent of the amount, without the amount itself.
  std::string GetArtifacEffecttCalculation(const std::string& amount, double effect) const;
  // Forgets the prices, after a change of what they depend on: costumes, the newbie step and the discount
  // artifacts.
  void initArtifactSaveData(E_PLACE place);
  // The pickaxe's effect at a level, in percent.
  double GetMinePickaxEffectData(int level) const;

  // --- Devil equipment (GameDataDevil.cpp) -------------------------------------------------------------
  double GetEquipUpgradeMoneyDevil(E_EQUIP_IDX item, int level) const;
  std::string GetEquipReinforceKeyDevil(E_EQUIP_IDX item, int reinforce) const;
  DevilEvolutionSpend GetEquipEvolutionSpendDevil(E_EQUIP_IDX item, int reinforce = 0) const;
  // What a slot is worth: the three rates multiplied, without those that are 0.
  double GetEquipEffectRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level) const;
  double GetEquipReinforceRateDevil(int reinforce) const;
  double GetEquipEvolutionRateDevil(E_EQUIP_IDX item) const;
  // An option at the level, and what the last 50 levels added to it.
  int GetEquipOptionTotalRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level,
                                   E_EQUIP_OPTION option) const;
  int GetEquipOptionOneRateDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level, E_EQUIP_OPTION option) const;
  std::string GetEquipOptionExplainDevil(E_EQUIP_TYPE slot, E_EQUIP_IDX item, int level,
                                         E_EQUIP_OPTION option) const;

  // --- Keys of a revival and of the prison (GameDataKeys.cpp) ------------------------------------------
  std::string GetPrestigeKey(E_PLACE place, int floor);
  std::string GetPrestigeKeyNormal(E_PLACE place, int floor);
  std::string GetPrestigeKeyDevil(E_PLACE place, int floor);
  // What the golden artifacts and the key booster add to the keys.
  std::string GetPrestigeGoldenKeyNormal(const std::string& keys);
  std::string GetPrestigeBonusKeyNormal(const std::string& keys) const;
  // The keys for one kill in the prison, by the number of kills there.
  std::string GetDungeonEarnKey(int meter);

  // --- Costume legends, stones, books and auras (GameDataCostumes.cpp) ---------------------------------
  static int GetCostumeLegendMaterial(E_COSTUME part);
  int GetCostumeLegendTermsCount(E_COSTUME part) const;
  double GetCostumeLegendValue(E_COSTUME part) const;
  double GetCostumeLegendIncrement(E_COSTUME part) const;
  int GetCostumeLegendMaxLevel() const;
  // Fractions: 0.5 is half as much again.
  double GetCostumeLegendEffect(E_COSTUME part, int level) const;
  double GetCostumeLegendSetEffect(int legendParts) const;
  std::string GetCostumeLegendName(E_COSTUME part, E_COSTUME_IDX costume) const;
  std::string GetCostumeLegendDesc(E_COSTUME part, E_COSTUME_IDX costume) const;
  std::string GetCostumeIconPath(E_COSTUME part, E_COSTUME_IDX costume) const;
  Rgb GetAuraColor(E_COSTUME_IDX set) const;

  std::string GetEnchantStonePath(E_ENCHANT_STONE stone, bool = false) const;
  std::string GetEnchantStoneName(E_ENCHANT_STONE stone) const;
  // The growth that the stone of this number adds.
  double GetEnchantStoneValue(E_ENCHANT_STONE stone, int count) const;
  int GetEnchantStonePrice(E_ENCHANT_STONE stone) const;
  // Percentages; a count of 0 is the player's own. The second is for stone 4.
  std::string GetEnchantStoneEffect(E_ENCHANT_STONE stone, int count, bool bonus);
  std::string GetEnchantStoneEffectNew(E_ENCHANT_STONE stone, int count, bool bonus) const;

  // Percentages of the collected weapons and monsters.
  std::string GetDexEffect(bool bonus) const;
  std::string GetDexMonsterEffect(bool bonus) const;

  // --- Relics, honors and the raid jewel (GameDataRelics.cpp) ------------------------------------------
  std::string GetRelicName(E_RELIC relic) const;
  std::string GetRelicExplain(E_RELIC relic) const;
  int GetRelicUpgradeGem(E_RELIC relic, int level) const;
  double GetRelicEffect(E_RELIC relic, int level) const;
  int GetRelicMaxLevel(E_RELIC) const { return 20; }
  int GetRelicOpenFloor(E_RELIC relic) const;

  int GetHonorEffect(E_HONOR honor, int level) const;
  static int GetHonorPrice(E_HONOR honor, int level);
  static int GetHonorMaxLevel(E_HONOR honor);

  std::string GetTamringiokUpgradeKey(long long level) const;
  double GetTamringiokEffect(int level) const;
  int GetTamringiokMaxLevel() const { return 300; }

  // --- Mine, jelly, monster souls, shop and rewards (GameDataSideModes.cpp) ----------------------------
  // Seconds that a mineral takes with a pickaxe of effect 1.
  double GetMineSpendTime(E_MINERAL mineral) const;
  double GetMinePickaxUpgradeGem(int level) const;
  int GetMineMineralCount(E_MINERAL) const { return 1; }
  std::string GetMineMineralName(E_MINERAL mineral) const;
  std::string GetMineMineralPath(E_MINERAL mineral) const;

  std::string GetJellyIcon(E_JELLY jelly) const;
  std::string GetJellyName(E_JELLY jelly) const;
  std::string GetJellyExplain(E_JELLY jelly) const;
  std::string GetJellyOptionKey(E_JELLY jelly) const;
  int GetJellyMaxLevel(E_JELLY jelly) const;
  int GetJellyEffect(E_JELLY jelly, int level) const;
  int GetJellyUpgrade(E_JELLY jelly, int level) const;

  // Souls for the next soul level, and for all levels up to the given one.
  int getMonsterSoulLevelRequir(int level) const;
  int getMonsterSoulLevelRequirTotal(int level) const;
  // Whether any monster can take its next soul level.
  bool isMonsterSoulLevel() const;

  std::string GetShopAdsName(E_SHOP_ADS slot) const;
  std::string GetShopName(E_SHOP item) const;
  std::string GetShopExpain(E_SHOP item) const;
  int GetShopPrice(E_SHOP item) const;

  std::string GetRewardNameSPMission(E_SPECIAL_REWARD reward) const;
  std::string GetRewardIconSPMission(E_SPECIAL_REWARD reward) const;

  // --- Seasons, newbie steps and notifications (GameDataTimes.cpp) -------------------------------------
  bool isEventChristmas() const;
  bool isNewYear() const;
  bool isEventFoolsDay() const;
  bool isEvent5th() const { return false; }
  bool isEventSummer() const { return false; }
  bool isEventThanksgiving() const { return false; }
  bool isEventHalloween() const { return false; }

  // How far a new player has come, from 0 to 4; `cleared` counts the special missions.
  int GetNewbieStep(int highFloor, int totalFloor, int cleared) const;

  // Asks the server when the waits end, and has the phone tell the player then. Kinds are "prison", "jelly",
  // "expedition" and "expedition_cat"; "" means all of them. The notifications of other kinds stay as they
  // are.
  void requestPushInfo(const std::string& kind);
  void requestPushInfo(const std::vector<std::string>& kinds);
  void requestPushTopic(const std::string& topic, bool subscribe);

 private:
  // The last answer of a formula; 0 while there is none.
  struct LastValue {
    int level = 0;
    double value = 0;
  };
  struct LastAttack {
    E_PLACE place = E_PLACE::NORMAL;
    E_EQUIP weapon = 1;
    int level = 0;
    int honor = 0;
    std::string attack;
  };

  void responsePushInfo(const ServerReply& reply, const std::vector<std::string>& asked);

  // The artifacts by number, null where the table has no row. Every hit asks for hundreds of them.
  std::vector<RefPtr<ModelInfo::InfoArtifact>> _artifacts;
  std::map<E_EQUIP, RefPtr<ModelInfo::InfoEquipWeapon>> _weapons;
  std::map<E_D_ARTIFACT_TYPE, Vector<ModelInfoDevil::DevilArtifactInfo*>> _devilArtifacts;

  // Answers that are asked for again and again.
  std::map<E_PLACE, FloorChain> _monsterHp;
  std::map<E_PLACE, std::unordered_map<E_EQUIP, stWeaponMoney>> _weaponMoney;
  std::map<E_PLACE, Slots<LastValue, 0, lastArtifact>> _artifactKeys;
  Slots<LastValue, 0, lastArtifact> _artifactEffects;
  Slots<LastValue, 1, 4> _stoneEffects;
  LastAttack _lastAttack;
};
