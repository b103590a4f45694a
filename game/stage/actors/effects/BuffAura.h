#pragma once

#include <array>
#include <functional>

#include "engine/nodes/Sprite.h"

class Animation;

// The aura around the hero while a pet's buff lasts. It also times the buff.
class BuffAura : public Sprite {
 public:
  // The frames of the buffs 1 to 4.
  using Pictures = std::array<const char*, 4>;
  static const Pictures ofPrincess;
  static const Pictures ofGatekeeper;
  // Is told each buff that begins, and 0 when it ends.
  using Listener = std::function<void(int buff)>;

  BuffAura();
  ~BuffAura() override;

  static BuffAura* create(const Pictures& pictures, Listener listener) {
    return make<BuffAura>(pictures, std::move(listener));
  }
  virtual bool init(const Pictures& pictures, Listener listener);
  using Sprite::init;

  static bool isBuff(int number) { return number >= 1 && number <= 4; }
  // Takes the place of a buff that still lasts.
  void begin(int buff, float seconds);
  void end();
  bool isActive() const { return _isActive; }

 private:
  Pictures _pictures{};
  std::array<RefPtr<Animation>, 4> _animations;
  Listener _listener;
  bool _isActive = false;
};
