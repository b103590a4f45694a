#pragma once

#include <string>

#include "engine/base/Value.h"
#include "game/core/E_REFRESH.h"
#include "game/core/TovSingleton.h"

class Node;
enum class E_ITEMS;

// Tells the views that state which they show has changed. Every registered view has redrawn when
// refreshUI returns.
class RefreshManager : public TovSingleton<RefreshManager> {
 public:
  // The node must be a DelegateRefresh. It is told for as long as it is in the running scene.
  void addUI(E_REFRESH topic, Node* node);

  void refreshUI(E_REFRESH topic, const ValueMap& values = {});
  // The topic CURRENCY with the values "type", "count" and "pet".
  void refreshCurrencyUI(E_ITEMS type, const std::string& count, bool pet);
};
