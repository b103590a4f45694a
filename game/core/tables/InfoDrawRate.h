#pragma once

#include <utility>
#include <vector>

#include "engine/base/Ref.h"

class Json;

// With which chances something is drawn at a level; the popups of the chances show it.
class InfoDrawRate : public Ref {
 public:
  using Rates = std::vector<std::pair<int, int>>;

  static InfoDrawRate* create() { return make<InfoDrawRate>(); }
  // A row with its "type", its level in that column, and in "rate" a list of "value" and "rate".
  static InfoDrawRate* ofRow(const Json& row, const char* levelColumn);
  virtual bool init() { return true; }

  int getType() const { return _type; }
  void setType(int type) { _type = type; }
  int getLevel() const { return _level; }
  void setLevel(int level) { _level = level; }
  const Rates& getListRate() const { return _rates; }
  void setListRate(Rates rates) { _rates = std::move(rates); }

 private:
  int _type = 0;
  int _level = 0;
  Rates _rates;
};
