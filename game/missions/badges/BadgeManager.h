#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/missions/badges/InfoBadge.h"
#include "game/missions/badges/InfoBadgeHave.h"

class ServerReply;

// The badges that the server has awarded. All of them add to the hero's damage; the five that he wears are
// what other players see. The device saves nothing of this.
class BadgeManager : public TovSingleton<BadgeManager> {
 public:
  using Done = std::function<void(bool succeeded)>;
  static constexpr size_t slotCount = 5;

  bool init() override;
  // Reads the catalogue anew, after a change of the tables.
  void setLoad();

  // Null for a number that the catalogue lacks.
  InfoBadge* getBadge(int badge) const;
  // The names of the groups in which badges are shown.
  std::vector<std::string> getListGroup() const;
  // The badges of a group that the player has, each once and in their order.
  Vector<InfoBadge*> getListFromGroup(const std::string& group) const;

  // The player's awards: all, those of one badge, and the one with that number or null.
  const Vector<InfoBadgeHave*>& getListHave() const { return _owned; }
  Vector<InfoBadgeHave*> getListHaveFromBadgeIdx(int badge) const;
  InfoBadgeHave* getBadgeHave(int idx) const;
  // The worn ones in the order of their slots, without the empty slots.
  Vector<InfoBadgeHave*> getListSelect() const;
  // What the awards of a kind add, as a fraction; badge 0 asks for all.
  float getBadgeBuffCount(E_BADGE_BUFF kind, int badge) const;

  // Lets a new award count at once; the server's next list takes its place.
  void setRewardBadge(int badge);

  // Fetches the awards and the slots.
  void requestInfo(Done done);
  // Wears the awards with these five numbers; 0 leaves a slot empty.
  void requestUpdate(const std::vector<int>& slots, Done done);

 private:
  void responseInfo(const ServerReply& reply);
  void responseUpdate(const ServerReply& reply);
  void applySlots(const ServerReply& reply);

  Vector<InfoBadge*> _catalogue;
  Vector<InfoBadgeHave*> _owned;
  std::array<int, slotCount> _slots{};
  StoredCallback<bool> _infoDone;
  StoredCallback<bool> _updateDone;
};
