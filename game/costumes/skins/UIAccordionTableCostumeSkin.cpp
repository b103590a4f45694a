/*
 * Turns each named list of entries into an open group with a headline and stacks the groups in the
 * scroll box, in the order in which they are given.
 */
#include "game/costumes/skins/UIAccordionTableCostumeSkin.h"

#include "engine/scroll/ScrollBox.h"
#include "game/costumes/skins/UIAccordionLayoutCostumeSkin.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"

UIAccordionTableCostumeSkin* UIAccordionTableCostumeSkin::create(Size size, const Groups& groups) {
  return make<UIAccordionTableCostumeSkin>(size, groups);
}

bool UIAccordionTableCostumeSkin::init(Size size, const Groups& groups) {
  // Set before the base class is initialised, so that its setup already finds no gap between the
  // groups.
  _space = 0;
  return UIAccordionTableBase::init(size, groups);
}

void UIAccordionTableCostumeSkin::uiContainer() {
  _scroll->removeAll();
  // Cleared together with the scroll box, so that no removed group stays listed.
  _layers.clear();
  for (const auto& [name, entries] : _groups) {
    const bool isOwned = name == owned;
    auto* group = UIAccordionLayoutCostumeSkin::create(entries, true);
    group->setButtonText(ui::text(isOwned ? "t_ui_buy_yes" : "t_ui_buy_no"));
    group->setButtonImage(isOwned ? "Assets/ui/adventure/adventure_relic_info_listname_box1.png"
                                  : "Assets/ui/adventure/adventure_relic_info_listname_box2.png",
                          {UIAccordionLayoutCostumeSkin::groupWidth, 54}, {});
    group->setName(name);
    _scroll->add(group);
    _layers.push(group);
  }
  // Both calls come after the loop, when all groups are in _layers.
  updateLayout();
  linkLayerCallback();
}
