#pragma once

#include <map>
#include <string>

#include "game/core/TovSingleton.h"

// Where the number of a content comes from that opens step by step.
enum class E_STEPWISE_OPEN_TYPE : int { SPECIAL_MISSION, FLOOR };

// Leads new players from button to button, and knows what has opened for them.
// TODO(ui): the tutorial.
class TutorialManager : public TovSingleton<TutorialManager> {
 public:
  void drawTutorial(bool /*withScene*/) {}

  // Whether a content is open: the 34th special mission's is "SP_34".
  bool getOpenData(const std::string& key) const {
    const auto found = _openData.find(key);
    return found != _openData.end() && found->second;
  }
  void setOpenData(const std::string& key, bool isOpen) { _openData[key] = isOpen; }
  bool getOpenData(E_STEPWISE_OPEN_TYPE type, int value) const { return getOpenData(keyOf(type, value)); }
  void setOpenData(E_STEPWISE_OPEN_TYPE type, int value, bool isOpen) {
    setOpenData(keyOf(type, value), isOpen);
  }

 private:
  static std::string keyOf(E_STEPWISE_OPEN_TYPE type, int value) {
    return (type == E_STEPWISE_OPEN_TYPE::FLOOR ? "FLOOR_" : "SP_") + std::to_string(value);
  }

  std::map<std::string, bool> _openData;
};
