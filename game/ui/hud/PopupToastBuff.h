#pragma once

#include "engine/nodes/Layer.h"

enum class E_TOAST_BUFF { ATTACK = 1, SPEED, GOLD, ALL };

// The emblem of a buff flies in when the player has got it.
class PopupToastBuff : public Layer {
 public:
  static constexpr int toastTag = 1003;
  static constexpr int zOrder = 1003;

  static void show(E_TOAST_BUFF buff);

  static PopupToastBuff* create(E_TOAST_BUFF buff) { return make<PopupToastBuff>(buff); }
  virtual bool init(E_TOAST_BUFF buff);
};
