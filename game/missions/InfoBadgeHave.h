#pragma once

#include "engine/base/Ref.h"

// A badge that the player owns.
// TODO(missions): when it was won, and the slot where it is worn.
class InfoBadgeHave : public Ref {
 public:
  static InfoBadgeHave* create(int badge) { return make<InfoBadgeHave>(badge); }
  bool init(int badge) {
    _badge = badge;
    return true;
  }

  // Its number in the catalogue.
  int getIdxBadge() const { return _badge; }

 private:
  int _badge = 0;
};
