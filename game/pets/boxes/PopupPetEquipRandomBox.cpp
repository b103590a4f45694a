/*
 * Shows the room where the player picks boxes to open, with the shop as a panel that comes up
 * together with it. _shop points to the panel and also tells whether it is open; closing the panel
 * clears it through callbackBoxShopHide. A press is checked here and then handed to a new
 * PopupPetEquipBoxReward, which sends the request and shows the result. When that popup closes, it
 * closes this one too.
 */
#include "game/pets/boxes/PopupPetEquipRandomBox.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/UtilsDate.h"
#include "game/core/calendar/EventManager.h"
#include "game/core/calendar/TimedEvents.h"
#include "game/core/items/E_ITEMS.h"
#include "game/pets/boxes/BoxTexts.h"
#include "game/pets/boxes/PopupPetEquipBoxReward.h"
#include "game/pets/boxes/PopupPetEquipBoxShop.h"
#include "game/ui/Countdown.h"
#include "game/ui/OutlinedLabel.h"
#include "game/ui/UIReddot.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/UICurrency.h"

PopupPetEquipRandomBox::PopupPetEquipRandomBox() = default;
PopupPetEquipRandomBox::~PopupPetEquipRandomBox() = default;

bool PopupPetEquipRandomBox::init() {
  // The depth of 150 makes room for the currency bar: it ends 75 + 70 = 145 below the top of the
  // frame, just where the content, raised by 5, begins.
  if (!initBoxes(666, "t_pet_equip_randombox", 150)) return false;
  _shopButton = ui::button("Assets/ui_common/btn_down_bar_1.png", ui::text("t_pet_equip_box_shop"),
                           [this](Ref*) { onBoxShop(); });
  // Has a menu of its own on the frame, so clearContent doesn't remove it. It hangs 10 below the
  // frame's lower edge.
  ui::put(ui::addMenu(_frame), _shopButton, {_frame->width() / 2, -10}, {0.5f, 1})->setName("BOX_SHOP");
  uiCurrency();
  uiContents();
  // Must follow uiContents, which sets _isEvent through clearContent.
  standAtBottom(_isEvent ? 450 : 500);
  return true;
}

void PopupPetEquipRandomBox::show() {
  PopupPetEquipBoxes::show();
  // The shop is opened with the popup; its button is needed only after the player has closed it.
  onBoxShop();
}

void PopupPetEquipRandomBox::hide() {
  // Goes first: the shop's own hide calls back into callbackBoxShopHide, which still redraws this
  // popup.
  if (_shop) _shop->hide();
  PopupPetEquipBoxes::hide();
}

// --- Building -----------------------------------------------------------------------------------

void PopupPetEquipRandomBox::uiCurrency() {
  Node* bar = ui::put(_frame, NineSlice::create("Assets/ui_common/base_box_1_1.png", {}, {736, 70}),
                      {_frame->width() / 2, _frame->height() - 75}, {0.5f, 1});
  // The same three currencies that the shop takes.
  const std::vector kinds = {E_ITEMS::COSTUME_COIN, E_ITEMS::HONOR_POINT, E_ITEMS::MATERIAL};
  ui::put(bar, UICurrency::create(kinds, {660, 50}), ui::middle(bar) + Vec2(35, 0), {0.5f, 0.5f});
}

void PopupPetEquipRandomBox::uiContents() {
  clearContent();
  const float middle = _content->width() / 2;
  ui::put(_content, ui::pixelArt("Assets/ui/pet/pet_equipment_room_2.png", 4), {middle, 2}, {0.5f, 0});
  Node* strip = ui::put(_content, NineSlice::create("Assets/ui_common/base_box_1_2.png", {}, {736, 35}),
                        {middle, _content->height()}, {0.5f, 1});
  const ui::Look look{.size = 22, .color = {255, 255, 0}, .box = {strip->width() - 20, 0}, .wraps = false};
  ui::put(strip, ui::label(ui::text("t_pet_equip_notice_reset"), look), ui::middle(strip));

  // The usual box turns into a special one and back.
  Sprite* box = Sprite::create(_isEvent ? "Assets/ui/pet/pet_equipment_event_box_1.png"
                                        : "Assets/ui/pet/pet_equipment_box_1.png");
  ui::put(_content, box, ui::middle(_content) + Vec2(0, 25));
  // The special box lies on the usual one and starts fully visible. It fades for 1.5 seconds,
  // leaves the usual one in view for 2, returns in 1.5 and stays for 2, so a round takes 7
  // seconds.
  ui::put(box, Sprite::create("Assets/ui/pet/pet_equipment_box2_1.png"), ui::middle(box))
      ->run(action::forever(
          action::sequence(action::fadeOut(1.5f), action::wait(2), action::fadeIn(1.5f), action::wait(2))));
  // Starts 40 lower, to keep clear of the strip, which is 35 high.
  uiControls(_content->height() - 40);
  if (_isEvent) uiEventTip();
}

