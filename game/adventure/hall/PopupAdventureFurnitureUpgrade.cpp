/*
 * Supplies the furniture's part of the upgrade popup: the record to show, the guild level it
 * needs, the bonus it may bring and the request itself. Only the piece's number is kept, and the
 * methods reach the record through record(). In the tutorial it also narrows the player's choice
 * to the upgrade button and moves on to the next step once the upgrade succeeds.
 */
#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"

#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/PopupAdventureUpgradeComplete.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/ui/Ui.h"

bool PopupAdventureFurnitureUpgrade::init(int furnitureIdx) {
  // Has to be set before initUi, since record() finds the piece by this number.
  _furnitureIdx = furnitureIdx;
  return initUi("t_ui_advt_office_title_1");
}

// Looks the piece up on each call instead of keeping a pointer, because reloading the furniture
// table replaces the records. The methods here use the answer without a check, so the number must
// belong to a loaded piece.
const InfoAdventureFurniture* PopupAdventureFurnitureUpgrade::record() const {
  return AdventureManager::getInstance()->getInfoFurniture(_furnitureIdx);
}

int PopupAdventureFurnitureUpgrade::guildLevelNeeded() const {
  // The condition belongs to the level to be reached: a piece at level 4 asks for that of level 5.
  return record()->getLevelupCondition(record()->getCurrentLv() + 1);
}

// Each third level of the beds brings a new party.
std::string PopupAdventureFurnitureUpgrade::bonusText() const {
  constexpr int levelsPerParty = 3;
  // Looks at the next level: beds at level 2 announce a party because 3 divides evenly, while beds
  // at level 3 don't.
  const bool bringsParty =
      record()->getType() == guildProperty::bedLevel && (record()->getCurrentLv() + 1) % levelsPerParty == 0;
  return bringsParty ? ui::text("t_ui_advt_party_1") + " +1" : "";
}

void PopupAdventureFurnitureUpgrade::uiRequirement(Node* area) {
  auto* box = ui::put(area, NineSlice::create("Assets/ui_common/base_text_1_5.png", {}, {320, 40}),
                      {area->width() / 2, 0}, {0.5f, 0});
  // The guild's own level is compared, and the line turns red while it is too low.
  const bool isMet = AdventureManager::getInstance()->getLevel() >= guildLevelNeeded();
  const ui::Look look{.color = isMet ? Rgb::white : Rgb{255, 80, 80},
                      .box = box->contentSize() + Size(-10, -4)};
  ui::put(box, ui::label(ui::text("t_ui_advt_require_lv_1", guildLevelNeeded()), look), ui::middle(box));
}

void PopupAdventureFurnitureUpgrade::showButtonForceTutorial() {
  // Does nothing in other steps or while there is no upgrade button. The button's own callback is
  // wrapped, so a press does nothing once this popup is gone.
  if (guild::tutorialStep() == guild::step::upgradeOffice && upgradeButton())
    guild::forcePress(upgradeButton(), whileAlive(this, upgradeButton()->callback()));
}

void PopupAdventureFurnitureUpgrade::requestUpgrade(const Done& done) {
  AdventureManager* manager = AdventureManager::getInstance();
  const auto finishStepFirst = [&](bool succeeded, int code) {
    // Not after the upload: a player who leaves during it would be asked for a level that he can't reach yet.
    if (succeeded && guild::tutorialStep() == guild::step::upgradeOffice)
      manager->setTutorialStep(guild::step::meetCrew, true);
    // Runs after success and failure alike, and after the step has changed, so what it opens
    // already sees the new step.
    done(succeeded, code);
  };
  manager->requestFurnitureUpgrade(finishStepFirst, _furnitureIdx);
}

bool PopupAdventureFurnitureUpgrade::holdsGuildBack() const {
  return guild::isInTutorial();
}

PopupAdventureUpgradeComplete* PopupAdventureFurnitureUpgrade::createResult() const {
  return PopupAdventureUpgradeComplete::create(record());
}
