/*
 * Settles which language the game uses and finds the files that go with it. The first getLang
 * takes the saved code, or else the device's, checks it against the language table and keeps the
 * result in _lang for later calls.
 */
#include <algorithm>
#include <map>

#include "engine/files/Files.h"
#include "engine/platform/Device.h"
#include "engine/store/Store.h"
#include "game/core/TextManager.h"
#include "game/core/tables/TableManager.h"

namespace {

constexpr const char* languageKey = "lang";
constexpr const char* english = "en";

std::string codeOf(DeviceLanguage language) {
  static const std::map<DeviceLanguage, std::string> codes = {
      {DeviceLanguage::french, "fr"},     {DeviceLanguage::german, "de"}, {DeviceLanguage::spanish, "es"},
      {DeviceLanguage::russian, "ru"},    {DeviceLanguage::korean, "ko"}, {DeviceLanguage::japanese, "jp"},
      {DeviceLanguage::portuguese, "pt"}, {DeviceLanguage::turkish, "tr"}};
  const auto found = codes.find(language);
  // A device language without an entry above starts the game in English.
  return found == codes.end() ? english : found->second;
}

bool hasTextsIn(const std::string& code) {
  const auto languages = TableManager::getInstance()->getRows(E_TABLE::LANGUAGE_LIST);
  return languages && std::any_of(languages->begin(), languages->end(),
                                  [&](const Json& row) { return row["lang"].toText() == code; });
}

}  // namespace

std::string TextManager::getLang() {
  if (!_lang.empty()) return _lang;
  std::string wanted = Store::text(languageKey);
  if (wanted.empty()) {
    wanted = codeOf(Device::language());
    Store::setText(languageKey, wanted);
  }
  // The wish stays saved, for the day on which the game learns that language.
  _lang = hasTextsIn(wanted) ? wanted : english;
  return _lang;
}

void TextManager::setLang(const std::string& code) {
  // Both copies are needed: getLang answers from _lang without looking at the saved one again.
  _lang = code;
  Store::setText(languageKey, code);
}

std::string TextManager::getLangFileName(const std::string& format) {
  std::string name;
  // For French the order is fr, en, ko, jp, and the first file that exists is taken. When none
  // exists, the jp name is returned.
  for (const std::string& code : {getLang(), std::string(english), std::string("ko"), std::string("jp")}) {
    name = SafeFormat::fill(format, code);
    if (Files::exists(name)) break;
  }
  return name;
}
