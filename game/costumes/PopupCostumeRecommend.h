#pragma once

#include <functional>

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

// Offers a costume for a free day.
// TODO(costumes): the popup; until then there is none to show.
class PopupCostumeRecommend : public DelegatePopup {
 public:
  static PopupCostumeRecommend* create(E_COSTUME /*part*/, E_COSTUME_IDX /*costume*/) { return nullptr; }

  void setCallbackYes(std::function<void(E_COSTUME, E_COSTUME_IDX)> /*callback*/) {}
};
