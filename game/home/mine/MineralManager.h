#pragma once

#include "game/core/TovSingleton.h"
#include "game/home/E_BUY_RESULT.h"
#include "game/player/Kinds.h"

// The mine, which turns time into minerals. Each of the six normal minerals has a slot of its own; the five
// special ones share the seventh, with its timer and its purchases. Counts and timers stand in UserInfo.
class MineralManager : public TovSingleton<MineralManager> {
 public:
  static constexpr E_MINERAL firstSpecial = 7;
  static constexpr E_MINERAL lastSpecial = 11;
  // The mine works once the player has had this weapon.
  static constexpr E_EQUIP openingWeapon = 76;

  // Mines for the seconds of a frame; the battle scenes of both worlds call it.
  void update(float seconds);

  // The special mineral that is being mined.
  E_MINERAL getSpecialMineral();
  // Saved at once. The cycle in progress goes on, and yields the new choice.
  void setSpecialMineral(E_MINERAL mineral);

  // The work of one second, before pet equipment.
  double getPickaxEffect() const;
  // The seconds of a whole cycle, and those that are left of the current one.
  double getTimeMax(E_MINERAL mineral) const;
  double getTime(E_MINERAL mineral) const;
  // How many the player owns.
  int getCount(E_MINERAL mineral) const;
  // How many a cycle yields, and how many a purchase brings.
  int getAddCount(E_MINERAL mineral) const;
  int getAddCountBuy(E_MINERAL mineral) const;

  // Today's purchases of the mineral's slot, and how many a slot allows.
  int getBuyCount(E_MINERAL mineral) const;
  int getBuyCountMax() const;
  // The gems that the next purchase costs.
  int getBuyPrice(E_MINERAL mineral) const;
  E_BUY_RESULT onBuy(E_MINERAL mineral);
  // The product of the shops that is a pack of the mineral.
  static int getBuyPurchaseType(E_MINERAL mineral);

 private:
  double secondsFor(double work, E_MINERAL mineral) const;
  void finishCycle(E_MINERAL mineral);

  // 0 until it is read from the store.
  E_MINERAL _special = 0;
};
