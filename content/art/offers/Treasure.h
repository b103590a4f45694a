#pragma once

#include <string>
#include <vector>

#include "base/Pixmap.h"

// What the offers pile up. All come with their outline.
namespace offers {

// A mound of "gem", "coin", "token", "pearl" or "nugget" in those colours, which reaches that far to either
// side.
Pixmap heap(const std::string& kind, const std::vector<Ink>& colours, int half, int height);
Pixmap closedChest(Ink wood, int half);
// The contents rise out of it, before its lid.
Pixmap openChest(Ink wood, int half, const Pixmap& contents);

}  // namespace offers
