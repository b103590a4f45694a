/*
 * A list of story entries under a band of tabs, in rows of three icons. A press on a tab changes
 * _group and redraws both the tabs and the list. The list view asks this class for the number of
 * rows, their size and their content, and the answers come from entryCount and entryAt. A press on
 * an icon goes to onClickEntry with the entry's idx.
 */
#include "game/story/ArchiveList.h"

#include "engine/nodes/Sprite.h"
#include "game/ui/Ui.h"
#include "game/ui/lists/CListView.h"

namespace {

constexpr int columns = 3;
constexpr float listWidth = 575;
// The distance from one icon to the next, across and down.
constexpr float pitch = 200;

}  // namespace

// The list is loaded before this returns, so entryCount and entryAt must be ready to answer when
// it is called.
bool ArchiveList::initList(Size size, const std::array<const char*, groupCount>& tabs) {
  if (!ColorLayer::init(Rgba(0, 0, 0, 0), size)) return false;
  constexpr float margin = 25, bandHeight = 60;
  // Copies the pointers, not the texts: the strings must live on, since drawMenu reads them at
  // each change of tab.
  _tabTexts = tabs;
  _menuBand = ui::put(this, Node::create(), {margin, size.height - margin - bandHeight});
  _menuBand->setContentSize({size.width - 2 * margin, bandHeight});
  ui::put(_menuBand, Sprite::create("Assets/ui/story/story_line.png"), {0, 0}, {0, 1});
  _tabs = ui::addMenu(_menuBand);
  _tabs->setName("MENU");
  drawMenu();

  // Leaves a margin above the band, below it and under the list. At a height of 800 the band
  // starts at 715, and the list is 665 high and reaches from 25 to 690.
  _list = ui::put(this, CListView::create(this, {listWidth, size.height - bandHeight - 3 * margin}),
                  {(size.width - listWidth) / 2, margin});
  drawContents(true);
  return true;
}

void ArchiveList::drawMenu() {
  // During a change of tab this removes the very tab whose press is being handled, so nothing
  // after it may use that tab.
  _tabs->removeAll();
  for (int group = 0; group < groupCount; ++group) {
    const bool isSelected = group == _group;
    auto* tab =
        ui::button(isSelected ? "Assets/ui/story/story_btn_2_on.png" : "Assets/ui/story/story_btn_2_off.png",
                   [this, group](Ref*) { onClickTab(group); });
    CText* label =
        ui::label(ui::text(_tabTexts[group]), {.size = 22,
                                               .color = isSelected ? Rgb::white : Rgb(167, 168, 169),
                                               .box = {tab->width() * 0.9f, tab->height()},
                                               .wraps = false});
    label->enableBold();
    ui::put(tab, label, {tab->width() / 2, tab->height() / 2});
    ui::put(_tabs, tab, {88 + 156.0f * group, 24});
  }
}

void ArchiveList::onClickTab(int group) {
  if (group == _group) return;
  // Set before the redraws, because drawMenu picks the selected tab by it.
  _group = group;
  drawMenu();
  drawContents(true);
}

void ArchiveList::drawContents(bool resetOffset) {
  _list->reloadData();
  // Without the reset the list isn't told to move, which suits a redraw of the same tab.
  if (resetOffset) _list->jumpToItem(0, {0, 1}, {0, 1});
}

int64_t ArchiveList::listviewNumberOfCells(CListView*) {
  // Rounds up, so that a partly filled row counts: 7 entries give 9 / 3 = 3 rows, 6 give 2 and
  // none gives 0.
  return (entryCount() + columns - 1) / columns;
}

Size ArchiveList::listviewCellSize(CListView*, int) {
  return {listWidth, pitch};
}

void ArchiveList::listviewCell(CListView*, Layout* cell, int row) {
  auto* menu = ui::addMenu(cell);
  // The second condition ends the last row early: with 7 entries, row 2 draws index 6 and stops at
  // 7.
  for (int column = 0; column < columns && row * columns + column < entryCount(); ++column) {
    const Entry entry = entryAt(row * columns + column);
    // An entry without a picture leaves its place empty, and the others don't move up. The centres
    // at 87.5, 287.5 and 487.5 leave equal margins in the width of 575.
    if (!entry.icon.empty()) ui::put(menu, createIcon(entry), {87.5f + pitch * column, pitch - 90});
  }
}

Node* ArchiveList::createIcon(const Entry& entry) {
  // Takes a copy of idx, since the entry is a local of listviewCell and is gone by the time of a
  // press.
  auto* icon = ui::button(entry.icon, [this, idx = entry.idx](Ref*) { onClickEntry(idx); });
  icon->setTag(entry.idx);
  const Size size = icon->contentSize();
  // Added before the title, the badge and the lock text, so that these are drawn over the dark
  // cover.
  if (entry.isLocked || entry.needsDownload) icon->add(ColorLayer::create(Rgba(0, 0, 0, 200), size));
  ui::put(icon, ui::label(entry.title, {.size = 20, .box = {size.width - 8, titleHeight}, .wraps = false}),
          {size.width / 2, titleHeight / 2});

  if (entry.needsDownload) {
    const char* badge =
        entry.isLocked ? "Assets/ui/story/comic_down_off.png" : "Assets/ui/story/comic_down_on.png";
    ui::put(icon, Sprite::create(badge), {size.width - 5, titleHeight + 5}, {1, 0});
  }
  if (entry.isLocked) {
    // The lock text gets the space above the title, so the two don't overlap.
    const Size box(size.width * 0.98f, size.height - titleHeight);
    ui::put(icon, ui::label(entry.lockText, {.size = 20, .box = box}),
            {size.width / 2, titleHeight + box.height / 2});
  }
  return icon;
}
