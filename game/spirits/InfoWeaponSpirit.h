#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

// One weapon spirit of the catalogue.
// TODO(spirits): its name, rank and effects.
class InfoWeaponSpirit : public Ref {
 public:
  static InfoWeaponSpirit* create() { return make<InfoWeaponSpirit>(); }
  bool init() { return true; }

  const std::string& getIconPath() const { return _iconPath; }
  void setIconPath(std::string path) { _iconPath = std::move(path); }

 private:
  std::string _iconPath;
};
