#pragma once

#include <functional>

#include "game/stage/overlays/FightCover.h"

// Lies over the fight while a fever lasts, with a bar for the time that is left. It counts that time down,
// and fades away when it is up.
class FeverOverlay : public FightCover {
 public:
  enum class Kind {
    REVIVAL,  // the dash after a revival
    ITEM,     // the one that an item brings, which is saved
  };

  static FeverOverlay* create(Kind kind, Size size, std::function<void()> ended) {
    return make<FeverOverlay>(kind, size, std::move(ended));
  }
  bool init(Kind kind, Size size, std::function<void()> ended);

 private:
  void uiLights();
  void uiBar();
  float timeLeft() const;
  void setTimeLeft(float seconds) const;
  void end();

  Kind _kind = Kind::REVIVAL;
  std::function<void()> _ended;
};
