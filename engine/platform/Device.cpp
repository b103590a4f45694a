/*
 * Answers the game's questions about the device. The language comes from an override if one is
 * set, otherwise from the environment at each call; clipboard and notifications go to the current
 * screen device and do nothing without one.
 */
#include "engine/platform/Device.h"

#include <cstdlib>
#include <optional>
#include <string_view>

#include "engine/device/ScreenDevice.h"

namespace {

std::optional<DeviceLanguage> chosen;

// As the C library does: the first variable that is set and not empty counts.
std::string_view localeName() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    // The view points into the environment itself, so it holds only until the variable changes.
    if (value && *value) return value;
  }
  return "";
}

}  // namespace

DeviceLanguage Device::language() {
  if (chosen) return *chosen;
  static constexpr std::pair<std::string_view, DeviceLanguage> languages[] = {
      {"en", DeviceLanguage::english},
      {"fr", DeviceLanguage::french},
      {"de", DeviceLanguage::german},
      {"es", DeviceLanguage::spanish},
      {"ru", DeviceLanguage::russian},
      {"ko", DeviceLanguage::korean},
      {"ja", DeviceLanguage::japanese},
      {"pt", DeviceLanguage::portuguese},
      {"tr", DeviceLanguage::turkish},
      // No language set.
      {"", DeviceLanguage::english},
      {"C", DeviceLanguage::english},
      {"POSIX", DeviceLanguage::english}};
  const std::string_view locale = localeName();
  // Cuts off country, encoding and variant: "pt_BR.UTF-8" becomes "pt" and "C.UTF-8" becomes "C".
  // Without such a mark the whole name stays.
  const std::string_view code = locale.substr(0, locale.find_first_of("_.@"));
  for (const auto& [name, language] : languages) {
    if (code == name) return language;
  }
  // A locale that is set but not listed, such as "it_IT", ends here; an unset one counts as
  // English.
  return DeviceLanguage::other;
}

void Device::setLanguage(DeviceLanguage language) {
  chosen = language;
}

void Device::resetLanguage() {
  chosen.reset();
}

void Device::copyText(const std::string& text) {
  if (ScreenDevice* screen = ScreenDevice::current()) screen->copyText(text);
}

void Device::notify(const std::string& title, const std::string& text) {
  ScreenDevice* screen = ScreenDevice::current();
  if (screen && !screen->isSeen()) screen->notify(title, text);
}
