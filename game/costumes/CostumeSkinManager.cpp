/*
 * Lists the skins by rising number and records which ones the player has.
 */
#include "game/costumes/CostumeSkinManager.h"

#include "game/core/RefreshManager.h"

Vector<InfoCostumeSkin*> CostumeSkinManager::getListCostumeSkin() const {
  Vector<InfoCostumeSkin*> list;
  for (const auto& [number, skin] : skins) list.push(skin);
  return list;
}

void CostumeSkinManager::addCostumeSkinBuy(int skin) {
  setCostumeSkinBuy(skin);
  saveData();
  RefreshManager::getInstance()->refreshUI(E_REFRESH::COSTUME_BUY);
}

void CostumeSkinManager::setCostumeSkinBuy(int skin) {
  // 0 means no skin; a number already there changes nothing.
  if (skin != 0) _bought.insert(skin);
}
