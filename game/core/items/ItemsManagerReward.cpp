// What each kind of item adds to the player's state.

#include <map>
#include <string_view>
#include <vector>

#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/items/Currency.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/costumes/CostumeManager.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/Buffs.h"
#include "game/player/Honors.h"
#include "game/player/Pets.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"
#include "game/save/DataManager.h"
#include "game/stage/HelloWorld.h"

namespace {

// Hands on the count as text instead of the int that the other grants use, so a big number isn't
// squeezed into an int. An item without a currency, or whose currency has no add function, grants
// nothing.
void grantItem(const InfoItems& item, int) {
  const Currency* currency = Currency::of(static_cast<E_ITEMS>(item.getIdx()));
  if (currency && currency->add) currency->add(item.getCount(), item.getTypeParams());
}

void grantBuff(const InfoItems& item, int count) {
  // Built once, on the first call. The keys only point at their text, which is fine for literals,
  // as these last as long as the program. One detail may start several buffs: "ALL" gives each of
  // its three the full count.
  static const std::map<std::string_view, std::vector<E_BUFF_TYPE>> buffs = {
      {"ATK", {buff::attack}},
      {"GOLD", {buff::gold}},
      {"MOVE", {buff::speed}},
      {"ALL", {buff::attack, buff::gold, buff::speed}},
      {"ATK_9", {buff::attack9}},
      {"ATK_10", {buff::attack10}},
      {"DEVIL_ATK", {buff::devilAttack}},
      {"DEVIL_GOLD", {buff::devilGold}},
      {"DEVIL_MOVE", {buff::devilSpeed}},
      {"DEVIL_ASPD", {buff::devilAttackSpeed}},
  };
  auto* user = UserInfo::getInstance();
  const std::string& detail = item.getTypeDetail();
  if (detail == "REVIVAL") {
    constexpr long hour = 3600;
    const long now = UtilsDate::getTime();
    // Time is added to whatever is still running. With 2 hours left, a count of 3 makes 5 hours
    // from now; if the buff ran out long ago, the later of the two times is now, and it lasts 3
    // hours.
    return user->setBuffRevival(std::max(now, user->getBuffRevival()) + hour * count);
  }
  if (detail == "FEVER") return user->setItemFeverTime(static_cast<float>(count), true);
  if (const auto found = buffs.find(detail); found != buffs.end()) {
    for (const E_BUFF_TYPE buff : found->second) user->setBuffTime(buff, count, true);
  }
}

void grantMineral(const InfoItems& item, int count) {
  auto* user = UserInfo::getInstance();
  const E_MINERAL mineral = item.getTypeParams();
  user->setMineMineralCount(mineral, cappedSum(user->getMineMineralCount(mineral), count), true);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::MINE);
}

// A detail that names no existing stone grants nothing.
void grantStone(const InfoItems& item, int count) {
  const E_ENCHANT_STONE kind = stone::named(item.getTypeDetail());
  if (stone::exists(kind)) UserInfo::getInstance()->giveEnchantStones(kind, count);
}

// The count is a number of levels, cut at the honor's highest: level 8 of 10 with a count of 5
// becomes 10. A level already at the top isn't written again.
void grantHonor(E_HONOR honor, int count) {
  auto* user = UserInfo::getInstance();
  const int level = user->getHonorLevel(honor);
  const int most = GameData::getInstance()->GetHonorMaxLevel(honor);
  if (level < most) user->setHonorLevel(honor, std::min(most, cappedSum(level, count)), true);
}

// Skins and honor jewels return early, so they skip the announcement and the refreshes at the end.
// For an honor jewel the type parameter is the honor's number.
void grantCostume(const InfoItems& item, int count) {
  const E_COSTUME_IDX number = item.getTypeParams();
  if (item.getTypeDetail() == "SKIN") return CostumeSkinManager::getInstance()->addCostumeSkinBuy(number);
  if (item.getTypeDetail() == "JEWEL" && honor::isHonor(number)) return grantHonor(number, count);

  auto* costumes = CostumeManager::getInstance();
  const E_COSTUME part = CostumeManager::partOf(item.getTypeDetail());
  // Only legend parts have levels, which the count raises up to the limit. Everything else, legend
  // sets included, is simply owned, whatever the count.
  if (number == CostumeManager::legend && part != CostumeManager::SETITEM) {
    const int level = costumes->getLegendLevel(part);
    const int most = GameData::getInstance()->GetCostumeLegendMaxLevel();
    if (level < most) costumes->setExist(part, number, std::min(most, cappedSum(level, count)));
    DataManager::getInstance()->saveCostume();
  } else {
    costumes->own(part, number);
  }
  // Comes after the change in both branches, and also when a legend was already at its highest
  // level.
  costumes->announce(part, number);
  for (const E_REFRESH topic : {E_REFRESH::COSTUME, E_REFRESH::COSTUME_BUY})
    RefreshManager::getInstance()->refreshUI(topic);
}

