#include <algorithm>
#include <iterator>

#include "engine/scroll/ScrollView.h"
#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/player/formulas/GameData.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

void ScriptedPlayer::spendPoints() {
  showTab("ARTIFACT");
  touch("TAB_CHAINS");
  while (completeArtifactForPoints()) continue;
  if (find("BUY_INFINITE")) ascend();
  if (find("TAB_INFINITE")) raiseInfiniteArtifacts();
  touch("TAB_CHAINS");
}

bool ScriptedPlayer::completeArtifactForPoints() {
  // Longer ones are a matter of keys.
  constexpr int longestForPoints = 1000;
  const GameData& data = *GameData::getInstance();
  for (const Node* row : find<ScrollView>("ARTIFACT_LIST")->container()->children()) {
    const auto* artifact = dynamic_cast<const ModelCell::CellArtifact*>(row);
    if (!artifact) continue;
    const int levels = data.GetArtifactMaxLevel(artifact->getArtifact());
    const int missing =
        levels - UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, artifact->getArtifact());
    if (missing <= 0 || levels > longestForPoints || missing > UserInfoMoney::getInstance()->getPoint())
      continue;
    if (!raiseArtifactForPoints(row->name(), missing)) continue;
    // The list is built anew, with the next artifact of the chain.
    pass(1);
    return true;
  }
  return false;
}

// The first grade opens them all.
void ScriptedPlayer::ascend() {
  if (spareCoins() < InfiniteArtifactManager::getInstance()->getNextGrade()->getDemandCoin()) return;
  touchAndWait("BUY_INFINITE");
  touchAndWait("BUY_INFINITE_ARTIFACT");
  backToStage();
  EXPECT_TRUE(InfiniteArtifactManager::getInstance()->isActive()) << "He can't ascend";
}

void ScriptedPlayer::raiseInfiniteArtifacts() {
  touch("TAB_INFINITE");
  int share = static_cast<int>(std::size(infinite::types));
  for (const INFINITE_ARTIFACT_TYPE type : infinite::types) {
    const InfiniteArtifactInfo& info =
        *InfiniteArtifactManager::getInstance()->getCurrentInfiniteArtiInfoFromType(type);
    const int affordable = UserInfoMoney::getInstance()->getPoint() / std::max(info.getDemandPoint(), 1);
    const int levels = std::min(affordable / share--, info.getMaxLv() - info.getCurLv());
    if (levels > 0) raiseArtifactForPoints(numbered("INFINITE_", static_cast<int>(type)), levels);
  }
}
