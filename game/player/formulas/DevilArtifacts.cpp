/*
 * Folds the effect of each owned artifact of the type into the value one after another, so the
 * effects compound: two gold artifacts of 10 turn 100 into 121, not 120.
 */
#include "game/player/formulas/DevilArtifacts.h"

#include "game/devil/DevilArtifactInfo.h"
#include "game/player/UserInfo.h"
#include "game/player/formulas/GameData.h"

double withDevilArtifacts(double value, E_D_ARTIFACT_TYPE type) {
  constexpr E_D_ARTIFACT_TYPE damage = 0;
  constexpr E_D_ARTIFACT_TYPE gold = 2;
  // Types above gold are times, so their effect is taken off instead of added.
  const bool isTime = type > gold;
  const UserInfo& user = *UserInfo::getInstance();
  for (const ModelInfoDevil::DevilArtifactInfo* artifact :
       GameData::getInstance()->GetDevilArtifactDataType(type)) {
    if (!user.isArtifactHaveDevil(artifact->idx)) continue;
    // The first row of the table stands for none, though everybody owns it.
    if (type == damage && artifact->idx == 0) continue;
    if (type == gold) {
      value += value * artifact->effect * 0.01;
    } else {
      value *= 1 + (isTime ? -artifact->effect : artifact->effect) / 100;
    }
  }
  return value;
}
