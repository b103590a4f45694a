#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

namespace ModelInfo {

// One weapon of the normal world as its table describes it.
class InfoEquipWeapon : public Ref {
 public:
  static InfoEquipWeapon* create() { return make<InfoEquipWeapon>(); }
  bool init() { return true; }

  E_EQUIP getIdx() const { return _idx; }
  void setIdx(E_EQUIP idx) { _idx = idx; }
  std::string getName() const;
  void setNameKey(std::string key) { _nameKey = std::move(key); }
  std::string getComment() const;
  void setCommentKey(std::string key) { _commentKey = std::move(key); }

  // A legend weapon is crafted from minerals, all others are bought with gold.
  bool isLegend() const { return _legend; }
  void setLegend(bool legend) { _legend = legend; }
  int getBuyMineCount(E_MINERAL mineral) const;
  // A JSON list of the counts of mineral 1, 2, 3 and so on; any other text changes nothing.
  void setBuyMine(const std::string& counts);

 private:
  E_EQUIP _idx = 0;
  std::string _nameKey;
  std::string _commentKey;
  bool _legend = false;
  std::vector<int> _buyMine;
};

}  // namespace ModelInfo
