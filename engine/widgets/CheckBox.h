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
  // Doesn't call the listener.
  void setSelected(bool selected);
  // After a touch changed the state, with this box as sender.
  void onChange(Callback callback) { _change = std::move(callback); }
  void setPressZoom(float zoom) { _pressZoom = zoom; }

 protected:
  void touchEnded(Touch* touch) override;
  void pressedChanged() override;

 private:
  RefPtr<Sprite> _background, _mark;
  Callback _change;
  float _pressZoom = 0;
  bool _selected = false;
};
