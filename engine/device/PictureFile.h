#pragma once

#include <cstdint>
#include <string>
#include <vector>

// The pixels of a picture: rows from the top, four bytes a pixel: red, green, blue, alpha.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<uint8_t> bytes;

  bool isEmpty() const { return bytes.empty(); }
  uint8_t* row(int y) { return bytes.data() + size_t{4} * width * y; }
  const uint8_t* row(int y) const { return bytes.data() + size_t{4} * width * y; }
};

// Empty when the file is missing or unreadable.
Pixels readPicture(const std::string& fullPath);
