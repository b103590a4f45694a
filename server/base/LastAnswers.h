#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "server/base/Answer.h"
#include "server/base/Calendar.h"

// The last answers to what has changed something, by the keys of the requests. A game that has got none asks
// again with the same key, and what is done already must not be done twice.
class LastAnswers {
 public:
  struct Given {
    std::string key;
    int64_t time;
    Answer answer;
    // Whether the request has paid or charged something.
    bool hasTraded;

    // Whoever presses later than this has seen meanwhile what he has, and wants one more. A new day has gifts
    // of its own.
    bool isOld(int64_t now) const {
      return now - time > 10 * 60 || Calendar(now).day() != Calendar(time).day();
    }
  };

  // Null for a new request, and for one without a key.
  const Given* find(const std::string& key, int64_t now) const;
  void keep(const Given& given);

 private:
  std::vector<Given> _given;
};
