/*
 * Shows one of three pages under a bar of tabs. Choosing a tab, opening the window and a refresh
 * of the guild all go through callbackSetTab, which rebuilds the bar and then shows and redraws
 * the page. The bar is made anew each time, but the pages are kept in a map and only hidden. The
 * tutorial's button belongs to the bar, so it has to be picked up again after each rebuild.
 */
#include "game/relics/PopupAdventureRelicDefault.h"

#include "game/adventure/screens/GuildTutorial.h"
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/relics/AdventureRelicManager.h"
#include "game/relics/RelicViews.h"
#include "game/relics/UILayerAdventurePurchase.h"
#include "game/relics/craft/UILayerAdventureRelicCrafting.h"
#include "game/relics/list/UILayerAdventureRelicList.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/TabCaptions.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupsAbove.h"
#include "game/ui/popups/ShowPopup.h"

namespace {
constexpr float tabBarHeight = 100;
}

PopupAdventureRelicDefault::PopupAdventureRelicDefault() = default;
PopupAdventureRelicDefault::~PopupAdventureRelicDefault() = default;

bool PopupAdventureRelicDefault::init(E_TYPE tab) {
  if (!initFrame({735, 1268}, ui::text("t_ui_advt_info_title_7"))) return false;
  standAtBottom();
  // The bar stands directly on the content: both get the same inner width, and the bar's lower
  // edge is at contentHeight.
  const float inner = _frame->width() - 10,
              contentHeight = _frame->height() - titleStripHeight - tabBarHeight;
  _tabBar = ui::put(_frame, ui::group({inner, tabBarHeight}), {5, contentHeight});
  _content = ui::put(_frame, ui::group({inner, contentHeight}), {5, 0});
  callbackSetTab(tab);
  RefreshManager::getInstance()->addUI(E_REFRESH::ADVENTURE, this);
  return true;
}

void PopupAdventureRelicDefault::showShop() {
  auto* open = returnToPopup<PopupAdventureRelicDefault>();
  open ? open->callbackSetTab(E_TYPE::SHOP) : showPopup<PopupAdventureRelicDefault>(E_TYPE::SHOP);
}

void PopupAdventureRelicDefault::refresh(E_REFRESH topic, const ValueMap& values) {
  GuildPopup::refresh(topic, values);
  if (topic != E_REFRESH::ADVENTURE) return;
  // Redraws only the page in view; a hidden one catches up when it is chosen, as uiLoadLayer
  // redraws at each choice. The tutorial comes after it because the bar has just got new buttons.
  callbackSetTab(_tab);
  showButtonForceTutorial();
}

// --- Tabs ---------------------------------------------------------------------------------------

void PopupAdventureRelicDefault::callbackSetTab(E_TYPE tab) {
  _tab = tab;
  uiTop();
  uiLoadLayer();
}

void PopupAdventureRelicDefault::uiTop() {
  _tabBar->removeAll();
  _tutorialButton = nullptr;
  auto* menu = ui::addMenu(_tabBar);
  uiTab(menu, E_TYPE::LIST, "t_ui_advt_relic_list");
  uiTab(menu, E_TYPE::CRAFTING, "t_ui_advt_info_title_8");
  uiTab(menu, E_TYPE::SHOP, "t_ui_shop_gem");
}

void PopupAdventureRelicDefault::uiTab(Node* menu, E_TYPE tab, const char* captionKey) {
  const int number = static_cast<int>(tab);
  const bool isChosen = tab == _tab;
  // On a bar 720 wide each tab is 230 wide, and their middles are at 120, 360 and 600: tab 2
  // stands in the centre and the others 240 to its sides.
  const Size size(_tabBar->width() / 3 - 10, 90);
  const std::string icon =
      TovUtils::format("Assets/ui/adventure/adventure_relic_category_%d_%d.png", number, isChosen ? 1 : 2);
  auto* button =
      ui::iconTab(icon, ui::text(captionKey), size, isChosen, [this, tab](Ref*) { callbackSetTab(tab); });
  button->setName("RELIC_TAB_" + std::to_string(number));
  ui::put(menu, button, {_tabBar->width() / 2 + (number - 2) * (size.width + 10), 0}, {0.5f, 0});

  if (tab != E_TYPE::LIST) return;
  // The dot gets the question and not an answer, so it can change without a rebuild of the bar.
  addCheckedReddot(button, {10, size.height - 10}, {0.5f, 0.5f}, relicViews::reddotSeconds,
                   [] { return AdventureRelicManager::getInstance()->isReddotCondition(); });
  if (guild::tutorialStep() == guild::step::seeRelics) _tutorialButton = button;
}

void PopupAdventureRelicDefault::uiLoadLayer() {
  if (!_pages.contains(_tab)) {
    const Page page = createPage(_tab);
    // A page without a layer is never stored, so the loop and the redraw below can use each entry
    // unchecked.
    if (!page.layer) return;
    _pages[_tab] = page;
  }
  for (const auto& [tab, page] : _pages) page.layer->setVisible(tab == _tab);
  _pages[_tab].redraw();
}

PopupAdventureRelicDefault::Page PopupAdventureRelicDefault::createPage(E_TYPE tab) {
  // Generic, so that redraw calls refreshUI on the layer's own class, though Page keeps it as a
  // plain Node. The content owns the layer, and Page has just a pointer to it; emptying the
  // content would mean emptying _pages too.
  const auto added = [this](auto* layer) {
    _content->add(layer);
    return Page{layer, [layer] { layer->refreshUI(); }};
  };
  const Size size = _content->contentSize();
  const auto callbackHide = whileAlive(this, [this] { hide(); });
  switch (tab) {
    case E_TYPE::LIST: {
      auto* list = UILayerAdventureRelicList::create(size);
      list->setCallbackHide(callbackHide);
      return added(list);
    }
    case E_TYPE::CRAFTING: {
      auto* workshop = UILayerAdventureRelicCrafting::create(size);
      workshop->setCallbackHide(callbackHide);
      workshop->setCallbackMoveShop(whileAlive(this, [this] { callbackSetTab(E_TYPE::SHOP); }));
      const Page page = added(workshop);
      // Waits until the layer hangs in the content.
      workshop->showButtonForceTutorial();
      return page;
    }
    case E_TYPE::SHOP:
      return added(UILayerAdventurePurchase::create(size));
  }
  return {};
}

// --- The tutorial, and closing ------------------------------------------------------------------

void PopupAdventureRelicDefault::showButtonForceTutorial() {
  if (guild::tutorialStep() != guild::step::seeRelics) return;
  // Gives the button away and leaves the member empty until uiTop makes the next one.
  guild::forcePress(std::exchange(_tutorialButton, nullptr),
                    whileAlive(this, [this](Ref*) { callbackSetTab(E_TYPE::LIST); }));
}

void PopupAdventureRelicDefault::onClickClose() {
  // A window that has already been taken down ignores a further press.
  if (!parent()) return;
  // Hiding may drop the last reference to the window, so this one holds it until the method ends.
  const RefPtr<Node> keep(this);
  // The hall below leads on to the office.
  if (guild::tutorialStep() == guild::step::upgradeOffice)
    RefreshManager::getInstance()->refreshUI(E_REFRESH::ADVENTURE);
  hide();
}
