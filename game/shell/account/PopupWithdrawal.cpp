/*
 * Deletes all progress after the player has typed a word that comes from the parameter table. With
 * a user ID a request to destroy the data goes out first, and the progress here is deleted only
 * after the answer 1; without an ID it is deleted at once. Both ways end in deleteProgress, which
 * pauses the engine and shows a last message whose button ends the game.
 */
#include "game/shell/account/PopupWithdrawal.h"

#include "engine/app/Engine.h"
#include "engine/widgets/EditBox.h"
#include "game/core/tables/ParameterManager.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

std::string confirmationWord() {
  return ParameterManager::getInstance()->getParameterString("withdrawal_key");
}

}  // namespace

bool PopupWithdrawal::init() {
  if (!initWithField({550, 500}, ui::text("t_ui_withdrawal_title"),
                     ui::text("t_ui_withdrawal_info_2", confirmationWord())))
    return false;
  addButtons("t_ui_cancel", ui::text("t_ui_withdrawal_bt_1"), [this] { onClickWithdrawal(); });
  return true;
}

void PopupWithdrawal::onClickWithdrawal() {
  if (_field->text().empty()) return _field->click();
  if (_field->text() != confirmationWord()) {
    PopupDefault::showNoticeText(ui::text("t_ui_withdrawal_error_1", confirmationWord()));
  } else if (AccountManager::getInstance()->getUserID().empty()) {
    deleteProgress();
  } else {
    DataManager::getInstance()->requestDestroyUserData(
        PopupLoading::whenAnswered(this, &PopupWithdrawal::callbackWithdrawal));
  }
}

void PopupWithdrawal::callbackWithdrawal(int result) {
  // With any other number nothing is deleted here and the popup stays open, so the player can try
  // again.
  if (result == 1) return deleteProgress();
  PopupDefault::showNotice("t_ui_error_2");
}

void PopupWithdrawal::deleteProgress() {
  hide();
  DataManager::destroyAllUserData();
  // The fight must not go on behind the last message.
  Engine::pause();
  auto* farewell =
      PopupDefault::create(ui::text("t_ui_withdrawal_title_1"), ui::text("t_ui_withdrawal_complete_1"));
  farewell->addButton(ui::text("t_ui_confirm"), true, [](PopupDefault*) {
    // Lifts the pause set in deleteProgress before the engine is told to end.
    Engine::resume();
    Engine::end();
  });
  farewell->show();
  // Nothing fades while the engine is paused.
  farewell->setOpacity(165);
}
