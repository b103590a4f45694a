#pragma once

#include <utility>

#include "engine/input/Input.h"

namespace ui {

// The click of a button on which a double click counts once: it unfolds what a second click would fold again,
// or sells something dear. For what asks the server, PopupLoading::whenAnswered sees to that.
template <class Click>
auto singleClick(Click click) {
  return [click = std::move(click)](Ref* sender) {
    Input::takeDoubleClick();
    click(sender);
  };
}

}  // namespace ui
