/*
 * Runs a function now and on a timer, whose fixed name allows one per node.
 */
#include "game/ui/Refresher.h"

#include "engine/nodes/Node.h"

void addRefresher(Node* node, float secondsBetween, std::function<void()> refresh) {
  node->stopTimer("refresher");
  node->startTimer(
      "refresher", [refresh](float) { refresh(); }, secondsBetween);
  refresh();
}
