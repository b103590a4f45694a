#pragma once

#include "Description.h"
#include "Drawing.h"
#include "base/Pixmap.h"

// Whether a painter of content/art/ makes the picture: its words begin with "paint" and the painter's name.
bool isPainted(const Picture& picture);
// The version stands for all of content/art/, so that the picture is painted again after any change there.
Drawing paintedDrawing(const Picture& picture, const std::string& artVersion);

// The same pixels, ready to be placed or saved.
Canvas canvasOf(const Pixmap& painted);
