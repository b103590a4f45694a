#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "game/player/Slots.h"

// What is saved together when a part of it changes.
enum class SavedArea {
  FLOOR_COUNT,
  FLOOR_COUNT_DEVIL,
  QUEST,
  QUEST_DEVIL,
  QUEST_TIME,
  QUEST_TIME_DEVIL,
  EQUIP,
  EQUIP_DEVIL,
  PET,
  PET_SKINS_BOUGHT,
  PET_EQUIP_SLOT,
  BUFF,
  ADS,
  MINE,
  ARTIFACT_REINFORCE,
  HONOR,
  RAID_JEWEL,
  ATTEND_VIP,
  ATTEND_DAY,
  MYHOME_LEVEL,
  MYHOME_WATCHCOUNT,
  MYHOME_ADS,
  // Only the full save writes all of these.
  REST
};

// Writes values of the player's state under their keys in the store, reads them back, or only notes the keys.
// What belongs together is listed once, for all ways:
//
//   void exchange(SavedKeys& keys) {
//     keys.value("k_hi", _equipLevel);
//     keys.list("k_rs", _petLevel);
//   }
//
// A missing key, and a value that its list doesn't hold, leave the state as it is.
class SavedKeys {
 public:
  enum class Way { WRITE, READ, NOTE };
  using Get = std::function<double(int number)>;
  using Set = std::function<void(int number, double value)>;

  explicit SavedKeys(Way way) : _way(way) {}
  bool reads() const { return _way == Way::READ; }
  // The keys so far.
  const std::vector<std::string>& noted() const { return _noted; }

  template <class T>
  void value(const char* key, T& value) {
    numbers(
        key, std::is_floating_point_v<T> ? FRACTIONS : JOINED, 0, 0, [&](int) { return value; },
        [&](int, double saved) { value = static_cast<T>(saved); });
  }
  template <class Values>
  void value(const char* key, Values& values, int number) {
    numbers(key, JOINED, number, number, getter(values), setter(values));
  }
  void value(const char* key, int number, const Get& get, const Set& set) {
    numbers(key, JOINED, number, number, get, set);
  }

  // Whole numbers, each followed by a comma.
  void list(const std::string& key, int first, int last, const Get& get, const Set& set) {
    numbers(key, LIST, first, last, get, set);
  }
  template <class Values>
  void list(const char* key, Values& values, int first = Values::first, int last = Values::last) {
    numbers(key, LIST, first, last, getter(values), setter(values));
  }
  // Whole numbers with commas between them.
  template <class Values>
  void joined(const char* key, Values& values) {
    numbers(key, JOINED, Values::first, Values::last, getter(values), setter(values));
  }
  // Numbers of six digits, with a fraction where they have one, and commas between them.
  void fractions(const char* key, int first, int last, const Get& get, const Set& set) {
    numbers(key, FRACTIONS, first, last, get, set);
  }
  // Pairs like "12_3" with commas between them.
  void pairs(const char* key, const std::vector<std::pair<int, int>>& pairs,
             const std::function<void(int first, int second)>& set);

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

  void numbers(const std::string& key, Form form, int first, int last, const Get& get, const Set& set);
  void exchange(const std::string& key, const std::function<std::string()>& write,
                const std::function<void(const std::string& saved)>& read);

  Way _way;
  std::vector<std::string> _noted;
};
