/*
 * Plays the hero's time in the devil domain by touching the buttons on screen. He enters the
 * dungeon, then buys and waits in turns, starts a new life there when the floors come too slowly,
 * and goes back to the normal stage when the time is up. Each revival is followed by spending the
 * devil keys, on equipment first and on slates after. The methods that buy return whether they got
 * something, so their callers simply repeat them until they say no.
 */
#include "game/core/TovUtils.h"
#include "game/devil/DevilKeys.h"
#include "game/devil/cells/CellDevilArtifact.h"
#include "game/devil/equipment/DevilEquipment.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/player/UserInfo.h"
#include "game/shell/UtilsScene.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

constexpr E_PLACE place = E_PLACE::DEVIL;

UserInfo& user() {
  return *UserInfo::getInstance();
}

}  // namespace

void ScriptedPlayer::visitDevilDomain(int minutes) {
  enterDungeon(E_DUNGEON::DEVIL);
  liveInDevilDomain(minutes);
}

void ScriptedPlayer::liveInDevilDomain(int minutes) {
  constexpr int secondsBetweenPurchases = 30, rounds = 10, fewFloors = 12, firstRevival = 100;
  waitUntil([] { return isIn(UtilsScene::DEVIL); }, "the devil domain");
  int floorBefore = user().getFloor(place);
  // The time is checked only between blocks of rounds, so even a visit of one minute waits through
  // 10 * 30 = 300 seconds, unless a failure ends it.
  for (const double end = _played + 60 * minutes; _played < end && !HasFailure();) {
    for (int round = 0; round < rounds && !HasFailure(); ++round) {
      answerInterruptions();
      buyInDevilDomain();
      pass(secondsBetweenPurchases);
    }
    const int floor = user().getFloor(place);
    // With floor 150 at the last look, 161 now is too slow and brings a revival, while 162 isn't.
    // Up to floor 100 he goes on, however slow he is.
    if (floor > firstRevival && floor < floorBefore + fewFloors) reviveInDevilDomain();
    floorBefore = user().getFloor(place);
  }
  enterDungeon(E_DUNGEON::NORMAL);
  waitUntil([] { return isIn(UtilsScene::STAGE); }, "the way back");
  // The side menu needs a moment to fill.
  pass(1);
  _errand = {};
}

// Ten levels at a time: first of the newest quests, then of all equipment in turn, since some of it brings
// gold and keys.
void ScriptedPlayer::buyInDevilDomain() {
  constexpr const char* tenLevels = "QUEST_STEP_2";
  constexpr int quests = 15, slots = 4;
  touch("QUEST");
  touch(findBelow(find("QUEST_HEADER"), tenLevels));
  for (int quest = quests; quest >= 1; --quest) {
    while (buy(numbered("QUEST_", quest))) continue;
  }
  touch("EQUIP");
  touch(findBelow(find("EQUIP_HEADER"), tenLevels));
  // He goes round the slots until a whole round buys nothing. buy stands left of the || so that it
  // is called for each slot, even after an earlier one has bought.
  for (bool hasBought = true; hasBought && !HasFailure();) {
    hasBought = false;
    for (int slot = 0; slot < slots; ++slot) hasBought = buy(numbered("EQUIP_", slot)) || hasBought;
  }
}

void ScriptedPlayer::reviveInDevilDomain() {
  const int life = user().getRevival(place);
  touchInTurn({"PRESTIGE", "REVIVE_0", "YES"});
  waitUntil([&] { return user().getRevival(place) > life && isIn(UtilsScene::DEVIL); }, "the next dark life");
  spendDevilKeys();
}

void ScriptedPlayer::spendDevilKeys() {
  touch("EQUIP");
  // Renewal is tried only when reinforcement declines, and an item is done when both do.
  for (const int slot : {devilEquipment::weapon, devilEquipment::body, devilEquipment::cape}) {
    if (HasFailure()) return;
    touchAndWait(findBelow(find(numbered("EQUIP_", slot)), "ICON"));
    while (reinforceDevilEquipment(slot) || renewDevilEquipment(slot)) continue;
    backToStage();
  }
  for (const char* tab : {"ARTIFACT_TAB_0", "ARTIFACT_TAB_1", "ARTIFACT_TAB_2", "ARTIFACT_TAB_3"}) {
    touchInTurn({"ARTIFACT", tab});
    while (buySlate()) continue;
  }
}

// He keeps most of his keys for slates.
bool ScriptedPlayer::reinforceDevilEquipment(int slot) {
  const std::string fiveTimes = TovUtils::bigMulNum(devilEquipment::reinforceKeys(slot), "5");
  if (HasFailure() || !find("REINFORCE") || !devilKeys::cover(fiveTimes)) return false;
  touchAndWait("REINFORCE");
  return true;
}

// A full reinforcement leads on to the next item, which costs coins too.
bool ScriptedPlayer::renewDevilEquipment(int slot) {
  if (HasFailure() || !find("EVOLVE") || !devilKeys::cover(devilEquipment::evolutionKeys(slot)) ||
      spareCoins() < devilEquipment::evolutionCoins(slot))
    return false;
  const E_EQUIP_IDX item = user().getEquipDevil(slot);
  touchAndWait("EVOLVE");
  answer("t_ui_yes");
  EXPECT_EQ(user().getEquipDevil(slot), item + 1) << "He can't renew equipment " << slot;
  return true;
}

// What is still for sale stands at the top, the cheapest first.
bool ScriptedPlayer::buySlate() {
  // Only the first slate's row counts. If its button is dark, the slate stays unowned, and the
  // false ends the caller's loop.
  for (Node* button : buttonsBelow(scene(), "UPGRADE")) {
    const auto* row = button->ancestor<ModelCellDevil::CellDevilArtifact>();
    if (!row) continue;
    const int slate = row->getIdx();
    if (isBright(button)) touchAndWait(button);
    return user().isArtifactHaveDevil(slate);
  }
  return false;
}
