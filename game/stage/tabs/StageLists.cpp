/*
 * Keeps the pages of a stage, each a list with an optional header, and shows one at a time.
 * addList registers the pages, and showPage goes through them to set what is visible.
 */
#include "game/stage/tabs/StageLists.h"

#include <algorithm>

#include "game/growth/dungeons/CellDungeon.h"
#include "game/player/UserInfo.h"
#include "game/stage/tabs/RowList.h"
#include "game/ui/Ui.h"

RowList* StageLists::addList(int page, const char* name, Node* header, float rowHeight) {
  RowList* list = RowList::create({width(), height() - (header ? header->height() : 0)}, rowHeight);
  add(list, 0, name);
  // A header shared by several lists is placed with the first of them; one that already has a
  // parent stays where it is.
  if (header && !header->parent()) ui::put(this, header, {width() / 2, height()}, {0.5f, 1})->setZ(1);
  _pages.push_back({page, list, header});
  return list;
}

void StageLists::addDungeons(int page, E_PLACE place) {
  using ModelCell::CellDungeon;
  std::vector<Node*> rows;
  for (const E_DUNGEON dungeon : CellDungeon::dungeonsOf(place))
    rows.push_back(CellDungeon::create(place, dungeon));
  _dungeons = addList(page, "DUNGEON_LIST", nullptr, CellDungeon::rowHeight);
  _dungeons->setRows(rows);
}

// Needs addDungeons to have run. A dungeon without a row leaves the list where it is.
void StageLists::showDungeon(E_DUNGEON dungeon) {
  for (const Node* row : _dungeons->container()->children()) {
    const auto* cell = dynamic_cast<const ModelCell::CellDungeon*>(row);
    if (cell && cell->getDungeonTag() == static_cast<int>(dungeon)) return RowList::show(cell);
  }
}

// An unknown number hides all pages and gives null.
const Node* StageLists::showPage(int page) {
  const auto shown = std::ranges::find(_pages, page, &Page::number);
  const Node* header = shown == _pages.end() ? nullptr : shown->header;
  for (const Page& each : _pages) {
    each.list->setVisible(each.number == page);
    // Headers are compared, not page numbers, or another page sharing the shown header would hide
    // it again.
    if (each.header) each.header->setVisible(each.header == header);
  }
  return header;
}

void StageLists::scrollToQuest(RowList* list, E_PLACE place) {
  // Quest 5 is row 4, so 5 - 2 = 3 puts quest 4 on top.
  list->scrollToRow(UserInfo::getInstance()->getHighestQuest(place) - 2);
}
