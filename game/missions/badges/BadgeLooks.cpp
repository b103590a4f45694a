/*
 * Builds the icon and slot nodes for badges and turns bonus fractions into whole percent.
 */
#include "game/missions/badges/BadgeLooks.h"

#include "engine/nodes/Sprite.h"
#include "game/missions/badges/InfoBadge.h"
#include "game/ui/Ui.h"

Sprite* badgeLooks::icon(const InfoBadge& badge) {
  Sprite* icon = Sprite::create(badge.getPath());
  // The check comes after loading, so a wrong path in the table still gives a visible icon.
  if (!icon->hasPicture()) icon->setPicture("Assets/ui/stat/badge_000.png");
  return icon;
}

Node* badgeLooks::slot(const InfoBadge* badge) {
  Node* slot = ui::group({115, 115});
  ui::put(slot, badge ? icon(*badge) : Sprite::create("Assets/ui/stat/badge_plus1_2.png"), ui::middle(slot));
  return slot;
}

int badgeLooks::percentOf(float fraction) {
  // Sums of floats fall just short: five times 0.02 would show as 9.
  constexpr float slack = 0.01f;
  // The cast cuts off decimals: 0.129 gives about 12.91 and shows as 12.
  return static_cast<int>(fraction * 100 + slack);
}
