#pragma once

#include <functional>

#include "engine/nodes/Node.h"

class Button;
class CText;

// The icon of the banner package among the deals. On the package's last day it counts the time down.
class UIBannerPurchase : public Node {
 public:
  static UIBannerPurchase* create() { return make<UIBannerPurchase>(); }
  bool init() override;
  // Whether its red dot shows.
  static bool hasNews();
  // Called when the package is over and no other one has come.
  void setCallbackReload(std::function<void()> reload) { _reload = std::move(reload); }

 private:
  void drawPackage();
  void callbackRedraw(bool succeeded);
  static void onClick();

  Button* _button = nullptr;
  CText* _caption = nullptr;
  std::function<void()> _reload;
};
