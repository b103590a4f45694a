#pragma once

#include <map>
#include <string>

#include "game/core/TovSingleton.h"

// By its key the server knows a request that it has had before. One without an answer may have been granted
// all the same, so whoever asks for the same again uses its key again, and is not charged twice. After a
// restart the keys are new ones: what got lost before it comes by mail.
class RequestKeys : public TovSingleton<RequestKeys> {
 public:
  // The header that carries the key.
  static constexpr const char* header = "Idempotency-Key";

  // The key for a request with this address and body.
  std::string take(const std::string& request);
  // No sound answer has come.
  void keep(const std::string& request, std::string key);

 private:
  // By the hash of the request, since some are as long as a cloud save.
  std::multimap<size_t, std::string> _unanswered;
};
