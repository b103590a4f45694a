#pragma once

#include <SDL_ttf.h>

#include <filesystem>
#include <map>
#include <mutex>
#include <string>

#include "Canvas.h"
#include "Description.h"

// Draws pictures; several threads may use one artist.
class Artist {
 public:
  // The pictures that others place are read from the package.
  explicit Artist(std::filesystem::path package);
  ~Artist();

  // Throws std::runtime_error for a word that it doesn't know.
  Canvas draw(const Picture& picture);
  // One line of a comic's words in white, and how wide it would be.
  Canvas write(const std::string& line);
  int widthOf(const std::string& line);

 private:
  struct Thing;

  static std::vector<Thing> read(const std::vector<std::string>& words);
  void add(const Thing& thing, const Picture& picture, Canvas& canvas);
  static void addIcon(const Thing& thing, const Picture& picture, Canvas& canvas);
  void addPlaced(const Thing& thing, Canvas& canvas);
  const Canvas& placed(const std::string& path);
  // A symbol in its own colours, or a text in white.
  const Canvas& letter(const std::string& text);

  std::filesystem::path _package;
  TTF_Font* _symbols;
  TTF_Font* _letters;
  TTF_Font* _comicLetters;
  // The font library serves one thread at a time.
  std::mutex _mutex;
  std::map<std::string, Canvas> _drawn;
};
