#pragma once

#include <functional>

#include "game/player/Kinds.h"
#include "game/ui/popups/DelegatePopup.h"

// Makes the legend costume of a part and raises it level by level, as far as the player's collection allows.
class PopupLegendMake : public DelegatePopup {
 public:
  static PopupLegendMake* create(E_COSTUME part, E_COSTUME_IDX number) {
    return make<PopupLegendMake>(part, number);
  }
  virtual bool init(E_COSTUME part, E_COSTUME_IDX number);

  // The callback comes with true after each new level.
  void setCallbackResult(std::function<void(bool)> callback) { _result = std::move(callback); }

 private:
  void uiContents();
  void uiCostume();
  void uiSetBonuses();
  void uiMakeButton(int coins);
  void onMakeLegend(int coins);
  void callbackBuy(bool succeeded);

  E_COSTUME _part = 1;
  E_COSTUME_IDX _number = 1;
  std::function<void(bool)> _result;
  Node* _contents = nullptr;
};
