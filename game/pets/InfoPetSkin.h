#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "game/core/TextManager.h"

// One skin of a pet.
// TODO(pets): its price, its sale and its colours.
class InfoPetSkin : public Ref {
 public:
  static InfoPetSkin* create() { return make<InfoPetSkin>(); }
  bool init() { return true; }

  std::string getName() const { return TextManager::getInstance()->text(_nameKey); }
  void setNameKey(std::string key) { _nameKey = std::move(key); }

  // Whether it is another skin in other colours, and the number of that one.
  bool isCustomized() const { return _customized; }
  void setCustomized(bool customized) { _customized = customized; }
  int getOriginIdx() const { return _originIdx; }
  void setOriginIdx(int idx) { _originIdx = idx; }

 private:
  std::string _nameKey;
  bool _customized = false;
  int _originIdx = 0;
};
