/*
 * Finds a node's label by its dynamic type; null gives null.
 */
#include "game/ui/LabelOf.h"

#include "engine/widgets/TextView.h"

Label* labelOf(Node* node) {
  auto* widget = dynamic_cast<TextView*>(node);
  return widget ? widget->label() : dynamic_cast<Label*>(node);
}
