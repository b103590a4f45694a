#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

// One badge of the catalogue.
// TODO(missions): its texts, group and bonus.
class InfoBadge : public Ref {
 public:
  static InfoBadge* create() { return make<InfoBadge>(); }
  bool init() { return true; }

  // The path of its icon.
  const std::string& getPath() const { return _path; }
  void setPath(std::string path) { _path = std::move(path); }

 private:
  std::string _path;
};
