/*
 * Starts the engine and fills the game's singletons with a far-grown player, from small tables
 * written here instead of the real ones. The engine has to run first, then ownEverything writes
 * each table before the manager that loads it, and only then sets levels and owned things.
 * TearDown stops the engine and destroys the singletons, so that each run begins with a new
 * player. A subclass can supply a screen through makeScreen.
 */
#include "bench/RichPlayer.h"

#include <filesystem>

#include "engine/app/Engine.h"
#include "game/core/JsonText.h"
#include "game/core/SingletonRegistry.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/home/town/TownManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/relics/InfoAdventureRelicCollect.h"
#include "tests/support/give/Pets.h"
#include "tests/support/give/Relics.h"
#include "tests/support/give/Spirits.h"
#include "tests/support/give/Tables.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

void writeArtifacts() {
  JsonText rows = JsonText::list();
  // All five kinds in each generation.
  for (int artifact = 1; artifact <= 106; ++artifact) {
    // Types go round from 1 to 5, and generations rise every seven numbers: artifact 8 has type 4
    // and generation 2.
    rows.add(JsonText::object({{"idx", artifact},
                               {"type", artifact % 5 + 1},
                               {"generation", artifact / 7 + 1},
                               {"level_max", 20000}}));
  }
  // The table has to be in place before the artifact data is loaded from it.
  give::table(E_TABLE::ARTIFACT, rows.text());
  GameData::getInstance()->loadArtifactData();
}

// More relics than the game has, and as many collections.
void ownRelics() {
  for (E_ADVENTURE_PROPERTY_TYPE property = 1; property <= 65; ++property) give::relicEffect(property, 100);
  JsonText rows = JsonText::list();
  for (int collection = 1; collection <= 30; ++collection)
    rows.add(JsonText::object({{"idx", collection}, {"property", R"([{"type":17, "value":60}])"}}));
  give::table(E_TABLE::ADVT_RELIC_COLLECTION, rows.text());
  auto* relics = AdventureRelicManager::getInstance();
  relics->setLoadRelicCollect();
  // Loading makes the collections from the table, so they can only be switched on afterwards.
  for (InfoAdventureRelicCollect* collection : relics->getListCollect()) collection->setIsActive(true);
}

// All of them, far grown: each blow adds up their bonuses. As in the game, few bring keys.
void ownSpirits() {
  // Gives 24 spirits, numbered through without gaps.
  constexpr int grades = 6, ofGrade = 4;
  JsonText rows = JsonText::list(), synergies = JsonText::list();
  for (int grade = 1; grade <= grades; ++grade) {
    synergies.add(JsonText::object({{"grade", grade}, {"increases_lv", 1}, {"increases_smelting", 1}}));
    // Grade 1 has the numbers 1 to 4, grade 6 has 21 to 24.
    for (int idx = (grade - 1) * ofGrade + 1; idx <= grade * ofGrade; ++idx) {
      // All spirits bring damage, those with even numbers gold too, and only 12 and 24 bring keys.
      rows.add(JsonText::object({{"idx", idx},
                                 {"grade", grade},
                                 {"dmg_value", 100},
                                 {"gold_value", idx % 2 == 0 ? 10 : 0},
                                 {"key_value", idx % 12 == 0 ? 1 : 0}}));
    }
  }
  give::table(E_TABLE::NEW_RAID_WEAPON_SPIRIT, rows.text());
  give::table(E_TABLE::NEW_RAID_WEAPON_SPIRIT_SYNERGY, synergies.text());
  auto* spirits = WeaponSpiritManager::getInstance();
  // Needs both tables, and makes the list that the loop goes through.
  spirits->setLoadAll();
  for (InfoWeaponSpirit* spirit : spirits->getListWeaponSpirit()) {
    give::ownedSpirit(spirit->getIdx(), 30);
    spirit->setCurrentSmelting(9);
  }
  // Wears number 24, the last of the highest grade, which brings damage, gold and keys.
  give::wornSpirit(grades * ofGrade);
  give::spiritBonuses(1e20, 0, 0);
}

