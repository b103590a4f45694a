/*
 * Asks for a name in the field of PopupOneWord and sends it as a request. A click cleans the text,
 * passes it to acceptName with the price, and sends it only if that agrees. A failed answer leaves
 * the popup open with a notice; a good one runs the callback and closes it.
 */
#include "game/shell/account/PopupUserNickname.h"

#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

std::string cleaned(std::string name) {
  constexpr const char* blanks = "\t\v\r\n";
  // Spaces go first, everywhere, so that a tab behind a leading space becomes the first character
  // and is cut as well: a space, a tab and "Ann Lee" give "AnnLee".
  std::erase(name, ' ');
  name.erase(0, name.find_first_not_of(blanks));
  return TovUtils::TrimRight(name, blanks);
}

}  // namespace

bool PopupUserNickname::init() {
  if (!initWithField({497, 400}, ui::text("t_ui_nick_title"), ui::text("t_ui_nick_msg_2"))) return false;
  addNameButtons(AccountManager::getInstance()->isUserNickFirst(), AccountManager::nickPrice,
                 [this] { onClickNickChange(); });
  return true;
}

void PopupUserNickname::onClickNickChange() {
  if (_field->text().empty()) return _field->click();
  AccountManager* account = AccountManager::getInstance();
  const std::string name = cleaned(_field->text());
  if (!acceptName(name, account->isUserNickFirst() ? 0 : AccountManager::nickPrice)) return;
  account->requestNickChange(name, PopupLoading::whenAnswered(this, &PopupUserNickname::callbackNick));
}

void PopupUserNickname::callbackNick(bool succeeded, int result) {
  if (!succeeded) return showNameRefusal(result);
  if (_callbackResult) _callbackResult();
  hide();
}
