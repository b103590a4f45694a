#pragma once

#include <functional>

#include "game/social/ranking/RankingManager.h"
#include "game/social/ranking/RankingScreen.h"

// What the rankings of a season add: arrows that turn the pages, and a bar with the player's own rank and a
// button that leads back to it.
class PagedRankingScreen : public RankingScreen {
 protected:
  // The backdrop and the report switch of the style follow from the board.
  bool initPaged(E_RANK_LOCAL_TYPE board, Style style);
  // The button that shows what the ranks will earn.
  void addRewardButton(std::function<void()> onClick);
  // Puts a picture before the own rank.
  void addBeforeOwnRank(Node* picture);

  // Asks for a page, or for RankingManager::ownPage; nothing happens on a board that has none.
  virtual void requestPage(int page) = 0;
  // Shows the spinner, and gives the callback for such a request.
  RankingManager::BoardDone whenLoaded();

  void callbackNicnameUpdate() override { requestPage(RankingManager::ownPage); }
  void callbackUserRankInfo(bool succeeded, const RankList& list, const RankList& top) override;

 private:
  void initOwnBar();
  // A press leads that many pages on. It shows where there is such a page.
  Node* addArrow(const char* name, const char* picture, float x, int step);

  Node* _previous = nullptr;
  Node* _next = nullptr;
  Node* _ownBar = nullptr;
  CText* _ownRank = nullptr;
  CText* _ownNick = nullptr;
};
