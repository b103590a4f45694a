#pragma once

#include <string>
#include <vector>

#include "base/Pixmap.h"

// What a line of content/pictures/ asks a painter for:
//
//   Assets/character_hero/normal/head/head_%02d_%s_%d.png 1-40 walk,attack 1-4  58x58  paint hero head
struct Order {
  int width = 0;
  int height = 0;
  // What each list of the line puts into this picture's path, such as "7", "walk", "2".
  std::vector<std::string> values;
  // The words after the painter's name, each choice made.
  std::vector<std::string> words;

  int number(size_t list) const { return std::stoi(values.at(list)); }
};

// Makes a function known under its name: const Painter hero("hero", paintHero). It runs on several threads at
// once, and gives a picture of the ordered size, or one that is smaller by a whole factor and gets enlarged.
class Painter {
 public:
  using Paint = Pixmap (*)(const Order& order);
  Painter(const char* name, Paint paint, const char* sourceFile = __builtin_FILE());

  // The folder of content/art/ with its code, such as "hero". Throws std::runtime_error for an unknown
  // painter.
  static const std::string& folder(const std::string& name);

  // Throws std::runtime_error for an unknown painter, and for a picture that doesn't fit the order.
  static Pixmap paint(const std::string& name, const Order& order);
};
