#pragma once

#include "game/stage/revive/PopupReviveConfirm.h"

// The last question before a revival of the devil world.
class PopupReviveDetailDevil : public PopupReviveConfirm {
 public:
  static PopupReviveDetailDevil* create(int kind) { return make<PopupReviveDetailDevil>(kind); }
  virtual bool init(int kind);

 private:
  void uiButton();
};
