/*
 * Passes text, font, box and colours on to one label and keeps the widget as large as that label.
 * Whatever can change the label's measure ends in takeLabelSize(). The widget's own colour is
 * multiplied into the label's text colour, while partColor() supplies the tint from above when the
 * label is drawn.
 */
#include "engine/widgets/TextView.h"

#include "engine/files/Files.h"

TextView::TextView() = default;

TextView::~TextView() = default;

TextView* TextView::create(const std::string& text, const std::string& font, float size) {
  return make<TextView>(text, font, size);
}

bool TextView::init() {
  return init("", "", 20);
}

bool TextView::init(const std::string& text, const std::string& font, float size) {
  _label = make<Label>();
  // Stored before setFontName(), which hands this size to the label together with the font.
  _fontSize = size;
  if (!_label || !Widget::init()) return false;
  setFontName(font);
  setFontSize(size);
  setString(text);
  return true;
}

void TextView::setString(const std::string& text) {
  _label->setText(text);
  takeLabelSize();
}

void TextView::setFontName(const std::string& name) {
  _fontName = name;
  if (Files::exists(name)) {
    _label->setFontFile(name, _fontSize);
  } else {
    _label->setSystemFont(name, _fontSize);
  }
  takeLabelSize();
}

void TextView::setFontSize(float size) {
  _fontSize = size;
  _label->setFontSize(size);
  takeLabelSize();
}

void TextView::setTextAreaSize(const Size& size) {
  _label->setBox(size);
  takeLabelSize();
}

void TextView::setTextHorizontalAlignment(Align align) {
  _label->setAlign(align, _label->verticalAlign());
}

void TextView::setTextVerticalAlignment(Align align) {
  _label->setAlign(_label->horizontalAlign(), align);
}

void TextView::setTextColor(Rgba color) {
  _textColor = color;
  // Both colour setters write the product of the two colours, so it doesn't matter which is called
  // last.
  _label->setTextColor(_textColor * Rgba(this->color()));
}

void TextView::setColor(Rgb color) {
  Widget::setColor(color);
  _label->setTextColor(_textColor * Rgba(color));
}

// The text has this widget's own colour already; only what comes from above tints all letters.
Rgba TextView::partColor() const {
  // White leaves the letters as they are when the parent doesn't pass its colour down. The opacity
  // isn't part of that choice and is the shown one in either case.
  const bool tinted = parent() && parent()->cascadesColor();
  return {tinted ? parent()->shownColor().rgb() : Rgb::white, shownColor().a};
}

void TextView::takeLabelSize() {
  setContentSize(_label->contentSize());
}

void TextView::draw(Canvas& canvas) {
  drawPart(canvas, _label);
}
