/*
 * Draws the icon with its name and red dot; a click opens the growth popup on the track of the
 * floors once the login check passes.
 */
#include "game/shop/growth/UIGrowthPurchase.h"

#include "game/shop/CashManager.h"
#include "game/shop/growth/InfoProductGrowth.h"
#include "game/shop/growth/PopupPurchaseGrowth.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/PictureButton.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/CheckLogin.h"
#include "game/ui/popups/ShowPopup.h"

bool UIGrowthPurchase::init() {
  if (!Node::init()) return false;
  setContentSize({72, 100});
  // onClick and hasNews are static, so neither callback holds a pointer to this node.
  Node* button = ui::swellingButton("Assets/ui/bg_icon/growpackage_icon_prison.png", [](Ref*) { onClick(); });
  button->setName("GROWTH_PASS");
  ui::put(ui::addMenu(this), button, ui::middle(this));
  addIconName(button, ui::text("t_cash_title_simple_402"), 10);
  addCheckedReddot(button, {button->width(), button->height()}, {0.8f, 0.8f}, 2, hasNews)->setScale(0.7f);
  return true;
}

// Asks about the track of the floors alone, the same one that a click opens.
bool UIGrowthPurchase::hasNews() {
  return CashManager::getInstance()->isGrowthReward(InfoProductGrowth::floorTrack);
}

void UIGrowthPurchase::onClick() {
  if (checkLogin()) showPopup<PopupPurchaseGrowth>(InfoProductGrowth::floorTrack);
}
