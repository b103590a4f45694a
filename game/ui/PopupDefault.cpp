/*
 * Builds a framed popup from three bars stacked in _frame: title, message and buttons. Each bar
 * has a method that throws the old one away and builds it anew from the stored texts, size,
 * alignment and buttons. drawContainer then fits the frame to the bars and places them, so it has
 * to follow every rebuild. init does all this once without a button; adding a button or changing
 * the size or alignment later repeats only the steps concerned.
 */
#include "game/ui/PopupDefault.h"

#include "engine/nodes/NineSlice.h"
#include "engine/nodes/Sprite.h"
#include "game/core/InfoItems.h"
#include "game/core/TextManager.h"
#include "game/ui/CText.h"
#include "game/ui/Fonts.h"
#include "game/ui/TovMenu.h"
#include "game/ui/TovMenuItemSprite.h"

using TovNode::TovMenu;
using TovNode::TovMenuItemSprite;

PopupDefault::PopupDefault() = default;
PopupDefault::~PopupDefault() = default;

PopupDefault* PopupDefault::create(const std::string& title, const std::string& message) {
  return make<PopupDefault>(title, message);
}

// The texts are stored first, as uiTop and uiContent read them, and drawContainer comes last, as
// it reads the heights of bars that must exist by then.
bool PopupDefault::init(const std::string& title, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _title = title;
  _message = message;
  uiTop();
  uiContent();
  uiButton();
  drawContainer();
  return true;
}

PopupDefault* PopupDefault::showNotice(const std::string& key, Callback callback) {
  return showNoticeText(TextManager::getInstance()->text(key), std::move(callback));
}

// The one button also sets the back key's action, so the callback runs for a click and for the
// back key alike.
PopupDefault* PopupDefault::showNoticeText(const std::string& message, Callback callback) {
  const TextManager* texts = TextManager::getInstance();
  PopupDefault* popup = create(texts->text("t_ui_notice"), message);
  popup->addButton(texts->text("t_ui_confirm"), true, std::move(callback));
  popup->show();
  return popup;
}

// --- Buttons ------------------------------------------------------------------------------------

TovMenuItemSprite* PopupDefault::addButton(const std::string& text, bool isBackKey, Callback callback,
                                           bool isClose) {
  TovMenuItemSprite* button = addEmptyButton(isBackKey, std::move(callback), isClose);
  Label* label = Label::create(text, fonts::normal, 24);
  label->setBox(button->contentSize() + Size(-20, -20));
  label->setAlign(Align::centre, Align::centre);
  label->setOverflow(Overflow::shrink);
  label->setPosition(button->width() / 2, button->height() / 2);
  button->add(label);
  return button;
}

TovMenuItemSprite* PopupDefault::addButton(InfoItems* item, bool isBackKey, Callback callback, bool isClose) {
  TovMenuItemSprite* button = addEmptyButton(isBackKey, std::move(callback), isClose);
  button->setTag(isBackKey ? 1 : 0);
  // Without an item the button has no picture or number, but is laid out and clicks like the
  // others.
  if (!item) return button;
  Sprite* icon = Sprite::create(item->getPath());
  icon->setPosition(button->width() * 0.35f, button->height() / 2);
  button->add(icon);
  Label* count = Label::create(item->getCount(), fonts::normal, 24);
  // Anchored at its left end, so that a longer number grows away from the icon.
  count->setAnchor(0, 0.5f);
  count->setPosition(button->width() * 0.48f, button->height() / 2);
  button->add(count);
  return button;
}

TovMenuItemSprite* PopupDefault::addEmptyButton(bool isBackKey, Callback callback, bool isClose) {
  // A copy, taken before the callback moves into the click below. The last button added as back
  // key wins.
  if (isBackKey) _backKeyAction = callback;
  auto* button = TovMenuItemSprite::create(Sprite::create("Assets/ui_common/popup_btn_no.png"), nullptr,
                                           [this, callback = std::move(callback), isClose](Ref*) {
                                             if (callback) callback(this);
                                             if (isClose) hide();
                                           });
  _buttons.push(button);
  uiButton();
  drawContainer();
  return button;
}

// The action is taken out before it runs, so it runs once even if the back key comes again. The
// popup hides in any case, also when the button itself was added with isClose false.
void PopupDefault::backkey() {
  if (const Callback action = std::exchange(_backKeyAction, nullptr)) action(this);
  hide();
}

// --- Layout -------------------------------------------------------------------------------------

void PopupDefault::setContentSize(Size size) {
  // The width is that of the whole popup, the height that of the message alone.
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
  Label* title = Label::create(_title, fonts::normal, 28);
  title->setBox({bar->width() - 40, bar->height()});
  title->setAlign(Align::centre, Align::centre);
  title->setOverflow(Overflow::shrink);
  title->setTextColor(Rgb(255, 223, 28));
  title->setBold(true);
  title->setPosition(bar->width() / 2, bar->height() / 2);
  bar->add(title);
}

void PopupDefault::uiContent() {
  Node* area = renewPart(_messageArea, _messageSize, {0.5f, 1});
  CText* message = CText::createWithTTF(_message, fonts::normal, 24);
  message->setTextAreaSize(_messageSize + Size(-10, -10));
  message->setTextHorizontalAlignment(_horizontal);
  message->setTextVerticalAlignment(_vertical);
  message->setTextOverflow(Overflow::shrink);
  message->setPosition(area->width() / 2, area->height() / 2);
  area->add(message);
}

// Pairs from top to bottom; an odd last button stands in the middle.
void PopupDefault::uiButton() {
  constexpr float gap = 20;
  // All buttons are laid out with the size of the first.
  const Size button = _buttons.empty() ? Size() : _buttons[0]->boundingBox().size();
  const size_t count = _buttons.size();
  const size_t rows = (count + 1) / 2;
  // With 3 buttons 80 high there are 2 rows, and 2 * 100 - 20 = 180. Without buttons this is -20,
  // which the least bar height below makes good.
  const float height = (button.height + gap) * static_cast<float>(rows) - gap;

  auto* menu = TovMenu::create();
  for (size_t i = 0; i < count; ++i) {
    const bool isAlone = i + 1 == count && count % 2 == 1;
    const float side = isAlone ? 0 : i % 2 == 0 ? -0.5f : 0.5f;
    // Measured from the menu's middle: with buttons 200 by 80, a pair stands at x -110 and 110,
    // and two rows at y 50 and -50.
    _buttons[i]->setPosition(
        side * (button.width + gap),
        (height - button.height) / 2 - static_cast<float>(i / 2) * (button.height + gap));
    menu->add(_buttons[i]);
  }
  Node* bar = renewPart(_buttonBar, {_messageSize.width, std::max(height + 30, 119.0f)}, {0.5f, 0});
  menu->setPosition(bar->width() / 2, bar->height() / 2 + 5);
  bar->add(menu);
}

// Stacks from the top down: 75 of title, 200 of message and 119 of buttons make a frame 394 high,
// with the title's top at 394 and the message's at 319.
void PopupDefault::drawContainer() {
  const float width = _messageSize.width;
  const float height = _titleBar->height() + _messageSize.height + _buttonBar->height();
  _frame->setContentSize({width, height});
  _titleBar->setPosition(width / 2, height);
  _messageArea->setPosition(width / 2, height - _titleBar->height());
  _buttonBar->setPosition(width / 2, 0);
}
