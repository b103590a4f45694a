#pragma once

#include <map>

#include "Description.h"
#include "Drawing.h"
#include "base/Pixmap.h"

// Whether a painter of content/art/ makes the picture: its words begin with "paint" and the painter's name.
bool isPainted(const Picture& picture);
// Whether the word, such as "@coin", names an icon of content/art/icons, and whether the picture has one.
bool isIcon(const std::string& word);
bool hasIcon(const Picture& picture);
// The versions are by folder of content/art/: the picture is painted again when its painter's changes.
Drawing paintedDrawing(const Picture& picture, const std::map<std::string, std::string>& artVersions);

// The same pixels, ready to be placed or saved.
Canvas canvasOf(const Pixmap& painted);
