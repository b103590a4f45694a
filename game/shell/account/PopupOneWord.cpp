#include "game/shell/account/PopupOneWord.h"

#include "engine/widgets/EditBox.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"

bool PopupOneWord::initWithField(Size size, const std::string& title, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(size);
  addTitle(title, 28);
  const float middle = size.width / 2;

  _field = EditBox::create({395, 74}, "Assets/ui/raid/nickname.png");
  _field->setName("FIELD");
  _field->setFont(fonts::normal, 34, Rgb::white);
  _field->setMaximum(AccountManager::longestNick);
  _field->setKeyboard(EditBox::Keyboard::address);
  _field->setSensitive(true);
  ui::put(_frame, _field, {middle, 196}, {0.5f, 0.5f});
  const Rect field = _field->boundingBox();
  ui::put(_frame, ui::label(ui::text("t_ui_nick_msg_4"), {.size = 18}), {field.right(), field.y}, {1, 1});

  const float top = size.height - 100;
  const ui::Look look{.box = {(size.width - 50) * 0.9f, top - field.top()}, .vertical = Align::start};
  ui::put(_frame, ui::label(message, look), {middle, top}, {0.5f, 1});

  _buttons = ui::addMenu(_frame, {middle, 70});
  return true;
}

Node* PopupOneWord::addButton(const std::string& text, std::function<void()> onClick) {
  Node* button = ui::button("Assets/ui_common/popup_btn_no.png", text,
                            [onClick = std::move(onClick)](Ref*) { onClick(); });
  _buttons->add(button);
  _buttons->alignInRow(10);
  return button;
}
