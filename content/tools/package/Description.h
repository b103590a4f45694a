#pragma once

#include <filesystem>
#include <string>
#include <vector>

// One picture to draw, as a line of a description file asks for it.
struct Picture {
  std::string path;                // below the package folder
  int width = 0, height = 0;       // in pixels
  std::vector<std::string> words;  // what to draw, bottom first, with each choice made
  int number = 0;                  // what "%d" in a caption shows
  int round = 0;                   // how often the choices were used up before this picture
  float moment = 0;                // where in its animation the picture stands, from 0 to below 1

  // The same text means the same picture.
  std::string recipe() const;
};

// Adds the pictures of one file; content/pictures/README.md explains the lines.
// Throws std::runtime_error, which names file and line, for one that it can't read.
void readDescriptions(const std::filesystem::path& file, std::vector<Picture>& pictures);
