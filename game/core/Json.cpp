/*
 * Reads JSON through rapidjson and hands out its values without copying them. parse builds one
 * document, and a value that wrap takes from it points into that document and keeps it alive. The
 * questions and conversions go through valueOf, which turns a missing value into a null one, so a
 * chain of lookups may fail at any step and still end in the default.
 */
#include "game/core/Json.h"

#include <rapidjson/document.h>

#include <algorithm>

namespace {

// A null value is no list, object, text or number, so callers need no test of the pointer. The
// cast fits a whole document too, since rapidjson's Document has Value as its base.
const rapidjson::Value& valueOf(const std::shared_ptr<const void>& value) {
  static const rapidjson::Value missing;
  return value ? *static_cast<const rapidjson::Value*>(value.get()) : missing;
}

}  // namespace

Json Json::parse(std::string_view text) {
  auto document = std::make_shared<rapidjson::Document>();
  // Iterative: a text of many nested lists must not use up the stack. The library's full precision is no
  // choice: at odd exponents it reads past its tables.
  constexpr unsigned flags = rapidjson::kParseIterativeFlag;
  document->Parse<flags>(text.data(), text.size());
  Json json;
  if (!document->HasParseError() && !document->IsNull()) json._value = std::move(document);
  return json;
}

Json Json::wrap(const void* value) const {
  Json json;
  // Shares ownership with _value but points at the inner value, so a row stays valid when the
  // reply it came from is gone.
  if (!static_cast<const rapidjson::Value*>(value)->IsNull())
    json._value = std::shared_ptr<const void>(_value, value);
  return json;
}

bool Json::isList() const {
  return valueOf(_value).IsArray();
}

bool Json::isObject() const {
  return valueOf(_value).IsObject();
}

bool Json::isText() const {
  return valueOf(_value).IsString();
}

Json Json::operator[](std::string_view member) const {
  if (!isObject()) return {};
  // Refers to the name by its length, without a copy or a closing zero.
  const rapidjson::Value name(member.data(), static_cast<rapidjson::SizeType>(member.size()));
  const auto found = valueOf(_value).FindMember(name);
  return found == valueOf(_value).MemberEnd() ? Json() : wrap(&found->value);
}

Json Json::operator[](size_t index) const {
  // size is 0 for all but lists, so this test covers the kind too.
  return index < size() ? wrap(&valueOf(_value)[static_cast<rapidjson::SizeType>(index)]) : Json();
}

size_t Json::size() const {
  return isList() ? valueOf(_value).Size() : 0;
}

std::vector<std::string> Json::names() const {
  std::vector<std::string> names;
  if (!isObject()) return names;
  for (const auto& member : valueOf(_value).GetObject())
    names.emplace_back(member.name.GetString(), member.name.GetStringLength());
  return names;
}

// A fraction, or a number beyond an int such as 3000000000, gives the default and not a cut value.
int Json::toInt(int otherwise) const {
  return valueOf(_value).IsInt() ? valueOf(_value).GetInt() : otherwise;
}

int64_t Json::toInt64(int64_t otherwise) const {
  return valueOf(_value).IsInt64() ? valueOf(_value).GetInt64() : otherwise;
}

// -5 gives 0 and 2500000000 gives 1000000000.
int Json::toCount() const {
  return static_cast<int>(std::clamp<int64_t>(toInt64(), 0, 1'000'000'000));
}

int64_t Json::toTime() const {
  constexpr int64_t year10000 = 253'402'300'800;
  const int64_t time = toInt64();
  return time > 0 && time < year10000 ? time : 0;
}

double Json::toDouble(double otherwise) const {
  return valueOf(_value).IsNumber() ? valueOf(_value).GetDouble() : otherwise;
}

bool Json::toBool(bool otherwise) const {
  return valueOf(_value).IsBool() ? valueOf(_value).GetBool() : otherwise;
}

std::string Json::toText(const std::string& otherwise) const {
  const rapidjson::Value& value = valueOf(_value);
  return value.IsString() ? std::string(value.GetString(), value.GetStringLength()) : otherwise;
}
