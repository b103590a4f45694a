/*
 * Stateless helpers. Names are looked up as game texts by number, toasts stand over a given node,
 * and the furniture's upgrade popup is created only when the offer's own action runs.
 */
#include "game/adventure/parties/PartyHints.h"

#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"
#include "game/adventure/screens/GuildNotices.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupToast.h"

namespace guild {

std::string gradeName(int grade) {
  return ui::text("t_ui_advt_party_ability_grade_" + std::to_string(grade));
}

// The enum's number is part of the text's key, so renumbering the types would change which names
// appear.
std::string effectName(E_ADVENTURE_PROPERTY_TYPE type) {
  return ui::text("t_ui_advt_property_type_" + std::to_string(type));
}

void showToast(const std::string& text, const Node* over) {
  const Vec2 place = over->toWorld(ui::middle(over));
  PopupToast::showImmediately(text, place.x, place.y);
}

void showTutorialFirst(const Node* over) {
  showToast(ui::text("t_ui_advt_error_7"), over);
}

void offerFurniture(Node* screen, const std::string& reason, int furnitureIdx,
                    std::function<void()> onUpgrade) {
  // The tutorial check comes first, so the player gets a toast and no offer.
  if (isInTutorial()) return showTutorialFirst(screen);
  offer(reason, "t_ui_advt_bt_1", [furnitureIdx, onUpgrade = whileAlive(screen, std::move(onUpgrade))] {
    auto* popup = PopupAdventureFurnitureUpgrade::create(furnitureIdx);
    // Without a popup the offer simply ends and onUpgrade doesn't run.
    if (!popup) return;
    popup->setCallbackUpgrade(onUpgrade);
    popup->show();
  });
}

void announceChange() {
  RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::CURRENCY);
}

}  // namespace guild
