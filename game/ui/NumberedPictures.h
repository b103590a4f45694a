#pragma once

#include <string>
#include <vector>

// The frames of an animation: a path such as "Assets/ui_common/loading%d.png" with each number from first
// to last.
std::vector<std::string> numberedPictures(const std::string& pattern, int first, int last);
