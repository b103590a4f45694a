#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// One picture to draw, as a line of a description file asks for it.
struct Picture {
  std::string path;                   // below the package folder
  int width = 0, height = 0;          // in pixels
  std::vector<std::string> words;     // what to draw, bottom first, with each choice made
  std::vector<std::string> values{};  // what each list puts into the path
  int number = 0;                     // what "%d" in a caption shows
  int round = 0;                      // how often the choices were used up before this picture
  float moment = 0;                   // where in its animation the picture stands, from 0 to below 1

  // The same text means the same picture.
  std::string recipe() const;
};

// Whether a word names another picture of the package, to be placed into this one.
inline bool isPlacedPicture(const std::string& word) {
  return word.starts_with("Assets/");
}

// Splits at a separator that stands outside quotes; leaves out empty parts.
std::vector<std::string> split(const std::string& text, char separator);

// Hands over each line that is neither empty nor a comment, without its indent. What the reader throws comes
// out as std::runtime_error with file and line.
void readLines(const std::filesystem::path& file, const std::function<void(const std::string&)>& read);

// Adds the pictures of one file; content/pictures/README.md explains the lines.
// Throws std::runtime_error, which names file and line, for one that it can't read.
void readDescriptions(const std::filesystem::path& file, std::vector<Picture>& pictures);
