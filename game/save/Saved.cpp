#include "game/save/Saved.h"

#include <unordered_map>
#include <utility>

#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"

std::string Saved::text(const std::string& key) {
  const std::string value = Store::text(key);
  return value.empty() ? "" : TovAes256::Decrypt(value);
}

int Saved::integer(const std::string& key, int otherwise) {
  // The formulas read some of them many times for each hit, so the last number of a key is kept with the
  // text that it was deciphered from.
  struct Number {
    std::string text;
    int value = 0;
  };
  static std::unordered_map<std::string, Number> numbers;
  std::string text = Store::text(key);
  if (text.empty()) return otherwise;
  Number& last = numbers[key];
  if (last.text != text) {
    last.value = TovUtils::toInt(TovAes256::Decrypt(text));
    last.text = std::move(text);
  }
  return last.value;
}

std::string Saved::number(const std::string& key, const std::string& otherwise) {
  const std::string value = text(key);
  return value.empty() || !TovUtils::isNumeric(value) ? otherwise : value;
}

void Saved::set(const std::string& key, const std::string& text) {
  Store::setText(key, TovAes256::Encrypt(text));
}

void Saved::set(const std::string& key, long long value) {
  set(key, std::to_string(value));
}
