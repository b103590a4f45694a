#pragma once

#include <functional>

#include "engine/nodes/Node.h"

// The icon beside the fight that leads to the bonus for the first purchase.
class UIFirstPurchase : public Node {
 public:
  static UIFirstPurchase* create() { return make<UIFirstPurchase>(); }
  bool init() override;
  // Whether its red dot shows.
  static bool hasNews();
  // Is called once, when the bonus is no longer on offer and the icon should go.
  void setCallbackReload(std::function<void()> callback) { _reload = std::move(callback); }

 private:
  void check();

  Node* _button = nullptr;
  std::function<void()> _reload;
};
