/*
 * Asks the Java activity for the game's version and compares other versions with it, part by part.
 */
#include "game/shell/TovNative.h"

#include <vector>

#include "engine/platform/Java.h"
#include "game/core/TovUtils.h"

std::string TovNative::GetGameVersion() {
  Value version = "0";
  Java::call("com.tov.iab.TovActivity", "GetGameVersion", "()S", {}, &version);
  return version.toText();
}

bool TovNative::IsLessThanCurrVersion(const std::string& version) {
  if (version.empty()) return true;
  const std::string current = GetGameVersion();
  if (version == current) return true;
  std::vector<std::string> own = TovUtils::split(current, '.');
  const std::vector<std::string> parts = TovUtils::split(version, '.');
  // The loop indexes both lists by the given version's parts, so the own list must not be shorter.
  own.resize(std::max(own.size(), parts.size()));
  for (size_t i = 0; i < parts.size(); ++i) {
    const int part = TovUtils::toInt(parts[i]);
    const int ownPart = TovUtils::toInt(own[i]);
    // The first difference decides, as numbers: for a game at 1.10, version 1.9 passes since 9 <
    // 10, though as text "10" sorts before "9".
    if (part != ownPart) return part < ownPart;
  }
  return true;
}
