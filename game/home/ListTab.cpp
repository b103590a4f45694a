/*
 * Lays out a home screen with strips at the top and a list below, and serves as the list's
 * delegate. initTab must come first, since strips and list are placed by the screen's size, and
 * uiList must come before drawList.
 */
#include "game/home/ListTab.h"

#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

bool ListTab::initTab(float tabHeight) {
  if (!Layout::init()) return false;
  setContentSize({home::tabWidth, tabHeight});
  return true;
}

Layout* ListTab::addStrip(Layout* strip, float depth) {
  return ui::put(this, strip, {width() / 2, height() - depth}, {0.5f, 1});
}

void ListTab::uiList(float depth, float rowHeight) {
  // Set before the list exists, because listviewCellSize answers with it.
  _rowHeight = rowHeight;
  _list = ui::put(this, CListView::create(this, {innerWidth, height() - depth}), {width() / 2, 0}, {0.5f, 0});
  _list->setBounces(true);
  _list->setScrollBar(true, {7, 7});
}

void ListTab::drawList() {
  _list->reloadData();
}

Size ListTab::listviewCellSize(CListView*, int) {
  return {innerWidth, _rowHeight};
}
