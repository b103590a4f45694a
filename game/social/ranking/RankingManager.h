#pragma once

#include <functional>
#include <map>

#include "game/core/TovSingleton.h"
#include "game/core/net/StoredCallback.h"
#include "game/social/ranking/RankInfo.h"

class ServerReply;

// The leaderboards: reports the highest floor, fetches the lists, and remembers the player's own ranks.
class RankingManager : public TovSingleton<RankingManager> {
 public:
  using Done = std::function<void(bool succeeded)>;
  // The entries that were asked for, and the best of the whole board. After a failure both are empty, and
  // the manager tells the player why.
  using BoardDone = std::function<void(bool succeeded, const RankList& list, const RankList& top)>;

  // The most entries that a list has.
  static constexpr int pageSize = 11;
  // Asks for the page on which the player stands.
  static constexpr int ownPage = 0;
  static constexpr int allTiers = 0, tierCount = 6;

  // --- The player's own ranks
  // Null before the server has told it.
  const RankInfo* getMyRankInfoFromLocalType(E_RANK_LOCAL_TYPE board) const;
  void renewalMyRankInfo(E_RANK_LOCAL_TYPE board, E_RANK_TYPE type, int rank, double score, int tier,
                         int percentage);
  // The view that shows a rank is told of every reply. A new one takes the place of the last.
  void setCallbackReDraw(Done callback) { _callbackReDraw = std::move(callback); }
  // Another game scene begins.
  void sceneChange();

  // --- The report of the highest floor
  // The player's choice whether the game reports by itself.
  static bool isAutoReport();
  static void setAutoReport(bool isOn);
  // Counts up to the hourly report; the stage calls it every second.
  void update(float seconds, E_RANK_LOCAL_TYPE board);
  void setRankUpdateTimer(float seconds) { _rankUpdateTimer = seconds; }
  void requestHighFloorRankUpdate(Done done, bool showLoading);
  // Whether the server has the highest floor already.
  bool isHighFloorReported() const;
  // Reports in the background, unless the player doesn't want that or his cloud save is too old for a rank.
  void reportHighFloor();

  // --- The lists
  // The players around the player's own rank. This one shows the spinner by itself.
  void requestHighFloorUserRankInfo(BoardDone done);
  void requestRaidUserRankInfo(int tier, int page, BoardDone done);
  void requestEventRaceRankInfo(int page, BoardDone done);
  // Only renews the own rank in the race: a list that is open keeps its page, and a failure shows nothing.
  void requestMyEventRaceRank(Done done);
  // Where the last list of the raid or the race stands. Pages count from 1.
  int getNowTier() const { return _nowTier; }
  int getNowPage() const { return _nowPage; }
  int getMaxPage() const { return _maxPage; }

 private:
  void takeMyRank(E_RANK_LOCAL_TYPE board, const ServerReply& reply);
  void responseHighFloorRankUpdate(const ServerReply& reply);
  void responseHighFloorUserRankInfo(const ServerReply& reply);
  void responsePage(E_RANK_LOCAL_TYPE board, const ServerReply& reply);
  void deliverBoard(E_RANK_LOCAL_TYPE board, const ServerReply& reply);
  void failBoard(const char* textKey);

  std::map<E_RANK_LOCAL_TYPE, RankInfo> _myRanks;
  // The seconds since the last report.
  float _rankUpdateTimer = 0;
  int _nowTier = 0;
  int _nowPage = 0;
  int _maxPage = 0;
  StoredCallback<bool> _callbackUpdate;
  StoredCallback<bool> _callbackReDraw;
  StoredCallback<bool, const RankList&, const RankList&> _callbackBoard;
};
