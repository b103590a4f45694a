/*
 * Runs the turns of the player and his work on the open mission. Each turn first clears the popups
 * that open by themselves, then reads the mission box, and only then buys, grows or waits. What he
 * has read stays in _errand: takeShortcut() fills it, and later turns compare it with the screen
 * to see whether the mission has changed or its level is reached. The loops stop at the first
 * failure of the test.
 */
#include "tests/support/scripted/ScriptedPlayer.h"

#include <algorithm>

#include "engine/nodes/NineSlice.h"
#include "engine/scroll/TableViewCell.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/costumes/PopupCostumeDefault.h"
#include "game/events/attendance/PopupAttendMini.h"
#include "game/events/attendance/PopupEventNewUserAttend.h"
#include "game/home/PopupSubFunction.h"
#include "game/prison/PopupPrison.h"
#include "game/raid/PopupRaidDefault.h"
#include "game/shell/UtilsScene.h"
#include "game/shell/ads/PopupAdsInterstitial.h"
#include "game/shop/E_SHOP.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/shop/offers/PopupPurchaseBanner.h"
#include "game/shop/timing/PopupTimingPackage.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/stage/overlays/SaveWarning.h"
#include "game/stage/revive/PopupRevive.h"
#include "game/story/PopupDialog.h"
#include "game/story/PopupStory.h"
#include "game/story/PopupStoryDownload.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/PopupReviewMarket.h"
#include "tests/support/Eyes.h"

using namespace eyes;

namespace {

constexpr const char* baphometJoins = "t_ui_raid_chuseok_msg_14";

// Null when there is no finger, or it points at something else.
const Node* rowWithFinger(const Node* finger) {
  return finger && listAround(finger) ? finger->ancestor<TableViewCell>() : nullptr;
}

}  // namespace

void ScriptedPlayer::playUntil(const std::function<bool()>& isReached, const std::string& what, int minutes) {
  // The limit is in seconds of _played, so 60 minutes end 3600 seconds after the call, however
  // long the test really runs. The goal is checked before each turn; if it is already met, no turn
  // is taken.
  for (const double end = _played + 60 * minutes; !isReached() && !HasFailure(); takeTurn()) {
    if (_played > end) ADD_FAILURE() << "He doesn't get to " << what << "; his mission: " << _errand.goal;
  }
}

void ScriptedPlayer::playFor(int minutes) {
  for (const double end = _played + 60 * minutes; _played < end && !HasFailure();) takeTurn();
}

// The order matters: popups cover the stage, so they go first, and one that is still open
// afterwards fails the test. Once the errand's row shows the wanted level, he buys nothing more
// for it and falls through to growing or waiting until the stage marks the mission as done.
void ScriptedPlayer::takeTurn() {
  answerInterruptions();
  if (const Node* popup = topPopup())
    FAIL() << "He hasn't asked for " << testing::PrintToString(textsOn(popup));
  if (lookAfterMission() || (!hasErrandsLevel() && (followFinger() || workOnMission()))) {
    _idleTurns = 0;
    return;
  }
  // He saves up for the mission for a while before he spends on anything else.
  constexpr int patience = 3;
  // Only progress on the mission resets the count, not growing. So he waits 2 and 4 seconds, tries
  // to grow in the third idle turn, waits 6 seconds if that fails, then 8, and from the fifth on
  // 10. He tries to grow again in every third turn.
  if (++_idleTurns % patience == 0 && grow()) return;
  pass(std::min(2.0f * static_cast<float>(_idleTurns), 10.0f));
}

// --- Popups, missions and the finger ------------------------------------------------------------

