#include "game/save/SavedKeys.h"

#include "engine/base/Text.h"
#include "game/core/TovUtils.h"
#include "game/save/Saved.h"

void SavedKeys::value(const char* key, int& value) {
  if (_reads)
    value = Saved::integer(key, value);
  else
    Saved::set(key, value);
}

void SavedKeys::value(const char* key, float& value) {
  fractions(
      key, 0, 0, [&](int) { return value; }, [&](int, double saved) { value = static_cast<float>(saved); });
}

void SavedKeys::exchange(const std::string& key, Form form, int first, int last, const Get& get,
                         const Set& set) const {
  if (_reads)
    read(Saved::text(key), form, first, last, set);
  else
    Saved::set(key, write(form, first, last, get));
}

std::string SavedKeys::write(Form form, int first, int last, const Get& get) {
  std::string text;
  for (int number = first; number <= last; ++number) {
    const double value = get(number);
    text += form == FRACTIONS ? TovUtils::toString(value) : TovUtils::doubleToString(value);
    if (form == LIST || number < last) text += ',';
  }
  return text;
}

void SavedKeys::read(const std::string& text, Form form, int first, int last, const Set& set) {
  int number = first;
  for (const std::string& value : TovUtils::split(text, ',')) {
    if (number > last) return;
    set(number++, form == FRACTIONS ? text::toDouble(value) : TovUtils::toInt(value));
  }
}
