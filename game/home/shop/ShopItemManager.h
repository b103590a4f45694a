#pragma once

#include <string>

#include "game/core/TovSingleton.h"
#include "game/home/E_BUY_RESULT.h"
#include "game/shop/E_SHOP.h"

// Sells buffs, fever and gold for gems. What it has in common with the buff shop stands in shop/Goods.h.
class ShopItemManager : public TovSingleton<ShopItemManager> {
 public:
  // All are empty, or 0, for a good that doesn't exist.
  std::string getPathIcon(E_SHOP good) const;
  std::string getName(E_SHOP good) const;
  std::string getDesc(E_SHOP good) const;
  int getBuyPrice(E_SHOP good) const;

  static bool isGold(E_SHOP good);
  // The stacked buff at its highest level, and the fever while one runs or after the day's last.
  bool isRefused(E_SHOP good) const;
  // The first sells buffs and the fever, the second gold.
  E_BUY_RESULT onBuy(E_SHOP good);
  E_BUY_RESULT onBuyGold(E_SHOP good);

  // Announces a buff of the normal world with its emblem; other goods have none.
  static void showBuffToast(E_SHOP good);
  // The devil gold that so many runs of all quests there would earn.
  static std::string devilQuestGold(int runs);

 private:
  static std::string goldOf(E_SHOP good);
};
