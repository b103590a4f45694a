/*
 * Creates the _content layer on which the pages draw, so their own init must call this one first.
 */
#include "game/player/stats/StatPage.h"

#include "game/core/UtilsRect.h"

bool StatPage::init() {
  if (!ColorLayer::init()) return false;
  _content = Layer::create();
  _content->setContentSize({750, UtilsRect::getVisibleSize().height});
  _content->setAnchor(0.5f, 0);
  add(_content);
  return true;
}
