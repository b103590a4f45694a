/*
 * Applies artifacts to a big number one at a time, either from a given list of steps or from a
 * range picked by type and generation. Both ways end in the same helper.
 */
#include "game/player/formulas/ArtifactSteps.h"

#include <utility>

#include "game/core/TovUtils.h"
#include "game/growth/InfoArtifact.h"
#include "game/player/formulas/GameData.h"

namespace {

void addArtifact(std::string& number, const ArtifactStep& step, const HeroStats& hero) {
  const double effect = hero.artifactEffect(step.artifact);
  if (effect <= 0) return;
  // The part is worked out from the number as the earlier artifacts left it, so they build on each
  // other; it has to be ready before the number is moved.
  const std::string part =
      hero.data.GetArtifacEffecttCalculation(number, withBonuses(effect, step.bonuses, hero));
  number = TovUtils::bigAddNum(std::move(number), part);
}

}  // namespace

void addArtifacts(std::string& number, std::span<const ArtifactStep> steps, const HeroStats& hero) {
  for (const ArtifactStep& step : steps) addArtifact(number, step, hero);
}

void addArtifactsFrom(std::string& number, E_ARTIFACT first, E_ARTIFACT_TYPE type, int generation,
                      const HeroStats& hero) {
  for (E_ARTIFACT artifact = first; artifact <= lastArtifact; ++artifact) {
    const ModelInfo::InfoArtifact* info = hero.data.GetArtifactInfo(artifact);
    // Artifacts without info are skipped.
    if (info && info->type == type && info->generation >= generation) addArtifact(number, {artifact}, hero);
  }
}
