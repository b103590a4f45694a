#pragma once

#include "engine/nodes/Sprite.h"

class Animation;

// An animation that is only seen while it plays. It is built once and played as often as needed.
class EffectSprite : public Sprite {
 public:
  EffectSprite();
  ~EffectSprite() override;

  static EffectSprite* create(Animation* animation) { return make<EffectSprite>(animation); }
  virtual bool init(Animation* animation);
  using Sprite::init;

  // Plays the effect from its first frame, also when it plays already.
  void play();
  void stop();
  bool isPlaying() const { return isVisible(); }

 private:
  RefPtr<Animation> _animation;
  RefPtr<TimedAction> _action;
};
