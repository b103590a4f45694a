/*
 * Breaks text into lines and draws it letter by letter. A change of text, font or box runs layOut,
 * which fetches the glyphs, breaks the lines, shrinks them if asked and sets the node's size; draw
 * relies on these results. _glyphs, _lines and _letters share one numbering of the characters, so
 * they must always belong to the same text. Colours, alignment and shadow count only while drawing
 * and need no new layout.
 */
#include "engine/nodes/Label.h"

#include "engine/base/Text.h"
#include "engine/draw/Canvas.h"

namespace {

// Sizes that were computed in two ways differ by less.
constexpr float rounding = 0.01f;

// How much of the free room lies before the text.
float share(Align align) {
  // Rests on the numbers behind Align: 0 gives none of the room, 1 half and 2 all of it.
  return static_cast<float>(align) / 2;
}

}  // namespace

Label::Label() = default;
Label::~Label() = default;

Label* Label::create(const std::string& text, const std::string& fontFile, float size) {
  Label* label = make<Label>();
  label->setFontFile(fontFile, size);
  label->setText(text);
  return label;
}

Label* Label::createWithSystemFont(const std::string& text, const std::string& fontName, float size) {
  Label* label = make<Label>();
  label->setSystemFont(fontName, size);
  label->setText(text);
  return label;
}

Label* Label::createWithBitmapFont(const std::string& text, const std::string& fontFile) {
  Label* label = make<Label>();
  label->setBitmapFont(fontFile);
  label->setText(text);
  return label;
}

bool Label::init() {
  if (!Node::init()) return false;
  setAnchor(0.5f, 0.5f);
  layOut();
  return true;
}

void Label::setText(const std::string& text) {
  if (_text == text) return;
  _text = text;
  // Letters belong to positions in the old text. A change of font keeps them, since the positions
  // stay.
  _letters.clear();
  layOut();
}

// --- Font ---------------------------------------------------------------------------------------

void Label::setFontFile(const std::string& file, float size) {
  setFont(Kind::file, file, size);
}

void Label::setSystemFont(const std::string& name, float size) {
  setFont(Kind::system, name, size);
}

void Label::setBitmapFont(const std::string& file) {
  // The size is kept for the system font that steps in when the bitmap font can't be had.
  setFont(Kind::bitmap, file, _fontSize);
}

void Label::setFontSize(float size) {
  setFont(_kind, _fontName, size);
}

// The order of the arguments matters: std::max returns its first one when compared with NaN, so
// NaN becomes 0.
void Label::setFont(Kind kind, const std::string& name, float size) {
  _kind = kind;
  _fontName = name;
  // The size is kept in bounds, also when a calculation has made it NaN.
  _fontSize = std::min(1000.0f, std::max(0.0f, size));
  layOut();
}

void Label::setBold(bool on) {
  _bold = on;
  layOut();
}

void Label::setOutline(Rgba color, int width) {
  _outlineColor = color;
  _outlineWidth = width;
  layOut();
}

Font* Label::fontOfSize(float size) const {
  const Font::Style style{size, _bold, _outlineWidth};
  if (_kind == Kind::file) return Font::fromFile(_fontName, style);
  Font* font = _kind == Kind::bitmap ? Font::fromBitmap(_fontName) : nullptr;
  return font ? font : Font::fromSystem(_fontName, style);
}

// --- Layout -------------------------------------------------------------------------------------

void Label::setBox(Size box) {
  if (_box == box) return;
  _box = box;
  layOut();
}

void Label::setAlign(Align horizontal, Align vertical) {
  _horizontal = horizontal;
  _vertical = vertical;
}

void Label::setOverflow(Overflow overflow) {
  if (_overflow == overflow) return;
  _overflow = overflow;
  layOut();
}

void Label::setWraps(bool on) {
  if (_wraps == on) return;
  _wraps = on;
  layOut();
}

void Label::setLineSpacing(float points) {
  if (_lineSpacing == points) return;
  _lineSpacing = points;
  layOut();
}

int Label::lineCount() const {
  return static_cast<int>(_lines.size());
}

