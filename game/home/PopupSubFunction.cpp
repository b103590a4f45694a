/*
 * Frames one home screen in a popup. The type chosen at creation is turned into a screen and a
 * title only when the popup enters; the frame is then sized around that screen. The screen must
 * therefore exist, with its final size, before initUI runs.
 */
#include "game/home/PopupSubFunction.h"

#include "game/core/items/E_ITEMS.h"
#include "game/home/mine/UILayoutMine.h"
#include "game/home/myhome/UILayoutMyHome.h"
#include "game/home/shop/UILayoutShopItem.h"
#include "game/home/town/UILayoutTown.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

PopupSubFunction* PopupSubFunction::create(E_TYPE type) {
  auto* popup = make<PopupSubFunction>(DelegatePopupType::FRAMED);
  if (popup) popup->setType(type);
  return popup;
}

void PopupSubFunction::onEnter() {
  DelegatePopup::onEnter();
  // The popup may enter more than once; the screen built the first time is kept.
  if (_tab) return;
  initVar();
  // A type outside the four leaves no screen, and then nothing is laid out.
  if (_tab) initUI();
}

void PopupSubFunction::initVar() {
  const auto choose = [this](Node* tab, const char* titleKey) {
    _tab = tab;
    _title = ui::text(titleKey);
  };
  switch (_type) {
    case MINE:
      return choose(UILayoutMine::create(), "t_ui_mine");
    case MY_HOME:
      return choose(UILayoutMyHome::create(), "t_ui_myhome_name");
    case ITEM_SHOP:
      return choose(UILayoutShopItem::create(), "t_ui_item");
    case TOWN:
      return choose(UILayoutTown::create(), "t_ui_town_title");
  }
}

void PopupSubFunction::initUI() {
  constexpr float margin = 25, barHeight = 50, titleHeight = 75;
  // The heights add up without gaps: a screen of 1045 makes a frame of 1195. The currency bar
  // hangs from 1120 down to 1070, which is where the screen, standing at 25, ends.
  _frame->setContentSize(_tab->contentSize() + Size(0, margin + barHeight + titleHeight));
  standAtBottom(margin);
  addTitle(_title);
  addCloseButton();

  const float middle = _frame->width() / 2;
  const E_ITEMS gold = _place == E_PLACE::DEVIL ? E_ITEMS::DEVIL_GOLD : E_ITEMS::GOLD;
  UICurrency* bar = UICurrency::create({E_ITEMS::GEM, gold}, {_frame->width() - margin, barHeight});
  bar->setCurrencyEffect(false);
  ui::put(_frame, bar, {middle, _frame->height() - titleHeight}, {0.5f, 1});
  ui::put(_frame, _tab.get(), {middle, margin}, {0.5f, 0});
}
