/*
 * Keeps a JSON value as a tree whose nodes each have room for a plain value, named members and
 * list elements. Parsing fills at most one of the three, and json() writes only one: elements
 * first, then filled members, then the value. Asking for a member creates an empty node, which
 * names() and json() leave out, so that reading does not change the text that is saved.
 */
#include "server/base/Document.h"

#include <rapidjson/document.h>

#include <algorithm>
#include <limits>

template <class Parsed>
Document Document::from(const Parsed& value) {
  Document document;
  if (value.IsObject()) {
    for (const auto& member : value.GetObject())
      document._members[std::string(member.name.GetString(), member.name.GetStringLength())] =
          from(member.value);
  } else if (value.IsArray()) {
    for (const auto& element : value.GetArray()) document._elements.push_back(from(element));
  } else if (value.IsString()) {
    document._value = std::string(value.GetString(), value.GetStringLength());
  } else if (value.IsBool()) {
    document._value = value.GetBool();
  } else if (value.IsInt64()) {
    // This stands before the test for other numbers, so that whole ones keep all 64 bits; one
    // beyond the signed range becomes a double.
    document._value = value.GetInt64();
  } else if (value.IsNumber()) {
    document._value = value.GetDouble();
  }
  return document;
}

Document Document::parse(std::string_view text) {
  rapidjson::Document parsed;
  parsed.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size());
  return parsed.HasParseError() ? Document() : from<rapidjson::Value>(parsed);
}

Document& Document::operator+=(int64_t amount) {
  using Limits = std::numeric_limits<int64_t>;
  int64_t sum = 0;
  // On overflow the sign of the amount tells which limit was passed. A missing value or a fraction
  // counts as 0 in the sum.
  if (__builtin_add_overflow(toInt64(), amount, &sum)) sum = amount > 0 ? Limits::max() : Limits::min();
  return *this = sum;
}

// With "day" at 20 and the number 21, the result is {"day": 21, "before": {"day": 20, ...}}. If
// the clock falls back to 20, that copy returns and the data of day 21 is dropped.
Document& Document::keptFor(const char* period, int number) {
  if ((*this)[period].toInt() == number) return *this;
  Document last = *this, before = last["before"];
  if (before[period].toInt() == number) return *this = before;
  // Without this each period would carry all earlier ones along, and the document would keep
  // growing.
  last["before"].clear();
  *this = JsonText::object({{period, number}});
  (*this)["before"] = last;
  return *this;
}

Document::operator bool() const {
  const auto holdsSomething = [](const auto& member) { return static_cast<bool>(member.second); };
  // A stored 0 or false counts as something, while a member counts only if something lies in it at
  // some depth.
  return !std::holds_alternative<std::monostate>(_value) || !_elements.empty() ||
         std::any_of(_members.begin(), _members.end(), holdsSomething);
}

int Document::toInt(int otherwise) const {
  using Limits = std::numeric_limits<int>;
  // 3000000000 reads as 2147483647 instead of wrapping around to a negative number.
  return static_cast<int>(std::clamp<int64_t>(toInt64(otherwise), Limits::min(), Limits::max()));
}

int64_t Document::toInt64(int64_t otherwise) const {
  const auto* number = std::get_if<int64_t>(&_value);
  return number ? *number : otherwise;
}

double Document::toDouble(double otherwise) const {
  if (const auto* whole = std::get_if<int64_t>(&_value)) return static_cast<double>(*whole);
  const auto* number = std::get_if<double>(&_value);
  return number ? *number : otherwise;
}

bool Document::toBool(bool otherwise) const {
  const auto* isOn = std::get_if<bool>(&_value);
  return isOn ? *isOn : otherwise;
}

std::string Document::toText(const std::string& otherwise) const {
  const auto* text = std::get_if<std::string>(&_value);
  return text ? *text : otherwise;
}

std::vector<std::string> Document::names() const {
  std::vector<std::string> names;
  for (const auto& [name, member] : _members) {
    if (member) names.push_back(name);
  }
  return names;
}

JsonText Document::json() const {
  if (!_elements.empty()) {
    JsonText list = JsonText::list();
    for (const Document& element : _elements) list.add(element.json());
    return list;
  }
  const std::vector<std::string> filled = names();
  if (filled.empty()) {
    if (const auto* isOn = std::get_if<bool>(&_value)) return *isOn;
    if (const auto* whole = std::get_if<int64_t>(&_value)) return *whole;
    if (const auto* number = std::get_if<double>(&_value)) return *number;
    if (const auto* text = std::get_if<std::string>(&_value)) return *text;
  }
  // An empty list also ends here and is written as {}, since nothing in the node tells its kind.
  JsonText object = JsonText::object();
  for (const std::string& name : filled) object.add(name, _members.at(name).json());
  return object;
}
