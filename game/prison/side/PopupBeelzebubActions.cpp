/*
 * Handles the clicks of the exchange and its talk with the server. A click checks its conditions
 * on the spot, then sends a request through `requestAction`, which applies a successful reply and
 * asks for the whole state again. `responseInfo` is where that state enters the slots and the
 * gauge, and where list and panel are redrawn. The balance lives in `UserInfoMoney` and not in the
 * popup, so a reply can still update it after the popup has closed.
 */
#include "game/core/RefreshManager.h"
#include "game/core/TovUtils.h"
#include "game/core/items/E_ITEMS.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/costumes/CostumeManager.h"
#include "game/player/UserInfo.h"
#include "game/player/UserInfoMoney.h"
#include "game/prison/PrisonRules.h"
#include "game/prison/ResetNotice.h"
#include "game/prison/side/InfoBeelzebub.h"
#include "game/prison/side/PopupBeelzebub.h"
#include "game/story/Stories.h"
#include "game/story/StoryManager.h"
#include "game/ui/hud/PopupCurrencyDetail.h"
#include "game/ui/lists/CListView.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"
#include "game/ui/trade/Stepper.h"

namespace {

// Whether Beelzebub takes helltrium from the player, who is told why not.
bool checkBafometz() {
  const bool hasJoined = UserInfo::getInstance()->getPetBafometzHave();
  if (!hasJoined) PopupDefault::showNotice("t_ui_prison_msg_39");
  return hasJoined;
}

// Gives the jewel when these points have earned it, and tells its story again, which has an end now.
void grantJewelFor(int points) {
  CostumeManager* costumes = CostumeManager::getInstance();
  // Nothing happens below the threshold or when the jewel is already owned. This makes it harmless
  // to call again, as happens after sending points and after every info reply with a list.
  if (points < prisonRules::hellPointsForJewel ||
      costumes->isExist(CostumeManager::JEWEL, CostumeManager::giftedJewel))
    return;
  // Owned before the refresh, so that whatever redraws on the costume topic already finds the
  // jewel.
  costumes->own(CostumeManager::JEWEL, CostumeManager::giftedJewel);
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME);
  StoryManager::getInstance()->setStoryOpen(story::hellBlessing, false);
  StoryManager::getInstance()->showStory(story::hellBlessing);
}

void setHelltrium(const Json& balance) {
  // The balance is kept as text; `helltrium` turns it back into a number for comparing.
  UserInfoMoney::getInstance()->setHelltrium(std::to_string(balance.toInt64()));
}

}  // namespace

int PopupBeelzebub::helltrium() {
  return TovUtils::toInt(UserInfoMoney::getInstance()->getHelltrium());
}

InfoBeelzebub* PopupBeelzebub::getBeelzebubIdx(int idx) const {
  for (InfoBeelzebub* slot : _slots) {
    if (slot->getIdx() == idx) return slot;
  }
  return nullptr;
}

// --- Trades -------------------------------------------------------------------------------------

bool PopupBeelzebub::canTrade(const InfoBeelzebub& slot) {
  return slot.getTradesLeft() > 0 && helltrium() >= slot.getChosenCost();
}

bool PopupBeelzebub::canOpen(const InfoBeelzebub& slot) const {
  const InfoBeelzebub* before = getBeelzebubIdx(slot.getOpenStep());
  // The slot named by the open step has to exist and be open itself, so slots open in the order
  // that the table sets. A step that matches no slot keeps this one closed.
  return before && before->isOpen() && helltrium() >= slot.getOpenCost();
}

void PopupBeelzebub::onClickTradeArrow(InfoBeelzebub& slot, bool isUp) {
  // The trades left are the upper end for the count. The reload then shows the new cost and gain,
  // and whether the player can still pay.
  slot.setCount(stepRound(slot.getCount(), isUp, 1, slot.getTradesLeft()));
  _list->reloadData();
}

void PopupBeelzebub::onClickTrade(const InfoBeelzebub& slot) {
  if (!canTrade(slot)) return;
  // After a reset the trade isn't sent: the player gets the notice and the popup closes.
  if (noticePrisonReset()) return hide();
  TovHttpNew request = TovHttpNew::ofPlayer("/v1/exchange/trade");
  request.setData("_hellidx", slot.getIdx());
  request.setData("_hell_count", slot.getCount());
  // The handler captures nothing of the popup, because it may run after the popup has gone.
  requestAction(request,
                [](const ServerReply& reply) { ItemsManager::getInstance()->applyReply(reply, true); });
}

