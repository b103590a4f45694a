#pragma once

#include <functional>
#include <map>

#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/social/E_RANK_LOCAL_TYPE.h"
#include "game/social/E_RANK_TYPE.h"
#include "game/social/RankInfo.h"

// The leaderboards.
// TODO(social): the boards and the server requests, which bring the own ranks.
class RankingManager : public TovSingleton<RankingManager> {
 public:
  // The player's own rank; null before the server has told it.
  RankInfo* getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE board) const {
    const auto found = _myRanks.find(board);
    return found == _myRanks.end() ? nullptr : found->second.get();
  }
  void setMyRankInfo(E_RANK_LOCAL_TYPE board, RankInfo* rank) {
    _myRanks[board] = rank;
    _redraw.callAndKeep(true);
  }
  // The same from what the server has told.
  void renewalMyRankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE, int rank, long long score, int /*tier*/,
                         double /*percentage*/) {
    RankInfo* mine = RankInfo::create(rank);
    mine->setScore(score);
    setMyRankInfo(board, mine);
  }

  // The view that shows a rank is told of every change. A new one takes the place of the last.
  void setCallbackReDraw(std::function<void(bool)> callback) { _redraw = std::move(callback); }
  // Another game scene begins.
  void sceneChange() { _redraw = nullptr; }

  // Counts down to the next report of the player's score; the stage calls it every second.
  void update(float /*seconds*/, E_RANK_LOCAL_TYPE /*board*/) {}
  void setRankUpdateTimer(float /*seconds*/) {}
  // Reports the highest floor now.
  void requestHighFloorRankUpdate(std::function<void(bool)> /*done*/, bool /*showLoading*/) {}
  // Reports the highest floor in the background, unless the cloud save is too old for a rank.
  void reportHighFloor();

 private:
  std::map<E_RANK_LOCAL_TYPE, RefPtr<RankInfo>> _myRanks;
  StoredCallback<bool> _redraw;
};
