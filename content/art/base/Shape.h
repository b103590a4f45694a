#pragma once

#include <filesystem>
#include <map>
#include <string>

#include "base/Pixmap.h"

// The colour of each small letter and each digit of a shape.
using Palette = std::map<char, Ink>;

// A figure or a part of one, as letters. A small letter is a material that the light models; its capital is
// the same material in a fold or seam, a shade darker. A digit keeps its colour flat, as for eyes and glints.
// The .txt files below content/art/ hold shapes and palettes by name:
//
//   palette slime  a=5FC85A 0=140C24 1=FFFFFF
//   shape slime
//     ..aaaa..
//     .a10aaa.
//     aaaAAaaa
class Shape : public Plane<char> {
 public:
  using Plane::Plane;

  // Reads all shapes and palettes below the folder. Throws std::runtime_error for a line that makes no sense.
  static void load(const std::filesystem::path& folder);
  // Both throw std::runtime_error for an unknown name.
  static const Shape& named(const std::string& name);
  static const Palette& palette(const std::string& name);
  static bool exists(const std::string& name);

  // Lays the other one's letters on with its top left corner there.
  void stamp(const Shape& other, int left, int top);
  // Coloured, and lit from the upper right like the title's tower; without an outline. Throws
  // std::runtime_error for a letter that the palette lacks.
  Pixmap lit(const Palette& palette) const;

 private:
  // Shades above or below the material's own colour, by how its surface turns to the light there.
  int lightAt(int x, int y) const;
};
