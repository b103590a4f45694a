#pragma once

#include <vector>

#include "game/player/Kinds.h"
#include "game/ui/TovMenu.h"

// Costumes that hop beside the fight, each free for a day. One that the player leaves alone for five seconds
// counts as taken.
class CostumeOffers : public TovNode::TovMenu {
 public:
  static CostumeOffers* create(Size fight) { return make<CostumeOffers>(fight); }
  bool init(Size fight);
  using TovMenu::init;

  // Nothing for a costume that the player owns.
  void showRecommendCostume(E_COSTUME part, E_COSTUME_IDX costume);
  // Takes the offer.
  void callbackRecommendCostume(E_COSTUME part, E_COSTUME_IDX costume);
  // The player has looked at the stage for another second.
  void countDown();

 private:
  struct Offer {
    Node* button = nullptr;
    E_COSTUME part = 0;
    E_COSTUME_IDX costume = 0;
    int seconds = 0;
  };

  std::vector<Offer>::iterator offerOf(E_COSTUME part, E_COSTUME_IDX costume);
  void onClickOffer(E_COSTUME part, E_COSTUME_IDX costume);

  // The open offers, the oldest first.
  std::vector<Offer> _offers;
};
