// Ability draws and the upgrades of crew and furniture. They are paid and saved on the device.

#include "engine/base/Random.h"
#include "engine/store/Store.h"
#include "game/adventure/AdventureManager.h"
#include "game/core/CappedSum.h"
#include "game/core/RefreshManager.h"
#include "game/core/SoundManager.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/ui/hud/PopupCurrencyDetail.h"

namespace {

// Codes handed to the callback next to those of guildUpgrade and drawTooDear. Any code other than
// succeeded reaches the callback with false as its first argument.
constexpr int notFound = 0, succeeded = 1;

// The callback may be empty, so callers that don't care about the outcome can pass none.
void answer(const AdventureManager::Done& done, int code) {
  if (done) done(code == succeeded, code);
}

}  // namespace

// --- Draws --------------------------------------------------------------------------------------

int AdventureManager::getDrawPrice(int partyIdx) const {
  // Held in 64 bits so that the multiplication below can't overflow an int. With the defaults, two
  // seals cost 100 + 2 * 100 = 300 gems.
  const int64_t ofSeal = getSettingInt("party_ability_cost_increase", 100);
  return cappedSum(getSettingInt("party_ability_cost", 100), getSealCount(partyIdx) * ofSeal);
}

// An unknown party counts as having no seals, so getDrawPrice falls back to the base price for it.
int AdventureManager::getSealCount(int partyIdx) const {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  return party ? party->getSealCount() : 0;
}

void AdventureManager::requestPartyAbilityDraw(const Done& done, int partyIdx) {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  // Checked before payForDraw, so no gems are spent on a party that doesn't exist or while there
  // are no grades to draw from.
  if (!party || _grades.empty()) return answer(done, notFound);
  if (party->getSealCount() >= party->getAbilityOpenCount()) return;
  if (!payForDraw(getDrawPrice(partyIdx))) return answer(done, drawTooDear);

  // The two lists run in parallel: seals[i] belongs to slots[i]. There must be at least as many
  // seals as slots, since the index isn't checked.
  const Vector<InfoAdventurePartyAbility*> slots = party->getListAblity();
  const std::vector<bool> seals = party->getListSeal();
  for (size_t i = 0; i < slots.size(); ++i) {
    // A sealed slot keeps its ability and grade. Slots that aren't open are passed over inside
    // drawPartyAbility.
    if (!seals[i]) drawPartyAbility(slots[i]);
  }
  saveAdventurePartyAbilityData();
  answer(done, succeeded);
}

// Takes the gems, or shows the currency popup and returns false with nothing changed. The caller
// must not draw after false.
bool AdventureManager::payForDraw(int price) {
  auto* money = UserInfoMoney::getInstance();
  if (money->getGem() < price) {
    if (auto* popup = PopupCurrencyDetail::create(E_ITEMS::GEM)) popup->show();
    return false;
  }
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The price goes in negated, as a change to the balance and not as the new balance.
  money->setGem(-price, true);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
  // A running total of gems spent on draws, stored at once so that it outlives the session.
  _gemsDrawn = cappedSum(_gemsDrawn, price);
  Store::setInteger(gemsDrawnKey, _gemsDrawn);
  return true;
}

// Draws the grade first and then picks evenly among the abilities that exist in it: with four
// choices each has a chance of one in four. Grade and ability are set together after the last
// check, so a slot never ends up with a new grade and its old ability.
void AdventureManager::drawPartyAbility(InfoAdventurePartyAbility* ability) const {
  if (!ability || !ability->isOpen()) return;
  const int grade = drawGrade(ability->getGrade());
  const Vector<InfoAdventurePartyAbilityOrigin*> choices = getListPartyAbilityOriginalFromGrade(grade);
  if (choices.empty()) return;
  ability->setGrade(grade);
  // The ability is remembered by its type, the same key that getPartyAbility searches for.
  ability->setIdx(choices[Random::between(0, static_cast<int>(choices.size()) - 1)]->getType());
}

// A weighted draw over running totals. Rates of 60, 30 and 10 give bounds of 60, 90 and 100; a lot
// of 75 is above 60 but not above 90, so it is grade 2. The parameter otherwise, the slot's
// present grade, is returned if no bound reaches the lot.
int AdventureManager::drawGrade(int otherwise) const {
  constexpr int grades = InfoAdventurePartyAbility::highestGrade;
  // One entry longer than the number of grades, so that a grade is its own index and bounds[0]
  // stays 0 as the start of the sum.
  int bounds[grades + 1] = {};
  for (int grade = 1; grade <= grades; ++grade)
    bounds[grade] = cappedSum(bounds[grade - 1], getPartyAbilityGradeRate(grade));
  const int lot = Random::between(1, bounds[grades]);
  for (int grade = 1; grade <= grades; ++grade) {
    if (lot <= bounds[grade]) return grade;
  }
  return otherwise;
}

// --- Upgrades -----------------------------------------------------------------------------------

void AdventureManager::requestPartyMemberUpgrade(const Done& done, int partyIdx, int memberIdx) {
  const InfoAdventureParty* party = getInfoParty(partyIdx);
  InfoAdventureMember* member = party ? party->getMember(memberIdx) : nullptr;
  if (!member) return answer(done, notFound);
  // The member decides whether it can be upgraded. Levels are saved just when it reports done; any
  // other code goes to the callback as it is.
  const int code = member->requestUpgrade();
  if (code == guildUpgrade::done) saveAdventurePartyMemberLv(partyIdx);
  answer(done, code);
}

void AdventureManager::requestFurnitureUpgrade(const Done& done, int furnitureIdx) {
  InfoAdventureFurniture* furniture = getInfoFurniture(furnitureIdx);
  if (!furniture) return answer(done, notFound);
  // Asks for the condition of the next level, not the present one: furniture at level 4 needs the
  // guild level listed for 5.
  const int guildLevel = furniture->getLevelupCondition(cappedSum(furniture->getCurrentLv(), 1));
  // A next level without a condition is refused with the same code as a guild that is too low,
  // before the furniture is asked to upgrade.
  if (guildLevel == InfoAdventureFurniture::noCondition || _level < guildLevel)
    return answer(done, guildUpgrade::guildTooLow);
  const int code = furniture->requestUpgrade();
  if (code == guildUpgrade::done) saveFurnitureData();
  answer(done, code);
}

// Calls on each party and each piece of furniture without testing here whether an upgrade is due;
// that is left to them.
void AdventureManager::checkLocalCompleteUpgrade() {
  for (InfoAdventureParty* party : _parties) party->checkLocalCompleteUpgrade();
  for (InfoAdventureFurniture* furniture : _furniture) furniture->completeUpgrade();
}
