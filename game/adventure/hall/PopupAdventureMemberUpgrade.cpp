/*
 * Supplies the shared level-up popup with one crew member, looked up again by party and member
 * index each time it is asked for.
 */
#include "game/adventure/hall/PopupAdventureMemberUpgrade.h"

#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"

bool PopupAdventureMemberUpgrade::init(int partyIdx, int memberIdx) {
  _partyIdx = partyIdx;
  _memberIdx = memberIdx;
  // The indices are stored first, because initUi() draws at once and reaches the record through
  // them.
  return initUi("t_ui_advt_crew_title_1");
}

const InfoAdventureMember* PopupAdventureMemberUpgrade::record() const {
  const InfoAdventureParty* party = AdventureManager::getInstance()->getInfoParty(_partyIdx);
  return party ? party->getMember(_memberIdx) : nullptr;
}

void PopupAdventureMemberUpgrade::requestUpgrade(const Done& done) {
  AdventureManager::getInstance()->requestPartyMemberUpgrade(done, _partyIdx, _memberIdx);
}

PopupAdventureUpgradeComplete* PopupAdventureMemberUpgrade::createResult() const {
  return PopupAdventureUpgradeComplete::create(record());
}
