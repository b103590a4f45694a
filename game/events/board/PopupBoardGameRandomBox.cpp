/*
 * Plays the opening of a box and then shows its prize in the same frame. init starts the animation
 * and a timer, and when the timer ends uiReward adds the prize and the confirm button. The back
 * key is off in between. Confirming runs the owner's callback and then hides the popup.
 */
#include "game/events/board/PopupBoardGameRandomBox.h"

#include "engine/actions/Actions.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SoundManager.h"
#include "game/core/items/InfoItems.h"
#include "game/events/dice/EventViews.h"
#include "game/ui/Ui.h"

PopupBoardGameRandomBox::PopupBoardGameRandomBox() = default;
PopupBoardGameRandomBox::~PopupBoardGameRandomBox() = default;

bool PopupBoardGameRandomBox::init(InfoItems* item) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  // Held by a RefPtr because uiReward reads it only after the wait.
  _item = item;
  setHideBackKey(false);
  setHideAll(false);
  _frame->setContentSize({500, 580});
  addTitle(ui::text(item ? "t_ui_event_dice_result_1" : "t_ui_event_dice_outpnt_1"), eventViews::titleSize);
  _content = ui::put(_frame, ui::group({450, 455}), {25, 25}, {0, 0});
  uiRandBox();
  return true;
}

void PopupBoardGameRandomBox::uiRandBox() {
  constexpr float secondsUntilReward = 1.1f;
  Sprite* box = ui::put(_content, Sprite::create("Assets/ui/event/event_box_open1_1.png"),
                        ui::middle(_content) - Vec2(0, 82), {0.5f, 0});
  // Keeps the box in front of the prize, which is added while the box may still be fading.
  box->setZ(10);
  box->run(action::sequence(ui::play("Assets/ui/event/event_box_open1_%d.png", 8), action::fadeOut(0.8f)));
  SoundManager::SoundEffectStart("Sound/create_box.mp3");
  // The timer runs beside the box's animation and does not wait for its end, so a change to either
  // duration shifts how far they overlap.
  _content->run(action::sequence(action::wait(secondsUntilReward), action::call([this] { uiReward(); })));
}

void PopupBoardGameRandomBox::uiReward() {
  const Vec2 place = ui::middle(_content) + Vec2(0, 70);
  ui::put(_content, eventViews::prize(_item), place);
  // An empty box gets no line with a name and count, only the confirm button.
  if (_item) {
    const std::string text = eventViews::nameAndCount(*_item, "t_ui_msg_get_5");
    ui::put(_content, ui::label(text, {.color = ui::gold}), place - Vec2(0, 110), {0.5f, 1});
  }
  auto* button = ui::button("Assets/ui_common/btn_ok.png", ui::text("t_ui_system_update_confirm"),
                            [this](Ref*) { onClickClose(); });
  ui::put(ui::addMenu(_content), button, {place.x, 10}, {0.5f, 0})->setName("CONFIRM");
  setCloseButton(button);
  // Leaving is possible from now on, as the close button has just been set.
  setHideBackKey(true);
}

void PopupBoardGameRandomBox::onClickClose() {
  if (_callbackClose) _callbackClose();
  hide();
}
