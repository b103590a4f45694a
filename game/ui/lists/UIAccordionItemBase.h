#pragma once

#include "engine/nodes/ColorLayer.h"

class InfoAccordionUI;

// The row of one accordion entry. Override drawContainer to show more than the title.
class UIAccordionItemBase : public ColorLayer {
 public:
  static UIAccordionItemBase* create(Size size, InfoAccordionUI* entry);
  virtual bool init(Size size, InfoAccordionUI* entry);
  using ColorLayer::init;

 protected:
  virtual void initVar() {}
  virtual void initUi() { drawContainer(); }
  virtual void drawContainer();

  // The row's group holds it.
  InfoAccordionUI* _entry = nullptr;
};
