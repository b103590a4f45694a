#pragma once

#include <string>

#include "Canvas.h"

class Artist;

// The words of a comic, broken into lines, with the box around them.
class Lettering {
 public:
  // The box is as narrow as it can be without more lines than `maxWidth` needs.
  Lettering(Artist& artist, const std::string& text, int maxWidth);

  int width() const;
  int height() const;

  // Both take the top left corner of the box. A balloon's tail points down at the speaker.
  void drawCaption(Canvas& page, int left, int top) const;
  void drawBalloon(Canvas& page, int left, int top, int speakerX, int speakerY) const;

 private:
  void drawLines(Canvas& page, int left, int top, bool centred) const;

  std::vector<Canvas> _lines;
};
