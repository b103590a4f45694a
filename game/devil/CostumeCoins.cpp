/*
 * Asks the server for the costume coins and writes its count into UserInfoMoney, from which
 * balance reads. A purchase is first checked against that copy, and then sent. The new balance is
 * stored before the screen hears of the reply, so what it draws then is up to date.
 */
#include "game/devil/CostumeCoins.h"

#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

TovHttpNew requestTo(const std::string& path) {
  TovHttpNew request(HttpRequest::Type::POST, path);
  request.setData("_userid", AccountManager::getInstance()->getUserID());
  return request;
}

void takeBalance(const ServerReply& reply) {
  UserInfoMoney::getInstance()->setCostumeCoin(std::to_string(reply["_coin"].toInt64()));
}

bool isPaid(const ServerReply& reply) {
  return reply["_suc"].toBool();
}

}  // namespace

int costumeCoins::balance() {
  return TovUtils::toInt(UserInfoMoney::getInstance()->getCostumeCoin());
}

void costumeCoins::refresh(Node* screen) {
  TovHttpNew request = requestTo("/costume/currentcoin");
  request.setData("_email", "");
  auto answered = PopupLoading::whenAnswered(screen, [](const ServerReply&) {});
  request.send([answered](const ServerReply& reply) mutable {
    // The -1 stands in for a missing number, so a reply without a balance leaves the copy alone,
    // while a true 0 is taken over.
    if (reply["_coin"].toInt64(-1) >= 0) takeBalance(reply);
    answered(reply);
  });
}

void costumeCoins::showWhenKnown(Node* button) {
  button->setVisible(false);
  // The button itself is the node to be told, as it may be gone before the reply comes.
  auto answered = PopupLoading::whenAnswered(button, &Node::setVisible);
  requestTo("/costume/currentcoin").send([answered](const ServerReply& reply) mutable {
    const bool isKnown = reply.isDelivered() && !reply.body().empty();
    if (isKnown) takeBalance(reply);
    answered(isKnown);
  });
}

void costumeCoins::spend(Node* screen, const Purchase& purchase, std::function<void()> grant,
                         std::function<void()> show) {
  // Ends here without a request, so neither grant nor show runs.
  if (balance() < purchase.coins) return showPopup<PopupCurrencyDetail>(E_ITEMS::COSTUME_COIN);
  TovHttpNew request = requestTo("/costume/consumecoin");
  request.setData("_category", static_cast<int>(purchase.category));
  request.setData("_coin", std::to_string(purchase.coins));
  request.setData("_key", purchase.keys);
  request.setData("_type", purchase.subject);
  request.setData("_num", purchase.step);
  auto answered = PopupLoading::whenAnswered(screen, [show = std::move(show)](const ServerReply& reply) {
    if (!reply) PopupDefault::showNotice("t_ui_error_2");
    if (isPaid(reply)) show();
  });
  request.send([answered, grant = std::move(grant)](const ServerReply& reply) mutable {
    // This part doesn't go through the screen's callback, so the player gets what he paid for even
    // if he has left. The call of answered comes last, because show draws what grant has changed,
    // and it is made after a failure too, which it has to report.
    if (isPaid(reply)) {
      takeBalance(reply);
      grant();
    }
    answered(reply);
  });
}
