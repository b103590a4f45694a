#pragma once

#include <functional>
#include <vector>

#include "engine/base/Vector.h"
#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/costumes/skins/InfoCostumeSkin.h"
#include "game/costumes/skins/InfoCostumeSkinShop.h"

class ServerReply;

// Premium skins, which replace the hero's whole look and raise the damage. The server knows which ones the
// player owns; the device keeps a copy, and which one he wears.
class CostumeSkinManager : public TovSingleton<CostumeSkinManager> {
 public:
  // The result is the server's code, or `noAnswer`.
  using BuyDone = std::function<void(bool succeeded, int result, int skin)>;
  static constexpr int noAnswer = -1, refused = 0, bought = 1, ownedBefore = 4;
  // The hero in his costumes, a look that everybody owns.
  static constexpr int noSkin = 0;

  bool init() override;
  void setLoadSkinList();
  void setLoadSkinShop();

  // The skins stand in the order of their table, the offers in that of the shop.
  Vector<InfoCostumeSkin*> getListCostumeSkin() const { return _skins; }
  Vector<InfoCostumeSkinShop*> getListCostumeSkinShop() const { return _offers; }
  // Null for a number that the table lacks.
  InfoCostumeSkin* getInfoSkin(int skin) const;
  InfoCostumeSkinShop* getInfoSkinShop(int offer) const;

  bool isCostumeSkinBuy(int skin) const;
  // A skin that was bought or won; the first also saves and tells the screens.
  void addCostumeSkinBuy(int skin);
  void setCostumeSkinBuy(int skin);

  // The skin that is worn. The setter neither checks nor saves.
  int getCostumeSkinEquip() const { return _equip; }
  void setCostumeSkinEquip(int skin) { _equip = skin; }
  // Wears a skin, saves and tells the screens. Gives 0, or 1 for a skin that the player doesn't own.
  int onSkinEquip(int skin);
  // The skin that is being tried on in the dressing room.
  int getCostumeSkinEquipDummy() const { return _equipDummy; }
  void setCostumeSkinEquipDummy(int skin) { _equipDummy = skin; }

  // Fractions of damage, worn or not: what the number of owned skins adds, and what their own bonuses do.
  double getEffectOwned() const;
  double getEffectBuff() const;

  void saveData();
  void loadData();

  // The server's list takes the place of the skins that are owned when it is asked for.
  void requestSkinIsBuy(std::function<void(bool succeeded)> done);
  // Pays for an offer with items, and wears its skin.
  void requestSkinBuy(int offer, BuyDone done);

 private:
  // Ends the trying on.
  void wear(int skin);
  void responseSkinIsBuy(const ServerReply& reply, const std::vector<int>& ownedBefore);
  void responseSkinBuy(const ServerReply& reply);

  Vector<InfoCostumeSkin*> _skins;
  Vector<InfoCostumeSkinShop*> _offers;
  // The owned skins in the order in which they came.
  std::vector<int> _bought;
  int _equip = noSkin;
  int _equipDummy = noSkin;
  StoredCallback<bool> _listDone;
  StoredCallback<bool, int, int> _buyDone;
};
