/*
 * Sends a scripted player through the game's daily chores by touching nodes found by name or
 * caption, as a finger would. Most rounds start on the stage, open a popup, work until the
 * managers or the buttons on screen show nothing left, and end with backToStage. The helpers that
 * take products, claim rewards or buy on a tab expect their popup to be open and leave it open for
 * the caller. Loops stop once the test has failed, and those that wait for something to run out
 * also fail after mostClaims rounds.
 */
#include "game/core/TovUtils.h"
#include "game/costumes/CostumeManager.h"
#include "game/events/bingo/EventBingoManager.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonManager.h"
#include "game/shop/ui/PopupPurchase.h"
#include "game/social/friends/FriendManager.h"
#include "game/ui/Ui.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

// More than any list has to give; a button that pays for ever fails the test.
constexpr int mostClaims = 40;

}  // namespace

// A mission's shortcut has unfolded the menu already.
void ScriptedPlayer::openFromMenu(const std::string& entry) {
  pass(0.5f);
  // The entry may be absent or merely hidden, so both are asked, the first guarding the second
  // against null.
  if (!find(entry) || !find(entry)->isShown()) touch("MENU");
  touchAndWait(entry);
}

void ScriptedPlayer::openFromSideMenu(const std::string& caption) {
  // The caption is only the label, so its parent is what gets touched. A caption that isn't found
  // passes on a null node instead of being dereferenced here.
  const Node* label = findText(caption);
  touchAndWait(label ? label->parent() : nullptr);
}

// Until the jelly is his he saves for it, and after that for what the missions ask for: costumes, and now
// and then an artifact.
int ScriptedPlayer::spareCoins() const {
  // With 1000 coins, no jelly yet at a price of 300 and no artifact wanted, 1000 - 200 - 300
  // leaves 500 to spend; an artifact in the goal makes it 1000 - 450 - 300 = 250. The result can
  // be negative, which simply means that nothing is to spare.
  constexpr int forCostumes = 200, forArtifact = 450;
  const bool wantsArtifact = _errand.goal.find("Get the artifact") != std::string::npos;
  const PrisonManager* prison = PrisonManager::getInstance();
  return TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) -
         (wantsArtifact ? forArtifact : forCostumes) - (prison->isJelly() ? 0 : prison->getJellyPrice());
}

void ScriptedPlayer::takeDailyGift() {
  openFromMenu("t_ui_menu_attend");
  touchAndWait("STAMPS");
  backToStage();
}

void ScriptedPlayer::playBingo() {
  // A reference to the live manager, so every condition below sees what the last touch has
  // changed.
  const EventBingoManager& game = *EventBingoManager::getInstance();
  if (!game.isReddotCondition()) return;
  touchAndWait("EVENT_BINGO");
  const DelegatePopup* card = topPopup();
  for (int turn = 0; game.isReddotCondition() && !HasFailure(); ++turn) {
    // A failed ASSERT returns from the method at once, which is why the methods that use it return
    // void.
    ASSERT_LT(turn, mostClaims) << "The bingo's dot never goes";
    if (game.getBingoTicketCount() > 0) touchAndWait("BINGO_DRAW");
    // Lines and quests are touched on the card, so whatever the draw has opened must go first.
    backTo(card);
    for (const InfoBingoBlock* line : game.getListLineRewardBlock()) {
      if (game.isLineClaimable(line->getNum())) touchAndWait(numbered("BINGO_LINE_", line->getNum()));
    }
    // Only the quest for exactly the present number of full cards is looked at: with 3 cards full
    // that is BINGO_QUEST_3.
    if (const int cards = game.getBingoCompleteCount(); game.isQuestClaimable(cards))
      touchAndWait(numbered("BINGO_QUEST_", cards));
  }
  backToStage();
}

void ScriptedPlayer::fetchMail() {
  openFromMenu("t_ui_menu_present");
  touchAndWait("RECEIVE_ALL");
  backToStage();
}

void ScriptedPlayer::greetFriends(int wanted) {
  openFromMenu("t_ui_menu_friend");
  if (const int known = FriendManager::getInstance()->getFriendListAmount(); known < wanted) {
    touchAndWait("FRIEND_TAB_2");
    touchAndWait("RECOMMENDED");
    // Counts the requests made here and doesn't ask the manager again. With 2 friends known and 5
    // wanted it adds three at most, and fewer when ADD_0 runs out.
    for (int friends = known; friends < wanted && find("ADD_0"); ++friends) {
      touchAndWait("ADD_0");
      touchAndWait(findText(ui::text("t_ui_confirm")));
    }
    touchAndWait("FRIEND_TAB_1");
  }
  touchAndWait("POINTS_ALL");
  backToStage();
}

// --- The shop -----------------------------------------------------------------------------------

