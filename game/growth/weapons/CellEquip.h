#pragma once

#include <string>

#include "game/growth/Cell.h"
#include "game/player/Kinds.h"

namespace ModelInfo {
class InfoEquipWeapon;
}

namespace ModelCell {

// The row of one weapon: sells it and its five levels for gold, and leads to crafting it and making it
// permanent.
class CellEquip : public Cell {
 public:
  static CellEquip* create(E_PLACE place, E_EQUIP weapon) { return make<CellEquip>(place, weapon); }
  bool init(E_PLACE place, E_EQUIP weapon);

  // Takes the level from the player: 5 for the weapons before his, 0 for those after it.
  void setInitLevel();
  // Computes the price and, when asked, the attack.
  void setSpend(bool withAttack);
  std::string getSpendWeaponPrice(int level) const;

  void drawUpgrade();
  // Marks the hero's weapon, and darkens those that are out of reach.
  void drawDisable();
  // Offers to make the weapon permanent when it is its turn.
  void drawPermanent();
  // The same for this row and the one after it.
  void drawNextPermanent();

  // The row follows the player's gold only between these two.
  void startSchedule();
  void stopSchedule();
  void update(float seconds) override;

  void onUpgrade(Ref* sender);
  // The hero shows this weapon, and keeps the attack of his best.
  void onClickWeaponChange(Ref* sender);
  void onClickWeaponCraft(Ref* sender);
  void onClickWeaponPermanent(Ref* sender);
  void callbackWeaponPermanent();

 private:
  void addWeapon(const ModelInfo::InfoEquipWeapon& info);
  void addAttack();
  void addCraftButton();
  void addPermanentButton();
  void drawButtons();
  // Whether gold can buy the row's next level now.
  bool isForSale() const;

  E_EQUIP _weapon = 0;
  std::string _price = "0";
  // The attack and what the next level adds, with the level and the honor that they were computed for.
  struct Attack {
    int level = -1;
    int honor = 0;
    std::string now = "0";
    std::string gain = "0";
  } _attack;
  float _sinceComputed = 0;

  NineSlice* _shade = nullptr;
  Sprite* _upgradeEffect = nullptr;
  // Only a legend has a craft button.
  TovNode::TovMenuItemSprite* _craftButton = nullptr;
  // Null until it is first needed.
  TovNode::TovMenuItemSprite* _permanentButton = nullptr;
};

}  // namespace ModelCell
