#include "game/player/stats/StatPage.h"

#include "game/core/UtilsRect.h"
#include "game/player/UserInfo.h"

bool StatPage::init() {
  if (!ColorLayer::init()) return false;
  _content = Layer::create();
  _content->setContentSize({750, UtilsRect::getVisibleSize().height - UserInfo::getInstance()->topInset});
  _content->setAnchor(0.5f, 0);
  add(_content);
  return true;
}
