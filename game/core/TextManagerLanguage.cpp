#include <map>

#include "engine/files/Files.h"
#include "engine/platform/Device.h"
#include "engine/store/Store.h"
#include "game/core/TextManager.h"

namespace {

constexpr const char* languageKey = "lang";

std::string codeOf(DeviceLanguage language) {
  static const std::map<DeviceLanguage, std::string> codes = {
      {DeviceLanguage::french, "fr"},     {DeviceLanguage::german, "de"}, {DeviceLanguage::spanish, "es"},
      {DeviceLanguage::russian, "ru"},    {DeviceLanguage::korean, "ko"}, {DeviceLanguage::japanese, "jp"},
      {DeviceLanguage::portuguese, "pt"}, {DeviceLanguage::turkish, "tr"}};
  const auto found = codes.find(language);
  return found == codes.end() ? "en" : found->second;
}

}  // namespace

std::string TextManager::getLang() {
  if (_lang.empty()) _lang = Store::text(languageKey);
  if (_lang.empty()) setLang(codeOf(Device::language()));
  return _lang;
}

void TextManager::setLang(const std::string& code) {
  _lang = code;
  Store::setText(languageKey, code);
}

std::string TextManager::getLangFileName(const std::string& format) {
  std::string name;
  for (const std::string& code : {getLang(), std::string("en"), std::string("ko"), std::string("jp")}) {
    name = SafeFormat::fill(format, code);
    if (Files::exists(name)) break;
  }
  return name;
}
