#pragma once

#include <string>

#include "game/spirits/detail/UILayerSpiritParent.h"

enum class E_ITEMS;

// Base of the two pages that sell a spirit's next step: a balance, the bonuses before and after, and a price.
class UILayerSpiritUpgrade : public UILayerSpiritParent {
 protected:
  struct Offer {
    // False when the spirit has taken the last step.
    bool isOpen;
    // What the spirit has after it.
    int level, smelting;
    E_ITEMS currency;
    int price;
    std::string caption;
    // How the bonuses after it are pointed to and written.
    const char* arrow;
    Rgb color;
  };

  // Answers where the free room below the bonuses begins.
  float uiOffer(const Offer& offer);
  virtual void onClickBuy() = 0;

 private:
  void uiEffects(Node* box, const Offer& offer) const;
};
