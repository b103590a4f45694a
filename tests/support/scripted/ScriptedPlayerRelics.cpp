/*
 * Takes the player through the relic window of the guild: products, crafting, levels, then
 * collections. Crafting comes before levelling, so that new relics can count in the same visit.
 * Each step asks the manager whether there is anything to do, and most check there afterwards that
 * it was done.
 */
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/InfoAdventureCore.h"
#include "game/relics/InfoAdventureRelicCollect.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

AdventureRelicManager& relics() {
  return *AdventureRelicManager::getInstance();
}

bool canCraft(int core) {
  return relics().getInfoCore(core)->getCount() >= AdventureRelicManager::getCraftPrice(core, 1);
}

}  // namespace

void ScriptedPlayer::visitRelics() {
  // The window open at the call is taken as the hall, so the guild must be on top when this
  // begins.
  const DelegatePopup* hall = topPopup();
  touchInTurn({"RELICS", "RELIC_TAB_3"});
  takeProducts();
  touchAndWait("RELIC_TAB_2");
  craftRelics();
  touchAndWait("RELIC_TAB_1");
  levelRelics();
  collectRelics();
  backTo(hall);
}

void ScriptedPlayer::craftRelics() {
  const DelegatePopup* workshop = topPopup();
  for (int core = cores::firstArea; core <= cores::friends; ++core) {
    while (canCraft(core) && !HasFailure()) {
      const int held = relics().getInfoCore(core)->getCount();
      // The friends' core has a craft button of its own; the others must be selected first.
      if (core != cores::friends) touch(scrollToRow(numbered("CORE_", core)));
      touchAndWait(core == cores::friends ? "CRAFT_FRIENDS" : "CRAFT_MOST");
      EXPECT_LT(relics().getInfoCore(core)->getCount(), held) << "He can't craft with core " << core;
      backTo(workshop);
    }
  }
}

void ScriptedPlayer::levelRelics() {
  constexpr int mostSeconds = 60;
  for (int area = cores::firstArea; area <= cores::lastArea; ++area) {
    if (!relics().isRelicReddotConditionFromArea(area)) continue;
    touch(numbered("AREA_", area));
    touch("LEVEL_ALL");
    answer("t_ui_confirm");
    // Levelling runs on its own after the answer, so he looks once a second, for 60 seconds at
    // most.
    for (int seconds = 0; PopupLoadingSequentialUpgrade::isShow(); ++seconds) {
      ASSERT_LT(seconds, mostSeconds) << "Levelling all relics doesn't end";
      pass(1);
    }
    EXPECT_FALSE(relics().isRelicReddotConditionFromArea(area));
  }
}

void ScriptedPlayer::collectRelics() {
  if (!relics().isRelicCollectReddotCondition()) return;
  touchAndWait("COLLECTIONS");
  for (const InfoAdventureRelicCollect* collection : relics().getListCollect()) {
    if (collection->isReady()) touchAndWait(scrollToRow(numbered("COLLECT_", collection->getIdx())));
  }
  // Once all that were ready are collected, the mark must be gone.
  EXPECT_FALSE(relics().isRelicCollectReddotCondition());
}
