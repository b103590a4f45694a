/*
 * Keeps answers in a list that is cleared of old ones at each keep; a found pointer holds only
 * until then.
 */
#include "server/base/LastAnswers.h"

#include <algorithm>

const LastAnswers::Given* LastAnswers::find(const std::string& key, int64_t now) const {
  const auto given = std::ranges::find(_given, key, &Given::key);
  return given == _given.end() || given->isOld(now) ? nullptr : &*given;
}

void LastAnswers::keep(const Given& given) {
  std::erase_if(_given, [&given](const Given& other) { return other.isOld(given.time); });
  if (!given.key.empty()) _given.push_back(given);
}
