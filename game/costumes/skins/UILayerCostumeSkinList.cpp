/*
 * Sorts the skins into owned and missing and hands both groups to the table. The table is built
 * once per entry; later refreshes only give it new groups.
 */
#include "game/costumes/skins/UILayerCostumeSkinList.h"

#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/costumes/skins/UIAccordionTableCostumeSkin.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/InfoAccordionUI.h"

UILayerCostumeSkinList* UILayerCostumeSkinList::create() {
  return make<UILayerCostumeSkinList>();
}

void UILayerCostumeSkinList::onEnter() {
  UILayerCostumeSkinParent::onEnter();
  // The groups must be ready first, because uiList creates the table from them.
  setListLoad();
  uiList();
}

void UILayerCostumeSkinList::refreshList() {
  setListLoad();
  // Keeping the table, instead of building another, preserves its scroll position.
  _table->setList(_groups);
  _table->reloadData();
}

void UILayerCostumeSkinList::setListLoad() {
  const CostumeSkinManager* skins = CostumeSkinManager::getInstance();
  Vector<InfoAccordionUI*> owned, missing;
  for (const InfoCostumeSkin* skin : skins->getListCostumeSkin()) {
    InfoAccordionUI* entry = InfoAccordionUI::create();
    entry->setIdx(skin->getIdx());
    (skins->isCostumeSkinBuy(skin->getIdx()) ? owned : missing).push(entry);
  }
  // The order here is the order on the screen.
  _groups = {{UIAccordionTableCostumeSkin::owned, owned}, {UIAccordionTableCostumeSkin::missing, missing}};
}

void UILayerCostumeSkinList::uiList() {
  removeAll();
  _table =
      ui::put(this, UIAccordionTableCostumeSkin::create(contentSize(), _groups), {width() / 2, 0}, {0.5f, 0});
}
