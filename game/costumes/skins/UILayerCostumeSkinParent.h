#pragma once

#include "engine/widgets/Layout.h"

// A tab of the skin popup. It builds its list as it enters the scene, in the size that it has by then.
class UILayerCostumeSkinParent : public Layout {
 public:
  // Shows the skins as they are now, and stays where it was scrolled to.
  virtual void refreshList() = 0;
};
