#pragma once

#include "game/events/dice/PopupDice.h"

// The die of the fishing board, which rolls more slowly and sends a player without points back to the pond.
class PopupFishingDice : public PopupDice {
 public:
  static PopupFishingDice* create(int dice) { return make<PopupFishingDice>(dice); }
  bool init(int dice) {
    return initDice(dice, {.secondsPerPicture = 0.1f,
                           .titleKey = "t_ui_event_dice_outpnt_1",
                           .messageKey = "t_ui_event_dice_outpnt_2",
                           .buttonKey = "t_ui_event_dice_outpnt_btn_1",
                           .picture = "Assets/ui/event/event_game_img_1_2.png"});
  }
};
