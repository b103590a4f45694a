#include <string>

#include "engine/store/Store.h"
#include "game/core/TovUtils.h"
#include "game/save/DataManager.h"

namespace {

std::string keyOf(E_HISTORY_DATA value) {
  return "his_" + std::to_string(static_cast<int>(value));
}

}  // namespace

// TODO(save): the values that are worked out from the player's state.
std::string DataManager::getHistoryData(E_HISTORY_DATA value) {
  return Store::text(keyOf(value), "0");
}

int DataManager::getHistoryDataInt(E_HISTORY_DATA value) {
  return TovUtils::toInt(getHistoryData(value));
}

void DataManager::setHistoryData(E_HISTORY_DATA value, const std::string& text) {
  Store::setText(keyOf(value), text);
}

void DataManager::setHistoryData(E_HISTORY_DATA value, int number) {
  setHistoryData(value, std::to_string(number));
}
