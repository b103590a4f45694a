/*
 * Small text helpers without state of their own; grouping, splitting and the right half of
 * trimming are left to TovUtils.
 */
#include "game/core/UtilsString.h"

#include "game/core/TovUtils.h"
#include "game/core/net/PercentEncoding.h"

UtilsString* UtilsString::getInstance() {
  static UtilsString instance;
  return &instance;
}

std::string UtilsString::comma(long long value) {
  return TovUtils::addCommaToString(std::to_string(value), 3, ',');
}

std::string UtilsString::trim(std::string_view text, std::string_view characters) {
  // A text made up wholly of these characters gives npos; the minimum turns that into the text's
  // length, so all of it is removed.
  text.remove_prefix(std::min(text.find_first_not_of(characters), text.size()));
  return TovUtils::TrimRight(std::string(text), characters);
}

std::vector<std::string> UtilsString::split(std::string_view text, char separator) {
  return TovUtils::split(text, separator);
}

std::string UtilsString::splitJoin(const std::vector<std::string>& pieces, std::string_view separator) {
  std::string text;
  for (size_t i = 0; i < pieces.size(); ++i) {
    if (i > 0) text += separator;
    text += pieces[i];
  }
  return text;
}

std::string UtilsString::urlencode(std::string_view text) {
  return percentEncode(text, "!'()*~", "0123456789abcdef");
}

std::string UtilsString::replaceAll(std::string text, std::string_view from, std::string_view to) {
  // An empty `from` matches at every position, and the loop would never end.
  if (from.empty()) return text;
  // Searching on behind the inserted text lets "a" become "aa" without matching its own result.
  for (size_t i = text.find(from); i != std::string::npos; i = text.find(from, i + to.size())) {
    text.replace(i, from.size(), to);
  }
  return text;
}