void Label::layOut() {
  _font = fontOfSize(_fontSize);
  // An earlier layout may have left a smaller scale; fitting is judged at full size first.
  _letterScale = 1;
  readText();
  breakLines(1);
  if (_overflow == Overflow::shrink && !fits(1)) {
    const float scale = fittingScale();
    if (_kind == Kind::bitmap) {
      // A bitmap font has no other sizes, so its letters are scaled when drawn. Other fonts are
      // fetched in the smaller size, and their glyphs read anew, while _letterScale stays 1.
      _letterScale = scale;
    } else {
      _font = fontOfSize(_fontSize * scale);
      readText();
    }
    // The search leaves the lines as its last trial broke them, which may not be the scale it
    // chose.
    breakLines(_letterScale);
  }
  const Size text = textSize(_letterScale);
  const bool hasHeight = _box.height > 0 && _overflow != Overflow::growHeight;
  setContentSize({_box.width > 0 ? _box.width : text.width, hasHeight ? _box.height : text.height});
}

void Label::readText() {
  // The glyphs are pointers into _font, so each change of font has to fill this list again.
  _glyphs.clear();
  for (size_t position = 0; position < _text.size();)
    _glyphs.push_back(&_font->glyph(text::nextCharacter(_text, position)));
}

void Label::breakLines(float scale) {
  Breaks breaks = _overflow == Overflow::shrink ? Breaks::spaces : Breaks::words;
  // The glyph widths are unscaled, so the box is divided by the scale instead: a width of 200 at
  // scale 0.5 has room for 400.
  if (!_wraps || _box.width <= 0) breaks = Breaks::never;
  ::breakLines(_glyphs, _box.width / scale + rounding, breaks, _lines);
}

// How large the text is with the letters of the current font at a scale.
Size Label::textSize(float scale) const {
  float width = 0;
  for (const TextLine& line : _lines) width = std::max(width, line.width);
  const auto lines = static_cast<float>(_lines.size());
  // Line spacing isn't scaled: three lines of height 20 at scale 0.5 with spacing 4 take 30 + 8 =
  // 38.
  return {width * scale, lines * _font->lineHeight() * scale + (lines - 1) * _lineSpacing};
}

// Whether the text fits its box with the lines broken as they are now.
bool Label::fits(float scale) const {
  const Size text = textSize(scale);
  // A side of 0 or less sets no limit.
  return (_box.width <= 0 || text.width <= _box.width + rounding) &&
         (_box.height <= 0 || text.height <= _box.height + rounding);
}

// The largest one with which the text fits its box, in steps of a whole point of font size.
float Label::fittingScale() {
  const float full = _kind == Kind::bitmap ? _font->lineHeight() : _fontSize;
  // Halves the range between a size taken as fitting and one taken as too large. From 24, if 16 is
  // the largest that fits, it tries 12, 18, 15, 16 and 17 and returns 16/24. Size 1 is never
  // tried, but is the answer when nothing else fits.
  int fitting = 1;
  int tooLarge = static_cast<int>(std::ceil(full));
  while (tooLarge - fitting > 1) {
    const int middle = (fitting + tooLarge) / 2;
    const float scale = static_cast<float>(middle) / full;
    breakLines(scale);
    (fits(scale) ? fitting : tooLarge) = middle;
  }
  // A full size below 1 would otherwise enlarge the text.
  return std::min(1.0f, static_cast<float>(fitting) / full);
}

// --- Looks --------------------------------------------------------------------------------------

void Label::setTextColor(Rgba color) {
  _textColor = color;
}

void Label::setShadow(Rgba color, Vec2 offset, int blur) {
  _shadowColor = color;
  _shadowOffset = offset;
  _shadowBlur = blur;
}

void Label::setStrikeThrough(bool on) {
  _strikeThrough = on;
}

int Label::letterCount() const {
  return static_cast<int>(_glyphs.size());
}

// Null for an index out of range and for characters without a picture. Letters are made on first
// request, so _letters stays empty for labels that never need them.
Letter* Label::letter(int index) {
  if (index < 0 || index >= letterCount() || !_glyphs[index]->hasPicture) return nullptr;
  _letters.resize(_glyphs.size());
  RefPtr<Letter>& letter = _letters[index];
  if (!letter) letter = make<Letter>();
  return letter;
}

