#pragma once

#include <string>

#include "engine/base/Ref.h"

class Json;

// What a badge raises. The table may name other kinds, which no formula reads.
enum class E_BADGE_BUFF { NONE = 0, ATTACK = 1 };

// One badge of the catalogue.
class InfoBadge : public Ref {
 public:
  static InfoBadge* create(const Json& row) { return make<InfoBadge>(row); }
  bool init(const Json& row);

  int getIdx() const { return _idx; }
  // The section of the badge popup in which it stands, and its place there.
  const std::string& getGroup() const { return _group; }
  int getIdxSub() const { return _idxSub; }
  std::string getName() const;
  // What it was won for.
  std::string getDesc() const;
  // The path of its icon.
  const std::string& getPath() const { return _path; }

  E_BADGE_BUFF getBuffType() const { return _buffType; }
  // What one award adds, as a fraction. The raw value leaves out what the guild's relics add to it.
  float getBuffCount(bool raw) const;
  // The raw value in words; "" for a kind that raises nothing.
  std::string getBuffText() const;

 private:
  int _idx = 0;
  std::string _group;
  int _idxSub = 0;
  std::string _nameKey;
  std::string _descKey;
  std::string _path;
  E_BADGE_BUFF _buffType{};
  float _buffCount = 0;
};
