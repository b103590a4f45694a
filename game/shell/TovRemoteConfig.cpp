/*
 * Fetches a number by its key from the Java activity, starting from 0 as the default.
 */
#include "game/shell/TovRemoteConfig.h"

#include "engine/platform/Java.h"

int TovRemoteConfig::GetRemoteValueInt(const std::string& key) {
  Value value = 0;
  Java::call("com.tov.iab.TovActivity", "GetRemoteValueInt", "(S)I", {key}, &value);
  return value.toInt();
}
