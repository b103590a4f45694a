#pragma once

#include "engine/base/Vector.h"

class InfoItems;

// Shows for a moment what the player has received.
// TODO(ui): the toast.
class PopupToastItems {
 public:
  static void show(const Vector<InfoItems*>& /*items*/) {}
};
