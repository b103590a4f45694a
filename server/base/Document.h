#pragma once

#include <concepts>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "game/core/JsonText.h"

// A JSON value that is changed in place. What is not there, or is of another kind, reads as 0 or "", and
// comes into being when something is put into it:
//
//   Document& shop = call.document("shop");
//   shop["bought"][product] += 1;
//   shop["history"].push(JsonText::object({{"product", product}, {"time", call.now}}));
class Document {
 public:
  Document() = default;
  // Missing when the text is no valid JSON.
  static Document parse(std::string_view text);

  // Takes a number, a switch, a text, or whatever a JsonText holds.
  Document& operator=(const JsonText& value) { return *this = parse(value.text()); }
  // The sum is capped at the limits of 64 bits.
  Document& operator+=(int64_t amount);
  // Makes it missing again.
  void clear() { *this = Document(); }
  // For what lasts only a day, a week or a season: begins anew unless its member `period` has this number.
  // The period "before" is kept, for a clock that was ahead and returns to it.
  Document& keptFor(const char* period, int number);

  // False until something was put into it; merely asking for a member puts nothing.
  explicit operator bool() const;
  int toInt(int otherwise = 0) const;
  int64_t toInt64(int64_t otherwise = 0) const;
  double toDouble(double otherwise = 0) const;
  bool toBool(bool otherwise = false) const;
  std::string toText(const std::string& otherwise = "") const;
  // The document as a part of a reply; an empty object when it is missing.
  JsonText json() const;

  // A member by its name, or by a number that serves as its name.
  Document& operator[](const std::string& name) { return _members[name]; }
  Document& operator[](const char* name) { return _members[name]; }
  Document& operator[](std::integral auto number) { return _members[std::to_string(number)]; }
  // The names of the members that hold something.
  std::vector<std::string> names() const;

  // The elements when it serves as a list.
  std::vector<Document>& list() { return _elements; }
  Document& push(const JsonText& element) { return _elements.emplace_back() = element; }

 private:
  template <class Parsed>
  static Document from(const Parsed& value);

  std::variant<std::monostate, bool, int64_t, double, std::string> _value;
  std::map<std::string, Document> _members;
  std::vector<Document> _elements;
};
