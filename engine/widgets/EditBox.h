#pragma once

#include "engine/widgets/Widget.h"

class Label;
class NineSlice;

// One line of text to type; a taller box wraps it. A click starts typing.
class EditBox : public Widget {
 public:
  EditBox();
  ~EditBox() override;

  static EditBox* create(Size size, const std::string& background = "", Rect middle = {});
  bool init() override;
  virtual bool init(Size size, const std::string& background, Rect middle);

  const std::string& text() const { return _text; }
  void setText(const std::string& text);
  void setPlaceholder(const std::string& text);
  void setFont(const std::string& fontFile, float size, Rgb color);
  void setPlaceholderFont(const std::string& fontFile, float size, Rgb color);
  // The longest text, in characters; 0 is no limit.
  void setMaximum(int characters) { _maximum = characters; }
  // For texts whose receiver doesn't keep emoji.
  void refuseEmoji() { _takesEmoji = false; }

  // The box that is typed into, or null.
  static EditBox* focused();
  // What the window types; backspace takes a character, "done" ends typing, and Enter also sends the text.
  void type(const std::string& text);
  void backspace();
  void done();
  void enter();
  // What Enter does: the same as the button beside the field.
  void onEnter(std::function<void()> send) { _send = std::move(send); }

  // The back key ends typing before it reaches what lies below.
  bool onKeyRelease(KeyCode key, Event* event) override;
  void click() override;
  void setEnabled(bool enabled) override;
  void setContentSize(const Size& size) override;
  void onExit() override;
  void draw(Canvas& canvas) override;

 private:
  void show();

  std::string _text;
  RefPtr<NineSlice> _background;
  RefPtr<Label> _label, _placeholder;
  std::function<void()> _send;
  int _maximum = 0;
  bool _takesEmoji = true;
};
