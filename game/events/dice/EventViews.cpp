/*
 * Makes the small views that event popups share: a lit prize, its text, a confirm button and a
 * plate with the time left. The plate renews its own content through a refresher; the others are
 * built once and handed to the caller to place.
 */
#include "game/events/dice/EventViews.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/TovUtils.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/items/InfoItems.h"
#include "game/ui/Countdown.h"
#include "game/ui/ItemViews.h"
#include "game/ui/Refresher.h"
#include "game/ui/Ui.h"

namespace {

std::string timeLeftOf(int event) {
  const EventManager* events = EventManager::getInstance();
  // Checked first, because the end time is read only from an event that is active.
  if (!events->isActivatedEvent(event)) return ui::text("t_ui_draw_msg_1");
  return ui::daysAndHours(
      ui::TimeLeft(events->getActivatedEvent(event)->getEventEnd() - UtilsDate::getTime()));
}

}  // namespace

Node* eventViews::glow() {
  return Sprite::create("Assets/ui/event/event_fx1_1.png");
}

Node* eventViews::prize(const InfoItems* item) {
  constexpr float iconSide = 176;
  Node* light = glow();
  // The icon is a child of the light, so the caller places and anchors both as one node.
  ui::put(light, ui::itemIcon(item, iconSide), ui::middle(light));
  return light;
}

std::string eventViews::nameAndCount(const InfoItems& item, const std::string& countKey) {
  return item.getText() + "\n" + ui::text(countKey, TovUtils::toInt(item.getCount()));
}

void eventViews::addConfirmButton(Node* frame, const std::string& text, std::function<void()> press) {
  // The lambda keeps its own copy of the callback, which may thus outlive this call.
  Node* button = ui::wideButton("Assets/ui_common/btn_1_1_on.png", {150, 80}, [press](Ref*) { press(); });
  ui::put(button, ui::label(text, {.color = ui::yellow, .box = {130, 70}}), ui::middle(button));
  ui::put(ui::addMenu(frame), button, {frame->width() / 2, 25}, {0.5f, 0})->setName("CONFIRM");
}

Node* eventViews::timePlate(int event) {
  Node* plate = Sprite::create("Assets/ui_common/base_text_1_2.png");
  addRefresher(plate, 60, [plate, event] {
    const ui::AmountLook look{.iconSide = 30, .textSize = 20, .maxWidth = plate->width() - 40};
    // The same function runs at every refresh, so the old text must go or the new one would be
    // drawn over it.
    plate->removeAll();
    ui::put(plate, ui::amount("Assets/icon/icon_time_1_1.png", timeLeftOf(event), look), ui::middle(plate));
  });
  return plate;
}
