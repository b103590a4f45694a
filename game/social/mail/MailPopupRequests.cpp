/*
 * Loads the two gift lists side by side, but fetches the gifts themselves one at a time.
 * requestMailList sends both requests, and responseMailList draws once both replies are counted.
 * receive copies the live gifts into _queue; requestMailReceive and responseMailReceive then take
 * turns on its front until it is empty and finishRun shows the outcome. A reply belongs to the
 * front of _queue, so that must not change while a request is on its way.
 */
#include "game/core/TovAes256.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/Artifacts.h"
#include "game/save/DataManager.h"
#include "game/shell/account/AccountManager.h"
#include "game/social/mail/InfoMail.h"
#include "game/social/mail/MailPopup.h"
#include "game/social/mail/MailReceivePopup.h"
#include "game/stage/HelloWorld.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

// The player's id as a piece of a path. One who has none is told so, and gets "".
std::string userInPath() {
  const std::string id = AccountManager::getInstance()->getUserID();
  if (id.empty()) PopupDefault::showNotice("t_ui_error_1");
  return TovAes256::URLEncode(id);
}

// Gives the player what the server has handed out, and names it; nothing for a gift that was refused.
Vector<InfoItems*> grant(const ServerReply& reply) {
  if (!reply["_receive"].toBool()) return {};
  ItemsManager* items = ItemsManager::getInstance();
  items->applyReply(reply, false);
  const Vector<InfoItems*> granted = items->getConvertArray(reply["_reward"].toText());
  constexpr auto statistic = E_HISTORY_DATA::GIFT_COUNT;
  // Counts gifts and not items: one gift with five items adds 1.
  if (!granted.empty()) DataManager::setHistoryData(statistic, DataManager::getHistoryDataInt(statistic) + 1);
  return granted;
}

}  // namespace

void MailPopup::requestMailList() {
  const std::string user = userInPath();
  if (user.empty()) return;
  _mails.clear();
  // The rows index into _mails, so the table is emptied along with it; a cell drawn later would
  // ask for a gift that is gone.
  _table->reload();
  // Set before the first send, so that a reply finds the full count and a cleared flag however
  // soon it comes.
  _listsAwaited = 2;
  _isListMissing = false;
  for (const bool isApiNew : {false, true}) {
    TovHttpNew(HttpRequest::Type::GET, (isApiNew ? "/v1/gift/list/" : "/gift/list/") + user)
        .send(PopupLoading::whenAnswered(
            this, [this, isApiNew](const ServerReply& reply) { responseMailList(reply, isApiNew); }));
  }
}

void MailPopup::responseMailList(const ServerReply& reply, bool isApiNew) {
  for (const Json entry : reply.json()) _mails.push(InfoMail::create(entry, isApiNew));
  _isListMissing |= !reply;
  if (--_listsAwaited > 0) return;
  // If one list failed but the other brought gifts, those are shown and the failure is passed
  // over.
  if (_isListMissing && _mails.empty()) return closeWithNotice("t_ui_error_2");
  uiDrawList();
}

void MailPopup::receive(const Vector<InfoMail*>& mails) {
  _queue.clear();
  for (InfoMail* mail : mails) {
    if (mail->isLive()) _queue.push(mail);
  }
  _received = {};
  _failures = 0;
  requestMailReceive();
}

void MailPopup::requestMailReceive() {
  const std::string user = userInPath();
  // The empty queue is caught here, as front() below needs a gift.
  if (user.empty() || _queue.empty()) return;
  const InfoMail* mail = _queue.front();
  const std::string path = (mail->isApiNew() ? "/v2/gift/receive/" : "/v1/gift/receive/") + user + "/" +
                           std::to_string(mail->getIdx());
  // grant runs before tell and outside what whenAnswered wraps, so the player gets the goods
  // whatever becomes of this popup.
  TovHttpNew(HttpRequest::Type::GET, path)
      .send([tell = PopupLoading::whenAnswered(this, &MailPopup::responseMailReceive)](
                const ServerReply& reply) mutable { tell(reply, grant(reply)); });
}

void MailPopup::responseMailReceive(const ServerReply& reply, const Vector<InfoItems*>& granted) {
  // A reply without this field ends the run, and its gift stays in the list. A field that is false
  // is a refusal: granted is then empty, the gift counts as a failure, and it leaves the list like
  // one that was received.
  if (!reply["_receive"]) {
    PopupDefault::showNotice("t_ui_error_2");
    return;
  }
  if (granted.empty()) ++_failures;
  _received.add(granted);

  // _mails comes first, because after the erase the front of _queue is the next gift.
  _mails.remove(_queue.front());
  _queue.erase(0);
  _table->reloadInPlace();
  _queue.empty() ? finishRun() : requestMailReceive();
}

void MailPopup::finishRun() {
  drawGiftsLeft();
  // A gift may have been an artifact.
  if (HelloWorld* stage = HelloWorld::running()) stage->reDrawArtifact(artifact::all);
  if (_received.items().empty()) {
    PopupDefault::showNotice("t_ui_mail_msg_3");
    return;
  }
  showPopup<MailReceivePopup>(_received.items(), _failures);
}
