#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"
#include "game/core/TInteger.h"

// A stat of the hero in the raid, which ability points raise for the length of a season.
class InfoRaidTamrinStat : public Ref {
 public:
  enum Idx { DAMAGE = 1, CRITICAL_DAMAGE, CRITICAL_RATE, DOUBLE_RATE };

  static InfoRaidTamrinStat* create() { return make<InfoRaidTamrinStat>(); }
  bool init() { return true; }

  int getIdx() const { return _idx; }
  void setIdx(int idx) { _idx = idx; }
  int getCurrentLv() const { return _level.valueInt(); }
  void setCurrentLv(int level) { _level = level; }
  int getMaxLv() const { return _maxLevel; }
  void setMaxLv(int level) { _maxLevel = level; }
  const std::string& getIconPath() const { return _icon; }
  void setIconPath(std::string path) { _icon = std::move(path); }
  void setTextKey(std::string key) { _textKey = std::move(key); }

  // What its level gives: the damage as a number, the others in percent.
  double getEffect() const;
  // Its name with its level.
  std::string getText() const;

 private:
  int _idx = 0;
  TInteger _level;
  int _maxLevel = 0;
  std::string _icon;
  std::string _textKey;
};
