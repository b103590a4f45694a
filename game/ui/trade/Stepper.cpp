/*
 * Steps a number round within a range, and builds the pair of buttons that report the direction of
 * a step.
 */
#include "game/ui/trade/Stepper.h"

#include <algorithm>

#include "game/ui/Ui.h"

int stepRound(int count, bool isUp, int lowest, int highest) {
  // In a range of 1 to 5, up from 5 gives 1 and down from 1 gives 5. The outer min matters when
  // highest is 0 and lowest 1: the wrap to 1 is cut back to 0.
  if (isUp) return std::min(count < highest ? count + 1 : lowest, highest);
  return count > lowest ? std::min(count - 1, highest) : highest;
}

Node* addArrows(Node* parent, Vec2 place, float distance, const std::function<void(bool isUp)>& step) {
  Node* menu = ui::addMenu(parent);
  for (const bool isUp : {false, true}) {
    Node* arrow =
        ui::button(isUp ? "Assets/ui_common/btn_quantity_up.png" : "Assets/ui_common/btn_quantity_down.png",
                   [step, isUp](Ref*) { step(isUp); });
    ui::put(menu, arrow, place + Vec2(isUp ? distance : -distance, 0))->setName(isUp ? "UP" : "DOWN");
  }
  return menu;
}
