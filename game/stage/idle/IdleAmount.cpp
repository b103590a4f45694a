/*
 * Places an icon fitted to 32 at x 40 and a label whose left edge is at x 80, so that lines at
 * different heights align.
 */
#include "game/stage/idle/IdleAmount.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"

CText* addIdleAmount(Node* box, float y, const std::string& icon, const std::string& amount) {
  ui::fit(ui::put(box, Sprite::create(icon), {40, y}), 32);
  return ui::put(box, ui::label(amount, {.size = 20}), {80, y}, {0, 0.5f});
}
