#include "game/ui/TovMenu.h"

#include "engine/app/View.h"
#include "engine/base/Clock.h"

namespace TovNode {

int64_t TovMenu::_activate = 0;

TovMenu* TovMenu::create() {
  return make<TovMenu>();
}

bool TovMenu::initWithArray(const Vector<MenuItem*>& items) {
  if (!Menu::init(items)) return false;
  const Size window = View::windowSize();
  setPosition(window.width / 2, window.height / 2);
  setCascadesColor(true);
  setCascadesOpacity(true);
  return true;
}

TovMenuItem* TovMenu::getItemForTouch(Touch* touch) const {
  return dynamic_cast<TovMenuItem*>(Menu::itemAt(touch));
}

MenuItem* TovMenu::itemAt(Touch* touch) const {
  return getItemForTouch(touch);
}

bool TovMenu::touchBegan(Touch* touch) {
  constexpr uint64_t pause = 100;
  const int64_t now = Clock::milliseconds();
  // Unsigned, so that a clock that was set back doesn't lock the game.
  if (_activate != 0 && static_cast<uint64_t>(now - _activate) < pause) return false;
  if (!Menu::touchBegan(touch)) return false;
  _activate = now;
  return true;
}

}  // namespace TovNode
