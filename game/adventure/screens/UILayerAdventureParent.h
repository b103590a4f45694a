#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"

// Base of the parts and tabs of the guild's and the relics' windows: a clear layer that can redraw itself.
class UILayerAdventureParent : public ColorLayer {
 public:
  bool init() override;
  virtual void refreshUI() = 0;

  // How the layer closes the window that it lies in.
  void setCallbackHide(std::function<void()> hide) { _hide = std::move(hide); }

 protected:
  // Closes that window; a second call does nothing.
  void hideWindow();

 private:
  std::function<void()> _hide;
};
