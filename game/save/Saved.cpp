#include "game/save/Saved.h"

#include "engine/store/Store.h"
#include "game/core/TovAes256.h"
#include "game/core/TovUtils.h"

std::string Saved::text(const std::string& key) {
  const std::string value = Store::text(key);
  return value.empty() ? "" : TovAes256::Decrypt(value);
}

int Saved::integer(const std::string& key, int otherwise) {
  const std::string value = Store::text(key);
  return value.empty() ? otherwise : TovUtils::toInt(TovAes256::Decrypt(value));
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
