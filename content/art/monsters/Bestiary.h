#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "base/Ink.h"

// What the .fig files of this folder hold; README.md describes their language.
namespace monsters {

using Words = std::vector<std::string>;

// A creature, or a piece of gear for one.
struct Figure {
  // The colours and gear that it has unless the cast says otherwise.
  Words look;
  // Where on a creature this gear belongs, such as "hat".
  std::string slot;
  // Its parts from the back to the front, each a row of strokes.
  std::vector<std::vector<Words>> parts;
};

struct Bestiary {
  // Reads all .fig files of the folder. Throws std::runtime_error for a line that makes no sense.
  static void load(const std::filesystem::path& folder);
  static const Bestiary& loaded();

  std::map<std::string, Ink> colours;
  std::map<std::string, Figure> figures;
  // By a cast's name and a picture's number, as in "normal 7": a figure's name, then its colours and gear.
  std::map<std::string, Words> roles;
};

}  // namespace monsters
