#pragma once

#include <string>

#include "engine/nodes/Node.h"

// The node of that name in a row, or null; all rows name their buttons alike.
inline Node* partOf(Node* node, const std::string& name) {
  if (node->name() == name) return node;
  for (Node* child : node->children()) {
    if (Node* found = partOf(child, name)) return found;
  }
  return nullptr;
}
