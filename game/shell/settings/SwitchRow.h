#pragma once

#include <functional>
#include <string>

#include "engine/nodes/Node.h"

// A line of the settings: what is switched at the left, its check box at the right.
class SwitchRow : public Node {
 public:
  struct Switch {
    // The key of its text, which also names its check box.
    const char* text = "";
    bool isOn = false;
    // A switch that is not enabled shows its state in grey and takes no touch.
    bool isEnabled = true;
    Rgb color = Rgb::white;
  };

  static SwitchRow* create(Size size, const Switch& state, std::function<void(bool on)> changed) {
    return make<SwitchRow>(size, state, std::move(changed));
  }
  virtual bool init(Size size, const Switch& state, std::function<void(bool on)> changed);
  using Node::init;
};
