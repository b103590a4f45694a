#pragma once

#include <functional>

#include "game/ui/popups/DelegatePopup.h"

class InfoProduct;

// Shows what a product holds and asks whether the player wants it. Granting it is left to whoever asked.
class PopupPurchaseBuy : public DelegatePopup {
 public:
  using Result = std::function<void(int idx)>;

  PopupPurchaseBuy();
  ~PopupPurchaseBuy() override;

  // Null for a product that the catalogue lacks.
  static PopupPurchaseBuy* create(int idx) { return make<PopupPurchaseBuy>(idx); }
  virtual bool init(int idx);
  // Is called only for a yes, before the popup closes. Tie it with whileAlive to its screen.
  void setCallbackResult(Result callback) { _result = std::move(callback); }

  // Creates and shows the popup at once; false for a product that the catalogue lacks.
  static bool ask(int idx, Result confirmed);
  // Says why CashManager::grantProduct has failed with that code.
  static void showFailure(int code);

 private:
  void uiContents();
  void uiButton();
  std::string notice() const;
  void onClickBuy();

  RefPtr<InfoProduct> _product;
  Result _result;
};
