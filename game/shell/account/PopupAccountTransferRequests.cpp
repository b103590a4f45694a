/*
 * Sends the requests of a transfer and acts on the answers. On the old device onClickSend saves,
 * callbackSave asks for a code, and responseAuth shows it. On the new one onClickConfirm reads the
 * typed code, requestAuthCheck gives it back, and responseAuthCheck loads the save. If the server
 * answers the old device that a transfer is already under way, that device goes on to
 * requestAuthCheck as well.
 */
#include "game/core/TovUtils.h"
#include "game/core/net/TovHttpNew.h"
#include "game/save/DataManager.h"
#include "game/save/PopupCloudSaveLoad.h"
#include "game/shell/GameApplication.h"
#include "game/shell/account/AccountManager.h"
#include "game/shell/account/PopupAccountTransfer.h"
#include "game/shell/account/PopupAccountTransferAutoCheck.h"
#include "game/ui/Ui.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"

namespace {

// What the server answers to both requests.
enum Result { WRONG_CODE = 0, DONE = 1, NO_ACCOUNT = 3, TO_ANOTHER_ACCOUNT = 4, OWN_CODE = 6, OLD_CODE = 7 };

// Serves responseAuthCheck, which has dealt with DONE and TO_ANOTHER_ACCOUNT before. A number that
// the enum doesn't name gets the general error.
const char* refusalOf(int result) {
  switch (result) {
    case WRONG_CODE:
      return "t_ui_transfer_error_1";
    case NO_ACCOUNT:
      return "t_ui_transfer_error_3";
    case OWN_CODE:
      return "t_ui_transfer_error_5";
    case OLD_CODE:
      return "t_ui_transfer_error_4";
    default:
      return "t_ui_error_30";
  }
}

TovHttpNew requestOfAccount(const char* path) {
  TovHttpNew request(HttpRequest::Type::POST, path);
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  return request;
}

}  // namespace

// --- On the old device --------------------------------------------------------------------------

void PopupAccountTransfer::onClickSend() {
  // The save has to come before the code, because the other device loads what lies on the server.
  // With a failed save no code is asked for.
  DataManager::getInstance()->requestSave(
      PopupLoading::whenAnswered(this, &PopupAccountTransfer::callbackSave));
}

void PopupAccountTransfer::callbackSave(bool saved) {
  if (saved) return requestAuth();
  closeWithNotice("t_ui_error_2");
}

void PopupAccountTransfer::requestAuth() {
  requestOfAccount("/account/transfer")
      .send(PopupLoading::whenAnswered(this, &PopupAccountTransfer::responseAuth));
}

void PopupAccountTransfer::responseAuth(const ServerReply& reply) {
  if (!reply) {
    PopupDefault::showNotice("t_ui_error_2");
  } else if (reply.result() == DONE && reply["_uuid"].isText()) {
    _uuidSend = reply["_uuid"].toText();
    uiSend();
  } else if (reply.result() == TO_ANOTHER_ACCOUNT && reply["_to_userid"].isText()) {
    // This code takes the place of a typed one. The callback therefore skips onClickConfirm, which
    // would read _editUuid, and that is null until uiReceive has made it.
    _uuidReceive = reply["_uuid"].toText();
    auto* pending = PopupAccountTransferAutoCheck::create(reply["_to_userid"].toText());
    pending->setCallback(
        whileAlive(this, [this] { askToComplete(&PopupAccountTransfer::requestAuthCheck); }));
    pending->show();
  } else {
    PopupDefault::showNotice(reply.result() == NO_ACCOUNT ? "t_ui_transfer_error_3"
                                                          : "t_ui_transfer_error_2");
  }
}

// --- On the new one -----------------------------------------------------------------------------

void PopupAccountTransfer::askToComplete(Action complete) {
  PopupDefault::ask(ui::text("t_ui_notice"), ui::text("t_ui_transfer_msg_04_check"),
                    whileAlive(this, [this, complete] { (this->*complete)(); }));
}

void PopupAccountTransfer::onClickConfirm() {
  // Blanks and line ends after a pasted code are cut, so "ab12 " is sent as "ab12". If nothing
  // remains, the player gets the notice for a wrong code and no request goes out.
  _uuidReceive = TovUtils::TrimRight(_editUuid->text(), " \t\r\n");
  if (!_uuidReceive.empty()) return requestAuthCheck();
  PopupDefault::showNotice("t_ui_transfer_error_1");
}

void PopupAccountTransfer::requestAuthCheck() {
  TovHttpNew request = requestOfAccount("/account/transfer/complete");
  request.setData("_uuid", _uuidReceive);
  request.send(PopupLoading::whenAnswered(this, &PopupAccountTransfer::responseAuthCheck));
}

void PopupAccountTransfer::responseAuthCheck(const ServerReply& reply) {
  if (!reply) {
    PopupDefault::showNotice("t_ui_error_2");
  } else if (reply.result() == DONE) {
    // The progress is fetched only now, after the server has accepted the code.
    DataManager::getInstance()->requestLoad(
        PopupLoading::whenAnswered(this, PopupCloudSaveLoad::callbackLoad));
  } else if (reply.result() == TO_ANOTHER_ACCOUNT) {
    // Nothing is loaded on this answer; the notice's callback restarts the game instead.
    PopupDefault::showNotice("t_ui_transfer_msg_13", [](PopupDefault*) { GameApplication::restart(); });
  } else {
    PopupDefault::showNotice(refusalOf(reply.result()));
  }
}
