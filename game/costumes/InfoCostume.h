#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

// One costume of the catalogue.
class InfoCostume : public Ref {
 public:
  static InfoCostume* create() { return make<InfoCostume>(); }
  bool init() { return true; }

  // The part that it belongs to.
  E_COSTUME getType() const { return _type; }
  void setType(E_COSTUME type) { _type = type; }
  // Sets the part by the name that the table has, such as "cape" or "set"; any other text changes nothing.
  void setType(const std::string& name);
  // Its number within the part, and its place in the part's list.
  E_COSTUME_IDX getIdx() const { return _idx; }
  void setIdx(E_COSTUME_IDX idx) { _idx = idx; }
  int getSort() const { return _sort; }
  void setSort(int sort) { _sort = sort; }

  // Whether its bonus helps in the dungeon, and in the prison; the lists filter by these.
  bool isTypeNormal() const { return _typeNormal == 1; }
  void setTypeNormal(int flag) { _typeNormal = flag; }
  bool isTypePrison() const { return _typePrison == 1; }
  void setTypePrison(int flag) { _typePrison = flag; }

  std::string getTitle() const;
  void setTitle(std::string key) { _titleKey = std::move(key); }
  // That of a legend has a place for its percentage.
  std::string getDesc() const;
  void setDesc(std::string key) { _descKey = std::move(key); }

  // Costume coins, to own it and to rent it for a day.
  int getPrice() const { return _price; }
  void setPrice(int price) { _price = price; }
  int getPriceRent() const { return _price / 10; }

  // Whether the player has marked it as a wish; saved at once.
  bool isDips() const;
  void setDips(bool wished);

 private:
  std::string wishKey() const;

  E_COSTUME _type = 1;
  E_COSTUME_IDX _idx = -1;
  int _sort = 0;
  int _typeNormal = 0;
  int _typePrison = 0;
  std::string _titleKey;
  std::string _descKey;
  int _price = 0;
};
