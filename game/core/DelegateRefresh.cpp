#include "game/core/DelegateRefresh.h"

#include <magic_enum.hpp>

#include "engine/app/Events.h"

void DelegateRefresh::callbackRefreshUI(Event* event) {
  // A copy: a view may send on, or change, what the sender still uses.
  const auto* values = static_cast<const ValueMap*>(event->data());
  refresh(magic_enum::enum_cast<E_REFRESH>(event->name()).value_or(E_REFRESH::CURRENCY),
          values ? *values : ValueMap());
}
