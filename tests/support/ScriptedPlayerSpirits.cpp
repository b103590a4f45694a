/*
 * Spends the player's dragon balls on summons of eleven, collects the mileage rewards and has him
 * wear the last spirit in the list that he owns. The managers are only read, to decide which
 * button to press next.
 */
#include "game/raid/NewRaidManager.h"
#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/WeaponSpiritManager.h"
#include "game/spirits/summon/MileagePanels.h"
#include "game/spirits/summon/SummonButtons.h"
#include "tests/support/ScriptedPlayer.h"

void ScriptedPlayer::visitSpirits() {
  const WeaponSpiritManager& spirits = *WeaponSpiritManager::getInstance();
  showTab("EQUIP");
  touchAndWait("SPIRIT");
  const DelegatePopup* list = topPopup();
  touch("SPIRIT_SHOP");
  const DelegatePopup* shop = topPopup();
  while (NewRaidManager::getInstance()->getDragonBall() >= summoning::shownPrice(11) && !HasFailure()) {
    // The mileage has to grow with each summon. If it doesn't, the failure also ends the loop,
    // which might otherwise go on for ever.
    const int before = spirits.getTotalMileage();
    touchAndWait("SUMMON_11");
    EXPECT_GT(spirits.getTotalMileage(), before) << "He can't summon";
    backTo(shop);
  }
  while (mileage::isRewardReady() && !HasFailure()) touchAndWait("MILEAGE_REWARD");
  backTo(list);

  // A later owned spirit replaces an earlier one, so the choice rests on the order of the list.
  const InfoWeaponSpirit* best = nullptr;
  for (const InfoWeaponSpirit* spirit : spirits.getListWeaponSpirit()) {
    if (spirit->isHas()) best = spirit;
  }
  if (best && !best->isWear()) {
    touch(scrollToRow("SPIRIT_" + std::to_string(best->getIdx())));
    touchAndWait("WEAR");
  }
  backToStage();
}
