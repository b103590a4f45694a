/*
 * Draws a gem price on a button, with the icon left of a fixed point from which the number grows
 * rightwards.
 */
#include "game/stage/revive/ReviveLooks.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

void addGemPrice(Node* button, int gems) {
  const Vec2 place(button->width() / 2 - 8, 30);
  ui::fit(ui::put(button, Sprite::create("Assets/icon/icon_jewel.png"), place - Vec2(20, 0)), 32);
  ui::put(button, ui::label(std::to_string(gems)), place, {0, 0.5f});
}
