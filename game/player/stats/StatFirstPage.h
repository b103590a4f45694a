#pragma once

#include <utility>
#include <vector>

#include "game/core/DelegateRefresh.h"
#include "game/player/E_PLACE.h"
#include "game/player/stats/StatPage.h"

class CText;
enum class E_HISTORY_DATA;

// What the hero is worth now, the player's lifetime statistics, and the worn badges.
class StatFirstPage : public StatPage, public DelegateRefresh {
 public:
  // The page shows the normal or the devil world.
  static StatFirstPage* create(E_PLACE place) { return make<StatFirstPage>(place); }
  virtual bool init(E_PLACE place);
  using StatPage::init;

  // Works out anew what the hero is worth.
  void redrawLayer();

  void refresh(E_REFRESH topic, const ValueMap& values) override;
  void onClickBadge(Ref* sender);

 private:
  void initHistory();
  void initBadge();

  E_PLACE _place = E_PLACE::NORMAL;
  // What redrawLayer fills.
  std::vector<std::pair<E_HISTORY_DATA, CText*>> _live;
  Node* _badges = nullptr;
};
