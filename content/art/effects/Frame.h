#pragma once

#include "base/Painter.h"
#include "effects/Blaze.h"

namespace effects {

// The frame that is asked for, from 0: the last list of an effect's line counts them.
inline int frameOf(const Order& order) {
  return order.number(order.values.size() - 1) - 1;
}

// An empty picture for the order, with pixels of that size.
inline Blaze blazeFor(const Order& order, int pixel = 4) {
  return Blaze(order.width / pixel, order.height / pixel);
}

}  // namespace effects
