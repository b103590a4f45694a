#pragma once

// A 64-bit counter of a record, such as a level or an amount; converts to a plain number by itself.
class TInteger {
 public:
  TInteger(long long value = 0) : _value(value) {}
  TInteger(const TInteger&) = default;
  TInteger& operator=(const TInteger&) = default;
  virtual ~TInteger() = default;

  operator long long() const { return _value; }
  long long value() const { return _value; }
  // The low 32 bits, for values that are known to fit.
  int valueInt() const { return static_cast<int>(_value); }

 private:
  long long _value;
};
