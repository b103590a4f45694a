#pragma once

#include "engine/base/Color.h"
#include "game/adventure/records/InfoAdventureMember.h"
#include "game/adventure/records/InfoAdventurePartyAbilityOrigin.h"

// The ability slot of one crew member in a preset.
class InfoAdventurePartyAbility : public Ref {
 public:
  static constexpr int highestGrade = 5;

  static InfoAdventurePartyAbility* create() { return make<InfoAdventurePartyAbility>(); }
  bool init() { return true; }

  // The ability is known by its property. An empty slot has 0 for it and for the grade.
  int getIdx() const { return _type; }
  void setIdx(int idx) { _type = idx; }
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  int getGrade() const { return _grade; }
  void setGrade(int grade) { _grade = grade; }
  // The colour of the grade; grey without one.
  Rgb getColor() const;

  InfoAdventureMember* getMember() const { return _member; }
  void setMember(InfoAdventureMember* member) { _member = member; }
  // A slot opens when its member joins.
  bool isOpen() const { return _member && _member->isOpen(); }

  // What the tables don't have is null, and gives 0.
  InfoAdventurePartyAbilityOrigin* getInfoOrigin() const;
  InfoAdventurePartyAbilityEffect* getInfoEffect() const;
  double getEffect(int partyLevel) const;
  bool isPartyOption() const;
  bool isRewardOption() const;

 private:
  E_ADVENTURE_PROPERTY_TYPE _type = guildProperty::none;
  int _grade = 0;
  RefPtr<InfoAdventureMember> _member;
};
