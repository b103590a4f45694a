#pragma once

// A fractional amount of a record; converts to a plain number by itself.
class TDouble {
 public:
  TDouble(double value = 0) : _value(value) {}
  TDouble(const TDouble&) = default;
  TDouble& operator=(const TDouble&) = default;
  virtual ~TDouble() = default;

  operator double() const { return _value; }

 private:
  double _value;
};
