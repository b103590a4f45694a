/*
 * Builds a row of five picture buttons and reports which one is chosen. Each button carries its
 * tab's value as tag; a press stores it, marks it in the menu and hands it to the callback. Setup
 * marks the stored tab without calling the callback.
 */
#include "game/devil/cells/CellDevilArtifactTop.h"

#include "engine/nodes/NineSlice.h"
#include "game/core/UtilsRect.h"
#include "game/ui/PictureButton.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace ModelCellDevil {

bool CellDevilArtifactTop::init(std::function<void(int)> chosen) {
  if (!RestingCell::init()) return false;
  _chosen = std::move(chosen);
  setContentSize({UtilsRect::getVisibleSize().width, 80});
  ui::put(this, NineSlice::create("Tov/10x10.png", {}, {width() * 0.98f, 76}), ui::middle(this))
      ->setColor({29, 41, 51});

  // Shares its index with tabs, so both must keep one order. The tag differs from the index at the
  // end: treasure is entry 4 with tag 5.
  constexpr const char* kinds[] = {"atk", "cri", "gold", "spd", "treasure"};
  auto* menu = ui::addMenu(this, ui::middle(this));
  for (size_t index = 0; index < std::size(tabs); ++index) {
    const auto picture = [&](const char* look) {
      return SafeFormat::fill("Assets/ui_devil/artifact/artifact_btn_%s_%s.png", kinds[index], look);
    };
    Node* button = ui::swellingButton(
        picture("off"), [this](Ref* sender) { onClickItem(sender); }, picture("on"));
    button->setName("ARTIFACT_TAB_" + std::to_string(tabs[index]));
    menu->add(button, 0, tabs[index]);
  }
  menu->alignInRow(20);
  _menu = menu;
  ui::chooseTab(_menu, _tab);
  return true;
}

void CellDevilArtifactTop::onClickItem(Ref* sender) {
  _tab = static_cast<Node*>(sender)->tag();
  ui::chooseTab(_menu, _tab);
  _chosen(_tab);
}

}  // namespace ModelCellDevil
