#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

// Fills a printf-style format that comes from a table or from the server, such as "Floor %d".
// A conversion is filled only when its argument exists and has the fitting kind; any other one stays as
// it is written, so that no text can read or write what it was not given.
class SafeFormat {
 public:
  template <class... Values>
  static std::string fill(std::string_view format, const Values&... values) {
    return fillList(format, {Argument(values)...});
  }

 private:
  class Argument {
   public:
    Argument(int value) : _kind(whole), _whole(value) {}
    Argument(unsigned value) : _kind(whole), _whole(value) {}
    Argument(long value) : _kind(longWhole), _whole(value) {}
    Argument(unsigned long value) : _kind(longWhole), _whole(static_cast<long long>(value)) {}
    Argument(long long value) : _kind(longWhole), _whole(value) {}
    Argument(unsigned long long value) : _kind(longWhole), _whole(static_cast<long long>(value)) {}
    Argument(double value) : _kind(fraction), _fraction(value) {}
    Argument(const char* value) : _kind(characters), _text(value ? value : "") {}
    Argument(const std::string& value) : _kind(characters), _text(value) {}
    Argument(std::string_view value) : _kind(characters), _text(value) {}

    // Appends the argument under a conversion such as "%-5" and 'd'; false when it is of another kind.
    bool print(const std::string& options, char conversion, std::string& out) const;

   private:
    enum { whole, longWhole, fraction, characters } _kind;
    long long _whole = 0;
    double _fraction = 0;
    std::string_view _text;
  };

  static std::string fillList(std::string_view format, std::initializer_list<Argument> arguments);
};
