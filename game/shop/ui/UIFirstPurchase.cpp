/*
 * Puts up a shop icon with a caption and a red dot, and checks every two seconds whether the first
 * bonus is still offered. A press opens the popup for the first purchase. Once the offer has
 * ended, the check stops the button's actions and calls the reload callback, which leaves it to
 * the owner to take the icon away.
 */
#include "game/shop/ui/UIFirstPurchase.h"

#include "engine/actions/Actions.h"
#include "engine/widgets/Button.h"
#include "game/shop/CashManager.h"
#include "game/shop/ui/PopupPurchaseFirst.h"
#include "game/ui/ButtonMarks.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"

bool UIFirstPurchase::init() {
  if (!Node::init()) return false;
  setContentSize({72, 100});

  Button* button = Button::create("Assets/ui/bg_icon/icon_bonus1_1.png");
  button->setName("FIRST_PURCHASE");
  button->setPressZoom(0.05f);
  button->onClick([](Ref*) { PopupPurchaseFirst::showWithWayToShop(); });
  _button = ui::put(this, button, ui::middle(this), {0.5f, 0.5f});

  const ui::Look look{.size = 16, .box = {width() + 20, 44}, .vertical = Align::start};
  CText* caption = ui::outlinedLabel(ui::text("t_ui_purchase_bonus_msg_10"), look, 1);
  caption->setLineSpacing(-10);
  ui::put(this, caption, ui::middle(this) - Vec2(0, 15), {0.5f, 1});

  addCheckedReddot(button, {width() - 10, height() - 20}, {0, 1}, 2, hasNews)->setScale(0.7f);
  _button->run(action::forever(
      action::sequence(action::call(whileAlive(this, [this] { check(); })), action::wait(2))));
  return true;
}

// The dot needs an offer first. Then a bonus that waits shows it even after the popup was seen;
// otherwise it shows until the popup has been seen.
bool UIFirstPurchase::hasNews() {
  const CashManager* shop = CashManager::getInstance();
  if (!shop->isFirstBonusOffered()) return false;
  return shop->getFirstBonusResult() == CashManager::firstBonusWaiting || !PopupPurchaseFirst::wasSeen();
}

void UIFirstPurchase::check() {
  if (CashManager::getInstance()->isFirstBonusOffered()) return;
  // Ends the loop before the callback runs, so that the callback isn't called again two seconds
  // later.
  _button->stopActions();
  if (_reload) _reload();
}
