// How a product gets to the player, and how often it still may.

#include "game/core/Settings.h"
#include "game/core/TovAes256.h"
#include "game/core/items/InfoItems.h"
#include "game/core/items/ItemsManager.h"
#include "game/core/net/TovHttpNew.h"
#include "game/player/UserInfoMoney.h"
#include "game/shell/account/AccountManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"

namespace {

// The server's code for a yes is also the one that done gets after a successful grant.
constexpr int failed = -1, granted = 1;

int playerNumber() {
  return AccountManager::getInstance()->getUserIdx();
}

}  // namespace

struct CashManager::Grant {
  // Held for as long as the grant lives, because setLoad may replace the catalogue while the
  // server is being asked. The player gets the items of the record with which the grant began.
  RefPtr<InfoProduct> product;
  Granted done;
};

// --- The grant ----------------------------------------------------------------------------------

void CashManager::grantProduct(int idx, Granted done) {
  InfoProduct* product = getProduct(idx);
  // Both pointers are weak and expire with the handlers that hold their objects, so a dropped
  // request can't leave the shop busy for good.
  const bool isBusy = !_grant.expired() || !_dailyInHand.expired();
  // A refusal here calls done before grantProduct returns, and leaves a grant that is already
  // running untouched.
  if (isBusy || !product || AccountManager::getInstance()->getUserID().empty()) {
    if (done) done(false, failed, idx);
    return;
  }
  const auto grant = std::make_shared<Grant>(Grant{product, std::move(done)});
  _grant = grant;
  // One that got no answer may count as taken by now. Asked for again, it is not refused.
  const bool isAskedAgain = _unanswered.erase(idx) > 0;
  // The erase above makes the shortcut work once per lost answer. If product 7 got no reply, the
  // next grantProduct(7) skips the check of the limit and reports at once; should that reply be
  // lost as well, reportGrant notes the 7 again.
  if (product->getSaleLimit() < 1 || isAskedAgain) return reportGrant(grant);
  // The handler's copy of the pointer keeps the grant alive until the answer. The server's code
  // goes on to done unchanged, so the caller can tell soldOut from notOffered.
  requestPurchaseRemaining(idx, [this, grant](bool mayTake, int code) {
    mayTake ? reportGrant(grant) : endGrant(*grant, false, code);
  });
}

void CashManager::reportGrant(const std::shared_ptr<Grant>& grant) {
  // A server that learns of purchases in another way has no such path.
  const std::string path = Settings::text("purchase_path");
  // Nothing is waited for on this path. For a product without a limit, done therefore runs before
  // grantProduct returns.
  if (path.empty()) return completeGrant(*grant, "");

  TovHttpNew request = TovHttpNew::ofPlayer(path);
  request.setData("_itemidx", grant->product->getIdx());
  request.send(whileAlive(this, [this, grant](const ServerReply& reply) {
    // No reply leaves open whether the server has counted the purchase, so the product is
    // remembered. A refusal is a clear answer and isn't noted.
    if (!reply) _unanswered.insert(grant->product->getIdx());
    if (!reply.isSuccess()) return endGrant(*grant, false, reply["_result"].toInt(failed));
    completeGrant(*grant, reply["_items"].toText());
  }));
}

void CashManager::completeGrant(const Grant& grant, const std::string& balances) {
  const InfoProduct& product = *grant.product;
  ItemsManager::getInstance()->setReward(product.getItems(), true);
  ItemsManager::getInstance()->setItemsCurrency(balances);
  // The count is kept up to date here without another request: the last piece takes it from 1 to
  // 0, and isSoldOut then holds. A count of 0, as an unlimited product may have, never goes
  // negative.
  if (const int remaining = getPurchaseRemaining(product.getIdx()); remaining > 0)
    setPurchaseRemaining(product.getIdx(), remaining - 1);

  addHistoryTotal();
  const E_PRODUCT type = product.getShopType();
  // Products of these two types count in the total, but leave no trace in the history of single
  // products.
  if (type != E_PRODUCT::EVENT_BANNER_NEW && type != E_PRODUCT::EVENT_RETURN)
    addHistoryProduct(product.getIdx());

  // Comes after the histories and the remaining count, so that done already sees the new numbers.
  endGrant(grant, true, granted);
  // A purchase can only matter to a bonus that is still unearned; in any other state the question
  // is spared.
  if (_firstBonusResult == firstBonusUnearned) requestFirstBonusInfo(nullptr);
}

