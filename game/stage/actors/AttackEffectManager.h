#pragma once

#include <map>

#include "engine/base/Geometry.h"
#include "game/core/TovSingleton.h"

class Animation;
class EffectSprite;

// The pictures that flash up on the monster when a hero in a premium skin hits. Each skin that has such
// pictures has one sprite, which moves along from screen to screen.
class AttackEffectManager : public TovSingleton<AttackEffectManager> {
 public:
  using SkinAttackEffect = EffectSprite;

  AttackEffectManager();
  ~AttackEffectManager() override;
  bool init() override;

  bool hasSkinEffect(int skin) const { return getAttackEffectForIdx(skin) != nullptr; }
  // Null for a skin without one, or that the catalogue lacks.
  SkinAttackEffect* getAttackEffectForIdx(int skin) const;
  // Plays a skin's effect at a point of the running screen, unless it plays already. The first call on a
  // screen only brings the sprite there.
  void playSkinEffect(int skin, Vec2 point);

  // Takes all of them off the screen, and shows none until they are activated again.
  void stopAllEffect();
  void reactivationEffect() { _isEnabled = true; }

 private:
  void addEffect(int skin, Animation* animation);

  std::map<int, RefPtr<SkinAttackEffect>> _effects;
  bool _isEnabled = false;
};
