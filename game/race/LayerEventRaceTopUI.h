#pragma once

#include "engine/nodes/ClipBox.h"

// The bar above the track. It shows the tickets and coins of the moment when it was made, and gives way to a
// map of the course when the race begins.
class LayerEventRaceTopUI : public ClipBox {
 public:
  ~LayerEventRaceTopUI() override;
  static LayerEventRaceTopUI* create(Size size) { return make<LayerEventRaceTopUI>(size); }
  bool init(Size size);
  void update(float seconds) override;

 private:
  void uiLobby();
  void uiMinimap();
  void onEventGameRaedy();
  void onEventGameStart();

  Node* _lobby = nullptr;
  Node* _minimap = nullptr;
  // As wide as the way of the icons, which are its children and have their horses' numbers as tags.
  Node* _iconLayer = nullptr;
};
