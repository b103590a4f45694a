#pragma once

#include "engine/nodes/ColorLayer.h"
#include "game/shop/timing/UITimingPackageBtn.h"

// A bar with a button for each timing package that runs. Where the buttons stand, and when they are shown, is
// the subclass's business. It calls `initTimingPackage` once its scene runs, since popups may open at once.
class BaseTimingPackageManagement : public ColorLayer, public ObserverTimingPackage {
 public:
  bool init() override;
  using ColorLayer::init;
  void onExit() override;
  void onNotifyTimingPackge(const ValueMap& event) override;

 protected:
  // Deals with what the time away has brought, and makes the first buttons.
  void initTimingPackage();
  // Gives buttons to the packages that start, and lets the shown buttons collect what is due.
  void checkTimingPackage();
  const Vector<UITimingPackageBtn*>& getButtons() const { return _buttons; }

  // The buttons have changed: the first takes them in, the second shows the bar anew.
  virtual void setMenu() = 0;
  virtual void drawContainer() = 0;
  // Folds or unfolds the bar.
  virtual void onExpand() = 0;

 private:
  void checkOfflineTimingPackageReward();
  void checkOfflineTimingPackageStart();
  void callbackOfflineTimingPackageStart();
  void makeupTimingPackageBtnList();
  void resetTimingPackageBtnList();
  void reloadTimingPackage();
  void callbackShowTimingPackagePopup(InfoTimingPackage* package);

  // From `initTimingPackage` until it leaves the scene. The bar of a stage that is being replaced keeps
  // still.
  bool _isInCharge = false;
  Vector<UITimingPackageBtn*> _buttons;
  // Offers that the hero has passed while away, until the server has started them.
  Vector<InfoTimingPackage*> _awaited;
};
