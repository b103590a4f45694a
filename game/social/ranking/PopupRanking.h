#pragma once

#include "game/social/ranking/RankingScreen.h"

// The ranking of the highest floors: the three best, and the players around the player's own rank.
class PopupRanking : public RankingScreen {
 public:
  // Shows the ranking, or what the player needs for a place in it.
  static void open();
  // For any other board it stays empty.
  static PopupRanking* create(E_RANK_LOCAL_TYPE board) { return make<PopupRanking>(board); }
  bool init(E_RANK_LOCAL_TYPE board);

  void show() override;

 private:
  void callbackNicnameUpdate() override { reloadFloors(); }
  // Every failure closes this ranking.
  void callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) override;
  void onOpeningFailed() override { hide(); }
};
