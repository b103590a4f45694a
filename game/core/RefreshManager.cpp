/*
 * Carries refreshes as engine events named after their topic, so addUI and refreshUI must form the
 * name in the same way.
 */
#include "game/core/RefreshManager.h"

#include <magic_enum.hpp>

#include "engine/app/Events.h"
#include "engine/nodes/Node.h"
#include "game/core/DelegateRefresh.h"

void RefreshManager::addUI(E_REFRESH topic, Node* node) {
  auto* view = dynamic_cast<DelegateRefresh*>(node);
  if (!view) return;
  Events::listen(node, std::string(magic_enum::enum_name(topic)),
                 [view](Event* event) { view->callbackRefreshUI(event); });
}

void RefreshManager::refreshUI(E_REFRESH topic, const ValueMap& values) {
  // The event points at this local copy, which ends with the call; callbackRefreshUI copies it
  // again for each view.
  ValueMap sent = values;
  Events::send(std::string(magic_enum::enum_name(topic)), &sent);
}

void RefreshManager::refreshCurrencyUI(E_ITEMS type, const std::string& count, bool pet) {
  refreshUI(E_REFRESH::CURRENCY, {{"type", static_cast<int>(type)}, {"count", count}, {"pet", pet}});
}
