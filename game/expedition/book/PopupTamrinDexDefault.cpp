/*
 * Shows one page at a time under a bar of three tabs. A click on another tab stores it in _tab,
 * rebuilds the bar and lets drawMenu swap the pages, which stay in _pages so that they keep their
 * state. The tab bar must exist before a page is made, because createPage takes the page's size
 * from it.
 */
#include "game/expedition/book/PopupTamrinDexDefault.h"

#include "game/expedition/book/LayerDexEquip.h"
#include "game/expedition/book/LayerDexMonster.h"
#include "game/expedition/book/PopupTamrinDexExplain.h"
#include "game/expedition/loots/LayerDexLoots.h"
#include "game/expedition/loots/LootsManager.h"
#include "game/player/formulas/GameData.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

constexpr float titleHeight = 75, tabBarHeight = 80, tabHeight = 64;
constexpr float sideMargin = 6, bottomMargin = 25;

bool hasMonsterNews() {
  return GameData::getInstance()->isMonsterSoulLevel();
}

bool hasLootNews() {
  const auto* loots = LootsManager::getInstance();
  return loots->isLootLevelupPossible() || loots->isSynthesizeEnd();
}

}  // namespace

bool PopupTamrinDexDefault::init(E_TYPE tab) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Must be set before uiMenu, which lights this tab and opens its page.
  _tab = tab;
  _frame->setContentSize({width(), 1327});
  addTitle(ui::text("t_ui_menu_tamrindex"));
  addCloseButton();
  uiHelpButton();
  _tabBar = ui::put(_frame, ui::group({_frame->width() - 2 * sideMargin, tabBarHeight}),
                    {sideMargin, _frame->height() - titleHeight - tabBarHeight});
  uiMenu();
  return true;
}

bool PopupTamrinDexDefault::hasNews() {
  return hasMonsterNews() || hasLootNews();
}

void PopupTamrinDexDefault::uiHelpButton() {
  auto* help =
      ui::button("Assets/ui/tamrindex/btn_help.png", [](Ref*) { showPopup<PopupTamrinDexExplain>(); });
  help->setName("HELP");
  help->setTouchRect(help->contentSize() * 1.5f);
  ui::put(ui::addMenu(_frame), help, {help->width(), _frame->height() - titleHeight / 2});
}

void PopupTamrinDexDefault::uiMenu() {
  // Whether a tab is lit is settled when its button is made, so a change of tab makes the buttons
  // anew.
  _tabBar->removeAll();
  auto* menu = ui::addMenu(_tabBar);
  menu->setName("MENU");
  uiTab(menu, WEAPONS, "t_ui_tamrindex_menu_1", nullptr);
  uiTab(menu, MONSTERS, "t_ui_tamrindex_menu_2", hasMonsterNews);
  uiTab(menu, LOOTS, "t_ui_loots_title_1", hasLootNews);
  drawMenu();
}

void PopupTamrinDexDefault::uiTab(Node* menu, E_TYPE tab, const char* captionKey, bool (*hasNews)()) {
  const Size size(_tabBar->width() / 3, tabHeight);
  Node* button =
      ui::tabButton(ui::text(captionKey), size, tab == _tab, [this, tab](Ref*) { onClickMenu(tab); });
  button->setName("BOOK_TAB_" + std::to_string(tab));
  // Tabs are numbered from 1, so they stand at 0.5, 1.5 and 2.5 tab widths.
  ui::put(menu, button, {size.width * (static_cast<float>(tab) - 0.5f), size.height / 2});
  if (hasNews) addCheckedReddot(button, {size.width - 20, size.height - 20}, {0.5f, 0.5f}, 2, hasNews);
}

void PopupTamrinDexDefault::onClickMenu(E_TYPE tab) {
  if (tab == _tab) return;
  _tab = tab;
  uiMenu();
}

void PopupTamrinDexDefault::drawMenu() {
  if (_shownPage) _shownPage->setVisible(false);
  // A reference into the map: a tab not opened before gets a null slot, and the new page is stored
  // through it. If createPage gives null, the slot stays null and the next opening tries again.
  Node*& page = _pages[_tab];
  if (!page) {
    page = createPage();
    if (page) ui::put(_frame, page, {sideMargin, bottomMargin});
  }
  _shownPage = page;
  if (page) page->setVisible(true);
}

Node* PopupTamrinDexDefault::createPage() const {
  // The page reaches from the bottom margin up to the tab bar: 1327 - 75 - 80 = 1172 is the bar's
  // lower edge, which leaves 1172 - 25 = 1147.
  const Size size(_tabBar->width(), _tabBar->position().y - bottomMargin);
  switch (_tab) {
    case WEAPONS:
      return LayerDexEquip::create(size, _place);
    case MONSTERS:
      return LayerDexMonster::create(size);
    case LOOTS:
      return LayerDexLoots::create(size);
  }
  return nullptr;
}