// Three kinds of artifact take the count differently. A discount goes to level 1 whatever the
// count, and one outside a chain rises up to its levelMax, both in the normal place. One in a
// chain rises in the place where the player is, with no levelMax applied here.
void grantArtifact(const InfoItems& item, int count) {
  const E_ARTIFACT artifact = item.getTypeParams();
  const ModelInfo::InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(artifact);
  if (!info) return;
  auto* user = UserInfo::getInstance();
  if (info->isDiscount()) {
    user->setArtifactLevel(E_PLACE::NORMAL, artifact, 1, true);
    // It lowers the prices of others, which are remembered.
    GameData::getInstance()->initArtifactSaveData(E_PLACE::NORMAL);
  } else if (info->type == artifact::chain::none) {
    const int level = user->getArtifactLevel(E_PLACE::NORMAL, artifact);
    const int raised = std::min(info->levelMax, cappedSum(level, count));
    if (level < info->levelMax) user->setArtifactLevel(E_PLACE::NORMAL, artifact, raised, true);
  } else {
    const E_PLACE place = user->getCurrentPlace();
    user->setArtifactLevel(place, artifact, cappedSum(user->getArtifactLevel(place, artifact), count), true);
  }
  // Outside a running stage there is nothing to redraw; the level is set all the same.
  if (auto* stage = HelloWorld::running()) stage->reDrawArtifact(artifact);
}

// The type parameter names a type, and the count raises the level of that type's current artifact.
// When there is none, nothing is granted.
void grantInfiniteArtifact(const InfoItems& item, int count) {
  auto* artifacts = InfiniteArtifactManager::getInstance();
  InfiniteArtifactInfo* info = artifacts->getCurrentInfiniteArtiInfoFromType(
      static_cast<INFINITE_ARTIFACT_TYPE>(item.getTypeParams()));
  if (info) artifacts->setInfiniteArtifactLevel(info, cappedSum(info->getCurLv(), count));
}

void grantInfiniteGrade(const InfoItems& item, int) {
  InfiniteArtifactManager::getInstance()->ownGrade(item.getTypeParams());
}

// The type parameter is the item or the grade that follows, so that nothing is taken twice.
void grantDevilEquipment(const InfoItems& item, int) {
  // The slot is the distance from DEVIL_STEP, so the item numbered two after it means slot 2. This
  // relies on the order of E_ITEMS. With a type parameter of 4, a slot at 3 evolves and one at 4
  // or above stays as it is.
  const E_EQUIP_TYPE slot = item.getIdx() - static_cast<int>(E_ITEMS::DEVIL_STEP);
  if (UserInfo::getInstance()->getEquipDevil(slot) < item.getTypeParams()) devilEquipment::evolve(slot);
}

void grantDevilPetGrade(const InfoItems& item, int) {
  // Counts from the same base as the equipment, but the distance is a pet here. The grade is set
  // straight to the type parameter, so it can jump from 1 to 4 but never falls.
  const E_PET pet = item.getIdx() - static_cast<int>(E_ITEMS::DEVIL_STEP);
  auto* user = UserInfo::getInstance();
  if (user->getPetGradeDevil(pet) < item.getTypeParams())
    user->setPetGradeDevil(pet, item.getTypeParams(), true);
}

void grantPetSkin(const InfoItems& item, int) {
  // PET_SKIN_1 belongs to the first normal pet, the next number to the next pet, and so on. The
  // range check drops numbers that lead to no normal pet.
  const E_PET pet = pet::firstNormal + item.getIdx() - static_cast<int>(E_ITEMS::PET_SKIN_1);
  if (pet >= pet::firstNormal && pet <= pet::lastNormal)
    UserInfo::getInstance()->setPetSkinBuy(pet, item.getTypeParams(), true);
}

void grantPetEquipment(const InfoItems& item, int count) {
  PetManager::getInstance()->addPetEquipCopies(item.getTypeParams(), count);
}

}  // namespace

// Picks the grant by the item's family; a family that isn't in the map adds nothing, so a new one
// needs an entry here. The signature is the same for all, which is why some grants take a count
// that they don't use.
void ItemsManager::addToPlayer(const InfoItems& item) {
  static const std::map<std::string_view, void (*)(const InfoItems& item, int count)> types = {
      {"ITEM", grantItem},
      {"BUFF", grantBuff},
      {"MINE", grantMineral},
      {"STONE", grantStone},
      {"COSTUME", grantCostume},
      {"ARTIFACT", grantArtifact},
      {"ARTIFACT_INFINITE", grantInfiniteArtifact},
      {"ARTIFACT_GRADE", grantInfiniteGrade},
      {"DEVIL_EQUIP", grantDevilEquipment},
      {"DEVIL_PET", grantDevilPetGrade},
      {"PET_SKIN", grantPetSkin},
      {"PET_EQUIP", grantPetEquipment},
  };
  const auto grant = types.find(item.getType());
  if (grant != types.end()) grant->second(item, TovUtils::toInt(item.getCount()));
}
