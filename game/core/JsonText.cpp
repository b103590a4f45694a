/*
 * Builds JSON as plain text, with no tree behind it: rapidjson writes the strings and the doubles,
 * and insertLast puts members and elements before the closing bracket.
 */
#include "game/core/JsonText.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <cmath>

JsonText::JsonText(double value) {
  rapidjson::StringBuffer buffer;
  // JSON has no infinity or NaN; the writer would refuse them and leave the text empty.
  rapidjson::Writer(buffer).Double(std::isfinite(value) ? value : 0);
  _text = buffer.GetString();
}

JsonText::JsonText(std::string_view value) {
  rapidjson::StringBuffer buffer;
  rapidjson::Writer(buffer).String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
  _text = buffer.GetString();
}

JsonText JsonText::object(std::initializer_list<Member> members) {
  JsonText object;
  object._text = "{}";
  for (const Member& member : members) object.add(member.first, member.second);
  return object;
}

JsonText JsonText::list(std::initializer_list<JsonText> elements) {
  JsonText list;
  list._text = "[]";
  for (const JsonText& element : elements) list.add(element);
  return list;
}

JsonText& JsonText::add(std::string_view name, const JsonText& value) {
  insertLast(JsonText(name)._text + ":" + value._text);
  return *this;
}

JsonText& JsonText::add(const JsonText& element) {
  insertLast(element._text);
  return *this;
}

// Needs a text that ends in its bracket. "{}" is cut to "{", of size 1, and gets no comma; "[1]"
// is cut to "[1", of size 2, and gets one.
void JsonText::insertLast(std::string_view written) {
  const char end = _text.back();
  _text.pop_back();
  if (_text.size() > 1) _text += ',';
  _text += written;
  _text += end;
}