void PopupBeelzebub::onClickTradeOpen(const InfoBeelzebub& slot) {
  if (!canOpen(slot)) return;
  TovHttpNew request = TovHttpNew::ofPlayer("/exchange/expand");
  request.setData("_hellidx", slot.getIdx());
  requestAction(request, [](const ServerReply& reply) { setHelltrium(reply["_total_helltrium"]); });
}

// --- Points -------------------------------------------------------------------------------------

void PopupBeelzebub::onClickPointArrow(bool isUp) {
  if (!checkBafometz()) return;
  // The amount is held by both the purse and the room in the gauge. With 95 of 100 sent and 40
  // helltrium in hand, the top is min(40, 5) = 5.
  const int room = std::max(_hellMaxPoint - _hellPoint, 0);
  _pointAmount = stepRound(_pointAmount, isUp, 1, std::min(helltrium(), room));
  drawAuthority();
}

void PopupBeelzebub::onClickPointSend() {
  if (!checkBafometz()) return;
  if (_pointAmount < 1) return showPopup<PopupCurrencyDetail>(E_ITEMS::HELLTRIUM);
  TovHttpNew request = TovHttpNew::ofPlayer("/exchange/point");
  request.setData("_hell_count", _pointAmount);
  // Touches a member, so it is wrapped to do nothing once the popup is gone, while the jewel below
  // is granted all the same.
  auto clearAmount = whileAlive(this, [this] { _pointAmount = 0; });
  // The new total is worked out when sending and carried along, since the popup's own fields may
  // not exist when the reply comes. With 90 sent before and 10 now, it carries 100.
  requestAction(request, [clearAmount, points = _hellPoint + _pointAmount](const ServerReply&) mutable {
    clearAmount();
    grantJewelFor(points);
  });
}

// --- The server ---------------------------------------------------------------------------------

void PopupBeelzebub::requestAction(TovHttpNew& request, std::function<void(const ServerReply&)> apply) {
  auto reload = PopupLoading::whenAnswered(this, [this](bool succeeded) {
    if (succeeded) requestInfo();
  });
  // `apply` runs before the reload, so the info request leaves after the action's result has been
  // taken in. If the action failed, neither happens, and the shown values stay.
  request.send([apply = std::move(apply), reload](const ServerReply& reply) mutable {
    const bool succeeded = reply["_result"].toBool();
    if (succeeded) apply(reply);
    reload(succeeded);
  });
}

void PopupBeelzebub::requestInfo() {
  TovHttpNew::aboutPlayer("/exchange/info/%d")
      .send(PopupLoading::whenAnswered(this, &PopupBeelzebub::responseInfo));
}

void PopupBeelzebub::responseInfo(const ServerReply& reply) {
  const Json open = reply["_hell_info_list"];
  // A reply without the list can't fill the popup, so it closes. An empty list is still a list and
  // goes on.
  if (!open.isList()) return hide();
  for (const Json entry : open) {
    InfoBeelzebub* slot = getBeelzebubIdx(entry["_hellidx"].toInt());
    // Numbers that the table doesn't know are passed over. Slots that the reply leaves out keep
    // their open state and trade count.
    if (!slot) continue;
    slot->setOpen(true);
    slot->setTradeCount(entry["_count"].toCount());
  }
  if (open.size() > 0) {
    // The choice goes back to one trade, or to none where the day's trades are used up: 3 left
    // give 1, 0 left give 0. The trade counts have to be set by now.
    for (InfoBeelzebub* slot : _slots) slot->setCount(std::min(slot->getTradesLeft(), 1));
  }

  _hellPoint = reply["_hell_point"].toCount();
  _hellMaxPoint = reply["_hell_max_point"].toCount();
  // The balance is taken over before the lines below, since the amount to send is capped by it and
  // the reloaded rows compare their costs with it.
  if (reply["_helltrium"]) setHelltrium(reply["_helltrium"]);
  // A trade may have spent what the player had chosen to send.
  _pointAmount = std::min(std::max(_pointAmount, 1), helltrium());
  // The reply to the last points may have been lost.
  grantJewelFor(_hellPoint);
  // Redrawn last, when slots, points, balance and jewel are up to date, as both calls read them.
  _list->reloadData();
  drawAuthority();
}
