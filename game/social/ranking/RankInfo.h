#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/player/Kinds.h"
#include "game/social/ranking/E_RANK_LOCAL_TYPE.h"
#include "game/social/ranking/E_RANK_TYPE.h"

class Json;

// How the player's own rank has moved with its last update.
enum class E_RANK_FLUCTUATION : int { SAME = 0, WORSE = 1, BETTER = 2 };

// A player's place on a leaderboard.
class RankInfo {
 public:
  // The player's own place, which says nothing of who he is.
  RankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE type, int rank) : _board(board), _type(type), _rank(rank) {}
  // An entry of a board as the server lists it.
  RankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE type, const Json& entry);

  E_RANK_LOCAL_TYPE getLocalRankType() const { return _board; }
  E_RANK_TYPE getRankType() const { return _type; }

  // Rank 1 is the best; 0 is none.
  int getRank() const { return _rank; }
  // Also notes which way the rank has moved.
  void setRank(int rank);
  E_RANK_FLUCTUATION getFluctuation() const { return _fluctuation; }
  // A floor, the damage in the raid, or the points of the race.
  double getScore() const { return _score; }
  void setScore(double score) { _score = score; }
  // Tier 1 is the best; 0 is none.
  int getTier() const { return _tier; }
  void setTier(int tier) { _tier = tier; }
  // The player is among this many percent of the best.
  int getPercentage() const { return _percentage; }
  void setPercentage(int percentage) { _percentage = percentage; }

  const std::string& getNick() const { return _nick; }
  const std::string& getPlatform() const { return _platform; }
  const std::string& getUserIdx() const { return _userIdx; }

  // What the hero wears is known only for the podium.
  const std::map<E_COSTUME, E_COSTUME_IDX>& getCostume() const { return _costume; }
  int getWeaponIdx() const { return _weapon; }
  int getSkinIdx() const { return _skin; }

 private:
  // The numbers of the parts from the head on, with commas between them.
  void setCostume(const std::string& numbers);

  E_RANK_LOCAL_TYPE _board;
  E_RANK_TYPE _type;
  int _rank = 0;
  E_RANK_FLUCTUATION _fluctuation = E_RANK_FLUCTUATION::SAME;
  double _score = 0;
  int _tier = 0;
  int _percentage = 0;
  std::string _nick;
  std::string _platform;
  std::string _userIdx;
  std::map<E_COSTUME, E_COSTUME_IDX> _costume;
  int _weapon = 0;
  int _skin = 0;
};

// Entries of a board, the best first.
using RankList = std::vector<RankInfo>;
