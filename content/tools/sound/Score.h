#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct Note {
  std::string instrument;
  int key;               // 60 is C4
  double start, length;  // in seconds
  int force;             // 1 to 127
};

// One file of the package, as notes.
struct Sound {
  std::string path;    // below the package folder
  std::string recipe;  // changes with its text
  std::vector<Note> notes;
  double seconds = 0;
  bool loops = false;
  double loudness = 0;  // in LUFS
};

// The scores of content/music/, whose README explains them, and the short sounds of content/sounds.txt.
// Throws std::runtime_error where it can't read one.
std::vector<Sound> readSounds(const std::filesystem::path& content);
