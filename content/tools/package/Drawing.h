#pragma once

#include <functional>
#include <string>

#include "Canvas.h"

class Artist;

// One picture of the package, and how to make it.
struct Drawing {
  std::string path;
  // Changes whenever the picture does. The pictures that it places stand in it as words of their own.
  std::string recipe;
  std::function<Canvas(Artist&)> draw;
};
