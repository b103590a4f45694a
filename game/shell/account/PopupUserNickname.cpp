#include "game/shell/account/PopupUserNickname.h"

#include "engine/nodes/Sprite.h"
#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// Why the server refuses a name.
constexpr int tooFewCoins = 0;
constexpr int nameNotFree = 4;

std::string cleaned(std::string name) {
  constexpr const char* blanks = "\t\v\r\n";
  std::erase(name, ' ');
  name.erase(0, name.find_first_not_of(blanks));
  return TovUtils::TrimRight(name, blanks);
}

bool canPay() {
  return AccountManager::getInstance()->isUserNickFirst() ||
         TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin()) >= AccountManager::nickPrice;
}

}  // namespace

bool PopupUserNickname::init() {
  if (!initWithField({497, 400}, ui::text("t_ui_nick_title"), ui::text("t_ui_nick_msg_2"))) return false;
  uiButton();
  return true;
}

void PopupUserNickname::uiButton() {
  addButton(ui::text("t_ui_no"), [this] { hide(); });
  const bool isFree = AccountManager::getInstance()->isUserNickFirst();
  Node* change = addButton(isFree ? ui::text("t_ui_nick_msg_5") : "", [this] { onClickNickChange(); });
  change->setName("CHANGE");
  if (isFree) return;
  const float middle = change->height() / 2;
  ui::put(change, Sprite::create("Assets/icon/icon_coin_2.png"), {change->width() / 4, middle});
  ui::put(change, ui::label(TovUtils::format("X %d", AccountManager::nickPrice)),
          {change->width() / 2, middle}, {0, 0.5f});
}

void PopupUserNickname::onClickNickChange() {
  if (_field->text().empty()) return;
  const std::string name = cleaned(_field->text());
  if (TextManager::getInstance()->isBadWord(name)) {
    PopupDefault::showNotice("t_ui_nick_msg_3");
  } else if (!canPay()) {
    showPopup<PopupCurrencyDetail>(E_ITEMS::COSTUME_COIN);
    hide();
  } else {
    _field->setText(name);
    AccountManager::getInstance()->requestNickChange(
        name, PopupLoading::whenAnswered(this, &PopupUserNickname::callbackNick));
  }
}

void PopupUserNickname::callbackNick(bool succeeded, int result) {
  if (succeeded) {
    if (_callbackResult) _callbackResult();
    hide();
  } else if (result == nameNotFree) {
    PopupDefault::showNotice("t_ui_error_39");
  } else {
    PopupDefault::showNotice(result == tooFewCoins ? "t_ui_error_31" : "t_ui_error_2");
  }
}
