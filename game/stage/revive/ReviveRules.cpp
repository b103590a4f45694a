/*
 * Holds the numbers behind a revival: prices, key factors, cubes, fever, start floor and artifact
 * points. These functions only read the player's state and change nothing, so the popup can
 * announce with them what Revival then pays. Large amounts of keys pass through as decimal
 * strings, and the percentages of pets, relics and equipment are applied to those.
 */
#include "game/stage/revive/ReviveRules.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/core/CappedSum.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/costumes/CostumeManager.h"
#include "game/pets/PetEquipment.h"
#include "game/pets/PetManager.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoStack.h"
#include "game/player/formulas/BuffFactors.h"
#include "game/player/formulas/GameData.h"
#include "game/player/formulas/Percent.h"
#include "game/relics/AdventureRelicManager.h"

namespace {

constexpr E_PLACE normal = E_PLACE::NORMAL;

double effectOf(E_ARTIFACT artifact) {
  const UserInfo* user = UserInfo::getInstance();
  return GameData::getInstance()->GetArtifactEffect(artifact, user->getArtifactLevel(normal, artifact),
                                                    user->getArtifactReinforce(normal, artifact));
}

double relicEffect(E_ADVENTURE_PROPERTY_TYPE property) {
  return AdventureRelicManager::getInstance()->getRelicTotalEffect(property);
}

}  // namespace

int revive::gemPrice(int kind) {
  return kind == GRAND ? 1000 : kind == GREAT ? 500 : 0;
}

int revive::keyFactor(E_PLACE place, int kind) {
  if (place == E_PLACE::DEVIL) return kind == GRAND ? 3 : kind == GREAT ? 2 : 1;
  return kind == GRAND ? 5 : kind == GREAT ? 3 : 1;
}

std::string revive::withDevilEquipment(const std::string& keys) {
  constexpr E_EQUIP_TYPE body = 2;
  const double percent = UserInfo::getInstance()->getEquipTotalEffectPercentDevil(body);
  // Up to 1 the keys stay as they are. Above that the percentage is added: 12.5 is passed as 1250,
  // which makes 12500 of 1000 keys, and without the last two digits that is 125 more.
  if (percent <= 1) return keys;
  // The percentage keeps two decimals.
  return TovUtils::bigAddNum(keys, TovUtils::dropDigits(percentOf(keys, percent * 100), 2));
}

const char* revive::autoSaveKey(E_PLACE place) {
  return place == E_PLACE::DEVIL ? "AUTO_SAVE_REVIVE_DEVIL" : "AUTO_SAVE_REVIVE_NORMAL";
}

// The two bonuses multiply: the pets' equipment scales the keys first, and the relics' percentage
// applies to that result.
std::string revive::withEquipment(std::string keys) {
  constexpr E_ADVENTURE_PROPERTY_TYPE revivalKeys = 24;
  scale(keys, PetManager::getInstance()->getPetEquipEffect(piece::revivalKeys, 1));
  return percentOf(keys, 100 + relicEffect(revivalKeys));
}

int revive::blessingFactor() {
  return UserInfo::getInstance()->getBuffRevival() > UtilsDate::getTime() ? 5 : 1;
}

// Blesses first and equips last, as the payment does, but leaves out the video, the kind of
// revival and the costumes, which aren't settled yet.
std::string revive::announcedKeys(int floor) {
  const std::string keys = GameData::getInstance()->GetPrestigeKey(normal, floor);
  return withEquipment(TovUtils::bigMulNum(keys, std::to_string(blessingFactor())));
}

int revive::adKeyPercent() {
  return CostumeManager::getInstance()->isEquip(CostumeManager::JEWEL, 14) ? 30 : 10;
}

int revive::boosterPercent() {
  return buff::keyBoosterPercent(HeroStats(normal));
}

int revive::cubes() {
  return UserInfo::getInstance()->getCubeTotalGain() * blessingFactor();
}

int revive::awakenedStartFloor(int floor) {
  constexpr int stretch = 2000;
  constexpr E_ADVENTURE_PROPERTY_TYPE higherStart = 25;
  if (floor <= stretch || !UserInfoStack::getInstance()->getPrincessEvolutionActive(normal)) return 0;
  // The hero starts in the middle of the last stretch that he has left behind.
  return text::toInt(relicEffect(higherStart) + ((floor - 1) / stretch * stretch - 999));
}

double revive::feverSeconds() {
  return effectOf(artifact::feverTime) + 30;
}

// With an effect of 50 the cap is 250, and relics at 10% raise the limit to 275. Floor 1200 at 50
// floors a point is worth 24 points, but a player who has gained 260 gets only the 15 that are
// left. A total already over the limit gives 0 and never a loss.
revive::Points revive::artifactPoints(int floor) {
  constexpr E_ADVENTURE_PROPERTY_TYPE morePoints = 23;
  const UserInfo* user = UserInfo::getInstance();
  const int cap = text::toInt(effectOf(artifact::points) + 200);
  Points points{.gained = user->getArtifactPointGain(normal),
                .limit = cappedSum(cap, text::toInt(relicEffect(morePoints) * cap * 0.01))};
  const double floorsEach = effectOf(artifact::floorsPerPoint);
  // Without the artifact there are no points, and the second test keeps the division from a zero.
  if (user->getArtifactLevel(normal, artifact::floorsPerPoint) > 0 && floorsEach > 0)
    points.gain = std::max(std::min(text::toInt(floor / floorsEach), points.limit - points.gained), 0);
  return points;
}
