/*
 * Builds the row of one accordion entry: init stores the entry and runs the hooks initVar and
 * initUi, and the latter draws a box as large as the row with the entry's title on it.
 */
#include "game/ui/lists/UIAccordionItemBase.h"

#include "engine/nodes/NineSlice.h"
#include "game/ui/CText.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"

UIAccordionItemBase* UIAccordionItemBase::create(Size size, InfoAccordionUI* entry) {
  return make<UIAccordionItemBase>(size, entry);
}

bool UIAccordionItemBase::init(Size size, InfoAccordionUI* entry) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  setAnchorPositions(true);
  // Has to be set before the hooks run, since drawContainer reads the picture path, the title and
  // the active state from it.
  _entry = entry;
  initVar();
  initUi();
  return true;
}

void UIAccordionItemBase::drawContainer() {
  ui::put(this, NineSlice::create(_entry->getBoxPath(), {}, contentSize()), {width() / 2, height() / 2});
  CText* title =
      ui::label(_entry->getTitleText(), {.color = _entry->isActive() ? Rgb::white : Rgb(120, 120, 120),
                                         .box = {width() / 2, height() - 10},
                                         .horizontal = Align::start});
  ui::put(this, title, {15, height() / 2}, {0, 0.5f});
}
