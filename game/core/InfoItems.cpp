/*
 * Answers questions about one item: its text is looked up in TextManager by key at each call, and
 * its colour is chosen by its index.
 */
#include "game/core/InfoItems.h"

#include "game/core/TextManager.h"
#include "game/shell/TovNative.h"

InfoItems* InfoItems::create(int idx) {
  return make<InfoItems>(idx);
}

bool InfoItems::init(int idx) {
  _idx = idx;
  return true;
}

// create sets only _idx, so the other fields are copied one by one. A field added later must be
// added here too, or clones lack it.
InfoItems* InfoItems::clone() const {
  InfoItems* item = create(_idx);
  item->_textKey = _textKey;
  item->_commentKey = _commentKey;
  item->_path = _path;
  item->_type = _type;
  item->_typeDetail = _typeDetail;
  item->_typeName = _typeName;
  item->_typeParams = _typeParams;
  item->_reward = _reward;
  item->_isString = _isString;
  item->_isServer = _isServer;
  item->_version = _version;
  return item;
}

bool InfoItems::isVersion() const {
  return TovNative::IsLessThanCurrVersion(_version);
}

std::string InfoItems::getText() const {
  return TextManager::getInstance()->text(_textKey);
}

std::string InfoItems::getPath() const {
  return _path;
}

// The numbers agree with E_ITEMS: 1, 4 and 10, for example, are GOLD, COSTUME_COIN and DEVIL_GOLD,
// which share a yellow.
Rgb InfoItems::getColor() const {
  switch (_idx) {
    case 1:
    case 4:
    case 10:
      return {255, 216, 0};
    case 2:
      return {231, 164, 48};
    case 3:
      return {241, 71, 71};
    case 5:
      return {92, 203, 255};
    case 6:
      return {113, 255, 61};
    case 7:
      return Rgb::grey;
    case 8:
      return {248, 48, 100};
    case 9:
      return {78, 231, 48};
    case 20:
      return {239, 0, 144};
    default:
      return Rgb::white;
  }
}
