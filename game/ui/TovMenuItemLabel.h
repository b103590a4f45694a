#pragma once

#include <string>

#include "game/ui/TovMenuItem.h"

namespace TovNode {

// A text button that grows while it is pressed.
class TovMenuItemLabel : public TovMenuItem {
 public:
  // The label is a Label or a text widget.
  static TovMenuItemLabel* create(Node* label, Callback callback = nullptr);
  bool initWithLabel(Node* label, Callback callback);
  template <class Target>
  bool initWithLabel(Node* label, Target* target, void (Target::*member)(Ref*)) {
    return initWithLabel(label, [target, member](Ref* sender) { (target->*member)(sender); });
  }

  void setLabel(Node* label);
  void setString(const std::string& text);

  void activate() override;
  void selected() override;
  void unselected() override;
  // Greys the text of a disabled item.
  void setEnabled(bool enabled) override;

 private:
  void zoomTo(float scale);

  RefPtr<Node> _label;
  Rgb _colorBeforeDisabled;
  float _restScale = 1;
};

}  // namespace TovNode
