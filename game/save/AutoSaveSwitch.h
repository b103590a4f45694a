#pragma once

#include <string>

class Node;

// Hangs a check box named "AUTO_SAVE" below a popup's frame, with which the player has his save sent to the
// server by itself. His choice stands in the store under the key. Ticking it shows the notice of that text's
// key.
void addAutoSaveSwitch(Node* frame, const std::string& key, const std::string& notice);
