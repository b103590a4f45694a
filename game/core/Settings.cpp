/*
 * Keeps the parsed settings in one shared value; load must fill it before text can find anything.
 */
#include "game/core/Settings.h"

#include "engine/files/Files.h"
#include "game/core/Json.h"
#include "game/core/TovEncrypt.h"

namespace {
Json settings;
}

void Settings::load() {
  settings = Json::parse(Files::read("settings.json"));
  TovEncrypt::setKey(text("cipher_key"));
}

std::string Settings::text(const std::string& name) {
  return settings[name].toText();
}
