#pragma once

#include <string>

#include "base/Pixmap.h"

namespace offers {

// A panorama in the rows that all places share. The name is the number of a place in the tower, "feast",
// "prison", "hell", or one of the views that only the offers have. Throws for any other.
const Pixmap& view(const std::string& name);

}  // namespace offers
