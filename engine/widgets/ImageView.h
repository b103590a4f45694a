#pragma once

#include "engine/widgets/Widget.h"

class Sprite;

// A picture as a widget, stretched to the widget's size.
class ImageView : public Widget {
 public:
  ImageView();
  ~ImageView() override;

  static ImageView* create(const std::string& path = "");
  bool init() override;
  virtual bool init(const std::string& path);

  // The size becomes the picture's.
  void setPicture(const std::string& path);
  const std::string& picture() const;
  bool hasPicture() const;
  // Drawn by this widget; none of its children.
  Sprite* sprite() const { return _sprite; }

  void draw(Canvas& canvas) override;

 private:
  RefPtr<Sprite> _sprite;
};
