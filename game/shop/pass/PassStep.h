#pragma once

#include "engine/base/Ref.h"

class InfoItems;
class Json;

// The two columns of a pass: one for everybody, and one for who has bought it.
enum class E_PASS_REWARD_TYPE { FREE = 0, PUR = 1 };

// One rung of a pass's ladder, with a reward in each column.
class PassStep : public Ref {
 public:
  // Reads an element of the server's list of steps.
  static PassStep* create(const Json& step) { return make<PassStep>(step); }
  bool init(const Json& step);

  // The level of a player who has reached the step.
  int getIdx() const { return _idx; }
  // The points that reach it.
  int getPoint() const { return _point; }

  // A column's reward with its count; null when this version of the game doesn't know the item.
  InfoItems* getReward(E_PASS_REWARD_TYPE column) const;
  bool isTaken(E_PASS_REWARD_TYPE column) const { return in(column).isTaken; }

 private:
  struct Reward {
    int idx = 0;
    int typeParams = 0;
    int count = 0;
    bool isTaken = false;
  };
  const Reward& in(E_PASS_REWARD_TYPE column) const {
    return column == E_PASS_REWARD_TYPE::FREE ? _free : _paid;
  }

  int _idx = 0;
  int _point = 0;
  Reward _free;
  Reward _paid;
};
