/*
 * Spends points and coins on artifacts. Points first complete ordinary artifacts, the cheapest
 * first, until none is affordable; then he ascends if his coins suffice, and shares the remaining
 * points among three infinite artifacts. Balances are read again before each decision, since every
 * purchase changes them.
 */
#include <algorithm>
#include <iterator>

#include "engine/scroll/ScrollView.h"
#include "game/growth/InfoArtifact.h"
#include "game/growth/artifacts/CellArtifact.h"
#include "game/growth/infinite/AscensionArt.h"
#include "game/growth/infinite/InfiniteArtifactInfo.h"
#include "game/growth/infinite/InfiniteArtifactManager.h"
#include "game/player/Artifacts.h"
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
  std::string cheapest;
  // Starting at his points, one bound rules out both what he can't pay and what is dearer than the
  // best so far. With 900 points and prices of 1000, 600 and 700, only 600 passes.
  int levels = 0, lowest = UserInfoMoney::getInstance()->getPoint();
  for (const Node* row : find<ScrollView>("ARTIFACT_LIST")->container()->children()) {
    const auto* artifact = dynamic_cast<const ModelCell::CellArtifact*>(row);
    const auto* info = artifact ? GameData::getInstance()->GetArtifactInfo(artifact->getArtifact()) : nullptr;
    if (!info || info->levelMax > longestForPoints) continue;
    const int missing =
        info->levelMax - UserInfo::getInstance()->getArtifactLevel(E_PLACE::NORMAL, info->idx);
    const int price = missing * info->pricePoint;
    // A finished artifact misses no levels, so its price is 0 and it drops out here.
    if (price <= 0 || price > lowest) continue;
    cheapest = row->name();
    levels = missing;
    lowest = price;
  }
  if (cheapest.empty() || !raiseArtifactForPoints(cheapest, levels)) return false;
  // The list is built anew, with the next artifact of the chain.
  pass(1);
  return true;
}

void ScriptedPlayer::buyDiscount() {
  showTab("ARTIFACT");
  touch("TAB_CHAINS");
  for (E_ARTIFACT newest = artifact::deathBlowChance - 1; newest >= artifact::firstDiscount; --newest) {
    const std::string row = numbered("ARTIFACT_", newest);
    // Goes down from the newest to the first one that has a row. That one alone is considered: if
    // the coins don't reach, he buys nothing rather than an older one.
    if (!find(row)) continue;
    if (spareCoins() >= GameData::getInstance()->GetArtifactUpgradeKey(E_PLACE::NORMAL, newest, 0)) buy(row);
    return;
  }
}

// The first grade opens them all.
void ScriptedPlayer::ascend() {
  if (spareCoins() < InfiniteArtifactManager::getInstance()->getNextGrade()->getDemandCoin()) return;
  touchAndWait("BUY_INFINITE");
  touchAndWait("BUY_INFINITE_ARTIFACT");
  backToStage();
  EXPECT_TRUE(InfiniteArtifactManager::getInstance()->isActive()) << "He can't ascend";
}

// A level costs as many points in each of them, so he leaves the gold, which matters least, to his keys.
void ScriptedPlayer::raiseInfiniteArtifacts() {
  constexpr INFINITE_ARTIFACT_TYPE ofDamage[] = {
      INFINITE_ARTIFACT_TYPE::CROSS, INFINITE_ARTIFACT_TYPE::ATTACK, INFINITE_ARTIFACT_TYPE::CRITICAL};
  touch("TAB_INFINITE");
  // Counts the artifacts still to be served. At a price of 1, 900 points give 900 / 3, then 600 /
  // 2, then 300 / 1 levels. If the first is at its maximum, the others share all 900 and get 450
  // each.
  int share = static_cast<int>(std::size(ofDamage));
  for (const INFINITE_ARTIFACT_TYPE type : ofDamage) {
    const InfiniteArtifactInfo& info =
        *InfiniteArtifactManager::getInstance()->getCurrentInfiniteArtiInfoFromType(type);
    // The lower bound of 1 keeps a price of 0 from dividing by zero.
    const int affordable = UserInfoMoney::getInstance()->getPoint() / std::max(info.getDemandPoint(), 1);
    const int levels = std::min(affordable / share--, info.getMaxLv() - info.getCurLv());
    if (levels > 0) raiseArtifactForPoints(numbered("INFINITE_", static_cast<int>(type)), levels);
  }
}
