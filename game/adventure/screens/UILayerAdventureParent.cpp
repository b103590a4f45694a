/*
 * Moves the close callback out of the layer before running it, so a repeated or nested call finds
 * none.
 */
#include "game/adventure/screens/UILayerAdventureParent.h"

#include <utility>

bool UILayerAdventureParent::init() {
  return ColorLayer::init(Rgba(0, 0, 0, 0));
}

void UILayerAdventureParent::hideWindow() {
  if (const std::function<void()> hide = std::exchange(_hide, nullptr)) hide();
}
