#include "server/base/LastAnswers.h"

#include <algorithm>

const Answer* LastAnswers::find(const std::string& key, int64_t now) const {
  const auto given = std::ranges::find(_given, key, &Given::key);
  return given == _given.end() || given->isOld(now) ? nullptr : &given->answer;
}

void LastAnswers::keep(const std::string& key, const Answer& answer, int64_t now) {
  std::erase_if(_given, [now](const Given& given) { return given.isOld(now); });
  if (!key.empty()) _given.push_back({key, answer, now});
}
