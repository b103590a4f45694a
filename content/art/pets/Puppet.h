#pragma once

#include <map>
#include <string>
#include <vector>

namespace pets {

// A part of a figure. Its shape is named pet_FIGURE_LIMB; "_evolved" and then a word of the pose may follow,
// and the fullest name wins. A limb without any shape for the moment is left out.
struct Limb {
  std::string name;
  // Its lower left corner, from the middle of the figure's underside.
  int right = 0, up = 0;
  // Feet stay where they are when the body leans or sinks.
  bool isPlanted = false;
};

// One frame of a motion.
struct Pose {
  // These choose among the shapes of each limb, such as "stride" for the feet.
  std::vector<std::string> words{};
  // How far the body moves over its feet.
  int lean = 0, sink = 0;
  // How far the whole figure moves.
  int right = 0, up = 0;
};

// A pet as limbs that move against each other.
struct Puppet {
  // From back to front. A skin's hat takes the place of the one named "crown".
  std::vector<Limb> limbs;
  // The middle of a hat's brim.
  int hatRight = 0, hatUp = 0;
  std::map<std::string, std::vector<Pose>> motions;
  // Where the figure is in its picture, from the middle of the lower edge.
  int right = 0, up = 0;

  // Throws std::out_of_range for an unknown name.
  static const Puppet& named(const std::string& name);
};

}  // namespace pets
