/*
 * Plays a whole visit to the adventure guild by pressing its buttons: the tutorial if it still
 * runs, rewards of returned parties, furniture, one crew level, relics and new departures. The
 * manager's records decide what is worth pressing and show afterwards whether the press worked.
 * The hall popup is the base between these steps, and backTo(hall()) leads there from whatever a
 * step has opened. Returned parties are welcomed before others are sent, because a party that
 * still counts as running is passed over.
 */
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureGuild.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/adventure/screens/UpgradeLooks.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/shell/UtilsScene.h"
#include "game/ui/Ui.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

constexpr const char *readyCaption = "t_ui_advt_launch_ready_bt",
                     *rewardCaption = "t_ui_advt_launch_reward_bt";

AdventureManager& manager() {
  return *AdventureManager::getInstance();
}

const DelegatePopup* hall() {
  return UtilsScene::findChild<PopupAdventureGuild>();
}

// Of the free stages, the one with the most experience that is over before his next visit.
const InfoAdventureStage* bestStage() {
  constexpr int secondsAway = 8 * 60 * 60;
  const InfoAdventureStage* best = nullptr;
  for (const InfoAdventureMap* area : manager().getListMap()) {
    for (const InfoAdventureStage* stage : area->getListStage()) {
      // Stage 0 is never chosen here; only the tutorial touches it.
      const bool isFree =
          stage->getIdx() > 0 && stage->isOpen() && !stage->isRunning() && !stage->isComplete();
      // The >= lets the later of two equals win: of stages paying 50, 80 and 80, all within 28800
      // seconds, the third is returned. One of 28801 seconds is passed over whatever it pays, and
      // null means that nothing fits.
      if (isFree && stage->getTime() <= secondsAway && (!best || stage->getExp() >= best->getExp()))
        best = stage;
    }
  }
  return best;
}

}  // namespace

void ScriptedPlayer::visitGuild() {
  enterDungeon(E_DUNGEON::ADVENTURE);
  if (guild::isInTutorial()) followGuildTutorial();
  // A failed ASSERT leaves only the helper it stands in, so the visit has to ask for itself
  // whether to go on.
  if (HasFailure()) return;
  welcomeParties();
  if (find("GUMMY") && manager().getLevel() >= manager().getSettingInt("advt_open_lv_gumi", 0)) {
    touchAndWait("GUMMY");
    backTo(hall());
  }
  furnishOffice();
  trainCrew();
  visitRelics();
  // Missions pay tickets, and count the parties that leave.
  for (int round = 0; round < 2; ++round) {
    // The second round uses tickets claimed after the first, for parties that had to stay.
    sendParties();
    if (!manager().isMissionComplete()) break;
    touchInTurn({"GUILD_MISSIONS", "CLAIM_ALL"});
    backTo(hall());
  }
  backToStage();
}

void ScriptedPlayer::followGuildTutorial() {
  constexpr float secondsOfFirstRun = 7;
  touchInTurn({"SLOT_1", "AREA_1", "STAGE_0"});
  pass(secondsOfFirstRun);
  touchInTurn({"SLOT_1", "RELICS", "CRAFT_TEN", "CLOSE", "RELIC_TAB_1", "CLOSE"});
  touchInTurn({"OFFICE", "FURNITURE_1", "BUY_LEVEL", "CLOSE", "CLOSE", "CLOSE", "CREW", "CLOSE"});
  EXPECT_FALSE(guild::isInTutorial());
}

// --- Parties ------------------------------------------------------------------------------------

void ScriptedPlayer::welcomeParties() {
  for (const InfoAdventureParty* party : manager().getListParty()) {
    if (!party->isRunning()) continue;
    Node* slot = scrollToRow(numbered("SLOT_", party->getIdx()));
    // A party counts as running until its reward is taken, so only the caption tells who is back.
    if (says(slot, ui::text(rewardCaption))) touchAndWait(slot);
  }
  if (says(find("SLOT_FRIEND"), ui::text(rewardCaption))) touchAndWait("SLOT_FRIEND");
}

void ScriptedPlayer::sendParties() {
  for (const InfoAdventureParty* party : manager().getListParty()) {
    // Asked anew for each party, since every departure takes a stage away from bestStage() and may
    // use up the tickets.
    if (!party->isOpen() || party->isRunning() || manager().getTicket() == 0 || !bestStage()) continue;
    touchAndWait(scrollToRow(numbered("SLOT_", party->getIdx())));
    chooseStage();
    EXPECT_TRUE(party->isRunning()) << "Party " << party->getIdx() << " doesn't leave";
  }

  if (!says(find("SLOT_FRIEND"), ui::text(readyCaption)) || !bestStage()) return;
  touchAndWait("SLOT_FRIEND");
  // He is told instead when his guild is too young, or has borrowed enough today.
  const auto& friends = manager().getListFriend();
  const auto rested = std::ranges::find_if(friends, [](const auto* other) { return !other->isAdventure(); });
  if (find("ADD_FRIEND") && rested != friends.end()) {
    // Rows count from 1 and the list from 0, so the friend at index 2 is FRIEND_3.
    touchAndWait(scrollToRow(numbered("FRIEND_", static_cast<int>(rested - friends.begin()) + 1)));
    chooseStage();
  }
  backTo(hall());
}

void ScriptedPlayer::chooseStage() {
  // Not checked for null: callers must have seen that bestStage() finds one.
  const InfoAdventureStage* stage = bestStage();
  touchAndWait(numbered("AREA_", stage->getArea()));
  touchAndWait(scrollToRow(numbered("STAGE_", stage->getIdx())));
}

// --- Furniture and crew -------------------------------------------------------------------------

// The list begins with what opens new places and parties.
void ScriptedPlayer::furnishOffice() {
  for (const InfoAdventureFurniture* furniture : manager().getListFurniture()) {
    // Buys all it can of one piece before the next, so earlier entries have first claim on the
    // minerals. A purchase that changes nothing fails in buyLevel() and ends the loop.
    while (upgradeLooks::canUpgrade(*furniture) && !HasFailure()) {
      // True only before the first purchase; afterwards the office stays open.
      if (topPopup() == hall()) touchAndWait("OFFICE");
      const DelegatePopup* office = topPopup();
      touchAndWait(scrollToRow(numbered("FURNITURE_", furniture->getIdx())));
      buyLevel(*furniture);
      backTo(office);
    }
  }
  backTo(hall());
}

// A level at each visit, which leaves minerals for the furniture.
void ScriptedPlayer::trainCrew() {
  for (const InfoAdventureParty* party : manager().getListParty()) {
    for (const InfoAdventureMember* member : party->getListMemeber()) {
      if (!member->isOpen() || !upgradeLooks::canUpgrade(*member)) continue;
      touchAndWait("CREW");
      touch(numbered("TAB_", party->getIdx()));
      touch(numbered("MEMBER_", member->getIdx()));
      touch("LEVEL_UP");
      buyLevel(*member);
      return backTo(hall());
    }
  }
}

void ScriptedPlayer::buyLevel(const InfoAdventureLocalUpgradeBase& subject) {
  const int level = subject.getCurrentLv();
  touchAndWait("BUY_LEVEL");
  EXPECT_EQ(subject.getCurrentLv(), level + 1) << "A bright button of the guild buys nothing";
}
