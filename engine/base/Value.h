#pragma once

#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

class ValueMap;

// An int, bool, double, text, list or nested map. Read as another kind it converts as far as that
// makes sense; what makes none reads as 0, false or "".
class Value {
 public:
  Value() = default;
  Value(int value) : _data(value) {}
  Value(bool value) : _data(value) {}
  Value(double value) : _data(value) {}
  Value(const char* value) : _data(std::string(value)) {}
  Value(std::string value) : _data(std::move(value)) {}
  Value(std::vector<Value> value) : _data(std::move(value)) {}
  Value(const ValueMap& value);

  bool isEmpty() const { return std::holds_alternative<std::monostate>(_data); }
  int toInt() const;
  bool toBool() const;
  double toDouble() const;
  std::string toText() const;
  const std::vector<Value>& toList() const;
  const ValueMap& toMap() const;

 private:
  std::variant<std::monostate, int, bool, double, std::string, std::vector<Value>,
               std::shared_ptr<const ValueMap>>
      _data;
};

// Text to value; a missing key reads as an empty value.
class ValueMap {
 public:
  ValueMap() = default;
  ValueMap(std::initializer_list<std::pair<const std::string, Value>> entries) : _entries(entries) {}

  Value& operator[](const std::string& key) { return _entries[key]; }
  const Value& operator[](const std::string& key) const;
  bool has(const std::string& key) const { return _entries.count(key) > 0; }
  bool isEmpty() const { return _entries.empty(); }
  auto begin() const { return _entries.begin(); }
  auto end() const { return _entries.end(); }

 private:
  std::map<std::string, Value> _entries;
};
