#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "engine/base/Text.h"

// One weapon spirit of the catalogue.
// TODO(spirits): its name, rank and effects.
class InfoWeaponSpirit : public Ref {
 public:
  static InfoWeaponSpirit* create() { return make<InfoWeaponSpirit>(); }
  bool init() { return true; }

  // The picture of the spirit with that number, as it floats beside a hero.
  static std::string resourcePathOf(int idx) { return text::format("Assets/ui/spirit/spirit_%04d.png", idx); }

  const std::string& getIconPath() const { return _iconPath; }
  void setIconPath(std::string path) { _iconPath = std::move(path); }

 private:
  std::string _iconPath;
};
