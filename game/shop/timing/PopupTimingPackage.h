#pragma once

#include <functional>

#include "game/shop/timing/InfoTimingPackage.h"
#include "game/ui/popups/DelegatePopup.h"

class CText;

// One timing package: what it holds, how far the player is or how long it lasts, and how to get it.
class PopupTimingPackage : public DelegatePopup {
 public:
  // One that ticks follows the progress or the countdown, and closes by itself when the package has ended.
  static PopupTimingPackage* create(InfoTimingPackage* package, bool ticks) {
    return make<PopupTimingPackage>(package, ticks);
  }
  virtual bool init(InfoTimingPackage* package, bool ticks);
  using DelegatePopup::init;

  // Called just before it closes, unless the back key does that.
  void setCallbackHide(std::function<void()> callback) { _onHide = std::move(callback); }
  void onHide();

 private:
  void initVar();
  void setContentText();
  void uiReward();
  void uiItem(Node* menu, const InfoItems& item, Vec2 foot);
  void uiButton();
  TovNode::TovMenuItemSprite* buyButton(const std::string& captionKey);

  void onClickBuy();
  void buy();
  void callbackGrant(bool succeeded);
  void callbackPurchase(bool succeeded);
  void scheduleUpdate();

  RefPtr<InfoTimingPackage> _package;
  CText* _description = nullptr;
  Node* _itemArea = nullptr;
  Node* _buttonArea = nullptr;
  std::function<void()> _onHide;
};
