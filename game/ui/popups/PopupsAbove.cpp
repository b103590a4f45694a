/*
 * Walks a copy of the siblings from the last one down to the popup, which needs a parent, and
 * hides each DelegatePopup it passes.
 */
#include "game/ui/popups/PopupsAbove.h"

#include "game/ui/popups/DelegatePopup.h"

void hidePopupsAbove(const Node& popup) {
  const Vector<Node*> nodes = popup.parent()->children();
  for (size_t i = nodes.size() - 1; nodes[i] != &popup; --i) {
    if (auto* above = dynamic_cast<DelegatePopup*>(nodes[i])) above->hide();
  }
}