void Label::draw(Canvas& canvas) {
  if (_glyphs.empty()) return;
  _font->fitWindow();
  const Size text = textSize(_letterScale);
  const bool cuts = _overflow == Overflow::clamp && (text.width > width() || text.height > height());
  if (cuts) canvas.pushNodeClip({{}, contentSize()});
  if (_shadowColor.a > 0) drawShadow(canvas);
  // The outline goes first, so that the body lies on top of it.
  if (_outlineWidth > 0) drawText(canvas, {}, _outlineColor * canvas.color(), Pass::outline);
  drawText(canvas, {}, _textColor * canvas.color(), Pass::body);
  if (cuts) canvas.popClip();
}

// A blurred shadow is several faint ones around its place.
void Label::drawShadow(Canvas& canvas) const {
  const Rgba color = _shadowColor * canvas.color();
  if (_shadowBlur <= 0) return drawText(canvas, _shadowOffset, color, Pass::shadow);
  // An alpha of 200 gives five shadows of 50 each; with a blur of 4 the outer four lie 2 points
  // off.
  const Rgba faint(color.rgb(), static_cast<uint8_t>(color.a / 4));
  const float distance = static_cast<float>(_shadowBlur) / 2;
  for (const Vec2 side : {Vec2(0, 0), Vec2(1, 0), Vec2(-1, 0), Vec2(0, 1), Vec2(0, -1)})
    drawText(canvas, _shadowOffset + side * distance, faint, Pass::shadow);
}

void Label::drawText(Canvas& canvas, Vec2 offset, Rgba color, Pass pass) const {
  const Size text = textSize(_letterScale);
  const float lineHeight = _font->lineHeight() * _letterScale;
  // Upright, "start" is the top.
  const float top = height() - (height() - text.height) * share(_vertical);
  // The pen stands on the baseline and y grows upwards. With height 100, text height 40 and a
  // share of 0.5, top is 70; an ascent of 16 puts the first baseline at 54.
  Vec2 pen(0, top - _font->ascent() * _letterScale);
  for (const TextLine& line : _lines) {
    const float lineWidth = line.width * _letterScale;
    // Negative for a line wider than the label: 120 in 100, centred, starts at -10 and sticks out
    // equally on both sides.
    pen.x = (width() - lineWidth) * share(_horizontal);
    if (_strikeThrough && pass != Pass::outline)
      canvas.fill({pen + offset + Vec2(0, lineHeight * 0.2f), {lineWidth, std::max(1.0f, lineHeight / 16)}},
                  color);
    for (size_t i = line.begin; i < line.end; ++i) {
      drawLetter(canvas, i, pen + offset, color, pass);
      pen.x += _glyphs[i]->advance * _letterScale;
    }
    pen.y -= lineHeight + _lineSpacing;
  }
}

void Label::drawLetter(Canvas& canvas, size_t index, Vec2 pen, Rgba color, Pass pass) const {
  Font::Glyph& glyph = *_glyphs[index];
  if (!glyph.hasPicture) return;
  // Pictures are made when a glyph is first needed, not during layout.
  if (!glyph.isDrawn) _font->draw(glyph);
  // The shadow of an outlined text takes the outline's shape, or it would be too thin.
  const bool outlined = pass == Pass::outline || (pass == Pass::shadow && _outlineWidth > 0);
  const Font::Picture& picture = outlined ? glyph.outline : glyph.body;
  // A coloured glyph brings its own colours, so it's drawn once, in the body pass, without outline
  // or shadow.
  if (!picture.texture || (glyph.isColored && pass != Pass::body)) return;
  if (glyph.isColored) color = canvas.color();
  if (!_letters.empty() && _letters[index]) {
    const Letter& letter = *_letters[index];
    // A letter's own colour replaces only that of the body, but its opacity fades all passes:
    // alpha 200 at opacity 128 becomes 100.
    if (letter.hasColor() && pass == Pass::body) color = Rgba(letter.color()) * canvas.color();
    color.a = static_cast<uint8_t>(color.a * letter.opacity() / 255);
  }
  const Rect& place = picture.place;
  canvas.letter(picture.texture, {pen + place.origin() * _letterScale, place.size() * _letterScale},
                picture.part, color);
}
