#pragma once

#include "game/ui/lists/UIAccordionTableBase.h"

// The two groups of the skin collection, one below the other.
class UIAccordionTableCostumeSkin : public UIAccordionTableBase {
 public:
  // The names of the groups.
  static constexpr const char* owned = "own";
  static constexpr const char* missing = "non_own";

  static UIAccordionTableCostumeSkin* create(Size size, const Groups& groups);
  bool init(Size size, const Groups& groups) override;
  using UIAccordionTableBase::init;

 protected:
  void uiContainer() override;
};
