#pragma once

#include "game/ui/lists/UIAccordionTableBase.h"

// The relics' effects in groups that open. A group's name is the code of its category, such as "atk".
class UIAccordionTableRelicSpec : public UIAccordionTableBase {
 public:
  // The name of the text and of the number that each entry has.
  static constexpr const char* effect = "EFFECT";

  static UIAccordionTableRelicSpec* create(Size size, const Groups& groups) {
    return make<UIAccordionTableRelicSpec>(size, groups);
  }
  bool init(Size size, const Groups& groups) override;

 private:
  void uiContainer() override;
};
