#pragma once

#include "engine/widgets/Widget.h"

class Sprite;

class CheckBox : public Widget {
 public:
  CheckBox();
  ~CheckBox() override;

  static CheckBox* create(const std::string& background, const std::string& mark);
  bool init() override;
  virtual bool init(const std::string& background, const std::string& mark);

  bool isSelected() const { return _selected; }
  // Ticks or clears the box without calling the listener.
  void setSelected(bool selected) { _selected = selected; }
  // After a touch changed the state, with this box as sender.
  void onChange(Callback callback) { _change = std::move(callback); }

  void click() override;
  void draw(Canvas& canvas) override;

 private:
  RefPtr<Sprite> _background, _mark;
  Callback _change;
  bool _selected = false;
};
