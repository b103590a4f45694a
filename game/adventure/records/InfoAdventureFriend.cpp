/*
 * Packs a friend's user number and platform into one party number and back, and reads what his
 * party brings from the table row for his level. Nothing is cached, so a new level counts at once.
 */
#include "game/adventure/records/InfoAdventureFriend.h"

#include "game/adventure/AdventureManager.h"
#include "game/adventure/records/PictureGrade.h"
#include "game/core/CappedSum.h"

namespace {

// The last two digits of a party's number tell the platform.
constexpr int64_t partiesOfPlayer = 100;

}  // namespace

int InfoAdventureFriend::getPartyIdx() const {
  // User 1234 gives 123401 on "ios" and 123400 on any other platform. The 64-bit constant keeps
  // the product from overflowing an int.
  return cappedSum(_useridx * partiesOfPlayer, _platform == "ios" ? 1 : 0);
}

void InfoAdventureFriend::setUseridxFromPartyIdx(int partyIdx) {
  // Undoes getPartyIdx: 123401 leaves 1, so "ios", and 1234. Any remainder but 0 reads as "ios".
  _platform = partyIdx % partiesOfPlayer == 0 ? "aos" : "ios";
  _useridx = static_cast<int>(partyIdx / partiesOfPlayer);
}

int InfoAdventureFriend::getGrade() const {
  return pictureGrade(_level, AdventureManager::getInstance()->getMaxLevel(),
                      InfoAdventureMember::imageGrades);
}

double InfoAdventureFriend::getAbilityEffect(E_ADVENTURE_PROPERTY_TYPE type) const {
  const auto* row = AdventureManager::getInstance()->getInfoFriendAbilityFromLevel(_level);
  return row ? row->getAbilityEffect(type) : 0;
}

InfoAdventureFriendAbility::Effects InfoAdventureFriend::getListEffect() const {
  const auto* row = AdventureManager::getInstance()->getInfoFriendAbilityFromLevel(_level);
  return row ? row->getListEffect() : InfoAdventureFriendAbility::Effects();
}
