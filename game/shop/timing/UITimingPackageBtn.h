#pragma once

#include <functional>

#include "engine/nodes/Node.h"
#include "game/shop/timing/InfoTimingPackage.h"
#include "game/shop/timing/ObserverTimingPackage.h"

class CText;
namespace TovNode {
class TovMenuItemSprite;
}

// The icon of one timing package, with its progress or its countdown. It starts the package, and while it is
// shown it collects the gift and goes when all is over.
class UITimingPackageBtn : public Node, public ObserverTimingPackage {
 public:
  ~UITimingPackageBtn() override;
  static UITimingPackageBtn* create() { return make<UITimingPackageBtn>(); }
  bool init() override;

  // Called when the bar has to make its buttons anew.
  void setCallbackReload(std::function<void()> reload) { _reload = std::move(reload); }
  // Called the first time that a package gets a button after the game's start.
  void setCallbackShowPopup(std::function<void(InfoTimingPackage*)> show) { _showPopup = std::move(show); }
  // Takes the package and starts it, which for most takes the server's answer.
  void setInfoTimingPackage(InfoTimingPackage* package);
  InfoTimingPackage* getTimingPackageInfo() const { return _package; }
  // Whether it holds a package that has started.
  bool isActive() const { return _isActive; }
  // Whether its package has started without having been looked at, or is due.
  bool hasNews() const;
  // Whether it holds a timed offer.
  bool isPurchase() const { return _package && _package->isOffer(); }

  // Hidden, it takes no touches, and of the events only those that end its package for good.
  void setVisibleTimingPackageBtn(bool isVisible);
  // Lets go of the package and hides.
  void deActiveUITimingPackageBtn();
  void showPopup();

  // Shows the time that an offer has left, and tells of its end.
  void update(float seconds) override;
  void onNotifyTimingPackge(const ValueMap& event) override;

 private:
  void callbackActiveTimingPackage();
  void setConditionText();
  void finish();
  void onClick();

  RefPtr<InfoTimingPackage> _package;
  bool _isActive = false;
  TovNode::TovMenuItemSprite* _icon = nullptr;
  CText* _progress = nullptr;
  std::function<void()> _reload;
  std::function<void(InfoTimingPackage*)> _showPopup;
};
