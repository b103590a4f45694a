/*
 * Plays one visit to the spirits: summon with what he can afford, then put the copies, stones and
 * coins gained into the spirits. Summoning comes first so that its copies can be used in the same
 * visit. Both halves expect the spirit list on top and go back to it. What to touch is decided
 * from the managers' present state, and several loops check that a touch had its effect, so a
 * button that does nothing ends them with a failure.
 */
#include "game/raid/NewRaidManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritSettings.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/summon/MileagePanels.h"
#include "game/spirits/summon/SummonButtons.h"
#include "game/ui/popups/PopupLoadingSequentialUpgrade.h"
#include "tests/support/Eyes.h"
#include "tests/support/scripted/ScriptedPlayer.h"

namespace {

// Const, so this code can only read the game's state; changes have to go through touches.
const WeaponSpiritManager& manager() {
  return *WeaponSpiritManager::getInstance();
}

// The button for which he has tickets or dragon balls; null when there is none.
const char* affordableSummon() {
  // Single tickets go first. Without them, either enough dragon balls for the shown price or one
  // ticket for eleven is enough for SUMMON_11.
  if (manager().getSummonTicket_1() > 0) return "SUMMON_1";
  const bool hasBalls = NewRaidManager::getInstance()->getDragonBall() >= summoning::shownPrice(11);
  return hasBalls || manager().getSummonTicket_11() > 0 ? "SUMMON_11" : nullptr;
}

// He keeps the stones for the next contract.
bool canSmelt(const InfoWeaponSpirit& spirit) {
  // If the next contract costs 50 stones and this smelting 10, he needs 60. After the last
  // contract nothing is kept back. A missing maximum counts as 0, which rules out smelting
  // altogether.
  const int step = spirit.getCurrentSmelting(), nextContract = manager().getContractLv() + 1;
  const int kept =
      nextContract <= spirits::contractCount() ? spirits::contractCost(nextContract).value_or(0) : 0;
  return spirit.isHas() && step < spirits::setting("spirit_smelting_max_lv").value_or(0) &&
         spirit.getCurrentCount() >= manager().getSmeltingSpiritCost(step) &&
         manager().getSpiritStonCount() >= spirit.getSmeltingCost() + kept;
}

}  // namespace

void ScriptedPlayer::visitSpirits() {
  showTab("EQUIP");
  touchAndWait("SPIRIT");
  summonSpirits();
  strengthenSpirits();
  backToStage();
}

void ScriptedPlayer::summonSpirits() {
  const DelegatePopup* list = topPopup();
  touch("SPIRIT_SHOP");
  const DelegatePopup* shop = topPopup();
  // Asked again after each summon, as tickets and balls are used up. If the mileage doesn't grow,
  // the EXPECT fails and HasFailure ends the loop, yet the way back to the list is still taken.
  while (affordableSummon() && !HasFailure()) {
    const int before = manager().getTotalMileage();
    touchAndWait(affordableSummon());
    EXPECT_GT(manager().getTotalMileage(), before) << "He can't summon";
    backTo(shop);
  }
  while (mileage::isRewardReady() && !HasFailure()) touchAndWait("MILEAGE_REWARD");
  backTo(list);
}

// Copies go into smelting and ranks, stones into contracts, and a few spare coins into the best one, which
// he wears.
void ScriptedPlayer::strengthenSpirits() {
  constexpr int mostSeconds = 30, levelsAVisit = 3;
  const DelegatePopup* list = topPopup();
  smeltSpirits();
  if (!buttonsCalled("RANK_UP_ALL").empty()) touchAndWait("RANK_UP_ALL");
  answer("t_ui_confirm");
  // The ranking runs on by itself behind a loading popup, and CONTRACTS can be touched only after
  // it. After 30 rounds the wait counts as a failure.
  for (int seconds = 0; PopupLoadingSequentialUpgrade::isShow(); ++seconds) {
    ASSERT_LT(seconds, mostSeconds) << "Ranking up all doesn't end";
    pass(1);
  }
  touchAndWait("CONTRACTS");
  // Signs the first contract that is possible and stops there, so a visit signs one at most. The
  // number comes from the button's name, 7 from CONTRACT_7.
  for (const Node* button : buttonsCalled("CONTRACT_")) {
    if (!manager().isContractPossible(eyes::numberAfter("_", button->name()))) continue;
    touchAndWait(std::string(button->name()));
    break;
  }
  backTo(list);

  // The last owned spirit in the list wins: with entries 0, 3 and 5 owned it is 5. Without any,
  // the list is already on top and nothing needs closing.
  const InfoWeaponSpirit* best = nullptr;
  for (const InfoWeaponSpirit* spirit : manager().getListWeaponSpirit()) {
    if (spirit->isHas()) best = spirit;
  }
  if (!best) return;
  touchAndWait(scrollToRow(numbered("SPIRIT_", best->getIdx())));
  if (!best->isWear()) touchAndWait("WEAR");
  touchAndWait("SPIRIT_TAB_2");
  // Cost and spare coins are read anew before each level, because each level changes them. Without
  // an UPGRADE button the round passes with no touch.
  for (int levels = 0; levels < levelsAVisit && spareCoins() >= best->getLvUpCost(); ++levels) {
    if (!buttonsCalled("UPGRADE").empty()) touchAndWait(buttonsCalled("UPGRADE").front());
  }
  backTo(list);
}

// The rarest first, since they gain most.
void ScriptedPlayer::smeltSpirits() {
  const DelegatePopup* list = topPopup();
  const auto spirits = manager().getListWeaponSpirit();
  // Counts an unsigned index down without wrapping: three spirits give 2, 1, 0, and an empty list
  // ends at once.
  for (size_t i = spirits.size(); i-- > 0 && !HasFailure();) {
    const InfoWeaponSpirit& spirit = *spirits[i];
    if (!canSmelt(spirit)) continue;
    touchAndWait(scrollToRow(numbered("SPIRIT_", spirit.getIdx())));
    touchAndWait("SPIRIT_TAB_3");
    // Every step uses up copies and stones, so the check is repeated. The step must grow by
    // exactly one, otherwise the failure ends both loops.
    while (canSmelt(spirit) && !HasFailure()) {
      const int step = spirit.getCurrentSmelting();
      touchAndWait("UPGRADE");
      EXPECT_EQ(spirit.getCurrentSmelting(), step + 1) << "Spirit " << spirit.getIdx() << " isn't smelted";
    }
    backTo(list);
  }
}
