#pragma once

#include <string>
#include <vector>

#include "engine/widgets/TextView.h"

// The label of nearly every text in the game. In a font file's text, "{#" colour ":" text "}" colours a
// run of letters; the colour is a name ("red", "yellow", …) or six hexadecimal digits:
//
//   CText::createWithTTF("Gold {#yellow:1,200} gained", font, 24)
class CText : public TextView {
 public:
  static CText* createWithTTF(const std::string& text, const std::string& fontFile, float size);
  // Drawn at any size by scaling the font's own letters; without mark-up.
  static CText* createWithBMFont(const std::string& text, const std::string& fontFile, float size);
  virtual bool initWithTTF(const std::string& text, const std::string& fontFile, float size);
  virtual bool initWithBMFont(const std::string& text, const std::string& fontFile, float size);

  // A font file, a bitmap font (.fnt), or else the name of one of the platform's fonts.
  void setFontName(const std::string& name) override;
  void setFontSize(float size) override;
  // Does nothing when the letters stay the same, also when only their colours differ.
  void setString(const std::string& text) override;

  // Takes the mark-up out of a text and remembers its runs for setStringColor.
  std::string getStringColor(const std::string& text);
  // Shows a text without mark-up and colours the runs found before.
  void setStringColor(const std::string& plain);

  // These two only work with a font file.
  void enableBold();
  void enableWrap(bool on);
  void setTextOverflow(Overflow overflow);
  void setLineSpacing(float points);

 private:
  enum class FontKind { SYSTEM = 0, TTF = 1, BITMAP = 2 };
  // Letters from start up to, not including, end.
  struct Run {
    int start = 0;
    int end = 0;
    std::string color;
  };

  FontKind _fontKind = FontKind::SYSTEM;
  std::vector<Run> _runs;
};
