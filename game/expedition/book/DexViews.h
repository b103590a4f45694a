#pragma once

#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/widgets/MenuItem.h"

class CText;

// The parts that the pages of the collection book are made of.
namespace dex {

inline constexpr float topHeight = 400;
inline constexpr Size entrySize{116, 146};
// The colour of what is written on a sheet, and that of the bonuses.
inline constexpr Rgb ink{102, 51, 0}, bonusColor{204, 204, 0};
inline constexpr const char* emptyBar = "Assets/ui/tamrindex/book_collect_progress_bar1_1.png";
// It marks what is complete.
inline constexpr const char* stamp = "Assets/ui/tamrindex/book_bg2_2.png";

// A picture in pixel art that hangs from the area's top.
void addBackdrop(Node* area, const std::string& picture);
// For what the player doesn't have, or can't press.
void darken(Node* node);
MenuItem* levelButton(bool isBright, MenuItem::Callback callback);

// --- An entry of the grid -----------------------------------------------------------------------

// The square at its top, for its picture.
Node* addBox(Node* entry, const std::string& picture);
void addNumber(Node* entry, int number);
// Below the box stands either a bar with "3/5", which is full when nothing is needed, or a picture.
void addProgress(Node* entry, int count, int needed);
void addMark(Node* entry, const std::string& picture);

// --- The bonus of a collection ------------------------------------------------------------------

struct Step {
  std::string goal;
  int percent = 0;
  bool isReached = false;
};
// The empty box at the top of the bottom area.
Node* addHeader(Node* bottom);
// The box below it, with the steps and the whole bonus. Gives the label of that.
Node* addSteps(Node* bottom, const std::vector<Step>& steps, const std::string& totalPercent);
CText* totalLabel(const std::string& percent);

}  // namespace dex
