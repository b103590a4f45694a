#pragma once

#include <array>
#include <utility>

// Values numbered from First to Last. Numbers come from tables, saves and the server: one outside reads as
// nothing and stores nothing.
template <class T, int First, int Last>
class Slots {
 public:
  static constexpr int first = First;
  static constexpr int last = Last;

  Slots() { fill(T()); }
  explicit Slots(const T& value) { fill(value); }

  static constexpr bool has(int number) { return number >= First && number <= Last; }
  T get(int number) const { return has(number) ? _values[number - First] : T(); }
  void set(int number, T value) {
    if (has(number)) _values[number - First] = std::move(value);
  }
  void fill(const T& value) { _values.fill(value); }
  auto begin() const { return _values.begin(); }
  auto end() const { return _values.end(); }

 private:
  std::array<T, Last - First + 1> _values;
};
