/*
 * Reads the stored variant as whichever kind is asked for. Numbers and flags convert directly,
 * text goes through the text functions, and anything else falls back to an empty value. Lists,
 * maps and missing keys are returned by reference, so the fallbacks are static objects that
 * outlive the call.
 */
#include "engine/base/Value.h"

#include "engine/base/Text.h"

namespace {
template <class T, class Variant>
const T& part(const Variant& data) {
  static const T none;
  const T* found = std::get_if<T>(&data);
  return found ? *found : none;
}
}  // namespace

// Copies the map once; copies of this value then share that unchangeable map.
Value::Value(const ValueMap& value) : _data(std::make_shared<const ValueMap>(value)) {}

int Value::toInt() const {
  if (const int* number = std::get_if<int>(&_data)) return *number;
  return text::toInt(toDouble());
}

bool Value::toBool() const {
  // Text needs its own path, because "true" would read as the number 0.
  if (const auto* text = std::get_if<std::string>(&_data)) return text::toBool(*text);
  return toDouble() != 0;
}

double Value::toDouble() const {
  if (const double* number = std::get_if<double>(&_data)) return *number;
  if (const int* number = std::get_if<int>(&_data)) return *number;
  if (const bool* flag = std::get_if<bool>(&_data)) return *flag;
  return text::toDouble(part<std::string>(_data));
}

std::string Value::toText() const {
  if (const double* number = std::get_if<double>(&_data)) return text::from(*number);
  if (const int* number = std::get_if<int>(&_data)) return std::to_string(*number);
  if (const bool* flag = std::get_if<bool>(&_data)) return *flag ? "1" : "0";
  return part<std::string>(_data);
}

const std::vector<Value>& Value::toList() const {
  return part<std::vector<Value>>(_data);
}

const ValueMap& Value::toMap() const {
  static const ValueMap none;
  const auto& map = part<std::shared_ptr<const ValueMap>>(_data);
  // The pointer is null when the value holds another kind.
  return map ? *map : none;
}

const Value& ValueMap::operator[](const std::string& key) const {
  // Unlike the operator for a changeable map, this one adds no entry for a missing key.
  static const Value none;
  const auto found = _entries.find(key);
  return found == _entries.end() ? none : found->second;
}
