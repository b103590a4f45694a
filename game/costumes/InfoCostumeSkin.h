#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/core/TextManager.h"

// One premium skin of the hero.
// TODO(costumes): its order in lists and its bonus.
class InfoCostumeSkin : public Ref {
 public:
  static InfoCostumeSkin* create() { return make<InfoCostumeSkin>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  std::string getName() const { return TextManager::getInstance()->text(_nameKey); }
  void setNameKey(std::string key) { _nameKey = std::move(key); }

 private:
  int _idx = 0;
  std::string _nameKey;
};
