#pragma once

#include "engine/base/Value.h"
#include "game/core/E_REFRESH.h"

class Event;

// A view that redraws when something it shows has changed; see RefreshManager::addUI.
class DelegateRefresh {
 public:
  virtual ~DelegateRefresh() = default;

  virtual void refresh(E_REFRESH topic, const ValueMap& values) = 0;
  void callbackRefreshUI(Event* event);
};
