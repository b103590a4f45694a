#pragma once

#include <string>

#include "engine/base/Geometry.h"

class Texture;

// Pictures by path. A file that appears or is replaced is found at the next load.
class Textures {
 public:
  // Null when the file is missing or unreadable.
  static Texture* load(const std::string& path);
  // Size of a picture file, (0, 0) when it is missing; nothing is decoded.
  static Size sizeOf(const std::string& path);
  // Forgets the pictures and letters that nobody shows.
  static void dropUnused();

  // Cuts a sheet (.plist beside its picture) into its pictures; from then on they load by their names.
  static void addSheet(const std::string& path);
};
