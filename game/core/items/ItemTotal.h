#pragma once

#include "engine/base/Vector.h"
#include "game/core/items/InfoItems.h"

// What many rewards come to: one entry for each kind of item, in the order in which the kinds first came.
class ItemTotal {
 public:
  // Null adds nothing.
  void add(const InfoItems* item);
  void add(const Vector<InfoItems*>& items);
  const Vector<InfoItems*>& items() const { return _items; }

 private:
  Vector<InfoItems*> _items;
};
