#pragma once

#include "base/Pixmap.h"
#include "monsters/Bestiary.h"

namespace hall {

using monsters::Words;

// The figure that the words name, on the lower edge of a picture of that size. It shrinks to fit.
Pixmap standing(const Words& words, int width, int height);
// The words of a cast's role, such as "wagon 2", and more after them.
Words role(const std::string& name, const Words& changes = {});

}  // namespace hall
