#pragma once

#include <string>
#include <unordered_map>

#include "game/core/TovSingleton.h"

// The game's tuning values by name. A missing one reads as 0 or "".
class ParameterManager : public TovSingleton<ParameterManager> {
 public:
  bool init() override;
  // Reads the parameters anew from their table.
  void setLoad();

  int getParameterInteger(const std::string& key) const { return find(key).integer; }
  double getParameterDouble(const std::string& key) const { return find(key).real; }
  std::string getParameterString(const std::string& key) const { return find(key).text; }

 private:
  struct Parameter {
    int integer = 0;
    double real = 0;
    std::string text;
  };
  const Parameter& find(const std::string& key) const;

  std::unordered_map<std::string, Parameter> _parameters;
};
