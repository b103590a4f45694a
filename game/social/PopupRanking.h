#pragma once

#include "game/social/E_RANK_LOCAL_TYPE.h"
#include "game/ui/popups/DelegatePopup.h"

// The ranks of all players.
// TODO(social): the popup; until then there is none to show.
class PopupRanking : public DelegatePopup {
 public:
  static PopupRanking* create(E_RANK_LOCAL_TYPE /*kind*/) { return nullptr; }
};