// The artifact table comes first, since levels are set for the same numbers 1 to 106 that it
// describes. Most setters are told false as their last argument.
void ownEverything() {
  writeArtifacts();
  UserInfo& user = *UserInfo::getInstance();
  user.setFloor(normal, 25000, false);
  // The highest floor lies above the current one, as it does for a player who has been further
  // before.
  user.setHighFloor(normal, 26000);
  user.setEquip(normal, 115, false);
  user.setEquipHigh(normal, 116);
  user.setEquipPermanent(normal, 115, false);
  // Level 10,000 stays below the maximum of 20,000 in the table. Artifact 12 gets only 300.
  for (E_ARTIFACT artifact = 1; artifact <= 106; ++artifact)
    user.setArtifactLevel(normal, artifact, artifact == 12 ? 300 : 10000, false);
  for (E_RELIC relic = 1; relic <= 9; ++relic) user.setRelicLevel(normal, relic, 20, false);
  for (E_QUEST quest = 1; quest <= 25; ++quest) user.setQuestLevel(normal, quest, 1000, false);
  for (E_PET pet = 1; pet <= 8; ++pet) {
    user.setPetLevel(normal, pet, 20, false);
    user.setPetReinforceLevel(normal, pet, 5, false);
    user.setPetEvolutionLevel(normal, pet, 10, false);
  }
  for (E_ENCHANT_STONE stone = 1; stone <= 4; ++stone) user.setEnchantStoneCount(2, stone, 4300, false);
  for (int monster = 1; monster <= 210; ++monster) user.setMonsterSoulLevel(monster, 3, false);
  for (E_BUFF_TYPE buff = 0; buff <= 6; ++buff) user.setBuffTime(buff, 100000, false);
  user.setPetBuffPriencess(normal, 4);
  // Money is text, here 120 digits of gold and 100 of keys, so the formulas work with long
  // numbers.
  UserInfoMoney::getInstance()->setGold(std::string(120, '7'), false, false);
  UserInfoMoney::getInstance()->setKey(std::string(100, '7'), false);

  CostumeManager& costumes = *CostumeManager::getInstance();
  // Every number up to the legend one, in every part from the head to the set item.
  for (E_COSTUME part = CostumeManager::HEAD; part <= CostumeManager::SETITEM; ++part) {
    for (E_COSTUME_IDX number = 1; number <= CostumeManager::legend; ++number)
      costumes.setExist(part, number, 5);
  }
  for (E_TOWN building = 1; building <= 6; ++building)
    TownManager::getInstance()->setTownLevel(building, 700);
  // Levels for the equipment as a whole come before the four pieces that are worn.
  give::petEquipmentLevels(470);
  int slot = 0;
  // The slot counts up with each piece, so the four go into slots 0 to 3.
  for (const int piece : {301, 602, 800, 801}) give::wornPetEquipment(piece, 20, slot++);
  // Five grades of three types make 15 infinite artifacts. Each is added first, and its level is
  // set on the object that comes back.
  for (int grade = 1; grade <= 5; ++grade) {
    for (const auto type :
         {INFINITE_ARTIFACT_TYPE::ATTACK, INFINITE_ARTIFACT_TYPE::CRITICAL, INFINITE_ARTIFACT_TYPE::CROSS})
      InfiniteArtifactManager::getInstance()->addNewInfiniteArtifact(type, {grade, 0, 700, 0})->setCurLv(700);
  }
  ownRelics();
  ownSpirits();
}

}  // namespace

// The screen is handed over to the engine. It is null unless a subclass overrides makeScreen,
// which is called here and so has to work before the engine runs.
void RichPlayer::SetUp(benchmark::State&) {
  EngineSetup setup;
  setup.writableFolder = (std::filesystem::temp_directory_path() / "bench").string();
  setup.screen = makeScreen();
  Engine::start(std::move(setup));
  ownEverything();
}

// The engine stops first, while the singletons that its nodes may use still exist.
void RichPlayer::TearDown(benchmark::State&) {
  Engine::stop();
  SingletonRegistry::destroyAll(true);
}
