/*
 * Shows the outcome of a throw, or an error with a button back if the number is below 1. initDice
 * sets up the frame and picks one of the two; Look supplies the texts and the speed, so other
 * popups can reuse it. A valid throw runs on a timer: the die rolls, the number appears, and the
 * popup closes itself. Both ways end in onClickClose, which tells the owner before hiding.
 */
#include "game/events/dice/PopupDice.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/actions/Animation.h"
#include "engine/nodes/Sprite.h"
#include "game/core/SafeFormat.h"
#include "game/core/SoundManager.h"
#include "game/events/dice/EventViews.h"
#include "game/ui/NumberedPictures.h"
#include "game/ui/Ui.h"

namespace {

constexpr int sides = 6;
constexpr Size frameSize{500, 580};
constexpr float margin = 25, middleX = frameSize.width / 2;
// Counted from the start of the roll: the number appears after 1.1 seconds and the popup closes at
// 1.6.
constexpr float secondsUntilNumber = 1.1f, secondsWithNumber = 0.5f;

}  // namespace

bool PopupDice::init(int dice) {
  // The die shows eleven pictures, so at this speed it comes to rest after 0.55 seconds, well
  // before the number appears.
  return initDice(dice, {.secondsPerPicture = 0.05f,
                         .titleKey = "t_ui_event_boardgame_outpnt_1",
                         .messageKey = "t_ui_event_boardgame_outpnt_2",
                         .buttonKey = "t_ui_event_boardgame_outpnt_bt"});
}

bool PopupDice::initDice(int dice, const Look& look) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  setHideAll(false);
  _frame->setContentSize(frameSize);
  // A number below 1 stands for a failed throw, which has a title of its own.
  addTitle(ui::text(dice < 1 ? look.titleKey : "t_ui_event_dice_result_1"), eventViews::titleSize);
  dice < 1 ? uiError(look) : uiDice(dice, look.secondsPerPicture);
  return true;
}

void PopupDice::uiError(const Look& look) {
  auto* button = ui::button("Assets/ui_common/popup_btn_no.png", [this](Ref*) { onClickClose(); });
  ui::put(button,
          ui::label(ui::text(look.buttonKey), {.color = ui::yellow, .box = {button->width() - 20, 70}}),
          ui::middle(button));
  ui::put(ui::addMenu(_frame), button, {middleX, margin}, {0.5f, 0})->setName("BACK");
  setCloseButton(button);

  constexpr float top = frameSize.height - 100, bottom = 139;
  // The height between the button and the title that the message may fill: 480 - 139 = 341. A
  // picture takes its part from the top, so one of 150 leaves 191 for the text.
  float room = top - bottom;
  if (look.picture)
    room -= ui::put(_frame, Sprite::create(look.picture), {middleX, top}, {0.5f, 1})->height();
  ui::put(_frame, ui::label(ui::text(look.messageKey), {.size = 25, .box = {frameSize.width - 60, room}}),
          {middleX, bottom}, {0.5f, 0});
}

void PopupDice::uiDice(int dice, float secondsPerPicture) {
  // It closes by itself, and then the token walks.
  setHideBackKey(false);
  Node* content = ui::put(_frame, ui::group({frameSize.width - 2 * margin, 455}), {margin, margin}, {0, 0});
  const Vec2 middle = ui::middle(content);

  std::vector<std::string> pictures = numberedPictures("Assets/ui/event/dice01_%d.png", 1, 10);
  // There are pictures for six sides only: a throw of 8 ends on the sixth, while the number
  // written below is still 8.
  pictures.push_back(SafeFormat::fill("Assets/ui/event/dice02_%d.png", std::min(dice, sides)));
  Sprite* die = ui::put(content, Sprite::create(pictures.front()), middle - Vec2(0, 82), {0.5f, 0});
  // Keeps the die in front of the glow, which is added later.
  die->setZ(10);
  die->run(action::animate(Animation::create(pictures, secondsPerPicture)));
  SoundManager::SoundEffectStart("Sound/board_dice.mp3");

  // Captures by value, because it runs long after this method has returned. The content node runs
  // the action itself, so it still exists at that time.
  const auto showNumber = [content, middle, dice] {
    ui::put(content, eventViews::glow(), middle);
    const ui::Look look{.size = 100, .color = {255, 225, 0}, .font = fonts::number};
    ui::put(content, ui::label(std::to_string(dice), look), {middle.x, 10}, {0.5f, 0})->setName("THROWN");
  };
  content->run(action::sequence(action::wait(secondsUntilNumber), action::call(showNumber),
                                action::wait(secondsWithNumber), action::call([this] { onClickClose(); })));
}

void PopupDice::onClickClose() {
  // The callback is taken out of the member before it is called, so a second close cannot run it
  // again.
  if (const auto callback = std::exchange(_callbackClose, nullptr)) callback();
  hide();
}
