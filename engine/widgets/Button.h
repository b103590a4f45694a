#pragma once

#include "engine/widgets/Widget.h"

class Label;

// A button with up to three pictures and a title; without any it only takes the touch. Pictures and title
// are drawn by the button and are none of its children.
class Button : public Widget {
 public:
  Button();
  ~Button() override;

  // Without a pressed or a disabled picture it keeps showing the normal one.
  static Button* create(const std::string& normal = "", const std::string& pressed = "",
                        const std::string& disabled = "");
  bool init() override;
  virtual bool init(const std::string& normal, const std::string& pressed, const std::string& disabled);

  // Without a size of its own the button takes that of the picture.
  void setPicture(const std::string& normal);
  const std::string& picture() const { return _normal; }
  // What is shown now, for frame animations: a sprite, or a nine-slice on a sliced button.
  Node* pictureNode() const { return _picture; }
  // Stretches the pictures as 9-slices to the button's size; see NineSlice for the middle.
  void setSliced(Rect middle = {});
  bool isSliced() const { return _sliced; }

  void setTitle(const std::string& text);
  std::string title() const;
  void setTitleFont(const std::string& fontFile, float size);
  // Stands in the middle of the button; for boxes, alignment and the like.
  Label* titleLabel();

  void setEnabled(bool enabled) override;
  void setContentSize(const Size& size) override;
  void draw(Canvas& canvas) override;

 protected:
  void pressedChanged() override;

 private:
  void stateChanged();
  const std::string& pathNow() const;
  void showPicture();

  std::string _normal, _pressed, _disabled, _shown;
  RefPtr<Node> _picture;
  RefPtr<Label> _title;
  Rect _middle;
  bool _sliced = false;
  bool _sizeSet = false;
};
