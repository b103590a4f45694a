#pragma once

#include "game/ui/Ui.h"

namespace ui {

// A text with a black edge, which can be read on any picture.
inline CText* outlinedLabel(const std::string& text, const Look& look = {}, int edge = 2) {
  CText* outlined = label(text, look);
  outlined->label()->setOutline(Rgb::black, edge);
  return outlined;
}

}  // namespace ui
