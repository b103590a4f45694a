#pragma once

#include <functional>
#include <string>
#include <type_traits>

#include "game/player/Slots.h"

// What is saved together when a part of it changes.
enum class SavedArea {
  QUEST,
  QUEST_DEVIL,
  QUEST_TIME,
  QUEST_TIME_DEVIL,
  EQUIP,
  EQUIP_DEVIL,
  PET,
  PET_EQUIP_SLOT,
  BUFF,
  ADS,
  MINE,
  MYHOME_LEVEL,
  MYHOME_WATCHCOUNT,
  MYHOME_ADS,
  // Only the full save writes all of these.
  REST
};

// Writes values of the player's state under their keys in the store, or reads them back. What belongs
// together is listed once, for both ways:
//
//   void exchange(SavedKeys& keys) {
//     keys.value("k_hi", _equipLevel);
//     keys.list("k_rs", _petLevel);
//   }
//
// A missing key, and a value that its list doesn't hold, leave the state as it is.
class SavedKeys {
 public:
  enum class Way { WRITE, READ };
  using Get = std::function<double(int number)>;
  using Set = std::function<void(int number, double value)>;

  explicit SavedKeys(Way way) : _reads(way == Way::READ) {}
  bool reads() const { return _reads; }

  void value(const char* key, int& value);
  void value(const char* key, float& value);
  template <class Values>
  void value(const char* key, Values& values, int number) {
    exchange(key, JOINED, number, number, getter(values), setter(values));
  }
  void value(const char* key, int number, const Get& get, const Set& set) {
    exchange(key, JOINED, number, number, get, set);
  }

  // Whole numbers, each followed by a comma.
  void list(const std::string& key, int first, int last, const Get& get, const Set& set) {
    exchange(key, LIST, first, last, get, set);
  }
  template <class Values>
  void list(const char* key, Values& values, int first = Values::first, int last = Values::last) {
    exchange(key, LIST, first, last, getter(values), setter(values));
  }
  // Whole numbers with commas between them.
  template <class Values>
  void joined(const char* key, Values& values) {
    exchange(key, JOINED, Values::first, Values::last, getter(values), setter(values));
  }
  // Numbers of six digits, with a fraction where they have one, and commas between them.
  void fractions(const char* key, int first, int last, const Get& get, const Set& set) {
    exchange(key, FRACTIONS, first, last, get, set);
  }

 private:
  enum Form { LIST, JOINED, FRACTIONS };

  template <class Values>
  static Get getter(Values& values) {
    return [&values](int number) { return static_cast<double>(values.get(number)); };
  }
  template <class T, int first, int last>
  static Set setter(Slots<T, first, last>& values) {
    return [&values](int number, double value) {
      values.set(number, std::is_same_v<T, bool> ? value > 0 : static_cast<T>(value));
    };
  }

  void exchange(const std::string& key, Form form, int first, int last, const Get& get, const Set& set) const;
  static std::string write(Form form, int first, int last, const Get& get);
  static void read(const std::string& text, Form form, int first, int last, const Set& set);

  bool _reads;
};
