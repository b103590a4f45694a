#pragma once

#include "engine/nodes/Layer.h"

// Tells for how many days the progress has been on this device only. It goes with the next touch anywhere,
// with the next cloud save, or after a while.
class SaveWarning : public Layer {
 public:
  static constexpr const char* nodeName = "SaveWarning";

  // Null while the last cloud save is less than a day old.
  static SaveWarning* create() { return make<SaveWarning>(); }
  bool init() override;
};
