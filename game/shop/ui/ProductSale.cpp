/*
 * Carries a press on a product through to the player having it. sellProduct sends a waiting daily
 * reward to receiveDaily and puts any other product to the player in PopupPurchaseBuy, whose yes
 * leads to grant. sellMinerals first asks whether the pack may still be taken and then joins the
 * same path. `taken` is passed along the whole way and runs only after a success.
 */
#include "game/shop/ui/ProductSale.h"

#include "game/core/SoundManager.h"
#include "game/home/mine/MineralManager.h"
#include "game/save/DataManager.h"
#include "game/shop/CashManager.h"
#include "game/shop/InfoProduct.h"
#include "game/shop/ui/PopupPurchaseBuy.h"
#include "game/shop/ui/PopupPurchaseDaily.h"
#include "game/ui/popups/PopupDefault.h"
#include "game/ui/popups/PopupLoading.h"
#include "game/ui/popups/ShowPopup.h"

namespace {

void grant(Node* screen, int idx, const std::function<void()>& taken) {
  SoundManager::SoundEffectStart("Sound/upgrade2.mp3");
  // The answer comes after grant has returned, so the lambda holds its own copy of `taken` rather
  // than the reference.
  const auto callbackGrant = [screen, taken](bool succeeded, int code, int) {
    if (!succeeded) return PopupPurchaseBuy::showFailure(code);
    taken();
    // The product is the player's even if the upload fails.
    DataManager::getInstance()->requestSave(PopupLoading::whenAnswered(screen, [](bool) {}));
    PopupDefault::showNotice("t_ui_cash_msg_1");
  };
  CashManager::getInstance()->grantProduct(idx, PopupLoading::whenAnswered(screen, callbackGrant));
}

void receiveDaily(Node* screen, int idx, const std::function<void()>& taken) {
  const auto callbackDailyReceive = [taken](bool succeeded, int received, const std::string&) {
    if (!succeeded) {
      PopupDefault::showNotice("t_ui_error_30");
      return;
    }
    taken();
    // The name is looked up by the index in the answer. If the catalogue lacks it, only the popup
    // is left out; `taken` has already run.
    if (const InfoProduct* product = CashManager::getInstance()->getProduct(received))
      showPopup<PopupPurchaseDaily>(product->getName());
  };
  CashManager::getInstance()->requestDailyReceive(idx,
                                                  PopupLoading::whenAnswered(screen, callbackDailyReceive));
}

}  // namespace

void sellProduct(Node* screen, int idx, const std::function<void()>& taken) {
  const CashManager* shop = CashManager::getInstance();
  const InfoProduct* product = shop->getProduct(idx);
  if (!product) return;
  // A waiting reward is fetched without a question; the same card asks again once nothing waits.
  if (shop->isDailyWaiting(*product)) return receiveDaily(screen, idx, taken);
  // The popup may outlast the screen, and grant needs the screen for its requests, so a yes after
  // the screen has gone does nothing.
  PopupPurchaseBuy::ask(
      idx, whileAlive(screen, [screen, taken](int confirmed) { grant(screen, confirmed, taken); }));
}

void sellMinerals(Node* screen, E_MINERAL mineral, const std::function<void()>& taken) {
  const int idx = MineralManager::getBuyPurchaseType(mineral);
  // Nothing here shows whether the pack is used up, so the player learns it before he is asked.
  const auto callbackRemaining = [screen, idx, taken](bool mayTake, int code) {
    mayTake ? sellProduct(screen, idx, taken) : PopupPurchaseBuy::showFailure(code);
  };
  CashManager::getInstance()->requestPurchaseRemaining(idx,
                                                       PopupLoading::whenAnswered(screen, callbackRemaining));
}
