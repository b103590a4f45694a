#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

// One costume of the catalogue.
// TODO(costumes): its part, number, prices and conditions.
class InfoCostume : public Ref {
 public:
  static InfoCostume* create() { return make<InfoCostume>(); }
  bool init() { return true; }

  const std::string& getTitle() const { return _title; }
  void setTitle(std::string title) { _title = std::move(title); }
  // May have a place for a number.
  const std::string& getDesc() const { return _desc; }
  void setDesc(std::string desc) { _desc = std::move(desc); }

 private:
  std::string _title;
  std::string _desc;
};
