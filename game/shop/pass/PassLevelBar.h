#pragma once

#include "game/ui/TovMenuItemSprite.h"

class CText;
class PassInfo;
class ProgressBar;

// A button that shows the level of the dungeon pass, and how far it is to the next one.
class PassLevelBar : public TovNode::TovMenuItemSprite {
 public:
  static PassLevelBar* create(Callback pressed) { return make<PassLevelBar>(std::move(pressed)); }
  bool init(Callback pressed);

  // Without a pass the level is 0 and the gauge is empty.
  void drawProgress(const PassInfo* pass);
  // Writes "MAX" in place of the next level's number.
  void showNextAsLast();
  // Puts the season's two badges in place of the emblem, as a button of their own.
  void addBadges(const PassInfo& pass, Callback pressed);

 private:
  Node* _emblem = nullptr;
  ProgressBar* _gauge = nullptr;
  CText* _level = nullptr;
  CText* _nextLevel = nullptr;
  CText* _points = nullptr;
};
