/*
 * Lays out a popup with a message, a short text field and two buttons for its subclasses.
 * initWithField has to come first, as it makes the field that the name methods use. For a name,
 * addNameButtons adds the buttons and shows the price, acceptName checks the name before it is
 * sent, and showNameRefusal turns the server's code into a notice.
 */
#include "game/shell/account/PopupOneWord.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/ShowPopup.h"

bool PopupOneWord::initWithField(Size size, const std::string& title, const std::string& message) {
  if (!DelegatePopup::init(DelegatePopupType::FRAMED)) return false;
  _frame->setContentSize(size);
  addTitle(title, 28);
  const float middle = size.width / 2;

  _field = EditBox::create({395, 74}, "Assets/ui/raid/nickname.png");
  _field->setName("FIELD");
  _field->setFont(fonts::normal, 34, Rgb::white);
  _field->setMaximum(AccountManager::longestNick);
  ui::put(_frame, _field, {middle, 196}, {0.5f, 0.5f});
  const Rect field = _field->boundingBox();
  ui::put(_frame, ui::label(ui::text("t_ui_nick_msg_4"), {.size = 18}), {field.right(), field.y}, {1, 1});

  const float top = size.height - 100;
  // The message fills the space from 100 below the frame's top down to the field. With a height of
  // 500 it starts at 400, the field's top is at 196 + 37 = 233, and 167 remain for the text.
  const ui::Look look{.box = {(size.width - 50) * 0.9f, top - field.top()}, .vertical = Align::start};
  ui::put(_frame, ui::label(message, look), {middle, top}, {0.5f, 1});
  return true;
}

Node* PopupOneWord::addButtons(const std::string& closeKey, const std::string& goOnText,
                               std::function<void()> goOn) {
  constexpr const char* picture = "Assets/ui_common/popup_btn_no.png";
  auto* menu = ui::addMenu(_frame, {_frame->width() / 2, 70});
  menu->add(ui::button(picture, ui::text(closeKey), [this](Ref*) { hide(); }));
  Node* button = ui::button(picture, goOnText, [goOn = std::move(goOn)](Ref*) { goOn(); });
  menu->add(button);
  menu->alignInRow(10);
  return button;
}

// --- Names --------------------------------------------------------------------------------------

void PopupOneWord::addNameButtons(bool isFree, int price, std::function<void()> onChange) {
  // What has a price waits for the button that names it.
  if (isFree) _field->onEnter(onChange);
  // A change with a price gets no text, since the coin and the price are drawn on the button
  // below. The move has to stay after onEnter, which still needs onChange.
  Node* change = addButtons("t_ui_no", isFree ? ui::text("t_ui_nick_msg_5") : "", std::move(onChange));
  change->setName("CHANGE");
  if (isFree) return;
  const float middle = change->height() / 2;
  ui::put(change, Sprite::create("Assets/icon/icon_coin_2.png"), {change->width() / 4, middle});
  ui::put(change, ui::label(TovUtils::format("X %d", price)), {change->width() / 2, middle}, {0, 0.5f});
}

bool PopupOneWord::acceptName(const std::string& name, int coinsNeeded) {
  if (TextManager::getInstance()->isBadWord(name)) {
    PopupDefault::showNotice("t_ui_nick_msg_3");
    return false;
  }
  // A balance equal to the price is enough: at 120, a player with 119 coins is turned away and one
  // with 120 passes. For a free name, 0 lets every balance from 0 up through.
  if (TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) < coinsNeeded) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::COSTUME_COIN);
    hide();
    return false;
  }
  _field->setText(name);
  return true;
}

// Codes other than these two, such as AccountManager::noAnswer, end in the general error.
void PopupOneWord::showNameRefusal(int result) {
  constexpr int tooFewCoins = 0, badName = 4;
  PopupDefault::showNotice(result == badName       ? "t_ui_error_39"
                           : result == tooFewCoins ? "t_ui_error_31"
                                                   : "t_ui_error_2");
}