void PopupPetEquipRandomBox::uiEventTip() {
  const InfoActivatedEvent* event = EventManager::getInstance()->getActivatedEvent(timedEvent::petEquipBox);
  // The flag and the calendar are asked separately, so the event may be absent here; the popup
  // then does without the tip.
  if (!event) return;
  Sprite* panel = ui::put(_content, Sprite::create("Assets/ui/pet/event_pet_box_1_1.png"),
                          {_content->width() / 2, _frame->height()}, {0.5f, 0});
  const ui::Look look{.size = 26, .box = {340, 110}, .horizontal = Align::start};
  ui::put(panel, ui::label(ui::text("t_pet_equip_event_title"), look), {200, 85}, {0, 0.5f});

  const auto date = [](int64_t time) { return UtilsDate::getTimeString(time, UtilsDate::DATE); };
  CText* dates =
      ui::outlinedLabel(date(event->getEventStart()) + " ~ " + date(event->getEventEnd()), {.size = 22});
  ui::put(panel, dates, {200, panel->height() - 38}, {0, 0.5f});
  // Worked out when the panel is drawn, so the text changes only with a rebuild.
  const ui::TimeLeft left(event->getEventEnd() - UtilsDate::getTime());
  ui::put(panel,
          ui::label(ui::text("t_pet_equip_event_days", ui::daysAndHours(left)),
                    {.size = 22, .color = ui::yellow}),
          dates->position() + Vec2(dates->width() + 15, 0), {0, 0.5f});
  ui::put(panel, UIReddot::create(E_REDDOT_TYPE::EVENT, {0, 1}), {10, panel->height() - 8});

  auto* rules = ui::button("Assets/ui_common/icon_help.png", [](Ref*) { showRules(boxText::eventRules()); });
  // Takes touches in an area 1.8 times the size of the small icon.
  rules->setTouchRect(rules->contentSize() * 1.8f);
  ui::put(ui::addMenu(panel), rules, {panel->width() - rules->width(), rules->height()})
      ->setName("EVENT_TIP");
}

// --- The shop -----------------------------------------------------------------------------------

void PopupPetEquipRandomBox::onBoxShop() {
  // Besides show and the button, checkBoxes comes here when boxes are lacking. A shop that is
  // already open is kept, so there are never two.
  if (_shop) return;
  _shopButton->setVisible(false);
  _shop = PopupPetEquipBoxShop::create(false);
  _shop->setPopupPosition(_frame->position());
  _shop->setCallbackRedraw(whileAlive(this, [this] { uiContents(); }));
  // Without this callback _shop would keep pointing to a closed panel, and no new one could be
  // opened.
  _shop->setCallbackHide(whileAlive(this, [this] { callbackBoxShopHide(); }));
  _shop->show();
}

void PopupPetEquipRandomBox::showNewCounts() {
  uiContents();
  // Special boxes count towards the shop's free box.
  if (_shop) _shop->uiContents();
}

void PopupPetEquipRandomBox::callbackBoxShopHide() {
  // Cleared first, so that onBoxShop can open a shop again.
  _shop = nullptr;
  _shopButton->setVisible(true);
  uiContents();
}

// --- Opening ------------------------------------------------------------------------------------

void PopupPetEquipRandomBox::onUseBox(int count, E_PET_BOX_TYPE type) {
  // The stock comes first: a player without enough boxes is offered some, and isn't bothered with
  // the warning about full pieces.
  if (checkBoxes(count, type) && checkRoom(count, type)) callbackUseBox(count, type);
}

void PopupPetEquipRandomBox::callbackUseBox(int count, E_PET_BOX_TYPE type) {
  // Checked again, because the warning may have been open for a while, and in that time the event
  // may have ended.
  if (!checkBoxes(count, type)) return;
  // The opening has a shop of its own.
  if (_shop) _shop->hide();
  PopupPetEquipBoxReward* opening = PopupPetEquipBoxReward::create(type);
  opening->setCallbackRedraw(whileAlive(this, [this] { uiContents(); }));
  opening->setCallbackHide(whileAlive(this, [this] { hide(); }));
  // Shown before it is told to open the boxes, and with both callbacks set, since a failed request
  // closes it and with it this popup.
  opening->show();
  opening->callbackUseBox(count, type);
}
