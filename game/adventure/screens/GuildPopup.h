#pragma once

#include <string>

#include "game/core/DelegateRefresh.h"
#include "game/ui/popups/DelegatePopup.h"

// Base of the popups of the guild and its relics. During the guild's tutorial they stand above all ordinary
// popups, so that none of those gets between the player and his next step.
//
//   bool PopupPrize::init() {
//     if (!initFrame({729, 600}, ui::text("t_ui_notice"))) return false;
//     …
//   }
class GuildPopup : public DelegatePopup, public DelegateRefresh {
 public:
  static constexpr float titleStripHeight = 75;

  // Without title and close button, for a popup that places its own.
  bool init(DelegatePopupType type) override;
  void show() override;
  // Steps back among the ordinary popups when the tutorial ends. Who listens to more topics calls this too.
  void refresh(E_REFRESH topic, const ValueMap& values) override;
  // Takes its place among the ordinary popups.
  virtual void stepBack();

 protected:
  // A frame of that size, with its title and a close button.
  bool initFrame(Size size, const std::string& title, float titleSize = 28);
  // What that close button does.
  virtual void onClickClose() { hide(); }
};
