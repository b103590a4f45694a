#pragma once

#include <filesystem>
#include <string>
#include <vector>

// One story as its script tells it; content/stories/README.md explains the lines.
struct Comic {
  // Somebody or something that stands in a panel.
  struct Figure {
    std::string name;
    // What draws it, in the language of the pictures; empty for a symbol, which is its own name.
    std::vector<std::string> words;
    float size = 1;
    bool mirrored = false;
    bool flying = false;
  };
  struct Speech {
    // Counts the panel's figures from the left.
    size_t speaker = 0;
    std::string text;
  };
  struct Panel {
    // The background, in the language of the pictures.
    std::vector<std::string> place;
    std::vector<Figure> figures;
    std::string caption;
    std::vector<Speech> speeches;
  };
  using Page = std::vector<Panel>;

  int number = 0;
  // What the names of its files begin with.
  std::string fileName;
  // Whether its pages come with the game; all others are downloaded.
  bool isShipped = false;
  Figure icon;
  std::vector<Page> pages;
};

// Names that one file gives to places and figures hold in the later ones. Throws std::runtime_error.
std::vector<Comic> readComics(const std::vector<std::filesystem::path>& files);
