#pragma once

#include "engine/widgets/Widget.h"

class Label;
class NineSlice;

// A button with up to three pictures and a title; without any it only takes the touch.
class Button : public Widget {
 public:
  Button();
  ~Button() override;

  static Button* create(const std::string& normal = "", const std::string& pressed = "",
                        const std::string& disabled = "");
  bool init() override;
  virtual bool init(const std::string& normal, const std::string& pressed, const std::string& disabled);

  // Children, tag, size and slicing of the button stay; children of the old picture go with it.
  void setPicture(const std::string& normal);
  void setPressedPicture(const std::string& path);
  void setDisabledPicture(const std::string& path);
  const std::string& picture() const { return _normal; }
  // The node that shows the picture now; its children go with it.
  Node* pictureNode() const;
  // Stretches the pictures as 9-slices to the button's size.
  void setSliced(Rect middle);
  bool isSliced() const { return _sliced; }

  void setTitle(const std::string& text);
  const std::string& title() const;
  void setTitleFont(const std::string& fontFile, float size);
  void setTitleColor(Rgb color);
  // Null until there is a title.
  Label* titleLabel() const { return _title; }

  // How much the button grows while pressed, 0 to 0.05; its children too.
  void setPressZoom(float zoom) { _pressZoom = zoom; }

  void setEnabled(bool enabled) override;
  void setContentSize(const Size& size) override;

 protected:
  void pressedChanged() override;

 private:
  void updatePicture();

  std::string _normal, _pressedPath, _disabled;
  RefPtr<NineSlice> _picture;
  RefPtr<Label> _title;
  Rect _middle;
  Vec2 _restScale{1, 1};
  float _pressZoom = 0;
  bool _sliced = false;
  bool _sizeSet = false;
  bool _zoomed = false;
};
