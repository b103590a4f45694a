#pragma once

#include <utility>

#include "engine/input/Input.h"

class Ref;

namespace ui {

// The click of a button on which a double click counts once, as its second half would undo the first or pay
// again. For what asks the server, PopupLoading::whenAnswered sees to that.
template <class Click>
auto singleClick(Click click) {
  return [click = std::move(click)](Ref* sender) {
    Input::takeDoubleClick();
    click(sender);
  };
}

}  // namespace ui
