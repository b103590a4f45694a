/*
 * Holds rules for artifacts: raising levels in the normal world, free extra levels, what reaching
 * a level sets off, and how effects are written. celebrateLevel goes through the whole milestone
 * table, while wholeEffectOf looks for one entry in its own. For a number on display, shownEffect
 * gives the value and effectDecimals the count of decimals that effectDigits takes. raise stores a
 * level but takes no payment.
 */
#include "game/growth/artifacts/ArtifactRules.h"

#include <algorithm>
#include <optional>

#include "engine/base/Random.h"
#include "game/core/TovUtils.h"
#include "game/core/net/ServerReply.h"
#include "game/costumes/CostumeManager.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/Artifacts.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "game/shell/platform/TovGooglePlay.h"
#include "game/story/StoryManager.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"

namespace artifact {
namespace {

// Ties a story, and optionally an achievement, to an artifact's level; each of the two has its own
// threshold.
struct Milestone {
  E_ARTIFACT artifact;
  int storyLevel, story;
  // Empty when every kind of purchase reaches it.
  std::optional<Purchase> only{};
  int achievementLevel = 0;
  const char* achievement = nullptr;
};
// Critical damage reaches story 61 at level 1 when a single level is bought, but only at level 50
// when bought by points or the calculator.
constexpr Milestone milestones[] = {
    {attack, 25, 10, std::nullopt, 30000, "achievement_attack_artifact"},
    {criticalDamage, 1, 61, Purchase::SINGLE_LEVEL},
    {criticalDamage, 50, 61, Purchase::POINTS_OR_CALCULATOR},
    {questGold, 50, 9, std::nullopt, 20000, "achievement_gold_artifact"},
    {killGold, 50, 9, Purchase::SINGLE_LEVEL, 20000, "achievement_gold_artifact"},
};

constexpr Whole wholeEffects[] = {
    {criticalChance},
    {secondGold},
    {discount},
    {attackSpeed, "t_arti_d1_option_1"},
    {keys},
    {keyOfKeys},
    {extraFloors, "t_arti_d1_option_2"},
    {prisonWeapon, "t_arti_d1_option_1"},
    {pickaxe, "t_arti_d1_option_3"},
    {floorsPerPoint, "t_arti_d1_option_4"},
    {points, "t_arti_d1_option_5"},
    {feverTime, "t_arti_d1_option_6"},
};

}  // namespace

bool isComplete(E_ARTIFACT artifact) {
  const ModelInfo::InfoArtifact* info = GameData::getInstance()->GetArtifactInfo(artifact);
  // An artifact without table data counts as incomplete.
  return info && UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, artifact) >= info->levelMax;
}

int raise(const ModelInfo::InfoArtifact& info, int levels) {
  UserInfo* user = UserInfo::getInstance();
  // Level 48 plus 5 with a maximum of 50 stores and returns 50.
  const int level = std::min(user->getArtifactLevel(E_PLACE::NORMAL, info.idx) + levels, info.levelMax);
  user->setArtifactLevel(E_PLACE::NORMAL, info.idx, level, true);
  return level;
}

bool hasLuckyHand() {
  constexpr E_COSTUME_IDX luckyHand = 10;
  return CostumeManager::getInstance()->isEquip(CostumeManager::HAND, luckyHand);
}

bool getsFreeLevels(E_ARTIFACT artifact) {
  return hasLuckyHand() && !GameData::getInstance()->IsArtifactTypeCross(artifact);
}

bool drawFreeLevel() {
  return Random::between(1, 100) <= 10;
}

void celebrateLevel(E_ARTIFACT artifact, int level, Purchase purchase) {
  for (const Milestone& milestone : milestones) {
    // An empty `only` takes on the purchase at hand and so matches it.
    if (milestone.artifact != artifact || milestone.only.value_or(purchase) != purchase) continue;
    // Thresholds are lower bounds, since a purchase of several levels can jump past one: going
    // from 20 to 30 still shows the story of level 25. Later purchases above it ask for the story
    // again.
    if (level >= milestone.storyLevel) StoryManager::getInstance()->showStory(milestone.story);
    if (milestone.achievement && level >= milestone.achievementLevel)
      TovGooglePlay::award(milestone.achievement);
  }
}

// Null means that the table has no entry; otherwise the pointer leads into the constant table, so
// the caller must not free it.
const Whole* wholeEffectOf(E_ARTIFACT artifact) {
  const auto found = std::find_if(std::begin(wholeEffects), std::end(wholeEffects),
                                  [artifact](const Whole& whole) { return whole.artifact == artifact; });
  return found == std::end(wholeEffects) ? nullptr : found;
}

double shownEffect(E_ARTIFACT artifact, int level, int reinforce) {
  if (artifact == attackSpeed) return level;
  if (artifact == pickaxe) return UserInfo::getInstance()->getMinePickaxEffect(E_PLACE::NORMAL, level);
  const double effect = GameData::getInstance()->GetArtifactEffect(artifact, level, reinforce);
  // This effect is a fraction, shown as a percentage: 0.25 becomes 25.
  return artifact == secondGold ? effect * 100 : effect;
}

std::string effectDigits(double effect, int decimals) {
  // From 1000 on the decimals are dropped: with two of them 999.5 gives "999.50", but 1234.56
  // gives "1235".
  return TovUtils::format("%.*f", effect < 1000 ? decimals : 0, effect);
}

int effectDecimals(E_ARTIFACT artifact) {
  for (const E_ARTIFACT first : {attack, criticalDamage, questGold, killGold, totalDamage}) {
    if (artifact == first) return 0;
  }
  return artifact == secondTotalDamage ? 1 : 2;
}

CText* addReinforceBadge(Node* box) {
  CText* badge = ui::outlinedLabel("", {.size = 20, .color = reinforceColor});
  badge->setZ(10);
  return ui::put(box, badge, {box->width() - 5, box->height()}, {1, 1});
}

void takeCoinBalance(const ServerReply& reply) {
  // The fallback of -1 leaves the balance alone when the reply has no count, while 0 is a real
  // balance and is written.
  if (const int64_t coins = reply["_total_count"].toInt64(-1); coins >= 0)
    UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(coins));
}

}  // namespace artifact
