#pragma once

#include <map>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/missions/InfoBadge.h"
#include "game/missions/InfoBadgeHave.h"

enum class E_BADGE_BUFF { ATTACK = 1 };

// Badges that the server awards.
// TODO(missions): the badges, the worn ones and the server requests.
class BadgeManager : public TovSingleton<BadgeManager> {
 public:
  // What the owned badges of a kind add, as a fraction; badge 0 asks for all.
  float getBadgeBuffCount(E_BADGE_BUFF kind, int badge) const {
    return kind == E_BADGE_BUFF::ATTACK && badge == 0 ? attackBuff : 0;
  }

  // Null for a number that the catalogue lacks.
  InfoBadge* getBadge(int badge) const {
    const auto found = badges.find(badge);
    return found == badges.end() ? nullptr : found->second.get();
  }

  // The worn ones in the order of their slots, without the empty slots.
  const Vector<InfoBadgeHave*>& getListSelect() const { return worn; }

  std::map<int, RefPtr<InfoBadge>> badges;
  Vector<InfoBadgeHave*> worn;
  // One more badge in the player's collection.
  void setRewardBadge(int badge) { ownedBadges.push_back(badge); }

  float attackBuff = 0;
  std::vector<int> ownedBadges;
};
