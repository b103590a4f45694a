#pragma once

#include <functional>
#include <vector>

#include "game/ui/popups/DelegatePopup.h"

class InfoItems;
enum class E_AREA_MOVE;
enum class E_ITEMS;

// Explains a currency or a material: what it is spent on, and where it is earned, with a way there.
//
//   if (money->getGem() < price) return PopupCurrencyDetail::create(E_ITEMS::GEM)->show();
class PopupCurrencyDetail : public DelegatePopup {
 public:
  enum class E_TYPE {
    SHORTAGE,  // also says that the player has too little
    INFORMATION,
  };

  PopupCurrencyDetail();
  ~PopupCurrencyDetail() override;

  // The type parameter tells things of one kind apart, such as the cores of the areas.
  static PopupCurrencyDetail* create(E_ITEMS item, E_TYPE type = E_TYPE::SHORTAGE, int typeParams = 0);
  virtual bool init(E_ITEMS item, E_TYPE type, int typeParams);

  // A screen that has the shop itself, on another tab, leads there with this callback.
  void setCallbackTransferShop(std::function<void()> callback) { _transferShop = std::move(callback); }

  void show() override;
  void onEnter() override;

 private:
  void uiDetail(InfoItems* item);
  void uiContentsUse(const std::vector<E_AREA_MOVE>& areas);
  void uiContentsGet(const std::vector<E_AREA_MOVE>& areas);
  void uiShopButton();
  void uiWarning();
  void onClickMove(E_AREA_MOVE area);
  void onClickShop();

  E_ITEMS _item{};
  std::function<void()> _transferShop;
};
