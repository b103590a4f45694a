#pragma once

#include <map>
#include <mutex>
#include <string>

#include "Canvas.h"
#include "Description.h"

struct _TTF_Font;

// Draws pictures; several threads may use one artist.
class Artist {
 public:
  Artist();
  ~Artist();

  // Throws std::runtime_error for a word that it doesn't know.
  Canvas draw(const Picture& picture);

 private:
  struct Thing;

  static std::vector<Thing> read(const std::vector<std::string>& words);
  void add(const Thing& thing, const Picture& picture, Canvas& canvas);
  // A symbol in its own colours, or a text in white.
  const Canvas& letter(const std::string& text);

  _TTF_Font* _symbols;
  _TTF_Font* _letters;
  // The font library serves one thread at a time.
  std::mutex _mutex;
  std::map<std::string, Canvas> _drawn;
};
