#pragma once

#include <cstdint>

#include "engine/base/Ref.h"
#include "game/missions/badges/InfoBadge.h"

// One award of a badge; a player can win the same badge many times.
class InfoBadgeHave : public Ref {
 public:
  // From an element of the server's "_badge_list".
  static InfoBadgeHave* create(const Json& entry) { return make<InfoBadgeHave>(entry); }
  bool init(const Json& entry);
  // One that the device has granted before the server lists it.
  static InfoBadgeHave* create(int idx, int badge) { return make<InfoBadgeHave>(idx, badge); }
  bool init(int idx, int badge);

  // The number of the award, by which a slot names it.
  int getIdx() const { return _idx; }
  // The badge's number in the catalogue.
  int getIdxBadge() const { return _badge; }
  int getIdxSeason() const { return _season; }
  // When it was won, in seconds since the epoch.
  int64_t getCreated() const { return _created; }

  // A badge that the catalogue lacks raises nothing.
  E_BADGE_BUFF getBuffType() const;
  float getBuffCount() const;

 private:
  int _idx = 0;
  int _badge = 0;
  int _season = 0;
  int64_t _created = 0;
};
