#pragma once

#include <string>
#include <vector>

#include "engine/draw/Font.h"
#include "engine/draw/TextLines.h"
#include "engine/nodes/Node.h"

// The numbers are those that game data and code pass on.
enum class Overflow { none = 0, clamp = 1, shrink = 2, growHeight = 3 };
enum class Align { start = 0, centre = 1, end = 2 };

// What a letter of a label looks like. A colour that is set takes the place of the text's.
class Letter : public Node {
 public:
  void setColor(Rgb color) override {
    Node::setColor(color);
    _hasColor = true;
  }
  bool hasColor() const { return _hasColor; }

 private:
  bool _hasColor = false;
};

// A text. Its size is right at once after every change, so that the next node can be placed from it.
// Text is data: never a format or mark-up.
class Label : public Node {
 public:
  Label();
  ~Label() override;

  enum class Kind { system, file, bitmap };

  // A font file; when it is missing, the platform's font.
  static Label* create(const std::string& text, const std::string& fontFile, float size);
  static Label* createWithSystemFont(const std::string& text, const std::string& fontName, float size);
  // Drawn at the font's own size; scale the node for another one.
  static Label* createWithBitmapFont(const std::string& text, const std::string& fontFile);
  bool init() override;

  const std::string& text() const { return _text; }
  virtual void setText(const std::string& text);

  Kind kind() const { return _kind; }
  const std::string& fontName() const { return _fontName; }
  float fontSize() const { return _fontSize; }
  void setFontFile(const std::string& file, float size);
  void setSystemFont(const std::string& name, float size);
  void setBitmapFont(const std::string& file);
  void setFontSize(float size);

  // 0 leaves a side free. The text stands inside its box by the two alignments, whatever the anchor.
  void setBox(Size box);
  const Size& box() const { return _box; }
  void setAlign(Align horizontal, Align vertical = Align::start);
  Align horizontalAlign() const { return _horizontal; }
  Align verticalAlign() const { return _vertical; }

  // Shrinking starts from the set font size each time; wrapping comes first when it is on.
  void setOverflow(Overflow overflow);
  Overflow overflow() const { return _overflow; }
  void setWraps(bool on);
  bool wraps() const { return _wraps; }
  void setLineSpacing(float points);
  int lineCount() const;

  void setTextColor(Rgba color);
  Rgba textColor() const { return _textColor; }
  void setBold(bool on);
  bool isBold() const { return _bold; }
  void setOutline(Rgba color, int width);
  void setShadow(Rgba color, Vec2 offset, int blur = 0);
  void setStrikeThrough(bool on);

  // Letters count characters, line breaks and spaces included. The letter i has a colour and opacity of
  // its own until the text changes; null for one without a picture.
  int letterCount() const;
  Letter* letter(int index);
  void resetLetters() { _letters.clear(); }

  void draw(Canvas& canvas) override;

 private:
  void setFont(Kind kind, const std::string& name, float size);
  Font* fontOfSize(float size) const;
  void layOut();
  void readText();
  void breakLines(float scale);
  Size textSize(float scale) const;
  bool fits(float scale) const;
  float fittingScale();
  void drawShadow(Canvas& canvas) const;
  enum class Pass { shadow, outline, body };
  void drawText(Canvas& canvas, Vec2 offset, Rgba color, Pass pass) const;
  void drawLetter(Canvas& canvas, size_t index, Vec2 pen, Rgba color, Pass pass) const;

  std::string _text;
  std::string _fontName;
  float _fontSize = 20;
  Kind _kind = Kind::system;
  Size _box;
  Align _horizontal = Align::start;
  Align _vertical = Align::start;
  Overflow _overflow = Overflow::none;
  bool _wraps = true;
  bool _bold = false;
  bool _strikeThrough = false;
  float _lineSpacing = 0;
  Rgba _textColor;
  Rgba _outlineColor;
  int _outlineWidth = 0;
  Rgba _shadowColor{0, 0, 0, 0};
  Vec2 _shadowOffset;
  int _shadowBlur = 0;

  RefPtr<Font> _font;
  std::vector<Font::Glyph*> _glyphs;  // one a character
  std::vector<TextLine> _lines;
  float _letterScale = 1;                // below 1 for a bitmap font that had to shrink
  std::vector<RefPtr<Letter>> _letters;  // empty until one is asked for
};
