/*
 * The constructor reads the whole reply at once, so that the popup deals with plain numbers and
 * lists and not with JSON. The spirit, the badges and the days stand in the reply itself, the rest
 * in the save under "_data", whose values are taken as text and then converted. Lists from the
 * save are counted from 1 and mostly read through entryOf, which makes up for short ones.
 */
#include "game/social/profile/Profile.h"

#include <algorithm>

#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/formulas/GameData.h"

namespace {

int numberOf(const Json& save, const char* key) {
  return TovUtils::toInt(save[key].toText());
}

std::vector<int> listOf(const Json& save, const char* key) {
  return HeroLooks::numbersIn(save[key].toText());
}

// The first entry is number 1.
int entryOf(const std::vector<int>& list, int number) {
  // In a list of three, number 3 gives the last entry, while 0 and 4 give 0.
  return number >= 1 && number <= std::ssize(list) ? list[number - 1] : 0;
}

// Taken by value because it is resized: entries past the last known piece are cut off, and those
// added to a short list are 0 and don't count.
int countPieces(std::vector<int> owned) {
  owned.resize(size_t{CostumeManager::JEWEL} * CostumeManager::lastNumber);
  return static_cast<int>(std::count_if(owned.begin(), owned.end(), [](int piece) { return piece != 0; }));
}

}  // namespace

Profile::Profile(const Json& reply) : totalDays(reply["_totalday"].toCount()) {
  if (const Json worn = reply["_weapon_spirit_info"]; worn.isObject())
    spirit = Spirit{worn["idx"].toInt(), worn["level"].toInt(), worn["smelting"].toInt()};
  for (const Json badge : reply["_badge_list"]) badges.push_back(badge["badgeidx"].toInt());

  const Json save = reply["_data"];
  highFloor = numberOf(save, "d_high_stage");
  totalFloor = numberOf(save, "d_total_stage");
  costumePieces = countPieces(listOf(save, "k_opq"));
  _buildings = listOf(save, "k_fe");
  _stones = {listOf(save, "k_wds"), listOf(save, "k_wdss")};
  readLooks(save);
  readArtifacts(listOf(save, "k_fg"));
  // This value is JSON again, stored as text within the save, so it needs a parse of its own.
  readInfinite(Json::parse(save["k_ifat"].toText()));
}

int Profile::getBuildingLv(E_TOWN building) const {
  return entryOf(_buildings, building);
}

long long Profile::getEnchantStoneLv(E_ENCHANT_STONE stone) const {
  // Widened before adding, so that two large counts can't overflow an int.
  return static_cast<long long>(entryOf(_stones[0], stone)) + entryOf(_stones[1], stone);
}

// A list that ends early leaves the other parts bare.
void Profile::readLooks(const Json& save) {
  const std::vector<int> worn = listOf(save, "k_rst");
  // A listed part is at least 1. With three entries, parts 4 and 5 are 0; with an empty list all
  // five are 1.
  const auto part = [&](int number) {
    return worn.empty() || number <= std::ssize(worn) ? std::max(entryOf(worn, number), 1) : 0;
  };
  looks = {numberOf(save, "k_gh"), part(1), part(2), part(3), part(4), part(5), numberOf(save, "k_sk_a")};
}

// Of each kind the latest generation with a level, or else the kind's first artifact.
void Profile::readArtifacts(const std::vector<int>& levels) {
  constexpr E_ARTIFACT lastWithKind = 102;
  for (E_ARTIFACT idx = 1; idx <= lastWithKind && idx <= std::ssize(levels); ++idx) {
    const ModelInfo::InfoArtifact* row = GameData::getInstance()->GetArtifactInfo(idx);
    // The kind serves as an index into artifacts below, so rows outside 1 to 5 have to be skipped.
    if (!row || row->type < 1 || row->type > artifactKinds) continue;
    Artifact& best = artifacts[row->type - 1];
    const int level = std::max(entryOf(levels, idx), 0);
    // Generation 0 marks a kind that has nothing yet. If generations 1, 2 and 3 come with the
    // levels 0, 5 and 0, the first is taken, the second replaces it, and the third doesn't.
    if (best.generation == 0 || (level > 0 && best.generation < row->generation))
      best = {row->generation, level, row->iconPath};
  }
}

void Profile::readInfinite(const Json& saved) {
  isInfinite = saved["isActive"].toBool();
  infiniteGrade = saved["cur_grade"].toInt();
  for (size_t i = 0; i < infiniteLevels.size(); ++i)
    infiniteLevels[i] = saved[InfiniteArtifactManager::levelNames[i]].toInt();
}