void ScriptedPlayer::takeFreeProducts() {
  touchAndWait("CASH");
  for (const int tab : {PopupPurchase::eventTab, PopupPurchase::specialTab, PopupPurchase::monthlyTab,
                        PopupPurchase::normalTab}) {
    touch(numbered("SHOP_TAB_", tab));
    takeProducts();
  }
  backToStage();
}

// The shop must be the top popup on entry, as that is what each purchase goes back to. The buttons
// are looked up anew every round, so no node is used after the touch that may have removed it.
void ScriptedPlayer::takeProducts() {
  const DelegatePopup* shop = topPopup();
  for (int taken = 0; !buttonsCalled("PRODUCT_").empty() && !HasFailure(); ++taken) {
    Node* card = buttonsCalled("PRODUCT_").front();
    // Stands before the touch, while the card is still there to give its name. Rounds 0 to 39 may
    // buy; a 41st product fails the test.
    ASSERT_LT(taken, mostClaims) << card->name() << " is never sold out";
    touchAndWait(card);
    // A subscription pays its day without a question.
    if (find("CONFIRM_PURCHASE")) touchAndWait("CONFIRM_PURCHASE");
    backTo(shop);
  }
}

// --- Missions and the pass ----------------------------------------------------------------------

void ScriptedPlayer::claimMissions() {
  touchAndWait("DAILY_MISSION");
  for (const char* tab : {"TAB_DAILY", "TAB_WEEKLY"}) {
    touchAndWait(tab);
    claimAll("CLAIM_");
    // The last missions lie below the edge.
    Input::roll(ui::middle(scene()), scene()->height());
    claimAll("CLAIM_");
  }
  backToStage();
}

void ScriptedPlayer::claimPassRewards() {
  touchAndWait("CASH3");
  claimAll("FREE");
  // BUY_PASS may be out of sight until PASS_SALE is touched, hence the second look below. If it is
  // still missing, nothing is bought and only the PUR rewards are claimed.
  if (!find("BUY_PASS")) touchAndWait("PASS_SALE");
  if (find("BUY_PASS")) {
    touchAndWait("BUY_PASS");
    touchAndWait(findText(ui::text("t_ui_confirm")));
  }
  claimAll("PUR");
  backToStage();
}

// Claims the first button whose name has this beginning, then looks again, until none is left.
// Three rewards take three claims and a fourth round that finds nothing. It doesn't scroll, so a
// caller with a long list has to roll it and call again.
void ScriptedPlayer::claimAll(const std::string& beginning) {
  for (int claims = 0; !HasFailure(); ++claims) {
    // The list may still be moving to the next reward, and a story may open meanwhile.
    pass(0.5f);
    answerInterruptions();
    const std::vector<Node*> buttons = buttonsCalled(beginning);
    if (buttons.empty()) return;
    // Checked after the empty case, so exactly mostClaims rewards still pass.
    ASSERT_LT(claims, mostClaims) << buttons.front()->name() << " can be claimed for ever";
    touchAndWait(buttons.front());
  }
}

// --- Costumes -----------------------------------------------------------------------------------

bool ScriptedPlayer::buyCostume(const std::string& tab) {
  touchAndWait("COSTUME");
  touchAndWait(tab);
  // The legend is tried only when no costume could be bought, so a visit makes one kind of
  // purchase at most.
  const bool hasBought = buyCostumeOnTab("") || raiseLegend(CostumeManager::partOf(tab));
  backToStage();
  return hasBought;
}

// True only if the level has really risen, read from the manager before and after the touches.
bool ScriptedPlayer::raiseLegend(E_COSTUME part) {
  const CostumeManager& costumes = *CostumeManager::getInstance();
  const int level = costumes.getLegendLevel(part);
  // The lower of the two limits counts: at level 5 with 5 enabled there is nothing to raise, even
  // if the maximum is higher.
  if (level >= std::min(costumes.getLegendEnableLevel(part), CostumeManager::maxLegendLevel)) return false;
  const Node* row = scrollToRow(numbered("COSTUME_", CostumeManager::legend));
  if (!row) return false;
  // At level 0 the way leads through the row's ACTION button, from level 1 on through INFO.
  touchAndWait(eyes::findBelow(row, level == 0 ? "ACTION" : "INFO"));
  touchAndWait("MAKE_LEGEND");
  return costumes.getLegendLevel(part) > level;
}

// The touch alone proves nothing, since he may be short of coins and be led elsewhere. Only a
// higher number of owned costumes counts as bought.
bool ScriptedPlayer::buyCostumeOnTab(const std::string& goal) {
  const int owned = CostumeManager::getInstance()->getExistCount();
  if (Node* button = scrollToButton("ACTION", ui::text("t_ui_buy"), goal)) {
    touchAndWait(button);
    // Without enough coins he is told where to get some.
    answer("t_ui_yes");
  }
  return CostumeManager::getInstance()->getExistCount() > owned;
}
