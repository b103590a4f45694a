/*
 * Builds a framed popup with a note on top and a table of summed relic effects below. loadData
 * reads the groups and their order from a setting in JSON, entryOf turns a property into an entry
 * with title, sum and state, and the table takes the finished groups. The sums are taken once,
 * when the popup is made.
 */
#include "game/relics/list/PopupAdventureRelicTotalSpec.h"

#include "game/adventure/AdventureManager.h"
#include "game/core/Json.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/InfoSetting.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/list/UIAccordionTableRelicSpec.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"

namespace {

InfoAccordionUI* entryOf(E_ADVENTURE_PROPERTY_TYPE property, int position) {
  const auto* relics = AdventureRelicManager::getInstance();
  const double total = relics->getRelicTotalEffect(property);
  InfoAccordionUI* entry = InfoAccordionUI::create();
  entry->setIdx(position);
  entry->setTitleText(TovUtils::format("t_ui_advt_property_type_%d", property));
  // Text and number share one name, by which the table's items find both: the one to show, the
  // other to choose its colour.
  entry->addText(UIAccordionTableRelicSpec::effect,
                 AdventureManager::getInstance()->getPropertyEffectText(property, total));
  entry->addValueDouble(UIAccordionTableRelicSpec::effect, total);
  entry->setIsActive(relics->isActivateRelicEffect(property));
  return entry;
}

UIAccordionTableBase::Groups loadData() {
  const InfoSetting* order = AdventureManager::getInstance()->getSetting("relic_effect_dict_order");
  UIAccordionTableBase::Groups groups;
  for (const Json group : Json::parse(order ? order->getValueToString() : "")) {
    Vector<InfoAccordionUI*> entries;
    // Positions count from 1 in the order of the setting, and the table sorts by them later.
    for (const Json kind : group["ability_types"])
      entries.push(entryOf(kind["type"].toInt(), static_cast<int>(entries.size()) + 1));
    groups.emplace_back(group["categori"].toText(), std::move(entries));
  }
  return groups;
}

}  // namespace

bool PopupAdventureRelicTotalSpec::init() {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize({750, 1080});
  addTitle(ui::text("t_ui_advt_relic_spec_title_1"), 28);
  addCloseButton();

  // Measured from the frame, so its size must be set by now. A height of 1080 puts the table's top
  // at 895, and its own 875 end 20 above the bottom.
  const float middle = _frame->width() / 2, tableTop = _frame->height() - 185;
  Node* box = NineSlice::create("Assets/ui/adventure/adventure_relic_info_box.png", {5, 5, 6, 6}, {710, 100});
  ui::put(_frame, box, {middle, tableTop + 55});
  ui::put(box, ui::label(ui::text("t_ui_advt_relic_spec_info_1"), {.size = 26, .box = {700, 90}}),
          ui::middle(box));
  ui::put(_frame, UIAccordionTableRelicSpec::create({_frame->width() - 10, tableTop - 20}, loadData()),
          {middle, tableTop}, {0.5f, 1});
  return true;
}
