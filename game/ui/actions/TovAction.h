#pragma once

class Node;

namespace TovAction {

enum class ACT_STYLE {
  GROW = 1,    // from nothing to its size
  BOUNCE = 2,  // the same, swinging around its size
};

// Opens a node that is on screen already.
void ActionPopup(Node* node, ACT_STYLE style);

}  // namespace TovAction
