/*
 * Lays out a row of tabs and a second row of wider buttons above it, and keeps one of them lit.
 * Both kinds are built by iconButton and placed by addItem, which adds the caption and the name.
 * Selection goes by that name: selectTab stores it, and drawSelection brings the look of each item
 * into line with it. Touches change that look for a while, so the selection is drawn again when
 * they end.
 */
#include "game/stage/tabs/TabBar.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"

namespace {
constexpr float captionHeight = 40;
}  // namespace

bool TabBar::init(const std::string& off, const std::string& on) {
  if (!TovMenu::init()) return false;
  _off = off;
  _on = on;
  // The dark picture sets the size from which all positions are reckoned, so the lit one should
  // match it.
  _tabSize = Sprite::create(off)->contentSize();
  setName("BOT_MENU");
  setPosition(0, 0);
  return true;
}

MenuItem* TabBar::iconButton(Node* dark, Node* lit, const std::string& icon, MenuItem::Callback pressed) {
  auto* button = TovNode::TovMenuItemSprite::create(dark, lit, std::move(pressed));
  // Enlarged like other pressed buttons, it would lie over its neighbours.
  lit->setScale(1);
  ui::put(button, Sprite::create(icon), {button->width() / 2, button->height() * 0.64f});
  return button;
}

Node* TabBar::addTab(const std::string& name, const std::string& icon, const std::string& caption,
                     MenuItem::Callback pressed) {
  MenuItem* tab = iconButton(Sprite::create(_off), Sprite::create(_on), icon, std::move(pressed));
  // Items are placed by their lower left corner. The first of six tabs starts three widths left of
  // the centre and the last two widths right of it, so together they are centred.
  const float x = width() / 2 + _tabSize.width * static_cast<float>(_tabsAdded++ - tabCount / 2);
  return addItem(tab, name, {x, 0}, caption);
}

Node* TabBar::addUpperButton(const std::string& name, const std::string& icon, const std::string& caption,
                             MenuItem::Callback pressed, Rgb tint) {
  // Four buttons share the width of six tabs: with tabs 100 wide, each gets 600 / 4 = 150.
  const Size size(_tabSize.width * tabCount / upperCount, _tabSize.height);
  // The dark picture would swallow a tint.
  NineSlice* dark = NineSlice::create(tint == Rgb::white ? _off : _on, {}, size);
  // The lit picture keeps its own colour.
  dark->setColor(tint);
  MenuItem* button = iconButton(dark, NineSlice::create(_on, {}, size), icon, std::move(pressed));
  // The first button starts two of its widths left of the centre. With 150 each that is 300, the
  // same edge as three tabs of 100.
  const float x = width() / 2 + size.width * static_cast<float>(_upperAdded++ - upperCount / 2);
  return addItem(button, name, {x, size.height}, caption);
}

// The lock takes the tab's position and has to be added after it, so that it lies above. It is an
// item with its own name, so selecting the tab does not light the lock.
void TabBar::addLock(const Node* tab, const std::string& name, const std::string& picture,
                     const std::string& caption, MenuItem::Callback pressed) {
  addItem(ui::button(picture, std::move(pressed)), name, tab->position(), caption);
}

Node* TabBar::addItem(MenuItem* item, const std::string& name, Vec2 position, const std::string& caption) {
  CText* label = ui::label(caption, {.size = 22, .box = {item->width() - 12, captionHeight}, .wraps = false});
  label->setTextColor(ui::dimText);
  label->setTag(ui::captionTag);
  ui::put(item, label, {item->width() / 2, captionHeight / 2});
  item->setName(name);
  return ui::put(this, item, position, {0, 0});
}

void TabBar::selectTab(const std::string& name) {
  // The name is kept even if no item bears it yet; in that case all items are drawn dark.
  _selectedTab = name;
  drawSelection();
}

void TabBar::drawSelection() {
  for (Node* child : children()) {
    auto* item = dynamic_cast<MenuItem*>(child);
    // Children that are not menu items have no lit look.
    if (!item) continue;
    const bool isLit = item->name() == _selectedTab;
    isLit ? item->selected() : item->unselected();
    ui::drawCaption(item, isLit);
  }
}

// A finger that slips off the lit tab must not leave it dark.
void TabBar::touchEnded(Touch* touch) {
  TovMenu::touchEnded(touch);
  // This comes after the base class has handled the touch, so that the stored selection has the
  // last word on the look.
  drawSelection();
}

void TabBar::touchCancelled(Touch* touch) {
  TovMenu::touchCancelled(touch);
  drawSelection();
}
