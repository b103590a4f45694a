#include "game/core/Settings.h"

#include <optional>

#include "engine/files/Files.h"
#include "game/core/Json.h"

namespace {

std::optional<Json>& loaded() {
  static std::optional<Json> settings;
  return settings;
}

Json find(const std::string& name) {
  if (!loaded()) Settings::load();
  return (*loaded())[name];
}

}  // namespace

std::string Settings::text(const std::string& name) {
  return find(name).toText();
}

int Settings::integer(const std::string& name) {
  return find(name).toInt();
}

bool Settings::flag(const std::string& name) {
  return find(name).toBool();
}

void Settings::load() {
  loaded() = Json::parse(Files::read("settings.json"));
}
