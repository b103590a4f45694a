/*
 * Keeps a popup page in step with its spirit by emptying the layer and building it again through
 * uiMain, both at the start and after a change.
 */
#include "game/spirits/detail/UILayerSpiritParent.h"

#include "game/spirits/InfoWeaponSpirit.h"
#include "game/spirits/SpiritViews.h"

UILayerSpiritParent::UILayerSpiritParent() = default;
UILayerSpiritParent::~UILayerSpiritParent() = default;

bool UILayerSpiritParent::init(Size size, InfoWeaponSpirit* spirit) {
  if (!spirit || !ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  refreshUI(spirit);
  return true;
}

void UILayerSpiritParent::refreshUI(InfoWeaponSpirit* spirit) {
  // Stored before uiMain runs, because the page reads it through spirit().
  _spirit = spirit;
  removeAll();
  uiMain();
}

void UILayerSpiritParent::showChange() {
  refreshUI(_spirit);
  if (_redraw) _redraw();
  spiritViews::announce();
}
