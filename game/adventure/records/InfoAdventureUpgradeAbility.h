#pragma once

#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include "game/adventure/records/InfoAdventurePropertyType.h"
#include "game/core/items/InfoItems.h"

enum class E_ITEMS;

// One level of a crew member or a piece of furniture: what it gives, and what it costs to reach.
class InfoAdventureUpgradeAbility : public Ref {
 public:
  static InfoAdventureUpgradeAbility* create() { return make<InfoAdventureUpgradeAbility>(); }
  bool init() { return true; }

  int getLv() const { return _level; }
  void setLv(int level) { _level = level; }
  E_ADVENTURE_PROPERTY_TYPE getType() const { return _type; }
  void setType(E_ADVENTURE_PROPERTY_TYPE type) { _type = type; }
  double getEffect() const { return _effect; }
  void setEffect(double effect) { _effect = effect; }
  // Null when the table of property types doesn't have it.
  InfoAdventurePropertyType* getInfoType() const;
  bool isPartyOption() const;

  const Vector<InfoItems*>& getListCost() const { return _cost; }
  void setCost(Vector<InfoItems*> cost) { _cost = std::move(cost); }
  // An item that is no part of the price is null and costs 0.
  InfoItems* getInfoItems(int item) const;
  int getUpgradeCost(int item) const;

  // Whether the player can pay. When he can't, a popup shows him the first thing that he lacks.
  bool isUpgradeCondition() const;
  bool isUpgradeConditionMine() const;
  bool isUpgradeConditionCurrency(E_ITEMS item) const;
  // Takes the whole price, or nothing.
  bool tryUpgradePayment();

 private:
  bool isCovered(E_ITEMS item, int held) const;

  int _level = 0;
  E_ADVENTURE_PROPERTY_TYPE _type = guildProperty::none;
  double _effect = 0;
  Vector<InfoItems*> _cost;
};
