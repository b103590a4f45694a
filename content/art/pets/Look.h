#pragma once

#include <string>

#include "base/Shape.h"
#include "pets/Puppet.h"

namespace pets {

// A pet in one of its looks.
class Look {
 public:
  // The look is "plain", "evolved" or the number of a skin. Throws for an unknown pet or skin.
  Look(const std::string& pet, const std::string& look);

  // The figure with its outline, in a picture of that size. Frames count from 0.
  Pixmap draw(const std::string& motion, int frame, int width, int height) const;
  // The figure at rest, without any room around it.
  Pixmap portrait() const;

 private:
  void wearSkin(int number);
  Pixmap onStage(const Pose& pose) const;
  // Null for a limb that doesn't show in this pose.
  const Shape* shapeOf(const Limb& limb, const Pose& pose) const;

  const Puppet& _puppet;
  // What the names of its shapes begin with.
  std::string _prefix;
  bool _isEvolved;
  Palette _palette;
  const Shape* _hat = nullptr;
};

}  // namespace pets
