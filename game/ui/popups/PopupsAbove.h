#pragma once

#include "game/shell/UtilsScene.h"

class Node;

// Brings an open popup to the front: closes those that lie over it.
void hidePopupsAbove(const Node& popup);

// Does so with the popup of a class, which would open over itself otherwise. Null when none is open.
template <class Popup>
Popup* returnToPopup() {
  auto* open = UtilsScene::findChild<Popup>();
  if (open) hidePopupsAbove(*open);
  return open;
}
