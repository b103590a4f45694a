#pragma once

#include <functional>

#include "game/core/DelegateRefresh.h"
#include "game/ui/TovMenu.h"

// The row of buttons below the gate: the way to the other prison, and the side popups of this one. Its
// position is the middle of the row.
class PrisonSubMenu : public TovNode::TovMenu, public DelegateRefresh {
 public:
  enum class Entry { TYPE_DEFAULT, TYPE_FIRE, BAFOMETZ, BEELZEBUB, JELLY, TICKET };

  static PrisonSubMenu* create(const std::function<void(Entry)>& onClick) {
    return make<PrisonSubMenu>(onClick);
  }
  bool init(const std::function<void(Entry)>& onClick);

  // Whether the player has ever come far enough in a day.
  static bool isHellOpen();

  // Shows the buttons of the open prison as the manager has it now.
  void redraw();
  // Gifts and the popups over the lobby bring tickets.
  void refresh(E_REFRESH topic, const ValueMap& values) override;

 private:
  int _shownTickets = 0;
};
