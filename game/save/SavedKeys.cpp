/*
 * Turns a row of numbers, or of pairs, into one text per key and back again. The public calls each
 * hand exchange a lambda that writes and one that reads, and exchange runs the one that fits the
 * way, or merely appends the key to the noted ones.
 */
#include "game/save/SavedKeys.h"

#include "engine/base/Text.h"
#include "game/core/TovUtils.h"
#include "game/save/Saved.h"

void SavedKeys::pairs(const char* key, const std::vector<std::pair<int, int>>& pairs,
                      const std::function<void(int, int)>& set) {
  const auto write = [&] {
    std::vector<std::string> texts;
    for (const auto& [first, second] : pairs) texts.push_back(TovUtils::format("%d_%d", first, second));
    return TovUtils::splitCreate(texts, ',');
  };
  exchange(key, write, [&](const std::string& saved) {
    for (const std::string& pair : TovUtils::split(saved, ',')) {
      const size_t middle = pair.find('_');
      // A piece without an underscore, or with a part that isn't numeric, is passed over, and the
      // pieces after it are still read.
      if (middle == std::string::npos) continue;
      const std::string first = pair.substr(0, middle);
      const std::string second = pair.substr(middle + 1);
      if (TovUtils::isNumeric(first) && TovUtils::isNumeric(second))
        set(TovUtils::toInt(first), TovUtils::toInt(second));
    }
  });
}

void SavedKeys::numbers(const std::string& key, Form form, int first, int last, const Get& get,
                        const Set& set) {
  const auto write = [&] {
    std::string text;
    for (int number = first; number <= last; ++number) {
      const double value = get(number);
      text += form == FRACTIONS ? TovUtils::toString(value) : TovUtils::doubleToString(value);
      // Three whole values 1, 2 and 3 become "1,2,3," as a LIST and "1,2,3" when JOINED.
      if (form == LIST || number < last) text += ',';
    }
    return text;
  };
  exchange(key, write, [&](const std::string& saved) {
    int number = first;
    for (const std::string& value : TovUtils::split(saved, ',')) {
      // Values beyond the last number are dropped. When the text holds fewer than the range, the
      // remaining numbers are never set.
      if (number > last) return;
      set(number++, form == FRACTIONS ? text::toDouble(value) : TovUtils::toInt(value));
    }
  });
}

void SavedKeys::exchange(const std::string& key, const std::function<std::string()>& write,
                         const std::function<void(const std::string& saved)>& read) {
  if (_way == Way::WRITE) Saved::set(key, write());
  if (_way == Way::READ) read(Saved::text(key));
  if (_way == Way::NOTE) _noted.push_back(key);
}
