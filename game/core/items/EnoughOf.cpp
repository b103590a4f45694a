/*
 * Judges by the item's type: skins by ownership, stones by their count against one limit. For
 * other items, and for null, the answer is false.
 */
#include "game/core/items/EnoughOf.h"

#include "game/core/items/InfoItems.h"
#include "game/costumes/skins/CostumeSkinManager.h"
#include "game/player/Stones.h"
#include "game/player/UserInfo.h"

bool hasEnoughOf(const InfoItems* item) {
  if (!item) return false;
  const UserInfo* user = UserInfo::getInstance();
  if (item->getType() == "COSTUME") {
    return item->getTypeDetail() == "SKIN" &&
           CostumeSkinManager::getInstance()->isCostumeSkinBuy(item->getTypeParams());
  }
  if (item->getType() == "PET_SKIN") return user->isPetSkinBuy(item->getPet(), item->getTypeParams());
  // The markets hold every kind of stone to the same limit.
  const E_ENCHANT_STONE kind = stone::named(item->getTypeDetail());
  // Other types get this far too, so the type and the kind are checked before the kind is used to
  // count.
  return item->getType() == "STONE" && stone::exists(kind) &&
         user->getEnchantStoneCount(stone::all, kind) >= stone::limit(stone::attack);
}
