#pragma once

#include "game/ui/lists/UIAccordionLayerBase.h"

// One group of the skin collection. Each entry's number is that of a skin, and a tap on its card tries it on.
class UIAccordionLayoutCostumeSkin : public UIAccordionLayerBase {
 public:
  static constexpr float groupWidth = 700;

  static UIAccordionLayoutCostumeSkin* create(const Vector<InfoAccordionUI*>& entries, bool isOpen);

 protected:
  void uiContainer() override;

 private:
  void uiCard(size_t index);
  static void onClickSkin(int skin);
};
