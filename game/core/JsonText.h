#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// A value written as JSON, for request bodies, replies and saved documents:
//
//   JsonText::object({{"_result", 1}, {"_names", names}}).text()
class JsonText {
 public:
  using Member = std::pair<std::string_view, JsonText>;

  JsonText(bool value) : _text(value ? "true" : "false") {}
  template <std::integral Number>
  JsonText(Number value) : _text(std::to_string(value)) {}
  // The shortest form that reads back as the same number; whole ones end in ".0".
  JsonText(double value);
  JsonText(const char* value) : JsonText(std::string_view(value)) {}
  JsonText(const std::string& value) : JsonText(std::string_view(value)) {}
  JsonText(std::string_view value);
  template <class Element>
  JsonText(const std::vector<Element>& elements) : _text("[]") {
    for (const auto& element : elements) add(element);
  }

  static JsonText object(std::initializer_list<Member> members = {});
  static JsonText list(std::initializer_list<JsonText> elements = {});

  // One more member of an object.
  JsonText& add(std::string_view name, const JsonText& value);
  // One more element of a list.
  JsonText& add(const JsonText& element);

  const std::string& text() const { return _text; }

 private:
  JsonText() = default;
  void insertLast(std::string_view written);

  std::string _text;
};