void ScriptedPlayer::answerInterruptions() {
  constexpr int mostPresses = 100;
  // Answers one popup per round and lets a frame pass, as closing one may bring up the next. It
  // ends when nothing here matches, which leaves any other popup to takeTurn(). The menu of deals
  // and the save warning are looked for only when no popup is open.
  for (int presses = 0; !HasFailure(); ++presses) {
    DelegatePopup* popup = topPopup();
    if (dynamic_cast<PopupStory*>(popup)) {
      press("STORY_NEXT");
    } else if (dynamic_cast<PopupDialog*>(popup)) {
      pressText("SKIP");
    } else if (dynamic_cast<PopupStoryDownload*>(popup)) {
      press(findText(ui::text("t_ui_yes")));
    } else if (dynamic_cast<PopupAdsInterstitial*>(popup)) {
      press("AD");
    } else if (dynamic_cast<PopupAdventureTutorial*>(popup)) {
      press("UNDERSTOOD");
    } else if (says(popup, ui::text(baphometJoins))) {
      pressText(ui::text("t_ui_confirm"));
    } else if (dynamic_cast<PopupReviewMarket*>(popup)) {
      pressText(ui::text("t_ui_review_market_msg_1"));
    } else if (dynamic_cast<PopupAttendMini*>(popup) || dynamic_cast<PopupEventNewUserAttend*>(popup)) {
      pressBack();
    } else if (dynamic_cast<PopupPurchaseFirst*>(popup) || dynamic_cast<PopupPurchaseGrowth*>(popup) ||
               dynamic_cast<PopupTimingPackage*>(popup) || dynamic_cast<PopupPurchaseBanner*>(popup)) {
      picture("offer after " + std::to_string(secondsPlayed()) + " s");
      pressBack();
    } else if (!popup && hasUnfoldedDeals() && !find(SaveWarning::nodeName)) {
      press("HOT_DEAL");
    } else if (Node* warning = popup ? nullptr : find(SaveWarning::nodeName)) {
      press(warning);
    } else {
      return;
    }
    // Also ends the loop: the failure makes HasFailure() true, so a popup that ignores its button
    // can't hang the test.
    EXPECT_LT(presses, mostPresses) << "A popup doesn't close";
    pass(frame);
  }
}

bool ScriptedPlayer::hasUnfoldedDeals() const {
  const Node* deals = find("HOT_DEAL");
  return deals && deals->parent()->find("UI_LAYOUT_HIDE");
}

// Judged by the file name of the box's picture, as a player would by its look. Call it only where
// the mission box exists.
bool ScriptedPlayer::isMissionDone() const {
  return find("SPECIAL_MISSION")->find<NineSlice>(1)->picture().ends_with("_success.png");
}

bool ScriptedPlayer::lookAfterMission() {
  // After the last mission the box is hidden.
  if (!find("SPECIAL_MISSION")->isShown()) return false;
  // An unfinished mission with a known title needs no look. A new title does, and so does the
  // first mission, because _errand starts out empty.
  if (!isMissionDone() && text("QUEST_TITLE") == _errand.goal) return false;
  touch("SPECIAL_MISSION");
  if (find("MISSION_CLAIM")) {
    touch("MISSION_CLAIM");
    waitUntil([] { return !PopupLoading::isShow(); }, "the mission's reward");
  }
  // Looked up again after the claim, since the popup may by then offer another mission. Without a
  // way to go there, it is just closed.
  find("MISSION_GO") ? takeShortcut() : touch("CLOSE");
  return true;
}

