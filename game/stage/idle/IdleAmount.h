#pragma once

#include <string>

class CText;
class Node;

// A line of the offline reward or of a time jump's, at a height of its box: a small icon, and the amount,
// whose label is given back.
CText* addIdleAmount(Node* box, float y, const std::string& icon, const std::string& amount);
