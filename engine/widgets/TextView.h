#pragma once

#include "engine/nodes/Label.h"
#include "engine/widgets/Widget.h"

// A widget that owns one label and takes its size. The label is drawn by this widget and is none of its
// children.
class TextView : public Widget {
 public:
  TextView();
  ~TextView() override;

  static TextView* create(const std::string& text = "", const std::string& font = "", float size = 20);
  bool init() override;
  virtual bool init(const std::string& text, const std::string& font, float size);

  Label* label() const { return _label; }
  virtual void setString(const std::string& text);
  const std::string& getString() const { return _label->text(); }
  // A font file, or the name of one of the platform's fonts.
  virtual void setFontName(const std::string& name);
  const std::string& fontName() const { return _fontName; }
  virtual void setFontSize(float size);
  float fontSize() const { return _fontSize; }

  void setTextAreaSize(const Size& size);
  void setTextHorizontalAlignment(Align align);
  void setTextVerticalAlignment(Align align);
  // Both colour the text; letters with a colour of their own keep theirs.
  void setTextColor(Rgba color);
  void setColor(Rgb color) override;

  void draw(Canvas& canvas) override;

 protected:
  Rgba partColor() const override;
  // After a change of the label: its size becomes this widget's.
  void takeLabelSize();

  RefPtr<Label> _label;
  std::string _fontName;
  float _fontSize = 20;

 private:
  Rgba _textColor;
};
