#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

class InfoItems;

// What the player may claim once the tower or the satellite has reached a level.
class InfoTownReward : public Ref {
 public:
  enum Type : int { TOWER = 1, SATELLITE };

  static InfoTownReward* create() { return make<InfoTownReward>(); }
  bool init() { return true; }

  int getType() const { return _type; }
  void setType(int type) { _type = type; }
  // The level from which it can be claimed.
  int getCondition() const { return _condition; }
  void setCondition(int level) { _condition = level; }
  // Null when the text names no item.
  InfoItems* getItems() const;
  void setItems(std::string itemText) { _items = std::move(itemText); }
  // Whether the server knows it as claimed.
  bool isReward() const { return _claimed; }
  void setReward(bool claimed) { _claimed = claimed; }

 private:
  int _type = 0;
  int _condition = 0;
  std::string _items;
  bool _claimed = false;
};
