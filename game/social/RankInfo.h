#pragma once

#include "engine/base/Ref.h"

// A player's place on a leaderboard.
// TODO(social): the player and what the hero wears.
class RankInfo : public Ref {
 public:
  static RankInfo* create(int rank) { return make<RankInfo>(rank); }
  bool init(int rank) {
    _rank = rank;
    return true;
  }

  // Rank 1 is the best.
  int getRank() const { return _rank; }
  long long getScore() const { return _score; }
  void setScore(long long score) { _score = score; }

 private:
  int _rank = 0;
  long long _score = 0;
};
