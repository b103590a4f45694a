#pragma once

#include "engine/base/Ref.h"
#include "game/adventure/E_ADVENTURE_PROPERTY_TYPE.h"

// How one property acts.
class InfoAdventurePropertyType : public Ref {
 public:
  static InfoAdventurePropertyType* create() { return make<InfoAdventurePropertyType>(); }
  bool init() { return true; }

  int getIdx() const { return _type; }
  void setIdx(int idx) { _type = idx; }
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  // Whether crew and abilities give it to their own party alone.
  bool isPartyOption() const { return _isPartyOption; }
  void setIsPartyOption(bool isOption) { _isPartyOption = isOption; }
  // Whether it raises what a run pays.
  bool isRewardOption() const { return _isRewardOption; }
  void setIsRewardOption(bool isOption) { _isRewardOption = isOption; }

 private:
  E_ADVENTURE_PROPERTY_TYPE _type = guildProperty::none;
  bool _isPartyOption = false;
  bool _isRewardOption = false;
};
