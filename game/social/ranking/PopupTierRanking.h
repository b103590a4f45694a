#pragma once

#include "game/social/ranking/PagedRankingScreen.h"

// The ranking of the raid's season, tier by tier and page by page.
class PopupTierRanking : public PagedRankingScreen {
 public:
  // It can also show the floors; for any other board it stays empty.
  static PopupTierRanking* create(E_RANK_LOCAL_TYPE board) { return make<PopupTierRanking>(board); }
  bool init(E_RANK_LOCAL_TYPE board);

  void show() override;

 private:
  void initTierChoice();
  // 0 while the player has none.
  int myTier() const;

  void request(int tier, int page);
  void requestPage(int page) override;
  void callbackNicnameUpdate() override;
  void callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) override;

  Node* _tierPanel = nullptr;
  Sprite* _shownTier = nullptr;
  Sprite* _ownTier = nullptr;
};
