#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "game/player/Kinds.h"

// One costume of the catalogue.
// TODO(costumes): its prices, categories and the wish mark.
class InfoCostume : public Ref {
 public:
  static InfoCostume* create() { return make<InfoCostume>(); }
  bool init() { return true; }

  E_COSTUME getType() const { return _type; }
  void setType(E_COSTUME type) { _type = type; }
  // Its number within the part.
  E_COSTUME_IDX getIdx() const { return _idx; }
  void setIdx(E_COSTUME_IDX idx) { _idx = idx; }
  const std::string& getTitle() const { return _title; }
  void setTitle(std::string title) { _title = std::move(title); }
  // May have a place for a number.
  const std::string& getDesc() const { return _desc; }
  void setDesc(std::string desc) { _desc = std::move(desc); }

 private:
  E_COSTUME _type = 1;
  E_COSTUME_IDX _idx = -1;
  std::string _title;
  std::string _desc;
};
