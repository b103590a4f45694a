#pragma once

#include "Description.h"
#include "Drawing.h"
#include "base/Pixmap.h"

// Whether a painter of content/art/ makes the picture: its words begin with "paint" and the painter's name.
bool isPainted(const Picture& picture);
// Whether the word, such as "@coin", names an icon of content/art/icons, and whether the picture has one.
bool isIcon(const std::string& word);
bool hasIcon(const Picture& picture);
// The version stands for all of content/art/, so that the picture is painted again after any change there.
Drawing paintedDrawing(const Picture& picture, const std::string& artVersion);

// The same pixels, ready to be placed or saved.
Canvas canvasOf(const Pixmap& painted);
