/*
 * Lays a widget of the screen's size behind a menu and calls the fold handler on a touch or the
 * back key.
 */
#include "game/ui/MenuCatcher.h"

#include "engine/input/Input.h"
#include "game/core/UtilsRect.h"

MenuCatcher* MenuCatcher::addTo(Node* menu, std::function<void()> fold) {
  auto* catcher = make<MenuCatcher>();
  catcher->_fold = std::move(fold);
  catcher->setContentSize(UtilsRect::getVisibleSize());
  // The catcher is the menu's child, so the screen's corner has to be converted into the menu's
  // coordinates.
  catcher->setPosition(menu->toNode(UtilsRect::leftBottom()));
  catcher->setTouchEnabled(true);
  catcher->onTouch([catcher](Widget*, TouchPhase phase) {
    // Later phases are ignored, so one touch folds once.
    if (phase == TouchPhase::began) catcher->_fold();
  });
  catcher->listenToKeys(true);
  menu->add(catcher, -1, nodeName);
  return catcher;
}

bool MenuCatcher::onKeyRelease(KeyCode key, Event*) {
  if (key != KeyCode::back) return false;
  _fold();
  return true;
}
