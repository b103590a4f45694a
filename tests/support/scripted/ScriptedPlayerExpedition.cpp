/*
 * Plays the expedition: pets go out, with a friend's pet if there is one, the kraken is called for
 * them, and the cat is fed and taught. visitExpedition sets the order, since a finished mission
 * must be collected before new pets can leave. Drawing from the friends' board is a visit of its
 * own. The manager is asked again after many of the touches, as its answers tell whether they
 * worked.
 */
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/InfoExpeditionMission.h"
#include "game/expedition/cat/E_EXPEDITION_CAT_SKILL.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/expedition/cat/InfoExpedCatSkill.h"
#include "game/growth/dungeons/CellDungeon.h"
#include "game/player/Pets.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/social/friends/FriendManager.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

using namespace eyes;

namespace {

ExpeditionManager& manager() {
  return *ExpeditionManager::getInstance();
}

// 0 when all his pets have been out today.
E_PET restedPet() {
  // Pets he doesn't own are passed over too, so a 0 can also mean that the rested ones aren't his.
  // visitExpedition rules the 0 out before sendPets uses the number for a button's name.
  for (E_PET pet = pet::firstNormal; pet <= pet::lastNormal; ++pet) {
    if (UserInfo::getInstance()->getPet(E_PLACE::NORMAL, pet) && !manager().isMissionPetUse(pet)) return pet;
  }
  return 0;
}

bool canDraw() {
  return TovUtils::toInt(UserInfoMoney::getInstance()->getFriendship()) >= expedition::drawPrice;
}

}  // namespace

void ScriptedPlayer::visitExpedition() {
  // The mole, who knows the way, lives in the mine.
  if (!UserInfo::getInstance()->getPet(E_PLACE::NORMAL, pet::mole)) {
    openFromSideMenu("Mine");
    backToStage();
  }
  enterDungeon(E_DUNGEON::EXPEDITION);
  const DelegatePopup* map = topPopup();
  if (find("COLLECT")) touchAndWait("COLLECT");
  if (!manager().getMissionMy() && manager().getMissionLifeNow() > 0 && restedPet() != 0) sendPets();
  // The kraken brings the pets home at once, so he calls it when they have just left.
  callKraken();
  backTo(map);
  lookAfterCat();
  backToStage();
}

void ScriptedPlayer::sendPets() {
  touchAndWait("COMPASS");
  // The pets' panel slides in.
  pass(1);
  touch("OWN_PET");
  touch(numbered("PICK_PET_", restedPet()));
  touchAndWait("FRIEND_PET");
  const std::vector<Node*> friends = buttonsCalled("PICK_FRIEND_");
  // A touch beside the list closes it.
  touchAndWait(friends.empty() ? find("COMPASS") : friends.back());
  touchAndWait("START");
  if (HasFailure()) return;
  const InfoExpeditionMission* mission = manager().getMissionMy();
  ASSERT_TRUE(mission && mission->isRunning()) << "His pets don't leave";
  // A friend index of 0 means that no friend's pet went along. The check holds both ways: a friend
  // with nobody to pick is as wrong as none when there was one.
  EXPECT_EQ(mission->getFriendIdx() != 0, !friends.empty());
}

void ScriptedPlayer::callKraken() {
  constexpr float secondsOfSwoop = 1.5f;
  const DelegatePopup* map = topPopup();
  touchAndWait("KRAKEN_TICKET");
  ASSERT_NE(topPopup(), map) << "The crackers don't open";
  // The popup closes with each purchase.
  if (const std::vector<Node*> offers = buttonsCalled("PRODUCT_"); !offers.empty()) {
    touchAndWait(offers.front());
    touchAndWait("CONFIRM_PURCHASE");
    backTo(map);
    touchAndWait("KRAKEN_TICKET");
  }
  if (!buttonsCalled("USE").empty()) touchAndWait("USE");
  pass(secondsOfSwoop);
  backTo(map);
  if (const InfoExpeditionMission* mission = manager().getMissionMy(); mission && !mission->hasStarted())
    touchAndWait("START");
}

// --- The cat ------------------------------------------------------------------------------------

void ScriptedPlayer::lookAfterCat() {
  const InfoExpedCat& cat = *manager().getCatInfo();
  touchAndWait("CAT");
  // The amount still wanted is read off the screen, while the manager's cans prove each meal; a
  // meal that takes none would otherwise repeat without end.
  while (numberAfter("", text("FOOD_AMOUNT")) > 0 && !HasFailure()) {
    const int cans = manager().getCatFood();
    touchAndWait("CAT_FOOD");
    EXPECT_LT(manager().getCatFood(), cans) << "The cat doesn't eat";
    // The field isn't expected after each meal. When it is there, it is filled and confirmed
    // before the next one.
    if (!find("FIELD")) continue;
    touch("FIELD");
    type("Mog");
    touchAndWait("CHANGE");
  }
  if (cat.getExplorationCount() > 0) touchAndWait("REWARD");
  if (cat.isFound()) teachCat();
}

// A level of each skill that he can spare the price of.
void ScriptedPlayer::teachCat() {
  using Skill = E_EXPEDITION_CAT_SKILL;
  for (const Skill skill : {Skill::TIME, Skill::DOUBLE_REWARD, Skill::EXPAND}) {
    const InfoExpedCatSkill* next = manager().getNextCatSkill(skill);
    if (!next) continue;
    const bool costsCoins = next->getItemIdx() == static_cast<int>(E_ITEMS::COSTUME_COIN);
    const int crystals = TovUtils::toInt(UserInfoMoney::getInstance()->getMaterial());
    // With 250 crystals a level for 300 is passed over, but the other skills are still looked at.
    if (next->getCostCount() > (costsCoins ? spareCoins() : crystals)) continue;
    // The skills' buttons share one name, so the tag picks the right one. The search stops at the
    // touch, after which the other buttons in the list may be gone.
    for (Node* button : buttonsCalled("SKILL_UP")) {
      if (button->tag() != static_cast<int>(skill)) continue;
      touchAndWait(button);
      break;
    }
    EXPECT_NE(manager().getNextCatSkill(skill), next) << "The cat doesn't learn";
  }
}

// --- The draw board -----------------------------------------------------------------------------

void ScriptedPlayer::drawFromBoard() {
  openFromMenu("t_ui_menu_friend");
  touchAndWait("DRAW");
  // Column by column, which earns the boxes soonest.
  for (int column = 0; column < expedition::drawColumns; ++column) {
    // With 5 columns, column 1 would take slots 1, 6, 11 and so on. The friendship points are
    // checked before each slot.
    for (int slot = column; slot < expedition::drawSlots && canDraw(); slot += expedition::drawColumns) {
      if (find(numbered("SLOT_", slot))) touchAndWait(numbered("SLOT_", slot));
    }
  }
  claimAll("BONUS_");
  backToStage();
}
