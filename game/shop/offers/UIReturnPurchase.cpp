/*
 * Puts up a captioned icon that opens the returning player's popup. The event is checked at the
 * tap and not when the icon is made, so an icon that outlives the event calls the reload callback
 * and opens nothing.
 */
#include "game/shop/offers/UIReturnPurchase.h"

#include "engine/nodes/Label.h"
#include "engine/widgets/Button.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/shop/offers/PopupPurchaseReturn.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/ShowPopup.h"

bool UIReturnPurchase::init() {
  if (!Node::init()) return false;
  setContentSize({72, 100});
  Button* button = ui::put(this, Button::create("Assets/ui/bg_icon/icon_return.png"), ui::middle(this));
  button->setName("RETURN_PACKAGE");
  button->setPressZoom(0.05f);
  button->onClick([this](Ref*) { onClick(); });
  CText* caption = ui::outlinedLabel(ui::text("t_ui_purchase_return_msg_12"),
                                     {.size = 16, .box = {width() + 20, 30}, .vertical = Align::start}, 1);
  ui::put(this, caption, ui::middle(this) - Vec2(0, 15), {0.5f, 1});
  return true;
}

// Without a callback, a tap after the event's end does nothing.
void UIReturnPurchase::onClick() {
  if (EventManager::getInstance()->isActivatedEvent(timedEvent::returnPackage))
    return showPopup<PopupPurchaseReturn>();
  if (_reload) _reload();
}
