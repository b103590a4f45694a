#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A parsed JSON value. Anything that is not there, is null or is of another kind than asked for reads as
// missing, so rows and replies need no checks of their own:
//
//   const Json reply = Json::parse(body);
//   for (const Json event : reply["_event"]) add(event["_idx"].toInt(), event["_name"].toText());
class Json {
 public:
  // Makes a missing value.
  Json() = default;
  // Missing when the text is no valid JSON.
  static Json parse(std::string_view text);

  explicit operator bool() const { return _value != nullptr; }
  bool isList() const;
  bool isObject() const;
  bool isText() const;

  // A member of an object, and an element of a list.
  Json operator[](std::string_view member) const;
  Json operator[](size_t index) const;
  // The length of a list; 0 for all else.
  size_t size() const;
  // The names of an object's members, in their order.
  std::vector<std::string> names() const;

  int toInt(int otherwise = 0) const;
  int64_t toInt64(int64_t otherwise = 0) const;
  // A count or a level, from 0 to a billion, so that two of them can be added or subtracted.
  int toCount() const;
  // Seconds since the epoch. What lies before it or after the year 9999 reads as 0.
  int64_t toTime() const;
  double toDouble(double otherwise = 0) const;
  bool toBool(bool otherwise = false) const;
  std::string toText(const std::string& otherwise = "") const;

  // Walks through the elements of a list.
  class Iterator {
   public:
    Iterator(const Json& list, size_t index) : _list(list), _index(index) {}
    Json operator*() const { return _list[_index]; }
    Iterator& operator++() {
      ++_index;
      return *this;
    }
    bool operator!=(const Iterator& other) const { return _index != other._index; }

   private:
    const Json& _list;
    size_t _index;
  };
  Iterator begin() const { return {*this, 0}; }
  Iterator end() const { return {*this, size()}; }

 private:
  Json wrap(const void* value) const;

  // Shares the whole document that the value lies in.
  std::shared_ptr<const void> _value;
};
