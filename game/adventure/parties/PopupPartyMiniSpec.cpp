/*
 * Puts the summary layer of one party into a titled frame, and gives it the party's number and the
 * popup flag before its initUi() runs.
 */
#include "game/adventure/parties/PopupPartyMiniSpec.h"

#include "game/adventure/parties/UILayerAdventurePartyMiniSpec.h"
#include "game/ui/Ui.h"

bool PopupPartyMiniSpec::init(int partyIdx) {
  if (!initFrame({740, 550}, ui::text("t_ui_adventure_party_spec_1"))) return false;
  auto* summary =
      UILayerAdventurePartyMiniSpec::create({_frame->width() - 10, _frame->height() - titleStripHeight});
  summary->setAdventureID(partyIdx);
  summary->setIsPopup(true);
  summary->initUi();
  ui::put(_frame, summary, {5, 0});
  return true;
}
