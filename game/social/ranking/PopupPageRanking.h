#pragma once

#include "game/social/ranking/PagedRankingScreen.h"

// The ranking of the horse race's season, page by page.
class PopupPageRanking : public PagedRankingScreen {
 public:
  // For any other board it stays empty.
  static PopupPageRanking* create(E_RANK_LOCAL_TYPE board) { return make<PopupPageRanking>(board); }
  bool init(E_RANK_LOCAL_TYPE board);

  void show() override;

 private:
  void requestPage(int page) override;
};
