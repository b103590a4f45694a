/*
 * Looks up the named texts and numbers of one row; the title is translated when it is set, the
 * other texts when they are read with translate.
 */
#include "game/ui/lists/InfoAccordionUI.h"

#include "game/core/TextManager.h"

void InfoAccordionUI::setTitleText(const std::string& key) {
  _titleText = TextManager::getInstance()->text(key);
}

std::string InfoAccordionUI::getText(const std::string& name, bool translate) const {
  const auto found = _texts.find(name);
  if (found == _texts.end()) return "";
  return translate ? TextManager::getInstance()->text(found->second) : found->second;
}

double InfoAccordionUI::getValueDouble(const std::string& name) const {
  const auto found = _values.find(name);
  return found == _values.end() ? 0 : found->second;
}
