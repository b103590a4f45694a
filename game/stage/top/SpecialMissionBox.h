#pragma once

#include "game/ui/TovMenuItemSprite.h"

class CText;
class NineSlice;

// The long button that names the next special mission, and turns green when that is done.
class SpecialMissionBox : public TovNode::TovMenuItemSprite {
 public:
  // The store has false under this key when the player doesn't want to see the box.
  static constexpr const char* wantedKey = "k_view_spQuest";

  static SpecialMissionBox* create(Callback pressed) { return make<SpecialMissionBox>(std::move(pressed)); }
  bool init(Callback pressed) override;

  // It folds away when no mission is left, or when the player doesn't want to see it.
  void reDraw();
  bool isUnfolded() const { return scaleX() == 1; }

 private:
  NineSlice* _background = nullptr;
  CText* _number = nullptr;
  CText* _title = nullptr;
};
