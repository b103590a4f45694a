#pragma once

#include "engine/base/Color.h"
#include "engine/base/Ref.h"

// What a worn weapon spirit does from time to time.
class InfoWeaponSpiritBuff : public Ref {
 public:
  static constexpr int damage = 1;

  static InfoWeaponSpiritBuff* create() { return make<InfoWeaponSpiritBuff>(); }
  bool init() { return true; }

  int getType() const { return _type; }
  void setType(int type) { _type = type; }
  // The factor by which the buff multiplies.
  int getIncreases() const { return _increases; }
  void setIncreases(int increases) { _increases = increases; }
  // The spirit that it belongs to.
  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  // It begins once in so many seconds, and then lasts for so many.
  int getCoolTime() const { return _coolTime; }
  void setCoolTime(int seconds) { _coolTime = seconds; }
  int getDurationTime() const { return _durationTime; }
  void setDurationTime(int seconds) { _durationTime = seconds; }
  // The glow above the hero has it.
  Rgba getEffectColor() const { return _effectColor; }
  void setEffectColor(Rgba color) { _effectColor = color; }

 private:
  int _idx = 0;
  Rgba _effectColor = Rgb::black;
  int _type = 0;
  int _increases = 0;
  int _coolTime = 0;
  int _durationTime = 0;
};
