#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "server/base/Answer.h"

// The last answers that have paid or charged something, by the keys of their requests. A game that has got
// none asks again with the same key, and is told the same without being charged again.
class LastAnswers {
 public:
  // Null for a new request, and for one without a key.
  const Answer* find(const std::string& key, int64_t now) const;
  void keep(const std::string& key, const Answer& answer, int64_t now);

 private:
  struct Given {
    std::string key;
    Answer answer;
    int64_t time;

    // Whoever presses later than this has seen meanwhile what he has, and wants one more.
    bool isOld(int64_t now) const { return now - time > 10 * 60; }
  };
  std::vector<Given> _given;
};
