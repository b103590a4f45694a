/*
 * Shows the guild's level with its experience, and below it a row for each piece of furniture the
 * manager lists when the window is made. The window is its own list delegate and supplies the
 * count, size and content of the cells. A row's button opens the upgrade popup for its piece.
 * While the tutorial is at the office step, init() shows an explanation, and building the rows
 * notes the button that showButtonForceTutorial() later forces.
 */
#include "game/adventure/hall/PopupAdventureOffice.h"

#include "engine/nodes/Sprite.h"
#include "game/adventure/AdventureManager.h"
#include "game/adventure/hall/HallLooks.h"
#include "game/adventure/hall/PopupAdventureFurnitureUpgrade.h"
#include "game/adventure/hall/PopupAdventureTutorial.h"
#include "game/adventure/screens/GuildTutorial.h"
#include "game/adventure/screens/UpgradeLooks.h"
#include "game/core/RefreshManager.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupAdventureOffice::init() {
  if (!initFrame({750, 1030}, ui::text("t_ui_advt_office_title_2"))) return false;
  // Fetched before the list is created, because the delegate methods below count and index it.
  _furniture = AdventureManager::getInstance()->getListFurniture();

  constexpr float headerHeight = 170, listBottom = 40;
  const float areaWidth = _frame->width() - 10, top = _frame->height() - titleStripHeight;
  uiTop(hallLooks::addArea(_frame, {areaWidth, headerHeight}, top));
  // The height is what the frame leaves: top less 170 for the header, 40 under the list and 10
  // between the two.
  _list = ui::put(_frame, CListView::create(this, {areaWidth, top - headerHeight - listBottom - 10}),
                  {_frame->width() / 2, listBottom}, {0.5f, 0});

  if (guild::tutorialStep() == guild::step::upgradeOffice)
    showPopup<PopupAdventureTutorial>(guild::step::upgradeOffice);
  return true;
}

void PopupAdventureOffice::uiTop(Node* header) {
  const float middle = header->width() / 2;
  const Node* plate =
      ui::put(header, hallLooks::namePlate({403, 64}, 26), {middle, header->height() - 15}, {0.5f, 1});

  const AdventureManager* manager = AdventureManager::getInstance();
  // At the highest level there is no next one to gather experience for, so the bar stands at 0 and
  // the label gives the text for the maximum instead of a count.
  const bool isHighest = manager->getLevel() >= manager->getMaxLevel();
  Sprite* bar = hallLooks::gauge("Assets/ui/adventure/adventure_progressbar4_1.png",
                                 "Assets/ui/adventure/adventure_progressbar4_2.png",
                                 isHighest ? 0 : hallLooks::experiencePercent());
  ui::put(header, bar, {middle, plate->boundingBox().origin().y - 15}, {0.5f, 1});
  ui::put(bar, Sprite::create("Assets/icon/icon_exp_2.png"), {-10, bar->height() / 2}, {1, 0.5f});
  CText* experience = ui::outlinedLabel(isHighest ? ui::text("t_ui_max") : hallLooks::experienceText(),
                                        {.box = {bar->width() - 100, 0}, .wraps = false});
  ui::put(bar, experience, ui::middle(bar));

  ui::put(header, ui::label(ui::text("t_ui_advt_office_info_1"), {.box = {header->width() - 30, 36}}),
          {middle, 2}, {0.5f, 0});
}

// --- The list -----------------------------------------------------------------------------------

Size PopupAdventureOffice::listviewCellSize(CListView* view, int) {
  return {view->width(), 160};
}

int64_t PopupAdventureOffice::listviewNumberOfCells(CListView*) {
  return std::ssize(_furniture);
}

void PopupAdventureOffice::listviewCell(CListView*, Layout* cell, int index) {
  // The index must lie below the count given by listviewNumberOfCells(); it is not checked here.
  const InfoAdventureFurniture& furniture = *_furniture[index];
  const upgradeLooks::Subject shown = upgradeLooks::subjectOf(furniture);
  Node* row =
      ui::put(cell, NineSlice::create("Assets/ui_common/list_bg_1.png", {}, {712, 150}), ui::middle(cell));
  const Node* portrait = ui::put(row, upgradeLooks::portrait(shown), {14, row->height() / 2}, {0, 0.5f});

  // Depth is measured down from the row's top edge, so a depth of 32 in a row 150 high puts the
  // line at 118. The lines start 16 to the right of the portrait.
  const auto addLine = [&](const std::string& text, float size, float depth) {
    return hallLooks::addLine(row, text, size, {row->width() - 320, 40},
                              {portrait->boundingBox().right() + 16, row->height() - depth});
  };
  addLine(shown.name + " " + ui::text("t_ui_advt_level", shown.level), 26, 32)->setTextColor(ui::gold);
  // The condition shown is that of the next level: a piece at level 3 of 5 shows what level 4
  // requires, and one at level 5 has no such line.
  if (shown.level < furniture.getMaxLv())
    addLine(ui::text("t_ui_advt_require_lv_1", furniture.getLevelupCondition(shown.level + 1)), 20, 77);
  addLine(shown.effectText(), 20, 115);
  // The button hangs on there being an ability record for the next level, which is looked up apart
  // from the highest level tested above.
  if (furniture.getInfoUpgradeAbility(shown.level + 1)) uiUpgradeButton(row, furniture);
}

void PopupAdventureOffice::uiUpgradeButton(Node* row, const InfoAdventureFurniture& furniture) {
  constexpr int pieceOfTutorial = 1;
  // The press handler captures this index by value, so it does not lean on the reference to the
  // record after this call.
  const int idx = furniture.getIdx();
  auto* button = ui::wideButton(
      upgradeLooks::buttonPicture(upgradeLooks::canUpgrade(furniture)), {150, 116},
      ui::text("t_ui_advt_level_up"), [this, idx](Ref*) { onClickUpgrade(idx); }, 25);
  button->setName("FURNITURE_" + std::to_string(idx));
  ui::put(ui::addMenu(row), button, {row->width() - 15, row->height() / 2}, {1, 0.5f})->setTag(idx);
  // Set again whenever the row is built during this step, so the target is the newest button for
  // the piece.
  if (idx == pieceOfTutorial && guild::tutorialStep() == guild::step::upgradeOffice) _tutorialTarget = button;
}

void PopupAdventureOffice::showButtonForceTutorial() {
  // Taking the target out of the member makes a second call do nothing until the row has been
  // built again, while the local RefPtr keeps the button alive for this call. The button's own
  // callback is handed on, bound to the life of this window.
  if (const RefPtr<TovNode::TovMenuItemSprite> button = std::exchange(_tutorialTarget, nullptr))
    guild::forcePress(button, whileAlive(this, button->callback()));
}

void PopupAdventureOffice::onClickUpgrade(int furnitureIdx) {
  auto* popup = PopupAdventureFurnitureUpgrade::create(furnitureIdx);
  // This window stays open beneath the upgrade popup, so its rows are reloaded to show the new
  // level.
  popup->setCallbackUpgrade(whileAlive(this, [this] { _list->reloadData(); }));
  popup->showButtonForceTutorial();
  popup->show();
}

void PopupAdventureOffice::onClickClose() {
  // The hall then points at the crew.
  if (guild::tutorialStep() == guild::step::meetCrew)
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  hide();
}
