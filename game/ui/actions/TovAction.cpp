/*
 * Shrinks the node to nothing at once and scales it up to 1, whatever scale it had before; the
 * bounce takes 0.15 s in all.
 */
#include "game/ui/actions/TovAction.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Node.h"

void TovAction::ActionPopup(Node* node, ACT_STYLE style) {
  if (style == ACT_STYLE::GROW) {
    node->setScale(0);
    node->run(action::scaleTo(0.1f, 1));
  } else if (style == ACT_STYLE::BOUNCE) {
    node->setScale(0);
    node->run(action::sequence(action::scaleTo(0.03f, 1.2f), action::scaleTo(0.05f, 0.85f),
                               action::scaleTo(0.07f, 1)));
  }
}
