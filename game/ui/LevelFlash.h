#pragma once

class Node;

namespace ui {

// A short flash over a number that has just risen.
Node* addLevelFlash(Node* label, float secondsPerPicture = 0.05f);

}  // namespace ui
