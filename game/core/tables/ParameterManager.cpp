/*
 * Reads the parameter table into a map by key, at init and at each later setLoad.
 */
#include "game/core/tables/ParameterManager.h"

#include "game/core/tables/TableManager.h"

bool ParameterManager::init() {
  setLoad();
  return true;
}

void ParameterManager::setLoad() {
  const auto rows = TableManager::getInstance()->getRows(E_TABLE::PARAMETER, true);
  if (!rows) return;
  // Cleared only when rows have come, so a failed read keeps the earlier values.
  _parameters.clear();
  for (const Json& row : *rows) {
    _parameters[row["key"].toText()] = {row["value_integer"].toInt(), row["value_double"].toDouble(),
                                        row["value_string"].toText()};
  }
}

const ParameterManager::Parameter& ParameterManager::find(const std::string& key) const {
  // Static, because find returns a reference that must outlive the call.
  static const Parameter missing;
  const auto found = _parameters.find(key);
  return found == _parameters.end() ? missing : found->second;
}
