#pragma once

#include <functional>

#include "engine/nodes/Node.h"

// The icon of the returning player's packages among the deals.
class UIReturnPurchase : public Node {
 public:
  static UIReturnPurchase* create() { return make<UIReturnPurchase>(); }
  bool init() override;
  // Called on a tap that comes after the event's end.
  void setCallbackReload(std::function<void()> reload) { _reload = std::move(reload); }

 private:
  void onClick();

  std::function<void()> _reload;
};
