/*
 * Asks for the cat's name in a popup with one field and sends it to the server through
 * ExpeditionManager. Whether the cat has a name already decides both what the buttons show and how
 * many coins acceptName checks for before the request. An accepted name runs the result callback
 * and closes the popup, and a refusal goes to showNameRefusal with its code.
 */
#include "game/expedition/cat/PopupExpeditionCatName.h"

#include "engine/widgets/EditBox.h"
#include "game/core/TovUtils.h"
#include "game/core/tables/ParameterManager.h"
#include "game/expedition/ExpeditionManager.h"
#include "game/expedition/cat/InfoExpedCat.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// What the player must own to rename the cat. The server charges what the parameter says.
constexpr int coinsForRenaming = 150;

bool hasName() {
  return !ExpeditionManager::getInstance()->getCatInfo()->getCatName().empty();
}

}  // namespace

bool PopupExpeditionCatName::init() {
  if (!initWithField({497, 400}, ui::text("t_ui_cat_name_change_title_1"), ui::text("t_ui_nick_msg_2")))
    return false;
  const int price = ParameterManager::getInstance()->getParameterInteger("expedition_cat_cost");
  addNameButtons(!hasName(), price, [this] { onClickNickChange(); });
  return true;
}

void PopupExpeditionCatName::onClickNickChange() {
  std::string name = _field->text();
  if (name.empty()) return _field->click();
  TovUtils::eraseCharcter(name, ' ');
  if (!acceptName(name, hasName() ? coinsForRenaming : 0)) return;
  ExpeditionManager::getInstance()->requestExpeditionChangeCatName(
      PopupLoading::whenAnswered(this, &PopupExpeditionCatName::callbackNick), name);
}

void PopupExpeditionCatName::callbackNick(bool succeeded, int code) {
  if (!succeeded) return showNameRefusal(code);
  // The callback is a member of this popup, so it runs before hide() starts to take the popup
  // away.
  if (_callbackResult) _callbackResult();
  hide();
}
