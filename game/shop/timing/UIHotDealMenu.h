#pragma once

#include <optional>

#include "game/player/E_PLACE.h"
#include "game/shop/timing/BaseTimingPackageManagement.h"

class Layout;

// The icon "Deals" beside the fight. A tap unfolds a strip to its left, with the shop's offers and the timing
// packages; a touch anywhere else folds it again.
class UIHotDealMenu : public BaseTimingPackageManagement {
 public:
  static UIHotDealMenu* create(E_PLACE place) { return make<UIHotDealMenu>(place); }
  virtual bool init(E_PLACE place);
  using BaseTimingPackageManagement::init;
  void onEnterTransitionDidFinish() override;

 protected:
  void setMenu() override;
  void drawContainer() override;
  void onExpand() override;

 private:
  void initUi();
  // Whether any icon of the strip has a red dot.
  bool hasNews() const;
  template <class Offer>
  void addOffer();
  // The width that the strip needs for its icons.
  float stripWidth() const;
  void fold();
  void unfold();
  // Puts the icons into the strip, from right to left. What is due is then collected.
  void drawExpand();
  void callbackReload();

  bool _isExpanded = false;
  // While it is unfolded, the z that it goes back to.
  std::optional<int> _foldedZ;
  Layout* _strip = nullptr;
  // Out of sight, it holds the packages' buttons that aren't in the strip. There they still notice the end of
  // an offer.
  Node* _backstage = nullptr;
  Vector<Node*> _icons;
};
