/*
 * Builds a message box from three strips inside _frame: title, message and buttons. init makes all
 * three, and drawContainer then sizes the frame and stacks them, so it must come after every
 * change of a strip's size. The static helpers create a box, add its buttons through addButton and
 * show it before they return it. A button's callback runs before the popup hides, and the action
 * of the last isBackKey button is also kept for backkey.
 */
#include "game/ui/popups/PopupDefault.h"

#include "engine/nodes/Sprite.h"
#include "game/core/items/InfoItems.h"
#include "game/shell/start/NewDay.h"
#include "game/ui/Ui.h"

using TovNode::TovMenu;
using TovNode::TovMenuItemSprite;

namespace {

constexpr const char* buttonPicture = "Assets/ui_common/popup_btn_no.png";

// The price or the goods that it names may be others on the next day, so it then takes no for an answer.
void showUntilMidnight(PopupDefault* question) {
  question->show();
  // Goes through backkey, not hide, so that the isBackKey button's action runs too: in ask that is
  // `no`, in offer nothing, since the closing button has no callback there.
  NewDay::tell(question, [question] { question->backkey(); });
}

}  // namespace

PopupDefault::PopupDefault() = default;
PopupDefault::~PopupDefault() = default;

PopupDefault* PopupDefault::create(const std::string& title, const std::string& message) {
  return make<PopupDefault>(title, message);
}

bool PopupDefault::init(const std::string& title, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _title = title;
  _message = message;
  // All three strips must exist before drawContainer, which reads the heights of the title and
  // button bars. Without buttons the bar still takes its least height of 119, so a fresh box is
  // 500 wide and 75 + 250 + 119 = 444 high.
  uiTop();
  uiContent();
  uiButton();
  drawContainer();
  return true;
}

PopupDefault* PopupDefault::ask(const std::string& title, const std::string& message,
                                std::function<void()> yes, std::function<void()> no) {
  // Fits an answer without parameters to Callback. An empty answer is allowed: the button then
  // only closes the popup.
  const auto calling = [](std::function<void()> answer) {
    return [answer = std::move(answer)](PopupDefault*) {
      if (answer) answer();
    };
  };
  PopupDefault* popup = create(title, message);
  popup->addButton(ui::text("t_ui_no"), true, calling(std::move(no)));
  popup->addButton(ui::text("t_ui_yes"), false, calling(std::move(yes)));
  showUntilMidnight(popup);
  return popup;
}

PopupDefault* PopupDefault::offer(const std::string& message, const std::string& closeKey,
                                  const std::string& goOnKey, std::function<void()> goOn) {
  return offer(ui::text("t_ui_notice"), message, closeKey, goOnKey, std::move(goOn));
}

PopupDefault* PopupDefault::offer(const std::string& title, const std::string& message,
                                  const std::string& closeKey, const std::string& goOnKey,
                                  std::function<void()> goOn) {
  PopupDefault* popup = create(title, message);
  popup->addButton(ui::text(closeKey));
  // Unlike the answers of ask, goOn is called without a test, so it must hold a function.
  popup->addButton(ui::text(goOnKey), false, [goOn = std::move(goOn)](PopupDefault*) { goOn(); });
  showUntilMidnight(popup);
  return popup;
}

PopupDefault* PopupDefault::showNotice(const std::string& key, Callback callback) {
  return showNoticeText(ui::text(key), std::move(callback));
}

PopupDefault* PopupDefault::showNoticeText(const std::string& message, Callback callback) {
  return tell(ui::text("t_ui_notice"), message, std::move(callback));
}

PopupDefault* PopupDefault::tell(const std::string& title, const std::string& message, Callback callback) {
  PopupDefault* popup = create(title, message);
  // The only button is the back key's as well, so the callback runs whichever way the player
  // confirms.
  popup->addButton(ui::text("t_ui_confirm"), true, std::move(callback));
  popup->show();
  return popup;
}

// --- Buttons ------------------------------------------------------------------------------------

TovMenuItemSprite* PopupDefault::addButton(const std::string& text, bool isBackKey, Callback callback,
                                           bool isClose) {
  return addButton(ui::button(buttonPicture, text, nullptr), isBackKey, std::move(callback), isClose);
}

// The item's picture is centred at 35% of the button's width and its count begins at 48%, so a
// longer count grows to the right, away from the picture. A null item gives a plain button.
TovMenuItemSprite* PopupDefault::addButton(InfoItems* item, bool isBackKey, Callback callback, bool isClose) {
  TovMenuItemSprite* button = ui::button(buttonPicture, nullptr);
  button->setTag(isBackKey ? 1 : 0);
  if (item) {
    ui::put(button, Sprite::create(item->getPath()), {button->width() * 0.35f, button->height() / 2});
    const ui::Look look{.box = {button->width() * 0.48f, 0}, .horizontal = Align::start, .wraps = false};
    ui::put(button, ui::label(item->getCountText(), look), {button->width() * 0.48f, button->height() / 2},
            {0, 0.5f});
  }
  return addButton(button, isBackKey, std::move(callback), isClose);
}

