#pragma once

#include <vector>

#include "Comic.h"
#include "Drawing.h"

// Adds all pictures of a comic: its icon, and for each page one with the panels and one with the words.
void addComicDrawings(const Comic& comic, std::vector<Drawing>& drawings);
