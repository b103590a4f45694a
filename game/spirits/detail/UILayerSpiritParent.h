#pragma once

#include <functional>

#include "engine/nodes/ColorLayer.h"

class InfoWeaponSpirit;

// Base of the pages in a spirit's popup.
class UILayerSpiritParent : public ColorLayer {
 public:
  UILayerSpiritParent();
  ~UILayerSpiritParent() override;
  bool init(Size size, InfoWeaponSpirit* spirit);

  // Shows that spirit as it is now.
  virtual void refreshUI(InfoWeaponSpirit* spirit);
  // The callback comes whenever the page has changed the spirit.
  void setCallbackRedraw(const std::function<void()>& redraw) { _redraw = redraw; }

 protected:
  // Builds the page into this layer, which is empty.
  virtual void uiMain() = 0;
  // After a request that went well.
  void showChange();
  const InfoWeaponSpirit& spirit() const { return *_spirit; }

 private:
  RefPtr<InfoWeaponSpirit> _spirit;
  std::function<void()> _redraw;
};
