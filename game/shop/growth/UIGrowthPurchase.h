#pragma once

#include <functional>

#include "engine/nodes/Node.h"

// The icon in the menu of offers that opens the growth pass of the floors.
class UIGrowthPurchase : public Node {
 public:
  static UIGrowthPurchase* create() { return make<UIGrowthPurchase>(); }
  bool init() override;
  // Whether its red dot shows.
  static bool hasNews();

  // The menu gives one to each of its icons; this one is always on offer, so it never asks for a reload.
  void setCallbackReload(std::function<void()> callback) { _reload = std::move(callback); }

 private:
  static void onClick();

  std::function<void()> _reload;
};