void CashManager::endGrant(const Grant& grant, bool succeeded, int code) {
  // Freed before done is called, so that done may start the next grant. The caller's shared
  // pointer keeps this one alive until the end of the method.
  _grant.reset();
  if (grant.done) grant.done(succeeded, code, grant.product->getIdx());
}

// --- Limits -------------------------------------------------------------------------------------

int CashManager::getPurchaseRemaining(int idx) const {
  const auto found = _remaining.find(idx);
  return found == _remaining.end() ? 0 : found->second;
}

bool CashManager::isSoldOut(const InfoProduct& product) const {
  // A limit below 1 means unlimited. A limited product counts as sold out until its count has
  // arrived, since an unknown count reads as 0.
  return product.getSaleLimit() >= 1 && getPurchaseRemaining(product.getIdx()) < 1;
}

void CashManager::requestPurchaseRemainingAll(Done done) {
  _remainingDone = std::move(done);
  TovHttpNew request(HttpRequest::Type::GET, "/v2/shop/data/" + std::to_string(playerNumber()));
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    const Json counts = reply["_userdata"];
    // Without counts in the reply the old ones stay. With them, a product that the server leaves
    // out falls back to 0.
    if (counts) _remaining.clear();
    for (const Json entry : counts) setPurchaseRemaining(entry["itemidx"].toInt(), entry["count"].toCount());
    _remainingDone.callAndKeep(static_cast<bool>(counts));
  }));
}

void CashManager::requestPurchaseRemaining(int idx, std::function<void(bool, int)> done) {
  constexpr int protocolVersion = 201;
  TovHttpNew request = TovHttpNew::ofPlayer("/v2/shop/user/isPurchase");
  request.setData("_itemidx", idx);
  request.setData("_version", protocolVersion);
  // done travels in the handler and not in a member, so questions about several products can run
  // side by side without replacing each other's callback.
  request.send(whileAlive(this, [this, done = std::move(done)](const ServerReply& reply) {
    // The counts are taken over from a refusal too, so the shop can show the new state after a
    // product turned out to be sold out.
    if (reply["_result"]) {
      for (const Json entry : reply["_items"])
        setPurchaseRemaining(entry["idx"].toInt(), entry["count"].toCount());
    }
    const int code = reply["_result"].toInt(failed);
    // Only 1 is a yes. The codes 0 and 2 are refusals, and a missing result arrives as -1.
    if (done) done(code == granted, code);
  }));
}

// --- Balances -----------------------------------------------------------------------------------

std::string CashManager::playerInPath() {
  // The id is encoded because a character such as a slash would otherwise split the path.
  return TovAes256::URLEncode(AccountManager::getInstance()->getUserID()) + "/" +
         std::to_string(playerNumber());
}

void CashManager::requestInfo(Done done) {
  _infoDone = std::move(done);
  TovHttpNew request(HttpRequest::Type::GET, "/shop/user/info/" + playerInPath());
  request.send(whileAlive(this, [this](const ServerReply& reply) {
    auto* money = UserInfoMoney::getInstance();
    // A missing balance reads as -1 and leaves the player's own as it is, while 0 is a real
    // balance and is set. The same goes for the material below.
    if (const int64_t coins = reply["_coin"].toInt64(-1); coins >= 0)
      money->setCostumeCoin(std::to_string(coins));
    if (const int64_t material = reply["_material"].toInt64(-1); material >= 0)
      money->setMaterial(std::to_string(material));
    _infoDone.callAndKeep(static_cast<bool>(reply));
  }));
}
