#pragma once

#include <string>

#include "engine/base/Vector.h"
#include "game/adventure/InfoAdventureParty.h"
#include "game/core/TovSingleton.h"

class InfoSetting;

// The adventure guild and its parties.
// TODO(adventure): the guild; its parties keep the damage up to date.
class AdventureManager : public TovSingleton<AdventureManager> {
 public:
  // What the party adds to the damage, in percent.
  double getPartyAbilityDamage() const { return partyAbilityDamage; }

  const Vector<InfoAdventureParty*>& getListParty() const { return parties; }
  // Whether a party has come back.
  bool isAdventureComplete() const { return false; }
  // The row of the guild's settings; null when there is none.
  const InfoSetting* getSetting(const std::string& /*key*/) const { return nullptr; }

  int getTicket() const { return _ticket; }
  void setTicket(int count) { _ticket = count; }

  // The guild is open from this step of its tutorial on.
  static constexpr int tutorialDone = 7;
  int getTutorialStep() const { return _tutorialStep; }
  void setTutorialStep(int step) { _tutorialStep = step; }
  // Whether the tutorial's popup is on screen.
  bool isAdventurePopupShow() const { return _popupShown; }
  void setAdventurePopupShow(bool shown) { _popupShown = shown; }

  double partyAbilityDamage = 0;
  Vector<InfoAdventureParty*> parties;

 private:
  int _ticket = 0;
  int _tutorialStep = 0;
  bool _popupShown = false;
};
