#pragma once

#include <string>
#include <utility>

#include "engine/base/Ref.h"

class Json;

// One row of a feature's settings table.
class InfoSetting : public Ref {
 public:
  static InfoSetting* create() { return make<InfoSetting>(); }
  static InfoSetting* ofRow(const Json& row);
  bool init() { return true; }

  const std::string& getKey() const { return _key; }
  void setKey(std::string key) { _key = std::move(key); }
  const std::string& getType() const { return _type; }
  void setType(std::string type) { _type = std::move(type); }
  void setValue(std::string value) { _value = std::move(value); }

  const std::string& getValueToString() const { return _value; }
  // The number at the start of the text; 0 when there is none.
  int getValueToInt() const;
  float getValueToFloat() const;
  // Only the text "true" is true.
  bool getValueToBool() const { return _value == "true"; }

 private:
  std::string _key;
  std::string _type;
  std::string _value;
};