TovMenuItemSprite* PopupDefault::addButton(TovMenuItemSprite* button, bool isBackKey, Callback callback,
                                           bool isClose) {
  // Copied before the next statement moves the callback away. A later isBackKey button replaces
  // the action, even with an empty callback; backkey then only hides.
  if (isBackKey) _backKeyAction = callback;
  button->setCallback([this, callback = std::move(callback), isClose](Ref*) {
    if (callback) callback(this);
    if (isClose) hide();
  });
  _buttons.push(button);
  // A third button opens a second row, which can make the bar higher, so the buttons are laid out
  // anew and the frame is measured again after each one.
  uiButton();
  drawContainer();
  return button;
}

void PopupDefault::backkey() {
  // The action is taken out before it runs, so if it leads back here, or the key comes twice, it
  // isn't called a second time.
  if (const Callback action = std::exchange(_backKeyAction, nullptr)) action(this);
  hide();
}

// --- Layout -------------------------------------------------------------------------------------

void PopupDefault::setContentSize(Size size) {
  // The button bar isn't rebuilt and keeps its old width. Its anchor is in the middle of its lower
  // edge, so drawContainer still centres the buttons under a wider or narrower message.
  _messageSize = size;
  uiTop();
  uiContent();
  drawContainer();
}

void PopupDefault::setContentPosition(double x, double y) {
  _frame->setPosition(static_cast<float>(x), static_cast<float>(y));
}

void PopupDefault::setAlignment(Align horizontal, Align vertical) {
  if (horizontal == _horizontal && vertical == _vertical) return;
  _horizontal = horizontal;
  _vertical = vertical;
  uiContent();
  drawContainer();
}

// Replaces a strip by an empty one of the given size and stores it in `part`. The new strip has no
// position yet; that is left to drawContainer, which callers must run afterwards.
Node* PopupDefault::renewPart(RefPtr<Node>& part, Size size, Vec2 anchor) {
  if (part) part->removeFromParent();
  part = Node::create();
  part->setContentSize(size);
  part->setAnchor(anchor);
  _frame->add(part);
  return part;
}

void PopupDefault::uiTop() {
  Node* bar = renewPart(_titleBar, {_messageSize.width, 75}, {0.5f, 1});
  CText* title = ui::label(_title, {.size = 28, .color = {255, 223, 28}, .box = {bar->width() - 40, 60}});
  title->enableBold();
  ui::put(bar, title, {bar->width() / 2, bar->height() / 2});
}

void PopupDefault::uiContent() {
  Node* area = renewPart(_messageArea, _messageSize, {0.5f, 1});
  // Lines that begin at the edge keep further from the frame.
  const Size box = _messageSize + Size(_horizontal == Align::centre ? -30 : -50, -10);
  ui::put(area, ui::label(_message, {.box = box, .horizontal = _horizontal, .vertical = _vertical}),
          {area->width() / 2, area->height() / 2});
}

// Pairs from top to bottom; an odd last button stands in the middle.
void PopupDefault::uiButton() {
  constexpr float gap = 20;
  const Size button = _buttons.empty() ? Size() : _buttons[0]->boundingBox().size();
  const size_t count = _buttons.size();
  const size_t rows = (count + 1) / 2;
  // One gap fewer than rows. Three buttons 60 high make 2 rows and 2 * 80 - 20 = 140; the rows'
  // centres then lie at 40 and -40 around the menu's origin, and the third button has side 0. The
  // first button's size counts for all.
  const float height = (button.height + gap) * static_cast<float>(rows) - gap;

  auto* menu = TovMenu::create();
  for (size_t i = 0; i < count; ++i) {
    const bool isAlone = i + 1 == count && count % 2 == 1;
    const float side = isAlone ? 0 : i % 2 == 0 ? -0.5f : 0.5f;
    _buttons[i]->setPosition(
        side * (button.width + gap),
        (height - button.height) / 2 - static_cast<float>(i / 2) * (button.height + gap));
    menu->add(_buttons[i]);
  }
  // With those 140 the bar is 170 high. One row of the same buttons would need only 90 and gets
  // 119.
  Node* bar = renewPart(_buttonBar, {_messageSize.width, std::max(height + 30, 119.0f)}, {0.5f, 0});
  ui::put(bar, menu, {bar->width() / 2, bar->height() / 2 + 5});
}

// Stacks the strips from the top without gaps. At the first sizes the title hangs from 444, the
// message from 369, and the message ends at 119, where the button bar begins.
void PopupDefault::drawContainer() {
  const float width = _messageSize.width;
  const float height = _titleBar->height() + _messageSize.height + _buttonBar->height();
  _frame->setContentSize({width, height});
  _titleBar->setPosition(width / 2, height);
  _messageArea->setPosition(width / 2, height - _titleBar->height());
  _buttonBar->setPosition(width / 2, 0);
}
