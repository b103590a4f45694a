#pragma once

#include "game/costumes/skins/InfoCostumeSkin.h"
#include "game/costumes/skins/InfoCostumeSkinShop.h"
#include "game/ui/popups/DelegatePopup.h"

// Shows one offer of the skin shop, with a button for each way to pay.
class PopupCostumeSkinBuy : public DelegatePopup {
 public:
  static PopupCostumeSkinBuy* create() { return make<PopupCostumeSkinBuy>(DelegatePopupType::FRAMED); }
  // The offer's number; to be set before `show`. For an unknown one the popup stays empty.
  void setSkinShopIdx(int offer) { _offerIdx = offer; }
  void onEnter() override;

 private:
  void initUI();
  void uiInfo();
  void uiButtons();

  void onClickBuyItem();
  void callbackBuyItem(bool succeeded, int result, int skin);
  void onClickBuyProduct();
  void callbackBuyProduct(bool succeeded, int result, int product);

  int _offerIdx = 0;
  RefPtr<InfoCostumeSkinShop> _offer;
  RefPtr<InfoCostumeSkin> _skin;
};
