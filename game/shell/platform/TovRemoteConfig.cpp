/*
 * Answers each question for a value from the phone's side if it was set from afar, and otherwise
 * from the defaults read out of a JSON file. The defaults are shared by all calls and hold text,
 * which the number and switch getters convert. Load them before the first read, or keys not set
 * from afar come back empty, 0 or false.
 */
#include "game/shell/platform/TovRemoteConfig.h"

#include <rapidjson/document.h>

#include "engine/files/Files.h"
#include "game/core/TovUtils.h"
#include "game/shell/platform/TovActivity.h"

namespace {

// All values are kept as text, whatever their kind; a switch that is on is "1".
std::map<std::string, std::string> defaults;

std::string defaultOf(const std::string& key) {
  const auto found = defaults.find(key);
  return found == defaults.end() ? "" : found->second;
}

// The result type follows from the fallback, so each getter must pass one of the type it returns.
template <class Result>
Result valueOf(const char* method, const std::string& key, const Result& otherwise) {
  return TovRemoteConfig::isRemoteConfigValue(key) ? TovActivity::get(method, otherwise, key) : otherwise;
}

}  // namespace

void TovRemoteConfig::InitRemoteConfigAndLoadDefaultData(const std::string& fileName) {
  // The defaults are in place before the service starts.
  LoadRemoteConfigData(fileName);
  TovActivity::call("InitRemoteConfig");
}

void TovRemoteConfig::LoadRemoteConfigData(const std::string& fileName) {
  // Emptied first, so a file that can't be parsed leaves no defaults, not the earlier ones.
  defaults.clear();
  const std::string text = Files::read(fileName);
  rapidjson::Document document;
  // The iterative parser doesn't recurse, so deep nesting in the file can't use up the stack.
  document.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
  if (document.HasParseError() || !document.IsObject()) return;
  // The first one of several with the same name counts.
  for (const auto& [name, value] : document.GetObject()) {
    // Fractions, nulls, lists and nested objects match none of the three kinds and are left out.
    if (value.IsInt()) defaults.emplace(name.GetString(), std::to_string(value.GetInt()));
    if (value.IsBool()) defaults.emplace(name.GetString(), value.GetBool() ? "1" : "0");
    if (value.IsString()) defaults.emplace(name.GetString(), value.GetString());
  }
}

bool TovRemoteConfig::isRemoteConfigValue(const std::string& key) {
  return TovActivity::get("isRemoteConfigValue", false, key);
}

std::string TovRemoteConfig::GetRemoteValueString(const std::string& key) {
  return valueOf("GetRemoteConfigValueString", key, defaultOf(key));
}

int TovRemoteConfig::GetRemoteValueInt(const std::string& key) {
  return valueOf("GetRemoteValueInt", key, TovUtils::toInt(defaultOf(key)));
}

bool TovRemoteConfig::GetRemoteValueBool(const std::string& key) {
  return valueOf("GetRemoteValueBool", key, TovUtils::toInt(defaultOf(key)) != 0);
}