// Starts from an empty errand so that no tab, row or level of the last mission remains. The goal
// is read before the shortcut is pressed, which may lead away from the stage. Afterwards the
// goal's words or the open screen decide who takes over; only a shortcut that stays on the stage
// gets to findErrandsRow().
void ScriptedPlayer::takeShortcut() {
  _errand = {};
  _errand.goal = text("QUEST_TITLE");
  std::string digits = _errand.goal;
  // Without the commas "Lv. 1,200" is read as 1200.
  std::erase(digits, ',');
  _errand.level = numberAfter("Lv. ", digits);
  touch("MISSION_GO");
  if (_errand.goal.find("devil domain") != std::string::npos) return liveForMission();
  if (PopupPrison::isOpen()) return runForMission();
  if (UtilsScene::findChild<PopupRaidDefault>()) return fightDragons();
  if (UtilsScene::findChild<PopupSubFunction>()) return buyErrandsGood();
  if (_errand.goal.find("mailbox") != std::string::npos) return fetchMail();
  if (_errand.goal.find("attendance") != std::string::npos) return takeDailyGift();
  if (UtilsScene::findChild<PopupCostumeDefault>()) return buyErrandsCostume();
  if (UtilsScene::findChild<PopupRevive>()) {
    touch("CLOSE");
    return revive();
  }
  // The finger needs a second to get there.
  pass(1);
  if (const Node* row = rowWithFinger(find("FINGER")))
    EXPECT_TRUE(row->isShown() && isInView(row))
        << "The finger of \"" << _errand.goal << "\" is out of sight";
  findErrandsRow();
}

// It takes far more than one visit.
void ScriptedPlayer::liveForMission() {
  constexpr int minutes = 10;
  // Put back after the visit, whatever that leaves in _errand. Otherwise lookAfterMission() could
  // take the unfinished mission for a new one and follow its shortcut again.
  const std::string goal = _errand.goal;
  liveInDevilDomain(minutes);
  _errand.goal = goal;
}

// The missions name only hats. Where they name none, any will do.
void ScriptedPlayer::buyErrandsCostume() {
  // A goal with a number after "Own " only counts costumes, so the name stays empty and any
  // costume will do. Otherwise the whole goal is passed on to find the one it names.
  const std::string named = numberAfter("Own ", _errand.goal) > 0 ? "" : _errand.goal;
  touchAndWait("HEAD");
  while (!isMissionDone() && buyCostumeOnTab(named)) pass(3);
  backToStage();
}

// The missions name only the boots.
void ScriptedPlayer::buyErrandsGood() {
  touchAndWait(scrollToRow("BUY_" + std::to_string(static_cast<int>(E_SHOP::SPEED_BUFF))));
  answer("t_ui_yes");
  backToStage();
}

int ScriptedPlayer::errandsLevel() const {
  const Node* row = _errand.row.empty() ? nullptr : find(_errand.row);
  int level = 0;
  if (!row) return level;
  // The highest level among the row's texts counts: "LV.7" and "LV.10" give 10. It is 0 while the
  // row isn't on the screen.
  for (const std::string& text : textsOn(row)) level = std::max(level, numberAfter("LV.", text));
  return level;
}

bool ScriptedPlayer::hasErrandsLevel() const {
  return _errand.level > 0 && errandsLevel() >= _errand.level;
}

// False also when the row's button buys nothing, so that the turn goes on to workOnMission(). Only
// rows with a purchase are remembered.
bool ScriptedPlayer::followFinger() {
  const Node* row = rowWithFinger(find("FINGER"));
  if (!row || !row->isShown() || !buy(row->name())) return false;
  _rowsPointedAt.insert(row->name());
  return true;
}

bool ScriptedPlayer::workOnMission() {
  constexpr int mostByHand = 30;
  if (_errand.goal.find("permanent") != std::string::npos) return keepWeapon();
  if (_errand.tab == "EQUIP") return buyWeapons();
  if (_errand.row.empty() || !find(_errand.row)) return false;
  showTab(_errand.tab);
  // With the goal at 100 and the row at 40, 60 are missing, more than he buys one by one. If his
  // keys pay for 45, the choice is 0 and he tries points instead; if they pay for 60 or more, he
  // buys exactly 60. With 30 or fewer missing, or no calculator, he buys a single level per turn.
  const int missing = _errand.level - errandsLevel();
  // He doesn't put all his keys into one artifact unless that ends the mission.
  if (missing > mostByHand && findBelow(find(_errand.row), "CALCULATOR"))
    return raiseArtifact(_errand.row,
                         [missing](int affordable) { return affordable < missing ? 0 : missing; }) ||
           raiseArtifactForPoints(_errand.row, missing);
  return buy(_errand.row);
}
